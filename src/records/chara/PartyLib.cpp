/*
 * Turns the stored party file into records and passes edits on to the draft, which has its own
 * storage. readTempData builds on the stored parties and the stored characters, so both must be up
 * to date before it is called.
 */
#include "records/chara/PartyLib.h"

#include "core/DefineLib.h"
#include "records/Sort.h"

namespace {

constexpr RecordFile partyFile{"PartyData.plist"};
constexpr PartyDraft draft{{"TempParty.plist"}};

}  // namespace

namespace PartyLib {

_PartyData setPartyData(const Dictionary& parties, int32_t party_id)
{
    return readEntry<_PartyData>(parties, party_id);
}

bool writePartyData(const Dictionary& parties) { return partyFile.write(parties); }
std::vector<_PartyData> readPartyAllData()
{
    return sorted(readKeys<_PartyData>(partyFile.read()), &_PartyData::party_id, Order::Ascending);
}

_PartyData readMainPartyData()
{
    // The first flagged party in the file's order wins; with none flagged the caller gets a blank
    // one, with party_id 0 and four empty places.
    for (const _PartyData& party : readKeys<_PartyData>(partyFile.read()))
        if (party.main_flg == 1) return party;
    return {};
}

int getAttrKey(int8_t attr_id)
{
    // An id that matches none of the three lands on 0, so the result always fits the four totals.
    const _Define& constants = define();
    if (attr_id == constants.DEF_ATTR_FLAME) return 1;
    if (attr_id == constants.DEF_ATTR_AQUA) return 2;
    if (attr_id == constants.DEF_ATTR_TREE) return 3;
    return 0;
}

bool isTempFile() { return draft.exists(); }
Dictionary readTempData() { return draft.keys(readPartyAllData(), CharaLib::readData()); }
bool writeTempData(const std::vector<_PartyData>& parties) { return draft.writeParties(parties); }
bool writeTempData(const _PartyData& party) { return draft.changeParty(party); }
bool dropTempData() { return draft.drop(); }
std::vector<_PartyData> withTempData(std::vector<_PartyData> parties, const Dictionary& charas)
{
    return draft.laidOver(std::move(parties), charas);
}

}  // namespace PartyLib
