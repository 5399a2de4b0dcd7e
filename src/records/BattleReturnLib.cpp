/*
 * Names the numbered files of a saved battle, tells by the first alone whether there is one, and
 * deletes them together.
 */
#include "records/BattleReturnLib.h"

#include "core/File.h"
#include "engine/Fill.h"

namespace BattleReturnLib {

std::string saveFile(int number) { return fill("b%d.plist", number); }
bool isBattleSave() { return File::fileExists(saveFile(1)); }
void dropBattleSave()
{
    // The first file goes first, so a run cut short after it no longer counts as a saved battle.
    for (int number = 1; number <= 11; ++number) File::dropFile(saveFile(number));
}

}  // namespace BattleReturnLib
