/*
 * Builds a keeper's scene in a screen: the room hangs from the upper edge, the floor covers it up
 * to the ground, and the border lies over the seam. The figure and the speech bubble stand on
 * opposite sides and are placed by the ground and the top.
 */
#include "ui/Keeper.h"

#include <algorithm>

#include "ui/animations/MotionAnim.h"
#include "ui/Place.h"
#include "ui/Text.h"

void addKeeper(Layer& screen, const Keeper& keeper)
{
    auto room = Sprite::create(keeper.room);
    room->setAnchor(0.5f, 1);
    room->setPosition(screen.width() / 2, screen.height());
    screen.addChild(std::move(room));
    auto border = Sprite::create("Weapon/Connection.png");
    auto floor = Sprite::create("All/BG/Red.png");
    floor->setPiece({0, 0, screen.width(), keeper.ground});
    placeCorner(screen, std::move(floor), {0, 0})->setZ(1);
    placeMiddle(screen, std::move(border), {screen.width() / 2, keeper.ground})->setZ(2);

    // As large as the bubble beside the face and the height of the room allow. The animation shows the figure
    // a little off its middle.
    constexpr float Side = 14, BesideBubble = 0.58f, OffMiddle = 31;
    constexpr Size Figure{262, 342};
    const float top = keeper.top - 4;
    // With a top of 400 and a ground of 100, 296 / 342 is 0.87, so 0.58 holds; with a ground of
    // 300, 96 / 342 gives 0.28.
    const float smaller = std::min(BesideBubble, (top - keeper.ground) / Figure.height);
    const float fromSide = Side + (Figure.width / 2 - OffMiddle) * smaller;
    auto figure = MotionLib::makeAnim(MotionLib::Motion::Npc);
    figure->setScale(figure->scale() * smaller);
    figure->setPosition(keeper.standsLeft ? fromSide : screen.width() - fromSide,
                        keeper.ground + Figure.height / 2 * smaller);
    figure->setMirrored(keeper.standsLeft);
    // play picks the section and pause holds it there, so the figure stands still.
    figure->play(keeper.pose);
    figure->pause();
    screen.addChild(std::move(figure));

    auto bubble = Sprite::create("All/Msg/MsgFrame.png");
    bubble->setMirrored(!keeper.standsLeft);
    auto text = makeText(keeper.words, 16, Black, {bubble->width() - 35, bubble->height() - 15}, Align::Left);
    placeCorner(*bubble, std::move(text), {20, 6});
    // Worked out before the bubble is moved away, as it needs the bubble's size.
    const Point corner{keeper.standsLeft ? screen.width() - Side - bubble->width() : Side,
                       (keeper.ground + top) / 2 - bubble->height() / 2};
    placeCorner(screen, std::move(bubble), corner);
}
