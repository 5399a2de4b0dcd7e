/*
 * Draws the tower's rows and frames: a block of floors, a line of a ranking, and the player's
 * standing in a short and a long form. Most of it is made of strips, each with a label at the left
 * and a value at the right. What differs between floors and stones is held in two Score tables, so
 * the same code draws either. The functions only lay out the records passed to them and store
 * nothing.
 */
#include "event/tower/TowerFrames.h"

#include "core/AssetPath.h"
#include "core/DefineLib.h"
#include "ui/Banner.h"
#include "ui/Column.h"
#include "ui/lists/PlayerRow.h"
#include "ui/lists/QuestCells.h"
#include "ui/NumberLib.h"
#include "ui/Place.h"
#include "ui/thumbnails/CharaThum.h"

namespace {

using LayoutLib::Window;

// What the rankings count.
struct Score {
    const char* label;
    // Pointers to members let makeScore() read either ranking from the same record:
    // standing.*score.points is floor with Floors and total_gacha_point with Stones.
    int32_t UserEventTower::*points;
    int32_t UserEventTower::*place;
    int32_t UserEventTower::*toNext;
};
constexpr Score Floors{"Event/Tower/Label/ReachingFloor.png", &UserEventTower::floor,
                       &UserEventTower::floor_rank, &UserEventTower::floor_to_next};
constexpr Score Stones{"Event/Tower/Label/TotalStone.png", &UserEventTower::total_gacha_point,
                       &UserEventTower::gacha_point_rank, &UserEventTower::gacha_point_to_next};

const Score& scoreOf(int8_t kind)
{
    // Any kind other than 1 counts as stones, so callers have to pass 1 for floors.
    return kind == 1 ? Floors : Stones;
}

// A label at the left end of a strip and what it names at the right one.
RefPtr<Node> makeStrip(float width, const char* label, RefPtr<Node> value)
{
    constexpr float Height = 21, Edge = 5;
    auto strip = LayoutLib::makeWindow(Window::Brown, Size{width, Height});
    auto name = Sprite::create(label);
    // Both centres are worked out while name and value are still held here. In a strip 280 wide a
    // value 40 wide is centred at 255, which leaves 5 free at its right.
    const float left = Edge + name->width() / 2, right = width - Edge - value->width() / 2;
    placeMiddle(*strip, std::move(name), {left, Height / 2});
    placeMiddle(*strip, std::move(value), {right, Height / 2});
    return strip;
}

RefPtr<Node> makePlace(int32_t place)
{
    // A place of 0 or less means that the player has none yet, which is shown as a picture and not
    // as a number.
    if (place > 0) return NumberLib::makeSmallNum(place);
    return Sprite::create("Event/Tower/Label/NoneRank.png");
}

// The points, and the place that they have brought.
RefPtr<Node> makeScore(const UserEventTower& standing, const Score& score, float width, bool isRanked)
{
    constexpr float Gap = 10;
    auto points = NumberLib::makeSmallNum(standing.*score.points);
    if (!isRanked) return makeStrip(width, score.label, std::move(points));
    // Two halves and the gap fill the full width again: 280 gives 135 + 10 + 135. Frames with and
    // without a place therefore line up.
    const float half = (width - Gap) / 2;
    return sideBySide({makeStrip(half, score.label, std::move(points)),
                       makeStrip(half, "Event/Tower/Label/Ranking.png", makePlace(standing.*score.place))},
                      Gap);
}

RefPtr<Node> onWood(Size size, const std::vector<Block>& lines)
{
    auto wood = LayoutLib::makeWindow(Window::Wood, size);
    placeMiddle(*wood, makeColumn(lines, 6), wood->contentSize().middle());
    return wood;
}

RefPtr<Node> makeFloor(int32_t floor)
{
    auto number = NumberLib::makeBigNum(floor, false);
    number->setScale(0.8f);
    return number;
}

// Floors that are not numbered have a picture for a name.
RefPtr<Node> makeName(const EventTowerStage& block)
{
    if (EventTowerLib::checkFloorFlgInfinite(block.floor_flg))
        return Banner::create(
            assetPath(define().DEF_IMG_EVENT_TOWER_STAGE_PATH, block.event_id, block.stage_id), Banner::Name);
    // A block from 1 to 5 reads as 1, the from-to sign, 5 and the floor sign. Blocks below the
    // ground get one more picture in front.
    std::vector<RefPtr<Node>> parts{makeFloor(block.floor_min), Sprite::create("Event/Tower/FromTo.png"),
                                    makeFloor(block.floor_max), Sprite::create("Event/Tower/Floor.png")};
    if (EventTowerLib::checkFloorFlgUnder(block.floor_flg))
        parts.insert(parts.begin(), Sprite::create("Event/Tower/Under.png"));
    return sideBySide(parts, 1);
}

}  // namespace

RefPtr<Node> EventTowerLib::getOpenCond(int8_t kind, int32_t amount, int32_t lomix)
{
    constexpr const char* Icons[] = {"All/Icon/Gold.png", "All/Icon/Glory.png", "All/Icon/Event.png"};
    // Kinds 1 to 3 pick an icon at kind - 1, so 2 shows Glory. Every other kind is shown as Lomix,
    // which also keeps the index inside the array.
    const bool isLomix = kind < 1 || kind > 3;
    return sideBySide(
        {Sprite::create(isLomix ? "All/Icon/Lomix.png" : Icons[kind - 1]),
         NumberLib::makeSmallSign(NumberLib::Sign::Cross, NumberLib::Ink::White),
         NumberLib::makeSmallNum(isLomix && lomix > 0 ? lomix : amount, NumberLib::Ink::White)});
}

RefPtr<Node> EventTowerLib::makeStageListLayer(const EventTowerStage& block, int32_t clears)
{
    QuestCells::Stage stage{block.act, block.clear_cnt, clears, RewardLib::firstClear(block)};
    // Only a locked block is given a price.
    if (block.lock_flg)
        stage.price = getOpenCond(block.release_item_kind, block.release_item_detail, block.release_lomix);
    return QuestCells::makeStage(makeName(block), stage);
}

RefPtr<Node> EventTowerLib::makeRankingListLayer(const EventTowerRanking& row, int8_t kind)
{
    constexpr Pixels Half{175, 29};
    auto window = LayoutLib::makeWindow(Window::CreamFrame, Pixels{500, 110});
    const float middle = window->height() / 2 + 2;
    auto face = CharaLib::makeThum(
        {static_cast<uint32_t>(row.chara_id), row.tribe_id, row.attr_id, row.rare_id, row.chara_lv});
    const float size = face->width();
    // The face sticks out 8 beyond the window's left edge, so it ends at size - 8. The lines begin
    // at size - 2, which leaves a gap of 6.
    placeMiddle(*window, std::move(face), {size / 2 - 8, middle});

    auto player =
        sideBySide({makeStrip(Half.points().width, "All/Label/Rank.png", NumberLib::makeSmallNum(row.lv)),
                    makePlayerLine(makeText(row.name, 10, Black), Half)},
                   6);
    // The strip with the points takes its width from the player's line above it, so both end at
    // the same place.
    const float width = player->width(), left = size - 2;
    auto lines = makeColumn(
        {{std::move(player)}, {makeStrip(width, scoreOf(kind).label, NumberLib::makeSmallNum(row.point))}},
        4);
    placeMiddle(*window, std::move(lines), {left + width / 2, middle});
    return withPlace(row.rank, std::move(window));
}

RefPtr<Node> EventTowerLib::makeNowEventStatusFrame(const UserEventTower& standing, int8_t kind)
{
    constexpr float Width = 280;
    const Score& score = scoreOf(kind);
    // This form is for a single ranking and shows the place in any case, along with the points
    // still needed for the next one.
    return onWood({310, 72}, {{makeStrip(Width, "Event/Tower/Label/NextRankAt.png",
                                         NumberLib::makeSmallNum(standing.*score.toNext))},
                              {makeScore(standing, score, Width, true)}});
}

RefPtr<Node> EventTowerLib::makeNowEventStatusFrame(const UserEventTower& standing, int8_t ranking_flg,
                                                    RefPtr<Node> buttons)
{
    constexpr float Width = 280;
    // Both scores are shown whatever the flag says, and its bits only decide which of them gets a
    // place. A flag of 2 shows the floors alone in a full strip and the stones with their place.
    return onWood({315, 115}, {{std::move(buttons)},
                               {makeScore(standing, Floors, Width, ranking_flg & 1)},
                               {makeScore(standing, Stones, Width, ranking_flg & 2)}});
}
