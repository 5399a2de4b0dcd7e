#pragma once

#include "ui/popups/Popup.h"

// How much premium currency the player has and has bought, the grade this has earned, and what the next one
// would bring.
class MenuPurchaseHistoryScene final : public Popup {
public:
    MenuPurchaseHistoryScene();
};
