/*
 * Switches the bar of a rush between its modes by the face's motion and depth. The gauge starts
 * hidden and readyMode brings it out; resultMode changes only the face, so a gauge once shown
 * stays.
 */
#include "battle/rush/BattleRushUseFrameLib.h"

namespace {

// The gauge's parts take the depths 2 to 4, so the face lies just under or just over all of them.
constexpr int BelowGauge = 1, AboveGauge = 5;

}  // namespace

BattleRushUseFrameLib::BattleRushUseFrameLib(int rushChara) : BattleRushFoot(rushChara, {0, -10})
{
    m_frame->setZ(2);
    m_bar->setZ(3);
    m_frame->setVisible(false);
    m_bar->setVisible(false);
    m_full = addChild(BattleEffectLib::create(BattleEffectLib::Kind::RushGaugeMax), 4);
    m_full->setPosition(m_frame->position() + Point{0, 8});
    m_full->repeat("swing");
    update(100);
    resultMode();
}

void BattleRushUseFrameLib::readyMode()
{
    resultMode();
    m_full->stop();
    m_frame->setVisible(true);
    m_bar->setVisible(true);
}

void BattleRushUseFrameLib::tapMode()
{
    readyMode();
    m_face->repeat("tap");
    m_face->setZ(AboveGauge);
}

void BattleRushUseFrameLib::resultMode()
{
    m_face->repeat("swing");
    m_face->setZ(BelowGauge);
}
