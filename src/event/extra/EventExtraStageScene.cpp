#include "event/extra/EventExtraStageScene.h"

#include "core/DefineLib.h"
#include "event/extra/EventExtraAreaScene.h"
#include "event/extra/ExtraFrames.h"
#include "records/quest/ClearLimit.h"
#include "ui/Banner.h"
#include "ui/lists/QuestCells.h"
#include "ui/StageEntry.h"

EventExtraStageScene::EventExtraStageScene(uint32_t area_id)
    : EventListScene([] { return Scene::with(make<EventExtraAreaScene>()); })
{
    addHeader();
    addFooter();
    addBackBar(ReturnLib::Length::Short, "EventExtraAreaLabel.png");
    addBelow(EventExtraLib::makeStatusFrame());
    const auto id = static_cast<int32_t>(area_id);
    const std::vector<_UserEventExtraStage> clears = EventExtraLib::readUserEventExtraStage(id);
    addRows<_EventExtraStageData>(
        {.collect = [=] { return withClearsLeft(EventExtraLib::getStageData(id), clears); },
         .make =
             [clears](auto& stage) {
                 auto name =
                     Banner::create(EventExtraLib::getEventStageNamePath(stage.stage_id), Banner::Name);
                 return QuestCells::makeStage(std::move(name), stage, clearCount(clears, stage.stage_id));
             },
         .tapped =
             [this, area_id](auto& stage) {
                 enterStage(*this, stage.act,
                            {.area_id = area_id,
                             .stage_id = static_cast<uint32_t>(stage.stage_id),
                             .kind = define().DEF_QUEST_KIND_EVENT_EXTRA});
             },
         .note = NoQuests},
        20);
}
