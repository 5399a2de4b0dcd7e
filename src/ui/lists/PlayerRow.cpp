/*
 * Builds the parts of a row about another player, and joins them in makePlayerRow(): thumbnails at
 * the left, two lines of content beside them. withPlace() sets a rank before a finished entry.
 * Sizes are read before a node is moved into its parent, because the moved pointer can no longer
 * be asked.
 */
#include "ui/lists/PlayerRow.h"

#include <algorithm>

#include "records/battle/SkillLib.h"
#include "ui/Column.h"
#include "ui/NumberLib.h"
#include "ui/Place.h"
#include "ui/thumbnails/CharaThum.h"
#include "ui/thumbnails/WeaponThum.h"

RefPtr<Node> makePlayerLine(RefPtr<Node> content, Pixels size)
{
    constexpr float Left = 6;
    auto window = LayoutLib::makeWindow(LayoutLib::Window::Brown, size);
    // Half the width is added because the middle is placed, and the left edge is to be at 6.
    const float x = Left + content->width() / 2;
    placeMiddle(*window, std::move(content), {x, window->height() / 2});
    return window;
}

RefPtr<Node> withPlace(int32_t place, RefPtr<Node> entry)
{
    // As wide for each place; those of three digits are smaller.
    constexpr float Width = 36;
    auto number = NumberLib::makeBigNum(place, true);
    // Only shrinks: a number 48 wide is drawn at 0.75, one 20 wide stays as it is.
    number->setScale(std::min(1.0f, Width / number->width()));
    auto column = Node::create();
    column->setContentSize({Width, number->height()});
    number->centreOn(column->contentSize().middle());
    column->addChild(std::move(number));
    return sideBySide({std::move(column), std::move(entry)}, 8);
}

RefPtr<Node> makePlayerThums(const _DetailData& leader, float gap, MenuItem::Callback charaPressed,
                             MenuItem::Callback weaponPressed)
{
    const auto& [chara, weapon] = leader;
    auto pair = Node::create();
    auto face = CharaLib::makeThum(chara);
    const Size size = face->contentSize();
    // Room for two of the character's size, which the weapon is taken to share: 80 wide with a gap
    // of 10 gives 170, with the middles at 40 and 130.
    pair->setContentSize({size.width * 2 + gap, size.height});
    pair->setAnchor(0.5f, 0.5f);
    placeButton(*pair, MenuItem::create(std::move(face), std::move(charaPressed)), size.middle());
    // A weapon_uid of 0 disables this button.
    placeButton(*pair,
                MenuItem::create(WeaponLib::makeThum(weapon, SkillLib::isWeaponEclsSkill(weapon, chara)),
                                 std::move(weaponPressed)),
                {size.width * 1.5f + gap, size.height / 2})
        ->setEnabled(chara.weapon_uid);
    return pair;
}

RefPtr<Node> makePlayerStatus(const _DetailData& leader, float gap)
{
    const bool hasBonus = SkillLib::isWeaponEclsSkill(leader.weapon, leader.chara);
    const auto makeValue = [&](const char* label, int8_t type) {
        return sideBySide({Sprite::create(label),
                           NumberLib::makeSmallNum(DetailLib::getViewStatusNum(type, leader, hasBonus))},
                          4);
    };
    return sideBySide({makeValue("All/Label/At.png", 1), makeValue("All/Label/Hp.png", 2)}, gap);
}

RefPtr<Sprite> makePlayerRow(PlayerRow row)
{
    auto entry = Sprite::create("All/Frame/ListButton.png");
    const float middle = entry->height() / 2 + 2;
    auto thums = makePlayerThums(row.leader, 0, std::move(row.charaPressed), std::move(row.weaponPressed));
    // They stand out at the left.
    const float right = thums->width() - 8;
    // Comes to half their width less 8, so the left edge is at -8: thumbnails 160 wide reach from
    // there to 152, and the lines begin at 156.
    placeMiddle(*entry, std::move(thums), {right - (right + 8) / 2, middle});
    const float x = right + 4;
    placeCorner(*entry, makePlayerLine(std::move(row.upper)), {x, middle + 3});
    auto lower = makePlayerLine(std::move(row.lower));
    const float lowerY = middle - 1 - lower->height();
    placeCorner(*entry, std::move(lower), {x, lowerY});
    return entry;
}
