#pragma once

#include "engine/nodes/Animation.h"
#include "records/things/WeaponLib.h"

// The alchemist's kettle: things fly into it and change, and a weapon comes out.
namespace WeaponLib {

RefPtr<Animation> makeAnim(int id, AnimationListener* listener);

// Puts in what goes into the kettle, which is materials or weapons, and what comes out.
enum class Ingredients { Materials, Weapons };
void changeImageParts(Animation& kettle, const _WeaponCreateData& recipe, Ingredients ingredients);

}  // namespace WeaponLib
