/*
 * Names the parts that the replies of a login carry, one list for each of its data requests.
 * LoginDownload passes a list on as the parts of a request, where each entry says how much its
 * part is needed and, for the raid incentive, which functions keep it. A part that the server may
 * leave out has to be marked as such here.
 */
#include "startup/LoginParts.h"

#include "records/event/EventRaidLib.h"

using enum Part::Need;

// The header declares these lists extern; without that include, const would keep them private to
// this file. They are filled while the program starts, in no fixed order against globals of other
// files, so no other global may read them while it is being built.
const std::vector<Part> LoginParts::User = {
    "user_status",
    "user_setting",
    "user_item",
    "country_data",
    "area_data",
    "stage_data",
    "explore_data",
    "event_area_data",
    "event_stage_data",
    "user_area_drop",
    "user_mission",
    "mission_cnt_data",
    optional("user_event_quest"),
    optional("battle_result_stage_data"),
    optional("user_account_grade"),
    optional("next_user_account_grade"),
};

// This list and the next three are requested with the file version that the reply to User brought.
const std::vector<Part> LoginParts::Charas = {
    "user_party",
    "user_chara",
    "user_explore",
};

const std::vector<Part> LoginParts::Weapons = {
    "user_weapon",       "user_create_weapon", "alchemy_base_material",
    "user_material_num", "user_material",      "weapon_img_id",
};

const std::vector<Part> LoginParts::Presents = {
    "user_present",
    "user_present_hist",
};

const std::vector<Part> LoginParts::Friends = {
    "help_user",
    "user_friend_apply",
};

// What is not there has ended.
const std::vector<Part> LoginParts::Events = {
    optional("event_data"),
    optional("event_gacha_data"),
    optional("event_gacha_after_data"),
    optional("event_extra_area_data"),
    optional("event_extra_stage_data"),
    optional("event_extra_point_data"),
    optional("user_event_extra"),
    optional("user_event_extra_stage"),
    optional("event_extra_data"),
    optional("event_extra_gacha_data"),
    optional("event_after_data"),
    optional("event_extra_point_after_data"),
    optional("user_event_extra_after"),
    optional("event_raid_area_data"),
    optional("event_raid_stage_data"),
    optional("event_raid_time_data"),
    optional("event_raid_assist_list_data"),
    optional("user_event_raid"),
    optional("user_event_raid_assist"),
    // What was not told yet stays, and the next sum begins anew.
    {"user_event_raid_incentive", Optional, EventRaidLib::writeUserIncentiveData,
     EventRaidLib::dropToldIncentiveData},
    {"event_tower_area_data", ResultIgnored},
    {"event_tower_stage_data", ResultIgnored},
    {"user_event_tower_data", ResultIgnored},
    {"user_event_tower_stage_data", ResultIgnored},
    {"after_event_tower_area_data", ResultIgnored},
    {"after_user_event_tower_data", ResultIgnored},
};

// LoginDownload::others() works on a copy of this list and puts "user_battle_incentive" in front,
// because that part needs a function bound to the scene.
const std::vector<Part> LoginParts::Others = {
    "powerup_data",
    "banner_data",
    "gacha_data",
    "serial_input_data",
    "ext_link_data",
    "arousal_data",
    "arousal_material_data",
    "chara_story_data",
    "chara_story_stage_data",
    "login_popup_data",
    optional("payment_bonus_data"),
};
