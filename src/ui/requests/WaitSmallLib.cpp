#include "ui/requests/WaitSmallLib.h"

#include "ui/animations/MotionAnim.h"

RefPtr<Node> WaitSmallLib::createWithConnect()
{
    auto animation = MotionLib::makeAnim("Wait/Loading/Small/Loading.sam");
    const float side = animation->width();
    auto spinner = Node::create();
    spinner->setContentSize({side, side});
    spinner->setAnchor(0.5f, 0.5f);
    animation->setPosition(side / 2, side / 2);
    animation->play("connect", true);
    spinner->addChild(std::move(animation));
    return spinner;
}
