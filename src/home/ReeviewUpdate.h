#pragma once

#include "core/RequestScene.h"

// Tells the server whether the player will review the game or never wants to, which ends the asking, and
// opens the store for a review.
class ReeviewUpdate final : public RequestScene {
public:
    // A DEF_REEVIEW_ value.
    explicit ReeviewUpdate(int8_t answer);

private:
    Request request() override;
    void done() override;

    int8_t m_answer;
};
