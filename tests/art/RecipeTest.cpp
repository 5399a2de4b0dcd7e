/*
 * Checks how recipe text becomes recipes, and how mistakes in it are told. Some tests call
 * readRecipes in the same process; one runs the built program and looks at its exit code and error
 * output. The last takes a recipe on through writeFilm and Film::parse and asks the film what it
 * shows at single frames.
 */
#include "art/Recipe.h"

#include <gtest/gtest.h>

#include <cstdlib>

#include "art/Films.h"
#include "engine/data/Files.h"
#include "engine/nodes/Film.h"
#include "engine/TemporaryFolder.h"

namespace {

// For texts that must be right. gtest builds the message only on failure, so front() is not called
// on an empty list.
std::vector<Recipe> read(const char* text)
{
    std::vector<std::string> errors;
    Known known;
    auto recipes = readRecipes(text, errors, known);
    EXPECT_TRUE(errors.empty()) << errors.front();
    return recipes;
}

TEST(Recipe, PatternsAreWrittenOutAndFillTheLine)
{
    auto recipes = read(R"(# Buttons
in Image/
{a,b}/{_2-3}.png  20x10  button red icon=$1 "No. $2 $#"
)");
    // Two values by two make four lines, and the last has taken b and _3. The underscore belongs
    // to the value, so $2 brings it into the text as well.
    ASSERT_EQ(recipes.size(), 4u);
    EXPECT_EQ(recipes[3].path, "Image/b/_3.png");
    EXPECT_EQ(recipes[3].size, (Size{20, 10}));
    EXPECT_EQ(recipes[3].look(), "button");
    EXPECT_EQ(recipes[3].kind(), "red");
    EXPECT_EQ(recipes[3].option("icon"), "b");
    EXPECT_EQ(recipes[3].text, "No. _3 4");
}

TEST(Recipe, WhatIsKnownOfAKindHoldsUnlessALineTellsOtherwise)
{
    // Figure 7 starts from hat=2 and man=1; its own hat=3 replaces the first and leaves the
    // second. Nothing is known of figure 8, so number() gives the fallback 0.
    auto recipes = read("for 7 hat=2 man=1\nA.png 1x1 figure 7 hat=3\nB.png 1x1 figure 8\n");
    EXPECT_EQ(recipes[0].number("hat", 0), 3);
    EXPECT_EQ(recipes[0].number("man", 0), 1);
    EXPECT_EQ(recipes[1].number("man", 0), 0);
}

TEST(Recipe, ALineWithoutALookIsAnError)
{
    std::vector<std::string> errors;
    Known known;
    readRecipes("A.png 20x10 button\nB.png 20x10\n", errors, known);
    EXPECT_EQ(errors, std::vector<std::string>{"line 2: B.png 20x10"});
}

// Runs the program as the build does.
TEST(Recipe, AMistypedWordStopsTheBuildAndIsToldWithItsLineAndPicture)
{
    const TemporaryFolder folder;
    const std::string recipes = folder.path() + "wrong.txt", told = folder.path() + "told";
    const std::string command =
        "'" ART_PROGRAM "' " + recipes + " " + folder.path() + "made " + folder.path() + "stamp 2> " + told;
    // The first entry names std::pair because the bare braces after it take their type from it.
    for (const auto& [line, why] : {std::pair("monster slme", "no monster slme"),
                                    {"beast dragn head", "no beast dragn"},
                                    {"beast dragon neck_top+hed", "no part hed"},
                                    {"beast dragon", "no part ?"},
                                    {"light rais gold 1 1", "no light rais"},
                                    {"part 1 hed", "no part hed"},
                                    {"scene snow", "no place snow"},
                                    {"scene field ground=snow", "no ground snow"},
                                    {"fill rad", "no colour rad"},
                                    {"figure 13 zoom=big", "no number big"},
                                    {"icon strr", "no icon strr"},
                                    {"thing rok", "no shape rok"},
                                    {"fil red", "no look fil or no size"},
                                    {"empty\n    + icon strr", "line 3: no icon strr"},
                                    {"empty\n    + icn star", "line 3: no look icn"}}) {
        Files::write(recipes, std::string("Right.png 60x60 fill red\nWrong.png 60x60 ") + line + "\n");
        EXPECT_NE(std::system(command.c_str()), 0) << line;
        EXPECT_EQ(Files::read(told), recipes + ", line 2: Wrong.png: " + why + "\n");
    }
    // The same command must succeed without the wrong line, or the failures above would prove
    // nothing about it.
    Files::write(recipes, "Right.png 60x60 fill red\n");
    EXPECT_EQ(std::system(command.c_str()), 0);
}

TEST(Recipe, AnimationsHaveTheirSectionsOneAfterAnotherAndPicturesOnlyWhereTheyBelong)
{
    auto recipes = read(R"(A.sam 100x50 film
    A_10x10.png    still icon star at=20,30
    A_10x10_2.png  float in=wait* not=wait2
    start 10 enter
    wait{1-2} 20 stay
)");
    std::string error;
    auto film = Film::parse(writeFilm(recipes[0], error), "");
    ASSERT_TRUE(film) << error;
    // start holds frames 0 to 9, wait1 10 to 29 and wait2 30 to 49. The second layer is in wait*
    // but not in wait2, so of the frames 5, 15 and 35 it shows at 15 alone.
    EXPECT_EQ(film->section("wait2")->first, 30);
    EXPECT_EQ(film->section("wait2")->length, 20);
    EXPECT_EQ(film->pictures[1].path, "");
    EXPECT_EQ(film->layers[0].at(5).place, (Point{20, 30}));
    EXPECT_EQ(film->layers[1].at(5).picture, Film::Hidden);
    EXPECT_EQ(film->layers[1].at(15).picture, 1);
    EXPECT_EQ(film->layers[1].at(35).picture, Film::Hidden);
}

}  // namespace
