#pragma once

#include <map>

#include "core/UserLib.h"
#include "records/chara/DetailLib.h"
#include "records/shop/DrawOffer.h"
#include "records/things/RewardLib.h"

// A draw of the catalogue.
struct _GachaData {
    uint32_t gacha_id = 0;
    std::string name;
    // Its tab on the draw screen, from 1 on. The draws for points have none.
    int8_t slot_id = 0;
    uint32_t stage_id = 0;
    // The tab with the highest opens first.
    uint8_t first_view = 0;
    uint8_t kind = 0;
    // The currency: DEF_GACHA_TYPE_GAME, REAL or EVENT.
    int8_t type = 0;
    int8_t campaign_id = 0;
    // The three sizes of a draw, and what each costs.
    std::array<uint8_t, 3> num{};
    std::array<int32_t, 3> price{};
    // Ten at once hold a character of the highest rarity.
    bool confirmed_flg = false;
    uint8_t banner_id = 0;
    // Whether it takes only special tickets, or no tickets.
    int8_t lottery_limit = 0;
    // Rarities with their rates in tenths of a per cent: "5:30,4:120".
    std::string rare_rate;
    // The special ticket, and how many of it a draw takes; "12:3" as text.
    std::string ticket_detail;
    uint32_t sp_ticket_id = 0;
    int8_t sp_ticket_num = 0;
};

template <>
inline constexpr auto fieldsOf<_GachaData> = fields(FIELDS(_GachaData, gacha_id, name, slot_id, stage_id,
                                                           first_view, kind, type, campaign_id, num, price,
                                                           confirmed_flg, banner_id, lottery_limit, rare_rate,
                                                           ticket_detail));

// A character that can be drawn.
struct _GachaDetailData {
    uint32_t chara_id = 0;
    std::string name;
    uint8_t motion_id = 0;
    int8_t attr_id = 0;
    int8_t tribe_id = 0;
    int8_t rare_id = 0;
    // At its first and at its last level.
    int32_t min_hp = 0;
    int32_t max_hp = 0;
    int32_t min_at = 0;
    int32_t max_at = 0;
    std::string pas_skill_name, pas_skill_detail, act_skill_name, act_skill_detail;
    int8_t sort_id = 0;
};

template <>
inline constexpr auto fieldsOf<_GachaDetailData> = fields(
    FIELDS(_GachaDetailData, chara_id, name, motion_id, attr_id, tribe_id, rare_id, min_hp, max_hp, min_at,
           max_at, pas_skill_name, pas_skill_detail, act_skill_name, act_skill_detail, sort_id));

// A character that is had for fate points.
struct _FateData : _GachaDetailData {
    uint32_t fate_id = 0;
    int32_t fate = 0;
    std::string end_date;
};

template <>
inline constexpr auto fieldsOf<_FateData> = joined(fields(FIELDS(_FateData, fate_id, fate, end_date)),
                                                   fieldsOf<_GachaDetailData>);

// A drawn character.
struct _GachaResultData {
    // The player never had it before.
    uint8_t new_flg = 0;
    _DetailData data;
};

template <>
inline constexpr auto fieldsOf<_GachaResultData> =
    fields(FIELDS(_GachaResultData, new_flg),
           field("user_chara", Within<&_GachaResultData::data, &_DetailData::chara>(), Marks::Detail));

// What comes with a draw and goes to the gift box.
using _GachaPresentBonusData = _NamedRewardData;

// Whether the first-time offer of a draw is still open, by its id and DEF_GACHA_NUM_FLG_...
using GachaFirstFlags = std::map<uint32_t, std::map<int8_t, bool>>;

namespace GachaLib {

bool writeGachaData(const Dictionary& draws);
std::vector<_GachaData> setAllGachaData(const Dictionary& draws);
std::vector<_GachaData> readAllGachaData();
std::map<int8_t, _GachaData> readAllGachaDataEachSlot();
std::map<uint32_t, _GachaData> readAllGachaDataEachGachaId();

// The characters of each draw, by its id.
bool writeDetailData(const Dictionary& charas);
std::map<uint32_t, std::vector<_GachaDetailData>> readAllDetailData();

bool writeFateData(const Dictionary& offers);
std::vector<_FateData> readAllFateData();

bool writeGachaFirstData(const Dictionary& flags);
GachaFirstFlags readAllGachaFirstData();
bool isFirstLot(const GachaFirstFlags& flags, uint32_t gacha_id, int8_t num_flg);

// What a reply has drawn, in its order.
std::vector<_GachaResultData> setAllResultData(const Dictionary& results);
std::vector<_GachaPresentBonusData> setAllPresentBonusData(const Dictionary& bonuses);

// The largest draw that the player's points pay for.
DrawOffer getNumPrice(const _GachaData& draw, const _UserStatus& status);

std::string getBannerFullPath(uint32_t banner_id);
std::string getTicketIconFullPath(uint32_t item_id);
std::string getFateBannerFullPath(uint32_t fate_id);
std::string getGachaNameFullPath(uint32_t gacha_id);
std::string getGachaIconFullPath(uint32_t gacha_id);
// With a %s for the part of the advert.
std::string getAdCharaFullPath(uint32_t chara_id);
std::string getAdGachaFullPath(uint32_t gacha_id);

}  // namespace GachaLib
