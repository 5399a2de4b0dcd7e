/*
 * Stores the prices of power-ups and the base chosen last, and works out cost, experience and
 * progress for the player. The price and experience formulas take the prices as an argument, so a
 * caller can read them once with readData and use them for a whole list of materials. What getExp
 * gives for single materials can be added up and handed to previewExp as the gain.
 */
#include "records/chara/PowerupLib.h"

#include <cmath>

#include "records/chara/Experience.h"
#include "records/ChoiceFile.h"

namespace {

constexpr RecordFile priceFile{"PowerupData.plist"};
constexpr ChoiceFile baseFile{"PowerupBaseUid.plist", "charaUid"};

}  // namespace

namespace PowerupLib {

bool writeData(const Dictionary& prices) { return priceFile.write(prices); }
_PowerupData readData() { return readRecord<_PowerupData>(priceFile.read()); }
_PowerupResultData setResultData(const Dictionary& result) { return readRecord<_PowerupResultData>(result); }

bool writeBaseCharaUid(uint32_t u_id) { return baseFile.write(u_id); }
uint32_t readBaseCharaUid() { return baseFile.read(); }

int64_t getPrice(const _PowerupData& prices, int lv, int8_t materials)
{
    // Widened first, so that the product is computed in 64 bits. A price of 100 at level 30 with 5
    // materials makes 15000, or 7500 at half price.
    int64_t price = int64_t(prices.price) * lv * materials;
    return prices.price_flg ? price / 2 : price;
}

int32_t getExp(const _CharaData& base, const _CharaData& material, const _PowerupData& prices)
{
    // Both bonuses multiply: 1.5 for the attribute and 1.2 for the tribe make 1.8.
    float factor = (base.attr_id == material.attr_id ? prices.attr : 1.0f) *
                   (base.tribe_id == material.tribe_id ? prices.tribe : 1.0f);
    // add_exp escapes the base rate but not the factor: 100 exp at a rate of 1.5 plus 10 makes
    // 160, and a factor of 1.5 turns that into 240.
    float exp = float(material.exp) * prices.base + float(material.add_exp);
    return static_cast<int32_t>(std::floor(exp * factor));
}

bool breaksLimit(const _CharaData& base, const _CharaData& material, const _Define& constants)
{
    // A base that has used up its limit breaks gains nothing here, whatever the material is.
    return base.lv_limit_num < constants.DEF_CHARA_LV_LIMIT_NUM &&
           (material.chara_id == base.chara_id ||
            (material.kind == constants.DEF_CHARA_KIND_LIMIT_OVER && material.rare_id == base.rare_id));
}

ExpPreview previewExp(const _CharaData& base, int64_t gain)
{
    // Without a next level there is no bar to fill, so everything stays 0.
    if (base.next_exp < 1) return {};
    auto percent = [&](int64_t exp) {
        return static_cast<int>(std::min(100.0f, Experience::percent(exp, base.prev_exp, base.next_exp)));
    };
    // With exp 80, next_exp 100 and a gain of 50, the gain shown is 20; percentAfter is computed
    // from 130 and cut to 100 by the lambda.
    return {std::min<int64_t>(gain, int64_t(base.next_exp) - base.exp), percent(base.exp),
            percent(base.exp + gain)};
}

}  // namespace PowerupLib
