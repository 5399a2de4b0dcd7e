/*
 * Runs a bar from one percentage to another in a given time. The running value goes on past 100,
 * and its whole hundreds count the levels while the rest is what the bar shows.
 */
#include "ui/results/GaugeExpResultLib.h"

#include <algorithm>
#include <cmath>

#include "ui/Place.h"

RefPtr<GaugeExpResultLib> GaugeExpResultLib::create(float from, float to, float seconds)
{
    if (seconds <= 0) return nullptr;
    return make<GaugeExpResultLib>(Sprite::create("All/Result/ExpBar.png"), from, to, seconds);
}

GaugeExpResultLib::GaugeExpResultLib(RefPtr<Sprite> bar, float from, float to, float seconds)
    : m_now(from), m_end(to), m_perSecond((to - from) / seconds)
{
    setContentSize(bar->contentSize());
    m_bar = placeCorner(*this, ProgressBar::create(std::move(bar)), {});
    m_bar->setPercent(from);
    everyFrame(&GaugeExpResultLib::update);
}

void GaugeExpResultLib::coverOld(RefPtr<Sprite> cover)
{
    // Cut to the percentage of this moment, so it has to be called before the bar moves.
    cover->setPiece({0, 0, width() * percent() / 100, height()});
    m_old = placeCorner(*this, std::move(cover), {});
}

void GaugeExpResultLib::update(float seconds)
{
    // Checked before moving, so the end is reported one frame after the bar arrives, also after a
    // skip. Where from equals to, it ends at the first frame.
    m_hasEnded = m_now >= m_end;
    if (m_hasEnded) return;
    m_now = m_isSkipped ? m_end : std::min(m_now + seconds * m_perSecond, m_end);
    // 230 shows as 30, and exactly 100 as 0.
    m_bar->setPercent(std::fmod(m_now, 100.0f));
    if (getMaxCnt() && m_old) m_old->setVisible(false);
}

RefPtr<GaugeExpResultLib> GaugeCharaExpResultLib::create(float from, float to, Size size, Look look,
                                                         float seconds)
{
    if (seconds <= 0) return nullptr;
    constexpr const char *Purple = "All/Exp/BarPurple.png", *Aqua = "All/Exp/BarAqua.png";
    auto bar = Sprite::create(look == Look::Aqua ? Aqua : Purple, {0, 0, size.width, size.height});
    auto gauge = make<GaugeExpResultLib>(std::move(bar), from, to, seconds);
    if (look == Look::PurpleAfterAqua) gauge->coverOld(Sprite::create(Aqua));
    return gauge;
}
