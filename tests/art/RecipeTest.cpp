#include "art/Recipe.h"

#include <gtest/gtest.h>

#include "art/Films.h"
#include "engine/nodes/Film.h"

namespace {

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
    EXPECT_EQ(film->section("wait2")->first, 30);
    EXPECT_EQ(film->section("wait2")->length, 20);
    EXPECT_EQ(film->pictures[1].path, "");
    EXPECT_EQ(film->layers[0].at(5).place, (Point{20, 30}));
    EXPECT_EQ(film->layers[1].at(5).picture, Film::Hidden);
    EXPECT_EQ(film->layers[1].at(15).picture, 1);
    EXPECT_EQ(film->layers[1].at(35).picture, Film::Hidden);
}

}  // namespace
