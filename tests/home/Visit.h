#pragma once

#include "tests/Game.h"

// A player who has come as far as the menu.
class Visit : public Game {
public:
    explicit Visit(Draws draws = Draws::Nothing);

    // Starts the app again, and signs the player in.
    void restart();

private:
    void enter();
};
