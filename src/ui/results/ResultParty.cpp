/*
 * Sets up a row of walking figures, each with a hidden sign for a gained level. levelUp makes one
 * figure jump and starts its sign; when the opening section ends, animationEnded plays the jingle
 * and lets the sign loop. A walker jumps only once, so levelUp has to come before jump() for those
 * who gained a level, or their sign never shows.
 */
#include "ui/results/ResultParty.h"

#include <algorithm>

#include "core/Sound.h"
#include "engine/Director.h"
#include "ui/animations/CharaAnimLib.h"
#include "ui/animations/MotionAnim.h"
#include "ui/Place.h"

namespace {

constexpr const char *Start = "start", *Repeat = "repeat";

}  // namespace

ResultParty::ResultParty(const std::vector<Member>& members, const std::string& jingle) : m_jingle(jingle)
{
    constexpr float Gap = 8, Scale = 0.5f, Y = 10;
    float x = 0;
    for (const Member& member : members) {
        // The index goes to the sign as its id, by which animationEnded finds the walker again.
        const int id = static_cast<int>(m_walkers.size());
        auto figure = CharaAnimLib::create(static_cast<uint8_t>(member.motion_id), member.chara_id,
                                           member.weapon_id, member.effect, 0, nullptr, Scale);
        const float step = figure->width() + Gap;
        // Centres the row by the first figure's width: with 3 members, a step of 60 and a screen
        // of 320, they stand at 100, 160 and 220.
        if (id == 0)
            x = Director::get().winSize().width / 2 - step * static_cast<float>(members.size() - 1) / 2;
        const Point place{x, Y + figure->height() / 2};
        x += step;
        auto sign = MotionLib::makeAnim(MotionLib::Motion::CharaLvUp, id, this);
        sign->setVisible(false);
        m_walkers.push_back({placeMiddle(*this, std::move(figure), place), nullptr});
        m_walkers.back().sign = placeMiddle(*this, std::move(sign), place + Point{0, 50});
        m_walkers.back().sign->setZ(1);
        m_walkers.back().figure->playSection(CharaAnimLib::Walk, true);
    }
}

Node* ResultParty::placePage(Node& screen, RefPtr<Node> page, float raised)
{
    // A title may stand out above the page.
    constexpr float Below = SignY + 13, Above = 28;
    // On a screen of 480, 320 are free between 132 and 28. A page of 400 shrinks to 0.8, and its
    // middle rises to 292 even if raised asks for 272.
    const float scale = std::min(1.0f, (screen.height() - Below - Above) / page->height());
    const float middle = std::max(screen.height() / 2 + raised, Below + page->height() * scale / 2);
    // The page may grow by itself.
    auto place = Node::create();
    place->setScale(scale);
    placeMiddle(*place, std::move(page), {});
    return placeMiddle(screen, std::move(place), {screen.width() / 2, middle});
}

bool ResultParty::jump(Walker& walker)
{
    // The exchange marks the walker and tells whether it was marked before.
    if (std::exchange(walker.hasJumped, true)) return false;
    walker.figure->playSection(CharaAnimLib::Jump, true);
    return true;
}

void ResultParty::levelUp(size_t member)
{
    Walker& walker = m_walkers[member];
    if (!jump(walker)) return;
    walker.sign->setVisible(true);
    walker.sign->play(Start);
}

void ResultParty::jump()
{
    for (Walker& walker : m_walkers) jump(walker);
}

void ResultParty::animationEnded(int id, const std::string& section)
{
    // Other sections end without effect, so the jingle sounds once for each sign.
    if (section != Start) return;
    if (!m_jingle.empty()) Sound::playEffect(m_jingle);
    m_walkers[static_cast<size_t>(id)].sign->play(Repeat, true);
}
