#pragma once

#include "records/RecordFile.h"

// A character the player owns, or the detail form of one that is only shown: a friend's, a prize, a page of
// the collection book.
struct _CharaData {
    uint32_t u_id = 0;
    uint32_t chara_id = 0;
    // The u_id of the weapon it carries, 0 for none.
    uint32_t weapon_uid = 0;
    // A party holds at most one character of a group.
    int32_t group_id = 0;
    // The group that a weapon's exclusive bonus may name.
    uint32_t ecls_group_id = 0;
    int8_t attr_id = -1;
    int8_t tribe_id = 0;
    uint8_t rare_id = 0;
    int8_t kind = 0;
    int8_t lock_flg = 0;
    uint8_t lv = 0;
    uint8_t lv_max = 0;
    // Breaks of the level limit made so far.
    uint8_t lv_limit_num = 0;
    // Total experience: now, where this level began, and where the next one does (below 1 at the top).
    uint32_t exp = 0;
    int32_t prev_exp = 0;
    int32_t next_exp = 0;
    int32_t add_exp = 0;
    // Alone, and together with the weapon.
    int32_t hp = 0;
    int32_t total_hp = 0;
    int32_t at = 0;
    int32_t total_at = 0;
    int16_t cool_time = 0;
    int32_t pas_skill_id = 0;
    std::string pas_skill_name, pas_skill_detail;
    int32_t act_skill_id = 0;
    std::string act_skill_name, act_skill_detail;
    // Released abilities, those still to be released, and the levels from which they can be.
    std::array<uint32_t, 3> ability_id{}, non_rel_ability_id{}, arousal_lv{};
    std::array<int8_t, 3> abi_type{};
    std::string name;
    uint8_t motion_id = 0;
    // The row of the experience table that it follows.
    uint8_t exp_table_id = 0;
    int8_t voice_id = 0;
    int32_t sale = 0;
    std::string job, sex, tribe, age, birthday, likes, dislike, detail;
    std::array<std::string, 3> abi_name, abi_detail;
    // Awakenings left.
    uint8_t arousal_quant = 0;
    uint32_t book_id = 0;
    uint32_t story_area_id = 0;
    int64_t story_start_time = 0;
};

template <>
inline constexpr auto fieldsOf<_CharaData> = fields(
    FIELDS_MARKED(Marks::NotInDetail, _CharaData, u_id, group_id, lv_limit_num, prev_exp, next_exp, add_exp,
                  total_hp, total_at, cool_time, pas_skill_id, act_skill_id, voice_id, sale),
    FIELDS(_CharaData, chara_id, weapon_uid, ecls_group_id, attr_id, tribe_id, rare_id, kind, lock_flg, lv,
           lv_max, exp, hp, at, pas_skill_name, pas_skill_detail, act_skill_name, act_skill_detail,
           ability_id, non_rel_ability_id, arousal_lv, name, motion_id, exp_table_id, job, sex, tribe, age,
           birthday, likes, dislike, detail, abi_name, abi_detail, book_id, story_area_id, story_start_time),
    field("abi_type", &_CharaData::abi_type, Marks::ReadOnly),
    field("arousal_quant", &_CharaData::arousal_quant, Marks::NotInDetail | Marks::ReadOnly));

// The experience of the levels 1 and up, one row for each of the tables that characters follow.
using CharaExpTable = std::vector<std::vector<int32_t>>;

// The characters the player owns.
namespace CharaLib {

_CharaData setData(const Dictionary& chara);
_CharaData setData(const Dictionary& charas, uint32_t u_id);
std::vector<_CharaData> setAllData(const Dictionary& charas);
_CharaData setDetailData(const Dictionary& chara);
_CharaData setDetailData(const Dictionary& charas, uint32_t id);
std::vector<_CharaData> setAllDetailData(const Dictionary& charas);
Dictionary dicSetData(const _CharaData& chara);

bool writeData(const Dictionary& charas);
Dictionary readData();
_CharaData readData(uint32_t u_id);
std::vector<_CharaData> readAllData();

CharaExpTable setCharaExpData(const Dictionary& table);
Dictionary dicSetCharaExpData(const CharaExpTable& table);

std::vector<_CharaData> sortCharaData(std::vector<_CharaData> charas, int8_t type);

// What a list shows under a character: 1 its attack, 2 its hit points.
int32_t getViewStatusNum(int8_t type, const _CharaData& chara);

// The downloaded pictures and voices of a character. That of its parts has a %s for the name of each.
std::string getThumFullPath(uint32_t chara_id);
std::string getBustUpFullPath(uint32_t chara_id);
std::string getCutinFullPath(uint32_t chara_id);
std::string getMiniFullPath(uint32_t chara_id);
std::string getVoiceFullPath(int32_t voice_id, const std::string& name);
std::string getDialogVoiceFullPath(int32_t id, const std::string& name);

}  // namespace CharaLib
