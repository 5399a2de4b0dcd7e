/*
 * Describes the redrawing of a weapon's skill values as one WeaponRework record for the shared
 * rework screen. The downloaded table gives the price and the bounds of the skill, which are shown
 * before the choice and again at the check. After the request, show reads the weapon by the uid in
 * the reply and sets the way back to the same screen.
 */
#include "weapon/WeaponRemake.h"

#include "core/Routes.h"
#include "records/things/VTWeaponLib.h"
#include "ui/LayoutLib.h"
#include "ui/Place.h"
#include "ui/WeaponSkillText.h"

namespace {

// The code of a reply that names no weapon.
constexpr int NoWeapon = 8787001;

// Paid in points, which the record below takes from lomix and not from the gold.
int32_t priceOf(const Dictionary& table, uint32_t weapon_id)
{
    return VTWeaponLib::setRemakeData(table, weapon_id).point;
}

// The skill with the bounds between which it will be drawn.
void addBounds(Node& window, const Dictionary& table, const _WeaponData& weapon, float y)
{
    // Used while the weapon has an id of 0, so that the window has a skill text to show. The
    // bounds are still looked up with the id of the weapon given. In the text, \\n is a backslash
    // and an n, not a line break.
    const _WeaponData none{
        .weapon_id = 1, .weapon_skill_id = 1, .battle_detail = "發動率[%d%%]\\n種族or屬性 (%d%%)的傷害"};
    const auto bounds = VTWeaponLib::setRemakeData(table, weapon.weapon_id).weapon_skill_data;
    const auto detail = WeaponLib::getWeaponSkillDetail(weapon.weapon_id ? weapon : none, bounds);
    placeCorner(window, WeaponLib::layoutWeaponSkillDetail(detail, WeaponLib::NormalSkill), {6, y});
}

RefPtr<Node> makeOutcome(const Dictionary& table, const _WeaponData& weapon)
{
    auto window = LayoutLib::makeWindow(LayoutLib::Window::Brown, Size{288, 50});
    placeCorner(*window, makeText("重生後隨機附加能力範圍", 11, Black), {6, 33});
    addBounds(*window, table, weapon, 18);
    return window;
}

RefPtr<Node> makeCheckedOutcome(const Dictionary& table, const _WeaponData& weapon)
{
    auto window = LayoutLib::makeWindow(LayoutLib::Window::Brown, Pixels{524, 80});
    addBounds(*window, table, weapon, 20);
    return window;
}

Request download()
{
    return {.path = "tw_weapon_reset/download.php",
            .keys = {{"tw_md5_key", VTWeaponLib::remakeDigest()}},
            .read = VTWeaponLib::SetWeaponRemakeWeaponTable,
            .useless = VTWeaponLib::NoTable,
            .version = UserLib::MasterVersion,
            .onlyReads = true};
}

// A reply counts as whole only with a uid other than 0, which show needs to find the weapon. The
// three parts may be absent.
Request request(uint32_t weapon_uid)
{
    return {.path = "tw_weapon_reset/result.php",
            .keys = {{"weapon_uid", weapon_uid}},
            .parts = {optional("user_status"), optional("user_chara"), optional("user_weapon")},
            .read = [](const Dictionary& reply) { return reply.number("weapon_uid") != 0; },
            .useless = NoWeapon,
            .version = UserLib::MasterVersion,
            .tellsVersion = false};
}

// The reply gives only the uid, and the weapon comes from WeaponLib::readData. endsWithMix stays
// false, so the animation goes on to show the weapon.
ForgeWork show(const Dictionary& reply)
{
    ForgeWork work = ForgeWork::on(WeaponLib::readData(static_cast<uint32_t>(reply.number("weapon_uid"))));
    // weaponRemake is defined further down, but its header has declared it, and the function runs
    // only after the animation. As a global it needs no capture.
    work.next = Routes::Screen([] { return WeaponReworkScene::scene(weaponRemake); });
    return work;
}

}  // namespace

// An empty look keeps the defaults of the request's appearance.
const WeaponRework weaponRemake{
    .folder = "Vantrel/Remake/",
    .currency = &_UserStatus::lomix,
    .icon = "All/Icon/Lomix.png",
    .shortMark = "Vantrel/Remake/DiamondShortIcon.png",
    .readTable = VTWeaponLib::GetWeaponRemakeWeaponTable,
    .price = priceOf,
    .makeOutcome = makeOutcome,
    .frame = PopupLib::Frame::MediumNormal,
    .weaponLabel = "Vantrel/Remake/RemakeLabel.png",
    .outcomeLabel = "Vantrel/Remake/ValueRandomLabel.png",
    .makeCheckedOutcome = makeCheckedOutcome,
    .note = "重生後武器附加能力的數值皆為隨機產生",
    .button = "Vantrel/Remake/RemakeButton.png",
    .title = "武器重生",
    .warning = "重生武器中包含\n稀有等級以上的武器",
    .download = download,
    .request = request,
    .show = show,
    .look = {},
};
