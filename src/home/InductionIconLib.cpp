/*
 * Wraps a motion in a node of the same size, anchored at its middle, so that it can be placed like
 * a picture.
 */
#include "home/InductionIconLib.h"

#include "ui/animations/MotionAnim.h"

RefPtr<Node> InductionIconLib::create(Kind kind)
{
    // Anything other than LimitBreak gets the awakening motion.
    auto animation = MotionLib::makeAnim(kind == Kind::LimitBreak ? MotionLib::Motion::LimitOverInduction
                                                                  : MotionLib::Motion::AwakingInduction);
    auto icon = Node::create();
    icon->setContentSize(animation->contentSize());
    icon->setAnchor(0.5f, 0.5f);
    icon->addChild(std::move(animation))->setPosition(icon->contentSize().middle());
    return icon;
}
