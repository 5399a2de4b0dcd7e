/*
 * Checks which draw buttons are offered, at what price and whether they are on, without a server
 * or a screen. Each case feeds a draw and the player's tickets or points to the rules and compares
 * the resulting buttons, written as a short text, with the expected one. The rules depend on
 * definitions shared by the whole program, which the fixture sets before each test and clears
 * afterwards.
 */
#include "gacha/DrawRules.h"

#include <gtest/gtest.h>

#include "core/DefineLib.h"

namespace {

constexpr int8_t Silver = 3, Gold = 4, Special = 6;

class DrawRulesTest : public testing::Test {
protected:
    DrawRulesTest()
    {
        // A gold ticket pays alone, silver ones are taken five at a time, and no draw for points
        // goes beyond ten.
        DefineLib::setData({{"DEF_GACHA_TYPE_GAME", 1},
                            {"DEF_GACHA_TYPE_REAL", 2},
                            {"DEF_GACHA_TYPE_EVENT", 3},
                            {"DEF_GACHA_NORMAL_MAX", 10},
                            {"DEF_GACHA_EVENT_MAX", 10},
                            {"DEF_GACHA_TICKET_USE_GOLD", 1},
                            {"DEF_GACHA_TICKET_USE_SILVER", 5},
                            {"DEF_GACHA_NUM_FLG_TEN_TIMES", 3},
                            {"DEF_GACHA_LOTTERY_LIMIT_SP_TICKET", 1},
                            {"DEF_GACHA_LOTTERY_LIMIT_LOMIX", 2},
                            {"DEF_ITEM_ID_SILVER_GACHA", Silver},
                            {"DEF_ITEM_ID_GOLD_GACHA", Gold},
                            {"DEF_ITEM_KIND_SP_GACHA", Special}});
    }
    // The definitions are global and would otherwise still be there for tests that run later.
    ~DrawRulesTest() override { DefineLib::setData({}); }

    // Each button with what it asks for: "1x300" for a size and its price, "t3x5" for a ticket and how many,
    // "URx3000" for the ten with one of the highest rarity; in brackets when it is off. Rows are parted by
    // "/".
    static std::string describe(const std::vector<std::vector<DrawButton>>& rows)
    {
        std::string text;
        for (const auto& row : rows) {
            text += text.empty() ? "" : " /";
            for (const DrawButton& button : row) {
                const DrawOrder& order = button.order;
                // The order matters: a confirmed ten is named first, then a ticket, and only a
                // button with neither shows its size.
                std::string one = order.isConfirmed ? "UR"
                                  : order.ticket_id ? "t" + std::to_string(order.ticket_id)
                                                    : std::to_string(order.num_flg);
                one += "x" + std::to_string(button.price);
                text += (text.empty() ? "" : " ") + (button.isOn ? one : "(" + one + ")");
            }
        }
        return text;
    }
};

}  // namespace

// The tickets are given as gold, then silver. Four silver are too few, so currency is asked for;
// with 9 and 5 silver goes before gold. Limit 2 ignores these tickets, and limit 1 takes only the
// special one. An open confirmed ten replaces the plain ten, while a closed one is shown off
// beside it.
TEST_F(DrawRulesTest, TicketsComeBeforeCurrencyWhereTheDrawTakesThem)
{
    const struct {
        int8_t limit;
        DrawTickets tickets;
        bool isConfirmed, isOpen;
        const char* buttons;
    } Cases[] = {
        {0, {0, 4}, false, false, "1x300 2x1500 3x3000"},
        {0, {1, 4}, false, false, "t4x1"},
        {0, {9, 5}, false, false, "t3x5"},
        {2, {9, 9}, false, false, "1x300 2x1500 3x3000"},
        {1, {9, 9}, true, true, "t6x2"},
        {0, {0, 0}, true, true, "URx3000 / 1x300 2x1500"},
        {0, {0, 0}, true, false, "(URx3000) / 1x300 2x1500 3x3000"},
        {0, {1, 0}, true, true, "URx3000 / t4x1"},
        {2, {1, 0}, true, true, "URx3000 / 1x300 2x1500"},
    };
    for (const auto& [limit, tickets, isConfirmed, isOpen, buttons] : Cases) {
        const _GachaData draw{.gacha_id = 7,
                              .type = 2,
                              .num = {1, 5, 10},
                              .price = {300, 1500, 3000},
                              .confirmed_flg = isConfirmed,
                              .lottery_limit = limit,
                              .sp_ticket_id = 12,
                              .sp_ticket_num = 2};
        // The map says for draw 7 whether its size 3, the ten, is open.
        EXPECT_EQ(describe(DrawRules::premium(draw, {{7, {{3, isOpen}}}}, tickets)), buttons);
    }
}

// The larger button asks for at least two and at most ten: 720 points give 700, and 5000 give
// 1000. With 150 it is off for type 1 but on for type 3, although it shows 200.
TEST_F(DrawRulesTest, PointsPayForOneOrAsManyAsTheyCan)
{
    const struct {
        int8_t type;
        int32_t points;
        const char* buttons;
    } Cases[] = {
        {1, 99, "(1x100) (4x200)"}, {1, 150, "1x100 (4x200)"},  {1, 500, "1x100 4x500"},
        {1, 5000, "1x100 4x1000"},  {3, 99, "(1x100) (4x200)"}, {3, 150, "1x100 4x200"},
        {3, 720, "1x100 4x700"},
    };
    for (const auto& [type, points, buttons] : Cases) {
        const _GachaData draw{.type = type, .num = {1, 5, 10}, .price = {100, 500, 1000}};
        // Only the points that belong to the type are filled in, so paying from the wrong ones
        // would turn the buttons off.
        const _UserStatus status{.sp = type == 1 ? points : 0, .event = type == 3 ? points : 0};
        EXPECT_EQ(describe({DrawRules::forPoints(draw, status)}), buttons) << int(type) << " " << points;
    }
    // 2500 at 300 each pay for 8 of 10, which leaves 2 free. A price of zero gives no free draws
    // and must not be divided by.
    EXPECT_EQ(DrawRules::freeDraws(10, 2500, 300), 2);
    EXPECT_EQ(DrawRules::freeDraws(10, 3000, 300), 0);
    EXPECT_EQ(DrawRules::freeDraws(10, 3000, 0), 0);
}
