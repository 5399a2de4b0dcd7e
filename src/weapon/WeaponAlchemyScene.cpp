/*
 * Runs two steps on one list: a tap picks the main material while m_main.u_id is 0, and after that
 * taps pick what is added to it. setMain moves between the steps by refilling the hint and the
 * list, and picksChanged redraws the frame above them. The start button leads through askToMix to
 * mix, which sends the ids and hands the reply to the forge's animation. When that is over, the
 * route of this screen is opened again.
 */
#include "weapon/WeaponAlchemyScene.h"

#include <algorithm>

#include "core/DefineLib.h"
#include "core/Routes.h"
#include "core/Sound.h"
#include "core/UserLib.h"
#include "ui/NumberLib.h"
#include "ui/Place.h"
#include "ui/popups/SaleCheck.h"
#include "ui/requests/Ask.h"
#include "ui/thumbnails/MaterialThum.h"
#include "weapon/ForgePanel.h"
#include "weapon/RewardShowAnimScene.h"

// showFrame draws into m_frame, so the frame is made before the last line calls it. The callbacks
// look at m_main when they run and not when they are set up, so one list serves both steps and a
// reload is enough to switch it.
WeaponAlchemyScene::WeaponAlchemyScene() : PickScreen({.most = define().DEF_WEAPON_ALCHEMY_SUB_MATERIAL_MAX})
{
    addHeader(HeaderPtOnlyLib::create());
    addFooter();
    addBackBar(ReturnLib::Length::Short, "WeaponLabel.png", Align::Left);
    addOrder(SortList::AlchemyWeapon);
    m_frame = addBelow(Sprite::create("Powerup/Frame.png"));
    addHint("");
    const auto makeThumbnail = [this](const _MaterialData& stack) -> RefPtr<Node> {
        if (m_main.u_id) return MaterialLib::makeThum(stack.material_id, stack.rare_id);
        return MaterialLib::makeThumStatus(stack.material_id, stack.rare_id, stack.num);
    };
    const auto makeBox = [](auto&) {
        return NumberLib::makeBlackBox(NumberLib::MaterialBox,
                                       static_cast<int64_t>(MaterialLib::readAllData().size()),
                                       UserLib::readStatusData().material_max);
    };
    addPicks<_MaterialData>(
        {.collect = [this] { return collectStacks(); },
         .make = makeThumbnail,
         .count = makeBox,
         .note = "沒有可以選擇的素材"},
        {.ask = [this](const _MaterialData& stack) { m_main.u_id ? choose(idOf(stack)) : setMain(stack); }});
    showFrame();
}

// Of each main material the first stack, or all that can be added to it.
std::vector<_MaterialData> WeaponAlchemyScene::collectStacks() const
{
    const std::vector<int32_t> mains = WeaponLib::readAllAlchemyBaseData();
    std::vector<_MaterialData> stacks;
    for (_MaterialData& stack : MaterialLib::readAllData()) {
        // With mains {5} and stacks of 5, 5 and 7, the first step lists only the first 5, and the
        // second step only the 7. Both flags are worked out before the stack is moved from.
        const bool isMain = std::ranges::count(mains, stack.material_id) > 0;
        const bool isKnown = std::ranges::count(stacks, stack.material_id, &_MaterialData::material_id) > 0;
        if (m_main.u_id ? !isMain : isMain && !isKnown) stacks.push_back(std::move(stack));
    }
    return MaterialLib::sortMaterialData(
        MaterialLib::whereMaterialData(std::move(stacks), where().kind, where().value), sort());
}

// The picks hold ids alone, so each is looked up among the materials again. The result keeps the
// order of the ids, and an id that is no longer found is left out.
std::vector<_MaterialData> WeaponAlchemyScene::added() const
{
    const std::vector<_MaterialData> all = MaterialLib::readAllData();
    std::vector<_MaterialData> stacks;
    for (uint32_t id : picks().ids())
        if (const auto stack = std::ranges::find(all, id, idOf<_MaterialData>); stack != all.end())
            stacks.push_back(*stack);
    return stacks;
}

void WeaponAlchemyScene::setMain(const _MaterialData& stack)
{
    // Set before all else, because the hint, the list and the frame decide by m_main which step
    // they show. An empty record has u_id 0 and leads back to the first step.
    m_main = stack;
    setHint(m_main.u_id ? "請選擇次要素材" : "");
    takeAllBack();
    reload();
}

void WeaponAlchemyScene::showFrame()
{
    constexpr float Edge = 20, Top = 6;
    // All that is drawn hangs under m_face, so removing this one node clears the earlier drawing.
    // It is null at the first call.
    m_frame->removeChild(m_face);
    m_face = m_frame->addChild(Node::create());
    if (!m_main.u_id) {
        placeMiddle(*m_face, Sprite::create("Weapon/AlchemySelectMain.png"), m_frame->contentSize().middle());
        return;
    }
    auto name = MaterialLib::makeThumNameFrame(m_main);
    // The sizes are read here because the next line gives the name frame away. The same holds for
    // the two buttons below, whose places are worked out before they are moved.
    const float right = Edge + name->width(), y = m_frame->height() - Top - name->height();
    placeCorner(*m_face, std::move(name), {Edge, y});
    auto clearing = MenuItem::create("All/Button/SelectClear.png", bind(this, &WeaponAlchemyScene::clear));
    const Point corner{Edge + clearing->width() / 2, y - 3 - clearing->height() / 2};
    placeButton(*m_face, std::move(clearing), corner);

    // To start, the price has to be paid and at least one material added. Each change of the picks
    // comes back here through picksChanged, so the condition follows them.
    const ForgePrice price{.cost = m_main.alchemy, .held = UserLib::readStatusData().money};
    auto start = makeForgeButton("Weapon/Alchemy", price, price.isPaid() && !picks().isEmpty(),
                                 bind(this, &WeaponAlchemyScene::askToMix));
    const Point middle{right + 10 + start->width() / 2, m_frame->height() - Top - start->height() / 2};
    placeButton(*m_face, std::move(start), middle);
}

// What was added goes first, and then the main material.
void WeaponAlchemyScene::clear()
{
    // The sound is chosen first, as takeAllBack empties the picks that it depends on. With three
    // materials added, the first tap takes back those three and the second drops the main one.
    Sound::playEffect(picks().isEmpty() ? "SE/All/ReturnSelect.wav" : "SE/All/ContentSelect.wav");
    picks().isEmpty() ? setMain({}) : takeAllBack();
}

void WeaponAlchemyScene::askToMix()
{
    std::vector<RefPtr<Node>> thumbnails;
    for (const _MaterialData& stack : added())
        thumbnails.push_back(MaterialLib::makeThum(stack.material_id, stack.rare_id));
    askBeforeForging(
        *this,
        {.things = {Sprite::create("Popup/MainMaterialLabel.png"), MaterialLib::makeThumNameFrame(m_main),
                    Sprite::create("Popup/SubMaterialLabel.png"),
                    makePlaces(std::move(thumbnails), define().DEF_WEAPON_ALCHEMY_SUB_MATERIAL_MAX)},
         .price = {.cost = m_main.alchemy, .held = UserLib::readStatusData().money},
         .note = "消耗素材來進行新武器的練金",
         .forge = [this](Popup& popup) { mix(popup); }});
}

void WeaponAlchemyScene::mix(Popup& popup)
{
    // Counted from 0, as nowhere else.
    Dictionary subs;
    // The size before the insertion is the key, so the ids 31 and 47 become "0": 31 and "1": 47.
    for (uint32_t id : picks().ids()) subs.set(toText(static_cast<int64_t>(subs.size())), id);
    // keepGifts comes last, so it runs only for a reply that has both dictionaries which the next
    // step reads.
    const auto isWhole = [](const Dictionary& reply) {
        return reply.dictionary("result_data").exists() && reply.dictionary("create_weapon_data").exists() &&
               ForgeWork::keepGifts(reply);
    };
    ask(popup,
        {.request = {.path = "weapon/set_alchemy.php",
                     .keys = {{"main_material", m_main.u_id}, {"sub_material", subs}},
                     .parts = {"user_status", "user_weapon", "user_material", "user_material_num",
                               "weapon_img_id", optional("user_mission")},
                     .read = isWhole},
         .next = [](Layer&, const Dictionary& reply) {
             // The recipe comes out of the reply, as the weapon is not known until then. Nothing
             // of this screen is captured, so showing the result does not depend on it.
             RewardShowAnimScene::show(
                 {.recipe = WeaponLib::setWeaponAlchemyCreateData(reply.dictionary("create_weapon_data")),
                  .result = WeaponLib::setResultData(reply.dictionary("result_data")),
                  .isGiven = reply.number("present_flg") != 0,
                  .notice = "因為武器持有欄沒有空間\n已經送至禮物盒了",
                  .isQuiet = true,
                  .next = Next::plainly(routes().weaponAlchemy)});
         }});
}

// With a main material chosen, only as far as to the choice of another.
void WeaponAlchemyScene::leave()
{
    // Unlike clear, this drops the main material and the additions in one go, since setMain takes
    // all picks back.
    if (!m_main.u_id) return PickScreen::leave();
    Sound::playEffect("SE/All/ReturnSelect.wav");
    setMain({});
}

void WeaponAlchemyScene::goBack()
{
    Director::get().replace(routes().weapons());
}
