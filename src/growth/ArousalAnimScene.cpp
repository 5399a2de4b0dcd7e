/*
 * Plays the outcome of an awakening that the server has already decided, then returns to the
 * awakening screen. A success first tells of the new ability.
 */
#include "growth/ArousalAnimScene.h"

#include "core/Routes.h"
#include "engine/data/Fill.h"
#include "records/chara/ArousalLib.h"

ArousalAnimScene::ArousalAnimScene(const std::vector<_CharaData>& charas, bool hasSucceeded,
                                   std::string ability)
    : GrowthShow({"Powerup/Arousal/Awakening", "Awakening", "skip0%d", 5}, charas),
      m_hasSucceeded(hasSucceeded),
      m_ability(std::move(ability))
{
    // After a failure the player may try again with the same one.
    if (hasSucceeded) ArousalLib::writeBaseCharaUid(0);
    playTo(hasSucceeded ? "success" : "failed",
           hasSucceeded ? CharaAnimLib::SwingHand : CharaAnimLib::Failed);
}

void ArousalAnimScene::played()
{
    // Serves both ways out: at once after a failure, otherwise handed to the result popup.
    const auto leave = [this] { leaveTo(routes().arousal()); };
    if (!m_hasSucceeded) return leave();
    showResult(
        PopupLib::Frame::Medium,
        {{"解放新的能力", 14}, {"覺醒能力", 14}, {fill("『%s』", m_ability), 14, Red}, {"已經被加上了", 14}},
        leave);
}
