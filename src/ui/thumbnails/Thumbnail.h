#pragma once

#include <cstdint>
#include <string>

#include "engine/nodes/Sprite.h"

// What the thumbnails of characters, weapons, materials and items have in common.
namespace Thumbnail {

inline constexpr const char* None = "All/Thum/None.png";

// The ground tells the attribute, -1 for what has none, and the better rarities.
std::string groundPath(int attribute, int rarity);
std::string framePath(int rarity);
// A picture on its ground, in the frame of its rarity.
RefPtr<Sprite> make(const std::string& ground, const std::string& picture, int rarity);

// Pulsing, behind it.
void addGlow(Node& thumbnail);

// Stands on a strip with a number at its right end.
RefPtr<Node> onStrip(RefPtr<Node> thumbnail, const std::string& strip, int64_t number, float raised = 0);
// The strip for what a list shows: 1 attack, 2 hit points.
const char* statusStrip(int8_t viewType);

// Lays a label or a mark over it, from its upper left corner.
void cover(Node& thumbnail, RefPtr<Node> with);

}  // namespace Thumbnail
