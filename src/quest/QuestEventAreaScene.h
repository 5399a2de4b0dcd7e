#pragma once

#include "quest/QuestTopScene.h"

// The event quests that are open now, and the way to the event of these days.
class QuestEventAreaScene final : public QuestTopScene {
public:
    // The country from whose areas one came; 1 from elsewhere.
    explicit QuestEventAreaScene(uint32_t origin = 1);
};
