#pragma once

#include "core/Routes.h"
#include "core/ShareLib.h"
#include "ui/Popup.h"

// Stands for a screen that the game does not have yet, by its name.
class StandInScene final : public Popup {
public:
    // For all routes that no room has filled, so it is called after them.
    static void fillRoutes();

    // Closing takes back the flag that has asked for the screen. One that covers nothing leads back by a
    // route.
    explicit StandInScene(const std::string& name, bool ShareLib::*flag = nullptr,
                          Routes::Screen Routes::*back = &Routes::home);

private:
    void cancel() override;

    bool ShareLib::*m_flag;
    Routes::Screen Routes::*m_back;
};
