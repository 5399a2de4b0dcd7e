/*
 * Plays the equipping of characters through the real screens and then checks the stored records.
 * The fixture goes from home to the list of characters, where each test begins. Weapons and
 * characters refer to each other by their unique ids, with 0 for none, and the checks make sure
 * that a weapon is never with two characters.
 */
#include <algorithm>
#include <set>

#include "tests/Game.h"
#include "weapon/CharaWeaponChangeScene.h"
#include "weapon/CharaWeaponSelectScene.h"
#include "weapon/WeaponDetailScene.h"

namespace {

class EquipTest : public testing::Test {
protected:
    EquipTest()
    {
        game.comeHome();
        game.tap("All/Footer/WeaponButton.png");
        game.until("WeaponScene");
        game.run(1);
        game.tap("Weapon/EquipmentName.png");
        game.until<CharaWeaponChangeScene>();
        game.run(1);
    }

    Game game;
};

}  // namespace

TEST_F(EquipTest, AWeaponGoesFromOneHandToAnother)
{
    // Copied before anything is touched: the checks at the end need the carrier from before the
    // change.
    const _WeaponData newest = WeaponLib::readAllData().back();
    const uint32_t chara = CharaLib::readAllData().back().u_id;
    // The weapon has to be in somebody's hand, or the question about taking it away wouldn't come.
    ASSERT_NE(newest.chara_uid, 0);
    // The first character has none yet.
    game.tap("All/Thum/None.png");
    game.until<CharaWeaponSelectScene>("Weapon/WeaponChange2.png");
    game.run(1);
    // A drag that starts on a thumbnail scrolls the list and must not choose it.
    game.drag({32, 300}, {32, 360});
    game.run(1);
    EXPECT_FALSE(game.sees("All/Thum/Target/0.png"));
    // Holding opens the details without choosing; the tap after coming back does that.
    game.hold("All/Thum/Equip.png", 0.5);
    game.until<WeaponDetailScene>(newest.name);
    game.run(1);
    game.back();
    game.until<CharaWeaponSelectScene>();
    game.run(1);
    game.tap("All/Thum/Equip.png");
    game.tap("Weapon/WeaponChange1.png");
    game.answer("Yes", "選擇的武器目前已經被");
    game.until<CharaWeaponChangeScene>();
    EXPECT_EQ(Director::get().depth(), 1u);
    EXPECT_EQ(CharaLib::readData(chara).weapon_uid, newest.u_id);
    // The former carrier is left with empty hands.
    EXPECT_EQ(CharaLib::readData(static_cast<uint32_t>(newest.chara_uid)).weapon_uid, 0u);
}

TEST_F(EquipTest, AllAreEquippedAtOnce)
{
    game.tap("All/ViewChange/Selected.png");
    game.run(1);
    game.back();
    game.run(1);
    EXPECT_TRUE(game.screen<CharaWeaponChangeScene>());
    game.tap("All/ViewChange/Selected.png");
    game.run(1);
    // Writes the choice straight into the settings instead of turning the drum. 3 puts health
    // first, which the question below repeats.
    DrumrollLib::writeAuto(DrumrollLib::Auto::Equip, 3);
    Director::get().pop();
    game.answer("Yes", "將以體力優先");
    game.run(2);
    game.until<CharaWeaponChangeScene>();
    // Returns a copy, as the list it is given may be a temporary. The list must not be empty.
    const auto strongest = [](const auto& all) {
        return *std::ranges::max_element(all, {}, [](auto& one) { return one.hp; });
    };
    // With health first, the character with the most gets the weapon with the most.
    EXPECT_EQ(strongest(CharaLib::readAllData()).weapon_uid, strongest(WeaponLib::readAllData()).u_id);
    // `insert` tells whether the id is new, so a weapon carried twice fails here. Characters
    // without one are passed over.
    std::set<uint32_t> carried;
    for (const _CharaData& chara : CharaLib::readAllData())
        EXPECT_TRUE(!chara.weapon_uid || carried.insert(chara.weapon_uid).second) << chara.u_id;
}
