/*
 * Fills the two routes that open an event's box. Each keeps only a reference to its family, which
 * must outlive the routes.
 */
#include "gacha/box/BoxRoutes.h"

#include "gacha/box/EventGachaScene.h"

void fillBoxRoutes()
{
    const auto opening = [](const BoxFamily& family) -> Routes::Box {
        return [&family](uint32_t event_id, uint32_t box_id, bool isAfter) {
            return EventGachaScene::open(family, int32_t(event_id), int32_t(box_id), isAfter);
        };
    };
    routes().extraBox = opening(ExtraBox);
    routes().towerBox = opening(TowerBox);
}
