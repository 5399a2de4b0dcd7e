/*
 * Leads to the helper choice when act is at most act_max, equal included, and otherwise shows a
 * pop-up over the list.
 */
#include "ui/StageEntry.h"

#include "core/UserLib.h"
#include "ui/popups/Popup.h"

void enterStage(Layer& list, int act, const QuestChoice& choice)
{
    if (UserLib::readStatusData().act_max >= act)
        Director::get().replace(routes().helperChoice(choice));
    else
        showPopup(list, {.lines = {{"行動值上限不足。", 14}}});
}
