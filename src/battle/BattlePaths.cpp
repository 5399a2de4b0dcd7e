#include "battle/BattlePaths.h"

#include "records/CharaLib.h"
#include "records/EnemyLib.h"
#include "records/SkillLib.h"

const BattlePaths BattlePaths::Downloaded{
    CharaAnimLib::Downloaded, CharaLib::getVoiceFullPath,
    [](uint32_t img_id, int8_t) { return EnemyLib::getFullPath(img_id); }, CharaLib::getBustUpFullPath,
    SkillLib::getActNamePath};
