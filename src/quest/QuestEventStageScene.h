#pragma once

#include "quest/QuestStagesScene.h"

// The stages of an event quest that may still be cleared.
class QuestEventStageScene final : public QuestStagesScene {
public:
    explicit QuestEventStageScene(const QuestChoice& choice);

private:
    void addDetailButton(int32_t detail_id);
    void goBack() override;
};
