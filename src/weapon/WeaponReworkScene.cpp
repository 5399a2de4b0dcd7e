/*
 * One screen serves different kinds of forge work, and what sets them apart comes in as a
 * WeaponRework of names and function pointers. The way in is enter, which downloads the table and
 * then builds the screen that reads it. A change of the pick redraws the panel through
 * picksChanged; its button leads to askToStart and, once the player agrees, to start, which sends
 * the weapon and shows the reply. The screen and its callbacks keep a reference to the
 * WeaponRework, so that object has to outlive them, as a global constant does.
 */
#include "weapon/WeaponReworkScene.h"

#include "core/Routes.h"
#include "ui/Place.h"
#include "ui/thumbnails/WeaponThum.h"
#include "weapon/OwnedWeapons.h"

namespace {

// Numbers of their own, whatever the constants say.
bool isRare(const _WeaponData& weapon)
{
    return weapon.rare_id >= 3 && weapon.rare_id <= 5;
}

}  // namespace

RefPtr<Scene> WeaponReworkScene::enter(const WeaponRework& rework)
{
    // A copy, so that the red background belongs to this download alone; start uses the look as
    // the rework gives it.
    RequestLook look = rework.look;
    look.picture = "All/BG/Red.png";
    return askScene({.request = rework.download(),
                     .next = Next::plainly([&rework] { return scene(rework); }),
                     .giveUp = Next::toTitle(),
                     .look = look});
}

RefPtr<Scene> WeaponReworkScene::scene(const WeaponRework& rework)
{
    return Scene::with(make<WeaponReworkScene>(rework));
}

WeaponReworkScene::WeaponReworkScene(const WeaponRework& rework)
    : PickScreen({.firstMark = 0, .replaces = true}), m_rework(rework), m_table(rework.readTable())
{
    addFooter();
    addBackBar(ReturnLib::Length::Short, "WeaponLabel.png", Align::Left);
    addView(ViewChangeLib::Kind::CharList);
    addOrder(SortList::SaleWeapon);
    m_frame = addBelow(Sprite::create("Vantrel/frame_640x262.png"));
    addHint("按住武器圖示可確認其性能");
    addPicks<_WeaponData>(
        {.collect = [this] { return collectWeapons(); },
         .make = [this](const _WeaponData& weapon) { return OwnedWeapons::makeThumbnail(weapon, view()); },
         .details = OwnedWeapons::details,
         .count = OwnedWeapons::makeBox},
        {.standing = OwnedWeapons::standing});
    // Called by hand so that the panel is filled before the first pick. It needs m_frame, so it
    // comes after the frame is added.
    picksChanged();
}

std::vector<_WeaponData> WeaponReworkScene::collectWeapons() const
{
    auto weapons = OwnedWeapons::collect(where(), sort());
    // The table's keys are texts, so weapon_id is turned into text for the search. A weapon
    // without an entry is left out of the list.
    std::erase_if(weapons, [this](const _WeaponData& weapon) {
        return !m_table.has(toText(int64_t{weapon.weapon_id}));
    });
    return weapons;
}

_WeaponData WeaponReworkScene::chosen() const
{
    // Without a pick this is an empty weapon, which the other methods recognise by a u_id of 0.
    return picks().isEmpty() ? _WeaponData() : WeaponLib::readData(picks().ids().front());
}

ForgePrice WeaponReworkScene::priceOf(const _WeaponData& weapon) const
{
    // An empty weapon costs 0 and the table is not asked about it. The currency is a pointer to a
    // member, applied here to the status as it is now.
    return {m_rework.icon, weapon.u_id ? m_rework.price(m_table, weapon.weapon_id) : 0,
            UserLib::readStatusData().*m_rework.currency};
}

void WeaponReworkScene::picksChanged()
{
    constexpr float Edge = 16, Below = 6, Gap = 4, PaneWidth = 342;
    const _WeaponData weapon = chosen();
    m_frame->removeChild(m_face);
    // All that depends on the pick hangs on this one node, so the next change can take it away in
    // one piece.
    m_face = m_frame->addChild(Node::create());

    auto outcome = m_rework.makeOutcome(m_table, weapon);
    // The panel is stacked from the bottom: an outcome 100 high begins at 6, and the weapon's
    // window at 6 + 100 + 4 = 110. The height is read before the outcome is moved away.
    const float y = Below + outcome->height() + Gap;
    placeCorner(*m_face, std::move(outcome), {Edge, Below});

    auto thumbnail =
        MenuItem::create(WeaponLib::makeThum(weapon), bind(this, &WeaponReworkScene::showDetails));
    thumbnail->setEnabled(weapon.u_id != 0);
    Node* pane = placeCorner(*m_face, makeWeaponWindow(weapon, Block(std::move(thumbnail)).node, PaneWidth),
                             {Edge, y});

    const ForgePrice price = priceOf(weapon);
    // Starting takes a picked weapon with no chara_uid, and enough to pay with. The mark for too
    // little shows when the price is the one thing in the way.
    const bool isFree = weapon.u_id && !weapon.chara_uid;
    auto start = makeForgeButton(std::string(m_rework.folder) + "StartButton", price,
                                 isFree && price.isPaid(), bind(this, &WeaponReworkScene::askToStart));
    // The button is placed by its middle. With a pane 342 wide its left edge lies at 16 + 342 + 4
    // = 362, so a button 100 wide has its middle at 412. Both points are worked out before start
    // is moved.
    const Point middle{Edge + pane->width() + Gap + start->width() / 2, y + pane->height() / 2};
    const Point corner = middle + Point{start->width() / 2, start->height() / 2};
    placeButton(*m_face, std::move(start), middle);
    if (isFree && !price.isPaid())
        placeMiddle(*m_face, Sprite::create(m_rework.shortMark), corner - Point{20, 6});
}

void WeaponReworkScene::showDetails()
{
    open(routes().weaponDetail(0, {{{}, chosen()}}, false));
}

void WeaponReworkScene::askToStart()
{
    const _WeaponData weapon = chosen();
    // Runs when the first question is agreed to. A weapon with a rare_id of 3 to 5 gets the second
    // question on top; others start at once.
    const auto warn = [this](Popup& check) {
        if (!isRare(chosen())) return start(check);
        // Who says no here leaves the first question as well.
        showPopup(check,
                  {.lines = {{m_rework.title, 14}, {m_rework.warning, 16, Red}, {"確定要繼續嗎？", 14}},
                   .yes = [this](Popup& popup) { start(popup); },
                   .closed = [&check](Popup&) { check.close(); }});
    };
    askBeforeForging(*this, {.frame = m_rework.frame,
                             .things = {Sprite::create(m_rework.weaponLabel),
                                        makeWeaponWindow(weapon, WeaponLib::makeThum(weapon), 520),
                                        Sprite::create(m_rework.outcomeLabel),
                                        m_rework.makeCheckedOutcome(m_table, weapon)},
                             .price = priceOf(weapon),
                             .note = m_rework.note,
                             .button = m_rework.button,
                             .forge = warn});
}

void WeaponReworkScene::start(Popup& popup)
{
    // Holds the rework itself and not this screen, so the reply can be shown whatever has become
    // of the screen.
    const auto show = [&rework = m_rework](Layer&, const Dictionary& reply) {
        RewardShowAnimScene::show(rework.show(reply));
    };
    // There must be a pick here, as front() has no meaning on an empty list; the start button is
    // off without one.
    ask(popup, {.request = m_rework.request(picks().ids().front()),
                .next = show,
                .giveUp = Next::toTitle(),
                .look = m_rework.look});
}

void WeaponReworkScene::goBack()
{
    Director::get().replace(routes().weapons());
}
