/*
 * Fights whole battles without a screen and checks who wins, how long it takes and what the first
 * boss leaves free. Stages gives each battle a party of the stage's level. fight() then drives the
 * battle frame by frame, with Puppets in place of the figures on the screen and a Bot in place of
 * the player. The seed fixes all chance, so a result can be repeated.
 */
#include "battle/Stages.h"

#include <gtest/gtest.h>

#include <set>

#include "battle/Bot.h"

namespace {

struct Fight {
    bool isWon = false;
    // As long as it takes on the screen, with all signs.
    double seconds = 0;
};

// By somebody who plays, or by nobody at all.
Fight fight(const BattleData& data, uint32_t seed, bool isPlayed)
{
    constexpr double FramesPerSecond = 60, SecondsOfSign = 1.6;
    // Ten minutes at 60 frames a second, or 36000 frames. A fight that is still open then counts
    // as not won.
    constexpr int Longest = 60 * 600;
    // Fixed before the battle is made, so that whatever it draws from the start follows from the
    // seed.
    Random::fix(seed);
    Puppets puppets;
    puppets.length = [] { return 16; };
    Battle battle(data, puppets);
    Bot bot;
    int frames = 0;
    while (!puppets.isOver && battle.step() != Battle::Step::Lost && ++frames < Longest) {
        // The order within a frame matters: the player acts first, the battle moves on, and the
        // puppets then play what has come of it.
        if (isPlayed) bot.play(battle);
        battle.tick();
        puppets.play(battle);
    }
    // Frames become seconds, and each sign begun adds its own time: 3600 frames and 4 signs make
    // 60 + 6.4 = 66.4 seconds.
    return {puppets.isOver,
            frames / FramesPerSecond + SecondsOfSign * static_cast<double>(puppets.begun.size())};
}

}  // namespace

TEST(Stages, TheFirstWinThemselvesAndTheLastNeedAPlayer)
{
    // Has to come before define() is used, since its constructor sets the constants.
    Stages stages;
    for (const auto& [stage, isEasy] : {std::pair(1u, true),
                                        {2u, true},
                                        {3u, true},
                                        {4u, true},
                                        {15u, false},
                                        {25u, false},
                                        {40u, false},
                                        {50u, false}})
        for (uint32_t seed = 1; seed <= 3; ++seed)
            EXPECT_EQ(fight(stages.battle(define().DEF_QUEST_KIND_NORMAL, stage), seed, false).isWon, isEasy)
                << stage;
}

// With a party of its level each stage can be won, in a time that fits into a pause.
TEST(Stages, CanAllBeWon)
{
    Stages stages;
    const _Define& d = define();
    std::set<int> types;
    for (const auto& [kind, table] : {std::pair(d.DEF_QUEST_KIND_NORMAL, "stages"),
                                      {d.DEF_QUEST_KIND_EVENT_QUEST, "event_stages"},
                                      {d.DEF_QUEST_KIND_CHARA_STORY, "story_map_stages"}})
        for (const auto& [id, stage] : stages.world().table(table)) {
            // Where a way begins nobody waits.
            if (!stage.dictionary()->has("name")) continue;
            SCOPED_TRACE(id);
            const BattleData data = stages.battle(kind, static_cast<uint32_t>(toNumber(id)));
            ASSERT_FALSE(data.members.empty());
            for (const auto& wave : data.waves)
                for (const _BattleEnemyData& enemy : wave) types.insert(enemy.type);
            int won = 0;
            double seconds = 0;
            for (uint32_t seed = 1; seed <= 3; ++seed) {
                const Fight one = fight(data, seed, true);
                won += one.isWon;
                // Adds up to the mean of the three fights, won or not.
                seconds += one.seconds / 3;
            }
            EXPECT_GE(won, 2);
            // Short battles only have to be won. The limits of time are for those with three waves
            // or more.
            if (data.waves.size() < 3) continue;
            EXPECT_GT(seconds, 35);
            EXPECT_LT(seconds, 150);
        }
    // Equal sets mean that each of these types appears in some stage, and no other does.
    EXPECT_EQ(types, (std::set<int>{d.DEF_ENEMY_TYPE_NORMAL, d.DEF_ENEMY_TYPE_DRAGON, d.DEF_ENEMY_TYPE_GOLEM,
                                    d.DEF_ENEMY_TYPE_SNAKE, d.DEF_ENEMY_TYPE_BEAR,
                                    d.DEF_ENEMY_TYPE_MEDIUM_ENEMY, d.DEF_ENEMY_TYPE_MEDIUM_CHARA}));
}

// Who is warned has somewhere to go.
TEST(Stages, TheFirstBossSparesOneRow)
{
    Stages stages;
    const BattleData data = stages.battle(define().DEF_QUEST_KIND_NORMAL, 5);
    // Without any ranges the loops below would check nothing and still pass.
    ASSERT_FALSE(data.ranges.empty());
    for (const auto& [id, range] : data.ranges)
        for (size_t member = 0; member < data.members.size(); ++member)
            EXPECT_NE(range.range_bin >> 2 * member & 3, 3) << id;
}
