/*
 * Keeps the player's data on the phone in two places: dictionaries in files for status, area drops
 * and versions, and single values in KeyValueStore for the own id and the user agent. Status and
 * area drops are read into records through readRecord. A version is changed by reading the whole
 * dictionary, altering it and writing it back, so that the other sets keep theirs.
 */
#include "core/UserLib.h"

#include <algorithm>

#include "core/DefineLib.h"
#include "core/File.h"
#include "engine/Clock.h"
#include "engine/data/KeyValueStore.h"

namespace {

constexpr auto StatusFile = "UserStatus.plist";
constexpr auto AreaDropFile = "UserAreaDrop.plist";
constexpr auto VersionFile = "Version.plist";

}  // namespace

_UserStatus UserLib::setStatusData(const Dictionary& userStatus)
{
    auto status = readRecord<_UserStatus>(userStatus);
    // Not among the record's fields, so readRecord leaves it out: 30 bought and 12 given make 42.
    status.lomix = status.purchase_lomix + status.give_lomix;
    return status;
}

_UserStatus UserLib::readStatusData()
{
    return setStatusData(File::readDictionary(StatusFile));
}

bool UserLib::writeStatusData(const Dictionary& userStatus)
{
    Dictionary kept = userStatus;
    // Erased from a copy, so the caller's dictionary stays as it was.
    kept.erase("pass");
    return File::writeDictionary(StatusFile, kept);
}

bool UserLib::isStatusFile()
{
    return File::fileExists(StatusFile);
}

bool UserLib::isStatusWhole()
{
    return File::readDictionary(StatusFile).exists();
}

_UserAreaDropData UserLib::readAreaDropData(int areaId)
{
    return readRecord<_UserAreaDropData>(
        File::readDictionary(AreaDropFile).dictionary(std::to_string(areaId)));
}

bool UserLib::writeAreaDropData(const Dictionary& areaDrops)
{
    return File::writeDictionary(AreaDropFile, areaDrops);
}

uint32_t UserLib::readOwnId()
{
    return static_cast<uint32_t>(KeyValueStore::number("ownId"));
}

bool UserLib::writeOwnId(uint32_t ownId)
{
    KeyValueStore::set("ownId", ownId);
    return KeyValueStore::flush();
}

std::string UserLib::readUserAgent()
{
    return KeyValueStore::text("userAgent");
}

bool UserLib::writeUserAgent(const std::string& userAgent)
{
    KeyValueStore::set("userAgent", userAgent);
    return KeyValueStore::flush();
}

std::string UserLib::stageVersion(const std::string& kind, int id)
{
    return "stage_" + kind + "_" + std::to_string(id);
}

std::string UserLib::gachaVersion(const std::string& name)
{
    return "gacha_" + name;
}

std::string UserLib::readVersion(const std::string& key)
{
    return File::readDictionary(VersionFile).text(key);
}

bool UserLib::writeVersion(const std::string& key, const std::string& version)
{
    if (version.empty()) return true;
    Dictionary versions = File::readDictionary(VersionFile);
    versions.set(key, version);
    return File::writeDictionary(VersionFile, versions);
}

bool UserLib::ageAllVersions()
{
    // The login set gets an entry even when the file has none.
    Dictionary oldest{{LoginVersion, OldestVersion}};
    for (const auto& [set, version] : File::readDictionary(VersionFile)) oldest.set(set, OldestVersion);
    return File::writeDictionary(VersionFile, oldest);
}

int UserLib::actAfterRecoveryNum(const _UserStatus& status, int64_t seconds)
{
    int secondsPerPoint = define().DEF_USER_ACT_RECOVERY_TIME;
    if (seconds == 0) seconds = Clock::now() - status.rcvr_time;
    // A period of 0 would divide by zero below. Points above act_max stay as they are and are not
    // cut down to it.
    if (secondsPerPoint <= 0 || seconds < secondsPerPoint || status.act >= status.act_max) return status.act;
    // At 300 seconds a point, 1000 seconds add 3, so 10 of 50 become 13 and 49 of 50 stop at 50.
    // The sum is 64 bits wide until min has limited it.
    return static_cast<int>(std::min<int64_t>(status.act + seconds / secondsPerPoint, status.act_max));
}
