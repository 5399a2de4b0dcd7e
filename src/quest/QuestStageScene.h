#pragma once

#include "quest/QuestStagesScene.h"

// The stages of an area of the main quest, with what the player has reached in them.
class QuestStageScene final : public QuestStagesScene {
public:
    explicit QuestStageScene(const QuestChoice& choice);

private:
    void goBack() override;
};
