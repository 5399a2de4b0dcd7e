/*
 * Plays battles frame by frame and checks what comes of them: the order of the steps, who is hurt,
 * healed, stopped or moved, and which screen follows the end. A typical test changes the data that
 * Made::battle gives, builds a Battle on it together with Puppets, which keep a record of stories,
 * cut-ins and falls, brings it to the fight with open, sets fields of the battle directly and lets
 * frames go by with run. The helpers let battle and puppets take turns, first battle.tick(), then
 * puppets.play(battle). Sixty frames make a second.
 */
#include <gtest/gtest.h>

#include "battle/BattleExits.h"
#include "battle/ChanceBattle.h"
#include "engine/Missing.h"
#include "records/event/EventLib.h"
#include "records/event/EventRaidLib.h"
#include "records/event/EventTowerLib.h"
#include "tests/core/Phone.h"

namespace {

using Step = Battle::Step;

// Random and Missing keep their state outside the test object, so it is set anew before each test.
// The same seed gives a test the same run of chance whichever tests came before it, and what an
// earlier test reported as missing does not show up in a later one.
class BattleTest : public testing::Test {
protected:
    BattleTest()
    {
        useConstants();
        Random::fix(7);
        Missing::forget();
    }
};

// The steps of a battle up to its end, each once for each time it is entered.
std::vector<Step> play(Battle& battle, Puppets& puppets, int frames = 60 * 600)
{
    std::vector<Step> steps;
    // The limit of 36000 frames, ten minutes, ends the loop for a battle that hangs; the list of
    // steps then comes out too short and the comparison in the test shows where it stopped.
    while (!puppets.isOver && frames-- > 0) {
        // The step is read before the tick, so the very first one is recorded too, and Over is
        // recorded as long as isOver is not yet set when a turn begins. Wait is left out, and a
        // step that comes back after nothing but Wait does not count as a new one.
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
    Battle battle(Made::battle(1), puppets);
    using enum Battle::Step;
    EXPECT_EQ(play(battle, puppets), (std::vector{OpeningStory, Arrival, Skills, Passives, BigEnemy, Start,
                                                  Fight, EndingStory, Clear, Friendship, Over}));
    EXPECT_EQ(puppets.stories, (std::vector<std::string>{"before", "after"}));
}

TEST_F(BattleTest, TheBossHasAStoryAndASignOfItsOwn)
{
    // Three waves of two enemies. The type of the first enemy in the third wave makes it a boss,
    // which brings BossStory and BossStart in that wave.
    BattleData data = Made::battle(3, 2);
    data.waves[2][0].type = 1;
    // The step Assist after Arrival comes from this flag together with a helper.
    data.stage.assist_flg = true;
    data.helper.own_id = 9;
    // Six entries, one for each of the three times two enemies. The three that are not 0 are all
    // different, 3, 4 and 1, so each of the three counts of treasures ends at 1.
    data.reward.enemy_drop_flg = "0,3,0,0,4,1";
    // The keys of fieldEffects count waves from one, while waves itself is counted from zero: key
    // 2 puts the step FieldEffect into the second wave, between BigEnemy and Fight.
    data.fieldEffects[2].view = {{"光"}};
    Puppets puppets;
    Battle battle(data, puppets);
    using enum Battle::Step;
    EXPECT_EQ(
        play(battle, puppets),
        (std::vector{OpeningStory, Arrival,   Assist,   Skills,      Passives, BigEnemy,   Start, Fight,
                     WaveWon,      Walk,      BigEnemy, FieldEffect, Fight,    WaveWon,    Walk,  BigEnemy,
                     BossStory,    BossStart, Fight,    EndingStory, Clear,    Friendship, Over}));
    EXPECT_EQ(puppets.stories, (std::vector<std::string>{"before", "boss", "after"}));
    EXPECT_EQ(battle.field().treasures, (TreasureLib::Counts{1, 1, 1}));
}

// Up to the first frame of the fight.
static void open(Battle& battle, Puppets& puppets)
{
    // Stops as soon as a tick has turned the step into Fight, so the fight itself has not had a
    // tick yet and a test can still set life, cool times and gauges before the first blow.
    for (int i = 0; i < 1000 && battle.step() != Step::Fight; ++i) {
        battle.tick();
        puppets.play(battle);
    }
    // ASSERT_EQ needs a function that returns void, and it leaves this function alone: after a
    // failure here the calling test is marked as failed but goes on.
    ASSERT_EQ(battle.step(), Step::Fight);
}

// Unlike play, this does not look at isOver: it lets exactly the given number of frames go by.
static void run(Battle& battle, Puppets& puppets, int frames)
{
    while (frames-- > 0) {
        battle.tick();
        puppets.play(battle);
    }
}

TEST_F(BattleTest, TheLeaderSkillOfAFriendHelpsAndThatOfAStrangerDoesNot)
{
    // The second entry of pasSkills belongs to the helper. With an own_id of 0 its 50 percent
    // raise a life of 3000 to 4500; with 900004 the life stays at 3000.
    for (const auto& [stranger, life] : {std::pair(0u, 4500), {900004u, 3000}}) {
        BattleData data = Made::battle(1);
        data.pasSkills = {{}, {.type = 2, .num = 50}};
        data.helper.own_id = stranger;
        Puppets puppets;
        Battle battle(data, puppets);
        open(battle, puppets);
        for (const auto& member : battle.field().data.members) EXPECT_EQ(member.hp_max, life);
    }
}

// For a quarter of a minute each; the poison does no harm.
static std::map<uint32_t, _BattleEnemySkillData> paralysisAndPoison()
{
    // Kind 1 paralyses and kind 2 poisons. The interval of 1000 frames is longer than the 900 for
    // which the poison lasts, so its harm never falls due and cannot blur the lives that the tests
    // compare.
    return {{1, {.enemy_skill_id = 1, .kind = 1, .frame = 900}},
            {2, {.enemy_skill_id = 2, .kind = 2, .frame = 900, .interval_frame = 1000}}};
}

TEST_F(BattleTest, EachSkillActsOnThoseItNeedsAndTheFightGoesOn)
{
    // Four situations for each of the nine types. The last two come about only after the skill has
    // been asked for, so they check that its conditions are looked at again before it acts.
    enum Situation { Free, Paralysed, EnemiesInTheBack, FallsMeanwhile };
    for (int type = 1; type <= 9; ++type)
        for (const Situation situation : {Free, Paralysed, EnemiesInTheBack, FallsMeanwhile}) {
            SCOPED_TRACE(testing::Message() << "type " << type << ", situation " << situation);
            BattleData data = Made::battle(1, 2);
            data.actSkills.assign(5, {.type = type, .num = 50, .use_point = 20, .frame = 600});
            data.enemySkills = paralysisAndPoison();
            // Enough life that the ordinary blows of the party cannot end the wave before the
            // checks.
            for (auto& enemy : data.waves[0]) enemy.hp = enemy.hp_max = 1'000'000;
            Puppets puppets;
            Battle battle(data, puppets);
            open(battle, puppets);
            BattleField& field = battle.field();
            // Room for healing: whoever ends above hp_max - 1500 has been healed by the skill. The
            // state of the third member is the one that type 8 or type 9 takes away; with the
            // other types it is poison, which has to stay.
            for (auto& one : field.data.members) one.hp -= 1500;
            field.data.members[2].enemy_skill_id = type == 8 ? 1 : 2;
            field.data.members[2].enemy_skill_frame_count = 900;
            if (situation == Paralysed) {
                field.data.members[0].enemy_skill_id = 1;
                field.data.members[0].enemy_skill_frame_count = 900;
            }
            field.data.members[0].act_use_point_bar = 20;
            // One tick takes up the touch while everything still allows the skill. Only then do
            // the enemies go to the back row or does the user fall; the 60 frames after that show
            // whether the skill is given up.
            battle.touch(0, Gesture::DoubleTap);
            battle.tick();
            if (situation == EnemiesInTheBack)
                for (auto& enemy : field.enemies()) enemy.position = 2;
            if (situation == FallsMeanwhile) field.data.members[0].hp = 0;
            run(battle, puppets, 60);

            // Types 1 and 6 need an enemy in the front row, so they come to nothing when all
            // enemies stand at the back; the other types still act then. Types 8 and 9 heal, end a
            // state and go on protecting from it.
            const bool needsFront = type == 1 || type == 6, protects = type == 8 || type == 9;
            const bool acts = situation == Free || (situation == EnemiesInTheBack && !needsFront);
            EXPECT_EQ(puppets.cutins, acts ? std::vector{0} : std::vector<int>());
            EXPECT_EQ(battle.step(), Step::Fight);
            EXPECT_EQ(battle.skillUser(), -1);
            // A skill that was given up costs nothing: the 20 points are still there, perhaps with
            // more gathered since. The fight goes on, and no user is left behind to block the next
            // skill.
            if (!acts) {
                EXPECT_GE(field.data.members[0].act_use_point_bar, 20);
                continue;
            }
            const auto hurt = std::ranges::count_if(
                field.enemies(), [](const auto& enemy) { return enemy.hp < enemy.hp_max; });
            const auto stopped =
                std::ranges::count_if(field.enemies(), [](const auto& enemy) { return enemy.stop_cnt > 0; });
            const _BattleCharaData& other = field.data.members[2];
            // Type 1 hurts at least one enemy and type 2 both. It is a lower bound because the
            // members also strike by themselves during the 60 frames.
            EXPECT_TRUE(type > 2 || hurt >= type);
            EXPECT_EQ(stopped, type == 6 ? 1 : type == 7 ? 2 : 0);
            EXPECT_EQ(other.hp > other.hp_max - 1500, type == 3 || protects);
            EXPECT_EQ(other.at_up_turn[0].size(), type == 4 ? 16u : 0u);
            EXPECT_EQ(!field.enemies()[1].at_down_turn[0].empty(), type == 5);
            EXPECT_EQ(other.enemy_skill_id == 0, protects);
            EXPECT_EQ(other.act_skill_frame_cnt.contains(type), protects);
            // Whoever is weakened strikes less hard.
            const int32_t life = other.hp;
            // The second enemy strikes the third member, the second one in the front row. A full
            // blow takes about 50 and one weakened by 50 percent about 25, so the limit of 30
            // tells them apart even with a tenth more or less.
            battle.enemyHits(1);
            EXPECT_EQ(life - other.hp < 30, type == 5);
        }
}

TEST_F(BattleTest, MembersChangeRowsByFlicks)
{
    BattleData data = Made::battle(1);
    data.waves[0][0].hp = data.waves[0][0].hp_max = 1'000'000;
    Puppets puppets;
    Battle battle(data, puppets);
    open(battle, puppets);
    auto& members = battle.field().data.members;
    // Tells the rows by position alone, so a member who has fallen keeps the letter of the row
    // where it fell.
    const auto rows = [&] {
        std::string text;
        for (const auto& one : members) text += one.position == 1 ? 'F' : 'B';
        return text;
    };
    EXPECT_EQ(rows(), "FBFBF");
    // The order of the touches matters: 0 and 2 have been sent back when 4 is asked, and 1 is
    // called forward only afterwards. At that moment 4 is the last one in the front.
    for (int i : {0, 2, 4}) battle.touch(i, Gesture::FlickBack);
    battle.touch(1, Gesture::FlickForward);
    battle.tick();
    // The last one in the front stays.
    EXPECT_EQ(rows(), "BFBBF");
    battle.touch(4, Gesture::FlickBack);
    battle.tick();
    EXPECT_EQ(rows(), "BFBBB");
    battle.touch(1, Gesture::FlickBack);
    battle.tick();
    EXPECT_EQ(rows(), "BFBBB");
    // When nobody stands there, the next one steps forward.
    battle.field().hurt(1, 1'000'000);
    // The fallen member 1 still reads F; the new F at the beginning is member 0, the first of
    // those who still live.
    battle.tick();
    EXPECT_EQ(rows(), "FFBBB");
    // Members in the back row regain life, so 200 frames there lift the 100.
    members[2].hp = 100;
    run(battle, puppets, 200);
    EXPECT_GT(members[2].hp, 100);
}

TEST_F(BattleTest, WhoCannotObeyYetDoesSoWhenItCan)
{
    BattleData data = Made::battle(1);
    data.waves[0][0].hp = data.waves[0][0].hp_max = 1'000'000;
    Puppets puppets;
    Battle battle(data, puppets);
    open(battle, puppets);
    auto& members = battle.field().data.members;
    // A member who is being hurt cannot change rows. The wish is kept meanwhile, and a later
    // Gesture::None does not wipe it out: ten frames of None leave the flick waiting.
    members[0].motion_flg = Hurting;
    battle.touch(0, Gesture::FlickBack);
    for (int i = 0; i < 10; ++i) {
        battle.touch(0, Gesture::None);
        battle.tick();
    }
    EXPECT_EQ(members[0].position, 1);
    // The frames above went by without the puppets, so the test itself reports the end of the
    // pose. The very next tick then carries out the flick.
    battle.memberDone(0, Pose::Hurt);
    battle.tick();
    EXPECT_EQ(members[0].position, 2);
    // Two skills at once follow one another.
    for (int i : {1, 2}) {
        members[i].act_use_point_bar = 20;
        battle.touch(i, Gesture::DoubleTap);
    }
    run(battle, puppets, 120);
    EXPECT_EQ(puppets.cutins, (std::vector{1, 2}));
}

TEST_F(BattleTest, WhomARushHasBeatenDoesNotFallAgain)
{
    Puppets puppets;
    // This rush kills the first enemy outright and reports itself as finished, so the fight comes
    // back with an enemy at 0 that no blow has felled.
    puppets.rush = [](Battle& battle) {
        battle.field().enemies()[0].hp = 0;
        battle.field().data.rush.after.isFinished = true;
    };
    Battle battle(Made::battle(1, 2), puppets);
    open(battle, puppets);
    // The members are held back by a cool time far beyond the 60 frames, so what happens to the
    // enemies comes from the rush alone. A rush needs a full gauge and empties it the moment it
    // starts.
    for (auto& one : battle.field().data.members) one.cool_time = 30000;
    battle.field().progress.rushGauge = define().DEF_BATTLE_RUSH_GAUGE_MAX;
    ASSERT_TRUE(battle.startRush());
    EXPECT_EQ(battle.field().progress.rushGauge, 0);
    run(battle, puppets, 60);
    EXPECT_EQ(battle.step(), Step::Fight);
    // The enemy counts as down, yet the puppets were not asked to show a fall.
    EXPECT_EQ(battle.field().enemyDown, (std::vector{true, false}));
    EXPECT_EQ(puppets.falls, 0);
}

TEST_F(BattleTest, PoisonTakesThePlaceOfParalysis)
{
    BattleData data = Made::battle(1);
    data.waves[0][0].hp = data.waves[0][0].hp_max = 1'000'000;
    data.enemySkills = paralysisAndPoison();
    // With everybody else held back, the first member alone can hurt the enemy, so the enemy's
    // life tells whether that member is able to strike.
    for (size_t i = 1; i < data.members.size(); ++i) data.members[i].cool_time = 30000;
    Puppets puppets;
    Battle battle(data, puppets);
    open(battle, puppets);
    BattleField& field = battle.field();
    // A reference, so it follows the enemy through the frames, while before keeps the number from
    // the start.
    const int32_t& life = field.enemies()[0].hp;
    const int32_t before = life;
    field.afflict(0, 1);
    run(battle, puppets, 200);
    EXPECT_EQ(life, before);
    // Of the 900 frames of paralysis some 700 are still to come. The member strikes within the
    // next 200 only because the poison has replaced it.
    field.afflict(0, 2);
    run(battle, puppets, 200);
    EXPECT_LT(life, before);
}

// By an ability that never fails, or by a skill; the last member by nothing.
TEST_F(BattleTest, WhatProtectsFromOneStateLetsTheOtherThrough)
{
    BattleData data = Made::battle(1);
    data.enemySkills = paralysisAndPoison();
    // Ability 7 and skill 8 keep off state 1, ability 8 and skill 9 keep off state 2. A num of 100
    // makes the ability certain.
    data.abilities[0] = {{.type = 7, .num = 100}};
    data.abilities[1] = {{.type = 8, .num = 100}};
    data.members[2].act_skill_frame_cnt = {{8, 900}};
    data.members[3].act_skill_frame_cnt = {{9, 900}};
    Puppets puppets;
    Battle battle(data, puppets);
    BattleField& field = battle.field();
    // The second round builds on the first. State 1 takes hold of members 1, 3 and 4, which gives
    // 01011. State 2 then takes 0, 2 and 4, replacing the 1 of member 4, while 1 and 3 are
    // protected from it and keep their 1: 21212.
    for (const auto& [state, all] : {std::pair(1, "01011"), {2, "21212"}}) {
        std::string found;
        for (int i = 0; i < field.partySize(); ++i) {
            field.afflict(i, state);
            found += toText(int64_t{field.data.members[i].enemy_skill_id});
        }
        EXPECT_EQ(found, all);
    }
}

TEST_F(BattleTest, AfterARevivalTheWholePartyFightsOn)
{
    BattleData data = Made::battle(1);
    data.waves[0][0].hp = data.waves[0][0].hp_max = 1'000'000;
    Puppets puppets;
    Battle battle(data, puppets);
    open(battle, puppets);
    BattleField& field = battle.field();
    // Everybody gets a full gauge first, so that the check after the revival can see it gone. They
    // fall before the fight has had a tick, so the enemy still has all of its life.
    for (int i = 0; i < field.partySize(); ++i) {
        field.addGauge(i, 20);
        field.hurt(i, 1'000'000);
    }
    run(battle, puppets, 60);
    // With the whole party down the battle waits for a tap, which is when a revival can be chosen.
    ASSERT_EQ(battle.awaited(), Awaited::Tap);
    // Nobody is revived in the tower.
    field.data.kind = define().DEF_QUEST_KIND_EVENT_TOWER;
    EXPECT_EQ(battle.revivalsLeft(0), 0);
    battle.revive();
    // The result tells of it, and whoever had fallen gathers their skill anew.
    EXPECT_EQ(field.progress.values.continue_cnt, 1);
    for (int i = 0; i < field.partySize(); ++i) EXPECT_FALSE(field.isSkillReady(i));
    // In the healing light.
    EXPECT_EQ(battle.awaited(), Awaited::Effect);
    run(battle, puppets, 300);
    EXPECT_EQ(battle.step(), Step::Fight);
    // The front row is filled again as at the start, by members 0, 2 and 4. As nobody struck
    // before falling, any life the enemy has lost was taken after the revival.
    EXPECT_EQ(BattleLib::getForwardCnt(field.data.members), 3);
    EXPECT_LT(field.enemies()[0].hp, 1'000'000);
}

// The item lies behind the third member: whoever else steps back leaves it there.
TEST_F(BattleTest, AnItemGoesOnlyToItsMember)
{
    BattleData data = Made::battle(1);
    data.waves[0][0].hp = data.waves[0][0].hp_max = 1'000'000;
    // The drop rate is 0, so no item comes by itself and the one the test lays down is not
    // replaced. Its 50 stands for half of the full life.
    data.itemDropRates = {{1, 0}};
    data.itemRates = {{{define().DEF_BATTLE_ITEM_KIND_HP, 50, 1000}}};
    Puppets puppets;
    Battle battle(data, puppets);
    open(battle, puppets);
    BattleField& field = battle.field();
    // From 1000, the item lifts a member by half of 3000 to 2500. The bound of 2400 leaves room
    // for a blow in between, and resting in the back row for these frames does not reach 2000.
    for (auto& one : field.data.members) one.hp = 1000;
    field.progress.item = {.visible_flg = true, .drop_idx = 0, .item_idx = 0, .chara_idx = 2};
    battle.touch(0, Gesture::FlickBack);
    run(battle, puppets, 30);
    EXPECT_TRUE(field.progress.item.visible_flg);
    EXPECT_LT(field.data.members[0].hp, 2000);
    battle.touch(2, Gesture::FlickBack);
    run(battle, puppets, 30);
    EXPECT_FALSE(field.progress.item.visible_flg);
    EXPECT_GE(field.data.members[2].hp, 2400);
    EXPECT_LT(field.data.members[0].hp, 2000);
    // For its own item even the last one standing leaves the front.
    for (int i = 1; i < field.partySize(); ++i) field.hurt(i, 1'000'000);
    // One frame is enough for the first member, who was resting at the back, to step forward as
    // the only one left. The flick below would otherwise ask for a row it is already in.
    run(battle, puppets, 1);
    field.progress.item = {.visible_flg = true, .drop_idx = 0, .item_idx = 0, .chara_idx = 0};
    battle.touch(0, Gesture::FlickBack);
    run(battle, puppets, 30);
    EXPECT_GE(field.data.members[0].hp, 2400);
}

// Blows of 400, up to a tenth more or less.
TEST_F(BattleTest, AnItemChangesTheAttackForItsTimeOrUntilASkillDoes)
{
    // The item changes a blow of 400 to 600 when it is good and to 280 when it does harm. Without
    // a skill the blow is back at 400 once the time is over. A skill of 100 doubles the plain 400
    // to 800 in both cases: it replaces the item's effect, as the two together would give 1200 or
    // 560.
    const _Define& d = define();
    const int Good = 0, Bad = d.DEF_BATTLE_ITEM_MINUS_KIND_AT;
    const struct {
        int harm;
        bool usesSkill;
        int first, then;
    } Cases[] = {
        {Good, false, 600, 400}, {Good, true, 600, 800}, {Bad, false, 280, 400}, {Bad, true, 280, 800}};
    for (const auto& [harm, usesSkill, first, then] : Cases) {
        SCOPED_TRACE(testing::Message() << "harm " << harm << ", skill " << usesSkill);
        BattleData data = Made::battle(1);
        data.waves[0][0].hp = data.waves[0][0].hp_max = 1'000'000;
        // The enemy and the other members wait out the whole test, so each loss of life is a
        // single blow of the first member.
        data.waves[0][0].cool_time = 30000;
        for (size_t i = 1; i < data.members.size(); ++i) data.members[i].cool_time = 30000;
        data.actSkills[1] = {.type = 4, .num = 100, .use_point = 20};
        data.itemDropRates = {{1, 0}};
        data.itemRates = {{{d.DEF_BATTLE_ITEM_KIND_AT, 600, 1000}}};
        Puppets puppets;
        Battle battle(data, puppets);
        open(battle, puppets);
        BattleField& field = battle.field();
        // Runs until the enemy's life changes and returns the loss. If nobody strikes within 200
        // frames it returns 0, which no expected value allows.
        const auto blow = [&, &life = field.enemies()[0].hp] {
            const int32_t before = life;
            for (int i = 0; i < 200 && life == before; ++i) run(battle, puppets, 1);
            return before - life;
        };
        field.progress.item = {
            .visible_flg = true, .drop_idx = 0, .item_idx = 0, .minus_kind = harm, .chara_idx = 0};
        // Back to pick up the item, then forward again, so that the blow is struck from the front
        // row.
        battle.touch(0, Gesture::FlickBack);
        run(battle, puppets, 30);
        battle.touch(0, Gesture::FlickForward);
        EXPECT_NEAR(blow(), first, first / 10);
        if (usesSkill) {
            field.data.members[1].act_use_point_bar = 20;
            battle.touch(1, Gesture::DoubleTap);
        }
        // With the skill, 50 frames are far fewer than the 600 of the item, so the change can only
        // come from the skill. Without it, 600 frames outlast what is left of the item.
        run(battle, puppets, usesSkill ? 50 : 600);
        EXPECT_NEAR(blow(), then, then / 10);
    }
}

TEST_F(BattleTest, ARangeAttackHitsTheMarkedPlacesAlone)
{
    BattleData data = Made::battle(1);
    _BattleEnemyData& boss = data.waves[0][0];
    boss = {.type = 1,
            .hp = 1'000'000,
            .hp_max = 1'000'000,
            .at = 100,
            .cool_time = 20,
            .enemy_range_id = {3},
            .enemy_range_rate = {1000},
            .enemy_skill_id = {5},
            .enemy_skill_rate = {1000},
            .position = 1};
    // The first in the front, the second in the front (where nobody stands), the fourth in the back.
    data.ranges[3] = {.enemy_range_id = 3, .num = 100, .range_bin = 1 << 1 | 1 << 3 | 1 << 6, .charge_up = 4};
    // The members who are hit are to be paralysed too: range_flg lets the state come with the
    // range attack, and the rate of 1000 leaves nothing to chance.
    data.enemySkills[5] = {.enemy_skill_id = 5, .kind = 1, .range_flg = 1, .frame = 100};
    for (auto& one : data.members) one.cool_time = 30000;
    ASSERT_TRUE(data.complete());
    Puppets puppets;
    Battle battle(data, puppets);
    open(battle, puppets);
    const auto& field = battle.field();
    const auto before = field.data.members;
    // Everybody is healed before every frame, so ordinary blows struck while waiting leave no
    // trace. The loop ends with the frame in which the range attack lands, and the life missing
    // then is its work alone.
    for (int i = 0; i < 6000 && !field.progress.values.range_dmg_cnt; ++i) {
        for (auto& one : battle.field().data.members) one.hp = one.hp_max;
        run(battle, puppets, 1);
    }
    EXPECT_EQ(field.progress.values.range_dmg_cnt, 2);
    std::string hit, paralysed;
    for (int i = 0; i < 5; ++i) {
        hit += field.data.members[i].hp < before[i].hp_max ? 'x' : '-';
        paralysed += field.isParalysed(i) ? 'x' : '-';
    }
    // The members stand as FBFBF. Member 0 is in the front and member 3 at the back, as marked;
    // member 1 is at the back and escapes the mark on its place in the front.
    EXPECT_EQ(hit, "x--x-");
    EXPECT_EQ(paralysed, "x--x-");
}

// Each takes two seconds, up to a tenth more or less.
TEST_F(BattleTest, AnEnemyStoppedForThreeBlowsStrikesWithTheFourth)
{
    BattleData data = Made::battle(1);
    for (auto& one : data.members) one.cool_time = 30000;
    Puppets puppets;
    Battle battle(data, puppets);
    open(battle, puppets);
    battle.field().stopEnemy(0, 3);
    int frames = 0;
    // The members hold still so that nothing but its own blow takes the enemy out of EnemyIdle.
    // Three blows are swallowed, so it takes four cool times of 120 frames, 480 in all, give or
    // take 12 for each.
    for (; battle.field().enemies()[0].motion_flg == EnemyIdle && frames < 1000; ++frames)
        run(battle, puppets, 1);
    EXPECT_NEAR(frames, 4 * 120, 4 * 12);
}

// A boss that strikes everybody, again and again, and hardly ever falls.
static BattleData rangeBoss()
{
    BattleData data = Made::battle(1);
    _BattleEnemyData& boss = data.waves[0][0];
    boss.type = 1;
    // Still within int32_t, which ends a little above 2.1 thousand million.
    boss.hp = boss.hp_max = 1'000'000'000;
    boss.cool_time = 20;
    boss.enemy_range_id = {3};
    boss.enemy_range_rate = {1000};
    // 1023 sets the ten lowest bits, two for each of the five members, so both rows are struck.
    data.ranges[3] = {.enemy_range_id = 3, .num = 100, .range_bin = 1023, .charge_up = 4};
    return data;
}

TEST_F(BattleTest, ARangeAttackLandsHoweverLongItTakes)
{
    Puppets puppets;
    Battle battle(rangeBoss(), puppets);
    open(battle, puppets);
    // Set after the opening, which keeps its usual length. From now on everything shown takes 200
    // frames, ten times the cool time of the boss, so several cool times pass while an attack is
    // still under way.
    puppets.length = [] { return 200; };
    run(battle, puppets, 6000);
    EXPECT_GT(battle.field().progress.values.range_dmg_cnt, 0);
}

// It comes anew once the boss may move again, after three cool times of 20 frames, up to a tenth more or
// less.
TEST_F(BattleTest, ABossThatIsStoppedInItsRangeAttackStrikesOnlyWhenTheStopIsOver)
{
    for (const int type : {6, 7}) {
        SCOPED_TRACE(type);
        BattleData data = rangeBoss();
        data.actSkills.assign(5, {.type = type, .num = 3, .use_point = 20});
        Puppets puppets;
        Battle battle(data, puppets);
        open(battle, puppets);
        const _BattleEnemyData& boss = battle.field().enemies()[0];
        // Waits until the attack has begun, so that the skill meets it halfway. The step leaves
        // Fight while the skill is shown, and the count of frames below starts when the fight is
        // back.
        for (int i = 0; i < 6000 && boss.motion_flg != RangeStrikes; ++i) run(battle, puppets, 1);
        battle.field().data.members[0].act_use_point_bar = 20;
        battle.touch(0, Gesture::DoubleTap);
        for (int i = 0; i < 100 && boss.stop_cnt < 1; ++i) run(battle, puppets, 1);
        ASSERT_EQ(boss.stop_cnt, 3);
        for (int i = 0; i < 100 && battle.step() != Step::Fight; ++i) run(battle, puppets, 1);
        // Three cool times are 60 frames, at least 54 with the margin, so after 50 nothing may
        // have landed, neither the broken attack nor a new one. After 100 exactly one has, which
        // hit all five.
        run(battle, puppets, 50);
        EXPECT_EQ(battle.field().progress.values.range_dmg_cnt, 0);
        run(battle, puppets, 50);
        EXPECT_EQ(battle.field().progress.values.range_dmg_cnt, 5);
    }
}

TEST_F(BattleTest, AFieldEffectChangesTheMembersForItsWaveAlone)
{
    const _Define& d = define();
    BattleData data = Made::battle(2);
    data.fieldEffects[1].all_effect = {{d.DEF_FIELD_EFFECT_HP_AT_CHANGE, 1.0f},
                                       {d.DEF_FIELD_EFFECT_HEAL_SEALED, 1.0f},
                                       {d.DEF_FIELD_EFFECT_ACT_SKILL_GAUGE, 2.0f}};
    data.fieldEffects[2].all_effect = {{d.DEF_FIELD_EFFECT_GIVEN_DAMAGE, 2.0f},
                                       {d.DEF_FIELD_EFFECT_RECEIVE_DAMAGE, 2.0f}};
    Puppets puppets;
    Battle battle(data, puppets);
    open(battle, puppets);
    const auto& field = battle.field();
    const _BattleCharaData& one = field.data.members[1];
    // Life and attack have changed places: 3000 and 400 became 400 and 3000. The skill that needs
    // 20 points now needs 40.
    EXPECT_EQ(std::tuple(one.hp, one.hp_max, one.at_total), std::tuple(400, 400, 3000));
    EXPECT_EQ(field.data.actSkills[1].use_point, 40);
    // A quarter of the 400, and a heal that is due but sealed. Both have to come through into the
    // next wave, where the full life is 3000 again: 100 of 400 becomes 750, and the heal adds a
    // twentieth, 150.
    battle.field().data.members[1].hp = 100;
    battle.field().data.members[1].heal_time = 1000;
    for (int i = 0; i < 60000 && field.progress.wave == 0; ++i) run(battle, puppets, 1);
    run(battle, puppets, 100);
    EXPECT_EQ(one.hp_max, 3000);
    // A quarter of its life, as before, and the heal that was sealed until now.
    EXPECT_EQ(one.hp, 750 + 150);
    EXPECT_EQ(one.at_total, 400);
    EXPECT_EQ(field.data.actSkills[1].use_point, 20);
    // Here they take and deal twice as much as elsewhere.
    const int32_t life = field.data.members[0].hp, enemy = field.data.waves[1][0].hp;
    // A blow of about 50 is doubled to 100 by the damage received, and one of 400 to 800 by the
    // damage given.
    battle.enemyHits(0);
    EXPECT_NEAR(life - field.data.members[0].hp, 100, 20);
    for (int i = 0; i < 200 && field.data.waves[1][0].hp == enemy; ++i) run(battle, puppets, 1);
    EXPECT_NEAR(enemy - field.data.waves[1][0].hp, 800, 80);
}

// Killed on the way to the next wave, a battle has nothing left of the effect of the last one.
TEST_F(BattleTest, AFieldEffectEndsWithItsWaveAlsoInASave)
{
    const _Define& d = define();
    BattleData data = Made::battle(2);
    data.fieldEffects[1].all_effect = {{d.DEF_FIELD_EFFECT_HP_AT_CHANGE, 1.0f}};
    data.fieldEffects[2].all_effect = {{d.DEF_FIELD_EFFECT_ACT_SKILL_GAUGE, 2.0f}};
    Puppets puppets;
    Battle battle(data, puppets);
    for (int i = 0; i < 60000 && battle.field().progress.wave == 0; ++i) run(battle, puppets, 1);
    // The wave has already been counted up while the step is still WaveWon, so a save made here
    // belongs to the second wave.
    ASSERT_EQ(battle.step(), Step::WaveWon);
    // Life and attack are back in place, so the first effect is gone. The 40 is 20 doubled once:
    // the second effect is in force in the new battle, and not applied twice, which would give 80.
    Battle again(battle.field().data, battle.field().progress, false, puppets);
    EXPECT_EQ(again.field().data.members[1].hp_max, 3000);
    EXPECT_EQ(again.field().data.members[1].at_total, 400);
    EXPECT_EQ(again.field().data.actSkills[1].use_point, 40);
}

// Whatever lasts how long, whoever is touched how, and whatever the rush does: a battle ends.
TEST_F(BattleTest, NoBattleEverStandsStill)
{
    for (uint32_t seed = 1; seed <= 60; ++seed) {
        ChanceBattle battle(seed);
        EXPECT_TRUE(battle.play()) << "seed " << seed << ": " << battle.place();
        // Seeds 20, 40 and 60 report something that never ended. Missing collects across battles,
        // so without this the seeds that follow would fail for it. The message in the next check
        // is built only on failure, when the list has a first entry.
        if (battle.isLame()) Missing::forget();
        EXPECT_TRUE(Missing::all().empty()) << "seed " << seed << ": " << Missing::all().front();
    }
}

// In the last moment, and nobody can do anything more.
TEST_F(BattleTest, TimeAndPartyStandStillWhileTheLastEnemyFalls)
{
    BattleData data = Made::battle(1);
    data.time = {.max = 6000, .now = 6000};
    Puppets puppets;
    Battle battle(data, puppets);
    open(battle, puppets);
    // The field is won as soon as the last enemy is beaten, but the step stays Fight while it
    // falls. Neither the clock, set to its last bit, nor the flick may change anything in that
    // time.
    for (int i = 0; i < 5000 && !battle.field().isWon(); ++i) run(battle, puppets, 1);
    battle.field().data.time.now = 1;
    battle.touch(0, Gesture::FlickBack);
    using enum Battle::Step;
    EXPECT_EQ(play(battle, puppets), (std::vector{Fight, EndingStory, Clear, Friendship, Over}));
    EXPECT_EQ(battle.field().data.members[0].position, define().DEF_BATTLE_POSITION_FORWARD);
}

TEST_F(BattleTest, ALimitHasAllOfItsTimeUnlessItIsSaidHowMuch)
{
    // Without now the limit starts full. A now of 0 that is given stays 0 and is not taken for a
    // missing one, and without any limit both are 0.
    const std::pair<Dictionary, float> Cases[] = {{{{"max", "90.5"}}, 90.5f},
                                                  {{{"max", "90.5"}, {"now", "12"}}, 12},
                                                  {{{"max", "90.5"}, {"now", "0"}}, 0},
                                                  {Dictionary::none(), 0}};
    for (const auto& [time, left] : Cases) {
        BattleData data = Made::battle(1);
        data.time = readRecord<_BattleTimeData>(time);
        EXPECT_TRUE(data.complete());
        EXPECT_EQ(data.time.now, left);
    }
}

// Who gives up goes back to where the battle was chosen; who has lost goes there only for some kinds. Where
// an event has ended there is nothing to go back to.
TEST_F(BattleTest, EachKindOfQuestHasItsWayOut)
{
    Phone phone;
    useConstants();
    std::string taken;
    Routes all = routes();
    for (auto [screen, name] : {std::pair(&Routes::quests, "quests"),
                                {&Routes::eventQuests, "event quests"},
                                {&Routes::eventExtra, "extra"},
                                {&Routes::eventRaid, "raid"},
                                {&Routes::eventTower, "tower"},
                                {&Routes::eventTowerStages, "stages"},
                                {&Routes::charaStories, "stories"},
                                {&Routes::login, "login"}})
        routes().*screen = [&taken, name] { return taken = name, RefPtr<Scene>(); };
    const _Define& d = define();
    const int Extra = d.DEF_EVENT_KIND_EXTRA, Raid = d.DEF_EVENT_KIND_RAID, Tower = d.DEF_EVENT_KIND_TOWER;
    const struct {
        int8_t kind;
        int event;
        const char *givenUp, *lost, *won;
    } Cases[] = {{d.DEF_QUEST_KIND_NORMAL, 0, "quests", "quests", "quests"},
                 {d.DEF_QUEST_KIND_EVENT_QUEST, Tower, "event quests", "quests", "event quests"},
                 {d.DEF_QUEST_KIND_EVENT_EXTRA, Extra, "extra", "quests", "extra"},
                 {d.DEF_QUEST_KIND_EVENT_EXTRA, 0, "login", "login", "login"},
                 {d.DEF_QUEST_KIND_EVENT_RAID, Raid, "raid", "raid", "raid"},
                 {d.DEF_QUEST_KIND_EVENT_RAID, Tower, "login", "login", "login"},
                 {d.DEF_QUEST_KIND_EVENT_TOWER, Tower, "tower", "quests", "stages"},
                 {d.DEF_QUEST_KIND_EVENT_TOWER, Extra, "login", "login", "login"},
                 {d.DEF_QUEST_KIND_CHARA_STORY, 0, "stories", "stories", "stories"}};
    EventRaidLib::writeUserData({{"lv", 1}});
    EventTowerLib::writeUserEventData({{"floor", 1}});
    for (const auto& [kind, event, givenUp, lost, won] : Cases) {
        SCOPED_TRACE(testing::Message() << int(kind) << " during " << event);
        EventLib::writeData({{"event_id", event}, {"kind", event}});
        BattleData battle;
        battle.kind = kind;
        // Each function returns the way out as something to call; the route is taken only by the
        // second pair of brackets.
        givenUpBattle(battle)();
        EXPECT_EQ(taken, givenUp);
        lostBattle(battle)();
        EXPECT_EQ(taken, lost);
        wonBattle(battle)();
        EXPECT_EQ(taken, won);
    }
    routes() = std::move(all);
}
