#pragma once

#include "engine/nodes/Sprite.h"
#include "records/things/MaterialLib.h"

namespace MaterialLib {

RefPtr<Sprite> makeThum(int32_t material_id, int32_t rare_id);
// On a strip with a count.
RefPtr<Node> makeThumStatus(int32_t material_id, int32_t rare_id, int64_t count);
// In a window, with the first 16 letters of its name.
RefPtr<Node> makeThumNameFrame(const _MaterialData& material);

}  // namespace MaterialLib
