/*
 * Sends one to three bears across the enemies with each tap while a looping wind plays. tapInit
 * starts the wind, onExit and onEnter stop and restart it, and finish ends it. The damage is
 * worked out once in the constructor, and a tap strikes once however many bears fly.
 */
#include "battle/rush/BattleRushZividuz.h"

#include <utility>

#include "core/Sound.h"
#include "engine/data/Fill.h"
#include "engine/Random.h"

namespace {

constexpr float FlightTime = 0.25f, Apart = 0.05f;

int playWind()
{
    return Sound::playEffect("SE/Battle/Rush/RushTornadoLoop.wav", true);
}

}  // namespace

BattleRushZividuz::BattleRushZividuz(const Loan& loan, BattleBGLib& ground)
    : BattleRushBaseLib(loan, ground, BattleEffectLib::Kind::RushZividuz),
      m_damage(BattleLib::getRushDamageOneZividuz(loan.members))
{
    standLeft(10, height() / 2);
    // The line follows from where she stands, so standLeft has to come first.
    placeEnemies(body().position().y + 18, Blow{BattleEffectLib::Kind::Mace});
}

void BattleRushZividuz::ready(Done done)
{
    Sound::playEffect("SE/Battle/Rush/RushTornadoStart.wav");
    act("standby", "tornado_repeat", std::move(done));
    showEnemies();
}

void BattleRushZividuz::tapInit()
{
    m_wind = playWind();
}

// A pause silences the wind, and who gives up has left it.
void BattleRushZividuz::onEnter()
{
    // onExit leaves m_wind as it is, so anything but 0 means that the wind was blowing. Before
    // tapInit it is 0 and nothing plays.
    if (m_wind) m_wind = playWind();
}

void BattleRushZividuz::onExit()
{
    Sound::stopEffect(m_wind);
}

// Up to three at once, at heights of their own. The first one strikes.
void BattleRushZividuz::tapProc(int)
{
    constexpr struct {
        int heights;
        float lowest;
    } Bears[] = {{2, 0.3f}, {2, 0.6f}, {3, 0.4f}};
    const int last = Random::below(3);
    for (int i = 0; i <= last; ++i)
        addBear(i,
                {enemyX() - enemyHalf(),
                 height() * (Bears[i].lowest + 0.1f * static_cast<float>(Random::below(Bears[i].heights)))});
    // The first bear waits 0.05 and flies 0.25, so the blow falls at 0.3. The others arrive at
    // 0.35 and 0.4 and bring no blow of their own.
    const float arrival = Apart + FlightTime;
    playLater("SE/Battle/Rush/RushBear.wav", arrival);
    strike(arrival, m_damage);
}

void BattleRushZividuz::addBear(int number, Point target)
{
    // Filled in two steps: the kind of bear now, while the %d added behind it stays open for
    // picture 1 on the way and picture 2 after the hit.
    const std::string picture = fill("Battle/Rush/Bear%d_", 1 + Random::below(2)) + "%d.png";
    auto bear = Sprite::create(fill(picture, 1));
    bear->setScale(1.25f);
    const float size = bear->width() * 1.25f;
    auto there = Random::below(5) ? Actions::moveTo(FlightTime, target)
                                  : Actions::jumpTo(FlightTime, target, Random::below(2) ? -10 : -20, 1);
    const float hop = 50 + 10 * static_cast<float>(Random::below(5));
    // In a window 640 wide, a bear of size 100 aimed at 400 starts at -100, and then leaves by 640
    // - 400 + 100 = 340 to end at 740, out of sight.
    fly(std::move(bear), {-size, target.y},
        {Actions::delay(Apart * static_cast<float>(number + 1)), std::move(there),
         Actions::call([picture](Node* node) { static_cast<Sprite*>(node)->setTexture(fill(picture, 2)); }),
         Actions::together({Actions::jumpBy(FlightTime, {width() - target.x + size, 0}, hop, 1),
                            Actions::rotateBy(FlightTime, 720), Actions::fadeOut(FlightTime)})});
}

void BattleRushZividuz::finish(int, Done done)
{
    // Set to 0, so that entering again after this does not bring the wind back.
    Sound::stopEffect(std::exchange(m_wind, 0));
    Sound::playEffect("SE/Battle/Rush/RushTornadoEnd.wav");
    once(&BattleRushZividuz::writhe, 0.3f);
    act("finish", "last", [this, done = std::move(done)] {
        calm();
        done();
    });
}

void BattleRushZividuz::leave(int taps, _BattleRushDetail::After& after) const
{
    if (taps == 0) return;
    after.effects = after.AttackUp;
    after.attackUp = define().DEF_BATTLE_RUSH_SKILL_AT_UP;
}
