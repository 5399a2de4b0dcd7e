/*
 * Wraps a looping animation in a square node anchored at its middle, so that a caller can place it
 * without regard to the scale inside.
 */
#include "ui/WaitSmallLib.h"

#include "engine/Animation.h"
#include "engine/Director.h"

RefPtr<Node> WaitSmallLib::createWithConnect()
{
    auto animation = Animation::create("Wait/Loading/Small/Loading.sam");
    const float side = animation->width();
    auto spinner = Node::create();
    spinner->setContentSize({side, side});
    spinner->setAnchor(0.5f, 0.5f);
    // At a content scale of 2 the animation shrinks to half.
    animation->setScale(1 / Director::get().contentScale());
    animation->setAnchor(1, 1);
    animation->setPosition(side / 2, side / 2);
    animation->play("connect", true);
    spinner->addChild(std::move(animation));
    return spinner;
}
