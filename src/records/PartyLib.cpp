/*
 * Keeps the player's parties as a reply brought them and, in a second file, a draft of changed
 * ones. Stored parties are read as records and can be joined with the owned characters and weapons
 * into member details. The draft is a flat dictionary of character ids that is either written anew
 * or changed for one party, and it stays until it is dropped.
 */
#include "records/PartyLib.h"

#include "core/DefineLib.h"
#include "engine/Fill.h"
#include "records/Sort.h"

namespace {

constexpr RecordFile partyFile{"PartyData.plist"};
constexpr RecordFile draftFile{"TempParty.plist"};

// The draft's keys are those of the request that sends it.
void addToDraft(Dictionary& draft, const _PartyData& party)
{
    // Keys count slots from 1: the first slot of party 2 becomes chara_uid1_2. Each slot is set,
    // so a party's earlier entries are overwritten.
    for (size_t slot = 0; slot < party.chara_uid.size(); ++slot)
        draft.set(fill("chara_uid%d_%d", slot + 1, party.party_id), party.chara_uid[slot]);
}

}  // namespace

namespace PartyLib {

_PartyData setPartyData(const Dictionary& parties, int32_t party_id)
{
    return readEntry<_PartyData>(parties, party_id);
}
std::vector<_PartyData> setPartyAllData(const Dictionary& parties)
{
    // The records come in the order of the file, so the sort is what puts the parties in order of
    // their id.
    return sorted(readKeys<_PartyData>(parties), &_PartyData::party_id, Order::Ascending);
}

bool writePartyData(const Dictionary& parties) { return partyFile.write(parties); }
std::vector<_PartyData> readPartyAllData() { return setPartyAllData(partyFile.read()); }

_PartyData readMainPartyData()
{
    for (const _PartyData& party : readKeys<_PartyData>(partyFile.read()))
        if (party.main_flg == 1) return party;
    // Without a main party the caller gets a record of default values, not an error.
    return {};
}

std::vector<_DetailData> readPartyCharaData(const _PartyData& party)
{
    // Both files are read once here and shared by the whole party.
    return readPartyCharaData(party, CharaLib::readData(), WeaponLib::readData());
}
std::vector<_DetailData> readPartyCharaData(const _PartyData& party, const Dictionary& charas,
                                            const Dictionary& weapons)
{
    std::vector<_DetailData> members;
    // One entry for each slot, so an index into the result is also the slot in the party.
    for (uint32_t u_id : party.chara_uid) members.push_back(DetailLib::ownedPair(charas, weapons, u_id));
    return members;
}

int getAttrKey(int8_t attr_id)
{
    const _Define& constants = define();
    if (attr_id == constants.DEF_ATTR_FLAME) return 1;
    if (attr_id == constants.DEF_ATTR_AQUA) return 2;
    if (attr_id == constants.DEF_ATTR_TREE) return 3;
    // Any other attribute gives 0.
    return 0;
}

bool isTempFile() { return draftFile.exists(); }
Dictionary readTempData() { return draftFile.read(); }

bool writeTempData(const std::vector<_PartyData>& parties)
{
    // Starts empty, so changes to parties that are not passed in are lost.
    Dictionary draft;
    for (const _PartyData& party : parties) addToDraft(draft, party);
    return draftFile.write(draft);
}
bool writeTempData(const _PartyData& party)
{
    // Reads the draft first to keep the other parties; a missing file simply starts a new one.
    Dictionary draft = draftFile.read();
    addToDraft(draft, party);
    return draftFile.write(draft);
}
bool dropTempData() { return draftFile.drop(); }

}  // namespace PartyLib
