#include "server/Keys.h"

#include <algorithm>
#include <charconv>
#include <cstdint>
#include <limits>
#include <map>
#include <optional>
#include <set>
#include <string_view>

namespace server {

namespace {

constexpr std::string_view Place = "%d";

std::optional<int64_t> wholeNumber(std::string_view text)
{
    int64_t number = 0;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    const bool isWhole = error == std::errc() && end == text.data() + text.size();
    const bool fits = number >= std::numeric_limits<int32_t>::min() &&
                      number <= std::numeric_limits<uint32_t>::max() && toText(number) == text;
    return isWhole && fits ? std::optional(number) : std::nullopt;
}

// The number in a key that belongs to this one, 0 where it has none. Nothing when it is another key.
std::optional<int64_t> match(const Key& key, std::string_view name)
{
    const bool isNumbered = key.count == Key::Count::Numbered;
    if (!isNumbered && key.count != Key::Count::Counted)
        return name == key.name ? std::optional<int64_t>(0) : std::nullopt;
    const std::string_view pattern = key.name;
    const size_t place = isNumbered ? pattern.find(Place) : pattern.size();
    const std::string_view rest = isNumbered ? pattern.substr(place + Place.size()) : "";
    if (name.size() <= place + rest.size() || !name.starts_with(pattern.substr(0, place)) ||
        !name.ends_with(rest))
        return std::nullopt;
    const auto number = wholeNumber(name.substr(place, name.size() - place - rest.size()));
    return number && *number > 0 ? number : std::nullopt;
}

std::string findFault(const Key& key, const std::string& name, const Value& value)
{
    const std::string* text = value.text();
    switch (key.kind) {
        case Key::Kind::Number:
            return text && wholeNumber(*text) ? "" : "no number: " + name;
        case Key::Kind::Flag:
            return text && (*text == "0" || *text == "1") ? "" : "neither 0 nor 1: " + name;
        case Key::Kind::Text:
            return text ? "" : "no text: " + name;
        case Key::Kind::Group: {
            if (!value.dictionary()) return "no group: " + name;
            const std::string fault = server::findFault(key.inside, *value.dictionary());
            return fault.empty() ? "" : fault + " in " + name;
        }
        case Key::Kind::Anything:
            break;
    }
    return "";
}

}  // namespace

std::string findFault(const Keys& keys, const Dictionary& request)
{
    // The numbers that came with each key, and those that came with any.
    std::map<const Key*, std::set<int64_t>> found;
    std::set<int64_t> numbers;
    for (const auto& [name, value] : request) {
        std::optional<int64_t> number;
        const auto key = std::ranges::find_if(
            keys, [&](const Key& one) { return (number = match(one, name)).has_value(); });
        if (key == keys.end()) return "unknown: " + name;
        if (std::string fault = findFault(*key, name, value); !fault.empty()) return fault;
        found[&*key].insert(*number);
        if (key->count == Key::Count::Numbered) numbers.insert(*number);
    }
    for (const Key& key : keys) {
        const std::set<int64_t>& own = found[&key];
        const bool isMissing = (key.count == Key::Count::One && own.empty()) ||
                               (key.count == Key::Count::Numbered && own != numbers) ||
                               (key.count == Key::Count::Counted && !own.empty() &&
                                *own.rbegin() != static_cast<int64_t>(own.size()));
        if (isMissing) return "missing: " + key.name;
    }
    return "";
}

}  // namespace server
