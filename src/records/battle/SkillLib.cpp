/*
 * Works out whom a skill reaches, whether it fires and by how much it changes a value, from plain
 * numbers and without any state of its own.
 */
#include "records/battle/SkillLib.h"

#include "core/AssetPath.h"
#include "core/DefineLib.h"
#include "engine/Random.h"

namespace SkillLib {

bool isWeaponEclsSkill(const _WeaponData& weapon, const _CharaData& chara)
{
    // A weapon without an exclusive skill suits nobody. Otherwise one match is enough, and a zero
    // on the character's side does not count as a match.
    if (!weapon.ecls_skill_id) return false;
    // A character without an attribute has -1, and a weapon may suit just those.
    return (chara.chara_id && int64_t(chara.chara_id) == weapon.ecls_chara_id) ||
           (chara.ecls_group_id && int64_t(chara.ecls_group_id) == weapon.ecls_group_id) ||
           ((chara.attr_id > 0 || chara.attr_id == -1) && chara.attr_id == weapon.ecls_attr_id) ||
           (chara.tribe_id > 0 && chara.tribe_id == weapon.ecls_tribe_id) ||
           (chara.rare_id && chara.rare_id == weapon.ecls_rare_id);
}

int32_t getPasSkillNum(int32_t value, int32_t rate)
{
    // The fraction is cut towards zero: 250 at 15 percent is 37.5 and gives 37.
    return static_cast<int32_t>(static_cast<float>(value) * (static_cast<float>(rate) / 100));
}

bool getPasTargetFlg(int8_t attr_id, int8_t skillAttribute, int8_t tribe_id, int8_t skillTribe)
{
    return attr_id == skillAttribute || tribe_id == skillTribe || (skillAttribute == 0 && skillTribe == 0);
}

bool getWeaponSkillTargetFlg(int8_t skillTribe, int8_t skillAttribute, int8_t tribe_id, int8_t attr_id)
{
    // The two functions take their arguments in different orders. All are int8_t, so a mix-up
    // would still compile.
    return getPasTargetFlg(attr_id, skillAttribute, tribe_id, skillTribe);
}

// Without a skill, no random number is drawn. A rate of 250 passes for remainders below 250.
bool getWeaponSkillRateFlg(int32_t type, int32_t rate) { return type > 0 && Random::next() % 1000 < rate; }

int32_t getActSkillAllAtUpDownNum(std::vector<std::vector<int32_t>>& queues)
{
    // The queues {5, 3}, {} and {-2} give 3 and leave {3}, {} and {}, so one call uses up one
    // step.
    int32_t sum = 0;
    for (auto& queue : queues) {
        if (queue.empty()) continue;
        sum += queue.front();
        queue.erase(queue.begin());
    }
    return sum;
}

std::string getActNamePath(uint32_t act_skill_id)
{
    return assetPath(define().DEF_IMG_ACT_SKILL_PATH, act_skill_id);
}

}  // namespace SkillLib

namespace AbilityLib {

bool getEnemySkillAvoidFlg(int32_t rate) { return Random::next() % 100 < rate; }

}  // namespace AbilityLib
