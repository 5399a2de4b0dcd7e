/*
 * Checks which files a server's list makes the game fetch, and how a fetched archive is unpacked.
 * setDLPath compares the listed MD5 sums with what is on record and returns the paths to fetch,
 * SetDLFile_To_CacheFile records a file that has come, and Save_DL_FILE_Ver keeps the list's
 * version once no file is missing. A restart through phone.start leaves nothing but files, so what
 * is known after it must have been read from them.
 */
#include "core/DownloadLib.h"

#include <gtest/gtest.h>
#include <minizip/zip.h>
#include <sys/resource.h>

#include <csignal>

#include "core/File.h"
#include "engine/data/Digest.h"
#include "tests/core/Backend.h"

using Paths = std::vector<std::string>;

namespace {

// A reply that lists files by their bytes.
Dictionary listing(const std::map<std::string, std::string>& files, const std::string& version = "")
{
    Array list;
    for (auto& [path, bytes] : files) list.add(Dictionary{{"filename", path}, {"md5", Digest::md5(bytes)}});
    return {{"dl_file_num", files.size()}, {"dl_file", list}, {"dl_ver", version}};
}

// Packs the entries into a real zip file and returns its bytes. Names go in as they are, so one
// such as ../7.png can be made.
std::string archive(const std::map<std::string, std::string>& entries)
{
    TemporaryFolder folder;
    std::string path = folder.path() + "a.zip";
    zipFile zip = zipOpen(path.c_str(), APPEND_STATUS_CREATE);
    for (auto& [name, bytes] : entries) {
        zipOpenNewFileInZip(zip, name.c_str(), nullptr, nullptr, 0, nullptr, 0, nullptr, Z_DEFLATED, 9);
        zipWriteInFileInZip(zip, bytes.data(), static_cast<unsigned>(bytes.size()));
        zipCloseFileInZip(zip);
    }
    zipClose(zip, nullptr);
    return Files::read(path).value();
}

}  // namespace

TEST(Download, ListsWhatIsMissingOrHasChanged)
{
    Phone phone;
    File::writeBinary("same.png", "1");
    File::writeBinary("unknown.png", "1");
    EXPECT_EQ(DownloadLib::setDLPath(listing({{"same.png", "1"}, {"unknown.png", "1"}})),
              (Paths{"same.png", "unknown.png"}));
    // There was no record of its sum, so the old copy was removed and the path listed, though its
    // bytes were right.
    EXPECT_FALSE(File::fileExists("same.png"));
    File::writeBinary("same.png", "1");
    DownloadLib::SetDLFile_To_CacheFile("same.png", "1");
    File::writeBinary("unknown.png", "2");
    // Not the bytes that were listed: it stays, but will be fetched again.
    DownloadLib::SetDLFile_To_CacheFile("unknown.png", "2");
    EXPECT_FALSE(DownloadLib::hasCome("unknown.png"));

    phone.start();
    EXPECT_EQ(DownloadLib::setDLPath(listing({{"same.png", "1"}, {"unknown.png", "1"}, {"new.png", "1"}})),
              (Paths{"new.png", "unknown.png"}));
    EXPECT_EQ(DownloadLib::setDLPath(listing({{"same.png", "2"}})), Paths{"same.png"});

    Dictionary plain{{"dl_num", 1}, {"dl_list", Dictionary{{"2", "b.png"}, {"1", "a.png"}}}};
    // A plain list has no sums. Its paths come in the order they stand in, not sorted by key, and
    // a dl_num of 0 empties it.
    EXPECT_EQ(DownloadLib::setDLPath(plain), (Paths{"b.png", "a.png"}));
    plain.set("dl_num", 0);
    EXPECT_EQ(DownloadLib::setDLPath(plain), Paths{});
    EXPECT_EQ(DownloadLib::setDLPath({{"dl_num", 3}}), Paths{});
}

TEST(Download, TheListsVersionIsKeptOnceAllItsFilesAreThere)
{
    Phone phone;
    auto list = listing({{"a.png", "a"}, {"b.png", "b"}}, "7");
    ASSERT_EQ(DownloadLib::setDLPath(list).size(), 2u);
    DownloadLib::SetDLFile_To_CacheFile("a.png", "a");
    DownloadLib::Save_DL_FILE_Ver();
    // b.png is still missing, so version 7 must not be kept yet; otherwise the next start would
    // take the list for done.
    EXPECT_EQ(DownloadLib::readCacheVersion(), "");
    // An archive had it in it.
    File::writeBinary("b.png", "b");
    EXPECT_TRUE(DownloadLib::hasCome("b.png"));
    DownloadLib::Save_DL_FILE_Ver();

    phone.start();
    EXPECT_EQ(DownloadLib::readCacheVersion(), "7");
    EXPECT_EQ(DownloadLib::setDLPath(list), Paths{});

    // Clearing needs nobody to have looked into the cache before.
    phone.start();
    DownloadLib::Clear_DL_FILE_CacheFile();
    EXPECT_EQ(DownloadLib::readCacheVersion(), "");
    EXPECT_FALSE(File::fileExists("dl_file_cache.plist"));
    EXPECT_EQ(DownloadLib::setDLPath(list).size(), 2u);
}

TEST(Download, AnArchiveIsThereWholeOrNotAtAll)
{
    std::string good = archive({{"7.png", "seven"}, {"sub/8.png", "eight"}});
    // Deflate shrinks the 200,000 equal bytes far below the limit of 100,000, so the archive
    // itself can be stored and only its content hits the limit.
    std::string big = archive({{"7.png", std::string(200'000, 'x')}});
    struct Case {
        const char* name;
        std::string bytes;
        bool isWritten;
        rlim_t disk = RLIM_INFINITY;
    };
    const Case cases[] = {
        {"good, one of its folders missing", good, true},
        {"cut", good.substr(0, good.size() / 2), false},
        {"out of its folder", archive({{"../7.png", "seven"}}), false},
        {"no archive", "seven", false},
        {"disk full while extracting", big, false, 100'000},
    };
    // Writing past the file size limit raises SIGXFSZ, which ends the process by default; when it
    // is ignored, the write fails with an error instead.
    auto before = std::signal(SIGXFSZ, SIG_IGN);
    for (auto& [name, bytes, isWritten, disk] : cases) {
        SCOPED_TRACE(name);
        Phone phone;
        Backend backend(phone);
        backend.raw("img/chara/7.zip", {.body = bytes});
        Connect::get().connectGet("img/chara/7.zip");
        backend.settle();
        rlimit limit;
        getrlimit(RLIMIT_FSIZE, &limit);
        // Only the soft limit is lowered, and never set above the hard one, so that it can be
        // raised again after the write.
        rlimit full{std::min(disk, limit.rlim_max), limit.rlim_max};
        setrlimit(RLIMIT_FSIZE, &full);
        EXPECT_EQ(Connect::get().writeBinary("img/chara/7.zip"), isWritten);
        setrlimit(RLIMIT_FSIZE, &limit);
        // An unpacked archive leaves an empty file under its own name, a failed one leaves
        // nothing.
        EXPECT_EQ(File::readBinary("img/chara/7.zip"), isWritten ? std::optional("") : std::nullopt);
        EXPECT_EQ(File::fileExists("img/chara/7.png"), isWritten);
        EXPECT_FALSE(File::fileExists("img/7.png"));
        EXPECT_FALSE(File::fileExists("download.part"));
    }
    std::signal(SIGXFSZ, before);
}
