#pragma once

#include "core/ShareLib.h"
#include "ui/Popup.h"

// Stands for a screen that the game does not have yet, by its name.
class StandInScene final : public Popup {
public:
    // For all routes that no room has filled, so it is called after them.
    static void fillRoutes();

    // Closing takes back the flag that has asked for the screen.
    explicit StandInScene(const std::string& name, bool ShareLib::*flag = nullptr);

private:
    void cancel() override;

    bool ShareLib::*m_flag;
};
