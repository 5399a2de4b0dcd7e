#pragma once

#include "core/RequestScene.h"

// Has the server forget which files it has listed for this phone, so that the next login lists and fetches
// all of them.
class CacheUpdate final : public RequestScene {
public:
    CacheUpdate();

private:
    Request request() override;
    void done() override;
    void giveUpAnswered() override { giveUp(); }
};
