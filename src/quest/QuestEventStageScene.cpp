/*
 * Lists the stages of one event area that pass the filter of the records, with the number of
 * clears on each. The base class gets the choice and the background, while this class adds the
 * rows, a button for details where the area has any, and the way back.
 */
#include "quest/QuestEventStageScene.h"

#include "core/Sound.h"
#include "core/StillScene.h"
#include "quest/QuestEventAreaScene.h"
#include "quest/StageLists.h"
#include "records/quest/ClearLimit.h"
#include "records/quest/QuestLib.h"
#include "ui/Banner.h"
#include "ui/lists/QuestCells.h"
#include "ui/Place.h"
#include "ui/web/WebScene.h"

QuestEventStageScene::QuestEventStageScene(const QuestChoice& choice)
    : QuestStagesScene(choice, QuestLib::getEventAreaBGPath(
                                   QuestLib::readEventAreaData(static_cast<int32_t>(choice.area_id)).img_id))
{
    const auto areaId = static_cast<int32_t>(choice.area_id);
    // A detail_id of 0 means no button. It has to come before the rows, since it takes its height
    // from their room.
    if (const int32_t detail = QuestLib::readEventAreaData(areaId).detail_id) addDetailButton(detail);
    // Filter and cells work on copies of this one reading, so the stages listed and the counts
    // shown on them agree.
    const std::vector<_QuestUserEventQuest> clears = QuestLib::readUserEventQuest(areaId);
    addRows<_QuestEventStageData>(
        {.collect =
             [=] { return QuestLib::whereEventStageData(QuestLib::readEventStageData(areaId), clears); },
         .make =
             [clears](auto& stage) {
                 auto name = Banner::create(QuestLib::getEventStageNamePath(stage.stage_id), Banner::Name);
                 return QuestCells::makeStage(std::move(name), stage, clearCount(clears, stage.stage_id));
             },
         .tapped = [this](auto& stage) { enter(stage.act, stage.stage_id); },
         .note = NoQuests},
        8);
}

// Half over the picture.
void QuestEventStageScene::addDetailButton(int32_t detail_id)
{
    auto button =
        MenuItem::create("Quest/EventDetailButton.png", bind(this, [this, detail_id] {
                             Sound::playEffect("SE/All/ContentSelect.wav");
                             StillScene::push<WebScene>(*this, WebPages::EventQuest.address(detail_id));
                         }));
    // The button reaches 4 above the area, so only the rest is taken from it: one 40 high lowers
    // the rows by 36. The height is read before the button is moved away.
    const float top = area().y + area().height + 4, height = button->height();
    placeButton(*this, std::move(button), {width() / 2, top - height / 2});
    takeFromTop(height - 4);
}

void QuestEventStageScene::goBack()
{
    // Hands the origin back, so that the next stage list opened from there still knows it.
    Director::get().replace(Scene::with(make<QuestEventAreaScene>(m_choice.origin)));
}
