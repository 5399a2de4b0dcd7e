/*
 * Answers each tap with the next of three slashes, which sends a wave towards each of the three
 * lines and strikes once. If there were taps, finish adds flames and lets the enemies writhe until
 * its section is over. With or without taps it ends in win, which takes up the last pose and calls
 * done.
 */
#include "battle/rush/BattleRushZodedudo.h"

#include "core/Base.h"
#include "core/Sound.h"
#include "engine/data/Fill.h"

namespace {

constexpr int Lines = 3;

}  // namespace

BattleRushZodedudo::BattleRushZodedudo(const Loan& loan, BattleBGLib& ground, const Setting& setting)
    : BattleRushBaseLib(loan, ground, BattleEffectLib::Kind::RushZodedudo),
      m_spread(setting.spread * Base::getRatio().height),
      m_damage(setting.damage < 0 ? BattleLib::getRushDamageOneZodedudo(loan.members) : setting.damage)
{
    standLeft(20, height() * setting.height);
    placeEnemies(body().position().y + setting.lift, Blow{BattleEffectLib::Kind::RushSlash, 8});
}

void BattleRushZodedudo::ready(Done done)
{
    act("standby", "dash", std::move(done));
    showEnemies();
}

void BattleRushZodedudo::tapProc(int)
{
    // Where the waves of a line go, in turn.
    constexpr float Ways[Lines][3] = {{1, 0, -1}, {0, -1, 1}, {-1, 1, 0}};
    Sound::playEffect("SE/Battle/AttackSword.wav");
    act(fill("slash%d", m_slash + 1), "dash");
    for (int line = 0; line < Lines; ++line) {
        auto wave = BattleEffectLib::create(BattleEffectLib::Kind::RushWave);
        wave->setRotation(30 * static_cast<float>(line - 1));
        wave->start();
        // Ways holds 1, 0 and -1 once in each row and each column, so the three waves of a slash
        // are shifted differently. With m_spread 19, the waves of the top line end 19 above it, on
        // it and 19 below it in turn.
        const Point end{enemyX() + enemyHalf(), heightOf(line) + m_spread * Ways[line][m_slash]};
        fly(std::move(wave), body().position(), {Actions::moveTo(0.7f, end)});
    }
    // Falls while the waves are still on their way, as they take 0.7.
    strike(0.3f, m_damage, Lines);
    m_slash = (m_slash + 1) % 3;
}

void BattleRushZodedudo::win(const Done& done)
{
    act("win", "win_repeat");
    done();
}

void BattleRushZodedudo::finish(int taps, Done done)
{
    // Without a tap there is no last blow and nobody writhes.
    if (taps == 0) return win(done);
    Sound::playEffect("SE/Battle/AttackSword.wav");
    once(&BattleRushZodedudo::finishBlow, 0.25f);
    act("finnish", "", [this, done = std::move(done)] {
        calm();
        win(done);
    });
}

void BattleRushZodedudo::finishBlow()
{
    Sound::playEffect("SE/Battle/Rush/RushFlameFront.wav");
    Sound::playEffect("SE/Battle/Rush/RushFlameBack.wav");
    writhe();
}
