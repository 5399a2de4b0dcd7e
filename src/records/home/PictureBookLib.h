#pragma once

#include <map>

#include "core/UserLib.h"
#include "records/chara/CharaLib.h"

// An entry of the book's top list: 1 characters, 2 main story, 3 character stories, 4 event stories.
struct PictureBookMenuData {
    uint8_t kind = 0;
    std::string image;
};

// The story of a character: the picture of its banner, and its stages.
struct PictureBookCharaStoryDetailData {
    std::vector<uint32_t> stage_id;
    int32_t img_id = 0;
};

// A past event that can be read again.
struct PictureBookEventStoryListDetail {
    int32_t book_event_id = 0;
    int32_t period_id = 0;
    int32_t event_id = 0;
    int32_t img_id = 0;
    // A kind of quest.
    int32_t event_flg = 0;
    std::string bnr_img_path;
};

template <>
inline constexpr auto fieldsOf<PictureBookEventStoryListDetail> = fields(FIELDS(
    PictureBookEventStoryListDetail, book_event_id, period_id, event_id, img_id, event_flg, bnr_img_path));

// A stage of such an event.
struct PictureBookEventStoryDetailData {
    int32_t book_story_id = 0;
    int32_t stage_id = 0;
};

template <>
inline constexpr auto fieldsOf<PictureBookEventStoryDetailData> =
    fields(FIELDS(PictureBookEventStoryDetailData, book_story_id, stage_id));

// The collection book: the characters the player has met, and the stories to read again.
namespace PictureBookLib {

using EventStories = std::map<uint32_t, PictureBookEventStoryListDetail>;

std::vector<PictureBookMenuData> setMenu(const _UserStatus& status);

// The characters arrive page by page and are written when all are there.
std::vector<_CharaData> setCharaList(const Dictionary& charas);
bool writeCharaList(const std::vector<_CharaData>& charas);
std::vector<_CharaData> readCharaList();

// The characters with stories, and the stories by the characters' story_area_id.
bool writeCharaStoryList(const Dictionary& charas);
std::vector<_CharaData> readCharaStoryList();
bool writeCharaStoryDetail(const Dictionary& stories);
std::map<uint32_t, PictureBookCharaStoryDetailData> readCharaStoryDetail();

// The events by their period and their key in it, and the stages of the event opened last.
bool writeEventStoryList(const Dictionary& periods);
std::map<uint32_t, EventStories> readEventStoryList();
bool writeEventStoryDetail(const Dictionary& stages);
std::map<uint32_t, PictureBookEventStoryDetailData> readEventStoryDetail();

// Stops at the first file that is not there.
bool dropAll();

std::string makeCapterImgPath(int32_t country_id);
std::string makePeriodImgPath(uint32_t period_id);

}  // namespace PictureBookLib

// What the book's screens hand one another: how far each list was scrolled.
struct PictureBookShareLib {
    enum List {
        MainCountry = 102,
        MainArea,
        MainStage,
        CharaStory = 203,
        CharaStoryStage,
        EventPeriod = 304,
        EventArea,
        EventStage
    };

    std::map<List, float> offsets;
};

PictureBookShareLib& pictureBookShare();
