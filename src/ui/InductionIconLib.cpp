/*
 * Wraps one of two animations, already playing, in a node of the same content size that stands by
 * its centre, so that a screen can place it like a picture.
 */
#include "ui/InductionIconLib.h"

#include "engine/Animation.h"
#include "engine/Director.h"

RefPtr<Node> InductionIconLib::create(Kind kind)
{
    auto animation = Animation::create(kind == Kind::LimitBreak ? "Mypage/LimitOverIcon/LimitOverIcon.sam"
                                                                : "Mypage/AwakeningIcon/AwakeningIcon.sam");
    animation->setScale(1 / Director::get().contentScale());
    animation->setAnchor(1, 1);
    animation->play("start", true);

    auto icon = Node::create();
    icon->setContentSize(animation->contentSize());
    icon->setAnchor(0.5f, 0.5f);
    icon->addChild(std::move(animation))->setPosition(icon->contentSize().middle());
    return icon;
}
