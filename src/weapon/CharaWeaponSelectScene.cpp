/*
 * Picks a weapon for one character and shows how strong the character would be with it. The
 * inherited picks are the record of the choice: chosen() reads the weapon from them,
 * picksChanged() redraws the frame, and equip() sends the id. m_carried remembers the weapon held
 * at the start, so that the change button stays off while nothing would change. If somebody else
 * carries the picked weapon, change() asks first; otherwise the request goes out at once.
 */
#include "weapon/CharaWeaponSelectScene.h"

#include "core/DefineLib.h"
#include "core/Routes.h"
#include "core/Sound.h"
#include "engine/data/Fill.h"
#include "ui/LayoutLib.h"
#include "ui/Place.h"
#include "ui/popups/Popup.h"
#include "ui/requests/Ask.h"
#include "ui/StatusPanel.h"
#include "ui/thumbnails/CharaThum.h"
#include "ui/thumbnails/WeaponThum.h"
#include "ui/WeaponSkillText.h"
#include "weapon/OwnedWeapons.h"

namespace {

// Of what stands in the frame.
constexpr float Edge = 20, Top = 8;
constexpr Color Ink{75, 62, 22};

}  // namespace

// The character is read once and held by value, so the preview and the request work with the same
// record while the screen lives.
CharaWeaponSelectScene::CharaWeaponSelectScene(uint32_t weapon_uid, uint32_t chara_uid)
    : PickScreen({.firstMark = 0, .replaces = true}),
      m_chara(CharaLib::readData(chara_uid)),
      m_carried(weapon_uid)
{
    addFooter();
    addBackBar(ReturnLib::Length::Short, "WeaponLabel.png", Align::Left);
    addOrder(SortList::CharaWeaponSelect);
    // Has to come before the picks and before the first choice, because picksChanged() draws into
    // m_frame.
    addFrame();
    addPicks<_WeaponData>(
        {.collect = [this] { return OwnedWeapons::collect(where(), sort()); },
         .make = [this](const _WeaponData& weapon) { return WeaponLib::makeThum(weapon, m_chara); },
         .details = OwnedWeapons::details},
        {.standing = OwnedWeapons::standing});
    // With empty hands there is nothing to choose, so the frame is drawn directly, with an empty
    // weapon and the button off.
    weapon_uid ? choose(weapon_uid) : picksChanged();
}

_WeaponData CharaWeaponSelectScene::chosen() const
{
    // front() needs at least one pick, hence the test. The empty weapon returned otherwise is
    // recognised by its u_id in picksChanged().
    return picks().isEmpty() ? _WeaponData() : WeaponLib::readData(picks().ids().front());
}

// The character, and what to do here.
void CharaWeaponSelectScene::addFrame()
{
    m_frame = addBelow(Sprite::create("Powerup/Frame.png"));
    auto window = LayoutLib::makeWindow(LayoutLib::Window::Brown, Pixels{LayoutLib::BrownLong.width * 1.1f,
                                                                         LayoutLib::BrownLong.height * 1.5f});
    // Worked out before the window is moved away. With a frame 200 high and a window 120 high, the
    // middle lies at 200 - 6 - 60 = 134.
    const Point middle{m_frame->width() / 2, m_frame->height() - 6 - window->height() / 2};
    placeMiddle(*m_frame, std::move(window), middle);
    auto face = CharaLib::makeThum(m_chara);
    const Point corner{Edge, m_frame->height() - Top - face->height()};
    placeCorner(*m_frame, std::move(face), corner);
    const std::string hint = fill("請選擇要讓%s裝備的武器，\n並按下武器變更按鍵", define().DEF_NAME_CHARA);
    placeCorner(*m_frame, makeText(hint, 11, Ink, {}, Align::Left), {Edge, 8});
}

// How strong the character would be.
void CharaWeaponSelectScene::picksChanged()
{
    constexpr float TextX = 84, LineHeight = 14;
    // Joins the character with the picked weapon instead of the one it carries, so the strengths
    // below are those it would have after the change.
    const _DetailData pair{m_chara, chosen()};
    const _WeaponData& weapon = pair.weapon;
    // Whatever depends on the pick hangs under m_face, so it can be dropped as one and built anew
    // while the character's side of the frame stays. The frame owns the node; m_face merely points
    // to it.
    m_frame->removeChild(m_face);
    m_face = m_frame->addChild(Node::create());

    auto thumbnail = WeaponLib::makeThum(weapon, m_chara);
    const Point corner{m_frame->width() - Edge - thumbnail->width(),
                       m_frame->height() - Top - thumbnail->height()};
    placeCorner(*m_face, std::move(thumbnail), corner);
    float y = m_frame->height() - Top - LineHeight;
    placeCorner(*m_face, makeText(weapon.name, 11, Ink), {TextX, y});
    // y is lowered before it is used, which keeps the strengths below the name. In a frame 200
    // high the name stands at 178 and the strengths at 164 and 150.
    for (int8_t type : {1, 2})
        placeCorner(*m_face, withStrengthLabel(type, WeaponLib::makeStrength(pair, type)),
                    {TextX, y -= LineHeight});
    placeCorner(*m_face, WeaponLib::layoutWeaponSkillDetail(weapon, WeaponLib::ShortSkill),
                {Edge, corner.y - 19});

    auto button = MenuItem::create(Sprite::create("Weapon/WeaponChange1.png"), nullptr,
                                   Sprite::create("Weapon/WeaponChange2.png"),
                                   bind(this, &CharaWeaponSelectScene::change));
    // If the character holds weapon 7, picking 7 leaves the button off and picking 9 turns it on;
    // without a pick it is off too. As change() is reached through this button, equip() can count
    // on a pick.
    button->setEnabled(weapon.u_id && weapon.u_id != m_carried);
    const Point place{m_frame->width() - button->width() / 2 - 6, 7 + button->height() / 2};
    placeButton(*m_face, std::move(button), place);
}

void CharaWeaponSelectScene::change()
{
    Sound::playEffect("SE/All/ContentSelect.wav");
    // A chara_uid of 0 means that nobody carries the weapon, so no question is needed. Otherwise
    // the carrier is someone else, since the character's own weapon keeps the button off.
    if (!chosen().chara_uid) return equip(*this);
    showPopup(*this, {.lines = {{fill("選擇的武器目前已經被\n其他%s裝備了，\n您確定要進行變更嗎？",
                                      define().DEF_NAME_CHARA),
                                 14}},
                      .yes = [this](Popup& popup) { equip(popup); }});
}

void CharaWeaponSelectScene::equip(Layer& caller)
{
    // The caller is the layer on top at that moment: the scene itself when nothing was asked, the
    // popup when the player said yes there.
    ask(caller, {.request = {"weapon/set_equip.php",
                             {{"weapon_uid", picks().ids().front()}, {"chara_uid", m_chara.u_id}},
                             {"user_chara", "user_weapon"}},
                 .next = Next::plainly(routes().weaponChange),
                 .giveUp = Next()});
}

void CharaWeaponSelectScene::goBack()
{
    Director::get().replace(routes().weaponChange());
}
