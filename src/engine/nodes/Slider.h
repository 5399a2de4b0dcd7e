#pragma once

#include <functional>

#include "engine/nodes/Layer.h"
#include "engine/nodes/Sprite.h"

// A thumb on a track. Stands by its centre. Every set of the value is reported, by finger or by call.
class Slider : public Layer {
public:
    static RefPtr<Slider> create(RefPtr<Sprite> track, RefPtr<Sprite> progress, RefPtr<Sprite> thumb);
    // The track gives the slider its width; at both ends half the thumb stands out.
    Slider(RefPtr<Sprite> track, RefPtr<Sprite> progress, RefPtr<Sprite> thumb);

    float value() const { return m_value; }
    // Kept within what is allowed.
    void setValue(float value);
    // All of it is allowed from then on. A value outside moves in, and is reported.
    void setRange(float least, float greatest);
    // The part of the range that the value may take.
    void setAllowed(float least, float greatest);
    float least() const { return m_least; }
    float greatest() const { return m_greatest; }
    bool isEnabled() const { return isTouchEnabled(); }
    void setEnabled(bool enabled) { setTouchEnabled(enabled); }
    Sprite* thumb() const { return m_thumb; }
    void onValue(std::function<void(Slider*)> callback) { m_onValue = std::move(callback); }

    bool takesTouch(const Touch& touch) const override;
    void touchBegan(const Touch& touch) override { touchMoved(touch); }
    void touchMoved(const Touch& touch) override;
    void touchEnded(const Touch& touch) override { touchMoved(touch); }

private:
    void layOut();

    Sprite* m_track;
    Sprite* m_progress;
    Sprite* m_thumb;
    std::function<void(Slider*)> m_onValue;
    float m_value = 0;
    float m_least = 0;
    float m_greatest = 1;
    float m_allowedLeast = 0;
    float m_allowedGreatest = 1;
};
