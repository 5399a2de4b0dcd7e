#pragma once

#include "records/RecordFile.h"

// A destination of expeditions.
struct _ExploreData {
    int32_t explore_id = 0;
    std::string name;
    // Seconds away.
    int32_t wait_time = 0;
    int64_t start_time = 0;
    int64_t end_time = 0;
};

template <>
inline constexpr auto fieldsOf<_ExploreData> = fields(FIELDS(_ExploreData, explore_id, name, wait_time,
                                                             start_time, end_time));

// A party for expeditions. It is under way until clear_time, and back from then until its result is
// collected; at home clear_time is 0.
struct _ExplorePartyData {
    int8_t party_id = 0;
    int32_t explore_id = 0;
    std::array<uint32_t, 4> chara_uid{};
    int64_t clear_time = 0;
    // The player level that opens the party, and whether it is open.
    int16_t open_lv = 0;
    bool open_flg = false;
};

template <>
inline constexpr auto fieldsOf<_ExplorePartyData> =
    fields(FIELDS(_ExplorePartyData, party_id, explore_id, chara_uid, clear_time, open_lv),
           field("open_flg", &_ExplorePartyData::open_flg, Marks::TextFlag));

struct _ExploreDropItemData {
    int8_t kind = 0;
    int32_t pri_id = 0;
    int8_t new_flg = 0;
    int8_t rare_id = 0;
    int8_t tribe_id = 0;
    int8_t attr_id = 0;
};

template <>
inline constexpr auto fieldsOf<_ExploreDropItemData> = fields(FIELDS(_ExploreDropItemData, kind, pri_id,
                                                                     new_flg, rare_id, tribe_id, attr_id));

// What an expedition brought home, or a decomposition gave.
struct _ExploreRewardData {
    int32_t chara_exp = 0;
    int32_t money = 0;
    std::vector<_ExploreDropItemData> drop_item;
    // A good result.
    bool over_flg = false;
};

template <>
inline constexpr auto fieldsOf<_ExploreRewardData> =
    fields(FIELDS(_ExploreRewardData, chara_exp, money, drop_item),
           field("over_flg", &_ExploreRewardData::over_flg, Marks::TextFlag));

// Expeditions: parties that are away for a time, also while the game is closed.
namespace ExploreLib {

bool writeData(const Dictionary& destinations);
_ExploreData readData(int32_t explore_id);
std::vector<_ExploreData> readAllData();
// The time away, less what the player's purchase grade takes off, in thousandths.
int32_t getWaitTime(int32_t wait_time, int16_t param);

// From then on the phone announces the return of those who are away, and of nobody else.
bool writePartyData(const Dictionary& parties);
_ExplorePartyData readPartyData(int32_t index);
std::vector<_ExplorePartyData> readAllPartyData();
// How many parties are back.
int getClearNum();

bool isTempFile();
Dictionary readTempData();
bool writeTempData(const std::vector<_ExplorePartyData>& parties);
bool dropTempData();
// The parties as the draft has them.
std::vector<_ExplorePartyData> withTempData(std::vector<_ExplorePartyData> parties, const Dictionary& charas);

_ExploreRewardData setRewardData(const Dictionary& reward);

}  // namespace ExploreLib
