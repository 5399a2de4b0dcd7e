/*
 * Draws the bars, signs and scenery of a battle and keeps its clock. The battle says what it
 * awaits, begin() starts the fitting animation, and the callback of that animation gives the same
 * value back through battle().ended(), so a forgotten callback would leave the battle waiting.
 * Stories, cutins and the rush open as scenes above this one. The time scale is shared with those
 * scenes through the Director, so it is set back before a story or a rush and when the show is
 * destroyed.
 */
#include "battle/BattleShow.h"

#include <cmath>

#include "battle/rush/BattleRushCutinLib.h"
#include "battle/rush/BattleRushFrameLib.h"
#include "battle/stage/BattleActCutin.h"
#include "battle/stage/BattleActCutinLib.h"
#include "battle/stage/BattleDirectionLib.h"
#include "battle/stage/BattleHeaderLib.h"
#include "battle/stage/BattleWaveLib.h"
#include "core/KeypadLayer.h"
#include "core/ObjCMyStd.h"
#include "core/Routes.h"
#include "core/ShareLib.h"
#include "core/Sound.h"
#include "core/StillScene.h"
#include "engine/data/Fill.h"
#include "engine/Random.h"
#include "ui/BattleBGLib.h"

namespace {

// Put back when the battle is left; while it is on the screen, touches come without delay.
constexpr int ClickDelay = 300;

// The stage needs this height while its constructor is being called, before there is a header to
// measure, so the picture is loaded for its size.
float barHeight()
{
    return Sprite::create("Battle/BG/Head.png")->height();
}

}  // namespace

BattleShow::BattleShow(const BattleData& data, const BattlePaths& paths)
    : BattleStage(data, Director::get().winSize().height - barHeight(), paths)
{
    Random::reseedFromClock();
    KeypadLayer::addCallbackFuncNull(this);
    // When it waits for a tap, that may also fall on a member.
    constexpr int BeforeAll = -1000;
    setTouchPriority(BeforeAll);
    // A flag left over from an earlier battle would otherwise revive this one without an offer.
    share().revivalFlg = false;
    m_ground = addChild(BattleBGLib::create(static_cast<uint8_t>(data.stage.bg_id)), Ground);
}

// Catches the ways out that haven't set the speed back themselves.
BattleShow::~BattleShow()
{
    Director::get().setTimeScale(UsualSpeed);
}

void BattleShow::onEnter()
{
    ObjCMyStd::setTouchDelay(0);
}

void BattleShow::onExit()
{
    ObjCMyStd::setTouchDelay(ClickDelay);
}

// Reads the field, so the battle has to be started before. Without a pause function the header
// stays disabled.
void BattleShow::addBars(std::function<void()> pause, std::function<void(bool isFast)> speed)
{
    const BattleData& data = field().data;
    const Point middle = contentSize().middle();
    // Asked before pause is moved into the header, after which it could no longer be relied on.
    // The answer is kept, because the header is switched off and on again around a rush.
    m_hasPause = pause != nullptr;
    m_header = addChild(BattleHeaderLib::create(field().treasures, std::move(pause), std::move(speed)), Bars);
    m_header->setPosition(middle.x, height() - m_header->height() / 2);
    m_header->setEnabled(m_hasPause);
    m_rushFrame =
        addChild(BattleRushFrameLib::create(data.rush.rush_chara, field().progress.rushGauge,
                                            define().DEF_BATTLE_RUSH_GAUGE_MAX, [this] { startRush(); }),
                 Bars);
    m_rushFrame->setPosition(middle.x, m_rushFrame->height() / 2);
    const float below = height() - m_header->height() - 1;
    // Waves count from 0 inside and from 1 on the screen: wave 0 of 3 is shown as 1 of 3.
    m_wave = addChild(BattleWaveLib::create(field().progress.wave + 1, data.stage.battle_cnt), Bars);
    m_wave->setPosition(2 + m_wave->width() / 2, below - m_wave->height() / 2);
    m_direction = addChild(BattleDirectionLib::create(), Signs);
    m_direction->setPosition(middle);
    m_rushCutin = addChild(BattleRushCutinLib::create(data.rush.rush_chara), Curtain);
    m_rushCutin->setPosition(middle);

    std::vector<std::string> cutins;
    for (const _BattleCharaData& member : data.members)
        for (std::string& picture : BattleActCutinLib::pictures(member, paths()))
            cutins.push_back(std::move(picture));
    m_cutins = PicturesAhead(cutins);
    // The choice of music is left to the derived class, which looks at the wave and the stage in
    // the field.
    playMusic();
}

const Node& BattleShow::waveSign() const
{
    return *m_wave;
}

void BattleShow::playMusic()
{
    Sound::playBGM(music(), true);
}

void BattleShow::takeSteps(float seconds)
{
    constexpr float StepsPerSecond = 60;
    const auto isFighting = [this] { return battle().step() == Battle::Step::Fight; };
    // In a fight time is counted in steps of a sixtieth of a second, and what is left over carries
    // into the next frame. Outside a fight a frame takes exactly one step, and the remainder
    // starts afresh.
    m_stepsLeft = isFighting() ? m_stepsLeft + seconds * StepsPerSecond : 1;
    // Rounding may borrow from the next frame: 0.025 seconds are 1.5 steps, so 2 are taken and
    // -0.5 is left. The same time again gives 1.5 - 0.5 = 1 step.
    const long steps = std::lround(m_stepsLeft);
    m_stepsLeft -= static_cast<float>(steps);
    // What ends the fight ends the frame.
    for (long i = 0; i < steps && (i == 0 || isFighting()); ++i) takeStep();
}

void BattleShow::showBars()
{
    const BattleProgress& progress = field().progress;
    // The sign is touched when the wave has changed, not in every frame.
    if (std::exchange(m_waveShown, progress.wave) != progress.wave) m_wave->update(progress.wave + 1);
    m_rushFrame->setSealed(field().isRushSealed());
    m_rushFrame->update(progress.rushGauge);
}

// The callback holds a plain pointer to this show and must not outlive it.
std::function<void()> BattleShow::whenEnded(Awaited what)
{
    return [this, what] { battle().ended(what); };
}

// Keeps the sign in m_sign until endSign() removes it, so there is room for one at a time.
void BattleShow::putSign(RefPtr<Node> sign)
{
    m_sign = addChild(std::move(sign), Signs);
    m_sign->setPosition(contentSize().middle());
}

void BattleShow::endSign(Awaited what)
{
    // The place is emptied and unused textures are dropped before the battle hears of the end, so
    // that a sign it asks for next finds the place free.
    std::exchange(m_sign, nullptr)->removeFromParent();
    Texture::dropUnused();
    battle().ended(what);
}

void BattleShow::showSign(const char* section, const char* sound, Awaited what)
{
    Sound::playEffect(sound);
    m_direction->start(section, whenEnded(what));
}

void BattleShow::begin(Awaited what)
{
    switch (what) {
        case Awaited::Arrival:
        case Awaited::Walk:
            return walk(what);
        case Awaited::BattleStart: {
            auto sign = BattleEffectLib::create(BattleEffectLib::Kind::BattleStart);
            putSign(sign);
            Sound::playEffect("SE/Battle/BattleStart.wav");
            return sign->start("battle_start", [this, what] { endSign(what); });
        }
        case Awaited::NextWave:
        case Awaited::Return:
            // Its numbers have to be replaced before the sign starts. A return into a battle shows
            // the same sign as a new wave.
            m_direction->replaceWave(field().progress.wave + 1, field().data.stage.battle_cnt);
            return showSign(BattleDirectionLib::NextBattle, "SE/Battle/NextWave.wav", what);
        case Awaited::BossStart:
            return showSign(BattleDirectionLib::BossStart, "SE/Battle/BossStart.wav", what);
        case Awaited::GameOver:
            return lose();
        case Awaited::RushEnd:
            return m_rushCutin->start(BattleRushCutinLib::RushEndClose, [this, what] {
                // openRush() has switched the header off, and backFromRush() leaves it so while
                // this sign is awaited.
                m_header->setEnabled(m_hasPause);
                battle().ended(what);
            });
        case Awaited::Tap:
            return setTouchEnabled(true);
        // Shown by those who fight, or by those who have more to show.
        default:
            return;
    }
}

// To the enemies: the ground passes by, and they come to meet the party.
void BattleShow::walk(Awaited what)
{
    if (what == Awaited::Walk) {
        // On a walk the next wave has to be placed before the run begins. On arrival this is
        // skipped, as the enemies have been placed already.
        placeEnemies(false);
        Sound::playEffect(fill("Voice/Battle/Next%d.wav", 1 + Random::below(3)));
        if (field().isLastWave()) {
            // Without boss music the current piece simply plays on, rather than starting from its
            // beginning.
            if (field().data.stage.boss_bgm) playMusic();
            m_direction->repeat(BattleDirectionLib::BossPrev);
        }
    }
    runIn(what == Awaited::Arrival);
    // Stops the repeating sign of the boss before the battle goes on. The same function serves
    // both ways below.
    const auto arrive = [this, what] {
        m_direction->stop();
        battle().ended(what);
    };
    // The moving ground reports the arrival itself. Without a ground a delay of RunTime takes its
    // place, so the battle isn't left waiting.
    if (m_ground) return m_ground->move(arrive);
    run(Actions::sequence({Actions::delay(RunTime), Actions::call([arrive](Node*) { arrive(); })}));
}

void BattleShow::lose()
{
    Director::get().setTimeScale(UsualSpeed);
    Sound::playBGM("Jingle/Battle/GameOver.m4a", false);
    m_gameOver = addChild(BattleEffectLib::create(battle().isTimeOver() ? BattleEffectLib::Kind::TimeOver
                                                                        : BattleEffectLib::Kind::GameOver),
                          Signs);
    m_gameOver->setPosition(contentSize().middle());
    // The battle hears of the end after the first run of the animation, while the sign goes on
    // repeating until endGameOver() removes it.
    m_gameOver->start("gameover", [this] {
        m_gameOver->repeat("gameover_repeat");
        battle().ended(Awaited::GameOver);
    });
}

// Must follow lose(), which creates the sign.
void BattleShow::endGameOver()
{
    m_gameOver->removeFromParent();
}

void BattleShow::tellStory(const std::string& script)
{
    Director::get().setTimeScale(UsualSpeed);
    Director::get().push(routes().story(*this, {.script = script}));
    // Takes its turn when this scene runs again, after the story has closed.
    once(&BattleShow::backFromStory);
}

// A story is ready to show many a speaker who then doesn't come.
void BattleShow::backFromStory()
{
    Texture::dropUndrawn();
}

void BattleShow::openCutin(int i)
{
    // Skills and members are lists in the same order, so one index serves for both.
    StillScene::push<BattleActCutin>(*this, field().data.members[i], field().data.actSkills[i], paths());
}

void BattleShow::openRush()
{
    Director::get().setTimeScale(UsualSpeed);
    m_header->setEnabled(false);
    m_rushFrame->setVisible(false);
    // Without a rush screen nothing is pushed and nothing is covered in white, yet backFromRush()
    // below still runs and the battle still learns that the rush has ended.
    if (RefPtr<Layer> rush = makeRush()) {
        Director::get().push(StillScene::over(*this, std::move(rush)));
        // White, as the rush ends.
        m_rushCutin->cover(BattleRushCutinLib::RushWhite);
    }
    once(&BattleShow::backFromRush);
}

void BattleShow::backFromRush()
{
    m_rushFrame->setVisible(true);
    m_rushFrame->changeChara(field().data.rush.rush_chara);
    playMusic();
    battle().rushHasEnded();
    // Asked after rushHasEnded(), which may make the battle await RushEnd. In that case the header
    // stays off until the closing sign has finished and its callback switches it on.
    m_header->setEnabled(m_hasPause && battle().awaited() != Awaited::RushEnd);
}
