/*
 * Turns HTML into a title and plain text in one pass. Reader takes tags, comments and characters
 * off the front of m_rest until nothing is left. Blanks are only noted in m_blank and written as
 * one space before the next character, so line ends can still drop them.
 */
#include "engine/HtmlText.h"

#include <algorithm>
#include <array>

#include "engine/Utf8.h"

namespace {

// Tags that do not begin a new line.
constexpr std::array<std::string_view, 14> Inline{"a",   "abbr", "b",     "big",  "em",     "font", "i",
                                                  "img", "s",    "small", "span", "strong", "sub",  "u"};

bool isBlank(char c)
{
    return c == ' ' || c == '\t' || c == '\n' || c == '\r';
}

class Reader {
public:
    explicit Reader(std::string_view html) : m_rest(html) {}

    HtmlText read()
    {
        while (!m_rest.empty()) {
            if (m_rest.starts_with("<!--"))
                skipPast("-->");
            else if (m_rest.front() == '<')
                readTag();
            else
                readCharacter();
        }
        endLine();
        // The last line keeps no line break.
        if (m_result.text.ends_with('\n')) m_result.text.pop_back();
        return std::move(m_result);
    }

private:
    void skipPast(std::string_view mark)
    {
        size_t found = m_rest.find(mark);
        // Without the mark all the rest is dropped, so an unfinished comment or tag ends the
        // reading.
        m_rest.remove_prefix(found == m_rest.npos ? m_rest.size() : found + mark.size());
    }

    void readTag()
    {
        std::string name;
        size_t at = 1;
        bool closes = at < m_rest.size() && m_rest[at] == '/';
        if (closes) ++at;
        // The name ends at the first character that is no letter or digit: "<BR/>" gives "br", and
        // "<!doctype html>" an empty name, which ends the line like a block.
        for (; at < m_rest.size() && std::isalnum(static_cast<uint8_t>(m_rest[at])); ++at)
            name += static_cast<char>(std::tolower(m_rest[at]));
        skipPast(">");
        if (name == "title") {
            m_inTitle = !closes;
        } else if (!closes && (name == "script" || name == "style")) {
            // What a script or style holds is no text, so it goes too, up to and including the
            // closing tag.
            skipPast("</" + name);
            skipPast(">");
        } else if (std::find(Inline.begin(), Inline.end(), name) == Inline.end()) {
            endLine();
        }
    }

    void readCharacter()
    {
        std::string& out = m_inTitle ? m_result.title : m_result.text;
        constexpr std::string_view Space = "&nbsp;";
        if (isBlank(m_rest.front())) {
            m_blank = true;
            m_rest.remove_prefix(1);
            return;
        }
        // Blanks at the start of a text or line vanish; elsewhere a run of them becomes one space.
        if (m_blank && !out.empty() && out.back() != '\n') out += ' ';
        m_blank = false;
        // Written at once and not through m_blank, so several in a row all stay.
        if (m_rest.starts_with(Space)) {
            out += ' ';
            m_rest.remove_prefix(Space.size());
        } else if (size_t length = Utf8::readEntity(m_rest, out)) {
            m_rest.remove_prefix(length);
        } else {
            out += Utf8::takeFirst(m_rest);
        }
    }

    // Adds no second break, so no line is empty: "one </p> <p>two" becomes "one", a break and
    // "two".
    void endLine()
    {
        m_blank = false;
        std::string& text = m_result.text;
        if (!text.empty() && text.back() != '\n') text += '\n';
    }

    // What is still unread, a view into the caller's string.
    std::string_view m_rest;
    HtmlText m_result;
    bool m_inTitle = false;
    bool m_blank = false;
};

}  // namespace

HtmlText HtmlText::read(std::string_view html)
{
    return Reader(html).read();
}
