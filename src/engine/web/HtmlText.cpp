/*
 * Turns HTML into plain lines in a single pass from front to back. Reader's loop drops comments,
 * hands tags to readTag and gathers characters in the line under way; a tag that isn't inline ends
 * that line and sets the kind of the next. There is one current kind and no stack, so closing such
 * a tag goes back to plain text. Broken mark-up is no error: what can't be a tag stays text, and a
 * tag that never ends takes the rest with it.
 */
#include "engine/web/HtmlText.h"

#include <algorithm>
#include <array>
#include <utility>

#include "engine/data/Utf8.h"

namespace {

// Tags that do not begin a new line.
constexpr std::array<std::string_view, 13> Inline{"a", "abbr",  "b",    "big",    "em",  "font", "i",
                                                  "s", "small", "span", "strong", "sub", "u"};

bool isBlank(char c)
{
    return c == ' ' || c == '\t' || c == '\n' || c == '\r';
}

// Tags are the same in every language of the phone.
char lower(char c)
{
    return c >= 'A' && c <= 'Z' ? static_cast<char>(c - 'A' + 'a') : c;
}

bool isLetter(char c)
{
    return lower(c) >= 'a' && lower(c) <= 'z';
}

bool isLetterOrDigit(char c)
{
    return isLetter(c) || (c >= '0' && c <= '9');
}

// Where a text begins in another, whatever their capitals.
size_t findTag(std::string_view text, std::string_view tag)
{
    // Both sides are lowered before they are compared, so "</script" also finds "</SCRIPT".
    auto found = std::ranges::search(text, tag, {}, lower, lower);
    return found.empty() ? text.npos : static_cast<size_t>(found.begin() - text.begin());
}

HtmlText::Kind kindOf(std::string_view tag)
{
    if (tag == "h1") return HtmlText::Kind::Title;
    if (tag == "li") return HtmlText::Kind::Entry;
    return tag.size() == 2 && tag[0] == 'h' && tag[1] >= '2' && tag[1] <= '6' ? HtmlText::Kind::Heading
                                                                              : HtmlText::Kind::Text;
}

class Reader {
public:
    // Only a view is kept, so the page's bytes must outlive the reader.
    explicit Reader(std::string_view html) : m_rest(html) {}

    HtmlText read()
    {
        while (!m_rest.empty()) {
            if (m_rest.starts_with("<!--"))
                skipPast("-->");
            else if (beginsTag())
                readTag();
            else
                readCharacter();
        }
        // Words after the last tag have no tag to end their line and would be lost without this.
        endLine();
        return std::move(m_result);
    }

private:
    // Any other "<" is a character like all.
    bool beginsTag() const
    {
        // "a < b" and "<3" stay text. Whatever passes has at least two characters before any ">",
        // which readTag needs when it looks at tag[1].
        if (m_rest.size() < 2 || m_rest[0] != '<') return false;
        return isLetter(m_rest[1]) || m_rest[1] == '!' || m_rest[1] == '?' ||
               (m_rest[1] == '/' && m_rest.size() > 2 && isLetter(m_rest[2]));
    }

    std::string_view skipPast(std::string_view mark)
    {
        const size_t found = findTag(m_rest, mark);
        const std::string_view skipped = m_rest.substr(0, found);
        // A mark that is missing takes all that is left, and so ends the loop in read.
        m_rest.remove_prefix(found == m_rest.npos ? m_rest.size() : found + mark.size());
        return skipped;
    }

    void readTag()
    {
        const std::string_view tag = skipPast(">");
        const bool closes = tag[1] == '/';
        std::string name;
        // "<br/>" gives "br". A doctype gives an empty name, which isn't inline and so ends a
        // line.
        for (size_t at = closes ? 2 : 1; at < tag.size() && isLetterOrDigit(tag[at]); ++at)
            name += lower(tag[at]);
        if (name == "title") {
            m_inTitle = !closes;
        } else if (!closes && (name == "script" || name == "style")) {
            // A script may hold "<" and ">" of its own, so only its closing tag counts. The second
            // skip takes that tag's ">".
            skipPast("</" + name);
            skipPast(">");
        } else if (name == "img") {
            // The words before a picture become a line of their own. m_kind stays, so a heading
            // goes on as a heading after it.
            endLine();
            if (std::string from = attribute(tag, "src"); !from.empty())
                m_result.lines.push_back({HtmlText::Kind::Picture, std::move(from)});
        } else if (std::ranges::find(Inline, name) == Inline.end()) {
            endLine();
            m_kind = closes ? HtmlText::Kind::Text : kindOf(name);
        }
    }

    // Between quotes.
    static std::string attribute(std::string_view tag, const std::string& name)
    {
        // The space before the name keeps "data-src=" from being taken for "src=". For "src" the
        // value's quote lies 5 characters on: the space, three letters and "=".
        const size_t found = findTag(tag, " " + name + "=");
        const size_t from = found == tag.npos ? tag.size() : found + name.size() + 2;
        if (from >= tag.size() || (tag[from] != '"' && tag[from] != '\'')) return "";
        const size_t to = tag.find(tag[from], from + 1);
        return to == tag.npos ? "" : std::string(tag.substr(from + 1, to - from - 1));
    }

    void readCharacter()
    {
        // A blank is only remembered here and written before the next character, so "a \n b"
        // becomes "a b", and blanks at either end of a line vanish. A "&nbsp;" is written at once,
        // so several in a row all stay.
        std::string& out = m_inTitle ? m_result.title : m_line;
        constexpr std::string_view Space = "&nbsp;";
        if (isBlank(m_rest.front())) {
            m_blank = true;
            m_rest.remove_prefix(1);
            return;
        }
        if (m_blank && !out.empty()) out += ' ';
        m_blank = false;
        if (m_rest.starts_with(Space)) {
            out += ' ';
            m_rest.remove_prefix(Space.size());
        } else if (size_t length = Utf8::readEntity(m_rest, out)) {
            m_rest.remove_prefix(length);
        } else {
            out += Utf8::takeFirst(m_rest);
        }
    }

    void endLine()
    {
        m_blank = false;
        // Neighbouring block tags leave no empty lines, since a line without characters is
        // dropped. The exchange empties m_line for the next one.
        if (!m_line.empty()) m_result.lines.push_back({m_kind, std::exchange(m_line, {})});
    }

    std::string_view m_rest;
    HtmlText m_result;
    std::string m_line;
    HtmlText::Kind m_kind = HtmlText::Kind::Text;
    bool m_inTitle = false;
    bool m_blank = false;
};

}  // namespace

HtmlText HtmlText::read(std::string_view html)
{
    return Reader(html).read();
}

std::string HtmlText::text() const
{
    std::string text;
    // A picture's text is its address and not words, so it is left out.
    for (const Line& line : lines)
        if (line.kind != Kind::Picture) text += (text.empty() ? "" : "\n") + line.text;
    return text;
}
