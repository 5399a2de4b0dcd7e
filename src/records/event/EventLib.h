#pragma once

#include "records/chara/DetailLib.h"
#include "records/shop/DrawOffer.h"
#include "records/things/RewardLib.h"

// The event that runs now; with an event_id below 1 there is none.
struct _EventData {
    int32_t event_id = 0;
    // The picture behind its screens.
    int32_t img_id = 0;
    // DEF_EVENT_KIND_EXTRA, RAID or TOWER.
    int32_t kind = 0;
    std::string name;
    // Its page on the web, 0 for none.
    int32_t detail_id = 0;
    // A banner that leads to the draws, if any.
    std::string bnr_img_path;
    int64_t start_time = 0;
    int64_t end_time = 0;
};

template <>
inline constexpr auto fieldsOf<_EventData> = fields(FIELDS(_EventData, event_id, img_id, kind, name,
                                                           detail_id, bnr_img_path, start_time, end_time));

// The event that is over, while its results can still be seen.
struct _EventAfterData : _EventData {
    int64_t after_start_time = 0;
    int64_t after_end_time = 0;
};

template <>
inline constexpr auto fieldsOf<_EventAfterData> =
    joined(fieldsOf<_EventData>, fields(FIELDS(_EventAfterData, after_start_time, after_end_time)));

// The box of an event: a stock of prizes that are drawn for points.
struct EventGachaData {
    int32_t gacha_id = 0;
    std::string name;
    int32_t event_id = 0;
    int32_t num = 0;
    // Points for one draw.
    int32_t price = 0;
    int64_t start_date = 0;
    int64_t end_date = 0;
};

template <>
inline constexpr auto fieldsOf<EventGachaData> = fields(FIELDS(EventGachaData, gacha_id, name, event_id, num,
                                                               price, start_date, end_date));

// A prize drawn from a box.
struct EventGachaResultData : _NamedRewardData {
    int8_t new_flg = 0;
    // Empty when the prize is no character.
    _DetailData user_chara;
};

template <>
inline constexpr auto fieldsOf<EventGachaResultData> =
    joined(fieldsOf<_NamedRewardData>,
           fields(FIELDS(EventGachaResultData, new_flg),
                  field("user_chara", Within<&EventGachaResultData::user_chara, &_DetailData::chara>(),
                        Marks::Detail)));

// What the screens of a tower's box show.
struct EventGachaViewData {
    int32_t event_id = 0;
    int8_t kind = 0;
    int32_t gacha_id = 0;
    std::string gacha_name;
    std::string top_path;
    int32_t point_id = 0;
    std::string point_name;
    // What the player has.
    int32_t point = 0;
    int32_t num = 0;
    int32_t price = 0;
    // Prizes left in the box, and whether it may be filled again.
    int32_t remaining_cnt = 0;
    int8_t reset_flg = 0;
};

// The event of now, the one before it, and the boxes of both.
namespace EventLib {

bool writeData(const Dictionary& event);
bool dropData();
_EventData readData();
// Whether an event of this kind runs and the player has entered it, as far as the phone knows.
bool isPlayed(int32_t kind);
// Whether a time has passed since the server has told of the event. One that had passed by then already says
// only that the phone's clock is wrong.
bool hasPassed(int64_t time);
bool writeAfterData(const Dictionary& event);
_EventAfterData readAfterData();

// What the event of now still has to tell: the server sends a story once, and the app may end before it does.
bool writeStory(const std::string& script);
bool dropStory();
std::string readStory();

bool writeGachaData(const Dictionary& box);
bool dropGachaData();
EventGachaData readGachaData();
bool writeAfterGachaData(const Dictionary& box);
bool dropAfterGachaData();
EventGachaData readAfterGachaData();
// The box of the event of now, or of the one before it.
EventGachaViewData setEventGachaViewData(bool isAfter);

std::vector<EventGachaResultData> setAllResultData(const Dictionary& results);
DrawOffer getNumPrice(int32_t price, int32_t points);

std::string getEventTopBannerPath(int32_t event_id);
std::string getEventBannerPath(int32_t event_id);
std::string getEventGachaTopPath(int32_t gacha_id);
std::string getEventGachaBannerPath(int32_t gacha_id);

}  // namespace EventLib
