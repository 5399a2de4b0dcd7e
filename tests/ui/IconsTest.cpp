#include "tests/engine/Stage.h"
#include "tests/ui/ThumTest.h"
#include "ui/AbilityIconLib.h"
#include "ui/results/GaugeExpResultLib.h"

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
    _CharaData chara;
    chara.lv = 30;
    chara.ability_id = {1, 0, 0};
    chara.non_rel_ability_id = {0, 2, 3};
    chara.arousal_lv = {10, 20, 60};
    chara.abi_type = {1, 4, 7};
    chara.abi_detail = {"甲", "乙", "丙"};
    auto icons = AbilityIconLib::create(chara);
    EXPECT_EQ(pictures(*icons->children()[0]), "Chara/Ability/1_1");
    EXPECT_EQ(pictures(*icons->children()[2]), "Chara/Ability/4_0");
    EXPECT_EQ(pictures(*icons->children()[4]), "Chara/Ability/0");

    const struct {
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
