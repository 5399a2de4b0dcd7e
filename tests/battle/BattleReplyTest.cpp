/*
 * Takes a real reply of the test server, bends it into forms that are allowed but unusual, and
 * checks what readBattle makes of it: gaps in the hands, a wave that is too large and a revival
 * limit of 255.
 */
#include "battle/BattleReply.h"

#include "core/DefineLib.h"
#include "tests/server/Visitor.h"

// As the game's own server may send it.
TEST(BattleReply, MayLeaveOutEmptyHandsAndBringTooMuch)
{
    Visitor visitor;
    visitor.enter();
    DefineLib::writeData(visitor.post("define/download.php").dictionary("define_data"));
    Dictionary reply = visitor.post("battle/download.php", {{"stage_id", 1}});
    for (const char* hands : {"weapon_data", "weapon_skill_data"}) {
        Dictionary some;
        for (const int place : {1, 3, 5})
            some.set(toText(int64_t{place}), Dictionary{{"weapon_id", place}, {"weapon_skill_id", place}});
        reply.set(hands, some);
    }
    Dictionary waves = reply.dictionary("enemy_data"), many;
    // Nine copies of the first enemy, of which the battle keeps four.
    for (int64_t place = 1; place <= 9; ++place)
        many.set(toText(place), *waves.dictionary("1").begin()->value.dictionary());
    waves.set("1", many);
    reply.set("enemy_data", waves);
    // Without limit, in the eight bits of the server's table.
    Dictionary stage = reply.dictionary("stage_data");
    stage.set("revival_max", 255);
    reply.set("stage_data", stage);

    BattleData battle;
    ASSERT_TRUE(readBattle(reply, battle));
    for (uint32_t i = 0; i < 5; ++i) {
        // Places count from 1 and the arrays from 0: index 2 holds place 3, while index 1 stands
        // for place 2, which was not sent and must read as 0.
        const uint32_t held = i % 2 ? 0 : i + 1;
        EXPECT_EQ(battle.weapons[i].weapon_id, held);
        EXPECT_EQ(battle.weaponSkills[i].weapon_skill_id, held);
    }
    EXPECT_EQ(battle.waves[0].size(), 4u);
    EXPECT_EQ(battle.stage.revival_max, -1);
}
