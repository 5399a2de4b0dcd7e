/*
 * Runs a tap rush that the player repeats until enough taps are made. The guide speaks first
 * through explain, and only a tap on it starts the counting. Too few taps bring fail, which puts
 * the scene back and goes through explain again, while enough taps end in reward.
 */
#include "tutorial/battle/TutorialBattleRushCutin.h"

#include "battle/rush/BattleRushCntLib.h"
#include "battle/rush/BattleRushUseFrameLib.h"
#include "battle/rush/BattleRushZodedudo.h"
#include "battle/stage/BattleHeaderLib.h"
#include "tutorial/battle/TutorialBattleLib.h"
#include "tutorial/Guide.h"

namespace {

// So many slashes, each of which takes its share of the first enemy's life.
constexpr int Goal = 10;
enum Phase { HowTo = 7, Again = 8 };

RefPtr<BattleRushBaseLib> makePlayer(BattleField& field, BattleBGLib& ground)
{
    // 5000 points of life give 500 a slash. There has to be a first enemy.
    const int32_t damage = field.enemies().front().hp_max / Goal;
    return make<BattleRushZodedudo>(BattleRushFight::Loan{field.data.members, field.enemies(),
                                                          field.data.motionFrames, TutorialBattleLib::Paths},
                                    ground, BattleRushZodedudo::Setting{0.5f, 18, 38, damage});
}

}  // namespace

TutorialBattleRushCutin::TutorialBattleRushCutin(BattleField& field)
    // Other places have not been downloaded yet.
    : BattleRushCutin(
          field, [&field](BattleBGLib& ground) { return makePlayer(field, ground); }, field.data.stage.bg_id)
{
    header().setEnabled(false);
    m_guide = addChild(make<Guide>("Battle"), Guide::Z);
}

void TutorialBattleRushCutin::explain(int phase)
{
    // Paused until the guide is tapped away, and resumed before the taps start.
    bar().pauseFaceAnim();
    m_guide->teach({.phase = phase, .tapped = [this] {
                        m_guide->rest();
                        bar().resumeFaceAnim();
                        startTaps();
                    }});
}

void TutorialBattleRushCutin::begin()
{
    explain(HowTo);
}

bool TutorialBattleRushCutin::isEnough(int taps) const
{
    // Held between 1 and Goal: a setting of 15 asks for 10 taps, a setting of 0 still for one.
    return taps >= std::clamp<int>(define().DEF_BATTLE_RUSH_TAP_MAX, 1, Goal);
}

void TutorialBattleRushCutin::fail()
{
    chara().restoreFirst();
    counter().replaceSlash(0);
    bar().update(100);
    explain(Again);
}

void TutorialBattleRushCutin::reward()
{
    chara().settle();
    counter().replaceReward(0, define().DEF_BATTLE_RUSH_REWARD_CHARA_EXP);
    showResult(true, false);
}
