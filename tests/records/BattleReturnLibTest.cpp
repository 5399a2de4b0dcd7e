/*
 * Checks that b1.plist alone decides whether a battle counts as saved, while dropping the save
 * removes the later files too, even b11.plist.
 */
#include "records/battle/BattleReturnLib.h"

#include <gtest/gtest.h>

#include "core/File.h"
#include "core/Phone.h"

TEST(BattleReturnLib, ABattleIsSavedWithItsFirstFileAndDroppedWithAll)
{
    Phone phone;
    File::writeDictionary("b11.plist", {});
    EXPECT_FALSE(BattleReturnLib::isBattleSave());
    File::writeDictionary("b1.plist", {});
    EXPECT_TRUE(BattleReturnLib::isBattleSave());
    BattleReturnLib::dropBattleSave();
    EXPECT_FALSE(BattleReturnLib::isBattleSave());
    EXPECT_FALSE(File::fileExists("b11.plist"));
}
