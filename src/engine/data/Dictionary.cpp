/*
 * Turns texts into numbers and back, and keeps arrays and dictionaries whose copies share one
 * block. add, set and erase call own first, which copies the block if another still holds it. A
 * null block means missing, and look-ups that find nothing give static empty objects, so calls can
 * be chained. Entries keeps the order in a list, marks removed entries as gone, and adds a hash
 * index once the list is long.
 */
#include "engine/data/Dictionary.h"

#include <algorithm>
#include <atomic>
#include <bit>
#include <charconv>

#include "engine/data/Real.h"

namespace {

const std::string noText;

// Copies share what they hold until one of them changes it.
template <class Held>
Held& ownCopy(std::shared_ptr<Held>& held)
{
    // A missing one becomes an empty one that exists, so writing to a copy of none works and
    // leaves none as it is.
    if (!held)
        held = std::make_shared<Held>();
    else if (held.use_count() > 1)
        held = std::make_shared<Held>(*held);
    else
        // Whoever gave up the last other copy, on another thread, has finished reading it.
        std::atomic_thread_fence(std::memory_order_acquire);
    return *held;
}

const char* skipBlanks(const char* at, const char* end)
{
    while (at != end && (*at == ' ' || (*at >= '\t' && *at <= '\r'))) ++at;
    return at;
}

bool isDigit(const char* at, const char* end)
{
    return at != end && *at >= '0' && *at <= '9';
}

// Some servers write a dictionary without entries as an array without any.
const Dictionary& toDictionary(const Value* value)
{
    // Unlike none, this one exists. An empty array gives it; a text or an array with entries gives
    // none.
    static const Dictionary empty;
    if (value && value->dictionary()) return *value->dictionary();
    return value && value->array() && value->array()->empty() ? empty : Dictionary::none();
}

}  // namespace

// Reads " -42px" as -42, and holds what is out of range at the ends of int64_t. from_chars takes a
// minus but no plus, so for a negative number it starts one character back. The digit test makes
// "+-5" 0.
int64_t toNumber(std::string_view text)
{
    const char* end = text.data() + text.size();
    const char* at = skipBlanks(text.data(), end);
    const bool negative = at != end && *at == '-';
    if (at != end && (*at == '-' || *at == '+')) ++at;
    if (!isDigit(at, end)) return 0;
    int64_t number = 0;
    if (std::from_chars(negative ? at - 1 : at, end, number).ec == std::errc::result_out_of_range)
        return negative ? INT64_MIN : INT64_MAX;
    return number;
}

// takeReal gets the text without its sign, which is put back afterwards. A leading point needs a
// digit behind it: ".5" is 0.5, "." is 0.
float toReal(std::string_view text)
{
    const char* end = text.data() + text.size();
    const char* at = skipBlanks(text.data(), end);
    const bool negative = at != end && *at == '-';
    if (at != end && (*at == '-' || *at == '+')) ++at;
    if (!isDigit(at, end) && !(at != end && *at == '.' && isDigit(at + 1, end))) return 0;
    std::string_view rest(at, static_cast<size_t>(end - at));
    const double number = takeReal(rest).value_or(0);
    return static_cast<float>(negative ? -number : number);
}

std::string toText(int64_t number)
{
    char text[24];
    return std::string(text, std::to_chars(text, text + sizeof text, number).ptr);
}

std::string toText(double number)
{
    // The largest double has 309 digits before the point; with sign, point and six decimals that
    // is 317.
    char text[330];
    return std::string(text,
                       std::to_chars(text, text + sizeof text, number, std::chars_format::fixed, 6).ptr);
}

Array::Array() : m_values(std::make_shared<std::vector<Value>>()) {}
Array::Array(std::initializer_list<Value> values) : m_values(std::make_shared<std::vector<Value>>(values)) {}

Array::Array(std::vector<Value> values) : m_values(std::make_shared<std::vector<Value>>(std::move(values))) {}

const Array& Array::none()
{
    static const Array missing{Missing{}};
    return missing;
}

std::vector<Value>& Array::own()
{
    return ownCopy(m_values);
}

size_t Array::size() const
{
    return m_values ? m_values->size() : 0;
}

// An index past the end gives a default Value, which is an empty text.
const Value& Array::operator[](size_t index) const
{
    static const Value missing;
    return index < size() ? (*m_values)[index] : missing;
}

const std::string& Array::text(size_t index) const
{
    const std::string* text = (*this)[index].text();
    return text ? *text : noText;
}

const Dictionary& Array::dictionary(size_t index) const
{
    return toDictionary(&(*this)[index]);
}

void Array::add(Value value)
{
    own().push_back(std::move(value));
}

const Value* Array::begin() const
{
    return m_values ? m_values->data() : nullptr;
}

const Value* Array::end() const
{
    return m_values ? m_values->data() + m_values->size() : nullptr;
}

bool Array::operator==(const Array& other) const
{
    return m_values == other.m_values || (m_values && other.m_values && *m_values == *other.m_values);
}

// Small dictionaries are searched from the front, large ones through an index.
struct Dictionary::Entries {
    static constexpr size_t Small = 24;

    std::vector<DictionaryEntry> list;
    // Entries marked Gone, which list.size() still counts.
    size_t gone = 0;
    // Places in the list, counted from 1, at the hash of their keys or in the next free slot after it.
    std::vector<uint32_t> index;

    static bool isAt(const DictionaryEntry& entry, std::string_view key)
    {
        // Gone entries have an empty key, so the second test keeps them from matching "".
        return entry.key == key && !entry.value.isGone();
    }

    DictionaryEntry* find(std::string_view key)
    {
        if (!index.empty()) {
            const uint32_t place = index[slotOf(key)];
            return place ? &list[place - 1] : nullptr;
        }
        for (DictionaryEntry& entry : list)
            if (isAt(entry, key)) return &entry;
        return nullptr;
    }

    // Where the index has the key, or the free slot for it.
    size_t slotOf(std::string_view key) const
    {
        // The size is a power of two, so & last wraps round the end. Slots of gone entries stay
        // taken, which keeps the way to later ones open. The search ends because at least half the
        // slots are free.
        const size_t last = index.size() - 1;
        size_t slot = std::hash<std::string_view>()(key) & last;
        while (index[slot] && !isAt(list[index[slot] - 1], key)) slot = (slot + 1) & last;
        return slot;
    }

    // The key must not be there already; set removes it first.
    void add(std::string key, Value value)
    {
        list.push_back({std::move(key), std::move(value)});
        if (list.size() <= Small) return;
        // 25 entries get an index of 128 slots, which serves until the 65th makes one of 512.
        if (list.size() * 2 > index.size())
            buildIndex();
        else
            addToIndex(list.size() - 1);
    }

    void remove(DictionaryEntry& entry)
    {
        entry.key = std::string();
        entry.value.m_value = Value::Gone();
        // Closes up once more than half are gone: of 5 entries, the third removal leaves a list of
        // 2. Until then the others keep their places, which the index relies on; afterwards it is
        // built anew or, at 24 or fewer, left empty. Pointers to entries do not survive this.
        if (++gone * 2 <= list.size()) return;
        std::erase_if(list, [](const DictionaryEntry& one) { return one.value.isGone(); });
        gone = 0;
        index.clear();
        if (list.size() > Small) buildIndex();
    }

    // True when no key is there twice, which is the rule.
    bool takeAll(std::vector<DictionaryEntry>& entries)
    {
        // Needs an empty list to start from. After a failure the entries are swapped back, so that
        // the caller still has them.
        list.swap(entries);
        if (list.size() > Small ? buildIndex() : areDistinct()) return true;
        list.swap(entries);
        index.clear();
        return false;
    }

    bool areDistinct() const
    {
        for (size_t at = 1; at < list.size(); ++at)
            for (size_t before = 0; before < at; ++before)
                if (list[at].key == list[before].key) return false;
        return true;
    }

    // Both are false where a key is there already.
    bool buildIndex()
    {
        index.assign(std::bit_ceil(list.size() * 4), 0);
        bool distinct = true;
        for (size_t place = 0; place < list.size(); ++place)
            if (!list[place].value.isGone()) distinct &= addToIndex(place);
        return distinct;
    }

    bool addToIndex(size_t place)
    {
        uint32_t& slot = index[slotOf(list[place].key)];
        // A taken slot means the same key, since slotOf stops there or at a free one.
        if (slot) return false;
        slot = static_cast<uint32_t>(place + 1);
        return true;
    }
};

Dictionary::Dictionary() : m_entries(std::make_shared<Entries>()) {}

Dictionary::Dictionary(std::initializer_list<DictionaryEntry> entries) : Dictionary()
{
    for (const DictionaryEntry& entry : entries) set(entry.key, entry.value);
}

Dictionary::Dictionary(std::vector<DictionaryEntry> entries) : Dictionary()
{
    // With a key twice, they are set in turn: a=1, b=2, a=3 becomes b=2, a=3.
    if (m_entries->takeAll(entries)) return;
    for (DictionaryEntry& entry : entries) set(std::move(entry.key), std::move(entry.value));
}

const Dictionary& Dictionary::none()
{
    static const Dictionary missing{Missing{}};
    return missing;
}

Dictionary::Entries& Dictionary::own()
{
    return ownCopy(m_entries);
}

size_t Dictionary::size() const
{
    return m_entries ? m_entries->list.size() - m_entries->gone : 0;
}

const Value* Dictionary::find(std::string_view key) const
{
    const DictionaryEntry* entry = m_entries ? m_entries->find(key) : nullptr;
    return entry ? &entry->value : nullptr;
}

// next must come from this dictionary as it is now. A key right at next is found by one
// comparison; otherwise there is a full look-up and next goes behind the hit. A miss leaves next
// where it was.
const Value* Dictionary::find(std::string_view key, DictionaryIterator& next) const
{
    if (next == end() || next->key != key) {
        const DictionaryEntry* entry = m_entries ? m_entries->find(key) : nullptr;
        if (!entry) return nullptr;
        next = {entry, m_entries->list.data() + m_entries->list.size()};
    }
    return &(next++)->value;
}

const std::string& Dictionary::text(std::string_view key) const
{
    const Value* value = find(key);
    return value && value->text() ? *value->text() : noText;
}

int64_t Dictionary::number(std::string_view key) const
{
    return toNumber(text(key));
}

float Dictionary::real(std::string_view key) const
{
    return toReal(text(key));
}

const Dictionary& Dictionary::dictionary(std::string_view key) const
{
    return toDictionary(find(key));
}

const Array& Dictionary::array(std::string_view key) const
{
    const Value* value = find(key);
    return value && value->array() ? *value->array() : Array::none();
}

void Dictionary::set(std::string key, Value value)
{
    // own comes first, so that the entry found lies in this copy. Removing and then adding is what
    // moves a key to the end.
    Entries& entries = own();
    if (DictionaryEntry* before = entries.find(key)) entries.remove(*before);
    entries.add(std::move(key), std::move(value));
}

bool Dictionary::erase(std::string_view key)
{
    // Asked first so that a missing key does not make a copy of shared entries.
    if (!has(key)) return false;
    Entries& entries = own();
    entries.remove(*entries.find(key));
    return true;
}

DictionaryIterator Dictionary::begin() const
{
    // Two default iterators are equal, so a loop over a missing dictionary does nothing.
    if (!m_entries) return {};
    const DictionaryEntry* first = m_entries->list.data();
    return {first, first + m_entries->list.size()};
}

DictionaryIterator Dictionary::end() const
{
    if (!m_entries) return {};
    const DictionaryEntry* last = m_entries->list.data() + m_entries->list.size();
    return {last, last};
}

bool Dictionary::operator==(const Dictionary& other) const
{
    if (m_entries == other.m_entries) return true;
    // Order counts: a, b differs from b, a. The iterators pass over gone entries, so those make no
    // difference.
    return exists() && other.exists() && std::equal(begin(), end(), other.begin(), other.end());
}
