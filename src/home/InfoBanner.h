#pragma once

#include "engine/nodes/Layer.h"
#include "engine/nodes/Sprite.h"
#include "records/home/InfoLib.h"

namespace InfoLib {

RefPtr<Sprite> getBannerImg(const std::string& name);

// Opens what a banner is about, over the screen that it is on or in its place.
void open(Layer& screen, const _InfoBannerData& banner);

}  // namespace InfoLib
