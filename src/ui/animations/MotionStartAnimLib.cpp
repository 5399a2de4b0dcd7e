/*
 * Plays the start banner while the party runs across it, and reports when the banner's "start"
 * section ends. The constructor prepares the banner and hidden runners, start() sets them all
 * moving, and animationEnded() stops them and calls the callback. The runners are children of the
 * banner, so m_runners only points to them. depart() does the whole sequence over an existing
 * layer.
 */
#include "ui/animations/MotionStartAnimLib.h"

#include "core/Sound.h"
#include "engine/data/Fill.h"
#include "engine/nodes/Action.h"
#include "ui/animations/CharaAnimLib.h"
#include "ui/animations/MotionAnim.h"
#include "ui/Place.h"

namespace {

// Indexed by Kind, so the order must follow that enum.
constexpr const char* Words[] = {"Explore", "Subdue", "Assist"};
constexpr float RunSeconds = 2.5f;

}  // namespace

MotionStartAnimLib::MotionStartAnimLib(Kind kind, const std::vector<_DetailData>& party,
                                       std::function<void()> ended)
    : m_ended(std::move(ended))
{
    m_banner = addChild(MotionLib::makeAnim("All/Motion/Start/RaidStart.sam", 1, this));
    m_banner->replacePicture("RaidStart_177x95.png",
                             fill("All/Motion/Start/LeftStr/%s.png", Words[static_cast<size_t>(kind)]));
    setContentSize(m_banner->contentSize());
    setAnchor(0.5f, 0.5f);
    m_banner->setPosition(contentSize().middle());
    for (const auto& [chara, weapon] : party) {
        if (chara.chara_id == 0) continue;
        m_runners.push_back(m_banner->addChild(
            CharaAnimLib::create(chara.motion_id, chara.chara_id, weapon.weapon_id, 0, 0)));
        m_runners.back()->setVisible(false);
    }
}

void MotionStartAnimLib::depart(Layer& asking, Kind kind, const std::vector<_DetailData>& party,
                                std::function<void()> ended)
{
    if (!party.empty()) Sound::playEffect(CharaLib::getVoiceFullPath(party.front().chara.voice_id, "go"));
    placeMiddle(asking, create(kind, party, bind(&asking, std::move(ended))), asking.contentSize().middle())
        ->start();
}

// They run in a file, from beyond the left edge to beyond the right one.
void MotionStartAnimLib::start()
{
    m_banner->play("start");
    const auto count = static_cast<float>(m_runners.size());
    float place = 0;
    for (CharaAnimLib* runner : m_runners) {
        // With runners 100 wide the stride is 150, and three of them start at -200, -350 and -500.
        // On a banner 640 wide they end at 1390, 1240 and 1090. Each covers 1590 in the same time,
        // so runners of equal width keep their distance.
        const float stride = runner->width() * 1.5f;
        runner->setVisible(true);
        runner->playSection(CharaAnimLib::Run, true);
        runner->setAnchor(0, 0);
        runner->setPosition(-2 * runner->width() - place * stride, 0);
        runner->run(
            Actions::moveTo(RunSeconds, {width() + (count - place) * stride + 3 * runner->width(), 0}));
        ++place;
    }
}

void MotionStartAnimLib::stop()
{
    m_banner->pause();
    for (CharaAnimLib* runner : m_runners) runner->pause();
}

void MotionStartAnimLib::animationEnded(int, const std::string& section)
{
    // The runners' sections are not heard here: they were created without a listener.
    if (section != "start") return;
    // Everything is halted before the callback, which may be empty.
    stop();
    if (m_ended) m_ended();
}
