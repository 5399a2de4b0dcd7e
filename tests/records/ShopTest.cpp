/*
 * Checks the shop's packs and campaign times, the items a player holds, the products for sale and
 * the account grade. Several of these keep state between calls, in files or in the library itself,
 * so the steps inside a test build on each other and cannot be reordered freely. Tests that store
 * files set up a Phone first, and the campaign test freezes the Clock.
 */
#include <gtest/gtest.h>

#include "core/Phone.h"
#include "engine/Clock.h"
#include "records/shop/AccountGradeLib.h"
#include "records/shop/SettlementLib.h"
#include "records/shop/ShopLib.h"
#include "records/things/ItemLib.h"

TEST(ShopLib, ThePackOfOneIsFound)
{
    // Pack 0 has the right item but five of it, and pack 2 has one piece but not the item. Pack 1
    // alone fits on both counts, and the answer is its index in the list, or -1 when none fits.
    std::vector<_ShopItemData> packs(4);
    packs[0].item_id = packs[1].item_id = 7;
    packs[0].num = 5;
    packs[1].num = packs[2].num = 1;
    EXPECT_EQ(ShopLib::getBaseShopId(packs, 7), 1);
    EXPECT_EQ(ShopLib::getBaseShopId(packs, 8), -1);
    EXPECT_EQ(ShopLib::getBaseShopId({}, 7), -1);
}

TEST(ShopLib, TheCampaignRunsThroughItsLastSecond)
{
    // Both ends belong to the campaign: it runs at 100 and at 200, and not a second earlier or
    // later.
    for (auto [now, runs] : {std::pair{99, false}, {100, true}, {200, true}, {201, false}}) {
        Clock::freeze(now);
        EXPECT_EQ(ShopLib::isPaymentBonusTime(100, 200), runs) << now;
    }
    Clock::release();
}

TEST(ItemLib, OnlyItemsOfOneKindGoWhenTheyRunOut)
{
    Phone phone;
    // The sort_id runs against the id, 9 for item 1 down to 7 for item 3, so sorting by it turns
    // the list round to 321.
    auto item = [](int id, int kind, int num) {
        return Dictionary{{"item_id", id}, {"kind", kind}, {"num", num}, {"sort_id", 10 - id}};
    };
    ItemLib::writeData({{"1", item(1, 1, 0)}, {"2", item(2, 6, 0)}, {"3", item(3, 6, 2)}});
    auto ids = [](const std::vector<_ItemData>& items) {
        std::string text;
        for (const _ItemData& one : items) text += std::to_string(one.item_id);
        return text;
    };
    // Given kind 6, an item of that kind goes once its number is 0. Item 1 has none left either
    // but is of kind 1 and stays.
    EXPECT_EQ(ids(ItemLib::haveFileter(ItemLib::readData(), 6)), "13");
    // With 0 in place of a kind, both items that have run out go.
    EXPECT_EQ(ids(ItemLib::haveFileter(ItemLib::readData(), 0)), "3");
    EXPECT_EQ(ids(ItemLib::itemDataSortAsc(ItemLib::readData())), "321");
    EXPECT_EQ(ItemLib::readData(3).num, 2);
    // An id that is not stored still gives a record, with a number of 0.
    EXPECT_EQ(ItemLib::readData(4).num, 0);
}

TEST(SettlementLib, TheServersProductsAreAddedAndThePublishersReplaceThem)
{
    Phone phone;
    EXPECT_EQ(SettlementLib::getMonthlyCardData(), 0);
    Dictionary products{{"1", Dictionary{{"id", "small"}, {"pr", 30}, {"pt", 1}}},
                        {"2", Dictionary{{"id", "large"}, {"pr", 300}, {"pt", 12}}}};
    SettlementLib::setSettlementData(products);
    // The same dictionary again is added without a look for duplicates, so 2 + 2 = 4 products. The
    // index starts anew with each call: the last product is at 3 in the list but has index 1.
    SettlementLib::setSettlementData(products);
    ASSERT_EQ(SettlementLib::getAllSettlementData().size(), 4u);
    EXPECT_EQ(SettlementLib::getSettlementData(3).product_id, "large");
    EXPECT_EQ(SettlementLib::getSettlementData(3).index, 1);
    EXPECT_EQ(SettlementLib::getSettlementData(4).product_id, "");

    auto listed = [](const char* id) {
        // This form has keys of its own and sends its numbers as text, which have to arrive as 150
        // and 60.
        return Dictionary{{"product_id", id}, {"price", "150"}, {"gold", "60"}};
    };
    // An Array replaces the list where a Dictionary adds to it, so three products remain and not
    // seven.
    SettlementLib::setSettlementData(Array{listed("tesmir_gem_60"), listed("tesmir_gem_m"), listed("card")});
    ASSERT_EQ(SettlementLib::getAllSettlementData().size(), 3u);
    EXPECT_EQ(SettlementLib::getSettlementData(0).top, 99);
    EXPECT_EQ(SettlementLib::getSettlementData(1).top, SettlementLib::MonthlyCardTop);
    EXPECT_EQ(SettlementLib::getSettlementData(2).product_id, "card");
    EXPECT_EQ(SettlementLib::getSettlementData(2).price, 150);
    EXPECT_EQ(SettlementLib::getSettlementData(2).point, 60);
    // The value of top falls by one with each place: 99 - 2 = 97. The product before has a fixed
    // value instead, but its place is still counted.
    EXPECT_EQ(SettlementLib::getSettlementData(2).top, 97);
    EXPECT_EQ(SettlementLib::getSettlementData(2).index, 2);

    SettlementLib::setMonthlyCardData({{"surplus_day", 9}});
    SettlementLib::setPaymentState(SettlementLib::PaymentState::Ok);
    // Products and payment state are cleared, while the 9 days of the monthly card stay.
    SettlementLib::init();
    EXPECT_TRUE(SettlementLib::getAllSettlementData().empty());
    EXPECT_EQ(SettlementLib::getPaymentState(), SettlementLib::PaymentState::None);
    EXPECT_EQ(SettlementLib::getMonthlyCardData(), 9);
}

TEST(AccountGradeLib, PerksAreToldInTheirOwnUnits)
{
    // The kinds get their numbers from these definitions, so they have to be set before the first
    // question.
    DefineLib::setData({{"DEF_ACCOUNT_GRADE_EFFECT_BATTLE_SPEED", 1},
                        {"DEF_ACCOUNT_GRADE_EFFECT_BATTLE_DROP", 4},
                        {"DEF_ACCOUNT_GRADE_EFFECT_EXPLORE_TIME", 5}});
    struct {
        int8_t kind;
        float value;
        // Kind 4 turns a share into percent and cuts off the rest: 0.155 is 15.5 and shows as 15,
        // not 16. Kind 5 shows its value as it is. A value of 0 gives no text, here for kinds 1
        // and 4.
        const char* text;
    } cases[] = {{4, 0.15f, "15"}, {4, 0.155f, "15"}, {5, 30.0f, "30"},
                 {1, 0.5f, "3"},   {1, 0, ""},        {4, 0, ""}};
    for (const auto& one : cases) EXPECT_EQ(AccountGradeLib::getEffectNumStr(one.kind, one.value), one.text);
}

TEST(AccountGradeLib, ABattleKeepsTheGradeItBeganWith)
{
    Phone phone;
    AccountGradeLib::writeData({{"name", "gold"}, {"effect", Dictionary{{"3", Dictionary{{"param", 20}}}}}});
    // Copies the grade of this moment, so the silver written next does not change what the battle
    // reads.
    EXPECT_TRUE(AccountGradeLib::writeBattleBeforeGrade());
    AccountGradeLib::writeData({{"name", "silver"}});
    EXPECT_EQ(AccountGradeLib::readSetBattleBeforeGrade().name, "gold");
    EXPECT_EQ(AccountGradeLib::readSetBattleBeforeGrade().effect.at(3).param, 20);
    File::dropFile("AccountGrade.plist");
    // With the grade's file gone, the copy is written anew without effects; the perks of gold do
    // not linger from the battle before.
    AccountGradeLib::writeBattleBeforeGrade();
    EXPECT_TRUE(AccountGradeLib::readSetBattleBeforeGrade().effect.empty());
}

TEST(AccountGradeLib, APurchaseLeavesWhatThePageTellsAfterIt)
{
    Phone phone;
    Dictionary rewards{{"1", Dictionary{{"num", 5}}}};
    // The second reply brings rewards but no campaign, so they are dropped. The third has no
    // update_grade and must read false although the second had set it: each write replaces the one
    // before.
    struct {
        Dictionary reply;
        bool update_grade, first_campaign;
        size_t rewards;
    } cases[] = {
        {{{"code", 1}}, false, false, 0},
        {{{"update_grade", 1}, {"first_campaign", 0}, {"first_campaign_data", rewards}}, true, false, 0},
        {{{"first_campaign", 1}, {"first_campaign_data", rewards}}, false, true, 1},
    };
    EXPECT_FALSE(AccountGradeLib::readSetSettlementAfterData().update_grade);
    for (const auto& one : cases) {
        EXPECT_TRUE(AccountGradeLib::writeSettlementAfterDataFromDLData(one.reply));
        SettlementAfterData after = AccountGradeLib::readSetSettlementAfterData();
        EXPECT_EQ(after.update_grade, one.update_grade);
        EXPECT_EQ(after.first_campaign, one.first_campaign);
        EXPECT_EQ(after.first_campaign_data.size(), one.rewards);
    }
}
