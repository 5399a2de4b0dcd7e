#include "growth/GrowthBar.h"

#include "tests/Game.h"

namespace {

// Levels end with 100, 200 and on; the eighth has no way of its own.
const std::vector<int32_t> totals{100, 200, 300, 400, 500, 600, 1000, 1000};

class GrowthBarTest : public testing::Test {
protected:
    // How many frames each level took to be told, and the end.
    std::vector<int> run(const _PowerupResultData& result)
    {
        std::vector<int> told;
        int frame = 0;
        bool isFull = false;
        auto* bar = Director::get().scene()->addChild(GrowthBar::create(
            result, totals, {[&] { told.push_back(frame); }, [&] { told.push_back(frame), isFull = true; }}));
        bar->start();
        // The first tick starts it.
        for (frame = 0; !isFull && frame < 500; ++frame) game.tick(1);
        bar->removeFromParent();
        return told;
    }

    Game game;
};

}  // namespace

TEST_F(GrowthBarTest, EachLevelTakesTwentyOneFrames)
{
    const struct {
        int8_t old_lv, new_lv;
        int32_t old_exp, new_exp;
        std::vector<int> told;
    } Cases[] = {
        {5, 7, 450, 800, {21, 42, 63}},
        {7, 7, 700, 800, {21}},
        // Too little for a step takes its time, and nothing takes none.
        {7, 7, 700, 719, {21}},
        {7, 7, 700, 700, {1}},
        {7, 8, 700, 1000, {21, 22}},
        // Past the table.
        {9, 9, 1000, 1000, {1}},
    };
    Director::get().replace(Scene::with(Layer::create()));
    game.run(1);
    for (const auto& [old_lv, new_lv, old_exp, new_exp, told] : Cases)
        EXPECT_EQ(run({.old_lv = old_lv, .old_exp = old_exp, .new_lv = new_lv, .new_exp = new_exp}), told)
            << int(old_lv) << " " << old_exp;
}

TEST_F(GrowthBarTest, TheBarEndsWhereTheResultSays)
{
    Director::get().replace(Scene::with(Layer::create()));
    game.run(1);
    // The seventh level goes from 600 to 1000.
    const std::pair<int32_t, float> Cases[] = {{619, 0.0475f}, {815, 0.5375f}, {999, 0.9975f}};
    for (const auto& [exp, part] : Cases) {
        bool isFull = false;
        auto* bar = Director::get().scene()->addChild(
            GrowthBar::create({.old_lv = 7, .old_exp = 600, .new_lv = 7, .new_exp = exp}, totals,
                              {[] {}, [&] { isFull = true; }}));
        bar->start();
        for (int frame = 0; !isFull && frame < 500; ++frame) game.tick(1);
        EXPECT_NEAR(bar->children().front()->width() / bar->width(), part, 0.001f) << exp;
        bar->removeFromParent();
    }
}
