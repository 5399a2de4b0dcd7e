#include "core/DownloadLib.h"

#include "core/DefineLib.h"
#include "core/File.h"
#include "core/Routes.h"
#include "engine/Digest.h"
#include "engine/Director.h"
#include "engine/PerRun.h"

namespace {

constexpr auto CacheFile = "dl_file_cache.plist";
constexpr auto VersionKey = "DL_FILE_VER_KEY";

// MD5s by path.
struct Known {
    // Of the files on the phone, with the version of the server's list under its own key.
    Dictionary cache = File::readDictionary(CacheFile);
    // Of those chosen to be fetched.
    Dictionary pending;
    // The version that will be reached with them.
    std::string nextVersion;

    void save() const { File::writeDictionary(CacheFile, cache); }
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
        director.popToRoot();
        director.replace(routes().maintenance());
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
}

void DownloadLib::SetDLFile_To_CacheFile(const std::string& path, std::string_view bytes)
{
    std::string md5 = known->pending.text(path);
    if (md5.empty() || md5 != Digest::md5(bytes)) return;
    known->cache.set(path, md5);
    known->pending.erase(path);
    known->save();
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
    *known = {};
}
