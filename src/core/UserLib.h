#pragma once

#include <cstdint>
#include <string>

#include "core/Fields.h"

struct _UserStatus {
    std::string name = "使用者名稱";
    int32_t money = 0;
    int32_t sp = 0;
    int32_t fate = 0;
    int32_t event = 0;
    // Premium currency: bought and given together.
    int32_t lomix = 0;
    int32_t purchase_lomix = 0;
    int32_t give_lomix = 0;
    int16_t lv = 0;
    int32_t exp = 0;
    int32_t now_lv_exp = 0;
    int32_t next_exp = 0;
    // Action points, as they were at rcvr_time.
    int16_t act = 0;
    int16_t act_max = 0;
    int16_t chara_max = 0;
    int16_t weapon_max = 0;
    int16_t material_max = 0;
    int8_t friend_max = 0;
    int8_t explore_max = 0;
    int8_t weapon_ext_cnt = 0;
    int8_t sword_id = 0;
    int32_t country_id = 0;
    int32_t area_id = 0;
    int32_t stage_id = 0;
    int32_t clear_id = 0;
    int16_t rush_gauge = 0;
    int8_t tuto_prog = 0;
    int32_t invite_own_id = 0;
    int8_t invite_cnt = 0;
    int8_t reeview_flg = 0;
    int64_t rcvr_time = 0;
};
template <>
inline constexpr auto fieldsOf<_UserStatus> =
    fields(field("name", &_UserStatus::name, Marks::KeepsEmpty),
           FIELDS(_UserStatus, money, sp, fate, event, purchase_lomix, give_lomix, lv, exp, now_lv_exp,
                  next_exp, act, act_max, chara_max, weapon_max, material_max, friend_max, explore_max,
                  weapon_ext_cnt, sword_id, country_id, area_id, stage_id, clear_id, rush_gauge, tuto_prog,
                  invite_own_id, invite_cnt, reeview_flg, rcvr_time));

// What may drop in a quest area.
struct _UserAreaDropData {
    int32_t area_id = 0;
    int32_t item_id1 = 0;
    int32_t item_id2 = 0;
    int32_t item_id3 = 0;
    int32_t item_id4 = 0;
};
template <>
inline constexpr auto fieldsOf<_UserAreaDropData> = fields(FIELDS(_UserAreaDropData, area_id, item_id1,
                                                                  item_id2, item_id3, item_id4));

// What the player gained by a new level.
struct _UserLvup {
    int16_t lv_up = 0;
    int16_t act_up = 0;
    int16_t weapon_up = 0;
    int16_t friend_up = 0;
    int8_t explore_up = 0;
    int8_t present_flg = 0;
    int8_t rush_chara = 0;
    int8_t next_rush_chara = 0;
    int16_t next_rush_chara_lv = 0;
};
template <>
inline constexpr auto fieldsOf<_UserLvup> = fields(FIELDS(_UserLvup, lv_up, act_up, weapon_up, friend_up,
                                                          explore_up, present_flg, rush_chara,
                                                          next_rush_chara, next_rush_chara_lv));

// What helping friends in their battles has earned.
struct _UserBattleIncentive {
    int32_t sp = 0;
    int32_t cnt = 0;
    // One of the friends.
    std::string name;
};
template <>
inline constexpr auto fieldsOf<_UserBattleIncentive> = fields(FIELDS(_UserBattleIncentive, sp, cnt, name));

// The player's own data.
namespace UserLib {

_UserStatus setStatusData(const Dictionary& userStatus);
_UserStatus readStatusData();
// Leaves out the password that some replies carry.
bool writeStatusData(const Dictionary& userStatus);
// A player has been registered on this phone.
bool isStatusFile();
// Whether it can be read, too.
bool isStatusWhole();

_UserAreaDropData readAreaDropData(int areaId);
bool writeAreaDropData(const Dictionary& areaDrops);

uint32_t readOwnId();
bool writeOwnId(uint32_t ownId);
std::string readUserAgent();
bool writeUserAgent(const std::string& userAgent);

// Which version of each of the server's data sets is on the phone. The keys of the sets:
inline constexpr const char* MasterVersion = "master";
inline constexpr const char* LoginVersion = "login";
inline constexpr const char* ShopVersion = "shop";
inline constexpr const char* CollaboVersion = "collabo";
inline constexpr const char* FriendVersion = "friend";
inline constexpr const char* FriendInviteVersion = "friend_invite";
inline constexpr const char* ExploreVersion = "explore";
inline constexpr const char* PresentBoxVersion = "presentbox";
inline constexpr const char* SerialVersion = "serial";
inline constexpr const char* ParticleVersion = "particle";
inline constexpr const char* WeaponCreateVersion = "weapon_create";
std::string stageVersion(const std::string& kind, int id);
std::string gachaVersion(const std::string& name);
// "" when the set was never stored.
std::string readVersion(const std::string& key);
// An empty version says nothing and leaves the stored one.
bool writeVersion(const std::string& key, const std::string& version);
// Older than every version of the server, which sends such a data set anew, and with it the files that it
// lists.
inline constexpr const char* OldestVersion = "0.0.1";
bool ageAllVersions();

// Action points after so many seconds; 0 stands for now.
int actAfterRecoveryNum(const _UserStatus& status, int64_t seconds = 0);

// The icons of the four currencies.
inline constexpr const char* ThumPathLomix = "All/Thum/Status/LomixThum.png";
inline constexpr const char* ThumPathGold = "All/Thum/Status/GoldThum.png";
inline constexpr const char* ThumPathGlory = "All/Thum/Status/GloryThum.png";
inline constexpr const char* ThumPathFate = "All/Thum/Status/FateThum.png";

}  // namespace UserLib
