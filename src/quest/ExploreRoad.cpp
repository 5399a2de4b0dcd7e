/*
 * Shows the expedition parties as small figures on a road, the first nearest and the others
 * smaller and further up. show takes the parties and draws them; after that a check each second
 * compares their states with those last drawn and draws anew when one has changed. Parties that
 * are away run across the road again and again, those that are back celebrate, and the rest stand
 * waiting.
 */
#include "quest/ExploreRoad.h"

#include <algorithm>
#include <utility>

#include "engine/Director.h"
#include "engine/nodes/Action.h"
#include "engine/nodes/Sprite.h"
#include "records/chara/PartyLib.h"
#include "ui/animations/CharaAnimLib.h"
#include "ui/Place.h"

namespace {

constexpr float LeastHeight = 70;
// In the picture, from its top.
constexpr float Horizon = 318;

// How much of the road's height is sky: what stands at the horizon is seen whole.
float skyOf(float height)
{
    // Up to a height of 150 the sky is 60; above that it is 0.4 of the height, so 80 for a height
    // of 200.
    return std::max(60.0f, 0.4f * height);
}

}  // namespace

RefPtr<ExploreRoad> ExploreRoad::create(float height)
{
    // The caller has to expect null: on less than this height there is no road.
    return height < LeastHeight ? nullptr : make<ExploreRoad>(height);
}

ExploreRoad::ExploreRoad(float height)
{
    const float width = Director::get().winSize().width;
    setContentSize({width, height});
    // The cut starts as far above the horizon as the sky is high. For a height of 200 it runs from
    // 238 to 438 in the picture, which puts the horizon at 318 exactly 80 below the top.
    placeCorner(*this, Sprite::create("Quest/BG/Normal.png", {0, Horizon - skyOf(height), width, height}),
                {0, 0});
    placeMiddle(*this, Sprite::create("Weapon/Connection.png"), {width / 2, height})->setZ(1);
    every(&ExploreRoad::watch, 1);
}

void ExploreRoad::show(std::vector<_ExplorePartyData> parties)
{
    m_parties = std::move(parties);
    drawParties();
}

std::vector<ExploreCard::State> ExploreRoad::states() const
{
    std::vector<ExploreCard::State> states;
    for (const auto& party : m_parties) states.push_back(ExploreCard::stateOf(party));
    return states;
}

void ExploreRoad::watch()
{
    // Drawing without a change would start every figure's movement over each second.
    if (states() != m_shown) drawParties();
}

// The first stands in front.
void ExploreRoad::drawParties()
{
    constexpr float Ground = 6, Step = 0.33f, Scale = 0.75f, Smaller = 0.75f, RoomForOne = 190;
    m_shown = states();
    removeChild(std::exchange(m_people, addChild(Node::create())));
    // A road lower than 142.5 shrinks the figures below 0.75; at a height of 95 they start at 0.5.
    float ground = Ground, scale = std::min(Scale, height() / RoomForOne);
    for (const auto& party : m_parties) {
        addParty(party, ground, scale);
        // With a height of 200, 120 of it is ground, so the parties stand at 6, 45.6, 85.2 and so
        // on, with scales of 0.75, 0.5625 and about 0.42.
        ground += Step * (height() - skyOf(height()));
        scale *= Smaller;
    }
}

void ExploreRoad::addParty(const _ExplorePartyData& party, float ground, float scale)
{
    constexpr float PassingSeconds = 7, Pause = 1;
    const ExploreCard::State state = ExploreCard::stateOf(party);
    const auto members = PartyLib::readPartyCharaData(party);
    const float step = width() / static_cast<float>(members.size());
    float x = step / 2;
    for (const auto& [chara, weapon] : members) {
        // x moves on before empty places are skipped, so the others keep their distance. With no
        // members at all, the division above has no effect, as the loop does not run.
        const Point place{std::exchange(x, x + step), ground};
        if (!chara.chara_id) continue;
        auto figure =
            CharaAnimLib::create(chara.motion_id, chara.chara_id, weapon.weapon_id, 0, 0, nullptr, scale);
        figure->setAnchor(0.5f, 0);
        figure->setPosition(place);
        if (state == ExploreCard::State::Away) {
            // All the way to where the last of them is out of sight.
            const Point start = place - Point{width() + step, 0};
            figure->setPosition(start);
            figure->run(Actions::forever(Actions::sequence(
                {Actions::place(start), Actions::moveBy(PassingSeconds, {2 * (width() + step), 0}),
                 Actions::delay(Pause)})));
            figure->playSection(CharaAnimLib::Run, true);
        } else {
            figure->playSection(
                state == ExploreCard::State::Back ? CharaAnimLib::WinRepeat : CharaAnimLib::Wait, true);
        }
        // The lower a party stands, the nearer it is, so it must cover those behind: ground 6
        // gives a Z of -6, which lies above the -45 from ground 45.6.
        m_people->addChild(std::move(figure), -static_cast<int>(ground));
    }
}
