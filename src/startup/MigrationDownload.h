#pragma once

#include "core/RequestScene.h"

// Fetches the constants for a phone without a player, then asks whose account it is to take over.
class MigrationDownload final : public RequestScene {
public:
    MigrationDownload();

private:
    Request request() override { return constants(); }
    void done() override;
    void giveUp() override { giveUpAnswered(); }
};
