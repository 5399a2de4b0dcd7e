#pragma once

#include "engine/nodes/Action.h"
#include "engine/nodes/Sprite.h"

namespace ThumEmitLib {

// The pulsing glow behind a thumbnail that is to be noticed.
inline RefPtr<Sprite> create()
{
    auto glow = Sprite::create("All/Thum/Emit.png");
    glow->run(Actions::forever(Actions::sequence({Actions::fadeOut(0.7f), Actions::fadeIn(0.7f)})));
    return glow;
}

}  // namespace ThumEmitLib
