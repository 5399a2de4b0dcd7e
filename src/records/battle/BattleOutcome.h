#pragma once

#include "core/UserLib.h"
#include "records/battle/BattleData.h"
#include "records/quest/CharaStoryLib.h"

// What a won battle was worth, as the result's reply tells it.

// The time, what was added to it for members who fell, range attacks and revivals, and the sum that counts.
struct _BattleResultData {
    int32_t elp_minute = 0, elp_second = 0, elp_milli = 0;
    int32_t down_minute = 0, down_second = 0, down_milli = 0;
    int32_t dmg_minute = 0, dmg_second = 0, dmg_milli = 0;
    int32_t cont_minute = 0, cont_second = 0, cont_milli = 0;
    int32_t minute = 0, second = 0, milli = 0;
    int8_t exist_cnt = 0;
    int8_t range_dmg_cnt = 0;
    int8_t cont_cnt = 0;
    int8_t rank = 0;
};

template <>
inline constexpr auto fieldsOf<_BattleResultData> =
    fields(FIELDS(_BattleResultData, elp_minute, elp_second, elp_milli, down_minute, down_second, down_milli,
                  dmg_minute, dmg_second, dmg_milli, cont_minute, cont_second, cont_milli, minute, second,
                  milli, exist_cnt, range_dmg_cnt, cont_cnt, rank));

// What the first clear has brought.
struct _BattleFirstClearData {
    // Of the stage or the area; without one there is nothing.
    std::string clear_name;
    int8_t kind = 0;
    int32_t pri_id = 0;
    int16_t num = 0;
    std::string reward_name;
    int8_t attr_id = 0;
    int8_t tribe_id = 0;
    int8_t rare_id = 0;
    int8_t event_flg = 0;
};

template <>
inline constexpr auto fieldsOf<_BattleFirstClearData> = fields(FIELDS(_BattleFirstClearData, clear_name, kind,
                                                                      pri_id, num, reward_name, attr_id,
                                                                      tribe_id, rare_id, event_flg));

// Points of an event, those for its box, and the total that was reached.
struct _BattleEventExtraResult {
    bool sa_chara_flg = false;
    int32_t stage_point = 0;
    int32_t chara_point = 0;
    int32_t total_point_up = 0;
    int32_t target_point = 0;
    bool sa_gacha_chara_flg = false;
    int32_t stage_gacha_point = 0;
    int32_t chara_gacha_point = 0;
    int32_t total_gacha_point_up = 0;
    std::string point_name;
};

template <>
inline constexpr auto fieldsOf<_BattleEventExtraResult> = fields(
    FIELDS(_BattleEventExtraResult, sa_chara_flg, stage_point, chara_point, total_point_up, target_point,
           sa_gacha_chara_flg, stage_gacha_point, chara_gacha_point, total_gacha_point_up, point_name));

// All of the reply that only the result screen needs.
struct BattleOutcome {
    _UserLvup levelUp;
    _BattleFirstClearData firstClear;
    int8_t clear_bonus_flg = 0;
    // The story that a raid tells after the battle, and the friend who gets a part of what was found; "" for
    // none.
    std::string adv_data, friend_gift_user;
    _BattleEventExtraResult event;
    _BattleResultData value;
    _CharaStoryAddClearData storyReward;
    _CharaStoryPointResult storyPoints;
    int32_t chara_story_map_id = 0;
    int32_t chara_story_story_id = 0;
};

template <>
inline constexpr auto fieldsOf<BattleOutcome> =
    fields(field("lvup_data", &BattleOutcome::levelUp), field("first_clear", &BattleOutcome::firstClear),
           FIELDS(BattleOutcome, clear_bonus_flg, adv_data, friend_gift_user),
           field("event_extra_result", &BattleOutcome::event),
           field("user_battle_result_data", &BattleOutcome::value),
           field("chara_story_add_clear", &BattleOutcome::storyReward),
           field("chara_story_point_data", &BattleOutcome::storyPoints),
           FIELDS(BattleOutcome, chara_story_map_id, chara_story_story_id));
