/*
 * Describes the taking apart of weapons as one WeaponRework record: pictures, texts and functions
 * for the shared rework screen. The functions keep no state between them, and work from the table
 * or the reply that they are given. One pair of requests fetches the table and takes the weapon
 * apart, and show turns the second reply into work for the forge's animation. That ends after the
 * mixing and leads to the screen with the drops.
 */
#include "weapon/WeaponDecompose.h"

#include "records/things/VTWeaponLib.h"
#include "ui/LayoutLib.h"
#include "ui/Place.h"
#include "ui/popups/SaleCheck.h"
#include "ui/thumbnails/RewardThum.h"
#include "ui/thumbnails/Thumbnail.h"
#include "weapon/WeaponDecomposeResultScene.h"

namespace {

// Taken from the same entry of the table as the items of makeOutcome, so amount and items belong
// together.
int32_t priceOf(const Dictionary& table, uint32_t weapon_id)
{
    return VTWeaponLib::setDecomposeData(table, weapon_id).money;
}

// The three things, and the most that there can be of each.
RefPtr<Node> makeOutcome(const Dictionary& table, const _WeaponData& weapon)
{
    constexpr Color DarkRed{222, 0, 0};
    // Three items stand at 72, 148.5 and 225, which fits the window's width of 288.
    constexpr float Scale = 0.6f, FirstX = 72, Step = 76.5f;
    auto window = LayoutLib::makeWindow(LayoutLib::Window::Brown, Size{288, 50});
    const float y = window->height() / 2;
    placeMiddle(*window, makeText("可能拆解\n出的物品", 11, Black), {28, y});
    float x = FirstX;
    for (const RewardData& item : VTWeaponLib::setDecomposeData(table, weapon.weapon_id).items) {
        auto thumbnail = RewardLib::makeRewardThum(item);
        // An item without a picture keeps its place by this one, and the lines below need a node
        // to scale and measure.
        if (!thumbnail) thumbnail = Sprite::create(Thumbnail::None);
        thumbnail->setScale(Scale);
        // Measured after the scaling and before the move. For the first item, drawn 30 wide, the
        // text is centred on 72 + 15 + 15 = 102.
        const float textX = x + thumbnail->drawnSize().width / 2 + 15;
        placeMiddle(*window, std::move(thumbnail), {x, y});
        placeMiddle(*window,
                    makeColumn({{"最高", 11}, {toText(int64_t{item.num}), 11, DarkRed}, {"個", 11}}, 0),
                    {textX, y});
        x += Step;
    }
    return window;
}

// Items without a picture are left out here, so the others close up, while makeOutcome keeps a
// place for them.
RefPtr<Node> makePlacesFor(const Dictionary& table, const _WeaponData& weapon)
{
    constexpr int Places = 10;
    std::vector<RefPtr<Node>> things;
    for (const RewardData& item : VTWeaponLib::setDecomposeData(table, weapon.weapon_id).items)
        if (auto thumbnail = RewardLib::makeRewardThum(item)) things.push_back(std::move(thumbnail));
    return makePlaces(std::move(things), Places);
}

// Sends the digest of the table along, and has the reply read by the setter that belongs to the
// record's readTable.
Request download()
{
    return {.path = "tw_weapon/download.php",
            .keys = {{"tw_md5_key", VTWeaponLib::decomposeDigest()}},
            .read = VTWeaponLib::SetWeaponDecomposeMaterialTable,
            .useless = VTWeaponLib::NoTable,
            .version = UserLib::MasterVersion,
            .skipsExisting = false,
            .onlyReads = true};
}

// A weapon may leave nothing: drop_item can be missing while drop_cnt is below 1. show reads the
// array only above 0, so it relies on the same rule.
bool isWhole(const Dictionary& reply)
{
    const Dictionary& reward = reply.dictionary("reward_data");
    return reply.dictionary("weapon_data").exists() && reward.exists() &&
           (reward.number("drop_cnt") < 1 || reward.array("drop_item").exists());
}

Request request(uint32_t weapon_uid)
{
    return {.path = "tw_weapon/result.php",
            .keys = {{"weapon_uid", weapon_uid}},
            .parts = {optional("user_status"), optional("user_chara"), optional("user_weapon"),
                      optional("user_create_weapon"), optional("user_material"),
                      optional("user_material_num"), optional("user_item"), optional("user_present")},
            .read = isWhole,
            .version = UserLib::MasterVersion,
            .tellsVersion = false,
            .skipsExisting = false};
}

// The weapon is built from the reply itself. Whether something went to the gift box is told by a
// filled user_present, not by a flag of its own.
ForgeWork show(const Dictionary& reply)
{
    ForgeWork work = ForgeWork::on(WeaponLib::setDetailData(reply.dictionary("weapon_data")));
    work.isGiven = !reply.dictionary("user_present").empty();
    work.endsWithMix = true;
    const Dictionary& reward = reply.dictionary("reward_data");
    std::vector<_DropItemData> drops;
    if (reward.number("drop_cnt") > 0) drops = VTWeaponLib::setDropItemArray(reward.array("drop_item"));
    // The drops are copied into the function, since the scene is made only when the animation is
    // over.
    work.next = Next::plainly([drops] { return Scene::with(make<WeaponDecomposeResultScene>(drops)); });
    return work;
}

}  // namespace

// The header's extern declaration makes this const visible to other sources, which it would not be
// by itself. The functions above have no linkage outside, and are reached through these pointers.
const WeaponRework weaponDecompose{
    .folder = "Vantrel/Decompose/",
    .currency = &_UserStatus::money,
    .icon = "All/Icon/Gold.png",
    .shortMark = "Powerup/GoldShortIcon.png",
    .readTable = VTWeaponLib::GetWeaponDecomposeMaterialTable,
    .price = priceOf,
    .makeOutcome = makeOutcome,
    .frame = PopupLib::Frame::Big,
    .weaponLabel = "Vantrel/Decompose/SelectWeaponLabel.png",
    .outcomeLabel = "Vantrel/Decompose/DecomposeLabel.png",
    .makeCheckedOutcome = makePlacesFor,
    .note = "拆解後可能出現的物品及數量皆為隨機",
    .button = "Vantrel/Decompose/DecomposeButton.png",
    .title = "武器拆解",
    .warning = "拆解武器中包含\n稀有等級以上的武器",
    .download = download,
    .request = request,
    .show = show,
    .look = {.wait = RequestLook::Wait::LoadingScreen},
};
