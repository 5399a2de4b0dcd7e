#pragma once

#include "ui/RequestScene.h"

// The login check: fetches what the player is given for coming back. It stands over the request scene whose
// reply has asked for it, unseen, and that scene goes on when it has closed.
class ParticleUpdate final : public RequestScene {
public:
    ParticleUpdate();

private:
    Request request() override;
    bool read(const Dictionary& reply);
    void done() override;
    void giveUp() override { done(); }
    void giveUpAnswered() override { done(); }
};
