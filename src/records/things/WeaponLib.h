#pragma once

#include "records/RecordFile.h"

// A weapon the player owns, or the detail form of one that is only shown.
struct _WeaponData {
    uint32_t u_id = 0;
    uint32_t weapon_id = 0;
    // The u_id of the character that carries it, 0 for none.
    int32_t chara_uid = 0;
    int32_t kind = 0;
    int32_t attr_id = -1;
    uint32_t rare_id = 0;
    int32_t lv = 0;
    int32_t lv_max = 0;
    int32_t exp = 0;
    // What it adds to its character.
    int32_t hp = 0;
    int32_t at = 0;
    int32_t weapon_skill_id = 0;
    // Its chance per mille and its amount in percent.
    int32_t weapon_skill_rate = 0;
    int32_t weapon_skill_value = 0;
    // The skill's description, with places for the two.
    std::string battle_detail;
    std::string name;
    int32_t sale = 0;
    // The exclusive bonus: whom it suits, and what it adds. Without a skill there is none.
    int32_t ecls_chara_id = 0;
    int32_t ecls_group_id = 0;
    int8_t ecls_attr_id = -1;
    int8_t ecls_tribe_id = 0;
    uint8_t ecls_rare_id = 0;
    int32_t ecls_hp_add = 0;
    int32_t ecls_at_add = 0;
    int32_t ecls_skill_id = 0;
    std::string ecls_use_detail, ecls_act_detail;
    int8_t special_flg = 0;
};

template <>
inline constexpr auto fieldsOf<_WeaponData> =
    fields(FIELDS_MARKED(Marks::NotInDetail, _WeaponData, u_id, sale),
           FIELDS(_WeaponData, weapon_id, chara_uid, kind, attr_id, rare_id, lv, lv_max, exp, hp, at,
                  weapon_skill_id, weapon_skill_rate, weapon_skill_value, battle_detail, name, ecls_chara_id,
                  ecls_group_id, ecls_attr_id, ecls_tribe_id, ecls_rare_id, ecls_hp_add, ecls_at_add,
                  ecls_skill_id, ecls_use_detail, ecls_act_detail, special_flg));

// The skills of weapons, and the bounds between which a re-roll sets them anew.
struct _WeaponSkillData {
    int32_t weapon_skill_id = 0;
    int32_t type = 0;
    int32_t attr_id = 0;
    int32_t tribe_id = 0;
    int32_t min_rate = 0;
    int32_t max_rate = 0;
    int32_t min_value = 0;
    int32_t max_value = 0;
    std::string battle_detail, create_detail;
};

template <>
inline constexpr auto fieldsOf<_WeaponSkillData> = fields(FIELDS(_WeaponSkillData, weapon_skill_id, type,
                                                                 attr_id, tribe_id, min_rate, max_rate,
                                                                 min_value, max_value, battle_detail,
                                                                 create_detail));

// A weapon the forge can create, and what it takes. The forge's animations take one for any weapon with its
// materials.
struct _WeaponCreateData {
    uint32_t weapon_id = 0;
    std::string name;
    int32_t attr_id = 0;
    uint32_t rare_id = 0;
    uint8_t kind = 0;
    int32_t hp = 0;
    int32_t at = 0;
    int32_t weapon_skill_id = 0;
    std::string battle_detail, create_detail;
    int32_t create_cost = 0;
    // The stage that must have been reached.
    int32_t stage_id = 0;
    // Four slots, used from the first on; a material_id of 0 marks an unused one. Needed, and held.
    std::array<int32_t, 4> material_id{}, material_num{}, material_rare{}, my_material_num{};
    // Set by the creation list: 1 too little gold, 2 too few materials, 3 ready.
    int8_t create_status = 0;
};

template <>
inline constexpr auto fieldsOf<_WeaponCreateData> =
    fields(FIELDS(_WeaponCreateData, weapon_id, name, attr_id, rare_id, hp, at, material_id, material_rare),
           FIELDS_MARKED(Marks::NotInDetail, _WeaponCreateData, kind, weapon_skill_id, battle_detail,
                         create_detail, create_cost, stage_id, material_num, my_material_num));

// What creation or alchemy made.
struct _WeaponCreateResultData {
    bool great_flg = false;
    int32_t create_weapon_id = 0;
    int32_t weapon_skill_id = 0;
    int32_t weapon_skill_rate = 0;
    int32_t weapon_skill_value = 0;
    std::string battle_detail;
};

template <>
inline constexpr auto fieldsOf<_WeaponCreateResultData> =
    fields(field("great_flg", &_WeaponCreateResultData::great_flg, Marks::TextFlag),
           FIELDS(_WeaponCreateResultData, create_weapon_id, weapon_skill_id, weapon_skill_rate,
                  weapon_skill_value, battle_detail));

// The weapons the player owns, and what the forge knows of them.
namespace WeaponLib {

_WeaponData setData(const Dictionary& weapon);
// 0 stands for no weapon.
_WeaponData setData(const Dictionary& weapons, uint32_t u_id);
std::vector<_WeaponData> setAllData(const Dictionary& weapons);
_WeaponData setDetailData(const Dictionary& weapon);
Dictionary dicSetData(const _WeaponData& weapon);

bool writeData(const Dictionary& weapons);
Dictionary readData();
_WeaponData readData(uint32_t u_id);
std::vector<_WeaponData> readAllData();

// The player's choices of a drum picker: the order of a list, and what it shows.
std::vector<_WeaponData> sortWeaponData(std::vector<_WeaponData> weapons, int8_t kind);
std::vector<_WeaponData> whereWeaponData(std::vector<_WeaponData> weapons, int8_t kind, int32_t value);

// What a list shows under a weapon: 1 its attack, 2 its hit points.
int32_t getViewStatusNum(int8_t type, const _WeaponData& weapon, bool exclusive);

// The skill's description in seven pieces: text, rate, "%", text, value, "%", text. All are empty without a
// skill. The second form has the bounds of a re-roll in place of rate and value.
using SkillDetail = std::array<std::string, 7>;
SkillDetail getWeaponSkillDetail(const _WeaponData& weapon);
SkillDetail getWeaponSkillDetail(const _WeaponData& weapon, const _WeaponSkillData& bounds);

_WeaponCreateData setWeaponAlchemyCreateData(const Dictionary& weapon);
_WeaponCreateResultData setResultData(const Dictionary& result);
bool writeWeaponCreateData(const Dictionary& recipes);
std::vector<_WeaponCreateData> readAllWeaponCreateData();
std::vector<_WeaponCreateData> sortWeaponCreateData(std::vector<_WeaponCreateData> recipes, int8_t kind);
std::vector<_WeaponCreateData> whereWeaponCreateData(std::vector<_WeaponCreateData> recipes, int8_t kind,
                                                     int32_t value);
// How many materials a recipe takes, and "(held/needed)" for each slot.
int getWeaponCreateMaterialTypes(const _WeaponCreateData& recipe);
std::array<std::string, 4> getCreateWeaponNumsMaterial(const _WeaponCreateData& recipe);

// The id of a weapon's pictures. Without one of its own, a weapon has those of its own id.
bool writeWeaponImageData(const Dictionary& images);
uint32_t getWeaponImageId(uint32_t weapon_id);

// The weapon's pictures; without its own, those of image 0.
std::string getWeaponThumPath(uint32_t weapon_id);
std::string getWeaponAllPath(uint32_t weapon_id);
// The frames of an attack's effect, with a %s for the name of each.
std::string getEffectFullPath(int32_t effect_id);
std::string getEffectSePath(int32_t kind);
// The section of a character's animation that attacks with the kind.
std::string getAttackFrameName(int32_t kind);

// The materials that can be the main one of an alchemy.
bool writeAlchemyBaseData(const Dictionary& materials);
std::vector<int32_t> readAllAlchemyBaseData();

}  // namespace WeaponLib
