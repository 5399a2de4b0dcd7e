#include "chara/CharaRoutes.h"

#include "chara/CharaListScene.h"
#include "core/Routes.h"

void fillCharaRoutes()
{
    routes().charaList = [] { return Scene::with(make<CharaListScene>()); };
}
