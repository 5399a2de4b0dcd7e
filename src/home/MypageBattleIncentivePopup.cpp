/*
 * Builds a pop-up of two centred texts, the thanks and the earnings, above a close button.
 */
#include "home/MypageBattleIncentivePopup.h"

#include "core/DefineLib.h"
#include "engine/Fill.h"

MypageBattleIncentivePopup::MypageBattleIncentivePopup(const _UserBattleIncentive& reward)
    : Popup(PopupLib::makeCheckFrame())
{
    Label* thanks = addLine(fill("%s等好友(們)\n送來了擔任幫手的謝禮。", reward.name), 12, Black, 0);
    Label* earned = addLine(
        fill("擔任幫手次數 %d 次\n已獲得 %d %s ", reward.cnt, reward.sp, define().DEF_NAME_POINT_GLORY), 12,
        Black, 0);
    // The first text rises by its own height. The second is then measured from it: at height 30 it
    // lies 45 lower.
    thanks->setPosition(thanks->position() + Point{0, thanks->height()});
    earned->setPosition(thanks->position() - Point{0, 1.5f * earned->height()});
    addButtons({makeCancelButton("Popup/Button/Close.png")}, 2);
}
