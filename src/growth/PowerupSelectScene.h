#pragma once

#include "ui/Screen.h"

// Leads to the two ways of making a character stronger.
class PowerupSelectScene final : public Screen {
public:
    PowerupSelectScene();
};
