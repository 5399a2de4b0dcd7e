#pragma once

#include "engine/nodes/Layer.h"

// Tells one of the stories between the tutorial's parts, and opens the part that follows.
class TutorialAdvScene final : public Layer {
public:
    // From 1 to 5. In the second, the player's answers choose a companion.
    explicit TutorialAdvScene(int step);

private:
    void tell();
    void hear(size_t shot);
    void goOn();

    int m_step;
    // The shot that has told what the answers come to, or 0.
    size_t m_answer = 0;
};
