/*
 * Lists the owned characters with their weapons and leads from a row either to the character's
 * details or to the choice of a weapon. The collected pairs stay in m_pairs, which feeds the rows
 * and is later searched and handed to the detail screen. The button in the bar starts a second
 * path: a drumroll is pushed, askToEquipAll() takes up the choice it left, and after a
 * confirmation a single request equips everyone.
 */
#include "weapon/CharaWeaponChangeScene.h"

#include <algorithm>

#include "core/DefineLib.h"
#include "core/Routes.h"
#include "core/Sound.h"
#include "engine/data/Fill.h"
#include "ui/LayoutLib.h"
#include "ui/lists/DrumrollPopup.h"
#include "ui/NumberLib.h"
#include "ui/Place.h"
#include "ui/popups/Popup.h"
#include "ui/requests/Ask.h"
#include "ui/StatusPanel.h"
#include "ui/thumbnails/CharaThum.h"
#include "ui/thumbnails/WeaponThum.h"
#include "ui/WeaponSkillText.h"

CharaWeaponChangeScene::CharaWeaponChangeScene()
{
    addFooter();
    addBackBar(ReturnLib::Length::Short, "WeaponLabel.png", Align::Left);
    addToBar(MenuItem::create("All/ViewChange/Selected.png",
                              bind(this, &CharaWeaponChangeScene::chooseCriterion)));
    addOrder(SortList::CharaWeaponEquip);
    // The collector stores the pairs in m_pairs and returns them in one step, so m_pairs has the
    // order of the last collection. showChara() depends on that when it turns a position in
    // m_pairs into an index.
    addRows<_DetailData>({.collect = [this] { return m_pairs = ownedCharas(); },
                          .make = [this](const _DetailData& pair) { return makeRow(pair); }},
                         20);
}

RefPtr<Node> CharaWeaponChangeScene::makeRow(const _DetailData& pair)
{
    constexpr float Edge = 4, LineHeight = 14;
    const auto& [chara, weapon] = pair;
    // Copied out of the pair because the buttons use them long after this call, when m_pairs may
    // have been collected anew.
    const uint32_t u_id = chara.u_id, weapon_uid = chara.weapon_uid;
    auto row = LayoutLib::makeWindow(LayoutLib::Window::KhakiBlack, LayoutLib::KhakiBlackLong);
    const float middle = row->height() / 2;

    const auto withSound = [this](std::function<void()> open) {
        return bind(this, [open = std::move(open)] {
            Sound::playEffect("SE/All/ContentSelect.wav");
            open();
        });
    };
    auto face = CharaLib::makeThum(chara, chara.lock_flg);
    // Measured before the face is moved into its button. The weapon on the right uses the same
    // half width, so both stand equally far in. With a face 60 wide, half is 30 and the text
    // begins at 4 + 60 + 8 = 72.
    const float half = face->width() / 2, textX = Edge + 2 * half + 8;
    placeButton(*row, MenuItem::create(std::move(face), withSound([this, u_id] { showChara(u_id); })),
                {Edge + half, middle});

    auto thumbnail = WeaponLib::makeThum(weapon, chara);
    // A weapon_uid of 0 means empty hands. The badge is then left out, but the button still opens
    // the selection and passes the 0 on.
    if (weapon_uid) {
        auto badge = Sprite::create("Chara/ChangeWeapon.png");
        badge->setScale(0.85f);
        placeMiddle(*thumbnail, std::move(badge), {thumbnail->width() / 2, 8});
    }
    placeButton(*row, MenuItem::create(std::move(thumbnail), withSound([weapon_uid, u_id] {
                                           Director::get().replace(routes().weaponSelect(weapon_uid, u_id));
                                       })),
                {row->width() - Edge - half, middle});

    // In a row 80 high the strengths stand at 62 and 48, y ends at 34 and the skill goes to 31.
    float y = row->height() - 4 - LineHeight;
    for (int8_t type : {1, 2}) {
        // Without a weapon there is nothing to add, so the character's own number is shown.
        auto number = weapon_uid ? CharaLib::makeStrength(pair, type)
                                 : NumberLib::makeSmallNum(CharaLib::getViewStatusNum(type, chara));
        placeCorner(*row, withStrengthLabel(type, std::move(number)), {textX, y});
        y -= LineHeight;
    }
    placeCorner(*row, WeaponLib::layoutWeaponSkillDetail(weapon, WeaponLib::SmallSkill), {textX, y - 3});
    return row;
}

void CharaWeaponChangeScene::showChara(uint32_t u_id)
{
    // Looks the character up by id at the time of the tap. One that is no longer in the list opens
    // nothing.
    const auto shown =
        std::ranges::find_if(m_pairs, [u_id](const _DetailData& pair) { return pair.chara.u_id == u_id; });
    if (shown != m_pairs.end())
        open(routes().charaDetail(static_cast<size_t>(shown - m_pairs.begin()), m_pairs, false));
}

void CharaWeaponChangeScene::chooseCriterion()
{
    Sound::playEffect("SE/All/ContentSelect.wav");
    StillScene::push<DrumrollAuto>(*this, DrumrollLib::Auto::Equip);
    // Scheduled rather than called, since nothing has been chosen yet at this point.
    once(&CharaWeaponChangeScene::askToEquipAll);
}

void CharaWeaponChangeScene::askToEquipAll()
{
    const _Define& d = define();
    // Must name the same slot as the push in chooseCriterion(). A 0 means that no choice was made,
    // and everything stays as it is.
    const int8_t criterion = DrumrollLib::takeAuto(DrumrollLib::Auto::Equip);
    if (!criterion) return;
    // Any criterion but the one for hit points gets the question about attack, so a third
    // criterion would need a text of its own.
    const char* question = criterion == d.DEF_CHARA_EQUIP_AUTO_FLG_HP
                               ? "所有%s的武器將以體力優先\n的條件重新進行裝備。\n確定要繼續嗎？"
                               : "所有%s的武器將以攻擊力優先\n的條件重新進行裝備。\n確定要繼續嗎？";
    // The criterion is captured by value because the popup answers after this method has returned.
    // Both tables are named since the link is kept on both sides, as weapon_uid in the character
    // and chara_uid in the weapon.
    showPopup(*this, {.lines = {{fill(question, d.DEF_NAME_CHARA), 12}}, .yes = [criterion](Popup& popup) {
                          ask(popup, {.request = {"chara/set_strongest.php",
                                                  {{"selected_flg", criterion}},
                                                  {"user_chara", "user_weapon"}},
                                      .next = Next::plainly(routes().weaponChange),
                                      .giveUp = Next()});
                      }});
}

void CharaWeaponChangeScene::goBack()
{
    Director::get().replace(routes().weapons());
}
