/*
 * Shows the current wave and the number of waves as an icon and small digits in one row, built
 * anew at each update.
 */
#include "battle/stage/BattleWaveLib.h"

#include "ui/NumberLib.h"
#include "ui/Place.h"

BattleWaveLib::BattleWaveLib(int wave, int count) : m_count(count)
{
    setAnchor(0.5f, 0.5f);
    update(wave);
}

void BattleWaveLib::update(int wave)
{
    constexpr float Gap = 1;
    removeAllChildren();
    auto icon = Sprite::create("Battle/WaveIcon.png");
    const float height = icon->height();
    float x = 0;
    for (const RefPtr<Node>& part :
         {RefPtr<Node>(icon), NumberLib::makeSmallNum(wave),
          RefPtr<Node>(NumberLib::makeSmallSign(NumberLib::Sign::Slash)), NumberLib::makeSmallNum(m_count)})
        x += placeCorner(*this, part, {x, 0})->width() + Gap;
    // Each part adds its width and a gap to x; the gap after the last is taken off again, so that
    // the centre is true.
    setContentSize({x - Gap, height});
}
