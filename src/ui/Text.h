#pragma once

#include <string>
#include <vector>

#include "engine/nodes/Label.h"

inline constexpr Color Brown{97, 87, 54};
inline constexpr Color Red{255, 0, 0};
inline constexpr Color Blue{0, 0, 255};

// A text in the game's font. The size is that on a screen of 320 points.
RefPtr<Label> makeText(const std::string& text, float size, Color color = White, Size box = {},
                       Align align = Align::Center, AlignY alignY = AlignY::Top);

struct ColoredText {
    std::string text;
    Color color;
};
// Texts of several colours in one line.
RefPtr<Node> makeTextLine(const std::vector<ColoredText>& texts, float size);
