/*
 * Chooses the scene for an event by comparing its kind with values from the definitions, and the
 * picture that stands for its points.
 */
#include "ui/EventScreens.h"

#include "core/DefineLib.h"
#include "core/Routes.h"
#include "engine/data/Fill.h"
#include "records/event/EventRaidLib.h"
#include "records/event/EventTowerLib.h"

RefPtr<Scene> EventLib::makeTopScene(int32_t kind)
{
    const _Define& d = define();
    // A non-empty result of readStory goes before the kind's own scene, provided isPlayed accepts
    // the kind.
    if (const std::string story = readStory(); !story.empty() && isPlayed(kind))
        return routes().eventStory(story);
    if (kind == d.DEF_EVENT_KIND_EXTRA) return routes().eventExtra();
    if (kind == d.DEF_EVENT_KIND_RAID)
        return EventRaidLib::isUserFile() ? routes().eventRaid() : routes().eventRaidEntry();
    if (kind == d.DEF_EVENT_KIND_TOWER)
        return EventTowerLib::isExistsUserEventData() ? routes().eventTower() : routes().eventTowerEntry();
    return nullptr;
}

RefPtr<Scene> EventLib::makeAfterScene(int32_t kind)
{
    if (kind == define().DEF_EVENT_KIND_EXTRA) return routes().eventExtraAfter();
    if (kind == define().DEF_EVENT_KIND_TOWER) return routes().eventTowerAfter();
    // Raids and unknown kinds end here, so the caller has to expect null.
    return nullptr;
}

RefPtr<Sprite> EventLib::makePointIcon(int32_t point_id)
{
    // Any id but 2, 3 and 4 falls to Blue, 0 included.
    const char* stone = point_id == 2 ? "Yellow" : point_id == 3 || point_id == 4 ? "Green" : "Blue";
    return Sprite::create(fill("Event/Extra/GachaIcon/%sStone.png", stone));
}
