#include "ui/EventScreens.h"

#include "core/DefineLib.h"
#include "core/Routes.h"
#include "records/event/EventRaidLib.h"
#include "records/event/EventTowerLib.h"

RefPtr<Scene> EventLib::makeTopScene(int32_t kind)
{
    const _Define& d = define();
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
    return nullptr;
}
