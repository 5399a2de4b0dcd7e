#pragma once

#include <limits>
#include <map>

#include "core/Fields.h"
#include "records/battle/BattleFieldEffect.h"
#include "records/home/FriendLib.h"

// What a battle is made of, as the server sends it and as a save keeps it. All counts are frames unless they
// say otherwise.

struct _BattleStageData {
    uint32_t stage_id = 0;
    // The action points it costs.
    int32_t act = 0;
    int32_t bg_id = 0;
    int32_t normal_bgm = 0;
    // 0 when the last wave has no music of its own.
    int32_t boss_bgm = 0;
    // The number of waves.
    int32_t battle_cnt = 0;
    // How often a fallen party may stand up again; -1 for ever, for which the server may say 255.
    int8_t revival_max = -1;
    // Opens with the help of a guest.
    bool assist_flg = false;
};

template <>
inline constexpr auto fieldsOf<_BattleStageData> =
    fields(FIELDS(_BattleStageData, stage_id, act, bg_id, normal_bgm, boss_bgm, battle_cnt),
           FIELDS_MARKED(Marks::KeepsEmpty, _BattleStageData, revival_max),
           FIELDS_MARKED(Marks::TextFlag, _BattleStageData, assist_flg));

// Changes of attack that are used up blow by blow: a queue for each member who has caused them, and a last
// one for the rush.
using AttackQueues = std::vector<std::vector<int32_t>>;

struct _BattleCharaData {
    uint32_t chara_id = 0;
    int8_t attr_id = 0;
    int8_t tribe_id = 0;
    int8_t rare_id = 0;
    int32_t lv = 0;
    int32_t lv_max = 0;
    int32_t exp = 0;
    // 0 or less: fallen.
    int32_t hp = 0;
    int32_t hp_max = 0;
    int32_t at = 0;
    // With the weapon, and with all bonuses.
    int32_t at_base = 0;
    int32_t at_total = 0;
    // From one blow to the next, and so far.
    int32_t cool_time = 0;
    int32_t cool_time_cnt = 0;
    uint32_t pas_skill_id = 0;
    uint32_t act_skill_id = 0;
    std::array<uint32_t, 3> ability_id{};
    std::string name;
    int32_t motion_id = 0;
    int32_t exp_table_id = 0;
    // The row it stands in.
    int8_t position = 0;
    // Since the last heal in the back row.
    int32_t heal_time = 0;
    int8_t motion_flg = 0;
    int32_t voice_id = 0;
    // The gauge of its skill, and what a blow adds to it.
    int32_t act_use_point_bar = 0;
    int32_t act_use_point = 0;
    // What a heal in the back row gives, and how strong its skill is.
    int32_t back_heal = 0;
    int32_t act_skill_num = 0;
    // What it is protected from, by the type of the skill that has done it, and for how long.
    std::map<int32_t, int32_t> act_skill_frame_cnt;
    AttackQueues at_up_turn;
    // For a time it strikes with so many percent.
    int32_t at_up_down_num = 0;
    int32_t at_up_down_frame_cnt = 0;
    // Paralysis or poison, and how long it still lasts.
    uint32_t enemy_skill_id = 0;
    int32_t enemy_skill_frame_count = 0;
    // Its passive skills and abilities have been added.
    bool pas_skill_receive = false;
    bool ability_receive = false;
    int8_t sex = 3;
    int32_t age = -1;

    void fillIn()
    {
        if (!hp_max) hp_max = hp;
    }
};

template <>
inline constexpr auto fieldsOf<_BattleCharaData> = fields(
    FIELDS(_BattleCharaData, chara_id, attr_id, tribe_id, rare_id, lv, lv_max, exp, hp, hp_max, at, at_base,
           at_total, cool_time, cool_time_cnt, pas_skill_id, act_skill_id, ability_id, name, motion_id,
           exp_table_id, position, heal_time, motion_flg, voice_id, act_use_point_bar, act_use_point,
           back_heal, act_skill_num, act_skill_frame_cnt, at_up_down_num, at_up_down_frame_cnt,
           enemy_skill_id, enemy_skill_frame_count, pas_skill_receive, ability_receive),
    FIELDS_MARKED(Marks::FromZero, _BattleCharaData, at_up_turn),
    FIELDS_MARKED(Marks::ReadOnly | Marks::KeepsEmpty, _BattleCharaData, sex, age));

struct _BattleEnemyData {
    uint32_t enemy_id = 0;
    uint32_t img_id = 0;
    int32_t motion_id = 0;
    int8_t attr_id = 0;
    int8_t tribe_id = 0;
    int8_t type = 0;
    int32_t hp = 0;
    int32_t hp_max = 0;
    int32_t at = 0;
    int32_t at_up = 0;
    // From one blow to the next as a rule, so far, and this time.
    int32_t cool_time = 0;
    int32_t at_cool_time = 0;
    int32_t next_cool_time = 0;
    // The range attacks it has, with their weights per mille; the one it prepares, and what is left of that.
    std::vector<int32_t> enemy_range_id, enemy_range_rate;
    int32_t range_use_id = -1;
    int32_t range_charge_up = 0;
    // The skills that these may carry, with their weights, and the one it carries now.
    std::vector<uint32_t> enemy_skill_id;
    std::vector<int32_t> enemy_skill_rate;
    uint32_t enemy_skill_use_id = 0;
    int8_t position = 0;
    int8_t motion_flg = 0;
    int8_t down_flg = 0;
    // What it leaves behind.
    int32_t enemy_drop_flg = 0;
    // Blows it still misses, because it has been stopped.
    int32_t stop_cnt = 0;
    AttackQueues at_down_turn;

    void fillIn()
    {
        if (!hp_max) hp_max = hp;
    }
};

template <>
inline constexpr auto fieldsOf<_BattleEnemyData> =
    fields(FIELDS(_BattleEnemyData, enemy_id, img_id, motion_id, attr_id, tribe_id, type, hp, hp_max, at,
                  at_up, cool_time, at_cool_time, next_cool_time, enemy_range_id, enemy_range_rate,
                  range_charge_up, enemy_skill_id, enemy_skill_rate, enemy_skill_use_id, position, motion_flg,
                  down_flg, enemy_drop_flg, stop_cnt),
           FIELDS_MARKED(Marks::KeepsEmpty, _BattleEnemyData, range_use_id),
           FIELDS_MARKED(Marks::FromZero, _BattleEnemyData, at_down_turn));

// Of each member; an empty hand has the empty weapon.
struct _BattleWeaponData {
    uint32_t weapon_id = 0;
    int32_t kind = 0;
    int8_t attr_id = -1;
    int32_t hp = 0;
    int32_t at = 0;
    // How its blow looks.
    int32_t effect = 1;
    int32_t cool_time = 0;
    uint32_t ecls_skill_id = 0;
    int32_t ecls_hp_add = 0;
    int32_t ecls_at_add = 0;

    void fillIn()
    {
        constexpr int32_t BareHand = 1;
        if (!effect) effect = kind ? kind : BareHand;
    }
};

template <>
inline constexpr auto fieldsOf<_BattleWeaponData> = fields(FIELDS(_BattleWeaponData, weapon_id, kind, attr_id,
                                                                  hp, at, effect, cool_time, ecls_skill_id,
                                                                  ecls_hp_add, ecls_at_add));

struct _BattlePasSkillData {
    uint32_t pas_skill_id = 0;
    int32_t type = 0;
    int8_t attr_id = 0;
    int8_t tribe_id = 0;
    int32_t num = 0;
};

template <>
inline constexpr auto fieldsOf<_BattlePasSkillData> = fields(FIELDS(_BattlePasSkillData, pas_skill_id, type,
                                                                    attr_id, tribe_id, num));

struct _BattleActSkillData {
    uint32_t act_skill_id = 0;
    std::string name, detail;
    int32_t type = 0;
    int32_t num = 0;
    // What the gauge has to reach.
    int32_t use_point = 0;
    // How long its protection lasts.
    int32_t frame = 0;
};

template <>
inline constexpr auto fieldsOf<_BattleActSkillData> = fields(FIELDS(_BattleActSkillData, act_skill_id, name,
                                                                    detail, type, num, use_point, frame));

struct _BattleWeaponSkillData {
    uint32_t weapon_skill_id = 0;
    int32_t rate = 0;
    int32_t value = 0;
    int32_t type = 0;
    int8_t tribe_id = 0;
    int8_t attr_id = -1;
};

template <>
inline constexpr auto fieldsOf<_BattleWeaponSkillData> =
    fields(FIELDS(_BattleWeaponSkillData, weapon_skill_id, rate, value, type, tribe_id, attr_id));

struct _BattleWeaponEclsSkillData {
    uint32_t ecls_skill_id = 0;
    int32_t type = 0;
    int8_t attr_id = 0;
    int8_t tribe_id = 0;
    int32_t num = 0;
};

template <>
inline constexpr auto fieldsOf<_BattleWeaponEclsSkillData> =
    fields(FIELDS(_BattleWeaponEclsSkillData, ecls_skill_id, type, attr_id, tribe_id, num));

struct _BattleAbilityData {
    uint32_t ability_id = 0;
    int32_t type = 0;
    int8_t attr_id = 0;
    int8_t tribe_id = 0;
    // The kind of weapon that it needs.
    int32_t weapon_kind = 0;
    int32_t num = 0;
};

template <>
inline constexpr auto fieldsOf<_BattleAbilityData> = fields(FIELDS(_BattleAbilityData, ability_id, type,
                                                                   attr_id, tribe_id, weapon_kind, num));

struct _BattleEnemyRangeData {
    int32_t enemy_range_id = 0;
    // In percent of the enemy's attack.
    int32_t num = 0;
    // Two bits a member: whom it hits in the back row, and in the front.
    int32_t range_bin = 0;
    int32_t charge_up = 0;
};

template <>
inline constexpr auto fieldsOf<_BattleEnemyRangeData> = fields(FIELDS(_BattleEnemyRangeData, enemy_range_id,
                                                                      num, range_bin, charge_up));

// Paralysis or poison.
struct _BattleEnemySkillData {
    uint32_t enemy_skill_id = 0;
    int32_t kind = 0;
    // It can be carried by range attacks.
    int32_t range_flg = 0;
    int32_t frame = 0;
    int32_t interval_frame = 0;
    int32_t damage = 0;
    int32_t speed_down = 0;
    int32_t move_flg = 0;
};

template <>
inline constexpr auto fieldsOf<_BattleEnemySkillData> = fields(FIELDS(_BattleEnemySkillData, enemy_skill_id,
                                                                      kind, range_flg, frame, interval_frame,
                                                                      damage, speed_down, move_flg));

// The sections that a big enemy plays, one after another, for what it does.
struct _BattleMotionFrameData {
    int32_t motion_id = 0;
    std::vector<std::string> entry, attack_simple, attack_all, down, damage;
};

template <>
inline constexpr auto fieldsOf<_BattleMotionFrameData> =
    fields(FIELDS(_BattleMotionFrameData, motion_id, entry, attack_simple, attack_all, down, damage));

// The kinds of items that may fall, and the items of each kind, with their weights per mille.
struct _BattleItemDropRateData {
    int32_t kind = 0;
    int32_t rate = 0;
};

template <>
inline constexpr auto fieldsOf<_BattleItemDropRateData> = fields(FIELDS(_BattleItemDropRateData, kind, rate));
struct _BattleItemRateData {
    int32_t kind = 0;
    int32_t num = 0;
    int32_t rate = 0;
};

template <>
inline constexpr auto fieldsOf<_BattleItemRateData> = fields(FIELDS(_BattleItemRateData, kind, num, rate));

// The one item that may lie on the field, behind a member.
struct _BattleItemData {
    bool visible_flg = false;
    bool get_flg = false;
    int32_t view_cnt = 0;
    int32_t drop_idx = -1;
    int32_t item_idx = -1;
    // 0, or what harm it does.
    int32_t minus_kind = 0;
    int32_t chara_idx = -1;
};

template <>
inline constexpr auto fieldsOf<_BattleItemData> = fields(FIELDS(_BattleItemData, visible_flg, get_flg,
                                                                view_cnt, drop_idx, item_idx, minus_kind,
                                                                chara_idx));

struct _BattleRewardData {
    uint32_t stage_id = 0;
    uint32_t friend_id = 0;
    int32_t party_id = 0;
    int32_t sp = 0;
    int32_t user_exp = 0;
    int32_t chara_exp = 0;
    int32_t drop_money = 0;
    std::string enemy_drop_flg, enemy_drop_reward, stage_drop_flg, stage_drop_reward;
};

template <>
inline constexpr auto fieldsOf<_BattleRewardData> =
    fields(FIELDS(_BattleRewardData, stage_id, friend_id, party_id, sp, user_exp, chara_exp, drop_money,
                  enemy_drop_flg, enemy_drop_reward, stage_drop_flg, stage_drop_reward));

// The time limit, and what is left of it. Without one both are 0.
struct _BattleTimeData {
    static constexpr float All = std::numeric_limits<float>::infinity();

    float max = 0;
    float now = All;
};

template <>
inline constexpr auto fieldsOf<_BattleTimeData> =
    fields(FIELDS(_BattleTimeData, max), FIELDS_MARKED(Marks::KeepsEmpty, _BattleTimeData, now));

// What the result tells the server.
struct _BattleValueData {
    int32_t time_cnt = 0;
    int32_t continue_cnt = 0;
    int32_t range_dmg_cnt = 0;
};

template <>
inline constexpr auto fieldsOf<_BattleValueData> = fields(FIELDS(_BattleValueData, time_cnt, continue_cnt,
                                                                 range_dmg_cnt));

// A member's values before a field effect has changed them. 0 where it has not.
struct _BattleCharaDataStatus {
    int32_t hp = 0;
    int32_t hp_max = 0;
    int32_t at = 0;
    int32_t at_base = 0;
    int32_t at_total = 0;
    int32_t act_skill_use_point = 0;
    int32_t back_heal = 0;
    int32_t act_skill_num = 0;
};

template <>
inline constexpr auto fieldsOf<_BattleCharaDataStatus> = fields(FIELDS(_BattleCharaDataStatus, hp, hp_max, at,
                                                                       at_base, at_total, act_skill_use_point,
                                                                       back_heal, act_skill_num));

// The rushes of a battle: who has the next one, and what all so far have brought.
struct _BattleRushDetail {
    int32_t rush_chara = 0;
    int32_t rush_prev_chara = 0;
    std::vector<int32_t> rush_chara_cycle;
    int32_t rush_tap_cnt = 0;
    int32_t rush_max_tap_cnt = 0;
    std::vector<int32_t> rush_tap_cnt_each;
    std::vector<std::vector<int32_t>> rush_reward_each;
    int32_t rush_fate_cnt = 0;
    int32_t rush_bear_cnt = 0;
    int32_t rush_money = 0;
    int32_t rush_chara_exp = 0;
    int32_t rush_use_cnt = 0;

    void fillIn();

    // What the last one does to the battle when it has ended.
    struct After {
        enum Effect { Heal = 1, AttackUp = 2, AttackDown = 4, Stop = 8 };
        int effects = 0;
        float healRate = 0;
        int32_t attackUp = 0;
        int32_t attackDown = 0;
        bool isFinished = false;
    } after;
};

template <>
inline constexpr auto fieldsOf<_BattleRushDetail> =
    fields(FIELDS(_BattleRushDetail, rush_chara, rush_prev_chara, rush_chara_cycle, rush_tap_cnt,
                  rush_max_tap_cnt, rush_tap_cnt_each, rush_reward_each, rush_fate_cnt, rush_bear_cnt,
                  rush_money, rush_chara_exp, rush_use_cnt));

// All that a battle begins with.
struct BattleData {
    _BattleStageData stage;
    std::vector<_BattleCharaData> members;
    // One for each member.
    std::vector<_BattleWeaponData> weapons;
    std::vector<_BattlePasSkillData> pasSkills;
    std::vector<_BattleActSkillData> actSkills;
    std::vector<std::vector<_BattleAbilityData>> abilities;
    std::vector<_BattleWeaponSkillData> weaponSkills;
    std::vector<_BattleWeaponEclsSkillData> weaponEclsSkills;
    std::vector<std::vector<_BattleEnemyData>> waves;
    std::map<uint32_t, _BattleEnemyRangeData> ranges;
    std::map<uint32_t, _BattleMotionFrameData> motionFrames;
    std::map<uint32_t, _BattleEnemySkillData> enemySkills;
    std::vector<_BattleItemDropRateData> itemDropRates;
    // For each kind of drop.
    std::vector<std::vector<_BattleItemRateData>> itemRates;
    _BattleRewardData reward;
    _BattleRushDetail rush;
    // The scripts told before the battle, before the boss and after the battle; "false" for none.
    std::vector<std::string> stories;
    // Asked for friendship after the battle, unless it is nobody.
    _FriendData helper;
    std::vector<int32_t> userExp;
    CharaExpTable charaExp;
    _BattleTimeData time;
    // A DEF_QUEST_KIND_ value.
    int8_t kind = 0;
    FieldEffects fieldEffects;
    // A new player's first one: its enemies are milder.
    bool isLesson = false;
    // It was interrupted, and the event to which it belongs has ended meanwhile.
    bool isLate = false;

    // Fills in what may be missing. False when there is no battle in it.
    bool complete();
};

template <>
inline constexpr auto fieldsOf<BattleData> = fields(
    field("stage_data", &BattleData::stage), field("chara_data", &BattleData::members),
    field("weapon_data", &BattleData::weapons), field("pas_skill_data", &BattleData::pasSkills),
    field("act_skill_data", &BattleData::actSkills), field("ability_data", &BattleData::abilities),
    field("weapon_skill_data", &BattleData::weaponSkills),
    field("weapon_ecls_skill_data", &BattleData::weaponEclsSkills), field("enemy_data", &BattleData::waves),
    field("enemy_range_data", &BattleData::ranges), field("motion_frame_data", &BattleData::motionFrames),
    field("enemy_skill_data", &BattleData::enemySkills),
    field("item_drop_rate_data", &BattleData::itemDropRates), field("item_rate_data", &BattleData::itemRates),
    field("reward_data", &BattleData::reward), field("rush_detail", &BattleData::rush),
    field("adv_data", &BattleData::stories), field("user_exp_data", &BattleData::userExp),
    field("chara_exp_data", &BattleData::charaExp), field("time_data", &BattleData::time),
    field("event_flg", &BattleData::kind), field("field_effect_data", &BattleData::fieldEffects));

// How far a battle is. A save keeps it.
struct BattleProgress {
    // From 0 on.
    int wave = 0;
    int32_t rushGauge = 0;
    // Frames towards its next rise.
    int32_t rushWait = 0;
    _BattleItemData item;
    _BattleValueData values;
    // Of each member, while a field effect has changed them; else empty.
    std::vector<_BattleCharaDataStatus> before;
};

template <>
inline constexpr auto fieldsOf<BattleProgress> = fields(
    field("wave", &BattleProgress::wave), field("rush_cnt", &BattleProgress::rushGauge),
    field("rush_wait_cnt", &BattleProgress::rushWait),
    field("item_data", &BattleProgress::item, Marks::KeepsEmpty),
    field("battle_value_data", &BattleProgress::values), field("chara_status_data", &BattleProgress::before));
