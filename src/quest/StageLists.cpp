/*
 * Finds the screen that lists the stages for the kind of a choice, by building it here or by
 * calling a route. The kinds come from define() and are tried one after another.
 */
#include "quest/StageLists.h"

#include "core/DefineLib.h"
#include "core/Routes.h"
#include "quest/QuestEventStageScene.h"
#include "quest/QuestStageScene.h"

RefPtr<Scene> stageListOf(const QuestChoice& choice)
{
    const _Define& d = define();
    // These two lists get the whole choice; the routes below get at most the ids they need.
    if (choice.kind == d.DEF_QUEST_KIND_NORMAL) return Scene::with(make<QuestStageScene>(choice));
    if (choice.kind == d.DEF_QUEST_KIND_EVENT_QUEST) return Scene::with(make<QuestEventStageScene>(choice));
    if (choice.kind == d.DEF_QUEST_KIND_EVENT_EXTRA) return routes().eventExtraStages(choice.area_id);
    if (choice.kind == d.DEF_QUEST_KIND_EVENT_RAID) return routes().eventRaidTimes();
    if (choice.kind == d.DEF_QUEST_KIND_EVENT_TOWER) return routes().eventTowerStages();
    if (choice.kind == d.DEF_QUEST_KIND_CHARA_STORY)
        return routes().charaStoryMap(choice.area_id, choice.story_id);
    return nullptr;
}
