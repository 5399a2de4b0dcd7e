/*
 * Lists the event areas that pass the filter of the records, each with its remaining time, and
 * leads to their stages or to the top screen of the current event. The origin is not used for the
 * list; it is only carried on, so that coming back from the stages restores it.
 */
#include "quest/QuestEventAreaScene.h"

#include "core/DefineLib.h"
#include "engine/Director.h"
#include "quest/StageLists.h"
#include "records/quest/QuestLib.h"
#include "ui/Banner.h"
#include "ui/EventScreens.h"
#include "ui/lists/QuestCells.h"
#include "ui/requests/DayWatch.h"

QuestEventAreaScene::QuestEventAreaScene(uint32_t origin) : QuestTopScene("Quest/BG/Event.png")
{
    addIcon(Sprite::create("Quest/Icon/Normal.png"), Align::Right, routes().quests);
    // Without an event there is no banner. The kind is copied into the callback, as event ends
    // with this block.
    if (const _EventData event = EventLib::readData(); event.event_id > 0) {
        auto banner = Banner::create(EventLib::getEventTopBannerPath(event.event_id), Banner::Event);
        banner->setScale(0.9f);
        addIcon(std::move(banner), Align::Left, [kind = event.kind] { return EventLib::makeTopScene(kind); });
    }
    addRows<_QuestEventAreaData>(
        {.collect = [] { return QuestLib::whereEventAreaData(QuestLib::readEventAreaData()); },
         .make =
             [](auto& area) {
                 auto banner = Banner::create(QuestLib::getEventAreaListPath(area.img_id), Banner::Entry);
                 return QuestCells::makeArea(std::move(banner), QuestLib::getRemainingTime(area));
             },
         .tapped =
             [origin](auto& area) {
                 Director::get().replace(stageListOf({.origin = origin,
                                                      .area_id = static_cast<uint32_t>(area.area_id),
                                                      .kind = define().DEF_QUEST_KIND_EVENT_QUEST}));
             },
         .note = NoQuests});
    // Gets the means to build this screen again with the same origin, which collects the areas and
    // their times afresh.
    addChild(make<DayWatch>(*this, [origin] { return Scene::with(make<QuestEventAreaScene>(origin)); }));
}
