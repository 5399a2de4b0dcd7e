/*
 * Fills the table with the paths of downloaded pictures and voices; an enemy's type makes no
 * difference to its path here.
 */
#include "battle/BattlePaths.h"

#include "records/battle/EnemyLib.h"
#include "records/battle/SkillLib.h"
#include "records/chara/CharaLib.h"

const BattlePaths BattlePaths::Downloaded{
    CharaAnimLib::Downloaded, CharaLib::getVoiceFullPath,
    [](uint32_t img_id, int8_t) { return EnemyLib::getFullPath(img_id); }, CharaLib::getBustUpFullPath,
    SkillLib::getActNamePath};
