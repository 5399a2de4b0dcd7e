#pragma once

#include <cstdint>

#include "engine/nodes/Node.h"

// The time that is left, as hours, minutes and seconds in small digits. It stands by its centre.
class NumberTimeLib final : public Node {
public:
    static RefPtr<NumberTimeLib> create(int64_t seconds, bool isTicking = false)
    {
        return make<NumberTimeLib>(seconds, isTicking);
    }
    NumberTimeLib(int64_t seconds, bool isTicking);

    // In seconds, and never below 0.
    int64_t getTimeStamp() const { return m_left; }
    void change(int64_t seconds);

private:
    void tick();

    int64_t m_left = 0;
    // The wall clock when that was true.
    int64_t m_changed = 0;
};
