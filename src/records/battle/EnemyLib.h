#pragma once

#include "core/AssetPath.h"
#include "core/DefineLib.h"

namespace EnemyLib {

// The downloaded pictures of an enemy, with a %s for the name of each part.
inline std::string getFullPath(uint32_t img_id)
{
    return assetPath(define().DEF_IMG_ENEMY_PATH, img_id, "%s");
}
inline std::string getTribePath(int8_t tribe_id) { return fill("All/Enemy/Tribe/%d.png", tribe_id); }

}  // namespace EnemyLib
