#pragma once

#include "engine/ColorLayer.h"

// What lists lay over a thumbnail to say how it stands. Where it keeps one from choosing it, a veil lies
// below.
namespace ThumLabelLib {

enum class Label {
    SelectExplore,
    SubExplore,
    AllExplore,
    NowExplore,
    SelectParty,
    SubParty,
    MainParty,
    SelectNow,
    LvMax,
    Equip,
    LvShort,
    Dimmed,
};
RefPtr<ColorLayer> create(Label label);

}  // namespace ThumLabelLib
