#include "event/EventRoutes.h"

#include "core/DefineLib.h"
#include "core/Routes.h"
#include "event/EventStoryScene.h"
#include "event/extra/EventExtraAfterScene.h"
#include "event/extra/EventExtraScene.h"
#include "event/extra/EventExtraStageScene.h"
#include "event/raid/EventRaidScene.h"
#include "event/raid/EventRaidTimeScene.h"
#include "event/raid/RaidRequests.h"
#include "event/tower/TowerRoutes.h"
#include "records/event/EventLib.h"

void fillEventRoutes()
{
    Routes& all = routes();
    all.eventExtra = [] { return Scene::with(make<EventExtraScene>()); };
    all.eventExtraAfter = [] { return Scene::with(make<EventExtraAfterScene>()); };
    all.eventExtraStages = [](uint32_t area_id) { return Scene::with(make<EventExtraStageScene>(area_id)); };
    all.eventRaid = [] { return Scene::with(make<EventRaidScene>()); };
    all.eventRaidEntry = RaidRequests::enter;
    all.eventRaidOver = RaidRequests::giveUpAlone;
    all.eventRaidTimes = [] { return Scene::with(make<EventRaidTimeScene>()); };
    all.eventStory = [](const std::string& script) {
        const bool isTower = EventLib::readData().kind == define().DEF_EVENT_KIND_TOWER;
        return Scene::with(make<EventStoryScene>(script, isTower ? routes().eventTower : routes().eventRaid));
    };
    all.eventRaidLost = RaidRequests::reportLoss;
    fillTowerRoutes();
}
