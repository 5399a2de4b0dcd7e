/*
 * Reads animation files into Films, and works out where a layer stands at a given frame. load()
 * looks in the shared map first, then reads the file and hands its text to parse(), which goes
 * line by line through readLine() and gives up at the first wrong one. Key lines belong to the
 * layer declared last, and each key starts as a copy of the one before, so the order of lines
 * matters. Once everything is read, findPictures() notes which pictures each section needs and
 * which are needed early. Layer::at() later blends between keys, relying on their frames rising
 * strictly.
 */
#include "engine/nodes/Film.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <cstdio>
#include <unordered_map>

#include "engine/data/Files.h"
#include "engine/data/Real.h"
#include "engine/Missing.h"
#include "engine/PerRun.h"

namespace {

// No place, size, scale, turn or frame of an animation goes beyond it.
constexpr float Limit = 100'000;
constexpr float LargestStage = 4096;
constexpr float GreatestRate = 240;

// Under the path as it was asked for. Failures are not kept, so the next load() looks for the file
// again.
PerRun<std::unordered_map<std::string, std::shared_ptr<const Film>>> loaded;

std::string_view fileName(std::string_view path)
{
    // Without a slash rfind() gives npos, and npos + 1 wraps to 0, which keeps the whole name.
    return path.substr(path.rfind('/') + 1);
}

// Takes a text apart at spaces.
class Words {
public:
    explicit Words(std::string_view text) : m_rest(text) {}

    // An empty word means the end: when nothing but spaces is left, the min() turns npos into the
    // rest's length and all of it is dropped.
    std::string_view next()
    {
        m_rest.remove_prefix(std::min(m_rest.find_first_not_of(' '), m_rest.size()));
        std::string_view word = m_rest.substr(0, m_rest.find(' '));
        m_rest.remove_prefix(word.size());
        return word;
    }
    template <class T>
    bool next(T& number)
    {
        return read(next(), number);
    }
    // The whole word must be the number, so "12a" fails.
    template <class T>
    static bool read(std::string_view word, T& number, int base = 10)
    {
        if constexpr (std::is_floating_point_v<T>) {
            const std::optional<double> real = takeReal(word);
            number = static_cast<T>(real.value_or(0));
            // takeReal() takes the number off the front of word, so what is left over makes it
            // wrong. The comparison also turns away NaN.
            return real && word.empty() && std::abs(number) <= Limit;
        } else {
            const char* last = word.data() + word.size();
            const auto [end, error] = std::from_chars(word.data(), last, number, base);
            return error == std::errc() && end == last;
        }
    }

private:
    std::string_view m_rest;
};

bool readColor(std::string_view word, Color& color)
{
    uint32_t rgb = 0;
    // Exactly six hex digits: "ff8000" gives 255, 128, 0. Without the test of length, a short word
    // would be read as a dark colour.
    if (word.size() != 6 || !Words::read(word, rgb, 16)) return false;
    color = {uint8_t(rgb >> 16), uint8_t(rgb >> 8), uint8_t(rgb)};
    return true;
}

// Changes what the line names; the rest stays as in the key before.
bool readKey(Words words, Film::Key& key, int pictures)
{
    // The one thing not taken over from the key before: a hold lasts for its own key.
    key.holds = false;
    if (!words.next(key.frame)) return false;
    for (std::string_view word = words.next(); !word.empty(); word = words.next()) {
        std::string_view value = word.substr(1);
        bool read = true;
        switch (word[0]) {
            case 'p':
                // Counts the pictures declared so far, so a picture's line must come before the
                // keys that use it. This keeps the number a valid index for findPictures() and
                // Animation.
                read = Words::read(value, key.picture) && key.picture >= 0 && key.picture < pictures;
                break;
            case 'x':
                read = Words::read(value, key.place.x);
                break;
            case 'y':
                read = Words::read(value, key.place.y);
                break;
            case 's':
                read = Words::read(value, key.scale.x);
                // Words are applied in order, so "s2 w3" gives 3 by 2, but "w3 s2" gives 2 by 2.
                key.scale.y = key.scale.x;
                break;
            case 'w':
                read = Words::read(value, key.scale.x);
                break;
            case 'h':
                read = Words::read(value, key.scale.y);
                break;
            case 'r':
                read = Words::read(value, key.rotation);
                break;
            case 'a':
                read = Words::read(value, key.alpha);
                break;
            case 'c':
                read = readColor(value, key.color);
                break;
            case '-':
                // Taken over by later keys as well, until one names a picture again.
                key.picture = Film::Hidden;
                break;
            case '=':
                key.holds = true;
                break;
            default:
                read = false;
        }
        if (!read) return false;
    }
    return true;
}

bool readLine(std::string_view line, Film& film, const std::string& folder)
{
    Words words(line);
    // A line that begins with a digit is a key. parse() passes no empty line, so there is a first
    // character.
    if (line[0] >= '0' && line[0] <= '9') {
        if (film.layers.empty()) return false;
        auto& keys = film.layers.back().keys;
        Film::Key key = keys.empty() ? Film::Key{} : keys.back();
        // -1 lets the first key stand at frame 0. Later frames must rise strictly, for the search
        // in at() and so that it doesn't divide by zero.
        float before = keys.empty() ? -1 : key.frame;
        if (!readKey(words, key, int(film.pictures.size())) || key.frame <= before) return false;
        keys.push_back(key);
        return true;
    }
    std::string_view kind = words.next();
    // That the sides are above zero is tested in parse(), which also covers a file without this
    // line.
    if (kind == "stage")
        return words.next(film.stage.width) && words.next(film.stage.height) && words.next(film.rate) &&
               film.stage.width <= LargestStage && film.stage.height <= LargestStage && film.rate > 0 &&
               film.rate <= GreatestRate;
    if (kind == "picture") {
        Film::Picture picture{std::string(words.next()), {}, {}};
        std::string_view file = words.next();
        // "-" leaves the path empty for a picture put in later; no word at all means the file
        // called like the picture, in the animation's own folder.
        if (file != "-") picture.path = file.empty() ? folder + picture.name : std::string(file);
        auto size = Film::sizeFromName(picture.name);
        if (size) picture.size = *size;
        film.pictures.push_back(picture);
        return size && (file.empty() || file == "-" || Files::isSafePath(file));
    }
    if (kind == "section") {
        int last = 0;
        Film::Section section{std::string(words.next()), 0, 0, {}};
        if (!words.next(section.first) || !words.next(last) || section.first < 0 || last < section.first ||
            last > int(Limit))
            return false;
        // Both ends belong to the section: 10 to 14 is 5 frames.
        section.length = last - section.first + 1;
        film.sections.push_back(section);
        return true;
    }
    if (kind == "layer") {
        Film::Layer& layer = film.layers.emplace_back();
        for (std::string_view word = words.next(); !word.empty(); word = words.next()) {
            if (word == "add")
                layer.blend = Blend::Additive;
            else if (word != "pivot" || !words.next(layer.pivot.x) || !words.next(layer.pivot.y))
                return false;
        }
        return true;
    }
    // Remarks pass and unknown kinds fail, as does a line of nothing but spaces.
    return kind.starts_with('#');
}

// Which pictures the sections show, and which as soon as one begins: in its first fifth of a second. Until
// one is played, the very first frame is seen.
void findPictures(Film& film)
{
    for (const Film::Layer& layer : film.layers)
        if (const int picture = layer.at(0).picture; picture != Film::Hidden)
            film.pictures[picture].opens = true;
    for (Film::Section& section : film.sections) {
        const auto first = float(section.first), end = float(section.first + section.length);
        std::vector<std::pair<float, int>> coming;
        for (const Film::Layer& layer : film.layers)
            for (size_t i = 0; i < layer.keys.size(); ++i) {
                const Film::Key& key = layer.keys[i];
                // A key is over when the next one has replaced it by the section's start. In a
                // section from 10 to 14, keys at 0 and 12 both count, the first as coming at 10;
                // with a key at 10 too, the one at 0 is over.
                const bool isOver = i + 1 < layer.keys.size() && layer.keys[i + 1].frame <= first;
                if (key.picture != Film::Hidden && key.frame < end && !isOver)
                    coming.emplace_back(std::max(key.frame, first), key.picture);
            }
        // Sorted by frame, then by picture number, so that begin() decodes first what is seen
        // first.
        std::ranges::sort(coming);
        for (const auto& [frame, picture] : coming) {
            if (!std::ranges::count(section.pictures, picture)) section.pictures.push_back(picture);
            // At 30 frames a second this covers 6 frames: for a section from 10, those from 10 to
            // 15.
            if (frame < first + film.rate / 5) film.pictures[picture].opens = true;
        }
    }
}

}  // namespace

Film::Key Film::Layer::at(float frame) const
{
    // Finds the first key later than the frame; the one before it is in force. With no key yet,
    // the default key is returned, which is hidden.
    auto after = std::upper_bound(keys.begin(), keys.end(), frame,
                                  [](float frame, const Key& key) { return frame < key.frame; });
    if (after == keys.begin()) return {};
    Key key = after[-1];
    if (after == keys.end() || key.holds || key.picture == Hidden || key.frame == frame) return key;
    const Key& next = *after;
    // Between keys at 10 and 20, frame 15 gives 0.5, so x from 100 to 200 stands at 150. Rotation
    // is blended as a plain number: 350 to 10 passes through 180. The picture changes at the next
    // key.
    float part = (frame - key.frame) / (next.frame - key.frame);
    auto between = [part](auto from, auto to) { return from + (to - from) * part; };
    key.place = between(key.place, next.place);
    key.scale = between(key.scale, next.scale);
    key.rotation = between(key.rotation, next.rotation);
    key.alpha = between(key.alpha, next.alpha);
    if (key.color != next.color)
        key.color = {uint8_t(between(float(key.color.r), float(next.color.r))),
                     uint8_t(between(float(key.color.g), float(next.color.g))),
                     uint8_t(between(float(key.color.b), float(next.color.b)))};
    return key;
}

std::optional<Size> Film::sizeFromName(std::string_view name)
{
    name = name.substr(0, name.rfind('.'));
    // Tries the words between underscores from the last to the first: in "Light_175x90_2" the "2"
    // has no x, then "175x90" fits. A word such as "box" fails as a number and the search goes on.
    for (size_t end = name.size(); end != std::string_view::npos && end > 0;) {
        size_t start = name.rfind('_', end - 1);
        // For the first word start is npos; start + 1 wraps to 0 and the length comes out as end,
        // which is right. The loop then stops on npos.
        std::string_view word = name.substr(start + 1, end - start - 1);
        size_t cross = word.find('x');
        Size size;
        if (cross != std::string_view::npos && Words::read(word.substr(0, cross), size.width) &&
            Words::read(word.substr(cross + 1), size.height))
            return size;
        end = start;
    }
    return {};
}

std::optional<Film> Film::parse(std::string_view text, const std::string& folder)
{
    Film film;
    for (int number = 1; !text.empty(); ++number) {
        std::string_view line = text.substr(0, text.find('\n'));
        // The min() is for a last line without a line break, where size + 1 would go past the end.
        text.remove_prefix(std::min(line.size() + 1, text.size()));
        if (line.ends_with('\r')) line.remove_suffix(1);
        if (!line.empty() && !readLine(line, film, folder)) {
            std::fprintf(stderr, "animation in %s, line %d: %.*s\n", folder.c_str(), number, int(line.size()),
                         line.data());
            return {};
        }
    }
    if (film.stage.width <= 0 || film.stage.height <= 0) return {};
    // Has to wait for all lines, as a section may be declared before the layers it spans.
    findPictures(film);
    return film;
}

std::shared_ptr<const Film> Film::load(const std::string& path)
{
    if (auto found = loaded->find(path); found != loaded->end()) return found->second;
    std::string fullPath = Files::find(path);
    auto text = fullPath.empty() ? std::nullopt : Files::read(fullPath);
    // The folder keeps its slash: "fx/fire.sam" gives "fx/", and a path without a slash gives an
    // empty folder.
    auto film = text ? parse(*text, path.substr(0, path.rfind('/') + 1)) : std::nullopt;
    if (!film) {
        Missing::reportFile(path);
        return nullptr;
    }
    return (*loaded)[path] = std::make_shared<Film>(std::move(*film));
}

void Film::dropAll()
{
    // Players hold their own shared pointers, so their films live on until they let go.
    loaded->clear();
}

const Film::Section* Film::section(std::string_view name) const
{
    auto found = std::ranges::find(sections, name, &Section::name);
    return found == sections.end() ? nullptr : &*found;
}

int Film::picture(std::string_view name) const
{
    // Both names are cut down to the file name. The index found is the number that keys and
    // Animation's m_pictures use.
    auto sameFile = [name](const Picture& picture) { return fileName(picture.name) == fileName(name); };
    auto found = std::ranges::find_if(pictures, sameFile);
    return found == pictures.end() ? Hidden : int(found - pictures.begin());
}
