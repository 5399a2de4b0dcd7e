#pragma once

#include <map>

#include "core/Fields.h"
#include "records/FriendLib.h"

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
    // How often a fallen party may stand up again; -1 for ever.
    int32_t revival_max = -1;
    // Opens with the help of a guest.
    bool assist_flg = false;
};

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
};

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
};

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
};

struct _BattlePasSkillData {
    uint32_t pas_skill_id = 0;
    int32_t type = 0;
    int8_t attr_id = 0;
    int8_t tribe_id = 0;
    int32_t num = 0;
};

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

struct _BattleWeaponSkillData {
    uint32_t weapon_skill_id = 0;
    int32_t rate = 0;
    int32_t value = 0;
    int32_t type = 0;
    int8_t tribe_id = 0;
    int8_t attr_id = -1;
};

struct _BattleWeaponEclsSkillData {
    uint32_t ecls_skill_id = 0;
    int32_t type = 0;
    int8_t attr_id = 0;
    int8_t tribe_id = 0;
    int32_t num = 0;
};

struct _BattleAbilityData {
    uint32_t ability_id = 0;
    int32_t type = 0;
    int8_t attr_id = 0;
    int8_t tribe_id = 0;
    // The kind of weapon that it needs.
    int32_t weapon_kind = 0;
    int32_t num = 0;
};

struct _BattleEnemyRangeData {
    int32_t enemy_range_id = 0;
    // In percent of the enemy's attack.
    int32_t num = 0;
    // Two bits a member: whom it hits in the back row, and in the front.
    int32_t range_bin = 0;
    int32_t charge_up = 0;
};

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

// The sections that a big enemy plays, one after another, for what it does.
struct _BattleMotionFrameData {
    int32_t motion_id = 0;
    std::vector<std::string> entry, attack_simple, attack_all, down, damage;
};

// The kinds of items that may fall, and the items of each kind, with their weights per mille.
struct _BattleItemDropRateData {
    int32_t kind = 0;
    int32_t rate = 0;
};
struct _BattleItemRateData {
    int32_t kind = 0;
    int32_t num = 0;
    int32_t rate = 0;
};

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

// The time limit, and what is left of it. Without one both are 0.
struct _BattleTimeData {
    float max = 0;
    float now = 0;
};

// What the result tells the server.
struct _BattleValueData {
    int32_t time_cnt = 0;
    int32_t continue_cnt = 0;
    int32_t range_dmg_cnt = 0;
};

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
