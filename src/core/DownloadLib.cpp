#include "core/DownloadLib.h"

#include <filesystem>

#include "core/DefineLib.h"
#include "core/File.h"
#include "core/Routes.h"
#include "core/Str.h"
#include "engine/data/Digest.h"
#include "engine/data/Files.h"
#include "engine/Director.h"
#include "engine/PerRun.h"

namespace {

constexpr auto CacheFile = "dl_file_cache.plist";
// What has been fetched since the cache was written, a line each: a long list would be written anew for each
// of its files.
constexpr auto AddedFile = "dl_file_cache.added";
constexpr auto VersionKey = "DL_FILE_VER_KEY";

// MD5s by path.
struct Known {
    Known()
    {
        auto lines = Str::split(File::readBinary(AddedFile).value_or(""), "\n");
        // The last one is empty, or was not written to its end.
        lines.pop_back();
        for (const std::string& line : lines)
            if (const size_t blank = line.find(' '); blank != line.npos)
                cache.set(line.substr(blank + 1), line.substr(0, blank));
    }
    void add(const std::string& path, const std::string& md5)
    {
        cache.set(path, md5);
        if (pending.erase(path) && pending.empty())
            save();
        else
            Files::append(File::fullPath(AddedFile), md5 + " " + path + "\n");
    }
    void save() const
    {
        if (File::writeDictionary(CacheFile, cache)) File::dropFile(AddedFile);
    }

    // Of the files on the phone, with the version of the server's list under its own key.
    Dictionary cache = File::readDictionary(CacheFile);
    // Of those chosen to be fetched.
    Dictionary pending;
    // The version that will be reached with them.
    std::string nextVersion;
};
PerRun<Known> known;

bool isCurrent(const std::string& path, const std::string& md5)
{
    return File::fileExists(path) && known->cache.text(path) == md5;
}

}  // namespace

int DownloadLib::checkReturnCode(int code)
{
    // Before the first table has come, every code in it is 0, and means nothing.
    if (code == 0) return code;
    Director& director = Director::get();
    if (code == define().DEF_RETURN_CODE_MAINTENANCE) {
        director.replaceAll(routes().maintenance());
    } else if (code == define().DEF_RETURN_CODE_VERSION_UP) {
        director.replace(routes().newVersion(*director.scene()->layer()));
    }
    return code;
}

std::vector<std::string> DownloadLib::setDLPath(const Dictionary& reply)
{
    std::vector<std::string> paths;
    if (const std::string& version = reply.text("dl_ver"); !version.empty()) {
        if (version == readCacheVersion()) return paths;
        known->nextVersion = version;
    }
    if (reply.number("dl_file_num") < 1) {
        if (reply.number("dl_num") < 1) return paths;
        for (auto& [key, path] : reply.dictionary("dl_list"))
            if (path.text()) paths.push_back(*path.text());
        return paths;
    }
    for (const Value& value : reply.array("dl_file")) {
        const Dictionary& file = value.dictionary() ? *value.dictionary() : Dictionary::none();
        const std::string &path = file.text("filename"), &md5 = file.text("md5");
        if (path.empty() || md5.empty() || isCurrent(path, md5)) continue;
        paths.push_back(path);
        known->pending.set(path, md5);
        File::dropFile(path);
        known->cache.erase(path);
    }
    known->save();
    return paths;
}

void DownloadLib::Init_DL_FILE_CacheFile()
{
    known->pending = {};
    known->nextVersion = {};
    const Dictionary before = known->cache;
    for (const auto& [path, md5] : before)
        if (path != VersionKey && !File::fileExists(path)) {
            known->cache.erase(path);
            known->cache.erase(VersionKey);
        }
}

void DownloadLib::SetDLFile_To_CacheFile(const std::string& path, std::string_view bytes)
{
    const std::string md5 = Digest::md5(bytes), listed = known->pending.text(path);
    if (listed.empty() || listed == md5) known->add(path, md5);
}

bool DownloadLib::hasCome(const std::string& path)
{
    if (!File::fileExists(path)) return false;
    if (known->pending.has(path)) SetDLFile_To_CacheFile(path, File::readBinary(path).value_or(""));
    return !known->pending.has(path);
}

void DownloadLib::loseFile(const std::string& fullPath)
{
    namespace fs = std::filesystem;
    if (!fullPath.starts_with(Files::writableFolder())) return;
    Files::remove(fullPath);
    // What 7.zip has brought is called 7.sam or 7_thum.png, or lies in a folder 7 with it.
    const fs::path folder = fs::path(fullPath).parent_path();
    const std::string name = fs::path(fullPath).stem();
    for (const std::string& archive : {name, name.substr(0, name.find('_')), folder.filename().string()})
        Files::remove(folder / (archive + ".zip"));
}

std::string DownloadLib::readCacheVersion()
{
    return known->cache.text(VersionKey);
}

void DownloadLib::Save_DL_FILE_Ver()
{
    if (known->nextVersion.empty() || !known->pending.empty()) return;
    known->cache.set(VersionKey, std::exchange(known->nextVersion, {}));
    known->save();
}

void DownloadLib::Clear_DL_FILE_CacheFile()
{
    File::dropFile(CacheFile);
    File::dropFile(AddedFile);
    *known = {};
}
