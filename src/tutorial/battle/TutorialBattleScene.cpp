/*
 * Plays a fixed battle and breaks it with lessons. On each frame update reads gestures, steps the
 * battle, redraws, and then asks whether a lesson is being taught: if so, teach sets up the guide
 * once and the party is held still; if not, rest undoes that. While m_isWaiting is true, touches
 * reach nobody until the guide's text is read, and then only the member being taught.
 */
#include "tutorial/battle/TutorialBattleScene.h"

#include "battle/rush/BattleRushFrameLib.h"
#include "core/Routes.h"
#include "core/Sound.h"
#include "engine/data/Fill.h"
#include "engine/Director.h"
#include "tutorial/battle/TutorialBattleLib.h"
#include "tutorial/battle/TutorialBattleRushCutin.h"
#include "tutorial/Guide.h"
#include "tutorial/TutorialInterChangeDownload.h"
#include "tutorial/TutorialLib.h"
#include "ui/WaitSceneChange.h"

using enum BattleLessons::Lesson;

TutorialBattleScene::TutorialBattleScene() : TutorialBattleScene(TutorialBattleLib::readData()) {}

TutorialBattleScene::TutorialBattleScene(BattleData data) : BattleShow(data, TutorialBattleLib::Paths)
{
    // The base is built from data first; after this move it must not be read again.
    startBattle(std::move(data));
    // Takes the battle that startBattle works on, and has to exist before update or
    // showsReadySkill asks it.
    m_lessons.emplace(battle());
    addBars();
    m_guide = addChild(make<Guide>("Battle"), Guide::Z);
    placeParty(false);
    placeEnemies(false);
    listenTo([](int) { return true; });
    showBars();
    everyFrame(&TutorialBattleScene::update, TutorialLib::_SCHEDULE_DELAY);
}

std::string TutorialBattleScene::music() const
{
    const _BattleStageData& stage = field().data.stage;
    return fill("BGM/Battle/Boss%d.m4a", field().isLastWave() ? stage.boss_bgm : stage.normal_bgm);
}

void TutorialBattleScene::update(float seconds)
{
    readGestures();
    takeSteps(seconds);
    refresh();
    showBars();
    if (!m_lessons->isTeaching()) return rest();
    // The exchange gives the lesson told before, so teach runs only on a change: None to
    // StepForward calls it, StepForward again on the next frame does not.
    if (std::exchange(m_told, m_lessons->lesson()) != m_lessons->lesson()) teach();
    // Who waits for the player stands still.
    for (int i = 0; i < field().partySize(); ++i) member(i).pauseChara();
}

void TutorialBattleScene::rest()
{
    // Called on every frame without a lesson, but does its work only on the first one after a
    // lesson.
    if (!std::exchange(m_isWaiting, false)) return;
    m_guide->rest();
    listenTo([](int) { return true; });
    for (int i = 0; i < field().partySize(); ++i) member(i).resumeChara();
}

void TutorialBattleScene::teach()
{
    const auto lesson = m_lessons->lesson();
    Guide::Lesson told{.phase = static_cast<int>(lesson)};
    // Stays -1 for lessons without a pupil; since no member has that index, nobody hears touches
    // after the text.
    int pupil = -1;
    switch (lesson) {
        case StepForward:
            pupil = BattleLessons::Fourth;
            told.hand = {{20, 14}, "flick", {110, 0}};
            break;
        case StepBack:
            pupil = BattleLessons::Fifth;
            told.hand = {{84, 8}, "flick", {-100, 0}};
            break;
        case Skill:
            pupil = BattleLessons::Fourth;
            told.hand = {{84, 8}, "tap_double"};
            break;
        case Rest:
        case ReadySkills:
            told.hand = {{}, "tap_single"};
            told.tapped = [this] { m_lessons->tap(); };
            break;
        case Rush:
            told.lit = &rushFrame();
            break;
        case Farewell:
        case None:
            break;
    }
    if (pupil >= 0) told.lit = &member(pupil);
    told.read = [this, pupil] {
        m_lessons->ask();
        listenTo([pupil](int i) { return i == pupil; });
        if (m_lessons->lesson() == Farewell) leave();
    };
    m_isWaiting = true;
    // A finger that is down already has nothing to say.
    listenTo([](int) { return false; });
    m_guide->teach(std::move(told));
}

void TutorialBattleScene::listenTo(const std::function<bool(int member)>& hears)
{
    for (int i = 0; i < field().partySize(); ++i) member(i).setTouchEnabled(hears(i));
}

bool TutorialBattleScene::showsReadySkill(int i) const
{
    // In ReadySkills every member shows it, in Skill only Fourth, and only while that lesson is
    // being taught.
    const auto lesson = m_lessons->lesson();
    return lesson == ReadySkills ||
           (lesson == Skill && m_lessons->isTeaching() && i == BattleLessons::Fourth);
}

// What opens over the battle shows it as it is without the guide.
void TutorialBattleScene::openCutin(int member)
{
    rest();
    BattleShow::openCutin(member);
}

void TutorialBattleScene::openRush()
{
    rest();
    BattleShow::openRush();
}

RefPtr<Layer> TutorialBattleScene::makeRush()
{
    return make<TutorialBattleRushCutin>(battle().field());
}

void TutorialBattleScene::leave()
{
    Director::get().fadeTo(
        Scene::with(make<TutorialInterChangeDownload>(TutorialInterChangeDownload::Over::Battle)),
        TutorialLib::_FADE_TIME);
}

// All have fallen. The next start from the title leads here again.
void TutorialBattleScene::touchEnded(const Touch&)
{
    // Off first, so that a second touch cannot ask for the scene change again.
    setTouchEnabled(false);
    Sound::playEffect("SE/Title/StartSelect.wav");
    WaitSceneChange::change(*this, routes().title());
}
