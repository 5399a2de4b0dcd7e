/*
 * Plays a rush in three stages that the number of taps moves on. The stage picks the section that
 * boils, the sound of a tap and how far the ground shakes. No enemies are placed here, and what
 * the rush is worth is written down in leave.
 */
#include "battle/rush/BattleRushRedez.h"

#include "core/Sound.h"
#include "engine/data/Fill.h"
#include "ui/BattleBGLib.h"

BattleRushRedez::BattleRushRedez(const Loan& loan, BattleBGLib& ground)
    : BattleRushBaseLib(loan, ground, BattleEffectLib::Kind::RushRedez)
{
    body().setPosition(width() / 2, height() * 0.45f);
    // It trembles to both sides.
    ground.setPosition(0, height() / 2);
}

void BattleRushRedez::ready(Done done)
{
    Sound::playEffect("SE/Battle/Rush/RushAlchemyStart.wav");
    act("Standby", "", [this, done = std::move(done)] {
        body().setVisible(true);
        done();
    });
}

void BattleRushRedez::tapInit()
{
    boil();
}

void BattleRushRedez::boil()
{
    const std::string section = fill("shake%d", m_stage);
    act(section, fill("%s_repeat", section));
}

void BattleRushRedez::tapProc(int taps)
{
    // From which tap on the next stage boils.
    constexpr int Next[] = {10, 30};
    // The stage from before this tap: tap 10 still shakes as stage 1 while stage 2 begins to boil.
    const int stage = m_stage;
    Sound::playEffect(fill("SE/Battle/Rush/RushAlchemyBoiling%d.wav", stage < 3 ? 1 : 2));
    // Asking for the stage first also keeps the index within the two entries.
    if (stage < 3 && taps >= Next[stage - 1]) {
        ++m_stage;
        boil();
    }
    // Stages 1, 2 and 3 shake by 2, 4 and 8. An odd tap goes +2, then -4, and ends at -2; the even
    // one after it brings the 2 back. Stages change on even taps, so each pair cancels out.
    const float way = static_cast<float>(1 << stage) * (taps % 2 ? 1 : -1);
    ground().run(
        Actions::sequence({Actions::moveBy(0.03f, {way, 0}), Actions::moveBy(0.05f, {-2 * way, 0})}));
}

void BattleRushRedez::finish(int, Done done)
{
    Sound::playEffect("SE/Battle/Rush/RushAlchemyEnd.wav");
    ground().run(Actions::sequence({Actions::scaleTo(1.3f, 1.5f), Actions::scaleTo(0.4f, 1)}));
    act("finish", "last_repeat", std::move(done));
}

void BattleRushRedez::leave(int taps, _BattleRushDetail::After& after) const
{
    if (taps == 0) return;
    after.effects = after.Heal | after.AttackDown;
    after.healRate = BattleLib::getRushRecoveryRate(taps);
    after.attackDown = define().DEF_BATTLE_RUSH_SKILL_AT_DOWN;
}
