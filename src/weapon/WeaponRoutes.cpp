/*
 * Fills the shared routes with functions that build the weapon and material screens, so that other
 * code can open them without including their headers. A call builds a new screen. The filling has
 * to come before the first use of these routes.
 */
#include "weapon/WeaponRoutes.h"

#include "core/Routes.h"
#include "weapon/CharaWeaponChangeScene.h"
#include "weapon/CharaWeaponSelectScene.h"
#include "weapon/MaterialListScene.h"
#include "weapon/MaterialSaleScene.h"
#include "weapon/WeaponAlchemyScene.h"
#include "weapon/WeaponCreateScene.h"
#include "weapon/WeaponDecompose.h"
#include "weapon/WeaponDetailScene.h"
#include "weapon/WeaponRemake.h"
#include "weapon/WeaponSaleScene.h"
#include "weapon/WeaponScene.h"

void fillWeaponRoutes()
{
    // A reference, since a copy would leave the shared routes unfilled.
    Routes& all = routes();
    all.weapons = [] { return Scene::with(make<WeaponScene>()); };
    all.weaponCreate = [] { return Scene::with(make<WeaponCreateScene>()); };
    all.weaponAlchemy = [] { return Scene::with(make<WeaponAlchemyScene>()); };
    // Decomposing and remaking go through enter, because their table must be downloaded before the
    // screen is built. The screen keeps a reference to the object passed here, which is a global
    // for that reason among others.
    all.weaponDecompose = [] { return WeaponReworkScene::enter(weaponDecompose); };
    all.weaponRemake = [] { return WeaponReworkScene::enter(weaponRemake); };
    all.weaponSale = [] { return Scene::with(make<WeaponSaleScene>()); };
    all.materials = [] { return Scene::with(make<MaterialListScene>()); };
    all.materialSale = [] { return Scene::with(make<MaterialSaleScene>()); };
    all.weaponChange = [] { return Scene::with(make<CharaWeaponChangeScene>()); };
    all.weaponSelect = [](uint32_t weapon_uid, uint32_t chara_uid) {
        return Scene::with(make<CharaWeaponSelectScene>(weapon_uid, chara_uid));
    };
    all.weaponDetail = [](size_t index, const std::vector<_DetailData>& pairs, bool isViewOnly) {
        return Scene::with(make<WeaponDetailScene>(index, pairs, isViewOnly));
    };
}
