/*
 * Builds the pause popup, whose first button asks once more before the battle is given up. Only a
 * yes there drops the saved battle and leaves for the screen that out gives.
 */
#include "battle/BattlePausePopup.h"

#include "battle/stage/BattleFieldEffectLib.h"
#include "engine/nodes/Action.h"
#include "records/battle/BattleReturnLib.h"
#include "ui/WaitSceneChange.h"

namespace {

void askToGiveUp(Popup& pause, const Routes::Screen& out)
{
    // The route is copied into the answer, as the reference may be gone when the player taps.
    showPopup(pause, {.lines = {"已獲得的報酬將會全部消失。\n真的要放棄嗎？"}, .yes = [out](Popup& popup) {
                          BattleReturnLib::dropBattleSave();
                          WaitSceneChange::change(popup, out());
                      }});
}

}  // namespace

BattlePausePopup::BattlePausePopup(const Routes::Screen& out, const std::vector<FieldEffectViewData>& effects)
    : Popup({.frame = PopupLib::makeFrame(PopupLib::Frame::Normal),
             .lines = {{"Pause", 18}},
             .buttons = {{"Popup/Button/Giveup.png", [out](Popup& popup) { askToGiveUp(popup, out); },
                          "SE/All/ContentSelect.wav"},
                         {"Popup/Button/BattleReturn.png", nullptr, "SE/All/ReturnSelect.wav"}}})
{
    Node* banner = addChild(BattleFieldEffect::makeActiveEfffectFrame(effects));
    // There may be no banner to show, and the popup is then complete without it.
    if (!banner) return;
    banner->setPosition(width() / 2, height() * 0.78f);
    // Starts at a tenth of its size and grows to the whole within a quarter of a second.
    banner->setScale(0.1f);
    banner->run(Actions::scaleTo(0.25f, 1));
}
