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
    int32_t story_start_time = 0;
};

template <>
inline constexpr auto fieldsOf<_CharaData> = fields(
    field("u_id", &_CharaData::u_id, Marks::NotInDetail), field("chara_id", &_CharaData::chara_id),
    field("weapon_uid", &_CharaData::weapon_uid),
    field("group_id", &_CharaData::group_id, Marks::NotInDetail),
    field("ecls_group_id", &_CharaData::ecls_group_id), field("attr_id", &_CharaData::attr_id),
    field("tribe_id", &_CharaData::tribe_id), field("rare_id", &_CharaData::rare_id),
    field("kind", &_CharaData::kind), field("lock_flg", &_CharaData::lock_flg), field("lv", &_CharaData::lv),
    field("lv_max", &_CharaData::lv_max),
    field("lv_limit_num", &_CharaData::lv_limit_num, Marks::NotInDetail), field("exp", &_CharaData::exp),
    field("prev_exp", &_CharaData::prev_exp, Marks::NotInDetail),
    field("next_exp", &_CharaData::next_exp, Marks::NotInDetail),
    field("add_exp", &_CharaData::add_exp, Marks::NotInDetail), field("hp", &_CharaData::hp),
    field("total_hp", &_CharaData::total_hp, Marks::NotInDetail), field("at", &_CharaData::at),
    field("total_at", &_CharaData::total_at, Marks::NotInDetail),
    field("cool_time", &_CharaData::cool_time, Marks::NotInDetail),
    field("pas_skill_id", &_CharaData::pas_skill_id, Marks::NotInDetail),
    field("pas_skill_name", &_CharaData::pas_skill_name),
    field("pas_skill_detail", &_CharaData::pas_skill_detail),
    field("act_skill_id", &_CharaData::act_skill_id, Marks::NotInDetail),
    field("act_skill_name", &_CharaData::act_skill_name),
    field("act_skill_detail", &_CharaData::act_skill_detail), field("ability_id", &_CharaData::ability_id),
    field("non_rel_ability_id", &_CharaData::non_rel_ability_id),
    field("arousal_lv", &_CharaData::arousal_lv), field("abi_type", &_CharaData::abi_type, Marks::ReadOnly),
    field("name", &_CharaData::name), field("motion_id", &_CharaData::motion_id),
    field("exp_table_id", &_CharaData::exp_table_id),
    field("voice_id", &_CharaData::voice_id, Marks::NotInDetail),
    field("sale", &_CharaData::sale, Marks::NotInDetail), field("job", &_CharaData::job),
    field("sex", &_CharaData::sex), field("tribe", &_CharaData::tribe), field("age", &_CharaData::age),
    field("birthday", &_CharaData::birthday), field("likes", &_CharaData::likes),
    field("dislike", &_CharaData::dislike), field("detail", &_CharaData::detail),
    field("abi_name", &_CharaData::abi_name), field("abi_detail", &_CharaData::abi_detail),
    field("arousal_quant", &_CharaData::arousal_quant, Marks::NotInDetail | Marks::ReadOnly),
    field("book_id", &_CharaData::book_id), field("story_area_id", &_CharaData::story_area_id),
    field("story_start_time", &_CharaData::story_start_time));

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

// Each list remembers which of the two it shows.
int8_t readEditViewChangeFlg();
int8_t readPowerupViewChangeFlg();
int8_t readCharaSaleViewChangeFlg();
int8_t readExploreEditChangeFlg();
bool writeEditViewChangeFlg(int8_t type);
bool writePowerupViewChangeFlg(int8_t type);
bool writeCharaSaleViewChangeFlg(int8_t type);
bool writeExploreEditViewChangeFlg(int8_t type);

}  // namespace CharaLib
