/*
 * Checks that File gives back dictionaries as they were written and refuses paths that lead out of
 * the writable folder.
 */
#include "core/File.h"

#include <gtest/gtest.h>

#include "engine/data/PropertyList.h"
#include "tests/core/Phone.h"

TEST(File, KeepsDictionariesWhole)
{
    Phone phone;
    EXPECT_FALSE(File::readDictionary("a/Data.plist").exists());
    Dictionary data{{"name", "七"}, {"list", Array{"1", Dictionary{{"id", 2}}}}, {"none", Dictionary()}};
    ASSERT_TRUE(File::writeDictionary("a/Data.plist", data));
    // A missing dictionary is refused before it can replace the stored one.
    EXPECT_FALSE(File::writeDictionary("a/Data.plist", Dictionary::none()));
    EXPECT_EQ(File::readDictionary("a/Data.plist"), data);
    // What was written is known; the file says the same, and another one in its place is seen.
    EXPECT_EQ(PropertyList::parse(File::readBinary("a/Data.plist").value()), data);
    Files::write(phone.files() + "a/Data.plist", PropertyList::write({{"name", "八"}}));
    EXPECT_EQ(File::readDictionary("a/Data.plist").text("name"), "八");
}

TEST(File, NothingOutsideTheFolderIsTouched)
{
    Phone phone;
    // Moves the writable folder one level down, so that ../mine is a real file inside the phone's
    // temporary folder. It is tried by relative and by absolute path, and must stay unchanged.
    Files::setWritableFolder(phone.files() + "game");
    std::string outside = phone.files() + "mine", path = "../mine";
    Files::write(outside, "mine");
    EXPECT_FALSE(File::fileExists(path));
    EXPECT_FALSE(File::writeBinary(path, "yours"));
    EXPECT_FALSE(File::writeBinary(outside, "yours"));
    EXPECT_FALSE(File::dropFile(path));
    EXPECT_EQ(File::readBinary(path), std::nullopt);
    EXPECT_EQ(Files::read(outside), "mine");
}
