#include "event/extra/EventExtraAfterScene.h"

#include "event/extra/ExtraFrames.h"

EventExtraAfterScene::EventExtraAfterScene() : EventTopScene(EventLib::readAfterData(), Until::Closes)
{
    std::vector<Block> blocks{
        {EventExtraLib::makePointWindow(EventExtraLib::readUserEventExtraAfterData().total_point,
                                        EventExtraLib::readPointAfterAllData())},
        {makeClosedAttack()}};
    const _EventExtraData settings = EventExtraLib::readEventExtraData(event().event_id);
    if (settings.gacha_id > 0)
        blocks.emplace_back(
            makeBoxBanner(EventExtraLib::getEventExtraGachaBannerPath(settings.gacha_id), 0, [settings] {
                return routes().extraBox(static_cast<uint32_t>(settings.event_id),
                                         static_cast<uint32_t>(settings.gacha_id), true);
            }));
    showPage(std::move(blocks));
}
