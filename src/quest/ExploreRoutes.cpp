/*
 * Installs the route by which other screens open the expedition list.
 */
#include "quest/ExploreRoutes.h"

#include "core/Routes.h"
#include "quest/ExploreScene.h"

void fillExploreRoutes()
{
    routes().explore = [] { return Scene::with(make<ExploreScene>()); };
}
