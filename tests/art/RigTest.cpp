/*
 * Turns rig recipes into films and checks them against what plays them. Small recipes written here
 * test how parts move and how mistakes are told. The recipe files of the project are then read
 * from disk and their sections compared with the names in the server's text files, so a change on
 * one side alone fails here. The films are looked up by motion number, which is the name of the
 * recipe up to its first dot.
 */
#include "art/Rig.h"

#include <gtest/gtest.h>

#include <cstdio>
#include <fstream>
#include <map>
#include <sstream>

#include "engine/nodes/Film.h"

namespace {

// Paths count from the folder above the tests. A file that cannot be opened gives an empty text.
std::string readText(const std::string& path)
{
    std::ostringstream text;
    text << std::ifstream(TESTS_FOLDER "../" + path).rdbuf();
    return text.str();
}

// The animations of a recipe file, by their motion number.
std::map<std::string, Film> rigsOf(const std::string& text)
{
    std::vector<std::string> errors;
    Known known;
    std::map<std::string, Film> films;
    for (const Recipe& recipe : readRecipes(text, errors, known)) {
        if (recipe.look() != "rig") continue;
        std::string error;
        auto film = Film::parse(writeRig(recipe, error), "");
        EXPECT_TRUE(film && error.empty()) << recipe.path << ": " << error;
        // 5.sam is kept under "5". A film that does not parse is left out, so a later at() for its
        // number throws.
        if (film) films[recipe.name().substr(0, recipe.name().find('.'))] = std::move(*film);
    }
    EXPECT_TRUE(errors.empty());
    return films;
}

TEST(Rig, PartsTakeAlongWhatHangsOnThemAndAMovementRunsOnThroughItsSections)
{
    auto films = rigsOf(R"(5.sam 300x400 rig monster
    wait 10 loop
    strike 10 once
    strike_hit 11 then
        all  x 0:0 20:-40
        body y 0:0 10:30 20:30
)");
    const Film& film = films.at("5");
    EXPECT_EQ(film.section("strike_hit")->first, 20);
    auto shown = [&](const char* picture, float frame) {
        for (const Film::Layer& layer : film.layers)
            if (layer.at(frame).picture == film.picture(picture)) return layer.at(frame).place;
        return Point{};
    };
    // strike starts at frame 10 and strike_hit at 20, but the keys count from the start of strike:
    // key 10 is frame 20 and key 20 is frame 30. Halfway through 0:0 20:-40 the whole figure is
    // therefore 20 to the left, and body alone is 30 lower. The eleventh frame of strike_hit is
    // there so that frame 30 still belongs to it.
    const Point ground = shown("5_240x50.png", 0), body = shown("5_250x250.png", 0);
    EXPECT_NEAR(shown("5_240x50.png", 30).x, ground.x - 40, 1);
    EXPECT_NEAR(shown("5_250x250.png", 30).x, body.x - 40, 1);
    EXPECT_NEAR(shown("5_250x250.png", 20).x, body.x - 20, 1);
    EXPECT_NEAR(shown("5_250x250.png", 20).y, body.y + 30, 1);
    EXPECT_EQ(shown("5_240x50.png", 20).y, ground.y);
}

TEST(Rig, ALineThatNamesNoPartOrNoChangeIsAnError)
{
    // An unknown part, an unknown change, a key without a value, and two keys on one frame. Each
    // stands in the third line of the text, and it is writeRig that reports it.
    for (const char* wrong : {"tail turn 0:1", "body trun 0:1", "body turn 0", "body turn 5:1 5:2"}) {
        std::vector<std::string> errors;
        Known known;
        const std::string text = std::string("5.sam 9x9 rig monster\n  wait 9 loop\n  ") + wrong;
        std::string error;
        writeRig(readRecipes(text, errors, known)[0], error);
        EXPECT_TRUE(error.starts_with("line 3: ")) << wrong;
    }
}

// How many lists of sections the big enemies need, by their motion number.
std::map<int, int> bigMotions()
{
    std::map<int, int> lists;
    std::istringstream lines(readText("server/world/enemies.txt"));
    for (std::string line; std::getline(lines, line);) {
        int motion = 0, type = 0;
        // The starred fields are read but not counted, so 2 means that motion and type were both
        // found. "[7] Name | 3 | 12 | 1" gives motion 12 and type 1; a line of another form, or
        // with type 0, adds nothing.
        if (std::sscanf(line.c_str(), "[%*d] %*[^|] | %*d | %d | %d", &motion, &type) == 2 && type != 0)
            lists[motion] = 5;
    }
    return lists;
}

// The server tells the game what to play, so the two must agree: nothing missing, nothing out of order.
TEST(Rig, BigEnemiesHaveTheSectionsThatTheServerNames)
{
    const auto films = rigsOf(readText("art/recipes/enemies.txt"));
    std::istringstream lines(readText("server/world/enemy_motions.txt"));
    const Film* film = nullptr;
    int motion = 0;
    std::map<int, int> lists;
    for (std::string line; std::getline(lines, line);) {
        // A heading such as [12] holds for the lists below it, so it must come before them. at()
        // throws when the recipes have no rig of that number.
        if (std::sscanf(line.c_str(), "[%d]", &motion) == 1) film = &films.at(std::to_string(motion));
        if (line.find('=') == line.npos) continue;
        std::istringstream names(line.substr(line.find('=') + 1));
        int next = -1;
        // Skipping blanks first matters because getline would keep the one after a comma as part
        // of the name.
        for (std::string name; std::getline(names >> std::ws, name, ',');) {
            const Film::Section* section = film->section(name);
            ASSERT_TRUE(section) << line << ": " << name;
            // The first section of a list may begin anywhere, as next is still -1. After one with
            // first 20 and length 10, the next must begin at 30.
            EXPECT_TRUE(next < 0 || section->first == next) << line << ": " << name;
            next = section->first + section->length;
        }
        ++lists[motion];
    }
    // Comparing whole maps also catches a motion that only one of the two files has.
    EXPECT_EQ(lists, bigMotions()) << "enemy_motions.txt has not the lists that enemies.txt needs";
}

TEST(Rig, EnemiesAndMembersCanDoAllThatABattleAsks)
{
    const auto enemies = rigsOf(readText("art/recipes/enemies.txt"));
    // Of the enemies only motion 11 is asked for these names; of motions.txt each film is.
    for (const char* name : {"wait", "attack_simple", "attack_simple_hit", "attack_strong",
                             "attack_strong_hit", "attack_all", "attack_all_hit", "damage", "down"})
        EXPECT_TRUE(enemies.at("11").section(name)) << name;
    for (auto& [motion, film] : rigsOf(readText("art/recipes/motions.txt")))
        for (const char* name : {"mypage", "wait", "walk", "run", "attack1", "attack2", "attack3", "attack4",
                                 "jump", "jump2", "damage", "down", "win", "win_repeat", "charge", "gacha",
                                 "swinghand", "failed", "failed_repeat"})
            EXPECT_TRUE(film.section(name)) << motion << " " << name;
}

}  // namespace
