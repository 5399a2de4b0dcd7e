/*
 * Builds a badge with the count on its picture; a count of 0 or less gives an empty node, not
 * null, so that a button can add it all the same. Only the picture hops, which leaves the badge's
 * own position to the button.
 */
#include "ui/NoticeIconLib.h"

#include <algorithm>

#include "engine/nodes/Action.h"
#include "ui/NumberLib.h"

namespace {

RefPtr<Action> hop(float height)
{
    return Actions::sequence({Actions::easeOut(Actions::moveBy(0.1f, {0, height}), 2),
                              Actions::easeIn(Actions::moveBy(0.1f, {0, -height}), 2)});
}

}  // namespace

RefPtr<Node> NoticeIconLib::create(int64_t count, Look look, bool bounces)
{
    auto badge = Node::create();
    if (count <= 0) return badge;
    auto picture =
        Sprite::create(look == Look::Green ? "All/Icon/UnreadGreen.png" : "All/Icon/UnreadPink.png");
    badge->setContentSize(picture->contentSize());
    badge->setAnchor(0.5f, 0.5f);
    constexpr float Scale = 0.9f;
    // 1000 and more show as 999.
    auto number = NumberLib::makeSmallNum(std::min<int64_t>(count, 999), NumberLib::Ink::White);
    number->setScale(Scale);
    number->setPosition(picture->contentSize().middle() * Scale + Point{1, 1});
    picture->addChild(std::move(number));
    picture->setPosition(badge->contentSize().middle());
    // Two hops of 0.2 seconds and the pause make a round of 5 seconds.
    if (bounces) picture->run(Actions::forever(Actions::sequence({hop(4), hop(1), Actions::delay(4.6f)})));
    badge->addChild(std::move(picture));
    return badge;
}
