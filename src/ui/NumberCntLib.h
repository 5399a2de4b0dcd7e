#pragma once

#include <cstdint>

#include "engine/nodes/Node.h"

// A count in red digits, which may go down to 0 by itself, one a frame. It stands by its centre.
class NumberCntLib : public Node {
public:
    static RefPtr<NumberCntLib> create(uint32_t count, bool isTicking = false);
    NumberCntLib(uint32_t count, bool isTicking, RefPtr<Node> (*digits)(uint32_t count));

    uint32_t getCnt() const { return m_count; }
    void change(uint32_t count);

private:
    void tick();

    RefPtr<Node> (*m_digits)(uint32_t);
    uint32_t m_count = 0;
};

// Shows a count of frames as seconds, a dot and the frames that are left over.
namespace NumberCntPointLib {

RefPtr<NumberCntLib> create(uint32_t count, bool isTicking = false);

}  // namespace NumberCntPointLib
