/*
 * Flashes a cut at the next of seven fixed places with each tap and strikes the enemies shortly
 * after. finish lets them writhe to the sound of three slashes until its section is over, then
 * calms them, starts the winning pose and calls done. The Stop effect is left behind only if there
 * was a tap.
 */
#include "battle/rush/BattleRushZudeve.h"

#include "core/Sound.h"

namespace {

constexpr const char* Slash = "SE/Battle/Rush/RushSlash.wav";

// Where her cuts flash, in parts of the window, and how they are turned.
constexpr struct {
    Point place;
    float turn;
} Flashes[] = {{{0.65f, 0.5f}, 0},  {{0.65f, 0.45f}, -60}, {{0.75f, 0.45f}, 30}, {{0.65f, 0.5f}, -80},
               {{0.75f, 0.65f}, 0}, {{0.65f, 0.45f}, 75},  {{0.65f, 0.45f}, -30}};

}  // namespace

BattleRushZudeve::BattleRushZudeve(const Loan& loan, BattleBGLib& ground)
    : BattleRushBaseLib(loan, ground, BattleEffectLib::Kind::RushZudeve),
      m_damage(BattleLib::getRushDamageOneZudeve(loan.members))
{
    standLeft(20, height() / 2);
    placeEnemies(body().position().y + 18, Blow{BattleEffectLib::Kind::RushCut, 4});
}

void BattleRushZudeve::ready(Done done)
{
    playLater("SE/Battle/Rush/RushDashStart.wav", 0.2f);
    act("standby", "", std::move(done));
    showEnemies();
}

void BattleRushZudeve::tapProc(int)
{
    Sound::playEffect(Slash);
    const auto& [place, turn] = Flashes[m_flash];
    // Goes round the entries in order, so the eighth tap flashes where the first did.
    m_flash = (m_flash + 1) % std::size(Flashes);
    auto flash = BattleEffectLib::create(BattleEffectLib::Kind::RushFlash);
    flash->setRotation(turn);
    flash->start("flash");
    // The flash stays in its place: a delay is all the flight it has, and the blow at 0.1 falls
    // within it.
    fly(std::move(flash), {width() * place.x, height() * place.y}, {Actions::delay(0.3f)});
    strike(0.1f, m_damage);
}

void BattleRushZudeve::finish(int, Done done)
{
    writhe();
    Sound::playEffect(Slash);
    playLater(Slash, 0.1f);
    playLater(Slash, 0.2f);
    playLater("SE/Battle/Rush/RushDashEnd.wav", 0.4f);
    act("finish", "", [this, done = std::move(done)] {
        calm();
        act("win", "win_repeat");
        done();
    });
}

void BattleRushZudeve::leave(int taps, _BattleRushDetail::After& after) const
{
    if (taps > 0) after.effects = after.Stop;
}
