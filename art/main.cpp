#include <algorithm>
#include <atomic>
#include <cstdio>
#include <cstring>
#include <filesystem>
#include <fstream>
#include <map>
#include <mutex>
#include <span>
#include <sstream>
#include <stdexcept>
#include <thread>

#include "art/Archive.h"
#include "art/Films.h"
#include "art/Looks.h"
#include "art/Rig.h"
#include "art/Sounds.h"
#include "engine/nodes/Film.h"

namespace fs = std::filesystem;

namespace {

std::string readFile(const fs::path& path)
{
    std::ifstream file(path, std::ios::binary);
    std::ostringstream text;
    text << file.rdbuf();
    return text.str();
}

// What went wrong, from all threads.
class Errors {
public:
    void add(const std::string& error)
    {
        std::lock_guard guard(m_lock);
        m_all.push_back(error);
    }
    // Makes what a recipe tells, and adds what is wrong with it.
    template <class Make>
    void watch(const Recipe& recipe, Make make)
    {
        try {
            make();
        } catch (const std::runtime_error& wrong) {
            add("line " + std::to_string(recipe.line) + ": " + recipe.path + ": " + wrong.what());
        }
    }
    int tell(const char* file) const
    {
        for (auto& error : m_all) std::fprintf(stderr, "%s, %s\n", file, error.c_str());
        return m_all.empty() ? 0 : 1;
    }

private:
    std::mutex m_lock;
    std::vector<std::string> m_all;
};

template <class Task>
void inParallel(size_t count, Task task)
{
    std::atomic<size_t> next = 0;
    std::vector<std::jthread> threads;
    for (unsigned i = 0; i < std::max(std::thread::hardware_concurrency(), 1u); ++i)
        threads.emplace_back([&] {
            for (size_t at = next++; at < count; at = next++) task(at);
        });
}

// The pictures that animations draw for themselves become recipes of their own.
void addFilmPictures(std::vector<Recipe>& recipes)
{
    std::vector<Recipe> pictures;
    for (auto& recipe : recipes) {
        if (recipe.look() != "film") continue;
        for (auto& part : recipe.parts) {
            auto size = Film::sizeFromName(part.path);
            if (!size || part.words.size() < 2 || !part.option("from").empty()) continue;
            Recipe picture = part;
            picture.path = recipe.path.substr(0, recipe.path.rfind('/') + 1) + part.path;
            // One that moves differently in another section is named again.
            if (std::ranges::find(pictures, picture.path, &Recipe::path) != pictures.end()) continue;
            picture.size = *size;
            std::erase(picture.words, "add");
            picture.words.erase(picture.words.begin());
            if (!picture.words.empty()) pictures.push_back(picture);
        }
    }
    recipes.insert(recipes.end(), pictures.begin(), pictures.end());
}

bool isPicture(const Recipe& recipe)
{
    return lookNamed(recipe.look()) && recipe.size.width >= 1 && recipe.size.height >= 1;
}

void makeFile(const Recipe& recipe, const std::string& file)
{
    std::string error;
    if (recipe.look() == "film" || recipe.look() == "rig") {
        std::string text = recipe.look() == "rig" ? writeRig(recipe, error) : writeFilm(recipe, error);
        if (error.empty() && !Film::parse(text, recipe.path)) error = "not an animation";
        std::ofstream(file) << text;
    } else if (recipe.look() == "zip") {
        if (!makeArchive(file)) error = "nothing to pack";
    } else if (recipe.look() == "sound" || recipe.look() == "tune" || recipe.look() == "voice") {
        std::vector<float> samples = makeSound(recipe);
        if (samples.empty() || !saveSound(samples, file)) error = "no sound";
    } else if (isPicture(recipe)) {
        Canvas canvas(int(recipe.size.width), int(recipe.size.height));
        draw(canvas, recipe);
        if (!canvas.save(file)) error = "cannot write";
    } else {
        error = "no look " + recipe.look() + " or no size";
    }
    if (!error.empty()) throw std::runtime_error(error);
}

// The pictures of a recipe file side by side, to look at.
bool drawSheet(const std::vector<Recipe>& recipes, const char* file, int width, int height, Errors& errors)
{
    Canvas sheet(width, height);
    sheet.paint(Path::rect(sheet.place()), Fill::down({{112, 128, 150}, {72, 82, 104}}));
    float x = 6, y = 6, tallest = 0;
    for (auto& recipe : recipes) {
        if (!isPicture(recipe)) continue;
        float scale = std::min({1.0f, 300 / recipe.size.height, (float(width) - 12) / recipe.size.width});
        if (x + recipe.size.width * scale > float(width)) x = 6, y += tallest + 6, tallest = 0;
        if (y > float(height)) break;
        Canvas canvas(int(recipe.size.width), int(recipe.size.height));
        errors.watch(recipe, [&] { draw(canvas, recipe); });
        sheet.paint(canvas, {scale, 0, 0, scale, x, y});
        x += recipe.size.width * scale + 6;
        tallest = std::max(tallest, recipe.size.height * scale);
    }
    return sheet.save(file);
}

// Each file has one recipe, so that the game gets the same one whoever builds it. The stamps list what was
// made of theirs.
int refuseSecondRecipes(std::span<char*> stamps)
{
    std::map<std::string, std::string> recipes;
    int result = 0;
    for (const fs::path stamp : stamps) {
        std::istringstream made(readFile(stamp));
        for (std::string path; std::getline(made, path);) {
            if (path.empty()) continue;
            auto [first, isNew] = recipes.insert({path, stamp.stem()});
            if (isNew) continue;
            std::fprintf(stderr, "%s has a recipe in %s.txt and another in %s.txt\n", path.c_str(),
                         first->second.c_str(), stamp.stem().c_str());
            result = 1;
        }
    }
    return result;
}

}  // namespace

// art RECIPES FOLDER STAMP    makes the files of a recipe file below a folder; the stamp lists them
// art RECIPES --sheet PNG [WIDTH HEIGHT]    shows its pictures on one
// art --once STAMP...    fails when a file has two recipes
int main(int count, char** arguments)
{
    if (count > 1 && std::strcmp(arguments[1], "--once") == 0)
        return refuseSecondRecipes({arguments + 2, arguments + count});
    if (count < 4) {
        std::fprintf(stderr,
                     "usage: art RECIPES FOLDER STAMP | art RECIPES --sheet PNG [WIDTH HEIGHT] | art --once "
                     "STAMP...\n");
        return 2;
    }
    Errors errors;
    std::vector<std::string> wrongLines;
    Known known;
    readRecipes(readFile(fs::path(arguments[1]).parent_path() / "../known.txt"), wrongLines, known);
    std::vector<Recipe> recipes = readRecipes(readFile(arguments[1]), wrongLines, known);
    for (auto& line : wrongLines) errors.add(line);
    addFilmPictures(recipes);
    if (std::strcmp(arguments[2], "--sheet") == 0) {
        const bool isSaved = drawSheet(recipes, arguments[3], count > 4 ? std::atoi(arguments[4]) : 1200,
                                       count > 5 ? std::atoi(arguments[5]) : 1200, errors);
        return errors.tell(arguments[1]) || !isSaved;
    }

    const fs::path folder = arguments[2], stamp = arguments[3];
    for (auto& recipe : recipes) fs::create_directories((folder / recipe.path).parent_path());
    // Archives are last, when they find what they hold and nothing else.
    auto archives =
        std::ranges::stable_partition(recipes, [](const Recipe& recipe) { return recipe.look() != "zip"; });
    const size_t others = recipes.size() - archives.size();
    auto makeNumber = [&](size_t i) {
        errors.watch(recipes[i], [&] { makeFile(recipes[i], folder / recipes[i].path); });
    };
    inParallel(others, makeNumber);
    if (errors.tell(arguments[1])) return 1;

    // What an earlier version of the recipes made and this one does not is taken away, unless another file of
    // recipes has made it since.
    std::string made = "\n";
    for (auto& recipe : recipes) made += recipe.path + "\n";
    std::istringstream before(readFile(stamp));
    for (std::string path; std::getline(before, path);)
        if (!path.empty() && made.find("\n" + path + "\n") == std::string::npos &&
            fs::exists(folder / path) && fs::last_write_time(folder / path) <= fs::last_write_time(stamp))
            fs::remove(folder / path);
    inParallel(archives.size(), [&](size_t i) { makeNumber(others + i); });
    if (errors.tell(arguments[1])) return 1;
    std::ofstream(stamp) << made;
    return 0;
}
