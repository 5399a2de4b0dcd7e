#pragma once

#include "core/AssetPath.h"
#include "core/DefineLib.h"

namespace MotionLib {

// The animation shared by all characters, or enemies, of one motion number.
inline std::string getSamPath(int32_t motion_id)
{
    return assetPath(define().DEF_MOTION_SAM_PATH, motion_id, motion_id);
}

}  // namespace MotionLib
