#pragma once

#include <span>

#include "ui/ButtonGrid.h"

// An entry of a menu: its label, whether a build that the store still reviews has it, and what a tap opens.
struct _MenuData {
    const char* picture;
    bool inReview;
    void (*open)(Layer& menu);
};

// The entries of a menu as framed buttons.
RefPtr<ButtonGrid> makeMenuGrid(Layer& menu, std::span<const _MenuData> entries, Rect area, float rowGap);
