/*
 * Plays sales from the weapon screen through to the confirmed result, once for whole weapons and
 * once for pieces of a material. The fixture walks from home to the weapon screen, and each test
 * enters its own sale scene from there. Money read beforehand is compared with money read after
 * the sale, and the weapon test also checks the request sent.
 */
#include "weapon/WeaponSaleScene.h"

#include <algorithm>

#include "core/UserLib.h"
#include "engine/data/Json.h"
#include "records/things/MaterialLib.h"
#include "tests/Game.h"
#include "weapon/MaterialSaleScene.h"
#include "weapon/WeaponScene.h"

namespace {

class SaleTest : public testing::Test {
protected:
    SaleTest()
    {
        game.comeHome();
        game.tap("All/Footer/WeaponButton.png");
        game.until<WeaponScene>();
        game.run(1);
    }
    std::string said(const std::string& path) { return Json::write(game.said(path)); }

    Game game;
};

}  // namespace

TEST_F(SaleTest, WeaponsAreSoldInTheOrderOfChoosingAlsoHiddenOnes)
{
    game.tap("Weapon/SellName.png");
    game.until<WeaponSaleScene>();
    game.run(1);
    std::vector<_WeaponData> weapons = WeaponLib::readAllData();
    // Puts the last stored weapon first, to match the scene: weapons[0] is tapped at 32,377 and
    // weapons.back() at 32,218.
    std::ranges::reverse(weapons);
    const int32_t money = UserLib::readStatusData().money;

    // The two newest and the oldest, which is rare; the second is taken back.
    for (const char* place : {"32,377", "96,377", "32,218", "96,377"}) game.tap(place);
    EXPECT_TRUE(game.sees("All/Thum/Target/2.png"));
    EXPECT_FALSE(game.sees("All/Thum/Target/3.png"));
    // Axes alone.
    game.tap("All/Sort/SortButton.png");
    game.run(1);
    DrumrollLib::writeRows(SortList::SaleWeapon, {.where = 4, .sort = 2});
    game.back();
    game.run(1);
    // The filter hides the second choice without dropping it: its uid must still be in the request
    // below.
    EXPECT_FALSE(game.sees("All/Thum/Target/2.png"));
    game.tap("Sale/StartButtonOn.png");
    game.answer("Sale");
    game.answer("Yes", "稀有(R)等級以上的");
    game.until<WeaponSaleScene>("Sale/StartButtonOff.png");
    // Ten slots are sent, filled in the order of choosing; the eight left over hold "0".
    EXPECT_EQ(
        said("weapon/set_sale.php"),
        "{\"weapon_uid1\":\"" + std::to_string(weapons[0].u_id) + "\",\"weapon_uid2\":\"" +
            std::to_string(weapons.back().u_id) +
            "\",\"weapon_uid3\":\"0\",\"weapon_uid4\":\"0\",\"weapon_uid5\":\"0\",\"weapon_uid6\":\"0\","
            "\"weapon_uid7\":\"0\",\"weapon_uid8\":\"0\",\"weapon_uid9\":\"0\",\"weapon_uid10\":\"0\"}");
    EXPECT_EQ(UserLib::readStatusData().money, money + weapons[0].sale + weapons.back().sale);
    EXPECT_EQ(WeaponLib::readAllData().size(), weapons.size() - 2);
}

TEST_F(SaleTest, AMaterialIsSoldByThePiece)
{
    game.tap("Weapon/MaterialSellName.png");
    game.until<MaterialSaleScene>();
    game.run(1);
    const int32_t money = UserLib::readStatusData().money;
    game.tap("img/material/13.png");
    EXPECT_TRUE(game.sees("All/Thum/NoSelect.png"));
    // Picking the material is not enough to start, as no pieces have been set yet; the taps on the
    // plus do that.
    EXPECT_TRUE(game.sees("Sale/StartButtonOff.png"));
    for (int piece = 0; piece < 2; ++piece) game.tap("All/Bar/SliderPlus.png");
    game.tap("Sale/StartButtonOn.png");
    game.answer("Sale", "(1/1)");
    game.answer("Yes", "稀有(R)等級以上的");
    game.until<MaterialSaleScene>("Sale/StartButtonOff.png");
    // Checks only that money rose, since the price of the two taps isn't worked out here.
    EXPECT_GT(UserLib::readStatusData().money, money);
}
