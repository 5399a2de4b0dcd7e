#pragma once

#include "ui/Popup.h"

// Asks once more before something that the player has typed is sent.
class TypedTextPopup : public Popup {
protected:
    // The heading stands so far above the middle.
    TypedTextPopup(const std::string& heading, float aboveMiddle, const std::string& typed,
                   std::function<void()> send)
        : Popup(PopupLib::makeCheckFrame())
    {
        Label* line = addLine(heading, 14, Black, aboveMiddle);
        line = addLine(typed, 16, Red, aboveMiddle -= 2 * line->height());
        addLine("確定要繼續嗎？", 14, Black, aboveMiddle - 2 * line->height());
        addNoAndYes(std::move(send));
    }
};
