/*
 * Plays PowerupAnimScene with results made by hand and writes down which sections its animations
 * go through. open() puts the scene up, and sections() then ticks it frame by frame, so time
 * passes only as the test lets it.
 */
#include "growth/PowerupAnimScene.h"
#include "tests/Game.h"

namespace {

class GrowthShowTest : public testing::Test {
protected:
    static constexpr int Film = 1, Banner = 4;

    GrowthShowTest() { game.comeHome(); }
    PowerupAnimScene* open(size_t materials, const _PowerupResultData& result)
    {
        std::vector<_CharaData> charas = CharaLib::readAllData();
        // The first character stands for the one that grows, the others for its materials.
        charas.resize(1 + materials);
        Director::get().replace(Scene::with(make<PowerupAnimScene>(
            charas, result, std::vector<int32_t>{100, 200, 300, 400, 500, 600, 1000})));
        game.tick(1);
        return game.screen<PowerupAnimScene>();
    }
    // What an animation shows in so many seconds, each section once.
    std::string sections(const Node& show, int tag, int seconds)
    {
        std::string all, last;
        for (int frame = 0; frame < seconds * 60; ++frame) {
            game.tick(1);
            const auto* animation = show.child<Animation>(tag);
            // A hidden animation may have a section too, but the player does not see it.
            if (!animation->isVisible() || animation->section() == last) continue;
            last = animation->section();
            all += (all.empty() ? "" : " ") + last;
        }
        return all;
    }

    Game game;
};

}  // namespace

TEST_F(GrowthShowTest, ASweepForEachMaterialButNoMoreThanFive)
{
    // One material gives skip1 alone, and ten stop at skip5. The great_flg turns success into
    // success2.
    const std::string start = "start appear change move ch_charge ";
    EXPECT_EQ(sections(*open(1, {}), Film, 12), start + "skip1 skip_target success success_repeat");
    EXPECT_EQ(sections(*open(10, {.great_flg = true}), Film, 14),
              start + "skip1 skip2 skip3 skip4 skip5 skip_target success2 success2_repeat");
}

TEST_F(GrowthShowTest, LevelsAreToldBeforeBreaks)
{
    // By the table in open(), 450 lies in level 5 (400 to 500) and 800 in level 7 (600 to 1000).
    // The break lifts the highest level from 60 to 65.
    const _PowerupResultData result{.old_lv = 5,
                                    .old_lv_max = 60,
                                    .old_exp = 450,
                                    .new_lv = 7,
                                    .new_lv_max = 65,
                                    .new_lv_limit_num = 1,
                                    .new_exp = 800};
    auto* show = open(1, result);
    game.run(1);
    game.tap("160,300");
    EXPECT_EQ(sections(*show, Banner, 5), "lvup lvover");
    game.tap("160,300");
    EXPECT_TRUE(game.sees("已進行1次界限突破"));
    EXPECT_TRUE(game.sees("Lv上限 60 ⇒ "));
}
