#pragma once

#include "records/battle/BattleData.h"
#include "records/quest/QuestChoice.h"
#include "ui/requests/KitScene.h"

// Between the choice of a party and the battle: the server says what waits on the stage, the phone fetches
// what it needs for it, and only then is the battle paid for.
class BattleDownload final : public KitScene {
public:
    explicit BattleDownload(const QuestChoice& choice);

private:
    Requests requests() override;
    void giveUp() override { giveUpAnswered(); }
    // A battle that the server has refused is none.
    void giveUpAnswered() override;
    void done() override;

    Request battle();
    Request start();

    QuestChoice m_choice;
    BattleData m_battle;
};
