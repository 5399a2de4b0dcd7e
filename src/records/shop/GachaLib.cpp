/*
 * Turns dictionaries of draws, their characters, fate offers, first-draw flags and results into
 * records, and works out how many draws to offer a player. Stored draws have one path: every read
 * goes through setAllGachaData, which sorts them and unpacks their tickets, and the two maps are
 * built from that list. Results and present bonuses are converted straight from the dictionary
 * passed in and are not stored here.
 */
#include "records/shop/GachaLib.h"

#include "core/AssetPath.h"
#include "core/DefineLib.h"
#include "core/Str.h"
#include "records/Sort.h"

namespace {

constexpr RecordFile drawFile{"GachaData.plist"};
constexpr RecordFile charaFile{"GachaDetailData.plist"};
constexpr RecordFile fateFile{"FateData.plist"};
constexpr RecordFile firstFile{"GachaFirstData.plist"};

}  // namespace

namespace GachaLib {

bool writeGachaData(const Dictionary& draws) { return drawFile.write(draws); }

// Takes the dictionary as an argument, so draws that have not been written to the file can be
// converted in the same way as stored ones.
std::vector<_GachaData> setAllGachaData(const Dictionary& draws)
{
    std::vector<_GachaData> all =
        sorted(readKeys<_GachaData>(draws), &_GachaData::stage_id, Order::Ascending);
    for (_GachaData& draw : all) {
        std::vector<int32_t> ticket = Str::splitNumbers(draw.ticket_detail, ":");
        // The text holds an id and a number: "7:3" sets sp_ticket_id to 7 and sp_ticket_num to 3.
        // With fewer than two numbers there is no ticket to unpack, and the draw keeps the values
        // it has. Further numbers are ignored.
        if (ticket.size() < 2) continue;
        draw.sp_ticket_id = ticket[0];
        draw.sp_ticket_num = ticket[1];
    }
    return all;
}

std::vector<_GachaData> readAllGachaData() { return setAllGachaData(drawFile.read()); }

std::map<int8_t, _GachaData> readAllGachaDataEachSlot()
{
    std::map<int8_t, _GachaData> slots;
    // Draws with a slot_id of 0 or less are left out. If two share a slot the later one replaces
    // the earlier, and since the list ascends by stage_id, the higher stage_id wins. The loop
    // keeps the temporary list alive, so its draws can be moved out instead of copied.
    for (_GachaData& draw : readAllGachaData())
        if (draw.slot_id > 0) slots[draw.slot_id] = std::move(draw);
    return slots;
}

std::map<uint32_t, _GachaData> readAllGachaDataEachGachaId()
{
    std::map<uint32_t, _GachaData> draws;
    // Here draws without a slot are included. std::move is only a cast, so gacha_id can still be
    // read for the key.
    for (_GachaData& draw : readAllGachaData()) draws[draw.gacha_id] = std::move(draw);
    return draws;
}

bool writeDetailData(const Dictionary& charas) { return charaFile.write(charas); }

std::map<uint32_t, std::vector<_GachaDetailData>> readAllDetailData()
{
    std::map<uint32_t, std::vector<_GachaDetailData>> draws;
    Dictionary part = charaFile.read();
    // The outer keys are draw ids as text. They become numbers for the map, but the group itself
    // is fetched by the text key. Within a draw the characters ascend by sort_id.
    for (const DictionaryEntry& draw : part)
        draws[toNumber(draw.key)] = sorted(readValues<_GachaDetailData>(part.dictionary(draw.key)),
                                           &_GachaDetailData::sort_id, Order::Ascending);
    return draws;
}

bool writeFateData(const Dictionary& offers) { return fateFile.write(offers); }
std::vector<_FateData> readAllFateData() { return readKeys<_FateData>(fateFile.read()); }

bool writeGachaFirstData(const Dictionary& flags) { return firstFile.write(flags); }
GachaFirstFlags readAllGachaFirstData() { return readMap<GachaFirstFlags>(firstFile.read()); }

bool isFirstLot(const GachaFirstFlags& flags, uint32_t gacha_id, int8_t num_flg)
{
    // Searches with find because the maps are const and operator[] would have to insert. An
    // unknown draw or num_flg counts as no first draw.
    auto draw = flags.find(gacha_id);
    if (draw == flags.end()) return false;
    auto flag = draw->second.find(num_flg);
    return flag != draw->second.end() && flag->second;
}

std::vector<_GachaResultData> setAllResultData(const Dictionary& results)
{
    return readKeys<_GachaResultData>(results);
}
std::vector<_GachaPresentBonusData> setAllPresentBonusData(const Dictionary& bonuses)
{
    return readKeys<_GachaPresentBonusData>(bonuses);
}

DrawOffer getNumPrice(const _GachaData& draw, const _UserStatus& status)
{
    // Each type is paid from its own points and has its own limit. With a price of 200 and a limit
    // of 10, 1250 points give 6 draws for 1200, 5000 points give 10 for 2000, and 100 points still
    // give 1 for 200.
    if (draw.type == define().DEF_GACHA_TYPE_EVENT)
        return DrawOffer::of(status.event, draw.price[0], define().DEF_GACHA_EVENT_MAX);
    if (draw.type == define().DEF_GACHA_TYPE_GAME)
        return DrawOffer::of(status.sp, draw.price[0], define().DEF_GACHA_NORMAL_MAX);
    // For the other types no points are counted. 0 draws are affordable, which is not above the
    // limit of 0, so DrawOffer::of raises it to one draw at price[0].
    return DrawOffer::of(0, draw.price[0], 0);
}

std::string getBannerFullPath(uint32_t banner_id)
{
    return assetPath(define().DEF_IMG_GACHA_BANNER_PATH, banner_id);
}
std::string getTicketIconFullPath(uint32_t item_id)
{
    return assetPath(define().DEF_IMG_GACHA_TICKET_ICON_PATH, item_id);
}
std::string getFateBannerFullPath(uint32_t fate_id)
{
    return assetPath(define().DEF_IMG_FATE_BANNER_PATH, fate_id);
}
std::string getGachaNameFullPath(uint32_t gacha_id)
{
    return assetPath(define().DEF_IMG_GACHA_NAME_PATH, gacha_id);
}
std::string getGachaIconFullPath(uint32_t gacha_id)
{
    return assetPath(define().DEF_IMG_GACHA_ICON_PATH, gacha_id);
}
std::string getAdCharaFullPath(uint32_t chara_id)
{
    return assetPath(define().DEF_IMG_GACHA_AD_CHARA_PATH, chara_id, "%s");
}
std::string getAdGachaFullPath(uint32_t gacha_id)
{
    return assetPath(define().DEF_IMG_GACHA_AD_GACHA_PATH, gacha_id, "%s");
}

}  // namespace GachaLib
