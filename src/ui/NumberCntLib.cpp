/*
 * Shows a count by building its digits anew at each change, through the function given at
 * creation: plain, or as seconds and frames. With ticking, tick lowers the count once a frame
 * until 0 and then unhooks itself; change doesn't start it again.
 */
#include "ui/NumberCntLib.h"

#include "core/TesmirSettings.h"
#include "ui/NumberLib.h"
#include "ui/Place.h"

namespace {

RefPtr<Node> makeRed(uint32_t value)
{
    return NumberLib::makeSmallNum(value, NumberLib::Ink::Red);
}

RefPtr<Node> makeSeconds(uint32_t count)
{
    constexpr uint32_t Rate = TesmirSettings::c_default_fps;
    auto row = Node::create();
    row->setAnchor(0.5f, 0.5f);
    float x = 0;
    auto add = [&](RefPtr<Node> part) { x += placeCorner(*row, std::move(part), {x, 0})->width(); };
    add(makeRed(count / Rate));
    add(NumberLib::makeSmallSign(NumberLib::Sign::Dot, NumberLib::Ink::Red));
    auto zero = makeRed(0);
    // Two places are kept for the frames, so the row holds its width as they run down: at a rate
    // of 30, 95 frames show as 3.05 and 105 as 3.15.
    const Size needed{x + 2 * zero->width(), zero->height()};
    if (count % Rate < 10) add(std::move(zero));
    add(makeRed(count % Rate));
    row->setContentSize(needed);
    return row;
}

}  // namespace

RefPtr<NumberCntLib> NumberCntLib::create(uint32_t count, bool isTicking)
{
    return make<NumberCntLib>(count, isTicking, makeRed);
}

RefPtr<NumberCntLib> NumberCntPointLib::create(uint32_t count, bool isTicking)
{
    return make<NumberCntLib>(count, isTicking, makeSeconds);
}

NumberCntLib::NumberCntLib(uint32_t count, bool isTicking, RefPtr<Node> (*digits)(uint32_t))
    : m_digits(digits)
{
    setAnchor(0.5f, 0.5f);
    change(count);
    if (isTicking && count > 0) everyFrame(&NumberCntLib::tick);
}

void NumberCntLib::change(uint32_t count)
{
    m_count = count;
    removeAllChildren();
    auto digits = m_digits(count);
    setContentSize(digits->contentSize());
    placeMiddle(*this, std::move(digits), contentSize().middle());
}

void NumberCntLib::tick()
{
    if (m_count > 0) change(m_count - 1);
    // Asked after the change, so that the step from 1 to 0 ends the ticking in the same frame.
    if (m_count == 0) stop(&NumberCntLib::tick);
}
