/*
 * Puts a looping sign on the page, centred across its width at height y and hidden until someone
 * makes it visible.
 */
#include "ui/TapSign.h"

#include "ui/animations/MotionAnim.h"
#include "ui/Place.h"

Animation* addTapSign(Node& page, float y)
{
    constexpr int Front = 100;
    auto sign = MotionLib::makeAnim("Battle/Rush/RushSign/RushSign.sam");
    sign->play("next", true);
    sign->setVisible(false);
    sign->setZ(Front);
    return placeMiddle(page, std::move(sign), {page.width() / 2, y});
}
