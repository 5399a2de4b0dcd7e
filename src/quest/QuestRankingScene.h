#pragma once

#include "records/battle/BattleLib.h"
#include "records/quest/QuestChoice.h"
#include "ui/lists/ListScreen.h"

// The fastest clears of a stage.
class QuestRankingScene final : public ListScreen {
public:
    QuestRankingScene(const QuestChoice& choice, const Dictionary& ranking);

private:
    void goBack() override;

    QuestChoice m_choice;
};

// Asks the server for them first.
RefPtr<Scene> stageRanking(const QuestChoice& choice);
