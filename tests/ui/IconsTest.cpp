/*
 * Checks the ability icons with their details, the gauge of gained experience and the window in
 * which a level rises. The icons are touched directly, while the gauge and the window run on a
 * Stage whose ticks are counted. What is shown is read back as names of pictures, texts or digits,
 * and the gauge is also asked for its own values.
 */
#include "tests/engine/Stage.h"
#include "tests/ui/Digits.h"
#include "tests/ui/ThumTest.h"
#include "ui/AbilityIconLib.h"
#include "ui/results/CharaExpWindow.h"

class IconsTest : public ThumTest {
protected:
    // The texts and pictures of the details that are open.
    static std::string opened(const AbilityIconLib& icons)
    {
        std::string all;
        for (auto* child : icons.drawnChildren())
            if (child->isVisible() && !dynamic_cast<Sprite*>(child)) all += pictures(*child);
        return all;
    }
};

TEST_F(IconsTest, AnAbilityTellsWhatItDoesAndWhenItCanBeReleased)
{
    // At level 30 the first ability is released, the second could be since level 20, and the third
    // has to wait for level 60. The icons show this as 1_1, 4_0 and a plain 0.
    _CharaData chara;
    chara.lv = 30;
    chara.ability_id = {1, 0, 0};
    chara.non_rel_ability_id = {0, 2, 3};
    chara.arousal_lv = {10, 20, 60};
    chara.abi_type = {1, 4, 7};
    chara.abi_detail = {"甲", "乙", "丙"};
    auto icons = AbilityIconLib::create(chara);
    // The icons are at the even places among the children.
    EXPECT_EQ(pictures(*icons->children()[0]), "Chara/Ability/1_1");
    EXPECT_EQ(pictures(*icons->children()[2]), "Chara/Ability/4_0");
    EXPECT_EQ(pictures(*icons->children()[4]), "Chara/Ability/0");

    const struct {
        // The icons stand 30 below each other, so -90 is under the last one and must not take the
        // touch.
        float y;
        const char* opened;
    } cases[] = {{0, "甲"}, {-30, "可以覺醒 乙"}, {-60, "LV60時可以覺醒 丙"}, {-90, ""}};
    for (auto& [y, expected] : cases) {
        Touch touch{{5, y}};
        EXPECT_EQ(icons->takesTouch(touch), *expected != '\0');
        if (*expected) icons->touchBegan(touch);
        EXPECT_TRUE(opened(*icons).ends_with(expected)) << opened(*icons);
        icons->touchEnded(touch);
        EXPECT_EQ(opened(*icons), "");
    }

    // The next one takes the place of one that is not there.
    chara.ability_id[0] = 0;
    icons = AbilityIconLib::create(chara);
    EXPECT_EQ(pictures(*icons->children()[0]), "Chara/Ability/4_0");
    EXPECT_EQ(icons->children()[0]->position(), Point());
}

TEST_F(IconsTest, AGaugeBeginsAnewWithEachLevelAndCanBeSkipped)
{
    const struct {
        // Each full 100 is a level, and the whole way takes 60 frames. From 80 to 130, 30 frames
        // reach 105: one level and 5 percent. Exactly 100 counts as a level too and leaves the bar
        // at 0.
        float from, to;
        int frames;
        bool skips;
        float percent;
        int levels;
        bool ends;
    } cases[] = {
        {30, 30, 1, false, 30, 0, true},   {80, 130, 30, false, 5, 1, false},
        {80, 130, 70, false, 30, 1, true}, {10, 250, 70, false, 50, 2, true},
        {10, 250, 2, true, 50, 2, true},   {80, 100, 70, false, 0, 1, true},
    };
    for (auto& [from, to, frames, skips, percent, levels, ends] : cases) {
        SCOPED_TRACE(to);
        Stage stage;
        auto scene = Scene::create();
        auto* gauge = scene->addChild(GaugeExpResultLib::create(from, to, 1));
        stage.show(scene);
        if (skips) gauge->setSkipFlg();
        // Timers begin in the tick after the one that set them.
        stage.tick(frames + 1);
        EXPECT_NEAR(gauge->percent(), percent, 0.01f);
        EXPECT_EQ(gauge->getMaxCnt(), levels);
        EXPECT_EQ(gauge->getEndFlg(), ends);
    }
}

TEST_F(IconsTest, ALevelRisesWhileItsBarFills)
{
    // The levels end at these totals, and the fourth is the last.
    const CharaExpTable table{{10, 40, 100}};
    const struct {
        // 20 lies between the totals 10 and 40 and gives level 2, and 60 gives level 3. 5000 is
        // beyond the table and stops at lv_max, 4.
        int32_t gain;
        const char *halfway, *last;
    } cases[] = {{9, "11", "11"}, {20, "22", "22"}, {60, "33", "33"}, {5000, "44", "44"}};
    for (const auto& [gain, halfway, last] : cases) {
        SCOPED_TRACE(gain);
        Stage stage;
        _CharaData chara;
        chara.chara_id = 1;
        chara.lv = 1;
        chara.lv_max = 4;
        chara.exp_table_id = 1;
        auto scene = Scene::create();
        auto* window = scene->addChild(CharaExpWindow::create(chara, gain, table));
        stage.show(scene);
        // On the thumbnail and beside it, without the gain below.
        const auto level = [&] {
            std::string digits = readDigits(*window);
            // Takes each digit of the gain out once. At level 2 with a gain of 20, three 2s and a
            // 0 are shown, and 22 remains. A digit that is not shown would make erase throw, since
            // find then gives no valid place.
            for (const char digit : std::to_string(gain)) digits.erase(digits.find(digit), 1);
            return digits;
        };
        EXPECT_EQ(level(), "11");
        stage.tick(125);
        EXPECT_EQ(level(), halfway);
        stage.tick(125);
        EXPECT_EQ(level(), last);
    }
}
