#pragma once

#include "engine/nodes/ColorLayer.h"

// Tells flicks from taps. A screen looks every frame at what a finger does here, and takes the flags back
// once it has acted on them; until then, or until the next touch, they stay, however quick the finger was.
class TapLayerColor : public ColorLayer {
public:
    enum Flick : uint8_t { Up = 1, Left = 2, Down = 4, Right = 8 };
    // A finger is held after 0.4 seconds; a second tap counts when it comes within 0.3 seconds of the first.
    enum class Tap { None, Pressed, Held, Again, Released, Over };

    static RefPtr<TapLayerColor> create(Color color, Size size) { return make<TapLayerColor>(color, size); }
    explicit TapLayerColor(Color color = Clear);
    TapLayerColor(Color color, Size size);

    // The directions in which a finger that has gone this way has flicked: 20 points or more.
    static uint8_t flickOf(Point way);

    // Each direction is told once, until the finger has come back from it.
    uint8_t getFlickFlg() const { return m_flick; }
    void initFlickFlg() { m_flick = 0; }
    Tap getTapFlg() const { return m_tap; }
    void initTapFlg() { m_tap = Tap::None; }
    // Lets a tap become what it is by now.
    void updateTapFlg();

    bool takesTouch(const Touch& touch) const override { return touchArea().contains(touch.in(*this)); }
    void touchBegan(const Touch& touch) override;
    void touchMoved(const Touch& touch) override;
    void touchEnded(const Touch& touch) override;
    void touchCancelled(const Touch& touch) override;

protected:
    // Where a touch may begin, from the layer's lower-left corner.
    virtual Rect touchArea() const { return {0, 0, width(), height()}; }

private:
    uint8_t m_flick = 0;
    // Where the finger is from where it came down.
    uint8_t m_way = 0;
    Tap m_tap = Tap::None;
    // When it was pressed or released, in clock ticks.
    int64_t m_since = 0;
};
