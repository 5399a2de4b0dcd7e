#pragma once

#include "ui/animations/CharaAnimLib.h"

// Where the pictures and voices of those who fight lie. The first lessons of a new player have their own.
struct BattlePaths {
    CharaAnimLib::Pictures chara;
    std::string (*voice)(int32_t voice_id, const std::string& name);
    // With a %s for the name of each part.
    std::string (*enemy)(uint32_t img_id, int8_t type);
    std::string (*bustUp)(uint32_t chara_id);
    std::string (*skillName)(uint32_t act_skill_id);

    static const BattlePaths Downloaded;
};
