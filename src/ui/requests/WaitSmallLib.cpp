/*
 * Wraps a looping section of one animation in a square node that is anchored at its middle, so
 * callers can place it by its centre.
 */
#include "ui/requests/WaitSmallLib.h"

#include "ui/animations/MotionAnim.h"

namespace {

RefPtr<Node> create(const char* section)
{
    auto animation = MotionLib::makeAnim("Wait/Loading/Small/Loading.sam");
    const float side = animation->width();
    auto spinner = Node::create();
    // The width serves for both sides, and the animation sits at half of it.
    spinner->setContentSize({side, side});
    spinner->setAnchor(0.5f, 0.5f);
    animation->setPosition(side / 2, side / 2);
    animation->play(section, true);
    spinner->addChild(std::move(animation));
    return spinner;
}

}  // namespace

RefPtr<Node> WaitSmallLib::createWithConnect()
{
    return create("connect");
}

RefPtr<Node> WaitSmallLib::createWithLoad()
{
    return create("load");
}
