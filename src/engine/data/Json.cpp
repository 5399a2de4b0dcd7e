/*
 * Converts between JSON text and dictionaries. For reading, RapidJSON calls a handler for each
 * token; the handler keeps a stack of open objects and arrays and one flat list of finished
 * entries, and a handler method that returns false stops the parse. When something closes, its
 * entries are cut from the end of that list and go as one value to whatever encloses it. Writing
 * is a plain recursion over the dictionary.
 */
#include "engine/data/Json.h"

#include <rapidjson/reader.h>

#include <algorithm>
#include <array>
#include <charconv>
#include <cmath>

namespace {

// Builds the dictionary while the text is read.
class Builder : public rapidjson::BaseReaderHandler<rapidjson::UTF8<>, Builder> {
public:
    // Adds nothing, so the key is forgotten when the next one comes. Outside an object it ends the
    // parse.
    bool Null() { return !m_open.empty(); }
    bool Bool(bool truth) { return add(truth ? "true" : "false"); }
    bool Int(int number) { return add(number); }
    bool Uint(unsigned number) { return add(number); }
    bool Int64(int64_t number) { return add(number); }
    // Made text here, since the upper half of the range doesn't fit a signed 64-bit number.
    bool Uint64(uint64_t number) { return add(std::to_string(number)); }
    bool Double(double number)
    {
        if (number != std::trunc(number)) return add(number);
        // The largest double has 309 digits before the point, and a sign may precede them.
        char text[330];
        // Whole numbers are written without exponent or point: 1e3 becomes "1000". Adding 0.0
        // turns negative zero into plain zero, which would otherwise keep its sign.
        const auto end =
            std::to_chars(text, text + sizeof text, number + 0.0, std::chars_format::fixed, 0).ptr;
        return add(std::string(text, end));
    }
    bool String(const char* text, rapidjson::SizeType length, bool) { return add(std::string(text, length)); }
    bool Key(const char* text, rapidjson::SizeType length, bool)
    {
        // Only a view: parsing in place leaves the key in the buffer of parse(), which outlives
        // the builder's work. It waits here while a nested value is read.
        m_open.back().key = {text, length};
        return true;
    }
    bool StartObject() { return open(); }
    bool EndObject(rapidjson::SizeType)
    {
        const auto first = m_entries.begin() + ptrdiff_t(m_open.back().first);
        std::vector<DictionaryEntry> entries(std::make_move_iterator(first),
                                             std::make_move_iterator(m_entries.end()));
        // Has to come before add(), which files the value under the key of the last open element;
        // that must be the enclosing one by then. The entries were moved out beforehand, as this
        // erases them.
        close(first);
        Dictionary closed(std::move(entries));
        if (!m_open.empty()) return add(std::move(closed));
        result = std::move(closed);
        return true;
    }
    // An array is refused as the outermost value, so one that closes always has something around
    // it to go into.
    bool StartArray() { return !m_open.empty() && open(); }
    bool EndArray(rapidjson::SizeType)
    {
        const auto first = m_entries.begin() + ptrdiff_t(m_open.back().first);
        std::vector<Value> values;
        values.reserve(size_t(m_entries.end() - first));
        // Members were collected with an empty key, which is dropped here.
        for (auto entry = first; entry != m_entries.end(); ++entry) values.push_back(std::move(entry->value));
        close(first);
        return add(Array(std::move(values)));
    }

    Dictionary result = Dictionary::none();

private:
    // An object or array that was begun: where its entries start, and the key to come.
    struct Open {
        size_t first;
        std::string_view key;
    };

    bool open()
    {
        // Bounds the nesting, and with it the recursion of the reader. The outermost object opens
        // at size 0, so one that lies MaximumDepth levels below it is the last to be accepted.
        if (m_open.size() > size_t(Dictionary::MaximumDepth)) return false;
        m_open.push_back({m_entries.size(), {}});
        return true;
    }

    void close(std::vector<DictionaryEntry>::iterator first)
    {
        m_entries.erase(first, m_entries.end());
        m_open.pop_back();
    }

    bool add(Value value)
    {
        // A bare text, number or truth value as the whole document ends up here and is refused.
        if (m_open.empty()) return false;
        m_entries.emplace_back(std::string(m_open.back().key), std::move(value));
        return true;
    }

    std::vector<Open> m_open;
    // Those of all that is open, one after another.
    std::vector<DictionaryEntry> m_entries;
};

// Which bytes stand for themselves inside a text.
constexpr auto Plain = [] {
    // Bytes from 0x80 up are plain too, so UTF-8 passes through unchanged.
    std::array<bool, 256> plain{};
    for (size_t byte = 0x20; byte < plain.size(); ++byte) plain[byte] = byte != '"' && byte != '\\';
    return plain;
}();

void writeText(std::string& out, std::string_view text)
{
    static constexpr std::string_view Short = "\"\\\b\f\n\r\t";
    out += '"';
    for (auto at = text.begin();; ++at) {
        const auto next = std::find_if(at, text.end(), [](char one) { return !Plain[uint8_t(one)]; });
        out.append(at, next);
        at = next;
        if (at == text.end()) break;
        out += '\\';
        // The place in Short is also the place of the letter in the text below: a line feed is at
        // 4, where the "n" stands. Both must keep the same order.
        if (const size_t place = Short.find(*at); place != Short.npos) {
            out += "\"\\bfnrt"[place];
        } else {
            out += "u00";
            out += "01"[*at >> 4];
            out += "0123456789abcdef"[*at & 15];
        }
    }
    out += '"';
}

void writeDictionary(std::string& out, const Dictionary& dictionary)
{
    out += '{';
    const char* separator = "";
    for (const auto& [key, value] : dictionary) {
        if (value.array()) continue;
        out += separator;
        // Set only after an entry was really written, so that skipped arrays leave no stray comma.
        separator = ",";
        writeText(out, key);
        out += ':';
        if (const Dictionary* inner = value.dictionary())
            writeDictionary(out, *inner);
        else
            writeText(out, *value.text());
    }
    out += '}';
}

}  // namespace

Dictionary Json::parse(std::string_view text)
{
    // The parser unescapes texts in place and needs a zero at the end, so it works on a copy of
    // its own.
    std::string buffer(text);
    rapidjson::InsituStringStream stream(buffer.data());
    rapidjson::Reader reader;
    Builder builder;
    const bool read = !reader.Parse<rapidjson::kParseInsituFlag>(stream, builder).IsError();
    // A zero byte inside the text looks like its end to the stream. The position then falls short
    // of the size, and the text is refused.
    return read && stream.Tell() == text.size() ? builder.result : Dictionary::none();
}

std::string Json::write(const Dictionary& dictionary)
{
    std::string out;
    writeDictionary(out, dictionary);
    return out;
}
