#pragma once

#include "ui/popups/Popup.h"

// Asks for a review in the store, now, later or never, and says what it earns.
class ReeviewPopup final : public Popup {
public:
    ReeviewPopup();
};
