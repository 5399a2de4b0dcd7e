#pragma once

#include "core/Routes.h"
#include "ui/popups/Popup.h"

// Stands for a screen that the game does not have yet: it says its name, and that it is in the making.
class StandInScene final : public Popup {
public:
    // For all routes that no room has filled, so it is called after them.
    static void fillRoutes();

    // One that covers nothing leads back by a route.
    explicit StandInScene(const std::string& name, Routes::Screen Routes::*back = &Routes::home);

private:
    void cancel() override;

    Routes::Screen Routes::*m_back;
};
