/*
 * Makes stretchable windows, and windows with a text whose height follows from a number of lines.
 * A Window value picks a row of Looks, whose pixel measures become the points that NineSlice is
 * given. The gray and the brown messages both end in makeTextWindow and differ only in what they
 * pass to it.
 */
#include "ui/LayoutLib.h"

#include "engine/Director.h"
#include "ui/Text.h"

namespace {

// The picture's name tells the widths of its left edge, its upper edge and its middle, in pixels.
struct Look {
    const char* name;
    Pixels edge;
    Pixels middle;
};

// In the order of LayoutLib::Window, whose value is the index. Some names differ: GrayFlex is
// Gray31x26x2 and CreamFrameSlim is CreamFrame25x25x25.
constexpr Look Looks[] = {
    {"Gray8x8x8", {8, 8}, {8, 8}},
    {"Brown8x8x8", {8, 8}, {8, 8}},
    {"KhakiBlack20x20x20", {20, 20}, {20, 20}},
    {"EmeraldFrame36x36x36", {36, 36}, {36, 36}},
    {"BeigeFrame36x36x36", {36, 36}, {36, 36}},
    {"GrayFrame36x36x36", {36, 36}, {36, 36}},
    {"GreenShadow8x8x8", {8, 8}, {8, 8}},
    {"GrayShadow8x8x8", {8, 8}, {8, 8}},
    {"Gold31x26x2", {31, 26}, {2, 2}},
    {"Blue31x26x2", {31, 26}, {2, 2}},
    {"Gray31x26x2", {31, 26}, {2, 2}},
    {"BlueGradation_92x49x2", {92, 49}, {2, 2}},
    {"GrayGradation_92x49x2", {92, 49}, {2, 2}},
    {"CreamFrame36x36x36", {36, 36}, {36, 36}},
    {"WhiteGray27x27x2", {27, 27}, {2, 2}},
    {"GrayNavyBlue29x29x1", {29, 29}, {1, 1}},
    {"BrownWhite27x27x1", {27, 27}, {1, 1}},
    {"Wood60x60x1", {60, 60}, {1, 1}},
    {"WoodBlue60x60x1", {60, 60}, {1, 1}},
    {"WoodRed60x60x1", {60, 60}, {1, 1}},
    {"Cream25x25x1", {25, 25}, {1, 1}},
    {"CreamFrame25x25x25", {25, 25}, {25, 25}},
    {"FleshColor12x12x12", {8, 8}, {8, 8}},
};
// Finds a missing row, but not two rows in the wrong order.
static_assert(std::size(Looks) == static_cast<size_t>(LayoutLib::Window::Count));

// Twice the height of a line is one of picture pixels; 12 of them are for the edges.
RefPtr<NineSlice> makeTextWindow(LayoutLib::Window window, const std::string& text, float size, Color color,
                                 int lines, float width, bool centred, float fromTop)
{
    float line = makeText("永", size)->height() * 2;
    // Two lines of 10 points each give 2 * 20 + 12 = 52 pixels.
    auto frame = LayoutLib::makeWindow(window, Pixels{width, line * static_cast<float>(lines) + 12});
    Size area{frame->width() - 4, frame->height() - 4};
    auto label = makeText(text, size, color, area, centred ? Align::Center : Align::Left,
                          centred ? AlignY::Center : AlignY::Top);
    label->setAnchor(0, 0);
    // The label hangs from the upper edge: 20 high in a frame of 26, with 1.5 from the top, it
    // stands at 4.5.
    label->setPosition(4, frame->height() - label->height() - fromTop);
    frame->addChild(std::move(label));
    return frame;
}

}  // namespace

Size Pixels::points() const
{
    // At a content scale of 2, 246 x 38 pixels become 123 x 19 points.
    return Size{width, height} / Director::get().contentScale();
}

RefPtr<NineSlice> LayoutLib::makeWindow(Window window, Size points)
{
    const Look& look = Looks[static_cast<size_t>(window)];
    Size edge = look.edge.points(), middle = look.middle.points();
    // The last argument is the piece that stretches, measured from the picture's corner: for Gold
    // at a content scale of 2 it is {15.5, 13, 1, 1}.
    return NineSlice::create("All/Window/" + std::string(look.name) + ".png", points,
                             {edge.width, edge.height, middle.width, middle.height});
}

RefPtr<NineSlice> LayoutLib::makeAttensionWindowMsg(const std::string& text, int lines, bool centred)
{
    return makeAttensionWindowMsg(text, lines, AttensionWidth, centred);
}

RefPtr<NineSlice> LayoutLib::makeAttensionWindowMsg(const std::string& text, int lines, float width,
                                                    bool centred)
{
    return makeTextWindow(Window::Gray, text, 9, White, lines, width, centred, 1.5f);
}

RefPtr<NineSlice> LayoutLib::makeAttensionBrownWindowMsg(const std::string& text, float width, int lines)
{
    return makeTextWindow(Window::Brown, text, 12, Black, lines, width, false, 2);
}
