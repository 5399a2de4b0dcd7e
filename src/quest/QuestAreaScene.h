#pragma once

#include "quest/QuestTopScene.h"

// The areas of the country last chosen: where quests begin.
class QuestAreaScene final : public QuestTopScene {
public:
    QuestAreaScene();
};
