#pragma once

#include "engine/nodes/Sprite.h"
#include "ui/LayoutLib.h"

// Pictures that the server sends, by which a list or a screen is measured. For one that is not on the phone
// there is a blank of its size.
//
//     Banner::create(QuestLib::getAreaListPath(area.area_id), Banner::Entry);
namespace Banner {

// In a list of areas or stories; behind the title of an area's stages; the name of a stage on its button; the
// way to an event.
inline constexpr Pixels Entry{580, 150};
inline constexpr Pixels Head{640, 200};
inline constexpr Pixels Name{360, 48};
inline constexpr Pixels Event{300, 86};

RefPtr<Sprite> create(const std::string& path, Pixels size);

}  // namespace Banner
