/*
 * Lists the blocks of floors in the tower, each with the number of times the player has cleared
 * it. The clear counts are read once, and they serve both to collect the blocks and to draw them.
 * A tap either asks to open a locked block or enters its battle.
 */
#include "event/tower/EventTowerStageScene.h"

#include "core/DefineLib.h"
#include "event/EventTopScene.h"
#include "event/tower/TowerFrames.h"
#include "event/tower/TowerRelease.h"
#include "records/quest/ClearLimit.h"
#include "ui/StageEntry.h"

EventTowerStageScene::EventTowerStageScene() : EventListScene(routes().eventTower)
{
    addHeader();
    addFooter();
    auto stones = EventTopScene::makePointWindow(0, EventTowerLib::readSetUserEventData().gacha_point);
    addBackBarOver(EventTopScene::makePicture(EventLib::readData().event_id, std::move(stones)),
                   ReturnLib::Length::Short, "QuestLabel.png");

    // The lambdas below take copies of this, as they may be called when the constructor has
    // returned.
    const auto clears = EventTowerLib::readSetUserEventStageData();
    addRows<EventTowerStage>({.collect = [clears] { return EventTowerLib::readSetStageData(clears); },
                              .make =
                                  [clears](auto& block) {
                                      return EventTowerLib::makeStageListLayer(
                                          block, clearCount(clears, block.stage_id));
                                  },
                              .tapped =
                                  [this](auto& block) {
                                      // The return matters: a locked block only brings up the
                                      // question of opening it and never reaches enterStage().
                                      if (block.lock_flg) return askForRelease(*this, block);
                                      enterStage(*this, block.act,
                                                 {.area_id = static_cast<uint32_t>(block.area_id),
                                                  .stage_id = block.stage_id,
                                                  .kind = define().DEF_QUEST_KIND_EVENT_TOWER});
                                  },
                              .note = NoQuests},
                             8);
}
