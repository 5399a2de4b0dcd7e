/*
 * Builds the tower's front screen in two forms, one for the running event and one for the days
 * when its results are shown. Each constructor reads its own set of records and passes it to
 * makeStatus() and makeBox(), which serve both. The second form shows a closed way up and leaves
 * out the draw banner. The buttons lead on to the rewards, the rankings and the box.
 */
#include "event/tower/EventTowerScene.h"

#include "core/DefineLib.h"
#include "core/StillScene.h"
#include "event/tower/EventTowerRankingScene.h"
#include "event/tower/TowerFrames.h"
#include "ui/LayoutLib.h"
#include "ui/Place.h"
#include "ui/web/WebScene.h"

namespace {

RefPtr<Node> makeFace(const char* label)
{
    auto face = LayoutLib::makeWindow(LayoutLib::Window::Gold, Pixels{260, 55});
    placeMiddle(*face, Sprite::create(label), face->contentSize().middle());
    return face;
}

}  // namespace

EventTowerScene::EventTowerScene() : EventTopScene(EventLib::readData(), Until::Ends)
{
    const UserEventTower standing = EventTowerLib::readSetUserEventData();
    showPoints(0, standing.gacha_point);
    showPage({{makeAttackButton(routes().eventTowerStages)},
              {makeStatus(EventTowerLib::readSetAreaData(), standing)},
              {makeDrawBanner()},
              {makeBox(EventLib::readGachaData(), standing.gacha_point, false)}});
}

EventTowerScene::EventTowerScene(const _EventAfterData& ended)
    : EventTopScene(ended, Until::ResultsEnd, ended.after_end_time)
{
    const UserEventTower standing = EventTowerLib::readSetUserEventAfterData();
    showPoints(0, standing.gacha_point);
    showPage({{makeClosedAttack()},
              {makeStatus(EventTowerLib::readSetAreaAfterData(), standing)},
              {makeBox(EventLib::readAfterGachaData(), standing.gacha_point, true)}});
}

RefPtr<Node> EventTowerScene::makeStatus(const EventTowerArea& area, const UserEventTower& standing)
{
    // A tower without rankings has neither a standing to show nor a use for the two buttons.
    if (area.ranking_flg <= 0) return nullptr;
    auto rewards = makeButton(makeFace("All/Label/EventReward.png"), [this] {
        StillScene::push<WebScene>(
            *this, WebPages::RankingReward.address(define().DEF_EVENT_KIND_TOWER, event().event_id));
    });
    auto rankings =
        makeButton(makeFace("All/Label/Ranking.png"), [this] { openTowerRankings(*this, event().event_id); });
    return EventTowerLib::makeNowEventStatusFrame(
        standing, area.ranking_flg,
        sideBySide({Block(std::move(rewards)).node, Block(std::move(rankings)).node}, 16));
}

RefPtr<Node> EventTowerScene::makeBox(const EventGachaData& box, int32_t stones, bool isAfter)
{
    // An id of 0 or less stands for no box.
    if (box.gacha_id <= 0) return nullptr;
    // The number is how many draws the stones pay for: 250 stones at a price of 100 make 2. A
    // price of 0 gives 0 and is never divided by. The lambda copies the box and the event's id, so
    // it does not depend on the reference passed in.
    return makeBoxBanner(EventLib::getEventGachaBannerPath(box.gacha_id),
                         box.price > 0 ? stones / box.price : 0, [=, event_id = event().event_id] {
                             return routes().towerBox(static_cast<uint32_t>(event_id),
                                                      static_cast<uint32_t>(box.gacha_id), isAfter);
                         });
}
