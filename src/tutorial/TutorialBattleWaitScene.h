#pragma once

#include "engine/nodes/Layer.h"

// The tip before the tutorial's battle.
class TutorialBattleWaitScene final : public Layer {
public:
    TutorialBattleWaitScene();

private:
    void nextScene();
};
