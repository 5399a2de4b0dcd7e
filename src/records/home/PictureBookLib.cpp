/*
 * Keeps the collection book's lists in five record files and builds its menu and picture paths.
 * Lists are written first and read back by the screens as records or as maps by number. Both
 * character lists pass through setCharaList, so they are filled in the same way. The scroll
 * offsets lie apart from the files, in the object that pictureBookShare returns.
 */
#include "records/home/PictureBookLib.h"

#include "core/AssetPath.h"
#include "core/DefineLib.h"
#include "engine/PerRun.h"

namespace {

constexpr RecordFile charaFile{"PBCL.plist"};
constexpr RecordFile charaStoryFile{"PBCSL.plist"};
constexpr RecordFile charaStoryDetailFile{"PBCSD.plist"};
constexpr RecordFile eventStoryFile{"PBESL.plist"};
constexpr RecordFile eventStoryDetailFile{"PBESD.plist"};

}  // namespace

namespace PictureBookLib {

std::vector<PictureBookMenuData> setMenu(const _UserStatus& status)
{
    std::vector<PictureBookMenuData> menu = {{1, "Menu/PictureBook/Chara.png"}};
    // Any of the three ids above 1 is enough: country 1, area 1, stage 2 adds the entry, while 1,
    // 1, 1 does not. The casts make a negative id count as a very large one.
    if (uint32_t(status.country_id) > 1 || uint32_t(status.area_id) > 1 || uint32_t(status.stage_id) > 1)
        menu.push_back({2, "Menu/PictureBook/MainStory.png"});
    // Without the main story the kinds run 1, 3, 4, so an entry is known by its kind and not by
    // its position.
    menu.push_back({3, "Menu/PictureBook/CharaStory.png"});
    menu.push_back({4, "Menu/PictureBook/EventStory.png"});
    return menu;
}

std::vector<_CharaData> setCharaList(const Dictionary& charas) { return CharaLib::setAllDetailData(charas); }
// Unlike the other writers this one takes finished records; writeList turns them back into a
// dictionary that readCharaList can pass to setCharaList.
bool writeCharaList(const std::vector<_CharaData>& charas) { return charaFile.write(writeList(charas)); }
std::vector<_CharaData> readCharaList() { return setCharaList(charaFile.read()); }

bool writeCharaStoryList(const Dictionary& charas) { return charaStoryFile.write(charas); }
std::vector<_CharaData> readCharaStoryList() { return setCharaList(charaStoryFile.read()); }
bool writeCharaStoryDetail(const Dictionary& stories) { return charaStoryDetailFile.write(stories); }
std::map<uint32_t, PictureBookCharaStoryDetailData> readCharaStoryDetail()
{
    std::map<uint32_t, PictureBookCharaStoryDetailData> stories;
    for (const DictionaryEntry& entry : charaStoryDetailFile.read())
        if (const Dictionary* story = entry.value.dictionary())
            stories[toNumber(entry.key)] = {readValues<uint32_t>(story->dictionary("stage_id")),
                                            static_cast<int32_t>(story->number("img_id"))};
    return stories;
}

bool writeEventStoryList(const Dictionary& periods) { return eventStoryFile.write(periods); }
std::map<uint32_t, EventStories> readEventStoryList()
{
    return readMap<std::map<uint32_t, EventStories>>(eventStoryFile.read());
}
bool writeEventStoryDetail(const Dictionary& stages) { return eventStoryDetailFile.write(stages); }
std::map<uint32_t, PictureBookEventStoryDetailData> readEventStoryDetail()
{
    return readMap<std::map<uint32_t, PictureBookEventStoryDetailData>>(eventStoryDetailFile.read());
}

bool dropAll()
{
    // True means that all five files were dropped.
    return charaFile.drop() && charaStoryFile.drop() && charaStoryDetailFile.drop() &&
           eventStoryFile.drop() && eventStoryDetailFile.drop();
}

std::string makeCapterImgPath(int32_t country_id)
{
    return assetPath(define().DEF_IMG_PICTUREBOOK_UI_CAPTER_PATH, country_id);
}
std::string makePeriodImgPath(uint32_t period_id)
{
    return assetPath(define().DEF_IMG_PICTUREBOOK_UI_PERIOD_PATH, period_id);
}

}  // namespace PictureBookLib

PictureBookShareLib& pictureBookShare()
{
    // Callers share this object by reference, so an offset stored by one screen can be read by the
    // next.
    static PerRun<PictureBookShareLib> values;
    return *values;
}
