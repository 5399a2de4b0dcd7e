/*
 * Builds the window of a won battle from the top down, where top is the height at which the next
 * part begins. The first brown panel shows the time that passed and, below it, three rows that
 * each pair a count with the time added for it. Under that stand the final time and the rank side
 * by side. All times run through makeTime, which differs only in the digits and colons that it is
 * given.
 */
#include "ui/results/BattleResultValueWindowLib.h"

#include "core/DefineLib.h"
#include "records/battle/BattleOutcome.h"
#include "ui/Column.h"
#include "ui/LayoutLib.h"
#include "ui/NumberLib.h"
#include "ui/Place.h"

namespace {

// At least two digits each.
template <class MakeNumber>
RefPtr<Node> makeTime(std::initializer_list<int> fields, MakeNumber makeNumber, const std::string& colon)
{
    std::vector<RefPtr<Node>> parts;
    for (int field : fields) {
        // A colon goes before each field but the first, so none is left over at the end.
        if (!parts.empty()) parts.push_back(Sprite::create(colon));
        // A single digit gets a zero in front: 1, 5 and 42 become 01:05:42.
        if (field <= 9) parts.push_back(makeNumber(0));
        parts.push_back(makeNumber(field));
    }
    return sideBySide(parts, 0);
}

}  // namespace

namespace BattleResultValueWindowLib {

RefPtr<Node> create(const _BattleResultData& result)
{
    constexpr float Margin = 8, RowStep = 35, CountX = 150;
    constexpr Pixels Times{552, 284}, Score{330, 68}, Rank{214, 214};
    const auto picture = [](const char* name) { return Sprite::create(std::string("Battle/Value/") + name); };
    auto window = Sprite::create("Popup/BG/MediumNormal.png");
    const float middle = window->width() / 2;
    auto head = Sprite::create("All/Result/Head.png");
    float top = window->height() - 12 - head->height();
    placeCorner(*window, std::move(head), {-4, top});
    auto light = picture("Particle.png");
    top -= light->height() + 2;
    placeCorner(*window, std::move(light), {14, top});

    auto times = LayoutLib::makeWindow(LayoutLib::Window::Brown, Times);
    float y = times->height() - RowStep / 2;
    // Takes the left edge of a part and centres it on the current row. It holds y by reference, so
    // lowering y moves all that is placed afterwards.
    const auto place = [&](RefPtr<Node> part, float x) {
        part->centreOn({x + part->drawnSize().width / 2, y});
        times->addChild(std::move(part));
    };
    auto clear = picture("ClearTime.png");
    // Measured before the label is moved away in the next call.
    const float beside = Margin + clear->width() + 16;
    place(std::move(clear), Margin);
    // The elapsed time comes from the elp_ fields. The score further down uses minute, second and
    // milli of the same result.
    place(createBigTimeLayer(result.elp_minute, result.elp_second, result.elp_milli), beside);
    const struct {
        const char *label, *unit;
        int count;
        int minute, second, milli;
    } Rows[] = {
        {"Exists.png", "Number.png", result.exist_cnt, result.down_minute, result.down_second,
         result.down_milli},
        {"RangeDamage.png", "Count.png", result.range_dmg_cnt, result.dmg_minute, result.dmg_second,
         result.dmg_milli},
        {"Continue.png", "Count.png", result.cont_cnt, result.cont_minute, result.cont_second,
         result.cont_milli},
    };
    for (const auto& row : Rows) {
        // Steps down first, because the row above is already taken by the elapsed time.
        y -= RowStep;
        place(picture(row.label), Margin);
        auto count = sideBySide({NumberLib::makeBigNum(row.count, false), picture(row.unit)});
        // Counts end at CountX whatever their number of digits, and the added times begin Margin
        // to the right of it, at 158. The width must be read before the move.
        const float x = CountX - count->width();
        place(std::move(count), x);
        place(sideBySide({Sprite::create("All/Number/SmallWhitePlus.png"),
                          createSmallTimeLayer(row.minute, row.second, row.milli)}),
              CountX + Margin);
    }
    // Kept for the lines below, as times is moved into the window next.
    const Size size = times->contentSize();
    placeMiddle(*window, std::move(times), {middle, top - 4 - size.height / 2});
    // The panel hung 4 below top, so taking off its height and 8 leaves 4 free beneath it as well.
    top -= size.height + Margin;

    auto score = LayoutLib::makeWindow(LayoutLib::Window::Brown, Score);
    auto rank = LayoutLib::makeWindow(LayoutLib::Window::Brown, Rank);
    const float left = middle - size.width / 2;
    placeMiddle(*score, createBigTimeLayer(result), score->contentSize().middle());
    placeMiddle(*rank, makeRankIcon(result.rank), rank->contentSize().middle());
    auto label = picture("Score.png");
    // Score and rank share this middle. The label stands 4 above the score panel, which fits
    // beside the higher rank panel.
    const float rankMiddle = top - rank->height() / 2;
    label->centreOn({left + label->width() / 2, rankMiddle + score->height() / 2 + 4 + label->height() / 2});
    window->addChild(std::move(label));
    // Both widths are needed after score has been moved, so they are read first.
    const float scoreWidth = score->width(), rankWidth = rank->width();
    placeMiddle(*window, std::move(score), {left + scoreWidth / 2, rankMiddle});
    placeMiddle(*window, std::move(rank), {left + scoreWidth + 4 + rankWidth / 2, rankMiddle});
    return window;
}

// A rank that matches none of S, A and B shows as C. The values come from define() at run time,
// hence the chain of comparisons.
RefPtr<Sprite> makeRankIcon(int rank)
{
    const _Define& d = define();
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
