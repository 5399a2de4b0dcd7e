/*
 * Plays battles against a test server, throws the running battle away at chosen moments and builds
 * it again from the files that BattleSaver wrote. The usual path is begin, some frames of play,
 * then killAndResume, after which the new battle is compared with what was noted before. In each
 * frame the battle, the saver and the puppets are moved on separately, and their order decides
 * whether the files already hold the latest state. Several tests let the saver run alone, so that
 * a standing moment gets written down.
 */
#include <gtest/gtest.h>

#include "battle/BattleReply.h"
#include "battle/BattleSaver.h"
#include "battle/Bot.h"
#include "records/battle/BattleReturnLib.h"
#include "tests/server/Visitor.h"

namespace {

// A battle on a phone that may be killed at any time: only its files and the server stay.
class KilledBattle : public testing::Test {
protected:
    KilledBattle()
    {
        // Googletest gives 0 as its seed unless tests are shuffled, so a plain run repeats itself
        // exactly; the 1 added keeps the seed above 0.
        Random::fix(uint32_t(testing::UnitTest::GetInstance()->random_seed()) + 1);
        visitor.enter();
        DefineLib::writeData(visitor.post("define/download.php").dictionary("define_data"));
        visitor.server().win(49);
    }

    // An assertion that fails in here leaves only this function, not the test that called it. The
    // starting files are written before the data is moved into the battle, since a kill must find
    // them even if the saver has not run yet.
    void begin(int stage)
    {
        BattleData data;
        ASSERT_TRUE(readBattle(visitor.post("battle/download.php", {{"stage_id", stage}}), data));
        visitor.post("battle/update.php");
        visitor.server().command("clock 7200");
        // All that can happen does, and goes on for long.
        for (auto& member : data.members) member.hp *= 40;
        for (auto& rate : data.itemDropRates) rate.rate = 400;
        ASSERT_TRUE(BattleReturnLib::writeBattle(prepared(data), {}));
        battle.emplace(std::move(data), puppets);
        saver.emplace(*battle);
    }

    // Until the battle was written down once more after so many frames, or has ended.
    bool playUntilSaved(int frames)
    {
        // Returns true straight after the saver's tick and before the puppets play, because one
        // more step of theirs could change the battle beyond what the file holds. The result is
        // false once the battle is over, and then there is nothing to resume.
        while (!puppets.isOver) {
            const std::string before = file();
            bot.play(*battle);
            battle->tick();
            saver->tick();
            if (--frames < 0 && battle->step() != Battle::Step::Over && !isRuleComing() && file() != before)
                return true;
            puppets.play(*battle);
        }
        return false;
    }

    // Gives up after 5000 frames, so that a moment which does not come fails the test instead of
    // hanging it. The condition is looked at before each frame, so the battle stops exactly where
    // it first holds.
    void playUntil(const std::function<bool()>& isReached)
    {
        for (int frames = 0; frames < 5000 && !isReached(); ++frames) {
            puppets.play(*battle);
            battle->tick();
            saver->tick();
        }
        ASSERT_TRUE(isReached());
    }

    // Nothing of the old battle is handed over: the server gets the saved files and its answer
    // alone makes the new one. The puppets are reset too, which empties their lists of stories and
    // cutins, drops whatever was still playing and puts back their default rush.
    void killAndResume()
    {
        const Dictionary reply = visitor.say(
            "battle/download_return.php",
            {{"not_ver_chk", 0}, {"not_mainte_chk", 0}, {"save_data", BattleReturnLib::readBattleSave()}});
        BattleData data;
        ASSERT_TRUE(readBattle(reply, data));
        puppets = {};
        battle.emplace(std::move(data), readRecord<BattleProgress>(reply), false, puppets);
        saver.emplace(*battle);
    }

    // The next wave has a new rule, which has not begun yet; in a resumed battle it has.
    bool isRuleComing() const
    {
        // Such moments are no use for comparing, since state lists the rules in force, and they
        // would differ after a resume. Between waves the next wave is looked up: in wave 1 the
        // rules are searched for 2.
        const BattleField& field = battle->field();
        const bool isBetweenWaves =
            battle->step() == Battle::Step::WaveWon || battle->step() == Battle::Step::Walk ||
            battle->awaited() == Awaited::NextWave || battle->awaited() == Awaited::Walk;
        return (field.effect && field.effect->isNew) ||
               (isBetweenWaves && field.data.fieldEffects.contains(int8_t(field.progress.wave + 1)));
    }

    // All that a player would miss.
    std::string state() const
    {
        // Written as text, so that a failed comparison shows both battles in readable form. An
        // enemy with hit points below 0 counts as 0, so the size of the last blow makes no
        // difference.
        const BattleField& field = battle->field();
        std::string text = "wave " + toText(int64_t{field.progress.wave});
        for (int i = 0; i < field.partySize(); ++i) {
            const _BattleCharaData& member = field.data.members[i];
            for (int32_t value :
                 {member.hp, member.hp_max, member.at_total, member.back_heal, member.act_use_point_bar,
                  field.data.actSkills[i].use_point, int32_t(member.position)})
                text += " " + toText(int64_t{value});
            text += field.memberDown[i] ? " down\n" : "\n";
        }
        for (const _BattleEnemyData& enemy : field.enemies())
            text += toText(int64_t{std::max(0, enemy.hp)}) + " ";
        const _BattleItemData& item = field.progress.item;
        text += "\nitem " +
                (item.visible_flg ? toText(int64_t{item.chara_idx}) + toText(int64_t{item.item_idx}) : "-");
        if (field.effect)
            for (const FieldEffectViewData& rule : field.effect->view) text += "\n" + rule.name;
        return text;
    }

    // Those of the waves that are over; the wave itself counts its own again when the next one comes.
    TreasureLib::Counts chests() const
    {
        TreasureLib::Counts chests{};
        const BattleField& field = battle->field();
        // The wave being fought is left out: in wave 2 the chests of waves 0 and 1 are counted.
        for (int wave = 0; wave < field.progress.wave; ++wave)
            for (const auto& enemy : field.data.waves[wave])
                chests = TreasureLib::setTreasureCnt(chests, enemy.enemy_drop_flg);
        return chests;
    }

    // A file that does not exist reads as empty text, so its first writing also counts as a
    // change.
    std::string file(int number = 3)
    {
        return Files::read(visitor.phone().files() + BattleReturnLib::saveFile(number)).value_or("");
    }

    Visitor visitor;
    Puppets puppets;
    Bot bot;
    std::optional<Battle> battle;
    // Replaced together with the battle, as its tick is given none and so relies on the one it was
    // built with.
    std::optional<BattleSaver> saver;
};

}  // namespace

TEST_F(KilledBattle, GoesOnAsItWasLastSaved)
{
    int kills = 0;
    for (int stage : {3, 15, 36, 48, 49}) {
        begin(stage);
        for (int i = 0; i < 5 && playUntilSaved(Random::below(900)); ++i, ++kills) {
            SCOPED_TRACE(testing::Message() << "stage " << stage << ", kill " << i);
            const std::string before = state();
            const TreasureLib::Counts found = chests();
            // The second kill comes before a single frame was played, so it shows that resuming
            // leaves files from which one can resume again.
            for (int again = 0; again < 2; ++again) {
                killAndResume();
                EXPECT_EQ(state(), before);
                EXPECT_EQ(battle->field().treasures, found);
            }
        }
        // Without this the end of one stage would leave isOver set, and the next stage would stop
        // before its first frame.
        puppets = {};
    }
    // Guards against a run in which the battles end too soon and hardly anything is compared; 25
    // kills are possible.
    EXPECT_GE(kills, 10);
}

TEST_F(KilledBattle, NobodyLosesASkillThatHadOnlyBegun)
{
    begin(3);
    while (battle->step() != Battle::Step::Fight) {
        battle->tick();
        saver->tick();
        puppets.play(*battle);
    }
    BattleData& data = battle->field().data;
    data.members[0].act_use_point_bar = data.actSkills[0].use_point;
    battle->touch(0, Gesture::DoubleTap);
    // The puppets do not play here, so the cutin opens and nothing that was begun comes to an end.
    for (int frames = 0; frames < 100 && puppets.cutins.empty(); ++frames) {
        battle->tick();
        saver->tick();
    }
    ASSERT_FALSE(puppets.cutins.empty());
    // The battle stands still while the saver goes on, which gives it time to write down the skill
    // that was begun but has had no effect.
    for (int frames = 0; frames < 400; ++frames) saver->tick();
    killAndResume();
    EXPECT_TRUE(battle->field().isSkillReady(0));
}

TEST_F(KilledBattle, NobodyLosesARushThatHasNotHelpedYet)
{
    begin(3);
    battle->field().progress.rushGauge = define().DEF_BATTLE_RUSH_GAUGE_MAX;
    // The second round goes on with the battle that the first one resumed, and needs the gauge to
    // be full again.
    for (Awaited moment : {Awaited::Rush, Awaited::RushEnd}) {
        SCOPED_TRACE(testing::Message() << "awaiting " << int(moment));
        playUntil([this] {
            return battle->step() == Battle::Step::Fight && battle->awaited() == Awaited::Nothing;
        });
        // Set in each round, because killAndResume puts the default back. The healing is what a
        // finished rush would bring, and it must not have been given yet when the kill comes.
        puppets.rush = [](Battle& fought) {
            fought.field().data.rush.after = {
                .effects = _BattleRushDetail::After::Heal, .healRate = 1, .isFinished = true};
        };
        ASSERT_TRUE(battle->startRush());
        playUntil([&] { return battle->awaited() == moment; });
        for (int frames = 0; frames < 400; ++frames) saver->tick();
        killAndResume();
        EXPECT_EQ(battle->field().progress.rushGauge, define().DEF_BATTLE_RUSH_GAUGE_MAX);
    }
}

TEST_F(KilledBattle, TellsTheBossStoryAgainUnlessTheFightHasBegun)
{
    // Stories are for those who come for the first time.
    visitor.enter();
    begin(1);
    for (auto& enemy : battle->field().enemies()) enemy.hp = 1;
    playUntil([this] { return puppets.stories.size() == 2; });
    const std::string story = puppets.stories.back();
    killAndResume();
    playUntil([this] { return battle->step() == Battle::Step::Fight; });
    // The resumed puppets began with an empty list, so this says that the boss story was told
    // exactly once and the opening one not at all.
    EXPECT_EQ(puppets.stories, std::vector{story});
    // One lost hit point is enough to tell a fight that has begun from one that has not.
    --battle->field().enemies()[0].hp;
    for (int frames = 0; frames < 400; ++frames) saver->tick();
    killAndResume();
    playUntil([this] { return battle->step() == Battle::Step::Fight; });
    EXPECT_TRUE(puppets.stories.empty());
}

// Its attack and hit points change places for the wave, and only once.
TEST_F(KilledBattle, HasARuleOnceThoughItWasKilledWhileItBegan)
{
    constexpr int SwappedStage = 49, Members = 2, Before = 9;
    begin(SwappedStage);
    for (int frames = 0; battle->field().progress.before.empty(); ++frames) {
        ASSERT_LT(frames, 20000);
        // Hurries the waves along; the minimum keeps a fallen enemy at 0 instead of raising it to
        // 1.
        for (auto& enemy : battle->field().enemies()) enemy.hp = std::min(enemy.hp, 1);
        puppets.play(*battle);
        saver->tick();
        // The battle's tick comes last, so that when the loop ends the rule has begun but the
        // saver has not seen it.
        battle->tick();
    }
    const std::string begun = state();
    const std::string members = file(Members);
    const std::string blocked = visitor.phone().files() + BattleReturnLib::saveFile(Before);
    // The change waits for what was before it, and that may come alone.
    Files::makeFolders(blocked + "/here");
    saver->tick();
    EXPECT_TRUE(file(Members) == members);
    std::filesystem::remove_all(blocked);
    for (int i = 0; i < 360; ++i) saver->tick();
    const std::string changed = file(Members);
    EXPECT_TRUE(changed != members);
    // The first round puts the old members beside the newer files, as a kill between two writes
    // would leave them. With either version the points must have changed places just once.
    for (const std::string& kept : {members, changed}) {
        Files::write(visitor.phone().files() + BattleReturnLib::saveFile(Members), kept);
        killAndResume();
        EXPECT_EQ(state(), begun);
    }
}

TEST_F(KilledBattle, StandsUpOnceForARevivalThatWasPaid)
{
    begin(3);
    BattleReturnLib::writeBattleRevival();
    battle->revive();
    // One tick must both use up the paid revival and count it, or a kill could give it again.
    saver->tick();
    EXPECT_FALSE(BattleReturnLib::isBattleRevival());
    EXPECT_EQ(BattleReturnLib::readBattleRevivalCnt(), 1);
}
