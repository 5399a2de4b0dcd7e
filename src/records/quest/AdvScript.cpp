/*
 * Turns the XML text of a story scene into shots and finds the way from one to the next.
 * parseAdvScript copies what it needs into strings, so the script outlives the XML document. A
 * caller then moves on with after, giving it the current index or the choice taken.
 */
#include "records/quest/AdvScript.h"

#include <tinyxml2.h>

#include "core/Str.h"
#include "engine/data/Dictionary.h"

namespace {

using Element = tinyxml2::XMLElement;

const Element* child(const Element* parent, const char* name)
{
    // Letting null through allows chained lookups: a shot without LEFT_CHARA yields a character of
    // empty texts.
    return parent ? parent->FirstChildElement(name) : nullptr;
}

std::string text(const Element* parent, const char* name)
{
    const Element* element = child(parent, name);
    const char* text = element ? element->GetText() : nullptr;
    return text ? text : "";
}

AdvCharacter character(const Element* side)
{
    return {text(side, "NAME"), text(side, "MOTION"), text(side, "ID"), text(side, "JUMP"),
            text(side, "EMOT")};
}

AdvChoice choice(const Element* select) { return {text(select, "MSG"), text(select, "GOTO")}; }

std::vector<std::string> pages(const Element* message)
{
    std::vector<std::string> pages;
    for (const Element* page = child(message, "P"); page; page = page->NextSiblingElement()) {
        const char* words = page->GetText();
        // Raw line breaks and tabs go first; erasing them after "#n" is replaced would remove the
        // wanted breaks too.
        std::string line = Str::strErase(Str::strErase(words ? words : "", "\n"), "\t");
        pages.push_back(Str::strReplace(line, "#n", "\n"));
    }
    if (pages.empty()) pages.emplace_back();
    return pages;
}

std::string escape(const std::string& name)
{
    // The ampersand must come first, or "<" would end up as "&amp;lt;".
    std::string escaped = Str::strReplace(name, "&", "&amp;");
    return Str::strReplace(Str::strReplace(escaped, "<", "&lt;"), ">", "&gt;");
}

std::optional<size_t> shotOf(const std::string& target, size_t count)
{
    int64_t number = toNumber(target);
    // With 5 shots, "5" gives index 4, while "0" and "6" give nothing.
    if (number < 1 || number > int64_t(count)) return std::nullopt;
    return number - 1;
}

}  // namespace

std::optional<size_t> AdvScript::after(size_t shot) const
{
    // A target wins over the order of the shots, and one that names no shot ends the script. The
    // index passed in must be valid.
    if (!shots[shot].target.empty()) return shotOf(shots[shot].target, shots.size());
    if (shot + 1 < shots.size()) return shot + 1;
    return std::nullopt;
}

std::optional<size_t> AdvScript::after(const AdvChoice& choice) const
{
    return shotOf(choice.target, shots.size());
}

AdvScript parseAdvScript(const std::string& source, const std::string& userName)
{
    // The name goes in before parsing, so it is escaped; a "<" in it would otherwise be read as
    // markup.
    std::string xml = Str::strReplace(source, "#USER_NAME#", escape(userName));
    tinyxml2::XMLDocument document;
    AdvScript script;
    if (document.Parse(xml.data(), xml.size()) != tinyxml2::XML_SUCCESS) return script;
    for (const Element* shot = child(document.RootElement(), "SHOT"); shot; shot = shot->NextSiblingElement())
        script.shots.push_back({character(child(shot, "LEFT_CHARA")), character(child(shot, "RIGHT_CHARA")),
                                text(shot, "VOICE"), pages(child(shot, "MSG")),
                                choice(child(shot, "TOP_SELECT")), choice(child(shot, "BUTTOM_SELECT")),
                                text(shot, "GOTO")});
    return script;
}
