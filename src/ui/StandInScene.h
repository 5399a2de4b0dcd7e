#pragma once

#include "ui/Popup.h"

// Stands for a screen that the game does not have yet, by its name.
class StandInScene final : public Popup {
public:
    explicit StandInScene(const std::string& name) : Popup(PopupLib::makeFrame(PopupLib::Frame::Normal))
    {
        addLine(name, 14, Black, 0);
        addButtons({makeCancelButton("Popup/Button/Close.png")});
    }
};
