#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/drawing/Geometry.h"

// A place on a map. Roads lead to the chip before it, the one after it, and those 30 places on and back: the
// rows above and below.
struct _CharaStoryMapChipData {
    enum Type { None, Start, Stage, KeyStage, SurpriseStage, Treasure, FirstBoss, SecondBoss };

    int32_t map_stage_id = 0;
    int32_t type = None;
    bool left = false;
    bool right = false;
    bool up = false;
    bool down = false;
};

// The map of a character story: its chips, and where the player left off on it.
namespace CharaStoryMapLib {

// Numbers that a chip lacks are 0.
std::vector<_CharaStoryMapChipData> mapChipAnalysys(const std::string& map_chip);

// The chip where the player stands; -1 on a map not yet walked.
bool writeSelectMapChipData(int32_t map_id, int32_t index);
int32_t readSelectMapChipData(int32_t map_id);
// How far the map was scrolled.
bool writeSelectMapOffSetData(int32_t map_id, Point offset);
Point readSelectMapOffSetData(int32_t map_id);

}  // namespace CharaStoryMapLib
