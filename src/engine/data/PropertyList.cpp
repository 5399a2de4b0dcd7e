/*
 * Reads and writes dictionaries as XML property lists. The reader walks the text once with a
 * single position: next() finds a tag, readValue() picks the method for its name, and dictionaries
 * and arrays call readValue() again for their members. Any failure is passed up as false, and the
 * whole result is then Dictionary::none(), never a part. The writer recurses in the same way and
 * produces a form that the reader takes back.
 */
#include "engine/data/PropertyList.h"

#include <cstring>

#include "engine/data/Utf8.h"

namespace {

// One pass over the text. Whatever is not as expected ends it, and nothing is read past the end.
class Reader {
public:
    // Holds pointers into the text, as the tag names do, so the text must outlive the reader.
    explicit Reader(std::string_view text) : m_at(text.data()), m_end(text.data() + text.size()) {}

    Dictionary read()
    {
        Tag tag;
        Value value;
        if (!next(tag) || tag.name != "plist" || tag.kind != Tag::Open) return Dictionary::none();
        if (!next(tag) || !readValue(tag, value, 0) || !value.dictionary()) return Dictionary::none();
        // The closing tag is required, so a file that was cut short is refused. What follows it
        // isn't looked at.
        if (!next(tag) || tag.name != "plist" || tag.kind != Tag::Close) return Dictionary::none();
        return *value.dictionary();
    }

private:
    struct Tag {
        enum { Open, Close, Empty } kind = Open;
        std::string_view name;
    };

    bool startsWith(std::string_view text) const
    {
        // The length is compared first, which keeps memcmp within the text.
        return size_t(m_end - m_at) >= text.size() && !std::memcmp(m_at, text.data(), text.size());
    }

    bool skipPast(std::string_view text)
    {
        const size_t found = std::string_view(m_at, m_end).find(text);
        if (found == std::string_view::npos) return false;
        m_at += found + text.size();
        return true;
    }

    // The next tag; blanks, comments and declarations before it are passed over.
    bool next(Tag& tag)
    {
        while (true) {
            while (m_at != m_end && (*m_at == ' ' || *m_at == '\n' || *m_at == '\t' || *m_at == '\r')) ++m_at;
            if (m_at == m_end || *m_at != '<') return false;
            // Comments are tested before other declarations, because they may contain a ">" that
            // doesn't end them.
            if (startsWith("<!--")) {
                if (!skipPast("-->")) return false;
            } else if (startsWith("<?") || startsWith("<!")) {
                if (!skipPast(">")) return false;
            } else {
                return readTag(tag);
            }
        }
    }

    // Expects the position on the "<" and leaves it behind the ">". Names consist of small letters
    // only; attributes are passed over unread.
    bool readTag(Tag& tag)
    {
        ++m_at;
        tag.kind = Tag::Open;
        if (m_at != m_end && *m_at == '/') {
            tag.kind = Tag::Close;
            ++m_at;
        }
        const char* name = m_at;
        while (m_at != m_end && *m_at >= 'a' && *m_at <= 'z') ++m_at;
        tag.name = {name, m_at};
        const char* rest = m_at;
        if (!skipPast(">")) return false;
        // The distance makes sure that the slash lies behind the name, and isn't the one that
        // begins a closing tag.
        if (m_at - rest > 1 && m_at[-2] == '/') tag.kind = Tag::Empty;
        return !tag.name.empty();
    }

    // The text up to the end of the element that the tag opened.
    bool readText(const Tag& open, std::string& text)
    {
        text.clear();
        // An empty string tag is a valid empty text and has no closing tag to wait for.
        if (open.kind == Tag::Empty) return true;
        const char* stop =
            m_at == m_end ? nullptr : static_cast<const char*>(std::memchr(m_at, '<', m_end - m_at));
        if (!stop) return false;
        // Copies the stretch before each entity, then lets readEntity() append what the entity
        // stands for. A length of 0 means that it was not understood, and ends the parse.
        while (const void* found = std::memchr(m_at, '&', stop - m_at)) {
            const char* mark = static_cast<const char*>(found);
            text.append(m_at, mark);
            m_at = mark;
            const size_t length = Utf8::readEntity({m_at, m_end}, text);
            if (length == 0) return false;
            m_at += length;
        }
        text.append(m_at, stop);
        m_at = stop;
        Tag close;
        // The next tag must close this very element, so a tag or comment inside a text is refused.
        // Blanks in the text are kept as they are.
        return readTag(close) && close.kind == Tag::Close && close.name == open.name;
    }

    bool readValue(const Tag& tag, Value& value, int depth)
    {
        // The outermost dictionary has depth 0, and a value at MaximumDepth is the last to be
        // read. This bounds the recursion, whatever the text contains.
        if (tag.kind == Tag::Close || depth > Dictionary::MaximumDepth) return false;
        if (tag.name == "dict") return readDictionary(tag, value, depth);
        if (tag.name == "array") return readArray(tag, value, depth);
        std::string text;
        if (!readText(tag, text)) return false;
        // The name of the tag is the value here, and any text inside is dropped. Integers and
        // reals keep their text as written, without a check that it is a number.
        if (tag.name == "true" || tag.name == "false")
            value = tag.name;
        else if (tag.name == "string" || tag.name == "integer" || tag.name == "real")
            value = std::move(text);
        else
            return false;
        return true;
    }

    bool readDictionary(const Tag& open, Value& value, int depth)
    {
        std::vector<DictionaryEntry> entries;
        // An empty dict tag skips the loop and gives a dictionary without entries.
        for (Tag tag; open.kind == Tag::Open;) {
            if (!next(tag)) return false;
            if (tag.kind == Tag::Close) {
                if (tag.name != "dict") return false;
                break;
            }
            // The reference stays valid while the value is read, since nested dictionaries fill
            // vectors of their own.
            DictionaryEntry& entry = entries.emplace_back();
            if (tag.name != "key" || !readText(tag, entry.key)) return false;
            if (!next(tag) || !readValue(tag, entry.value, depth + 1)) return false;
        }
        value = Dictionary(std::move(entries));
        return true;
    }

    bool readArray(const Tag& open, Value& value, int depth)
    {
        std::vector<Value> values;
        for (Tag tag; open.kind == Tag::Open;) {
            if (!next(tag)) return false;
            if (tag.kind == Tag::Close) {
                if (tag.name != "array") return false;
                break;
            }
            // The member is added first and then filled in place. If that fails, the whole vector
            // is dropped with the parse.
            if (!readValue(tag, values.emplace_back(), depth + 1)) return false;
        }
        value = Array(std::move(values));
        return true;
    }

    const char* m_at;
    const char* m_end;
};

void writeText(std::string& out, std::string_view text)
{
    for (const char character : text) {
        if (character == '<')
            out += "&lt;";
        else if (character == '>')
            out += "&gt;";
        else if (character == '&')
            out += "&amp;";
        else if (uint8_t(character) < 0x20 && character != '\n' && character != '\t')
            out += "&#" + std::to_string(int(character)) + ";";
        else
            out += character;
    }
}

// Only the text is escaped; the name goes out as given and must be a plain tag name.
void writeElement(std::string& out, std::string_view name, std::string_view text)
{
    ((out += '<') += name) += '>';
    writeText(out, text);
    ((out += "</") += name) += ">\n";
}

// Declared ahead because dictionaries and values write each other.
void writeValue(std::string& out, const Value& value);

void writeDictionary(std::string& out, const Dictionary& dictionary)
{
    out += "<dict>\n";
    for (const auto& [key, value] : dictionary) {
        writeElement(out, "key", key);
        writeValue(out, value);
    }
    out += "</dict>\n";
}

void writeValue(std::string& out, const Value& value)
{
    if (const Dictionary* dictionary = value.dictionary()) {
        writeDictionary(out, *dictionary);
    } else if (const Array* array = value.array()) {
        out += "<array>\n";
        for (const Value& member : *array) writeValue(out, member);
        out += "</array>\n";
    } else {
        // Numbers and truth values leave as strings too. Reading loses nothing by that, as
        // readValue() keeps them as text in any case.
        writeElement(out, "string", *value.text());
    }
}

}  // namespace

Dictionary PropertyList::parse(std::string_view text)
{
    return Reader(text).read();
}

std::string PropertyList::write(const Dictionary& dictionary)
{
    std::string out = "<?xml version=\"1.0\" encoding=\"UTF-8\"?>\n<plist version=\"1.0\">\n";
    writeDictionary(out, dictionary);
    out += "</plist>\n";
    return out;
}
