#include "event/extra/ExtraFrames.h"

#include "core/DefineLib.h"
#include "engine/data/Fill.h"
#include "event/EventTopScene.h"
#include "ui/LayoutLib.h"
#include "ui/Place.h"
#include "ui/thumbnails/RewardThum.h"

namespace {

constexpr Color Ink{80, 67, 48};
using LayoutLib::Window;

// "" for what has no name here.
std::string describe(const _EventExtraPointData& reward)
{
    const _Define& d = define();
    if (reward.kind <= d.DEF_REWARD_KIND_ITEM) return fill("｢%s｣✕%d", reward.name, reward.num);
    if (reward.kind == d.DEF_REWARD_KIND_GOLD) return fill("%d✕%s", reward.num, d.DEF_NAME_POINT_GOLD);
    if (reward.kind == d.DEF_REWARD_KIND_LOMIX) return fill("%d✕%s", reward.num, d.DEF_NAME_POINT_LOMIX);
    if (reward.kind == d.DEF_REWARD_KIND_GLORY) return fill("｢%s｣✕%d", d.DEF_NAME_POINT_GLORY, reward.num);
    if (reward.kind == d.DEF_REWARD_KIND_FATE) return fill("｢%s｣✕%d", d.DEF_NAME_POINT_FATE, reward.num);
    return "";
}

RefPtr<Node> makeNextReward(const _EventExtraPointData& reward, int32_t total_point)
{
    auto window = LayoutLib::makeWindow(Window::Brown, Pixels{560, 108});
    const Point middle = window->contentSize().middle();
    if (reward.point <= 0) {
        placeMiddle(*window, makeText("討伐結束", 20, Ink), middle);
        return window;
    }
    float left = 14;
    if (auto picture = RewardLib::makeRewardThum(reward)) {
        picture->setScale(0.8f);
        const float half = picture->drawnSize().width / 2;
        placeMiddle(*window, std::move(picture), {left + half, middle.y});
        left += 2 * half;
    }
    auto lines = makeColumn({{fill("%dpt達成報酬", reward.point), 11, Ink},
                             {describe(reward), 13, Ink},
                             {fill("尚餘%dpt即可獲得！", reward.point - total_point), 11, Red}},
                            3);
    placeMiddle(*window, std::move(lines), {(left + window->width()) / 2, middle.y});
    return window;
}

}  // namespace

RefPtr<Node> EventExtraLib::makePointWindow(int32_t total_point,
                                            const std::vector<_EventExtraPointData>& rewards)
{
    auto window = LayoutLib::makeWindow(Window::Wood, Pixels{630, 250});
    auto points = LayoutLib::makeWindow(Window::BrownWhite, Pixels{420, 60});
    placeMiddle(*points,
                sideBySide({makeText("討伐點數", 14, Ink), makeText(fill("%dpt", total_point), 20, Ink)}, 16),
                points->contentSize().middle());
    placeMiddle(*window,
                makeColumn({{std::move(points)},
                            {Sprite::create("All/Line/SwordLine1.png")},
                            {makeNextReward(getNextPointData(rewards, total_point), total_point)}},
                           4),
                window->contentSize().middle());
    return window;
}

RefPtr<Node> EventExtraLib::makeStatusFrame()
{
    auto window = LayoutLib::makeWindow(Window::BrownWhite, Pixels{360, 70});
    const std::string points = fill("討伐點數:%dpt", readUserEventExtraData().total_point);
    const std::string until =
        EventTopScene::timeText("活動截止:%d年%d月%d日%02d點%02d分", EventLib::readData().end_time);
    std::vector<Block> lines{{points, 10, Ink}};
    if (!until.empty()) lines.emplace_back(until, 9, Ink);
    placeMiddle(*window, makeColumn(lines, 3, Align::Left), window->contentSize().middle());
    return window;
}
