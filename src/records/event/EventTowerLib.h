#pragma once

#include "core/UserLib.h"
#include "records/RecordFile.h"

// The tower of an event.
struct EventTowerArea {
    int32_t area_id = 0;
    int32_t event_id = 0;
    // The rankings it has, a sum of their kinds: 1 by floor, 2 by stones.
    int8_t ranking_flg = 0;
    bool infinite_open = false;
    // The stones that are collected in it.
    int32_t point_id = 0;
    std::string point_name;
};

template <>
inline constexpr auto fieldsOf<EventTowerArea> = fields(FIELDS(EventTowerArea, area_id, event_id, ranking_flg,
                                                               infinite_open, point_id, point_name));

// Some floors of a tower that are one battle.
struct EventTowerStage {
    uint32_t stage_id = 0;
    int32_t area_id = 0;
    int32_t event_id = 0;
    int32_t sort_id = 0;
    int32_t floor_min = 0;
    int32_t floor_max = 0;
    int8_t floor_flg = 0;
    // What opens a locked one: 1 gold, 2 glory, 3 stones, each release_item_detail; else premium currency.
    int8_t release_item_kind = 0;
    int32_t release_item_detail = 0;
    // Premium currency that opens it just as well, 0 for none.
    int32_t release_lomix = 0;
    uint8_t act = 0;
    int32_t bg_id = 0;
    // How often it may be cleared; below 1 there is no limit.
    int8_t clear_cnt = 0;
    // For RewardLib::firstClear.
    std::string first_clear;
    uint8_t attr_id = 0;
    uint8_t tribe_id = 0;
    uint8_t rare_id = 0;
    bool lock_flg = false;
};

template <>
inline constexpr auto fieldsOf<EventTowerStage> =
    fields(FIELDS(EventTowerStage, stage_id, area_id, event_id, sort_id, floor_min, floor_max, floor_flg,
                  release_item_kind, release_item_detail, release_lomix, act, bg_id, clear_cnt, first_clear,
                  attr_id, tribe_id, rare_id, lock_flg));

// How far the player has come. Below 1 a rank says that there is none yet.
struct UserEventTower {
    // Stones now, and all ever collected.
    int32_t gacha_point = 0;
    int32_t total_gacha_point = 0;
    int32_t floor = 0;
    int32_t gacha_point_rank = 0;
    int32_t floor_rank = 0;
    // What the next place still takes.
    int32_t gacha_point_to_next = 0;
    int32_t floor_to_next = 0;
};

template <>
inline constexpr auto fieldsOf<UserEventTower> = fields(FIELDS(UserEventTower, gacha_point, total_gacha_point,
                                                               floor, gacha_point_rank, floor_rank,
                                                               gacha_point_to_next, floor_to_next));

struct UserEventTowerStage {
    uint32_t stage_id = 0;
    int32_t clear_cnt = 0;
};

template <>
inline constexpr auto fieldsOf<UserEventTowerStage> = fields(FIELDS(UserEventTowerStage, stage_id,
                                                                    clear_cnt));

// The tower's box of prizes, as the player has left it.
struct UserEventTowerGacha {
    int32_t remaining_cnt = 0;
    int8_t reset_flg = 0;
};

template <>
inline constexpr auto fieldsOf<UserEventTowerGacha> = fields(FIELDS(UserEventTowerGacha, remaining_cnt,
                                                                    reset_flg));

// A place in a ranking.
struct EventTowerRanking {
    uint32_t own_id = 0;
    std::string name;
    int16_t lv = 0;
    int32_t rank = 0;
    int32_t point = 0;
    int32_t chara_id = 0;
    uint8_t chara_lv = 0;
    uint8_t attr_id = 0;
    uint8_t tribe_id = 0;
    uint8_t rare_id = 0;
};

template <>
inline constexpr auto fieldsOf<EventTowerRanking> = fields(FIELDS(EventTowerRanking, own_id, name, lv, rank,
                                                                  point, chara_id, chara_lv, attr_id,
                                                                  tribe_id, rare_id));

// The tower that is climbed now, and what is left of the one before it.
namespace EventTowerLib {

bool writeAreaData(const Dictionary& area);
bool dropAreaData();
EventTowerArea readSetAreaData();
bool writeAreaAfterData(const Dictionary& area);
bool dropAreaAfterData();
EventTowerArea readSetAreaAfterData();

bool writeStageData(const Dictionary& stages);
bool dropStageData();
EventTowerStage readSetEachStageData(uint32_t stage_id);
// Those that may still be cleared, the highest first.
std::vector<EventTowerStage> readSetStageData(const std::vector<UserEventTowerStage>& clears);
bool writeUserEventStageData(const Dictionary& clears);
bool dropUserEventStageData();
std::vector<UserEventTowerStage> readSetUserEventStageData();

// Before there is such data, the player has not entered the tower.
bool isExistsUserEventData();
bool writeUserEventData(const Dictionary& standing);
bool dropUserEventData();
UserEventTower readSetUserEventData();
bool writeUserEventAfterData(const Dictionary& standing);
bool dropUserEventAfterData();
UserEventTower readSetUserEventAfterData();

bool writeUserEventGachaData(const Dictionary& box);
bool dropUserEventGachaData();
UserEventTowerGacha readSetUserEventGachaData();
bool writeUserEventGachaAfterData(const Dictionary& box);
bool dropUserEventGachaAfterData();
UserEventTowerGacha readSetUserEventGachaAfterData();

// The places of one kind of ranking, the first first.
bool writeRankingData(const Dictionary& rankings);
bool dropRankingData();
std::vector<EventTowerRanking> readSetRankingEachData(int8_t kind);
bool writeRankingAfterData(const Dictionary& rankings);
bool dropRankingAfterData();
std::vector<EventTowerRanking> readSetRankingAfterEachData(int8_t kind);
// The kind of the tower's other ranking, 0 when it has none.
int8_t getOtherRankingFlg(int8_t ranking_flg, int8_t kind);

// Whether the player has what opens a stage. For premium currency the server decides.
bool checkOpenCond(const _UserStatus& status, const UserEventTower& standing, int8_t kind, int32_t amount);
std::string getOpenCondName(int8_t kind);

// The floors lie under the ground; the floors are not numbered and have a picture for a name.
bool checkFloorFlgUnder(int8_t floor_flg);
bool checkFloorFlgInfinite(int8_t floor_flg);

}  // namespace EventTowerLib
