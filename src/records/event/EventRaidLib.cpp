/*
 * Stores the parts of a raid as separate records on the phone and turns them back into typed
 * values when asked. What lent characters have earned needs two records: takeUserIncentiveData
 * compares the sum last received with the sum told before, so dropping either one changes what it
 * reports.
 */
#include "records/event/EventRaidLib.h"

namespace {

constexpr RecordFile areaFile{"EventRaidAreaData.plist"};
constexpr RecordFile stageFile{"EventRaidStageData.plist"};
constexpr RecordFile timeFile{"EventRaidTimeData.plist"};
constexpr RecordFile userFile{"UserEventRaid.plist"};
constexpr RecordFile friendFile{"EventRaidAssistListData.plist"};
constexpr RecordFile lentFile{"UserEventRaidAssist.plist"};
constexpr RecordFile earnedFile{"UserEventRaidIncentive.plist"};
constexpr RecordFile toldFile{"UserEventRaidIncentiveTold.plist"};

}  // namespace

namespace EventRaidLib {

bool writeAreaData(const Dictionary& area) { return areaFile.write(area); }
// The raid is over, and so is what it had to tell.
bool dropAreaData()
{
    // The told sum stays; it goes with the player's boss or through dropToldIncentiveData.
    earnedFile.drop();
    return areaFile.drop();
}
bool writeStageData(const Dictionary& stage) { return stageFile.write(stage); }
bool dropStageData() { return stageFile.drop(); }
_EventRaidStageData readStageData() { return readRecord<_EventRaidStageData>(stageFile.read()); }
bool writeTimeData(const Dictionary& times) { return timeFile.write(times); }
bool dropTimeData() { return timeFile.drop(); }
std::vector<_EventRaidTimeData> readAllTimeData() { return readList<_EventRaidTimeData>(timeFile.read()); }

// Some servers write a record that is not there as an empty one.
bool isUserFile() { return !userFile.read().empty(); }
bool writeUserData(const Dictionary& boss) { return userFile.write(boss); }
bool dropUserData()
{
    // A told sum left over would be taken off the next raid's: with 5 told, a fresh count of 6
    // would come out as 1.
    toldFile.drop();
    return userFile.drop();
}
_UserEventRaid readUserData() { return readRecord<_UserEventRaid>(userFile.read()); }

bool writeAssistListData(const Dictionary& friends) { return friendFile.write(friends); }
bool dropAssistListData() { return friendFile.drop(); }
std::vector<_EventRaidAssistData> readAllAssistListData()
{
    return readList<_EventRaidAssistData>(friendFile.read());
}
bool writeUserAssistData(const Dictionary& lent) { return lentFile.write(lent); }
bool dropUserAssistData() { return lentFile.drop(); }
std::vector<_UserEventRaidAssist> readAllUserAssistData()
{
    return readList<_UserEventRaidAssist>(lentFile.read());
}
bool writeUserIncentiveData(const Dictionary& earned) { return earnedFile.write(earned); }
bool dropUserIncentiveData() { return earnedFile.drop(); }
_UserEventRaidIncentive readUserIncentiveData()
{
    return readRecord<_UserEventRaidIncentive>(earnedFile.read());
}
_UserEventRaidIncentive takeUserIncentiveData()
{
    const _UserEventRaidIncentive sum = readUserIncentiveData();
    const auto told = readRecord<_UserEventRaidIncentive>(toldFile.read());
    // The name stays that of the sum. With a count of 3 and 50 points told, and a sum of 5 and 80,
    // the news is 2 and 30.
    _UserEventRaidIncentive news = sum;
    // A smaller sum has begun anew.
    if (sum.cnt >= told.cnt) {
        news.cnt = static_cast<int16_t>(sum.cnt - told.cnt);
        news.assist_pt -= told.assist_pt;
    }
    // Without a record the sum is all zeros, and writing it would forget what was told, so a
    // repeated sum would be told again in full. Dropping the record makes a second call report a
    // count of 0.
    if (earnedFile.exists()) toldFile.write(writeRecord(sum));
    earnedFile.drop();
    return news;
}
void dropToldIncentiveData() { toldFile.drop(); }

}  // namespace EventRaidLib
