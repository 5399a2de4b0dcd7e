#pragma once

#include <functional>

#include "engine/nodes/Layer.h"

// The place behind a battle or an event, in the middle of the window. It can walk on for ever, since it
// stands there twice, side by side.
class BattleBGLib final : public Layer {
public:
    // None for 0.
    static RefPtr<BattleBGLib> create(uint8_t bg_id) { return bg_id ? make<BattleBGLib>(bg_id) : nullptr; }
    explicit BattleBGLib(uint8_t bg_id);

    // Passes by for 2 seconds, as the party walks to the next wave, and stands as before.
    void move(std::function<void()> arrived);
    // Passes by without end, a picture in so many seconds, until its actions are stopped.
    void scroll(float seconds);

private:
    void initPosition();
};
