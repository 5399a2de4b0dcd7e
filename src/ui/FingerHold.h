#pragma once

#include <cstdint>
#include <utility>

#include "core/Base.h"
#include "engine/Clock.h"

// Tells when a finger has been held long enough on one of several buttons.
class FingerHold {
public:
    static constexpr int None = -1;

    // Asked every frame with the button that is pressed, or None. Gives it once, when it has been held.
    int held(int pressed)
    {
        if (pressed != m_pressed) {
            m_pressed = pressed;
            m_since = Clock::ticks();
        } else if (pressed != None && Base::checkLongTap(m_since)) {
            return std::exchange(m_pressed, None);
        }
        return None;
    }

private:
    int m_pressed = None;
    int64_t m_since = 0;
};
