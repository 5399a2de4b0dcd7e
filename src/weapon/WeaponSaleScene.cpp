/*
 * Lets the player pick several weapons up to a limit and sells them in one request. A change of
 * the pick sums up the price again in picksChanged, and the panel's button calls sell, which shows
 * the weapons, the sum and perhaps a warning before it asks the server. The picked ids are looked
 * up in m_owned and not in the visible list, so a weapon that the filter has hidden since it was
 * picked still counts.
 */
#include "weapon/WeaponSaleScene.h"

#include <algorithm>
#include <numeric>

#include "core/DefineLib.h"
#include "core/Routes.h"
#include "core/UserLib.h"
#include "engine/data/Fill.h"
#include "ui/Place.h"
#include "ui/popups/SaleCheck.h"
#include "ui/requests/Ask.h"
#include "ui/thumbnails/WeaponThum.h"
#include "weapon/OwnedWeapons.h"

namespace {

// With the picked weapons' price, and the money that the player has.
RefPtr<Node> makeGold(float width, const std::vector<_WeaponData>& weapons)
{
    // The type of the start value is the type of the sum, so int64_t{0} keeps a large sale from
    // overflowing an int. Weapons at 100, 250 and 50 give 400, and no weapons give 0.
    const int64_t price = std::accumulate(weapons.begin(), weapons.end(), int64_t{0},
                                          [](int64_t sum, const auto& weapon) { return sum + weapon.sale; });
    return SaleLib::makeWindow(
        width, SaleLib::amountsOf("All/Icon/Gold.png", price, UserLib::readStatusData().money));
}

}  // namespace

WeaponSaleScene::WeaponSaleScene() : PickScreen({.most = define().DEF_WEAPON_SALE_SELECT_MAX})
{
    addFooter();
    addBackBar(ReturnLib::Length::Short, "WeaponLabel.png", Align::Left);
    addView(ViewChangeLib::Kind::CharList);
    addOrder(SortList::SaleWeapon);
    m_panel = addBelow(SalePanel::create([this] { sell(); }));
    addHint("按住武器圖示可確認其性能");

    auto collect = [this] {
        // Read again whenever the list is collected, so that chosen looks up the ids in records as
        // fresh as the list.
        m_owned = WeaponLib::readData();
        return OwnedWeapons::collect(where(), sort());
    };
    addPicks<_WeaponData>(
        {.collect = collect,
         .make = [this](const _WeaponData& weapon) { return OwnedWeapons::makeThumbnail(weapon, view()); },
         .details = OwnedWeapons::details,
         .count = OwnedWeapons::makeBox},
        {.standing = OwnedWeapons::standing});
    // Shows the panel with a price of 0 before the first pick. m_panel has to exist by then.
    picksChanged();
    m_panel->addBelow(makeClearButton());
}

std::vector<_WeaponData> WeaponSaleScene::chosen() const
{
    std::vector<_WeaponData> weapons;
    for (uint32_t id : picks().ids()) weapons.push_back(WeaponLib::setData(m_owned, id));
    return weapons;
}

void WeaponSaleScene::picksChanged()
{
    m_panel->showWindows({makeGold(385, chosen())}, !picks().isEmpty());
}

void WeaponSaleScene::goBack()
{
    Director::get().replace(routes().weapons());
}

void WeaponSaleScene::sell()
{
    const _Define& d = define();
    const std::vector<_WeaponData> weapons = chosen();
    std::vector<RefPtr<Node>> thumbnails;
    for (const _WeaponData& weapon : weapons) thumbnails.push_back(WeaponLib::makeThum(weapon));
    // One weapon at DEF_RARE_R or above is enough to bring the warning for the whole sale.
    const bool isRare = std::ranges::any_of(
        weapons, [&d](const auto& weapon) { return static_cast<int>(weapon.rare_id) >= d.DEF_RARE_R; });
    askBeforeSale(
        *this,
        {.things = std::move(thumbnails),
         .places = d.DEF_WEAPON_SALE_SELECT_MAX,
         .windows = {makeGold(515, weapons)},
         .notes = {{fill("將%s出售並獲得%s", d.DEF_NAME_WEAPON, d.DEF_NAME_POINT_GOLD), 10}},
         .warning = isRare ? fill("欲出售的武器中包含了\n稀有(R)等級以上的%s！", d.DEF_NAME_WEAPON) : "",
         .sell = [this](Popup& popup) {
             // Sends the ids of all picks under weapon_uid. Afterwards a new sale screen is built,
             // so the picks start empty and the owned weapons are read anew.
             ask(popup, {.request = {"weapon/set_sale.php",
                                     picks().keys("weapon_uid"),
                                     {"user_status", "user_chara", "user_weapon"}},
                         .next = Next::plainly([] { return Scene::with(make<WeaponSaleScene>()); })});
         }});
}
