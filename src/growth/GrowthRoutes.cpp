/*
 * Enters the screens of character growth and sale in the shared route table. Each entry builds a
 * new scene when it is called; nothing is built here.
 */
#include "growth/GrowthRoutes.h"

#include "core/Routes.h"
#include "growth/ArousalScene.h"
#include "growth/CharaSaleScene.h"
#include "growth/PowerupScene.h"
#include "growth/PowerupSelectScene.h"

void fillGrowthRoutes()
{
    Routes& all = routes();
    all.powerupSelect = [] { return Scene::with(make<PowerupSelectScene>()); };
    all.powerup = [] { return Scene::with(make<PowerupScene>()); };
    all.arousal = [] { return Scene::with(make<ArousalScene>()); };
    all.charaSale = [] { return Scene::with(make<CharaSaleScene>()); };
}
