#pragma once

#include "ui/requests/RequestScene.h"

// The login check: fetches what the player is given for coming back. It stands over the request scene whose
// reply has asked for it, unseen, and that scene goes on when it has closed. The server asks for it once a
// day; a phone that has not got everything then comes back to it by itself.
class ParticleUpdate final : public RequestScene {
public:
    ParticleUpdate();

    // It has begun, and not everything has come yet.
    static bool isPending();

private:
    Request request() override;
    bool read(const Dictionary& reply);
    void done() override;
    void giveUp() override;
    void giveUpAnswered() override { giveUp(); }
};
