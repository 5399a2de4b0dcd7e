/*
 * Builds the parts of a forging screen: the button with its price, the window that describes a
 * weapon, and the question before the work begins. A ForgePrice gives its icon, cost and holding
 * to the button as well as to the question, so the two agree when given the same one. Nothing is
 * kept between calls; the work starts through the caller's action, which askBeforeForging() passes
 * on to the popup.
 */
#include "weapon/ForgePanel.h"

#include <algorithm>

#include "core/Sound.h"
#include "ui/LayoutLib.h"
#include "ui/NumberLib.h"
#include "ui/Place.h"
#include "ui/popups/SaleCheck.h"
#include "ui/StatusPanel.h"
#include "ui/WeaponSkillText.h"

// isReady picks the picture and also switches the button on or off. The caller has to work it out,
// as the price is shown here but not checked.
RefPtr<MenuItem> makeForgeButton(const std::string& name, const ForgePrice& price, bool isReady,
                                 MenuItem::Callback pressed)
{
    constexpr float Edge = 13, LineHeight = 15;
    auto face = Sprite::create(name + (isReady ? "On.png" : "Off.png"));
    // Heights count from the bottom, so the cost stands at 13 and the holding above it at 28.
    float y = Edge;
    for (const auto& [label, value] :
         {std::pair("All/Label/Need.png", price.cost), {"All/Label/Possession.png", price.held}}) {
        auto icon = Sprite::create(price.icon);
        icon->setScale(0.7f);
        const float iconWidth = icon->drawnSize().width, iconX = Edge + 28 + iconWidth / 2;
        placeMiddle(*face, Sprite::create(label), {Edge + 13, y});
        placeMiddle(*face, std::move(icon), {iconX, y});
        // The number gets the room between the icon and the right edge. With a face 120 wide and
        // an icon drawn 20 wide, iconX is 51 and right is 107, which leaves 107 - 51 - 10 - 1 =
        // 45.
        const float right = face->width() - Edge;
        placeNumber(*face, NumberLib::makeXSmallNumComma(value), {right, y},
                    right - iconX - iconWidth / 2 - 1);
        y += LineHeight;
    }
    auto button = MenuItem::create(std::move(face), std::move(pressed));
    button->setEnabled(isReady);
    return button;
}

RefPtr<Node> makeWeaponWindow(const _WeaponData& weapon, RefPtr<Node> thumbnail, float width)
{
    constexpr float Edge = 3, LineHeight = 14;
    auto window = LayoutLib::makeWindow(LayoutLib::Window::Brown, Pixels{width, 125});
    // The thumbnail is measured here and in the next line because it is moved into the window
    // after that.
    const float x = Edge + thumbnail->width() + 5, room = window->width() - x - Edge;
    const Point corner{Edge, (window->height() - thumbnail->height()) / 2};
    placeCorner(*window, std::move(thumbnail), corner);
    // In a window 125 high y starts at 124, the strengths stand at 110 and 96, and the skill at
    // 80.
    float y = window->height() - 1;
    for (int8_t type : {1, 2}) {
        y -= LineHeight;
        placeCorner(*window,
                    withStrengthLabel(
                        type, NumberLib::makeSmallNum(WeaponLib::getViewStatusNum(type, weapon, false))),
                    {x, y});
    }
    auto skill = WeaponLib::layoutWeaponSkillDetail(weapon, WeaponLib::NormalSkill);
    // Shrinks a skill that is too wide and leaves a narrow one at its size: with a room of 100, a
    // width of 125 gives 0.8 and a width of 50 gives 1. The lower bound of 1 keeps a skill without
    // width from dividing by zero.
    skill->setScale(std::min(1.0f, room / std::max(skill->width(), 1.0f)));
    placeCorner(*window, std::move(skill), {x, y - 16});
    return window;
}

// Takes the check by value, since its blocks and its action are moved on into the popup.
void askBeforeForging(Layer& caller, ForgeCheck check)
{
    Sound::playEffect("SE/All/ContentDecision.wav");
    const auto makeAmount = [](const char* label, const ForgePrice& price, int64_t value) {
        auto window = LayoutLib::makeWindow(LayoutLib::Window::Brown, LayoutLib::BrownShort);
        const float middle = window->height() / 2;
        auto icon = Sprite::create(price.icon);
        icon->setScale(0.7f);
        auto number = NumberLib::makeSmallNumComma(value);
        // Half the number's width is taken off so that its right end stays 6 from the window's
        // edge, however many digits it has.
        const float numberX = window->width() - 6 - number->width() / 2;
        placeMiddle(*window, Sprite::create(label), {17, middle});
        placeMiddle(*window, std::move(icon), {42, middle});
        placeMiddle(*window, std::move(number), {numberX, middle});
        return window;
    };
    // Appended after the caller's blocks, so the price and then the note stand below what goes in
    // and what may come out.
    check.things.emplace_back(
        NumberLib::makeRow({makeAmount("All/Label/Need.png", check.price, check.price.cost),
                            makeAmount("All/Label/Possession.png", check.price, check.price.held)},
                           8));
    check.things.emplace_back(makeNotes({{check.note, 10}}));
    showPopup(caller, {.frame = PopupLib::makeCheckFrame(check.frame),
                       .lines = std::move(check.things),
                       .buttons = {{"Popup/Button/Cancel.png"}, {check.button, std::move(check.forge)}}});
}
