/*
 * Builds the small pieces that the raid's screens share: point counts, the window around them, and
 * a boss's life as numbers and as a bar. Each function makes new nodes from the values it is given
 * and keeps no state, so a changed value needs a new node.
 */
#include "event/raid/RaidFrames.h"

#include "core/Base.h"
#include "engine/nodes/ProgressBar.h"
#include "ui/Column.h"
#include "ui/LayoutLib.h"
#include "ui/NumberLib.h"
#include "ui/Place.h"

using NumberLib::Ink;

// Serves both as the content of makePointWindow() and as the price on an offer of battle time.
RefPtr<Node> EventRaidLib::makePoints(int32_t points)
{
    return sideBySide({Sprite::create("All/Icon/AssistHeart.png"),
                       NumberLib::makeSmallSign(NumberLib::Sign::Cross, Ink::White),
                       NumberLib::makeSmallNum(points, Ink::White)},
                      3);
}

RefPtr<Node> EventRaidLib::makePointWindow(int32_t points)
{
    auto window = LayoutLib::makeWindow(LayoutLib::Window::Gray, Pixels{560, 46});
    placeMiddle(*window,
                sideBySide({Sprite::create("Event/Raid/Label/AssistHeartNum.png"), makePoints(points)}, 8),
                window->contentSize().middle());
    return window;
}

RefPtr<Node> EventRaidLib::makeLife(int32_t hp, int32_t hp_max)
{
    return sideBySide({Sprite::create("All/Label/Hp2.png"), NumberLib::makeSmallNum(hp),
                       NumberLib::makeSmallSign(NumberLib::Sign::Slash), NumberLib::makeSmallNum(hp_max)},
                      2);
}

RefPtr<Node> EventRaidLib::makeLifeBar(int32_t hp, int32_t hp_max)
{
    auto frame = Sprite::create("Event/Raid/BarFrame.png");
    auto bar = ProgressBar::create("Event/Raid/BarPink.png");
    // The ratio becomes a percentage for the bar: 0.25 fills it to 25.
    bar->setPercent(100 * Base::getBarRatio(static_cast<float>(hp), static_cast<float>(hp_max)));
    placeMiddle(*frame, std::move(bar), frame->contentSize().middle());
    return frame;
}
