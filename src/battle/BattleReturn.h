#pragma once

#include "records/battle/BattleData.h"
#include "ui/requests/KitScene.h"

// Offers to go on with the battle that was interrupted. Who says no goes home, and it is gone.
RefPtr<Scene> askForBattleReturn(Layer& title);

// Sends what the phone has kept of a battle, and goes on with what the server makes of it.
class BattleReturnDownload final : public KitScene {
public:
    BattleReturnDownload();

private:
    Requests requests() override;
    Request battle();
    void giveUp() override { giveUpAnswered(); }
    void done() override;

    BattleData m_battle;
    BattleProgress m_progress;
};
