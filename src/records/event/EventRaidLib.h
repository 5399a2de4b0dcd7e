#pragma once

#include "records/chara/DetailLib.h"

// The stage in which the boss is fought.
struct _EventRaidStageData {
    uint32_t stage_id = 0;
    uint32_t area_id = 0;
    std::string name;
    uint8_t act = 0;
    std::string first_clear;
    uint8_t attr_id = 0;
    uint8_t tribe_id = 0;
    uint8_t rare_id = 0;
    uint8_t revival_max = 255;
};

template <>
inline constexpr auto fieldsOf<_EventRaidStageData> = fields(FIELDS(_EventRaidStageData, stage_id, area_id,
                                                                    name, act, first_clear, attr_id, tribe_id,
                                                                    rare_id, revival_max));

// More time for a battle.
struct _EventRaidTimeData {
    int8_t time_id = 0;
    // At 60 a second.
    int16_t frame = 0;
    // Assist points it costs.
    int32_t point = 0;
};

template <>
inline constexpr auto fieldsOf<_EventRaidTimeData> = fields(FIELDS(_EventRaidTimeData, time_id, frame,
                                                                   point));

// A friend whose boss still stands.
struct _EventRaidAssistData {
    uint32_t own_id = 0;
    std::string name;
    int16_t boss_lv = 0;
    int32_t boss_hp = 0;
    int32_t boss_hp_max = 0;
    int64_t end_date = 0;
    // The player's character that helps there, its chara_id 0 for none yet, and the friend's own.
    _DetailData user, owner;
};

template <>
inline constexpr auto fieldsOf<_EventRaidAssistData> = fields(
    FIELDS(_EventRaidAssistData, own_id, name, boss_lv, boss_hp, boss_hp_max, end_date),
    field("user_chara", Within<&_EventRaidAssistData::user, &_DetailData::chara>(), Marks::Detail),
    field("user_weapon", Within<&_EventRaidAssistData::user, &_DetailData::weapon>(), Marks::Detail),
    field("friend_chara", Within<&_EventRaidAssistData::owner, &_DetailData::chara>(), Marks::Detail),
    field("friend_weapon", Within<&_EventRaidAssistData::owner, &_DetailData::weapon>(), Marks::Detail));

// The player's own boss.
struct _UserEventRaid {
    int32_t lv = 1;
    int32_t hp = 0;
    int32_t hp_max = 0;
    int32_t assist_pt = 0;
    // Friends' characters that help.
    int16_t friend_cnt = 0;
    // When the hunt ends, 0 while there is none.
    int64_t end_date = 0;
};

template <>
inline constexpr auto fieldsOf<_UserEventRaid> = fields(FIELDS(_UserEventRaid, lv, hp, hp_max, assist_pt,
                                                               friend_cnt, end_date));

// A character that the player has lent to a friend.
struct _UserEventRaidAssist {
    uint32_t friend_id = 0;
    uint32_t chara_uid = 0;
};

template <>
inline constexpr auto fieldsOf<_UserEventRaidAssist> = fields(FIELDS(_UserEventRaidAssist, friend_id,
                                                                     chara_uid));

// What lent characters have earned since the player last saw it.
struct _UserEventRaidIncentive {
    int32_t assist_pt = 0;
    int16_t cnt = 0;
    // One of the friends.
    std::string name;
};

template <>
inline constexpr auto fieldsOf<_UserEventRaidIncentive> = fields(FIELDS(_UserEventRaidIncentive, assist_pt,
                                                                        cnt, name));

// A boss whose health the server keeps, and friends who help one another against theirs.
namespace EventRaidLib {

// The area is stored, but no screen shows it.
bool writeAreaData(const Dictionary& area);
bool dropAreaData();
bool writeStageData(const Dictionary& stage);
bool dropStageData();
_EventRaidStageData readStageData();
bool writeTimeData(const Dictionary& times);
bool dropTimeData();
std::vector<_EventRaidTimeData> readAllTimeData();

// Before there is such data, the player has not entered the event.
bool isUserFile();
bool writeUserData(const Dictionary& boss);
bool dropUserData();
_UserEventRaid readUserData();

bool writeAssistListData(const Dictionary& friends);
bool dropAssistListData();
std::vector<_EventRaidAssistData> readAllAssistListData();
bool writeUserAssistData(const Dictionary& lent);
bool dropUserAssistData();
std::vector<_UserEventRaidAssist> readAllUserAssistData();
bool writeUserIncentiveData(const Dictionary& earned);
bool dropUserIncentiveData();
_UserEventRaidIncentive readUserIncentiveData();
// What of it was not told before, for telling it now. The server repeats what it has told until a request of
// the raid itself, with which both begin anew.
_UserEventRaidIncentive takeUserIncentiveData();
void dropToldIncentiveData();

}  // namespace EventRaidLib
