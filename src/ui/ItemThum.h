/*
 * An item id of 0 gets the picture Thumbnail::None instead of a path lookup.
 */
#pragma once

#include "engine/Sprite.h"
#include "records/ItemLib.h"
#include "ui/Thumbnail.h"

namespace ItemLib {

inline RefPtr<Sprite> makeThum(uint32_t item_id)
{
    return Sprite::create(item_id ? getThumPath(item_id) : Thumbnail::None);
}

}  // namespace ItemLib
