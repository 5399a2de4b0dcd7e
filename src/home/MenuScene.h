#pragma once

#include "ui/Screen.h"

// Leads to all that is neither played nor bought: the player's things, the settings, and ways out of the
// game.
class MenuScene final : public Screen {
public:
    MenuScene();
};
