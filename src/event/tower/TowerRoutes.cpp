/*
 * Enters the tower's screens into the shared route table, as functions that build a new scene at
 * each call.
 */
#include "event/tower/TowerRoutes.h"

#include "core/Routes.h"
#include "event/EventStoryScene.h"
#include "event/tower/EventTowerAfterScene.h"
#include "event/tower/EventTowerStageScene.h"

void fillTowerRoutes()
{
    Routes& all = routes();
    all.eventTowerEntry = [] {
        // The route is looked up when the entry is called, so it may be assigned further down.
        return eventEntry("event/tower/update_first.php", "user_event_tower_data", routes().eventTower);
    };
    all.eventTower = [] { return Scene::with(make<EventTowerScene>()); };
    all.eventTowerAfter = [] { return Scene::with(make<EventTowerAfterScene>()); };
    all.eventTowerStages = [] { return Scene::with(make<EventTowerStageScene>()); };
}
