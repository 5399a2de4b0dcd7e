/*
 * Draws an item by its bare picture, or Thumbnail::None for an item_id of 0.
 */
#pragma once

#include "engine/nodes/Sprite.h"
#include "records/things/ItemLib.h"
#include "ui/thumbnails/Thumbnail.h"

namespace ItemLib {

inline RefPtr<Sprite> makeThum(uint32_t item_id)
{
    return Sprite::create(item_id ? getThumPath(item_id) : Thumbnail::None);
}

}  // namespace ItemLib
