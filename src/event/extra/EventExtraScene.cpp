#include "event/extra/EventExtraScene.h"

#include "core/AssetPath.h"
#include "core/DefineLib.h"
#include "core/ShareLib.h"
#include "core/StillScene.h"
#include "event/extra/EventExtraAreaScene.h"
#include "event/extra/ExtraFrames.h"
#include "ui/web/WebScene.h"

namespace {

// A notice may lead here while another event runs.
_EventData readExtraEvent()
{
    const _EventData event = EventLib::readData();
    return event.kind == define().DEF_EVENT_KIND_EXTRA ? event : _EventData();
}

}  // namespace

EventExtraScene::EventExtraScene() : EventTopScene(readExtraEvent(), Until::Closes)
{
    if (!isOpen()) {
        showPage({});
        return;
    }
    const _UserEventExtra points = EventExtraLib::readUserEventExtraData();
    const _EventExtraData settings = EventExtraLib::readEventExtraData(event().event_id);
    const _EventExtraGachaData box = EventExtraLib::readEventExtraGachaData(settings.gacha_id);
    std::vector<Block> blocks{
        {EventExtraLib::makePointWindow(points.total_point, EventExtraLib::readPointAllData())},
        {makeRankingButton()},
        {makeAttackButton([] { return Scene::with(make<EventExtraAreaScene>()); })},
        {makeDrawBanner()}};
    if (settings.gacha_id > 0) {
        showPoints(settings.point_id, points.gacha_point);
        blocks.emplace_back(makeBoxBanner(EventExtraLib::getEventExtraGachaBannerPath(settings.gacha_id),
                                          box.price > 0 ? points.gacha_point / box.price : 0, [settings] {
                                              return routes().extraBox(
                                                  static_cast<uint32_t>(settings.event_id),
                                                  static_cast<uint32_t>(settings.gacha_id), false);
                                          }));
    }
    showPage(std::move(blocks));
}

RefPtr<MenuItem> EventExtraScene::makeRankingButton()
{
    return makeButton(Sprite::create(assetPath("img/event/%d_rank.png", event().event_id)), [this] {
        StillScene::push<WebScene>(*this, WebPages::EventRanking.address(event().event_id, share().ownId));
    });
}
