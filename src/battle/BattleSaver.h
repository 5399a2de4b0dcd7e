#pragma once

#include "battle/model/Battle.h"

// Keeps a running battle in its files, so that it survives the end of the app. They have held all of it since
// it was paid for; told after every tick, this writes what has changed.
class BattleSaver {
public:
    explicit BattleSaver(Battle& battle);

    void tick();

private:
    void saveProgress();
    bool saveMembers();
    void saveMarked();

    Battle& m_battle;
    std::pair<Battle::Step, Awaited> m_saved;
    // Since the last save, and until the next one of the rush.
    int m_frames = 0;
    int m_rushFrames = 0;
    int32_t m_rushGauge;
};
