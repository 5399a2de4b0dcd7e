#include <gtest/gtest.h>

#include "battle/Puppets.h"
#include "engine/Missing.h"

namespace {

using Step = Battle::Step;

class BattleTest : public testing::Test {
protected:
    BattleTest()
    {
        std::string fault;
        const auto world = server::World::read(TESTS_FOLDER "../server/world", "", fault);
        Dictionary constants;
        DefineLib::setData(world->table("constants"));
        Random::fix(7);
        Missing::forget();
    }
};

_BattleCharaData member(int32_t hp = 3000)
{
    return {.chara_id = 1, .attr_id = 1, .hp = hp, .hp_max = hp, .at = 400, .cool_time = 60};
}

_BattleEnemyData enemy(int32_t hp = 2000, int8_t type = 0)
{
    return {.enemy_id = 1, .type = type, .hp = hp, .hp_max = hp, .at = 100, .cool_time = 120, .position = 1};
}

BattleData battle(int waves, int enemies = 1)
{
    BattleData data;
    data.members.assign(5, member());
    data.waves.assign(waves, std::vector<_BattleEnemyData>(enemies, enemy()));
    data.actSkills.assign(5, {.type = 2, .num = 300, .use_point = 20});
    data.stories = {"before", "boss", "after"};
    EXPECT_TRUE(data.complete());
    return data;
}

// The steps of a battle up to its end, each once for each time it is entered.
std::vector<Step> play(Battle& battle, Puppets& puppets, int frames = 60 * 600)
{
    std::vector<Step> steps;
    while (!puppets.isOver && frames-- > 0) {
        if (battle.step() != Step::Wait && (steps.empty() || steps.back() != battle.step()))
            steps.push_back(battle.step());
        battle.tick();
        puppets.play(battle);
    }
    return steps;
}

}  // namespace

TEST_F(BattleTest, OneWaveGoesFromStoryToStory)
{
    Puppets puppets;
    Battle battle(::battle(1), puppets);
    using enum Step;
    EXPECT_EQ(play(battle, puppets), (std::vector{OpeningStory, Arrival, Skills, Passives, BigEnemy, Start,
                                                  Fight, EndingStory, Clear, Friendship, Over}));
    EXPECT_EQ(puppets.stories, (std::vector<std::string>{"before", "after"}));
}
