/*
 * Lets the player pick characters, shows what they would bring, and sends the sale once it is
 * confirmed. The panel and the confirmation take their sums from the same makeAmounts, so they
 * follow the same calculation. A Way holds the path and the texts in which the two variants
 * differ, and it is handed on to the scene that follows a sale.
 */
#include "growth/CharaSaleScene.h"

#include "core/DefineLib.h"
#include "core/UserLib.h"
#include "engine/data/Fill.h"
#include "records/things/SaleLib.h"
#include "ui/popups/SaleCheck.h"
#include "ui/requests/Ask.h"

const CharaSaleScene::Way CharaSaleScene::First;
// Only the party question is replaced here; the one for expeditions keeps the default of
// Questions.
const CharaSaleScene::Way CharaSaleScene::Second{
    .path = "sale/set_chara.php",
    .questions = {.party = "已設定有隊伍！\n要取消並重新選擇嗎？"},
    .warning = "出售角色中包含\n稀有以上的%s。",
    .last = "確定要繼續嗎？",
    .isBrief = true};

CharaSaleScene::CharaSaleScene(const Way& way)
    : CharaPickScreen({.most = define().DEF_CHARA_SALE_SELECT_MAX}), m_way(way)
{
    addFooter();
    addBackBar(ReturnLib::Length::Short, "DismissLabel.png", Align::Left);
    addView(ViewChangeLib::Kind::CharaSale);
    addOrder(SortList::CharaSale);
    m_panel = addBelow(SalePanel::create([this] { sell(); }));
    addHint("按住角色可確認其能力值");
    addCharas(!m_way.isBrief);
    // Called by hand to fill the panel for the first time. The panel must exist by now, for
    // picksChanged uses it unchecked.
    picksChanged();
    m_panel->addBelow(makeClearButton());
}

std::vector<RefPtr<Node>> CharaSaleScene::makeAmounts(const std::vector<_CharaData>& charas) const
{
    int64_t gold = 0, fate = 0;
    for (const _CharaData& chara : charas) {
        gold += SaleLib::getSaleGold(static_cast<float>(chara.sale), chara.lv);
        fate += SaleLib::getSaleFate(static_cast<int8_t>(chara.rare_id), chara.tribe_id);
    }
    // Read on each call, so that the gains stand beside what the player holds at that time.
    const _UserStatus status = UserLib::readStatusData();
    return {SaleLib::makeWindow(SaleLib::NarrowWindow,
                                SaleLib::amountsOf("All/Icon/Gold.png", gold, status.money)),
            SaleLib::makeWindow(SaleLib::NarrowWindow,
                                SaleLib::amountsOf("All/Icon/Fate.png", fate, status.fate))};
}

void CharaSaleScene::picksChanged()
{
    m_panel->showWindows(makeAmounts(chosen()), !picks().isEmpty());
}

void CharaSaleScene::sell()
{
    const _Define& d = define();
    // Taken once, so that thumbnails, amounts and the warning about rare ones describe the same
    // characters.
    const std::vector<_CharaData> charas = chosen();
    std::vector<Block> notes = {
        {fill("將%s出售，並獲得%s以及%s", d.DEF_NAME_CHARA, d.DEF_NAME_POINT_GOLD, d.DEF_NAME_POINT_FATE),
         10},
        {fill("※持有%s數量上限為「%d」，無法超過此一數量", d.DEF_NAME_POINT_GOLD, d.DEF_MAX_MONEY), 9, Red},
        {fill("※熊熊族無法獲得%s", d.DEF_NAME_POINT_FATE), 9, Red}};
    // The limit of gold is taken out by its position, so it has to stay the second note above.
    if (m_way.isBrief) notes.erase(notes.begin() + 1);
    askBeforeSale(
        *this,
        {.things = makeThumbnails(charas),
         .places = d.DEF_CHARA_SALE_SELECT_MAX,
         .windows = makeAmounts(charas),
         .notes = std::move(notes),
         .warning = hasRare(charas) ? fill(m_way.warning, d.DEF_NAME_CHARA) : "",
         .last = m_way.last,
         .closesWithWarning = m_way.isBrief,
         .sell = [this](Popup& popup) {
             // The next scene is made from a copy of m_way, so it needs nothing of this scene, and
             // a brief sale is followed by a brief one.
             ask(popup,
                 {.request = {m_way.path,
                              picks().keys("chara_uid"),
                              {"user_status", "user_party", "user_explore", "user_chara", "user_weapon"}},
                  .next = Next::plainly([way = m_way] { return Scene::with(make<CharaSaleScene>(way)); })});
         }});
}
