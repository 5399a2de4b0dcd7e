/*
 * Looks up what a chosen stage costs and how many revives it allows, in the library that keeps
 * stages of its kind. Raids need no id, towers and character stories go by stage_id alone, and the
 * other kinds need area and stage. An unknown kind, or a story stage without need data, gets the
 * defaults: 0 points and no limit.
 */
#include "records/quest/QuestChoice.h"

#include "core/DefineLib.h"
#include "records/event/EventExtraLib.h"
#include "records/event/EventRaidLib.h"
#include "records/event/EventTowerLib.h"
#include "records/quest/CharaStoryLib.h"
#include "records/quest/QuestLib.h"

StageTerms readStageTerms(const QuestChoice& choice)
{
    const _Define& d = define();
    const auto area = static_cast<int32_t>(choice.area_id), stage = static_cast<int32_t>(choice.stage_id);
    const auto termsOf = [](const auto& record) { return StageTerms{record.act, record.revival_max}; };
    if (choice.kind == d.DEF_QUEST_KIND_NORMAL) return termsOf(QuestLib::readStageData(area, stage));
    if (choice.kind == d.DEF_QUEST_KIND_EVENT_QUEST)
        return termsOf(QuestLib::readEventStageData(area, stage));
    if (choice.kind == d.DEF_QUEST_KIND_EVENT_EXTRA)
        return termsOf(EventExtraLib::readStageData(area, stage));
    if (choice.kind == d.DEF_QUEST_KIND_EVENT_RAID) return termsOf(EventRaidLib::readStageData());
    // Only act is given here and for stories, so revival_max keeps its default of 255.
    if (choice.kind == d.DEF_QUEST_KIND_EVENT_TOWER)
        return {static_cast<int32_t>(EventTowerLib::readSetEachStageData(choice.stage_id).act)};
    if (choice.kind == d.DEF_QUEST_KIND_CHARA_STORY)
        if (const auto need = CharaStoryLib::readCharaStoryMapChipStageNeedData(choice.stage_id))
            return {need->act};
    return {};
}
