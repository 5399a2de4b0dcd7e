/*
 * Enters the quest screens into the shared table of routes, through which other code opens them
 * without including their headers. It has to run before one of these routes is used. Most entries
 * build a new scene at each call.
 */
#include "quest/QuestRoutes.h"

#include "core/Routes.h"
#include "core/StillScene.h"
#include "quest/AdvScene.h"
#include "quest/CharaStoryListScene.h"
#include "quest/CharaStoryMapScene.h"
#include "quest/ExploreRoutes.h"
#include "quest/QuestAreaScene.h"
#include "quest/QuestEventAreaScene.h"
#include "quest/QuestFriendScene.h"
#include "quest/QuestPartyScene.h"

void fillQuestRoutes()
{
    Routes& all = routes();
    all.quests = [] { return Scene::with(make<QuestAreaScene>()); };
    all.eventQuests = [] { return Scene::with(make<QuestEventAreaScene>()); };
    all.helperChoice = [](const QuestChoice& choice) { return Scene::with(make<QuestFriendScene>(choice)); };
    all.partyChoice = [](const QuestChoice& choice) { return Scene::with(make<QuestPartyScene>(choice)); };
    // The story is laid over the layer that asks for it, so this route needs the caller as well.
    all.story = [](Layer& caller, const Routes::Story& story) {
        return StillScene::over(caller, make<AdvScene>(story));
    };
    all.charaStories = [] { return Scene::with(make<CharaStoryListScene>()); };
    all.charaStoryMap = CharaStoryMapScene::load;
    fillExploreRoutes();
}
