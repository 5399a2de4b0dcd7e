/*
 * Plays one story over the castle background and the main music, then leaves by the number of the
 * step. The constructor queues a wait, tell() and goOn() in that order. While the story runs,
 * hear() may note an answer in m_answer, and goOn() sends it to the server after the second step.
 */
#include "tutorial/TutorialAdvScene.h"

#include "core/DefineLib.h"
#include "core/KeypadLayer.h"
#include "core/Routes.h"
#include "core/StillScene.h"
#include "tutorial/TutorialInterChangeDownload.h"
#include "tutorial/TutorialLib.h"
#include "tutorial/TutorialRequests.h"
#include "ui/BattleBGLib.h"
#include "ui/MainMusic.h"
#include "ui/WaitFadeSceneChange.h"

namespace {

enum Step { Choice = 2, Welcome = 3, WayToTheDraw = 4 };
// Of the choice's story.
constexpr size_t FirstAnswer = 38, LastAnswer = 53;

}  // namespace

TutorialAdvScene::TutorialAdvScene(int step) : m_step(step)
{
    KeypadLayer::addCallbackFuncNull(this);
    addChild(BattleBGLib::create(static_cast<uint8_t>(define().DEF_IMG_BG_ID_CASTLE)));
    playMainMusic();
    run(Actions::sequence({Actions::delay(TutorialLib::_SCHEDULE_DELAY),
                           StillScene::step(bind(this, &TutorialAdvScene::tell)),
                           Actions::call(bind(this, &TutorialAdvScene::goOn))}));
}

void TutorialAdvScene::tell()
{
    // Scripts are numbered one above the steps, because script 1 is told by the battle itself:
    // step 2 reads story 3.
    const bool isChoice = m_step == Choice;
    Director::get().push(routes().story(*this, {.script = TutorialLib::readAdvData(m_step + 1),
                                                .isDark = isChoice,
                                                .canSkip = !isChoice,
                                                .shown = bind(this, &TutorialAdvScene::hear)}));
}

// The first answer counts.
void TutorialAdvScene::hear(size_t shot)
{
    // With 40 noted, a later 45 changes nothing. 0 can mean that there is no answer yet, since it
    // lies outside the range.
    if (m_answer == 0 && shot >= FirstAnswer && shot <= LastAnswer) m_answer = shot;
}

void TutorialAdvScene::goOn()
{
    using enum TutorialInterChangeDownload::Over;
    constexpr float Fade = TutorialLib::_FADE_TIME;
    // Step 2 reaches story 3 only by way of its request; steps 1 and 3 fall through to the story
    // after them.
    if (m_step == Choice) return sendCompanion(*this, m_answer);
    if (m_step == WayToTheDraw)
        return Director::get().fadeTo(Scene::with(make<TutorialInterChangeDownload>(Stories)), Fade);
    if (m_step > WayToTheDraw) return endTutorial(*this);
    WaitFadeSceneChange::change(*this, routes().tutorialStory(m_step + 1), Fade,
                                TutorialLib::_SCHEDULE_DELAY);
}
