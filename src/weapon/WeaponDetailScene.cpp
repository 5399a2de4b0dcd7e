/*
 * Shows one weapon per page, with a panel that is built anew for each. The constructor sets up the
 * pages from m_pairs and has showWeapon run at each departure to another page. showWeapon takes
 * the page that is shown as its index into m_pairs, so pages and pairs have to stay the same in
 * number and order.
 */
#include "weapon/WeaponDetailScene.h"

#include "core/Routes.h"
#include "core/Sound.h"
#include "engine/Director.h"
#include "ui/LayoutLib.h"
#include "ui/lists/DetailPanel.h"
#include "ui/NumberLib.h"
#include "ui/Place.h"
#include "ui/StatusPanel.h"
#include "ui/thumbnails/CharaThum.h"
#include "ui/thumbnails/WeaponThum.h"
#include "ui/WeaponSkillText.h"

namespace {

// Half of the exclusive bonus: what it does, or for whom.
void addBonus(Node& panel, const char* icon, const char* heading, const std::string& text, float y)
{
    auto window =
        LayoutLib::makeWindow(LayoutLib::Window::Brown, Size{panel.width() - 2 * DetailPanel::Edge, 24});
    const float middle = window->height() / 2;
    float x = 4;
    for (const RefPtr<Node>& piece :
         std::initializer_list<RefPtr<Node>>{Sprite::create(icon), makeText(heading, 10, Brown),
                                             makeText(text.empty() ? "無" : text, 10, Black)}) {
        // With the anchor at the left end, x is where a piece begins: the first at 4, and after
        // one 16 wide the next at 28.
        piece->setAnchor(0, 0.5f);
        piece->setPosition(x, middle);
        x += piece->width() + 8;
        window->addChild(piece);
    }
    placeMiddle(panel, std::move(window), {panel.width() / 2, y});
}

}  // namespace

WeaponDetailScene::WeaponDetailScene(size_t index, std::vector<_DetailData> pairs, bool isViewOnly)
    : DetailScreen("WeaponLabel.png"), m_pairs(std::move(pairs)), m_isViewOnly(isViewOnly)
{
    addPages(m_pairs.size(), index, [this](size_t shown) {
        return Sprite::create(WeaponLib::getWeaponAllPath(m_pairs[shown].weapon.weapon_id));
    });
    pages()->setOnDeparture([this] { showWeapon(); });
    // The first page has no departure before it, so its panel is asked for here, once pages() has
    // something to show.
    showWeapon();
}

void WeaponDetailScene::showWeapon()
{
    // A copy, because the character may be emptied below. chara and weapon refer into this copy,
    // so emptying pair.chara changes what chara gives to the thumbnail and the button as well.
    _DetailData pair = m_pairs[pages()->shown()];
    const auto& [chara, weapon] = pair;
    // A list may name somebody else beside a weapon that nobody carries.
    if (!weapon.chara_uid) pair.chara = {};

    auto panel = DetailPanel::create(WeaponLib::makeThum(weapon, chara));
    panel->addRow(0, "All/Label/At.png", WeaponLib::makeStrength(pair, 1));
    panel->addRow(1, "All/Label/Hp.png", WeaponLib::makeStrength(pair, 2));
    // When only viewing, the button is disabled. Otherwise it stays enabled even for a weapon that
    // nobody carries.
    panel
        ->addButton(CharaLib::makeThum(chara), weapon.chara_uid && !m_isViewOnly,
                    bind(this, &WeaponDetailScene::openEquipment))
        ->setEnabled(!m_isViewOnly);
    placeCorner(*panel, WeaponLib::layoutWeaponSkillDetail(weapon, WeaponLib::NormalSkill),
                {DetailPanel::Edge, panel->textTop() - 18});
    addBonus(*panel, "All/Icon/WeaponUse.png", "武器效果", weapon.ecls_use_detail, 51);
    addBonus(*panel, "All/Icon/WeaponAct.png", "發動條件", weapon.ecls_act_detail, 26);
    showPanel(std::move(panel), weapon.name, static_cast<int>(weapon.rare_id));

    // Pages count from 0 and the box from 1: the first of 12 is shown as 1 and 12.
    showBox(NumberLib::makeBlackBox(NumberLib::WeaponBox, static_cast<int64_t>(pages()->shown()) + 1,
                                    static_cast<int64_t>(m_pairs.size())));
}

void WeaponDetailScene::openEquipment()
{
    Sound::playEffect("SE/All/ContentSelect.wav");
    Director::get().replaceAll(routes().weaponChange());
}
