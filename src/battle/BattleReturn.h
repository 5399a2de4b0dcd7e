#pragma once

#include "records/BattleData.h"
#include "ui/RequestScene.h"

// Offers to go on with the battle that was interrupted. Who says no goes home, and it is gone.
RefPtr<Scene> askForBattleReturn(Layer& title);

// Sends what the phone has kept of a battle, and goes on with what the server makes of it.
class BattleReturnDownload final : public RequestScene {
public:
    BattleReturnDownload();

private:
    Request request() override;
    void giveUp() override { giveUpAnswered(); }
    void done() override;

    BattleData m_battle;
    BattleProgress m_progress;
};
