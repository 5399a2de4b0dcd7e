#pragma once

#include "home/MenuPage.h"

// What the player has to use or draw with.
class MenuMyItemScene final : public MenuPage {
public:
    MenuMyItemScene();
};
