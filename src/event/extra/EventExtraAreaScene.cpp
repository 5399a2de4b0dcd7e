#include "event/extra/EventExtraAreaScene.h"

#include "engine/Director.h"
#include "event/extra/ExtraFrames.h"
#include "ui/Banner.h"
#include "ui/lists/QuestCells.h"
#include "ui/requests/DayWatch.h"
#include "ui/StageEntry.h"

EventExtraAreaScene::EventExtraAreaScene() : EventListScene(routes().eventExtra)
{
    addFooter();
    addBackBar(ReturnLib::Length::Short, "EventExtraTopLabel.png");
    addBelow(EventExtraLib::makeStatusFrame());
    addRows<_EventExtraAreaData>(
        {.collect = [] { return EventExtraLib::whereAreaData(EventExtraLib::readAreaAllData()); },
         .make =
             [](auto& area) {
                 return QuestCells::makeArea(
                     Banner::create(EventExtraLib::getEventAreaListPath(area.img_id), Banner::Entry),
                     EventExtraLib::getRemainingTime(area));
             },
         .tapped =
             [](auto& area) {
                 Director::get().replace(routes().eventExtraStages(static_cast<uint32_t>(area.area_id)));
             },
         .note = NoQuests},
        20);
    addChild(make<DayWatch>(*this, [] { return Scene::with(make<EventExtraAreaScene>()); }));
}
