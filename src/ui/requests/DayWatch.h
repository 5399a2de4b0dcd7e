#pragma once

#include "core/Routes.h"
#include "engine/nodes/Layer.h"

// On a screen that shows what changes with the day. When a new one may have come since the last login check,
// or an hour has passed, it asks the server, which brings the day's bonus and quests, and opens the screen
// anew.
class DayWatch final : public Node {
public:
    DayWatch(Layer& screen, Routes::Screen anew);

private:
    void look();

    Layer& m_screen;
    Routes::Screen m_anew;
};
