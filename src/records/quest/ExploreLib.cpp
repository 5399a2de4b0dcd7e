/*
 * Stores the destinations and parties of expeditions as dictionaries and turns them into records
 * at each read. Writing the parties also renews their local notifications, from the file just
 * written. Changes that are not final lie in a separate draft file, which withTempData lays over
 * the parties it is given.
 */
#include "records/quest/ExploreLib.h"

#include "core/NotificationLib.h"
#include "engine/Clock.h"
#include "records/chara/PartyDraft.h"
#include "records/Sort.h"

namespace {

constexpr RecordFile destinationFile{"ExploreMaster.plist"};
constexpr RecordFile partyFile{"MyExplorePartyData.plist"};
constexpr PartyDraft draft{{"TempExploreParty.plist"}};

}  // namespace

namespace ExploreLib {

bool writeData(const Dictionary& destinations) { return destinationFile.write(destinations); }
_ExploreData readData(int32_t explore_id)
{
    return readEntry<_ExploreData>(destinationFile.read(), explore_id);
}
std::vector<_ExploreData> readAllData()
{
    return sorted(readKeys<_ExploreData>(destinationFile.read()), &_ExploreData::explore_id,
                  Order::Ascending);
}

int32_t getWaitTime(int32_t wait_time, int16_t param)
{
    // param counts thousandths: 3600 seconds with a param of 250 give 3600 * 0.75 = 2700. The cast
    // drops fractions of a second.
    return static_cast<int32_t>(float(wait_time) * (float(1000 - param) / 1000.0f));
}

bool writePartyData(const Dictionary& parties)
{
    // A failed write returns before any notification is touched.
    if (!partyFile.write(parties)) return false;
    // Reads the stored file back to get typed records out of it. Parties at home are handed on as
    // well, with a clear_time of 0.
    for (const _ExplorePartyData& party : readAllPartyData())
        NotificationLib::setLocalExplore(party.clear_time, party.party_id);
    return true;
}
_ExplorePartyData readPartyData(int32_t index)
{
    return readEntry<_ExplorePartyData>(partyFile.read(), index);
}
std::vector<_ExplorePartyData> readAllPartyData() { return readList<_ExplorePartyData>(partyFile.read()); }

int getClearNum()
{
    std::vector<_ExplorePartyData> parties = readAllPartyData();
    // The time is taken once, so that all parties are measured against the same moment. With now
    // at 1000, a clear_time of 1000 counts, while 1001 is still away and 0 is at home.
    return std::count_if(parties.begin(), parties.end(),
                         [now = Clock::now()](const _ExplorePartyData& party) {
                             return party.clear_time > 0 && party.clear_time <= now;
                         });
}

bool isTempFile() { return draft.exists(); }
Dictionary readTempData() { return draft.read(); }
bool writeTempData(const std::vector<_ExplorePartyData>& parties) { return draft.writeParties(parties); }
bool dropTempData() { return draft.drop(); }
std::vector<_ExplorePartyData> withTempData(std::vector<_ExplorePartyData> parties, const Dictionary& charas)
{
    return draft.laidOver(std::move(parties), charas);
}

_ExploreRewardData setRewardData(const Dictionary& reward) { return readRecord<_ExploreRewardData>(reward); }

}  // namespace ExploreLib
