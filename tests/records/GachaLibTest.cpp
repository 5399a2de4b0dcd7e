/*
 * Checks how draws are parsed, ordered, priced and stored. Tests of pure parsing or reckoning call
 * the library directly, while those that write a file and read it back set up a Phone first. The
 * price test also needs its constants defined beforehand, since the limits come from there.
 */
#include "records/shop/GachaLib.h"

#include <gtest/gtest.h>

#include "core/Phone.h"

TEST(GachaLib, ASpecialTicketHasAnIdAndANumber)
{
    // The text is the id and the number with a colon between them. Without a number the id is
    // dropped too, and a third part is ignored.
    struct {
        const char* text;
        uint32_t id;
        int num;
    } cases[] = {{"12:3", 12, 3}, {"12", 0, 0}, {"", 0, 0}, {"12:3:4", 12, 3}};
    for (const auto& one : cases) {
        _GachaData draw = GachaLib::setAllGachaData({{"1", Dictionary{{"ticket_detail", one.text}}}})[0];
        EXPECT_EQ(draw.sp_ticket_id, one.id) << one.text;
        EXPECT_EQ(draw.sp_ticket_num, one.num) << one.text;
    }
}

TEST(GachaLib, ATabShowsTheLaterStage)
{
    Phone phone;
    auto draw = [](int id, int slot, int stage) {
        return Dictionary{{"gacha_id", id}, {"slot_id", slot}, {"stage_id", stage}};
    };
    // The lower stage comes first, so draw 2 leads the list. Draws 1 and 2 share slot 2, where
    // stage 30 wins over 20. Draw 3 has slot 0 and gets no tab, but it is still found by its id.
    GachaLib::writeGachaData({{"1", draw(1, 2, 30)}, {"2", draw(2, 2, 20)}, {"3", draw(3, 0, 40)}});
    EXPECT_EQ(GachaLib::readAllGachaData()[0].gacha_id, 2u);
    auto slots = GachaLib::readAllGachaDataEachSlot();
    EXPECT_EQ(slots.size(), 1u);
    EXPECT_EQ(slots[2].gacha_id, 1u);
    EXPECT_EQ(GachaLib::readAllGachaDataEachGachaId().size(), 3u);
}

TEST(GachaLib, PointsPayForSeveralDraws)
{
    DefineLib::setData({{"DEF_GACHA_TYPE_GAME", 1},
                        {"DEF_GACHA_TYPE_REAL", 2},
                        {"DEF_GACHA_TYPE_EVENT", 3},
                        {"DEF_GACHA_NORMAL_MAX", 10},
                        {"DEF_GACHA_EVENT_MAX", 5}});
    // 250 points at 100 each pay for 2 draws, 50 still offer 1, and 5000 stop at the limit of 10,
    // or 5 for events. Type 2 stays at one draw, and so does a price of 0, by which nothing can be
    // divided.
    struct {
        int8_t type;
        int32_t price;
        int32_t points;
        int64_t num;
    } cases[] = {{1, 100, 250, 2},  {1, 100, 50, 1}, {1, 100, 5000, 10},  {3, 100, 5000, 5},
                 {2, 100, 5000, 1}, {1, 0, 5000, 1}, {1, 40000, 90000, 2}};
    for (const auto& one : cases) {
        _GachaData draw;
        draw.type = one.type;
        draw.price = {one.price};
        _UserStatus status;
        // Both balances get the same points, so a row need not say which one its type spends.
        status.sp = status.event = one.points;
        DrawOffer offer = GachaLib::getNumPrice(draw, status);
        EXPECT_EQ(offer.num, one.num);
        EXPECT_EQ(offer.price, one.price * one.num);
    }
}

TEST(GachaLib, FirstDrawsAreOpenUntilTheServerClosesThem)
{
    Phone phone;
    // Only a flag of 1 opens a draw: 10 is sent as 0, 5 is not sent, draw 8 has no flags and draw
    // 9 is unknown.
    GachaLib::writeGachaFirstData({{"7", Dictionary{{"1", "1"}, {"10", "0"}}}, {"8", Dictionary()}});
    GachaFirstFlags flags = GachaLib::readAllGachaFirstData();
    EXPECT_TRUE(GachaLib::isFirstLot(flags, 7, 1));
    EXPECT_FALSE(GachaLib::isFirstLot(flags, 7, 10));
    EXPECT_FALSE(GachaLib::isFirstLot(flags, 7, 5));
    EXPECT_FALSE(GachaLib::isFirstLot(flags, 8, 1));
    EXPECT_FALSE(GachaLib::isFirstLot(flags, 9, 1));
}

TEST(GachaLib, EachDrawListsItsCharactersInOrder)
{
    Phone phone;
    auto chara = [](int sort) { return Dictionary{{"chara_id", sort * 10}, {"sort_id", sort}}; };
    // Neither the keys nor the reply are in the order of sort_id. Draw 6 comes as an empty array
    // and still gets its entry.
    GachaLib::writeDetailData(
        {{"5", Dictionary{{"b", chara(2)}, {"a", chara(3)}, {"c", chara(1)}}}, {"6", Array()}});
    auto charas = GachaLib::readAllDetailData();
    ASSERT_EQ(charas.size(), 2u);
    ASSERT_EQ(charas[5].size(), 3u);
    EXPECT_EQ(charas[5][0].chara_id, 10u);
    EXPECT_EQ(charas[5][2].chara_id, 30u);
}

TEST(GachaLib, ResultsComeInTheOrderOfTheReply)
{
    auto result = [](int id) {
        return Dictionary{{"new_flg", 1}, {"user_chara", Dictionary{{"chara_id", id}}}};
    };
    std::vector<_GachaResultData> results =
        GachaLib::setAllResultData({{"2", result(20)}, {"1", result(10)}});
    ASSERT_EQ(results.size(), 2u);
    EXPECT_EQ(results[0].data.chara.chara_id, 20u);
    EXPECT_EQ(results[0].data.weapon.weapon_id, 0u);
    EXPECT_EQ(results[1].new_flg, 1);
}
