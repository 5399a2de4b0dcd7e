#pragma once

#include "ui/Popup.h"

// Asks once more before something that the player has typed is sent.
class TypedTextPopup : public Popup {
protected:
    TypedTextPopup(const std::string& heading, const std::string& typed, std::function<void()> send)
        : Popup(PopupLib::makeCheckFrame())
    {
        addLine(heading, 14, Black, 50);
        addLine(typed, 16, Red, 12);
        addLine("確定要繼續嗎？", 14, Black, -26);
        addNoAndYes(std::move(send));
    }
};
