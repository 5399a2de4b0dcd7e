#pragma once

#include <string>

#include "engine/nodes/NineSlice.h"

// A size in pixels of the pictures, as most windows' sizes are told. Those that follow from the screen are
// points.
struct Pixels {
    float width = 0;
    float height = 0;

    Size points() const;
};

// The stretchable windows behind lists, labels and explanations.
namespace LayoutLib {

enum class Window {
    Gray,
    Brown,
    KhakiBlack,
    EmeraldFrame,
    BeigeFrame,
    GrayFrame,
    GreenShadow,
    GrayShadow,
    Gold,
    Blue,
    GrayFlex,
    BlueGradation,
    GrayGradation,
    CreamFrame,
    WhiteGray,
    GrayNavyBlue,
    BrownWhite,
    Wood,
    WoodBlue,
    WoodRed,
    Cream,
    CreamFrameSlim,
    FleshColor,
    Count,
};

RefPtr<NineSlice> makeWindow(Window window, Size points);
inline RefPtr<NineSlice> makeWindow(Window window, Pixels size)
{
    return makeWindow(window, size.points());
}

// The sizes that many screens use.
inline constexpr Pixels BrownShort{246, 38};
inline constexpr Pixels BrownMedium{305, 29};
inline constexpr Pixels BrownLong{522, 84};
inline constexpr Pixels BrownMediumChara{253, 94};
inline constexpr Pixels BrownResultChara{266, 104};
inline constexpr Pixels BrownBigChara{298, 125};
inline constexpr Pixels BrownWide{574, 126};
inline constexpr Pixels KhakiBlackLong{588, 113};
inline constexpr Pixels KhakiBlackLongBig{596, 180};
inline constexpr Pixels CreamFrameLong{550, 108};

// A gray window with a white text, as high as so many lines. The width is in picture pixels.
inline constexpr float AttensionWidth = 504;
RefPtr<NineSlice> makeAttensionWindowMsg(const std::string& text, int lines, bool centred = false);
RefPtr<NineSlice> makeAttensionWindowMsg(const std::string& text, int lines, float width, bool centred);
// The same in brown, with a black text.
RefPtr<NineSlice> makeAttensionBrownWindowMsg(const std::string& text, float width, int lines);

}  // namespace LayoutLib
