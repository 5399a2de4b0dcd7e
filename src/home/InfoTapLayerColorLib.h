#pragma once

#include "ui/lists/SlidingPages.h"

// The banners of the home screen, one at a time. A tap opens what the banner is about. Without banners there
// is nothing.
namespace InfoTapLayerColorLib {

RefPtr<SlidingPages> create();

}  // namespace InfoTapLayerColorLib
