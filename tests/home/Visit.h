#pragma once

#include <algorithm>

#include "records/PresentBoxLib.h"
#include "tests/Game.h"

// How many gifts of this title wait on the phone.
inline ptrdiff_t giftsTitled(const std::string& title)
{
    return std::ranges::count(PresentBoxLib::readAllData(), title, &_PresentData::title);
}

// A player who has come as far as the menu.
class Visit : public Game {
public:
    explicit Visit(Draws draws = Draws::Nothing);

    // Starts the app again, and signs the player in.
    void restart();

private:
    void enter();
};
