/*
 * Turns recipe text into a list of recipes, one for each file to be made. Each line is split into
 * words, the patterns in its path are written out, and every resulting path gets its own recipe
 * with the pattern values filled in. The folder, the latest unindented line and the known options
 * carry over from line to line, so the order of lines matters.
 */
#include "art/Recipe.h"

#include <algorithm>
#include <charconv>
#include <optional>
#include <stdexcept>

#include "art/Palette.h"

namespace {

// True only if the whole word is a number, so "12px" and an empty word fail. The number may have
// changed even then: "12px" leaves 12 in it.
bool read(std::string_view word, float& number)
{
    auto [end, error] = std::from_chars(word.data(), word.data() + word.size(), number);
    return error == std::errc() && end == word.data() + word.size();
}

// Parted by spaces; what stands in quotes is one word and keeps its quotes.
std::vector<std::string> split(std::string_view line)
{
    std::vector<std::string> words;
    while (true) {
        line.remove_prefix(std::min(line.find_first_not_of(' '), line.size()));
        // A # ends the line only where a word would start; inside a word, as in "$#", it stays.
        if (line.empty() || line[0] == '#') return words;
        size_t end = 0;
        // A quote may open in mid-word, so name="a b" remains one word.
        for (bool quoted = false; end < line.size() && (quoted || line[end] != ' '); ++end)
            if (line[end] == '"') quoted = !quoted;
        words.emplace_back(line.substr(0, end));
        line.remove_prefix(end);
    }
}

// "1-3,7" is 1, 2, 3 and 7; "_2-4" is _2, _3 and _4.
std::vector<std::string> choices(std::string_view list)
{
    std::vector<std::string> values;
    while (true) {
        std::string_view value = list.substr(0, list.find(','));
        // The dash is sought after the first digit, so "left-right" is a plain value.
        size_t digit = std::min(value.find_first_of("0123456789"), value.size()),
               dash = value.find('-', digit);
        float first = 0, last = 0;
        // Both ends count, leading zeros are lost, and a range that runs down, such as 3-1, gives
        // nothing.
        if (dash != std::string_view::npos && read(value.substr(digit, dash - digit), first) &&
            read(value.substr(dash + 1), last))
            for (int i = int(first); i <= int(last); ++i)
                values.push_back(std::string(value.substr(0, digit)) + std::to_string(i));
        else
            values.emplace_back(value);
        // No comma was left. After a trailing comma the list is empty and adds one empty value, so
        // "a," gives "a" and "".
        if (value.size() == list.size()) return values;
        list.remove_prefix(value.size() + 1);
    }
}

// A path with its patterns written out, each with the values that took their places.
struct Expanded {
    std::string path;
    std::vector<std::string> values;
    int number = 1;
};

// Replaces the first pattern and calls itself for the rest, so the first one changes slowest:
// "{a,b}{1-2}" gives a1, a2, b1, b2.
void expand(const std::string& path, const std::vector<std::string>& values, std::vector<Expanded>& all)
{
    // Without an opening brace the second search starts at npos and fails too, so one test covers
    // both.
    size_t open = path.find('{'), close = path.find('}', open);
    if (close == std::string::npos) {
        all.push_back({path, values, int(all.size()) + 1});
        return;
    }
    for (auto& value : choices(std::string_view(path).substr(open + 1, close - open - 1))) {
        auto more = values;
        more.push_back(value);
        expand(path.substr(0, open) + value + path.substr(close + 1), more, all);
    }
}

// $1 stands for the first pattern's value, $# for the file's number among all of its line.
std::string filled(std::string word, const Expanded& expanded)
{
    for (size_t at = word.find('$'); at != std::string::npos; at = word.find('$', at)) {
        char which = at + 1 < word.size() ? word[at + 1] : ' ';
        // Anything below '1' wraps round to a huge place and fails the range check, which leaves
        // its $ as it stands.
        size_t place = size_t(which - '1');
        if (which != '#' && place >= expanded.values.size()) {
            ++at;
            continue;
        }
        const std::string& value = which == '#' ? std::to_string(expanded.number) : expanded.values[place];
        word.replace(at, 2, value);
        // Going on behind the value keeps a $ inside it from being filled again.
        at += value.size();
    }
    return word;
}

// Takes "640x480" or a lone width such as "12"; other words give nothing.
std::optional<Size> readSize(std::string_view word)
{
    Size size;
    if (read(word, size.width)) return size;
    size_t cross = word.find('x');
    if (cross == std::string_view::npos || !read(word.substr(0, cross), size.width) ||
        !read(word.substr(cross + 1), size.height))
        return {};
    return size;
}

Recipe readLine(const std::vector<std::string>& words, const Expanded& expanded)
{
    Recipe recipe;
    recipe.path = filled(expanded.path, expanded);
    for (size_t i = 1; i < words.size(); ++i) {
        std::string word = filled(words[i], expanded);
        // Only the word right after the path can be a size; later numbers stay ordinary words.
        if (auto size = i == 1 ? readSize(word) : std::nullopt) {
            recipe.size = *size;
        } else if (word.front() == '"') {
            recipe.text = word.substr(1, word.size() - 2);
        } else if (size_t equals = word.find('='); equals != std::string::npos) {
            // The first = parts name from value, and a name given twice keeps its last value.
            std::string value = word.substr(equals + 1);
            std::erase(value, '"');
            recipe.options[word.substr(0, equals)] = value;
        } else {
            recipe.words.push_back(word);
        }
    }
    return recipe;
}

}  // namespace

std::string Recipe::kind(size_t n, std::string otherwise) const
{
    return n + 1 < words.size() ? words[n + 1] : otherwise;
}

// Looks through all the words, the look included.
bool Recipe::is(std::string_view word) const
{
    return std::ranges::find(words, word) != words.end();
}

std::string Recipe::option(const std::string& name, std::string otherwise) const
{
    auto found = options.find(name);
    return found == options.end() ? otherwise : found->second;
}

float Recipe::number(const std::string& name, float otherwise) const
{
    // A missing or empty option gives the default; text that is no number throws.
    const std::string text = option(name);
    if (!text.empty() && !read(text, otherwise)) throw std::runtime_error("no number " + text);
    return otherwise;
}

Color Recipe::color(const std::string& name, Color otherwise) const
{
    std::string word = option(name);
    return word.empty() ? otherwise : colorNamed(word);
}

std::vector<Recipe> readRecipes(std::string_view text, std::vector<std::string>& errors, Known& known)
{
    std::vector<Recipe> recipes;
    std::string folder;
    size_t latest = 0;
    for (int number = 1; !text.empty(); ++number) {
        std::string_view line = text.substr(0, text.find('\n'));
        // The last line may lack a line break, hence the limit.
        text.remove_prefix(std::min(line.size() + 1, text.size()));
        std::vector<std::string> words = split(line);
        if (words.empty()) continue;
        if (words[0] == "in" && words.size() == 2) {
            // The folder is put before paths as it is, so it needs its own slash at the end.
            folder = words[1];
            continue;
        }
        if (words[0] == "for" && words.size() > 2) {
            words.erase(words.begin());
            // Merging keeps what is already there, so the first "for" line to set an option wins.
            // Only recipes further down see it.
            known[words[0]].merge(readLine(words, {words[0], {}, 1}).options);
            continue;
        }
        bool indented = line[0] == ' ';
        std::vector<Expanded> all;
        // An indented line names a part of the recipe above, so it gets no folder.
        expand(indented ? words[0] : folder + words[0], {}, all);
        std::vector<Recipe> made;
        for (auto& expanded : all) {
            Recipe recipe = readLine(words, expanded);
            // A path with nothing to say about it is left out here, which makes the count below
            // fall short and rejects the whole line.
            if (recipe.words.empty()) continue;
            recipe.index = int(made.size());
            recipe.count = int(all.size());
            recipe.line = number;
            // Its own options come before those for one of its kinds.
            for (auto& word : recipe.words)
                if (auto options = known.find(word); options != known.end())
                    recipe.options.insert(options->second.begin(), options->second.end());
            made.push_back(std::move(recipe));
        }
        if (made.size() < all.size() || (indented && recipes.empty())) {
            errors.push_back("line " + std::to_string(number) + ": " + std::string(line));
            continue;
        }
        // Marks where the recipes of this line begin. After "a{1-3}.png" an indented line is added
        // to all three.
        if (!indented) latest = recipes.size();
        if (indented)
            for (size_t i = latest; i < recipes.size(); ++i)
                recipes[i].parts.insert(recipes[i].parts.end(), made.begin(), made.end());
        else
            recipes.insert(recipes.end(), made.begin(), made.end());
    }
    return recipes;
}
