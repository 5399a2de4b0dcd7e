/*
 * Builds the cells of the quest lists: an area from its banner, a stage as a window with name,
 * cost and reward. Both hang a frame below themselves through withFrame() and differ in the note
 * on it, the time or the attempts left. Heights count from the bottom, so what hangs from the top
 * is placed by subtracting.
 */
#include "ui/lists/QuestCells.h"

#include <algorithm>

#include "core/Time.h"
#include "ui/Column.h"
#include "ui/LayoutLib.h"
#include "ui/NumberLib.h"
#include "ui/Place.h"
#include "ui/thumbnails/RewardThum.h"

namespace {

// Hangs the frame below an entry, with a note at its right end.
RefPtr<Node> withFrame(RefPtr<Node> entry, float overlap, RefPtr<Node> note)
{
    constexpr float FromRight = 12, Edge = 6, LabelX = 8, FromTop = 3.5f;
    auto cell = Node::create();
    cell->setAnchor(0.5f, 0.5f);
    auto frame = Sprite::create("Quest/UnderFrame.png");
    // Without a note the frame hangs empty, with no label either.
    if (note) {
        auto label = Sprite::create("Quest/Label/However.png");
        const float y = frame->height() - label->height() - FromTop, middle = y + label->height() / 2;
        placeCorner(*frame, std::move(label), {LabelX, y});
        const float x = frame->width() - Edge - note->width() / 2;
        placeMiddle(*frame, std::move(note), {x, middle});
    }
    // What sticks out below the entry: a frame 40 high with an overlap of 7 leaves 33, so an entry
    // 100 high makes a cell of 133.
    const float top = frame->height() - overlap;
    cell->setContentSize({entry->width(), entry->height() + top});
    const Point corner{entry->width() - frame->width() - FromRight, 0};
    placeCorner(*cell, std::move(entry), {0, top});
    placeCorner(*cell, std::move(frame), corner);
    return cell;
}

RefPtr<Node> makeReward(const RewardData& reward, bool isTaken)
{
    auto thumbnail = RewardLib::makeRewardThum(reward);
    if (!thumbnail) return nullptr;
    const float middle = thumbnail->width() / 2;
    if (isTaken) {
        auto mark = Sprite::create("Quest/Label/Clear.png");
        const float y = thumbnail->height() - 4 - mark->height() / 2;
        placeMiddle(*thumbnail, std::move(mark), {middle, y});
    }
    auto count = NumberLib::makeThumCrossNum(reward.num);
    const float y = count->height() / 2 + 1;
    placeMiddle(*thumbnail, std::move(count), {middle, y});
    // Shrinks mark and count along with it, which were placed by the full size. Whoever places the
    // thumbnail needs drawnSize(), as makeStage() does.
    thumbnail->setScale(0.8f);
    return thumbnail;
}

}  // namespace

RefPtr<Node> QuestCells::makeTimeLeft(int64_t seconds)
{
    const auto time = Time::timeConvertArray(std::max<int64_t>(seconds, 0));
    const std::pair<int64_t, const char*> units[] = {
        {time.day, "Day"}, {time.hour, "Hour"}, {time.minute, "Minute"}};
    // Starts at the largest unit that is not 0 and shows at most two: 2 days, 3 hours and 15
    // minutes appear as days and hours, 45 seconds as 0 minutes alone.
    const size_t first = time.day ? 0 : time.hour ? 1 : 2;
    std::vector<RefPtr<Node>> parts;
    for (size_t unit = first; unit < std::min(first + 2, std::size(units)); ++unit) {
        parts.push_back(NumberLib::makeSmallNum(units[unit].first));
        parts.push_back(Sprite::create("Quest/Label/" + std::string(units[unit].second) + ".png"));
    }
    return sideBySide(parts);
}

RefPtr<Node> QuestCells::makeArea(RefPtr<Node> banner, int64_t secondsLeft)
{
    return withFrame(std::move(banner), 9, secondsLeft > 0 ? makeTimeLeft(secondsLeft) : nullptr);
}

RefPtr<Node> QuestCells::makeStageWindow()
{
    auto window = LayoutLib::makeWindow(LayoutLib::Window::CreamFrame, LayoutLib::CreamFrameLong);
    placeMiddle(*window, Sprite::create("Quest/Icon/Papers.png"), {2, window->height() / 2 + 2});
    return window;
}

RefPtr<Node> QuestCells::makeStage(RefPtr<Node> name, const Stage& stage)
{
    auto window = makeStageWindow();
    // With a price the stage gets a lock, and the price takes the place of the act cost.
    if (stage.price)
        placeMiddle(*window, Sprite::create("All/Icon/Lock.png"), {12, window->height() / 2 - 4});
    auto cost =
        stage.price
            ? sideBySide({Sprite::create("Event/Tower/Label/OpenCondition.png"), stage.price}, 6)
            : sideBySide({Sprite::create("Quest/Stage/ActLabel.png"), NumberLib::makeSmallNum(stage.act)}, 6);
    const float x = 0.12f * window->width(), y = window->height() - 6 - cost->height();
    placeCorner(*window, std::move(cost), {x, y});
    // Stacked downwards: in a window 100 high, a cost 20 high stands at 74 and a name 24 high at
    // 50.
    const float nameY = y - name->height();
    placeCorner(*window, std::move(name), {x, nameY});
    if (auto reward = stage.firstClear ? makeReward(*stage.firstClear, stage.clears > 0) : nullptr) {
        const float middle = window->width() - reward->drawnSize().width / 2;
        placeMiddle(*window, std::move(reward), {middle, window->height() / 2 + 3.5f});
    }

    RefPtr<Node> times = NumberLib::makeSmallSign(NumberLib::Sign::Infinity);
    // Without a limit above 0 the sign for infinity stays. With a limit of 3, one clear leaves 2,
    // and four clears leave 0, not -1.
    if (stage.limit > 0) times = NumberLib::makeSmallNum(std::max(0, stage.limit - stage.clears));
    return withFrame(std::move(window), 7,
                     sideBySide({std::move(times), Sprite::create("Quest/Label/Num.png"),
                                 Sprite::create("Quest/Label/Challenge.png")}));
}
