/*
 * Turns the results of a draw into the cards that DrawShow reveals, and adds what follows the
 * reveal. In the final frame each card becomes a button that opens the character's details. If
 * bonuses came with the draw, listed() holds Next back until showBonuses() has put their scene on
 * top. m_charas keeps the order of the results, so an index means the same character here and in
 * DrawShow.
 */
#include "gacha/GachaAnimScene.h"

#include <algorithm>

#include "core/DefineLib.h"
#include "core/Routes.h"
#include "core/ShareLib.h"
#include "core/Sound.h"
#include "core/StillScene.h"
#include "core/UserLib.h"
#include "gacha/GachaPresentBonusScene.h"
#include "gacha/GachaScene.h"

namespace {

// Until the frame has opened.
constexpr float FrameOpening = 0.3f;

// One entry for each result, in the same order, which makeCard() depends on. The type matters only
// for the flag: the same rarity may be announced in one kind of draw and not in another.
std::vector<DrawShow::Drawn> toDrawn(int8_t type, const std::vector<_GachaResultData>& results)
{
    std::vector<DrawShow::Drawn> drawn;
    for (const auto& [new_flg, data] : results)
        drawn.push_back({.chara = data.chara,
                         .rarity = data.chara.rare_id,
                         .hasFlag = DrawShow::announces(type, data.chara.rare_id),
                         .isNew = new_flg != 0});
    return drawn;
}

}  // namespace

GachaAnimScene::GachaAnimScene(uint32_t tab_id, int8_t type, const std::vector<_GachaResultData>& results,
                               std::vector<_GachaPresentBonusData> bonuses)
    : DrawShow(toDrawn(type, results)), m_tab_id(tab_id), m_bonuses(std::move(bonuses))
{
    // The whole list is kept because the detail screen is given all characters together with the
    // index of the tapped one.
    for (const _GachaResultData& result : results) m_charas.push_back(result.data);
    // A player who is lucky may like to say so.
    const bool isLucky = std::ranges::any_of(
        m_charas, [](const _DetailData& one) { return one.chara.rare_id == define().DEF_RARE_UR; });
    // Only raises a shared flag; nothing is shown here. It takes both a UR among the results and a
    // status that still stands at DEF_REEVIEW_NON.
    if (isLucky && UserLib::readStatusData().reeview_flg == define().DEF_REEVIEW_NON)
        share().reeviewFlg = true;
}

Block GachaAnimScene::makeCard(size_t index)
{
    // Wraps the card of the base class, so its look stays the same and only the tap is added. The
    // details are pushed, which leaves this frame in place to come back to.
    return MenuItem::create(DrawShow::makeCard(index).node, bind(this, [this, index] {
                                Sound::playEffect("SE/All/ContentSelect.wav");
                                Director::get().push(routes().charaDetail(index, m_charas, true));
                            }));
}

void GachaAnimScene::listed()
{
    if (m_bonuses.empty()) return;
    // Otherwise the player could leave during the 0.3 before the bonuses come, and would not see
    // them.
    setNextEnabled(false);
    once(&GachaAnimScene::showBonuses, FrameOpening);
}

void GachaAnimScene::showBonuses()
{
    // Switched on before the push, so that Next works as soon as the bonus scene has closed.
    setNextEnabled(true);
    StillScene::push<GachaPresentBonusScene>(*this, m_bonuses);
}

void GachaAnimScene::next()
{
    leaveTo(Scene::with(make<GachaScene>(m_tab_id)));
}
