/*
 * Lets the player choose a character to awaken and the materials for it, shows the chance and
 * sends the choice to the server. There are two stages, told apart by hasBase(): it settles who is
 * listed, which rule judges a character and whether the order button is seen. count() puts the
 * chance into m_rules, where the notes and the popup find it, so it has to run again after each
 * change of the choice.
 */
#include "growth/ArousalScene.h"

#include <algorithm>

#include "core/DefineLib.h"
#include "growth/ArousalAnimScene.h"
#include "records/Sort.h"
#include "ui/LayoutLib.h"
#include "ui/NumberLib.h"
#include "ui/Place.h"
#include "ui/requests/Ask.h"
#include "ui/StatusPanel.h"
#include "ui/thumbnails/CharaThum.h"

namespace {

RefPtr<Node> makeChance(int percent)
{
    return makeColumn(
        {Sprite::create("Powerup/Arousal/ArousalSuccessPer.png"), NumberLib::makeMediumYellowPerNum(percent)},
        2);
}

}  // namespace

ArousalScene::ArousalScene()
    : GrowthScreen({.title = "ArousalLabel.png",
                    .startButton = "Powerup/Arousal/StartButton",
                    .hint = "長按角色可以確認其狀態",
                    .bases = SortList::ArousalChara,
                    .materials = SortList::ArousalChara},
                   define().DEF_CHARA_AROUSAL_SELECT_MAX)
{
    // A success has set the stored uid to 0, so the choice starts afresh; a failure has left it,
    // and the same base comes back.
    begin(ArousalLib::readBaseCharaUid());
}

// Those who have something left to awaken, or those made for awakening others, whatever the filter says.
std::vector<_DetailData> ArousalScene::collectCharas()
{
    const int8_t material = define().DEF_CHARA_KIND_AROUSAL;
    if (hasBase()) {
        // Materials of the lowest rarity come first.
        auto charas = sorted(CharaLib::readAllData(), &_CharaData::rare_id, Order::Ascending);
        std::erase_if(charas, [material](const auto& chara) { return chara.kind != material; });
        return DetailLib::ownedPairs(std::move(charas), WeaponLib::readData(), sort());
    }
    std::vector<_DetailData> pairs = ownedCharas();
    // A base needs at least one ability id other than 0: one with 0 and 7 stays, one with only
    // zeros goes, and so do the characters made as materials.
    std::erase_if(pairs, [material](const _DetailData& pair) {
        return pair.chara.kind == material ||
               std::ranges::none_of(pair.chara.non_rel_ability_id, [](uint32_t id) { return id != 0; });
    });
    return pairs;
}

Standing ArousalScene::standing(const _CharaData& chara) const
{
    return hasBase() ? m_rules.asArousalMaterial(chara) : m_rules.asArousalBase(chara);
}

CharaPickScreen::Questions ArousalScene::questions() const
{
    return {"已經被設定在隊伍中！\n是否要解除選擇？", "已經被設定在探險隊中！\n是否要解除選擇？"};
}

void ArousalScene::count()
{
    order()->setVisible(!hasBase());
    // Without materials the points stay at 0. What a material is worth depends on the base as
    // well, so another base needs a new count.
    int64_t points = 0;
    for (const _CharaData& material : materials())
        points += ArousalLib::getMaterialPoint(m_points, base(), material);
    m_rules.successPer = ArousalLib::getSuccessPer(ArousalLib::getNeedPoint(m_costs, base()), points);
}

std::vector<RefPtr<Node>> ArousalScene::baseNotes() const
{
    return {CharaLib::makeArousalRest(base().arousal_quant)};
}

std::vector<RefPtr<Node>> ArousalScene::startNotes() const
{
    return {Sprite::create("Powerup/Arousal/ArousalSuccessPer.png"),
            NumberLib::makeMediumYellowPerNum(m_rules.successPer)};
}

void ArousalScene::start()
{
    auto window = LayoutLib::makeWindow(LayoutLib::Window::Brown, Pixels{200, 125});
    placeMiddle(*window, makeChance(m_rules.successPer), window->contentSize().middle());
    auto status = CharaLib::makeMyStatusFrame(baseWithWeapon().front().chara);
    askBefore({.frame = PopupLib::Frame::MediumNormal,
               .status = NumberLib::makeRow({std::move(status), std::move(window)}, 10),
               .notes = {{"消耗素材角色，來讓基礎角色覺醒", 10}},
               .button = "Popup/Button/Arousal.png",
               .act = [this](Popup& popup) { awaken(popup); }});
}

void ArousalScene::awaken(Layer& popup)
{
    // chosen() is copied before the request goes out, since the reply brings a new user_chara and
    // this scene is then replaced. A failed awakening comes this way too: success_flg only decides
    // what the next scene plays.
    const auto show = [charas = chosen()](Layer&, const Dictionary& reply) {
        Director::get().replaceAll(Scene::with(
            make<ArousalAnimScene>(charas, isTrue(reply.text("success_flg")), reply.text("ability_name"))));
    };
    ask(popup, {.request = {"arousal/set_chara.php",
                            keys(),
                            {"user_status", "user_party", "user_explore", "user_chara", "user_weapon"}},
                .next = show});
}
