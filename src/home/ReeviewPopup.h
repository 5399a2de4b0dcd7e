#pragma once

#include "ui/LayoutLib.h"
#include "ui/Popup.h"

// Asks for a review in the store, now, later or never, and says what it earns.
class ReeviewPopup final : public Popup {
public:
    ReeviewPopup();

private:
    // Answers stand for DEF_REEVIEW_ values.
    MenuItem* addAnswer(RefPtr<Sprite> label, LayoutLib::Window window, Pixels size, int8_t answer);
    void choose(int8_t answer);
    void cancel() override;
};
