#include "engine/Files.h"

#include <gtest/gtest.h>
#include <signal.h>
#include <sys/resource.h>
#include <sys/stat.h>
#include <sys/wait.h>
#include <unistd.h>

#include <filesystem>

namespace {

class FilesTest : public testing::Test {
protected:
    FilesTest()
    {
        std::string pattern = testing::TempDir() + "files.XXXXXX";
        folder = std::string(mkdtemp(pattern.data())) + "/";
    }
    ~FilesTest() override { std::filesystem::remove_all(folder); }

    std::string folder;
};

}  // namespace

TEST_F(FilesTest, TheWritableFolderIsItsOwnersAlone)
{
    Files::setWritableFolder(folder + "data/game");
    EXPECT_EQ(Files::writableFolder(), folder + "data/game/");
    struct stat status;
    ASSERT_EQ(stat(Files::writableFolder().c_str(), &status), 0);
    EXPECT_EQ(status.st_mode & 0777, 0700u);
    Files::setWritableFolder("");
}

TEST_F(FilesTest, WritesMakeFoldersAndReplaceWhole)
{
    const std::string path = folder + "a/b/file";
    EXPECT_EQ(Files::read(path), std::nullopt);
    EXPECT_TRUE(Files::write(path, "long text"));
    EXPECT_TRUE(Files::write(path, std::string("a\0b", 3)));
    EXPECT_EQ(Files::read(path), std::string("a\0b", 3));
    EXPECT_TRUE(Files::write(path, ""));
    EXPECT_EQ(Files::read(path), "");
    EXPECT_TRUE(Files::remove(path));
    EXPECT_FALSE(Files::exists(path));
    EXPECT_FALSE(Files::write(folder + "a/b", "a folder is in the way"));
    EXPECT_TRUE(std::filesystem::is_empty(folder + "a/b"));
    EXPECT_FALSE(Files::exists(folder + "a/b.new"));
}

TEST_F(FilesTest, AFullDiskLeavesTheOldFile)
{
    const std::string path = folder + "file";
    ASSERT_TRUE(Files::write(path, "old"));
    rlimit before;
    getrlimit(RLIMIT_FSIZE, &before);
    const auto handler = signal(SIGXFSZ, SIG_IGN);
    const rlimit full{10000, before.rlim_max};
    setrlimit(RLIMIT_FSIZE, &full);
    const bool written = Files::write(path, std::string(20000, 'x'));
    setrlimit(RLIMIT_FSIZE, &before);
    signal(SIGXFSZ, handler);
    EXPECT_FALSE(written);
    EXPECT_EQ(Files::read(path), "old");
    EXPECT_EQ(std::distance(std::filesystem::directory_iterator(folder), {}), 1);
}

TEST_F(FilesTest, AKilledProcessLeavesAWholeFile)
{
    const std::string path = folder + "file";
    ASSERT_TRUE(Files::write(path, std::string(300000, 'a')));
    for (int run = 0; run < 20; ++run) {
        const pid_t child = fork();
        if (child == 0)
            for (char letter = 'a';; letter = letter == 'z' ? 'a' : char(letter + 1))
                Files::write(path, std::string(300000, letter));
        usleep(1000 + 500 * run);
        kill(child, SIGKILL);
        waitpid(child, nullptr, 0);
        const std::string text = Files::read(path).value_or("");
        ASSERT_EQ(text.size(), 300000u);
        ASSERT_EQ(text.find_first_not_of(text[0]), std::string::npos);
    }
}

TEST_F(FilesTest, SearchesTheFoldersInTheirOrderAndTheRootLast)
{
    Files::write(folder + "Image/both.png", "");
    Files::write(folder + "Sound/both.png", "");
    Files::write(folder + "Sound/SE/a.wav", "");
    Files::write(folder + "key.der", "");
    Files::setAssetRoot(folder);
    Files::addSearchFolder("Image");
    Files::addSearchFolder("Sound");
    EXPECT_EQ(Files::find("both.png"), folder + "Image/both.png");
    EXPECT_EQ(Files::find("SE/a.wav"), folder + "Sound/SE/a.wav");
    EXPECT_EQ(Files::find("key.der"), folder + "key.der");
    EXPECT_EQ(Files::find(folder + "key.der"), folder + "key.der");
    EXPECT_EQ(Files::find("SE"), "");
    EXPECT_EQ(Files::find(""), "");
}

TEST(Files, OnlyPathsBelowTheirFolderAreSafe)
{
    for (const char* path : {"a", "a/b.png", "a..b", "..a/b..", "a/./b", "img/chara/7.zip"})
        EXPECT_TRUE(Files::isSafePath(path)) << path;
    for (const std::string& path : {std::string(), std::string("/a"), std::string(".."), std::string("../a"),
                                    std::string("a/../b"), std::string("a/.."), std::string("a\0/b", 4)})
        EXPECT_FALSE(Files::isSafePath(path)) << path;
}
