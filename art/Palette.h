/*
 * Fixes the shared set of named colours at compile time and declares the lookup that turns text
 * into a Color. The constants are inline, so all sources that include them refer to the same
 * objects and no separate definition is needed.
 */
#pragma once

#include <string_view>

#include "engine/drawing/Geometry.h"

// The colours that everything is drawn with.
namespace Palette {

inline constexpr Color Ink{62, 32, 30};
inline constexpr Color Wood{139, 90, 54};
inline constexpr Color Cream{255, 246, 220};
inline constexpr Color Parchment{240, 218, 172};
inline constexpr Color Gold{255, 200, 72};
inline constexpr Color Amber{240, 142, 40};
inline constexpr Color Red{214, 58, 62};
inline constexpr Color Pink{246, 116, 158};
inline constexpr Color Purple{146, 92, 214};
inline constexpr Color Blue{62, 124, 222};
inline constexpr Color Aqua{70, 196, 232};
inline constexpr Color Green{92, 182, 84};
inline constexpr Color Lime{172, 214, 74};
inline constexpr Color Gray{136, 134, 146};
inline constexpr Color Silver{206, 212, 226};
inline constexpr Color Night{34, 38, 78};

}  // namespace Palette

// By its name, or as rrggbb.
Color colorNamed(std::string_view name);
