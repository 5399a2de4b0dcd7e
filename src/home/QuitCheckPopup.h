#pragma once

#include "ui/Popup.h"

// Asks before the game ends.
class QuitCheckPopup final : public Popup {
public:
    QuitCheckPopup();
};
