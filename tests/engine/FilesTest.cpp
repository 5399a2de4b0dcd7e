/*
 * Checks that files are replaced whole or not at all, whether the disk is full, a flush fails or
 * the process is killed midway. Two means stand in for such trouble: FullDisk limits how large a
 * file may grow, and the fsync defined here asks onFlush what the disk should do. The other tests
 * cover the search for assets, the values kept by KeyValueStore and which paths count as safe. The
 * writable folder belongs to the whole process, so tests that set it also reset it.
 */
#include "engine/data/Files.h"

#include <gtest/gtest.h>
#include <minizip/zip.h>
#include <signal.h>
#include <sys/resource.h>
#include <sys/stat.h>
#include <sys/wait.h>

#include <filesystem>
#include <functional>

#include "engine/data/Archive.h"
#include "engine/data/KeyValueStore.h"
#include "engine/TemporaryFolder.h"

namespace {

// What happens whenever something is flushed to the disk. Gives whether the disk could do it.
std::function<bool(int file)> onFlush;

}  // namespace

// Takes the place of the C library's function in this program, which is why it needs C linkage and
// the same signature. Nothing is really flushed; without a handler it reports success.
extern "C" int fsync(int file)
{
    return !onFlush || onFlush(file) ? 0 : -1;
}

namespace {

class FilesTest : public testing::Test {
protected:
    // Until this ends, no file can grow beyond 10,000 bytes.
    class FullDisk {
    public:
        FullDisk()
        {
            getrlimit(RLIMIT_FSIZE, &m_before);
            // Only the soft limit is lowered. The hard one stays, since an ordinary process could
            // not raise it again afterwards.
            const rlimit full{10000, m_before.rlim_max};
            setrlimit(RLIMIT_FSIZE, &full);
        }
        ~FullDisk()
        {
            setrlimit(RLIMIT_FSIZE, &m_before);
            signal(SIGXFSZ, m_handler);
        }

    private:
        rlimit m_before;
        // Runs before the constructor's body, so the signal is ignored by the time the limit
        // applies. Otherwise a write beyond it would end the process instead of failing.
        void (*m_handler)(int) = signal(SIGXFSZ, SIG_IGN);
    };

    TemporaryFolder temporary;
    // Refers to the path inside temporary, which must therefore be declared first.
    const std::string& folder = temporary.path();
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
    // Shorter than the text before and with a zero byte inside: nothing of the old content may
    // remain, and the zero must not end the new one.
    EXPECT_TRUE(Files::write(path, std::string("a\0b", 3)));
    EXPECT_EQ(Files::read(path), std::string("a\0b", 3));
    EXPECT_TRUE(Files::write(path, ""));
    EXPECT_EQ(Files::read(path), "");
    EXPECT_TRUE(Files::remove(path));
    EXPECT_FALSE(Files::exists(path));
    // The target is a folder, so the write fails. It must also clean up the new file that it would
    // have put in its place.
    EXPECT_FALSE(Files::write(folder + "a/b", "a folder is in the way"));
    EXPECT_TRUE(std::filesystem::is_empty(folder + "a/b"));
    EXPECT_FALSE(Files::exists(folder + "a/b.new"));
}

TEST_F(FilesTest, AFullDiskLeavesTheOldFile)
{
    const std::string path = folder + "file";
    ASSERT_TRUE(Files::write(path, "old"));
    {
        // The limit holds only within these braces; 20,000 bytes are twice what it allows.
        FullDisk disk;
        EXPECT_FALSE(Files::write(path, std::string(20000, 'x')));
    }
    EXPECT_EQ(Files::read(path), "old");
    // One entry means that no half-written file was left beside the old one.
    EXPECT_EQ(std::distance(std::filesystem::directory_iterator(folder), {}), 1);
}

TEST_F(FilesTest, WhatMustLastIsOnTheDiskBeforeTheOldFileGoes)
{
    Files::setWritableFolder(folder);
    KeyValueStore::set("ownId", 7);
    ASSERT_TRUE(KeyValueStore::flush());
    const std::string path = folder + "KeyValues.plist";
    const std::string old = Files::read(path).value();
    std::string flushed;
    bool works = false;
    // Called for each flush. For a file it checks that the old content is still under its name,
    // notes the size and answers as works says; a folder is only noted. Assigning the size rather
    // than adding it drops the notes of an earlier, failed attempt.
    onFlush = [&](int file) {
        struct stat status;
        fstat(file, &status);
        if (S_ISDIR(status.st_mode)) return flushed += "folder", true;
        EXPECT_EQ(Files::read(path), old);
        flushed = std::to_string(status.st_size) + " ";
        return works;
    };
    KeyValueStore::set("ownId", 4294967295);
    EXPECT_FALSE(KeyValueStore::flush());
    EXPECT_EQ(Files::read(path), old);
    works = true;
    EXPECT_TRUE(KeyValueStore::flush());
    // First the complete new file is flushed, then the folder, whose entry has changed by then.
    EXPECT_EQ(flushed, std::to_string(std::filesystem::file_size(path)) + " folder");
    flushed.clear();
    // A plain write does without the flush, which only what must last has to wait for.
    EXPECT_TRUE(Files::write(path, "nothing of worth"));
    EXPECT_EQ(flushed, "");
    // The handler refers to local variables of this test, so it must not outlive them.
    onFlush = nullptr;
    Files::setWritableFolder("");
}

TEST_F(FilesTest, AKilledProcessLeavesAWholeFile)
{
    const std::string path = folder + "file";
    ASSERT_TRUE(Files::write(path, std::string(300000, 'a')));
    for (int run = 0; run < 20; ++run) {
        const pid_t child = fork();
        // The child stays in this loop until it is killed, so it never goes on to run tests of its
        // own.
        if (child == 0)
            for (char letter = 'a';; letter = letter == 'z' ? 'a' : char(letter + 1))
                Files::write(path, std::string(300000, letter));
        // Waits from 1 to 10.5 milliseconds, half a millisecond longer each time, to catch the
        // child at different points of its writing.
        usleep(1000 + 500 * run);
        kill(child, SIGKILL);
        waitpid(child, nullptr, 0);
        const std::string text = Files::read(path).value_or("");
        ASSERT_EQ(text.size(), 300000u);
        // Every version consists of a single letter, so a second one would mean a mixture of two
        // writes. The size is checked first, which makes text[0] valid.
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
    // Both folders have this file, and the one added first wins.
    EXPECT_EQ(Files::find("both.png"), folder + "Image/both.png");
    EXPECT_EQ(Files::find("SE/a.wav"), folder + "Sound/SE/a.wav");
    EXPECT_EQ(Files::find("key.der"), folder + "key.der");
    EXPECT_EQ(Files::find(folder + "key.der"), folder + "key.der");
    // There is such a folder below Sound, but only files are found.
    EXPECT_EQ(Files::find("SE"), "");
    EXPECT_EQ(Files::find(""), "");
}

TEST_F(FilesTest, ADamagedArchiveOrAFullDiskLeavesTheOldFile)
{
    std::string noise;
    // Numbers that wrap around at 32 bits, of which the top byte is used. Such noise hardly
    // shrinks when deflated, so byte 5000 of the archive lies within the packed data.
    for (uint32_t number = 1; noise.size() < 20000; number = number * 1664525 + 1013904223)
        noise += char(number >> 24);
    const std::string archive = folder + "7.zip";
    zipFile zip = zipOpen64(archive.c_str(), APPEND_STATUS_CREATE);
    zipOpenNewFileInZip64(zip, "7.png", nullptr, nullptr, 0, nullptr, 0, nullptr, Z_DEFLATED, 6, 0);
    zipWriteInFileInZip(zip, noise.data(), unsigned(noise.size()));
    zipCloseFileInZip(zip);
    zipClose(zip, nullptr);
    std::string damaged = Files::read(archive).value();
    damaged[5000] ^= 1;
    Files::write(folder + "damaged.zip", damaged);

    Files::write(folder + "7.png", "old");
    EXPECT_FALSE(Archive::extract(folder + "damaged.zip", folder));
    {
        FullDisk disk;
        // The archive is sound this time, but its file of 20,000 bytes can't be written whole
        // under the limit.
        EXPECT_FALSE(Archive::extract(archive, folder));
    }
    EXPECT_EQ(Files::read(folder + "7.png"), "old");
    EXPECT_TRUE(Archive::extract(archive, folder));
    EXPECT_EQ(Files::read(folder + "7.png"), noise);
}

TEST_F(FilesTest, KeyValuesOutliveTheProcessOnceFlushed)
{
    Files::setWritableFolder(folder);
    EXPECT_EQ(KeyValueStore::number("ownId", 5), 5);
    KeyValueStore::set("ownId", 4294967295);
    KeyValueStore::set("userAgent", "道 <1>");
    EXPECT_TRUE(KeyValueStore::flush());
    // Set after the flush, so reload() drops it and the flushed number returns.
    KeyValueStore::set("ownId", 7);
    KeyValueStore::reload();
    EXPECT_EQ(KeyValueStore::number("ownId"), 4294967295);
    EXPECT_EQ(KeyValueStore::text("userAgent"), "道 <1>");
    // Each folder has its own values, so the text stored in the first one is not seen here and the
    // given default is returned.
    Files::setWritableFolder(folder + "another");
    EXPECT_EQ(KeyValueStore::text("userAgent", "none"), "none");
    Files::setWritableFolder("");
}

TEST(Files, OnlyPathsBelowTheirFolderAreSafe)
{
    // Dots are harmless inside a name, and so is a single one as a part. Refused below are paths
    // that start at the root, have .. as a whole part or contain a zero byte, for which the length
    // 4 is given.
    for (const char* path : {"a", "a/b.png", "a..b", "..a/b..", "a/./b", "img/chara/7.zip"})
        EXPECT_TRUE(Files::isSafePath(path)) << path;
    for (const std::string& path : {std::string(), std::string("/a"), std::string(".."), std::string("../a"),
                                    std::string("a/../b"), std::string("a/.."), std::string("a\0/b", 4)})
        EXPECT_FALSE(Files::isSafePath(path)) << path;
}
