#pragma once

#include <concepts>
#include <cstddef>
#include <cstdint>
#include <initializer_list>
#include <iterator>
#include <memory>
#include <string>
#include <string_view>
#include <utility>
#include <variant>
#include <vector>

class Value;
class DictionaryIterator;
struct DictionaryEntry;

// The number a text begins with: leading blanks, a sign, digits up to the first other character; else 0.
int64_t toNumber(std::string_view text);
// The same with a decimal point and an exponent.
float toReal(std::string_view text);
std::string toText(int64_t number);
// Six decimals.
std::string toText(double number);

// Texts, arrays and dictionaries in order. Copies are cheap and independent of each other.
class Array {
public:
    Array();
    Array(std::initializer_list<Value> values);
    explicit Array(std::vector<Value> values);
    // What a look-up gives where there is no array: it reads as empty.
    static const Array& none();

    bool exists() const { return m_values != nullptr; }
    bool empty() const { return size() == 0; }
    size_t size() const;
    // Borne where they are missing or of another kind, like the look-ups of a dictionary.
    const std::string& text(size_t index) const;
    const class Dictionary& dictionary(size_t index) const;
    const Value& operator[](size_t index) const;

    void add(Value value);

    const Value* begin() const;
    const Value* end() const;
    bool operator==(const Array& other) const;

private:
    struct Missing {};
    explicit Array(Missing) {}

    std::vector<Value>& own();

    std::shared_ptr<std::vector<Value>> m_values;
};

// Named values in the order they were set; a key set again moves to the end. Replies, stored files and
// request bodies all are dictionaries, and all numbers in them are decimal texts. Copies are cheap and
// independent of each other.
class Dictionary {
public:
    Dictionary();
    Dictionary(std::initializer_list<DictionaryEntry> entries);
    // As if they were set one after another.
    explicit Dictionary(std::vector<DictionaryEntry> entries);
    // Readers of texts refuse what is nested deeper than this.
    static constexpr int MaximumDepth = 200;
    // What a look-up gives where there is no dictionary, and a file that is not there: it reads as empty,
    // but does not exist.
    static const Dictionary& none();

    bool exists() const { return m_entries != nullptr; }
    bool empty() const { return size() == 0; }
    size_t size() const;

    // A missing key, or a value of another kind, gives "", 0, or what does not exist.
    bool has(std::string_view key) const { return find(key) != nullptr; }
    const Value* find(std::string_view key) const;
    // The same for keys that are asked for more or less in their order: looks at the next entry first, and
    // leaves it behind the one found.
    const Value* find(std::string_view key, DictionaryIterator& next) const;
    const std::string& text(std::string_view key) const;
    int64_t number(std::string_view key) const;
    float real(std::string_view key) const;
    const Dictionary& dictionary(std::string_view key) const;
    const Array& array(std::string_view key) const;

    void set(std::string key, Value value);
    bool erase(std::string_view key);

    DictionaryIterator begin() const;
    DictionaryIterator end() const;
    bool operator==(const Dictionary& other) const;

private:
    struct Missing {};
    explicit Dictionary(Missing) {}
    struct Entries;
    Entries& own();

    std::shared_ptr<Entries> m_entries;
};

// A text, an array or a dictionary. Numbers become their decimal text.
class Value {
public:
    Value() = default;
    Value(std::string text) : m_value(std::move(text)) {}
    Value(std::string_view text) : m_value(std::string(text)) {}
    Value(const char* text) : m_value(std::string(text)) {}
    template <std::integral T>
    Value(T number) : m_value(toText(static_cast<int64_t>(number)))
    {
    }
    template <std::floating_point T>
    Value(T number) : m_value(toText(static_cast<double>(number)))
    {
    }
    Value(Array array) : m_value(std::move(array)) {}
    Value(Dictionary dictionary) : m_value(std::move(dictionary)) {}

    const std::string* text() const { return std::get_if<std::string>(&m_value); }
    const Array* array() const { return std::get_if<Array>(&m_value); }
    const Dictionary* dictionary() const { return std::get_if<Dictionary>(&m_value); }
    bool operator==(const Value& other) const = default;

private:
    friend class Dictionary;
    friend class DictionaryIterator;
    // What stays in the place of an entry that was erased or set again, until the dictionary closes up.
    struct Gone {
        bool operator==(const Gone&) const = default;
    };
    bool isGone() const { return std::holds_alternative<Gone>(m_value); }

    std::variant<std::string, Array, Dictionary, Gone> m_value;
};

struct DictionaryEntry {
    std::string key;
    Value value;

    bool operator==(const DictionaryEntry& other) const = default;
};

class DictionaryIterator {
public:
    using iterator_category = std::forward_iterator_tag;
    using value_type = DictionaryEntry;
    using difference_type = std::ptrdiff_t;
    using pointer = const DictionaryEntry*;
    using reference = const DictionaryEntry&;

    DictionaryIterator() = default;
    DictionaryIterator(pointer at, pointer end) : m_at(at), m_end(end) { skipGone(); }

    reference operator*() const { return *m_at; }
    pointer operator->() const { return m_at; }
    DictionaryIterator& operator++()
    {
        ++m_at;
        skipGone();
        return *this;
    }
    DictionaryIterator operator++(int)
    {
        DictionaryIterator before = *this;
        ++*this;
        return before;
    }
    bool operator==(const DictionaryIterator& other) const { return m_at == other.m_at; }

private:
    void skipGone()
    {
        while (m_at != m_end && m_at->value.isGone()) ++m_at;
    }

    pointer m_at = nullptr;
    pointer m_end = nullptr;
};
