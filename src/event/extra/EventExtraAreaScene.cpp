#include "event/extra/EventExtraAreaScene.h"

#include "engine/Director.h"
#include "event/extra/ExtraFrames.h"
#include "ui/Banner.h"
#include "ui/lists/QuestCells.h"
#include "ui/StageEntry.h"

namespace {

bool isClosed(const _EventExtraAreaData& area)
{
    return EventExtraLib::getRemainingTime(area) <= 0;
}

}  // namespace

EventExtraAreaScene::EventExtraAreaScene() : EventListScene(routes().eventExtra)
{
    addFooter();
    addBackBar(ReturnLib::Length::Short, "EventExtraTopLabel.png");
    addBelow(EventExtraLib::makeStatusFrame());
    addRows<_EventExtraAreaData>(
        {.collect = EventExtraLib::readAreaAllData,
         // The place of a closed one stays empty.
         .make =
             [](auto& area) {
                 auto entry = QuestCells::makeArea(
                     Banner::create(EventExtraLib::getEventAreaListPath(area.img_id), Banner::Entry),
                     EventExtraLib::getRemainingTime(area));
                 entry->setVisible(!isClosed(area));
                 return entry;
             },
         .tapped =
             [](auto& area) {
                 Director::get().replace(routes().eventExtraStages(static_cast<uint32_t>(area.area_id)));
             },
         .isOff = isClosed,
         .note = NoQuests},
        20);
}
