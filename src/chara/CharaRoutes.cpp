/*
 * Fills the character entries of routes() with functions that build the scenes, so that callers
 * need not know the scene classes.
 */
#include "chara/CharaRoutes.h"

#include "chara/CharaDetailScene.h"
#include "chara/CharaListScene.h"
#include "chara/EditScene.h"
#include "core/Routes.h"

void fillCharaRoutes()
{
    routes().charaList = [] { return Scene::with(make<CharaListScene>()); };
    routes().partyEdit = [] { return Scene::with(make<EditScene>()); };
    routes().charaDetail = [](size_t index, const std::vector<_DetailData>& pairs, bool isViewOnly) {
        using enum CharaDetailScene::Use;
        // Own alone offers the lock button and the change of weapon.
        return Scene::with(make<CharaDetailScene>(index, pairs, isViewOnly ? ViewOnly : Own));
    };
    routes().charaBook = [](size_t index, const std::vector<_DetailData>& charas) {
        return Scene::with(make<CharaDetailScene>(index, charas, CharaDetailScene::Use::Book));
    };
}
