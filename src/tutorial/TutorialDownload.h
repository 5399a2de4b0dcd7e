#pragma once

#include "ui/requests/AccountScene.h"

// The way of a new player into the game: registers the phone with the publisher and the player with the game
// server, and opens the tutorial where the player has stopped.
class TutorialDownload final : public AccountScene {
public:
    TutorialDownload();

private:
    Requests requests() override;
    void done() override;

    Request registerPhone();
    Request registerPlayer();
    static Request introduction();
    Request player();
};
