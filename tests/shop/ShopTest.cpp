/*
 * Spends diamonds in the shop and checks that a lost answer never makes the player pay twice. The
 * tests start at home, where the fixture has brought the game, and find their way by the pictures
 * and texts in sight. Balance, stock and limits are read from the phone's records and compared
 * with what they were before.
 */
#include "records/things/ItemLib.h"
#include "startup/TitleScene.h"
#include "tests/shop/ShopVisit.h"

TEST_F(ShopVisit, PacksAndRoomArePaidForOnce)
{
    const int32_t before = lomix();
    const _UserStatus status = UserLib::readStatusData();
    enter();
    // num counts the free ones too: five and one more make 6. The two rows of extensions have no
    // pack to choose and bring no item; with num 0 they check that the stock of item 1 stays as it
    // was.
    const struct {
        const char* row;
        const char* pack;
        const char* page;
        const char* path;
        int price;
        uint32_t item;
        int num;
    } Cases[] = {
        {"Shop/HealLabel.png", "獲得5個，再加贈1個！！", "ShopPackScene", "shop/set_heal.php", 500, 1, 6},
        {"Shop/RevivalLabel.png", "獲得1個", "ShopPackScene", "shop/set_revival.php", 100, 2, 1},
        {"Shop/TimeLabel.png", "Shop/TimeIcon5.png", "ShopPackScene", "shop/set_time.php", 100, 5, 6},
        {"Shop/GachaTicketLabel.png", "ticket_icon_31.png", "ShopTicketScene", "shop/set_ticket.php", 300, 4,
         1},
        {"Shop/ExtLabel.png", nullptr, "ShopScene", "shop/set_chara_ext.php", 100, 1, 0},
        {"Shop/WeaponExtLabel.png", nullptr, "ShopScene", "shop/set_weapon_ext.php", 100, 1, 0},
    };
    const auto held = [](uint32_t item) { return ItemLib::readData(item).num; };
    int32_t left = before;
    for (const auto& [row, pack, page, path, price, item, num] : Cases) {
        SCOPED_TRACE(row);
        const int32_t heldBefore = held(item);
        game.tap(row);
        if (pack) {
            game.until(pack);
            game.tap(pack);
        }
        // The answer is lost, and the same is not bought twice.
        game.server().fail(path, "cut");
        game.answer("Yes");
        game.answer("Retry");
        // Taken off once, though the request is made twice. After the first row the balance must
        // be before - 500, not before - 1000.
        left -= price;
        game.run(1);
        game.until(page);
        game.run(0.5);
        EXPECT_EQ(lomix(), left);
        EXPECT_EQ(held(item), heldBefore + num);
        if (std::string_view(page) != "ShopScene") game.back();
        game.until<ShopScene>();
        game.run(0.5);
    }
    const _UserStatus now = UserLib::readStatusData();
    EXPECT_EQ(now.chara_max, status.chara_max + 5);
    EXPECT_EQ(now.weapon_max, status.weapon_max + 5);
    EXPECT_EQ(now.weapon_ext_cnt, 1);
}

// The shop that stands below knows nothing of it.
TEST_F(ShopVisit, WhoGivesUpWhatMayBePaidForEndsAtTheTitle)
{
    constexpr const char* Path = "shop/set_chara_ext.php";
    for (const char* again : {"404", "503", "DB_CONNECT_ERROR"}) {
        SCOPED_TRACE(again);
        // Read anew in each round, as the round before has cost 100 and added 5 places.
        const _UserStatus before = UserLib::readStatusData();
        enter();
        game.tap("Shop/ExtLabel.png");
        game.server().fail(Path, "cut");
        game.answer("Yes");
        game.until("Popup/Button/Retry.png");
        // Set only when the retry is offered, so that it meets the second request. The first has
        // been paid for by then, and the phone can't know it until comeHome() has logged in again.
        game.server().fail(Path, again);
        game.answer("Retry");
        game.run(0.5);
        game.answer("Giveup");
        game.until<TitleScene>();
        game.comeHome();
        EXPECT_EQ(lomix(), before.lomix - 100);
        EXPECT_EQ(UserLib::readStatusData().chara_max, before.chara_max + 5);
    }
}

TEST_F(ShopVisit, TheBannerOfACampaignTellsItsSteps)
{
    game.tap("All/Footer/ShopButton.png");
    game.until("Shop/PaymentBonus/NowLomix.png");
    game.run(0.5);
    game.tap("img/shop/payment_bonus_1.png");
    game.until("2000鑽石：金之召喚券×1");
}
