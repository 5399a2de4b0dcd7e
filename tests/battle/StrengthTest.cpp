#include "battle/model/Battle.h"
#include "battle/Puppets.h"
#include "core/DefineLib.h"
#include "records/battle/SkillLib.h"
#include "records/chara/PartyEdit.h"
#include "records/chara/PartyLib.h"
#include "records/things/WeaponLib.h"
#include "tests/server/Visitor.h"

// What the server says of a party and what the phone reckons for its editor are two ways to the same numbers.
TEST(Strength, AMemberStrikesAsHardAsThePartyEditorSays)
{
    // One of the first party, and a blade for whoever is of the water.
    constexpr int64_t Seren = 2, Blade = 61;
    Visitor visitor;
    visitor.enter();
    DefineLib::writeData(visitor.post("define/download.php").dictionary("define_data"));
    ASSERT_EQ(visitor.server().command("give 2:61:1"), "");
    const auto find = [](const Dictionary& things, const char* kind, int64_t id) {
        for (const auto& [u_id, thing] : things)
            if (thing.dictionary()->number(kind) == id) return static_cast<uint32_t>(toNumber(u_id));
        return 0u;
    };
    const auto charas = [&] { return visitor.post("login/download_chara.php"); };
    const auto weapons = [&] { return visitor.post("login/download_weapon.php").dictionary("user_weapon"); };
    const uint32_t chara = find(charas().dictionary("user_chara"), "chara_id", Seren);
    visitor.post("weapon/set_equip.php",
                 {{"weapon_uid", find(weapons(), "weapon_id", Blade)}, {"chara_uid", chara}});

    CharaLib::writeData(charas().dictionary("user_chara"));
    PartyLib::writePartyData(charas().dictionary("user_party"));
    WeaponLib::writeData(weapons());
    BattleParties editor;
    editor.read();
    const auto shown =
        std::ranges::find(editor.members(), chara, [](const _DetailData& one) { return one.chara.u_id; });
    ASSERT_NE(shown, editor.members().end());
    ASSERT_TRUE(SkillLib::isWeaponEclsSkill(shown->weapon, shown->chara));
    const auto place = static_cast<size_t>(shown - editor.members().begin());

    auto data = readRecord<BattleData>(visitor.post("battle/download.php", {{"stage_id", 1}}));
    ASSERT_TRUE(data.complete());
    Puppets puppets;
    const Battle battle(std::move(data), puppets);
    const BattleData& begun = battle.field().data;
    EXPECT_EQ(begun.members[place].at_base, DetailLib::getViewStatusNum(1, *shown, true));
    EXPECT_EQ(begun.members[place].hp_max, DetailLib::getViewStatusNum(2, *shown, true));
    // In those hands the blade has a skill besides, and the weapon of a friend has its own as well.
    EXPECT_GT(begun.weaponEclsSkills[place].num, 0);
    EXPECT_GT(begun.weaponSkills.back().rate, 0);
    EXPECT_GT(begun.weaponSkills.back().value, 100);
}
