#pragma once

#include "engine/nodes/Node.h"
#include "records/things/MaterialLib.h"
#include "ui/lists/DrumrollLib.h"

// What the screens have in common that list the player's materials.
namespace OwnedMaterials {

std::vector<_MaterialNum> collect(DrumrollLib::Filter where, int8_t sort);
RefPtr<Node> makeThumbnail(const _MaterialNum& material);
// How many pieces these are, and for how many there is room.
RefPtr<Node> makeBox(const std::vector<_MaterialNum>& materials);

}  // namespace OwnedMaterials
