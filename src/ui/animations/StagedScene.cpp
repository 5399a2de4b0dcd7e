/*
 * Runs a list of stages, each of which starts one section on all films at once. goTo() enters a
 * stage, and goOn() is reached by the end of the first film's section, by the next frame or by a
 * tap, depending on how the stage lasts. Going past the last stage calls played(). The character
 * follows its own cycle in moveChara(), apart from the stages except where a stage calls act().
 */
#include "ui/animations/StagedScene.h"

#include "core/KeypadLayer.h"
#include "core/Sound.h"
#include "engine/Director.h"
#include "ui/animations/MotionAnim.h"
#include "ui/Place.h"
#include "ui/TapSign.h"

namespace {

constexpr float Delay = 0.25f;

}  // namespace

StagedScene::StagedScene() : m_sign(addTapSign(*this))
{
    KeypadLayer::addCallbackFuncNull(this);
    Sound::stopBGM();
}

void StagedScene::play(std::vector<Stage> stages)
{
    // Must be read before the list is replaced: an empty one is the only sign that nothing was
    // played yet.
    const bool isFirst = m_stages.empty();
    m_stages = std::move(stages);
    isFirst ? once(&StagedScene::begin, Delay) : goTo(0);
}

// A place past the end is allowed: stage() is then null, touches go off, the sign is hidden and
// played() takes over.
void StagedScene::goTo(size_t place)
{
    m_place = place;
    const bool isLate = stage() && stage()->tapsAfter > 0;
    setTouchEnabled(stage() && !isLate);
    m_sign->setVisible(stage() && !isLate && stage()->lasts == Lasts::UntilTap);
    if (!stage()) return played();
    if (isLate) once(&StagedScene::awaitTap, stage()->tapsAfter);
    // Only a stage that waits for a tap loops; a looped section is left by touchEnded().
    for (Animation* film : m_films) film->play(stage()->section, stage()->lasts == Lasts::UntilTap);
    if (stage()->lasts == Lasts::Frame) once(&StagedScene::goOn);
    if (stage()->begins) stage()->begins();
}

void StagedScene::awaitTap()
{
    setTouchEnabled(true);
    m_sign->setVisible(true);
}

void StagedScene::touchEnded(const Touch&)
{
    if (stage()->lasts == Lasts::UntilTap) {
        if (m_place + 1 == m_stages.size()) Sound::playEffect("SE/All/ContentSelect.wav");
        return goOn();
    }
    // Looks for the next goal only among later stages, and those skipped never run their begins.
    // In a show with stages start, success (goal) and success_repeat, a tap during start leads to
    // success. Without a goal ahead the tap does nothing.
    for (size_t place = m_place + 1; place < m_stages.size(); ++place) {
        if (!m_stages[place].isGoal) continue;
        goTo(place);
        // Whoever was in a hurry sees what they have come to.
        if (stage()->lasts == Lasts::Section) setTouchEnabled(false);
        return;
    }
}

void StagedScene::animationEnded(int id, const std::string& section)
{
    if (id == CharaId) return moveChara(section);
    // The name is compared so that the end of a section already left does not push the new stage
    // on.
    if (id == FilmId && stage() && stage()->lasts == Lasts::Section && stage()->section == section) goOn();
}

Animation* StagedScene::addFilm(const std::string& path)
{
    // Only the first film reports to the scene. If others did too, a stage could be ended more
    // than once.
    const bool givesTime = m_films.empty();
    auto film = MotionLib::makeAnim(path, givesTime ? FilmId : 0, givesTime ? this : nullptr);
    return m_films.emplace_back(placeMiddle(*this, std::move(film), contentSize().middle()));
}

CharaAnimLib* StagedScene::addChara(const _CharaData& chara, Point fromMiddle, float scale)
{
    m_chara = placeMiddle(*this,
                          CharaAnimLib::create(chara.motion_id, chara.chara_id, CharaAnimLib::NoWeapon, 0,
                                               CharaId, this, scale),
                          contentSize().middle() + fromMiddle);
    m_chara->setVisible(false);
    return m_chara;
}

// Needs addChara() first. The gesture is kept as a bare pointer, so its text must outlive the
// show, as a literal does.
void StagedScene::act(const char* section, const char* gesture)
{
    m_gesture = gesture;
    m_chara->setVisible(true);
    m_chara->playSection(section, section == std::string_view(CharaAnimLib::Charge));
}

void StagedScene::moveChara(const std::string& ended)
{
    if (ended == CharaAnimLib::Charge || ended == CharaAnimLib::FailedRepeat) return;
    if (ended == CharaAnimLib::Failed) return m_chara->playSection(CharaAnimLib::FailedRepeat);
    // Counts how often Stand has ended in a row. With a gesture the cycle is Stand, Stand,
    // gesture, and the gesture's end sets the count back to 0. Without one, Stand simply repeats.
    m_stood = ended == CharaAnimLib::Stand ? m_stood + 1 : 0;
    m_chara->playSection(m_gesture && m_stood >= 2 ? m_gesture : CharaAnimLib::Stand);
}

MenuItem* StagedScene::showResult(PopupLib::Frame frame, const std::vector<Block>& lines,
                                  std::function<void()> closed, const char* button)
{
    using PopupLib::Edge;
    auto body = PopupLib::makeCheckFrame(frame);
    auto close = MenuItem::create(button, bind(this, std::move(closed)));
    // The lines begin above the button's height plus the edge, so the two do not overlap.
    const float bottom = Edge + close->height();
    MenuItem* leading = placeButton(*body, std::move(close), {body->width() / 2, Edge + (bottom - Edge) / 2});
    PopupLib::addLines(*body, makeColumn(lines, 8), bottom);
    placeMiddle(*this, std::move(body), contentSize().middle());
    return leading;
}

void StagedScene::leaveTo(RefPtr<Scene> next)
{
    Sound::playEffect("SE/All/ContentSelect.wav");
    Sound::playBGM("BGM/All/Main.m4a", true);
    Director::get().replace(std::move(next));
}
