/*
 * Reports one finished part of the tutorial and then opens what follows it: a story after the
 * battle, the draw after the stories, the home screen after the draw.
 */
#include "tutorial/TutorialInterChangeDownload.h"

#include "core/DefineLib.h"
#include "core/Routes.h"
#include "engine/Director.h"
#include "tutorial/TutorialLib.h"
#include "ui/WaitSceneChange.h"

TutorialInterChangeDownload::TutorialInterChangeDownload(Over over)
    : RequestScene({.isVeiled = false, .delay = TutorialLib::_SCHEDULE_DELAY}), m_over(over)
{
}

Request TutorialInterChangeDownload::request()
{
    const _Define& d = define();
    // TutorialDownload::done() picks the screen for an interrupted player by the same constants,
    // so the two must agree. Gacha is whatever remains here and in done(): a new Over needs a case
    // in both.
    const int16_t progress = m_over == Over::Battle    ? d.DEF_TUTORIAL_PROG_BATTLE_END
                             : m_over == Over::Stories ? d.DEF_TUTORIAL_PROG_ADV_END
                                                       : d.DEF_TUTORIAL_PROG_GACHA_END;
    return {.path = "tutorial/inter_change_download.php",
            .keys = {{"tuto_prog", static_cast<int8_t>(progress)}},
            .parts = {"user_status"},
            .checksLogin = false};
}

void TutorialInterChangeDownload::done()
{
    if (m_over == Over::Battle)
        Director::get().fadeTo(routes().tutorialStory(1), TutorialLib::_FADE_TIME);
    else
        WaitSceneChange::change(
            *this, m_over == Over::Stories ? routes().tutorialGacha() : routes().tutorialMypage());
}
