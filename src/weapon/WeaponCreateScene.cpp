/*
 * Lists the recipes with what the player holds for them, and makes the weapon that is chosen.
 * collectRecipes gives each recipe its counts and its status, by which makeRow then picks the
 * badge and decides whether it can be pressed. A press goes through askToCreate to forge, which
 * sends the request and passes recipe and result on to the animation. A recipe is copied into each
 * callback on this way, because the callbacks run later than the functions that were given it by
 * reference.
 */
#include "weapon/WeaponCreateScene.h"

#include <algorithm>

#include "core/Routes.h"
#include "core/UserLib.h"
#include "engine/data/Fill.h"
#include "records/things/MaterialLib.h"
#include "ui/LayoutLib.h"
#include "ui/NumberLib.h"
#include "ui/Place.h"
#include "ui/requests/Ask.h"
#include "ui/StatusPanel.h"
#include "ui/thumbnails/MaterialThum.h"
#include "ui/thumbnails/WeaponThum.h"
#include "weapon/ForgePanel.h"
#include "weapon/RewardShowAnimScene.h"

namespace {

// The values are 1, 2 and 3. A recipe still at 0 would get the Alchemy badge in makeRow, but no
// button, as only Ready has one.
enum Status : int8_t { LacksGold = 1, LacksMaterial, Ready };
// The one view that shows materials. With any other number makeRow shows the strength.
constexpr int8_t MaterialView = 1;

// What the player holds is counted anew: other work takes materials as well.
void count(_WeaponCreateData& recipe, const std::vector<_MaterialNum>& held, const _UserStatus& status)
{
    // A stage that has not been reached counts as something missing, so such a recipe ends as
    // LacksMaterial even when all its materials are there.
    bool isEnough = status.stage_id >= recipe.stage_id;
    for (size_t slot = 0; slot < recipe.material_id.size(); ++slot) {
        const auto material = std::ranges::find(held, recipe.material_id[slot], &_MaterialNum::material_id);
        // A material without a record counts as 0 held. An id of 0 marks an unused slot, which the
        // check below passes over.
        recipe.my_material_num[slot] = material == held.end() ? 0 : material->num;
        if (recipe.material_id[slot] && recipe.my_material_num[slot] < recipe.material_num[slot])
            isEnough = false;
    }
    // Gold is looked at first: with 500 held, a cost of 800 and a material short, the status is
    // LacksGold. LacksMaterial therefore also means that the gold is enough.
    recipe.create_status = status.money < recipe.create_cost ? LacksGold : isEnough ? Ready : LacksMaterial;
}

// A material of the recipe with how many there are and have to be.
RefPtr<Node> makeMaterial(const _WeaponCreateData& recipe, size_t slot, float scale, float size, Color color)
{
    auto thumbnail = MaterialLib::makeThum(recipe.material_id[slot], recipe.material_rare[slot]);
    thumbnail->setScale(scale);
    // The texts come as a list with one for each slot, so the same slot number picks thumbnail and
    // text. The recipe has to have been through count, which fills in the numbers held.
    return makeColumn(
        {std::move(thumbnail), {WeaponLib::getCreateWeaponNumsMaterial(recipe)[slot], size, color}}, 0);
}

// The caller is the popup that asked. The recipe is copied for the reply, which comes after this
// call has returned, and the animation takes it from there, so the reply needs to bring only the
// result. keepGifts runs only once result_data is known to exist.
void forge(Layer& caller, const _WeaponCreateData& recipe)
{
    ask(caller,
        {.request = {.path = "weapon/set_create.php",
                     .keys = {{"weapon_id", recipe.weapon_id}},
                     .parts = {"user_create_weapon", "user_status", "user_weapon", "user_material",
                               "user_material_num", optional("user_mission")},
                     .read =
                         [](const Dictionary& reply) {
                             return reply.dictionary("result_data").exists() && ForgeWork::keepGifts(reply);
                         },
                     .version = UserLib::WeaponCreateVersion,
                     .tellsVersion = false},
         .next = [recipe](Layer&, const Dictionary& reply) {
             // No notice is given, so the one that ForgeWork starts with is used if the weapon
             // went to the gift box.
             RewardShowAnimScene::show({.recipe = recipe,
                                        .result = WeaponLib::setResultData(reply.dictionary("result_data")),
                                        .isGiven = reply.number("present_flg") != 0,
                                        .next = Next::plainly(routes().weaponCreate)});
         }});
}

}  // namespace

WeaponCreateScene::WeaponCreateScene()
{
    addHeader(HeaderPtOnlyLib::create());
    addFooter();
    addBackBar(ReturnLib::Length::Short, "WeaponLabel.png", Align::Left);
    // Without recipes there is nothing to switch between, so the view button is left out together
    // with the hint that speaks of it.
    const bool hasRecipes = !WeaponLib::readAllWeaponCreateData().empty();
    if (hasRecipes) addView(ViewChangeLib::Kind::CreateWeapon);
    addOrder(SortList::CreateWeapon);
    if (hasRecipes)
        addHint("使用顯示切換切換「能力值」");
    else
        addHint("目前還沒有可進行鍊金的武器\n只要努力完成任務，可以鍊金的武器就會增加", 2);
    addRows<_WeaponCreateData>({.collect = [this] { return collectRecipes(); },
                                .make = [this](const _WeaponCreateData& recipe) { return makeRow(recipe); }},
                               20);
}

std::vector<_WeaponCreateData> WeaponCreateScene::collectRecipes()
{
    auto recipes =
        WeaponLib::whereWeaponCreateData(WeaponLib::readAllWeaponCreateData(), where().kind, where().value);
    // Materials and status are read once for the whole list, so all recipes are measured against
    // the same holdings. Counting comes before sorting, so that the sort is handed recipes with
    // their current status.
    const std::vector<_MaterialNum> held = MaterialLib::readAllMaterialNum();
    const _UserStatus status = UserLib::readStatusData();
    for (_WeaponCreateData& recipe : recipes) count(recipe, held, status);
    return WeaponLib::sortWeaponCreateData(std::move(recipes), sort());
}

RefPtr<Node> WeaponCreateScene::makeRow(const _WeaponCreateData& recipe)
{
    constexpr float Edge = 4, BadgeEdge = 9;
    auto row = LayoutLib::makeWindow(LayoutLib::Window::KhakiBlack, LayoutLib::KhakiBlackLong);
    auto thumbnail = WeaponLib::makeThum(recipe);
    const float half = thumbnail->width() / 2;
    placeMiddle(*row, std::move(thumbnail), {Edge + half, row->height() / 2});
    // Where the text begins, to the right of the thumbnail: with one 50 wide, 4 + 50 + 6 = 60.
    const float x = Edge + 2 * half + 6;
    view() == MaterialView ? addMaterials(*row, recipe, x) : addStatus(*row, recipe, x);

    auto badge = Sprite::create(recipe.create_status == LacksGold       ? "Weapon/Create/NoMoney.png"
                                : recipe.create_status == LacksMaterial ? "Weapon/Create/NoMaterial.png"
                                                                        : "Weapon/Create/Alchemy.png");
    // The badge is measured before it is moved into the row or into the button.
    const Point middle{row->width() - BadgeEdge - badge->width() / 2,
                       row->height() - BadgeEdge - badge->height() / 2};
    // Only a recipe that is Ready gets a button, so askToCreate is not reached from the others.
    // The button keeps its own copy of the recipe, as the reference ends with this call.
    if (recipe.create_status != Ready)
        placeMiddle(*row, std::move(badge), middle);
    else
        placeButton(*row,
                    MenuItem::create(std::move(badge), bind(this, [this, recipe] { askToCreate(recipe); })),
                    middle);
    return row;
}

void WeaponCreateScene::addStatus(Node& row, const _WeaponCreateData& recipe, float x)
{
    float y = row.height() - 18;
    placeCorner(row, makeText(recipe.name, 11), {x, y});
    y -= 16;
    float numberX = x;
    // Type 1 is the attack and type 2 the hit points. Each number starts 10 after the end of the
    // one before: if the first begins at 60 and is 40 wide, the second begins at 110.
    for (const auto& [type, value] : {std::pair<int8_t, int32_t>(1, recipe.at), {2, recipe.hp}}) {
        auto number = withStrengthLabel(type, NumberLib::makeSmallNum(value));
        numberX += placeCorner(row, std::move(number), {numberX, y})->width() + 10;
    }
    placeCorner(row, makeText(recipe.create_detail, 9), {x, 5});
}

void WeaponCreateScene::addMaterials(Node& row, const _WeaponCreateData& recipe, float x)
{
    constexpr float Step = 33;
    float middle = x + Step / 2;
    for (size_t slot = 0; slot < recipe.material_num.size(); ++slot) {
        // Unused slots leave no gap, because the position moves on only after a material was
        // drawn. With numbers {2, 0, 5} and x = 60, the materials stand at 76.5 and 109.5.
        if (recipe.material_num[slot] < 1) continue;
        placeMiddle(row, makeMaterial(recipe, slot, 0.5f, 8, White), {middle, row.height() / 2});
        middle += Step;
    }
    auto icon = Sprite::create("All/Icon/Gold.png");
    icon->setScale(0.7f);
    auto cost = sideBySide({Sprite::create("All/Label/Need.png"), std::move(icon),
                            makeText(fill("%d G", recipe.create_cost), 9)});
    // Ends 9 before the right edge of the row, however long the cost is.
    const Point place{row.width() - 9 - cost->width() / 2, 12};
    placeMiddle(row, std::move(cost), place);
}

// Every slot is drawn here, also those that addMaterials skips. The gold is read again for the
// popup, while the counts of the materials are those from when the list was collected.
void WeaponCreateScene::askToCreate(const _WeaponCreateData& recipe)
{
    std::vector<RefPtr<Node>> materials;
    for (size_t slot = 0; slot < recipe.material_id.size(); ++slot)
        materials.push_back(makeMaterial(recipe, slot, 1, 10.5f, Black));
    askBeforeForging(
        *this, {.things = {Sprite::create("Popup/AlchemyItemLabel.png"), WeaponLib::makeMyStatusFrame(recipe),
                           Sprite::create("Popup/SelectMaterialLabel.png"), sideBySide(materials, 7)},
                .price = {.cost = recipe.create_cost, .held = UserLib::readStatusData().money},
                .note = "消耗素材與金幣製作新武器。",
                .forge = [recipe](Popup& popup) { forge(popup, recipe); }});
}

void WeaponCreateScene::goBack()
{
    Director::get().replace(routes().weapons());
}
