/*
 * Measures and draws labels to check how they break text, which marks they can show and whether
 * they outlast a lost surface. Line breaks are read off the label's height, and pictures off the
 * pixels that a TinyScreen gives back. Sizes must not depend on a surface being there.
 */
#include "engine/nodes/Label.h"

#include <gtest/gtest.h>

#include "tests/engine/TinyScreen.h"

namespace {

constexpr const char* Bold = "Verdana-Bold";

TEST(Label, BreaksChineseAnywhereButNotBeforeItsMarksAndOtherTextsAtBlanks)
{
    // Chinese letters are as wide as the font is large, so the box has room for five.
    struct {
        const char* text;
        int lines;
    } cases[] = {
        {"", 1},
        {"繁體中文字", 1},
        {"繁體中文字字", 2},
        {"繁體中文字\n", 2},
        {"繁體中文　　　", 1},
        // The comma takes the letter before it along, and then there is no room for the last one.
        {"繁體中文字，體中文字", 3},
        {"「繁體中「文字", 2},
        {"no no no no no no", 2},
        {"iiiiiiiiiiiiiiiiiiiiiiiiiiiiiii", 2},
        {"\xff\xe4\xb8", 1},
    };
    for (auto& c : cases) {
        auto label = Label::create(c.text, Bold, 10, {50, 0});
        // A line is 12 high at font size 10, so three lines must give 36. The empty text still
        // takes one.
        EXPECT_NEAR(label->height(), c.lines * 12, 0.01f) << c.text;
        EXPECT_EQ(label->width(), 50);
    }
    // Without a box the ten characters stay on one line, 10 wide each. A box of exactly that size
    // must not break them through rounding.
    auto free = Label::create("繁體中文字，體中文字", Bold, 10);
    EXPECT_NEAR(free->width(), 100, 0.01f);
    free->setBox(free->contentSize());
    EXPECT_NEAR(free->height(), 12, 0.01f);
}

TEST(Label, EveryMarkOfTheGameHasItsPicture)
{
    TinyScreen screen;
    auto pictureOf = [&](const char* text) {
        auto label = Label::create(text, Bold, 16);
        label->setPosition(10, 10);
        screen.show(*label);
        return screen.renderer().pixels();
    };
    auto nothing = pictureOf("　"), unknown = pictureOf("\U0010FFFD");
    for (const char* mark : {"✕", "〜", "◎", "｢", "｣", "※", "♪", "‼", "體", "●"}) {
        EXPECT_NE(pictureOf(mark), nothing) << mark;
        EXPECT_NE(pictureOf(mark), unknown) << mark;
    }
}

TEST(Label, LooksTheSameOnTheNextSurfaceAndMeasuresTheSameWithoutOne)
{
    TinyScreen screen;
    auto label = Label::create("體Ag", Bold, 7);
    label->setPosition(10, 10);
    screen.show(*label);
    auto before = screen.renderer().pixels();
    screen.loseSurface();
    // Measured while there is no surface.
    EXPECT_EQ(Label::create("體Ag", Bold, 7)->contentSize(), label->contentSize());
    screen.makeSurface();
    screen.show(*label);
    EXPECT_EQ(screen.renderer().pixels(), before);
}

}  // namespace
