#pragma once

#include "records/chara/DetailLib.h"
#include "records/chara/PartyDraft.h"

struct _PartyData {
    int32_t party_id = 0;
    int8_t main_flg = 0;
    // The members' u_ids, 0 for an empty place. The first leads.
    std::array<uint32_t, 4> chara_uid{};
};

template <>
inline constexpr auto fieldsOf<_PartyData> = fields(FIELDS(_PartyData, party_id, main_flg, chara_uid));

// The player's parties, and the draft of what the editing screen changed: it is stored until one request
// sends it, when the screen is left.
namespace PartyLib {

_PartyData setPartyData(const Dictionary& parties, int32_t party_id);

bool writePartyData(const Dictionary& parties);
// By number.
std::vector<_PartyData> readPartyAllData();
_PartyData readMainPartyData();

// The members of a party of either kind with their weapons, always four.
template <class Party>
std::vector<_DetailData> readPartyCharaData(const Party& party)
{
    return DetailLib::members(party.chara_uid, CharaLib::readData(), WeaponLib::readData());
}
template <class Party>
std::vector<std::vector<_DetailData>> readPartyAllCharaData(const std::vector<Party>& parties,
                                                            const Dictionary& charas,
                                                            const Dictionary& weapons)
{
    std::vector<std::vector<_DetailData>> all;
    for (const Party& party : parties) all.push_back(DetailLib::members(party.chara_uid, charas, weapons));
    return all;
}

// The place of an attribute among the four attack totals of a party: flame, aqua, tree, and 0 for the rest.
int getAttrKey(int8_t attr_id);

bool isTempFile();
Dictionary readTempData();
bool writeTempData(const std::vector<_PartyData>& parties);
// Changes one party of the draft.
bool writeTempData(const _PartyData& party);
bool dropTempData();
// The parties as the draft has them.
std::vector<_PartyData> withTempData(std::vector<_PartyData> parties, const Dictionary& charas);

}  // namespace PartyLib
