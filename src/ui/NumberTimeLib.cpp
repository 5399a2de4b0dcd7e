/*
 * Shows the time that is left as a row of digit and colon pictures. Each change stores the seconds
 * together with the wall clock, then builds the row anew. A tick subtracts the clock time gone
 * since then, so a late tick does not make the display drift.
 */
#include "ui/NumberTimeLib.h"

#include <algorithm>

#include "core/Time.h"
#include "engine/Clock.h"
#include "engine/data/Fill.h"
#include "ui/NumberLib.h"
#include "ui/Place.h"

NumberTimeLib::NumberTimeLib(int64_t seconds, bool isTicking)
{
    setAnchor(0.5f, 0.5f);
    change(seconds);
    if (isTicking) every(&NumberTimeLib::tick, 1);
}

void NumberTimeLib::tick()
{
    change(m_left - (Clock::now() - m_changed));
}

void NumberTimeLib::change(int64_t seconds)
{
    m_left = std::max<int64_t>(seconds, 0);
    m_changed = Clock::now();
    removeAllChildren();

    const auto [day, hour, minute, second] = Time::timeConvertArray(m_left);
    Size needed;
    // Days become hours: one day, two hours and five seconds read 26:00:05.
    for (char letter : fill("%02d:%02d:%02d", day * 24 + hour, minute, second)) {
        RefPtr<Node> part = NumberLib::makeSmallSign(NumberLib::Sign::Colon);
        if (letter != ':') part = NumberLib::makeSmallNum(letter - '0');
        Node* placed = placeCorner(*this, std::move(part), {needed.width, 0});
        needed = {needed.width + placed->width(), placed->height()};
    }
    setContentSize(needed);
}
