/*
 * Finds a rush character's name and icon in one table by comparing ids, with an empty string for
 * an id that is not there.
 */
#include "battle/rush/BattleRushConst.h"

#include "core/DefineLib.h"

namespace {

// Holds pointers to the fields of _Define rather than ids, since the values are read from define()
// at each search while the table itself is constant.
constexpr struct {
    int16_t _Define::*id;
    const char *name, *icon;
} Charas[] = {
    {&_Define::DEF_BATTLE_RUSH_CHARA_ZODEDUDO, "佐黛朵", "All/Npc/ZuzivaveIcon.png"},
    {&_Define::DEF_BATTLE_RUSH_CHARA_REDEZ, "蕾黛茲", "All/Npc/ZarurIcon.png"},
    {&_Define::DEF_BATTLE_RUSH_CHARA_ZUDEVE, "祖德維", "All/Npc/ZudeveIcon.png"},
    {&_Define::DEF_BATTLE_RUSH_CHARA_ZIVIDUZ, "席薇杜", "All/Npc/ZividuzIcon.png"},
    {&_Define::DEF_BATTLE_RUSH_CHARA_ZODOZAD, "佐多薩", "All/Npc/ZodozadIcon.png"},
};

}  // namespace

std::string BattleRushConst::getRushCharaName(int rushChara)
{
    for (const auto& chara : Charas)
        if (define().*chara.id == rushChara) return chara.name;
    return {};
}

std::string BattleRushConst::getRushCharaIconName(int rushChara)
{
    for (const auto& chara : Charas)
        if (define().*chara.id == rushChara) return chara.icon;
    return {};
}
