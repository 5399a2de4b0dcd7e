#pragma once

#include "core/DefineLib.h"
#include "records/chara/CharaLib.h"

// What a power-up costs and gives these days.
struct _PowerupData {
    // Half the price.
    int8_t price_flg = 0;
    // Gold for each material and each level of the base.
    int32_t price = 0;
    // Great successes are likelier.
    int8_t sp_flg = 0;
    // Multiplies a material's experience, and multiplies it again when it has the base's attribute or tribe.
    float base = 0;
    float attr = 0;
    float tribe = 0;
};

template <>
inline constexpr auto fieldsOf<_PowerupData> = fields(FIELDS(_PowerupData, price_flg, price, sp_flg, base,
                                                             attr, tribe));

// What one power-up has done.
struct _PowerupResultData {
    bool great_flg = false;
    int8_t old_lv = 0;
    int8_t old_lv_max = 0;
    int8_t old_lv_limit_num = 0;
    int32_t old_exp = 0;
    int32_t old_at = 0;
    int32_t old_hp = 0;
    int8_t new_lv = 0;
    int8_t new_lv_max = 0;
    int8_t new_lv_limit_num = 0;
    int32_t new_exp = 0;
    int32_t new_at = 0;
    int32_t new_hp = 0;
};

template <>
inline constexpr auto fieldsOf<_PowerupResultData> =
    fields(field("great_flg", &_PowerupResultData::great_flg, Marks::TextFlag),
           FIELDS(_PowerupResultData, old_lv, old_lv_max, old_lv_limit_num, old_exp, old_at, old_hp, new_lv,
                  new_lv_max, new_lv_limit_num, new_exp, new_at, new_hp));

// A character, the base, takes the experience of others, the materials, and they are gone. The server
// decides; the formulas here tell the player before.
namespace PowerupLib {

bool writeData(const Dictionary& prices);
_PowerupData readData();
_PowerupResultData setResultData(const Dictionary& result);

// The base chosen last, 0 for none. It may have been sold since.
bool writeBaseCharaUid(uint32_t u_id);
uint32_t readBaseCharaUid();

int64_t getPrice(const _PowerupData& prices, int lv, int8_t materials);
int32_t getExp(const _CharaData& base, const _CharaData& material, const _PowerupData& prices);
// Whether the material lets the base grow beyond its last level: one of its own kind, or one made for its
// rarity.
bool breaksLimit(const _CharaData& base, const _CharaData& material, const _Define& constants = define());

// What a gain does to the base's bar, which never runs into the next level.
struct ExpPreview {
    int64_t gain = 0;
    int percent = 0;
    int percentAfter = 0;
};
ExpPreview previewExp(const _CharaData& base, int64_t gain);

}  // namespace PowerupLib
