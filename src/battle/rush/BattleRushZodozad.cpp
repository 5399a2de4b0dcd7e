/*
 * Drops a doll for each tap and then heals or attacks, as chance decided in the constructor;
 * finish and leave read the same choice. An attack slides in the enemies, spreads the damage over
 * eight blows and holds a pose until the fight is no longer busy. Both ways meet in wake, which
 * calls done.
 */
#include "battle/rush/BattleRushZodozad.h"

#include "core/Sound.h"
#include "engine/data/Fill.h"
#include "engine/Random.h"
#include "ui/BattleBGLib.h"

namespace {

constexpr float SlideTime = 0.3f, BetweenBlows = 0.1f, LastBlow = 0.25f;

}  // namespace

BattleRushZodozad::BattleRushZodozad(const Loan& loan, BattleBGLib& ground)
    : BattleRushBaseLib(loan, ground, BattleEffectLib::Kind::RushZodozad),
      m_heals(Random::below(2)),
      m_goal(BattleLib::getTapGoal())
{
    body().setPosition(width() * 0.57f, height() / 2);
    if (!m_heals) placeEnemies(body().position().y + 18, std::nullopt, width() / 2);
}

void BattleRushZodozad::ready(Done done)
{
    act("standby", "sleep_repeat", std::move(done));
}

void BattleRushZodozad::tapProc(int taps)
{
    constexpr const char* Dolls[] = {"Zodozad", "Zuzivave", "Zarur", "Zudeve", "Zividuz"};
    constexpr float FallTime = 0.5f, FadeTime = 0.1f;
    Sound::playEffect("SE/Battle/Rush/RushDollFall.wav");
    auto doll = Sprite::create(fill("All/Npc/%sDoll.png", Dolls[taps % 5]));
    doll->setScale(1.5f);
    const float x = width() * 0.1f * static_cast<float>(2 + Random::below(7));
    const float y = height() * (0.5f - 0.05f * static_cast<float>(Random::below(4)));
    const Point from{x, height() + doll->height()};
    fly(std::move(doll), from,
        {Actions::easeInOut(Actions::moveTo(FallTime, {x, y}), 2), Actions::fadeOut(FadeTime)}, 6);
    // Keeps the fight busy for the 0.6 that the doll needs to fall and fade.
    later(FallTime + FadeTime);
}

void BattleRushZodozad::finish(int, Done done)
{
    if (!m_heals) return attack(done);
    Sound::playEffect("SE/Battle/Rush/RushMoonHeal.wav");
    act("refresh", "", [this, done = std::move(done)] { wake(done); });
}

void BattleRushZodozad::attack(const Done& done)
{
    Sound::playEffect("SE/Battle/Rush/RushStarAttack.wav");
    ground().run(Actions::sequence(
        {Actions::delay(0.7f), Actions::call(bind(&ground(), [this] { ground().scroll(2); })),
         Actions::delay(0.4f), Actions::call([](Node* node) { node->stopActions(); })}));
    // Captured by copy, since done is only a reference here and is still needed after this method
    // has returned.
    act("attack", "", [=, this] {
        showEnemies();
        // Takes back the half window by which the constructor placed them further right.
        slideEnemies(SlideTime, -width() / 2);
        float delay = SlideTime;
        for (int32_t damage : blows(BattleLib::getRushDamageZovodi(members()))) {
            strike(delay, damage);
            delay += BetweenBlows;
        }
        // The blows fall at 0.3, 0.4 and so on up to 1.0, and delay has then run one step too far,
        // to 1.1. The writhing starts with the last blow, and the inner call keeps the fight busy
        // for 0.25 more.
        later(delay - BetweenBlows, [this] {
            writhe();
            later(LastBlow);
        });
        pose(done);
    });
}

// Until the last blow has landed.
void BattleRushZodozad::pose(const Done& done)
{
    act("attack_finish", "", [=, this] { isBusy() ? pose(done) : wake(done); });
}

void BattleRushZodozad::wake(const Done& done)
{
    calm();
    act("last", "last_rpeat");
    done();
}

std::array<int32_t, 8> BattleRushZodozad::blows(int64_t total)
{
    std::array<int32_t, 8> all{};
    // Within this range each blow fits its int32_t, and a negative total does nothing.
    int64_t left = std::clamp<int64_t>(total, 0, INT32_MAX);
    // A tenth, rounded up, is for each of the first seven blows, and the last takes the rest: 100
    // gives seven times 10 and then 30, 25 gives seven times 3 and then 4. A small total runs out
    // early: 5 gives five times 1 and then 0.
    const int64_t one = (left + 9) / 10;
    for (int32_t& blow : all) {
        blow = static_cast<int32_t>(&blow == &all.back() ? left : std::min(one, left));
        left -= blow;
    }
    return all;
}

void BattleRushZodozad::leave(int taps, _BattleRushDetail::After& after) const
{
    if (!m_heals) return;
    after.effects = after.Heal;
    after.healRate = BattleLib::getRushRecoveryRate(taps);
}
