#pragma once

#include "battle/Puppets.h"
#include "tests/server/TheWorld.h"

// The constants of the server's world, in which battles are fought.
inline void useConstants()
{
    DefineLib::setData(readWorld().table("constants"));
}

// A party and enemies that are all alike, as a ground for tests.
namespace Made {

inline _BattleCharaData member(int32_t hp = 3000)
{
    return {.chara_id = 1, .attr_id = 1, .hp = hp, .hp_max = hp, .at = 400, .cool_time = 60};
}

inline _BattleEnemyData enemy(int32_t hp = 2000, int8_t type = 0)
{
    return {.enemy_id = 1, .type = type, .hp = hp, .hp_max = hp, .at = 100, .cool_time = 120, .position = 1};
}

inline BattleData battle(int waves, int enemies = 1)
{
    BattleData data;
    data.members.assign(5, member());
    data.waves.assign(waves, std::vector<_BattleEnemyData>(enemies, enemy()));
    data.actSkills.assign(5, {.type = 2, .num = 300, .use_point = 20});
    data.stories = {"before", "boss", "after"};
    data.complete();
    return data;
}

}  // namespace Made
