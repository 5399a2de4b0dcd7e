/*
 * Puts the picture of the character whose turn it is on the curtain, and can hold a section still.
 */
#include "battle/rush/BattleRushCutinLib.h"

#include "engine/data/Fill.h"

void BattleRushCutinLib::changeChara(int rushChara)
{
    replacePicture("RushCutIn_555x683.png", fill("Battle/Rush/RushCutIn%d.png", rushChara));
}

void BattleRushCutinLib::cover(const std::string& section)
{
    setVisible(true);
    hold(section);
}
