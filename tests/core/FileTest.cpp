#include "core/File.h"

#include <gtest/gtest.h>
#include <zip.h>

#include "tests/core/Phone.h"

namespace {

struct Entry {
    std::string name;
    std::string text;
};

void makeArchive(const std::string& path, const std::vector<Entry>& entries)
{
    zipFile archive = zipOpen(path.c_str(), APPEND_STATUS_CREATE);
    for (auto& [name, text] : entries) {
        zipOpenNewFileInZip(archive, name.c_str(), nullptr, nullptr, 0, nullptr, 0, nullptr, Z_DEFLATED, 9);
        zipWriteInFileInZip(archive, text.data(), static_cast<unsigned>(text.size()));
        zipCloseFileInZip(archive);
    }
    zipClose(archive, nullptr);
}

}  // namespace

TEST(File, KeepsDictionariesWhole)
{
    Phone phone;
    EXPECT_FALSE(File::readDictionary("a/Data.plist").exists());
    Dictionary data{{"name", "七"}, {"list", Array{"1", Dictionary{{"id", 2}}}}, {"none", Dictionary()}};
    ASSERT_TRUE(File::writeDictionary("a/Data.plist", data));
    EXPECT_FALSE(File::writeDictionary("a/Data.plist", Dictionary::none()));
    EXPECT_EQ(File::readDictionary("a/Data.plist"), data);
}

TEST(File, NothingOutsideTheFolderIsTouched)
{
    Phone phone;
    std::string outside = phone.folder() + ".txt";
    Files::write(outside, "mine");
    std::string path = "../" + std::filesystem::path(outside).filename().string();
    EXPECT_FALSE(File::fileExists(path));
    EXPECT_FALSE(File::writeBinary(path, "yours"));
    EXPECT_FALSE(File::writeBinary(outside, "yours"));
    EXPECT_FALSE(File::dropFile(path));
    EXPECT_EQ(File::readBinary(path), std::nullopt);
    EXPECT_EQ(Files::read(outside), "mine");
    Files::remove(outside);
}

TEST(File, ExtractsAnArchiveOrSaysThatItCannot)
{
    struct Case {
        const char* name;
        std::vector<Entry> entries;
        bool whole;
        std::optional<std::string> b;
    };
    std::string big(100'000, 'x');
    const Case cases[] = {
        {"all entries", {{"a.png", big}, {"b.png", "b"}}, true, "b"},
        {"an entry without a folder for it is left out", {{"sub/a.png", "a"}, {"b.png", "b"}}, true, "b"},
        {"one that leaves the folder", {{"../../a.png", "a"}, {"b.png", "b"}}, false, std::nullopt},
        {"one with a full path", {{"/tmp/a.png", "a"}, {"b.png", "b"}}, false, std::nullopt},
    };
    for (auto& [name, entries, whole, b] : cases) {
        SCOPED_TRACE(name);
        Phone phone;
        File::writeBinary("img/7.zip", "");
        makeArchive(File::fullPath("img/7.zip"), entries);
        EXPECT_EQ(File::unzip("img/7.zip", "img/"), whole);
        EXPECT_EQ(File::readBinary("img/b.png"), b);
        EXPECT_FALSE(File::fileExists("a.png"));
    }
}

TEST(File, ADamagedArchiveFails)
{
    Phone phone;
    File::writeBinary("7.zip", "");
    std::string text;
    for (int i = 0; i < 5000; ++i) text += std::to_string(i * i);
    makeArchive(File::fullPath("7.zip"), {{"a.png", text}});
    std::string archive = *File::readBinary("7.zip");
    for (size_t at = 0; at < 1000; ++at) archive[2000 + at] ^= 1;
    File::writeBinary("7.zip", archive);
    EXPECT_FALSE(File::unzip("7.zip", ""));
    File::writeBinary("7.zip", archive.substr(0, 500));
    EXPECT_FALSE(File::unzip("7.zip", ""));
    EXPECT_FALSE(File::unzip("8.zip", ""));
}
