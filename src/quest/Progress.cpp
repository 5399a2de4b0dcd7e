/*
 * Tells from the player's status whether a stage is still uncleared, and builds the signs and the
 * strip of drops for the quest lists. Nothing is kept between calls.
 */
#include "quest/Progress.h"

#include <algorithm>

#include "core/DefineLib.h"
#include "core/Str.h"
#include "ui/animations/MotionAnim.h"
#include "ui/Place.h"
#include "ui/thumbnails/MaterialThum.h"

bool Progress::hasNewStage(const _UserStatus& status)
{
    // The first stage in the list is taken as the newest. With 7, 6, 5 and a clear_id of 6 there
    // is something new, with 7 there is not. An area without stages has nothing new.
    const std::vector<_QuestStageData> stages = QuestLib::readStageData(status.area_id);
    return !stages.empty() && stages.front().stage_id != status.clear_id;
}

RefPtr<Node> Progress::makeNew()
{
    auto mark = MotionLib::makeAnim(MotionLib::Motion::New);
    mark->play("start", true);
    return mark;
}

RefPtr<Node> Progress::makeClear()
{
    return Sprite::create("Quest/Label/Clear.png");
}

RefPtr<Node> Progress::makeDrops(const _QuestAreaData& area)
{
    constexpr float Scale = 0.65f, Left = 4, Gap = 2;
    const _UserAreaDropData found = UserLib::readAreaDropData(area.area_id);
    const int32_t marks[] = {found.item_id1, found.item_id2, found.item_id3, found.item_id4};
    std::vector<int32_t> materials = Str::splitNumbers(area.drop_id, ",");
    std::vector<int32_t> rarities = Str::splitNumbers(area.rare_list, ",");
    // Never more than the four marks, whatever the define says. The resizing fills short lists
    // with 0, so every index below is valid: "11,12" becomes 11, 12, 0, 0 for a count of 4.
    const size_t count = std::min<size_t>(std::size(marks), define().DEF_REWARD_STAGE_DROP_MAX);
    materials.resize(count);
    rarities.resize(count);

    auto strip = Sprite::create("Quest/AreaDrop.png");
    float x = Left;
    for (size_t i = 0; i < count; ++i) {
        auto thumbnail =
            marks[i] > 0 ? MaterialLib::makeThum(materials[i], rarities[i]) : MaterialLib::makeThum(0, 0);
        thumbnail->setScale(Scale);
        const Size size = thumbnail->drawnSize();
        placeMiddle(*strip, std::move(thumbnail), {x + size.width / 2, size.height / 2});
        x += size.width + Gap;
    }
    return strip;
}
