#pragma once

#include "quest/QuestTopScene.h"

// The countries of the main quest. Those that the player has not reached are locked.
class QuestCountryScene final : public QuestTopScene {
public:
    QuestCountryScene();

private:
    // Only a country, or the bottom menu, leads on from here.
    void pressBackKey() override {}
};
