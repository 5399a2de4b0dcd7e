/*
 * Builds the pictures for a battle's result: a rank letter, and a time in big or small digits.
 * Both sizes go through makeTime, which gets the way to draw a number as a function.
 */
#include "ui/BattleResultValueWindowLib.h"

#include "core/DefineLib.h"
#include "ui/Column.h"
#include "ui/NumberLib.h"

namespace {

// At least two digits each.
template <class MakeNumber>
RefPtr<Node> makeTime(std::initializer_list<int> fields, MakeNumber makeNumber, const std::string& colon)
{
    std::vector<RefPtr<Node>> parts;
    for (int field : fields) {
        // parts is empty only before the first field, so colons stand between fields: 3, 42 and 7
        // become 03:42:07.
        if (!parts.empty()) parts.push_back(Sprite::create(colon));
        // The leading zero is a picture of its own; 0 itself gives 00, and a field of three digits
        // stays whole.
        if (field <= 9) parts.push_back(makeNumber(0));
        parts.push_back(makeNumber(field));
    }
    return sideBySide(parts, 0);
}

}  // namespace

namespace BattleResultValueWindowLib {

RefPtr<Sprite> makeRankIcon(int rank)
{
    const _Define& d = define();
    // Any rank that is not S, A or B gets the C icon.
    const char letter = rank == d.DEF_BATTLE_RESULT_RANK_S   ? 'S'
                        : rank == d.DEF_BATTLE_RESULT_RANK_A ? 'A'
                        : rank == d.DEF_BATTLE_RESULT_RANK_B ? 'B'
                                                             : 'C';
    return Sprite::create(std::string("Battle/Value/Rank") + letter + ".png");
}

RefPtr<Node> createBigTimeLayer(int minute, int second, int milli)
{
    const auto makeNumber = [](int value) { return NumberLib::makeBigNum(value, false); };
    return makeTime({minute, second, milli}, makeNumber, "All/Number/BigColonBrown.png");
}

RefPtr<Node> createSmallTimeLayer(int minute, int second, int milli)
{
    const auto makeNumber = [](int value) { return NumberLib::makeSmallNum(value, NumberLib::Ink::White); };
    return makeTime({minute, second, milli}, makeNumber, "All/Number/SmallColonWhite.png");
}

}  // namespace BattleResultValueWindowLib
