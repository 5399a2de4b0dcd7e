/*
 * Draws a gauge from three pictures on one middle: a grey ground, a blue bar and a white one that
 * blinks over them when full.
 */
#include "battle/stage/BattleSkillGaugeLib.h"

#include "ui/Place.h"

BattleSkillGaugeLib::BattleSkillGaugeLib()
{
    auto ground = Sprite::create("Battle/Skill/SkillBarGray.png");
    setContentSize(ground->contentSize());
    const Point middle = contentSize().middle();
    placeMiddle(*this, std::move(ground), middle);
    m_bar = placeMiddle(*this, ProgressBar::create("Battle/Skill/SkillBarBlue.png"), middle);
    m_full = placeMiddle(*this, Sprite::create("Battle/Skill/SkillBarWhite.png"), middle);
    m_full->setVisible(false);
}

void BattleSkillGaugeLib::update(int32_t value, int32_t maximum)
{
    // A full gauge skips the division, so 0 of 0 counts as full; 30 of 120 gives 25 percent.
    const bool isFull = value >= maximum;
    m_bar->setPercent(isFull ? 100 : static_cast<float>(value) / static_cast<float>(maximum) * 100);
    // Running actions mean that it blinks already, so repeated calls with a full gauge do not
    // start the blinking anew.
    if (isFull == m_full->hasActions()) return;
    m_full->stopActions();
    m_full->setVisible(isFull);
    if (isFull) m_full->run(Actions::forever(Actions::blink(0.1f, 1)));
}
