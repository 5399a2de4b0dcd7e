/*
 * Stores character stories, their stages and the needs of map stages in three record files, and
 * turns the parts of a map's reply into records. Stages and needs lie in their files under an id
 * written as text, so a lookup reads the file and takes one entry from it. The map, the conditions
 * and the points are only converted and handed back, not stored here.
 */
#include "records/quest/CharaStoryLib.h"

#include "core/AssetPath.h"
#include "core/DefineLib.h"
#include "records/Sort.h"

namespace {

constexpr RecordFile storyFile{"CharaStoryMaster.plist"};
constexpr RecordFile stageFile{"CharaStoryStageMaster.plist"};
constexpr RecordFile needFile{"CharaStoryMapChipStageNeedData.plist"};

}  // namespace

namespace CharaStoryLib {

bool writeCharaStoryData(const Dictionary& stories) { return storyFile.write(stories); }
std::vector<_CharaStoryData> readAllData()
{
    // Stories outside their start_time and end_time are returned as well.
    return sorted(readKeys<_CharaStoryData>(storyFile.read()), &_CharaStoryData::sort_id, Order::Ascending);
}

bool writeCharaStoryStageData(const Dictionary& stages) { return stageFile.write(stages); }
std::vector<_CharaStoryStageData> readCharaStoryStageData(int32_t story_id)
{
    // The outer key is the story, so only the stages of this one are turned into records and
    // sorted.
    Dictionary stages = stageFile.read().dictionary(toText(int64_t(story_id)));
    return sorted(readKeys<_CharaStoryStageData>(stages), &_CharaStoryStageData::stage_id, Order::Ascending);
}

_CharaStoryMapData setCharaStoryMapData(const Dictionary& map) { return readRecord<_CharaStoryMapData>(map); }
std::vector<_UserConditionsData> setUserConditionsData(const Dictionary& conditions)
{
    // Not sorted, because these records carry no id: only its position ties one to its chip.
    return readKeys<_UserConditionsData>(conditions);
}
std::vector<_UserCharaStoryPointData> setUserCharaStoryPointData(const Dictionary& points)
{
    return readKeys<_UserCharaStoryPointData>(points);
}

int32_t getPoint(const std::vector<_UserCharaStoryPointData>& points, int32_t point_id)
{
    for (const _UserCharaStoryPointData& one : points)
        if (one.point_id == point_id) return one.point;
    // A kind of point without an entry counts as 0. If an id came twice, the first entry would
    // win.
    return 0;
}

bool writeCharaStoryMapChipStageNeedData(const Dictionary& needs) { return needFile.write(needs); }
std::optional<_CharaStoryMapChipStageNeedData> readCharaStoryMapChipStageNeedData(uint32_t map_stage_id)
{
    Dictionary need = needFile.read().dictionary(toText(int64_t(map_stage_id)));
    // Tells a stage without an entry apart from one that costs nothing, whose record would hold
    // zeros.
    if (!need.exists()) return std::nullopt;
    return readRecord<_CharaStoryMapChipStageNeedData>(need);
}

std::string getStoryBannerPath(int32_t story_id)
{
    return assetPath(define().DEF_IMG_STORY_BANNER_PATH, story_id);
}
std::string getStoryStageBannerPath(uint32_t stage_id)
{
    return assetPath(define().DEF_IMG_STORY_STAGE_BANNER_PATH, stage_id);
}
std::string getCharaStoryTitleImgPath(int32_t map_id)
{
    // The title goes by the map's id, unlike the banner above, which goes by the stage's.
    return assetPath(define().DEF_IMG_STORY_STAGE_TITLE_PATH, map_id);
}
std::string getCharaStoryPointIconPath(int32_t img_id)
{
    return assetPath(define().DEF_IMG_STORY_POINT_PATH, img_id);
}

}  // namespace CharaStoryLib
