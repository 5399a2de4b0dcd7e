#pragma once

#include "records/BattleData.h"
#include "records/QuestChoice.h"
#include "ui/RequestScene.h"

// Between the choice of a party and the battle: the server says what waits on the stage, the phone fetches what it
// needs for it, and only then is the battle paid for.
class BattleDownload final : public RequestScene {
public:
    explicit BattleDownload(const QuestChoice& choice);

private:
    Requests requests() override;
    void giveUp() override { giveUpAnswered(); }
    void done() override;

    Request battle();
    Request start() const;
    Request products();
    void waitForProducts();

    QuestChoice m_choice;
    BattleData m_battle;
};
