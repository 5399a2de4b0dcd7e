#pragma once

#include <functional>

#include "engine/nodes/Menu.h"
#include "engine/nodes/Slider.h"

// A slider with a button at either end that moves its value by 1. It begins gray, and takes no touch before
// it is live. The middle of its track is the layer's origin.
class ControlSliderLib final : public Layer {
public:
    enum class Change { Drag = 1, Plus = 2, Minus = 3 };
    using Listener = std::function<void(float value, Change change)>;

    static RefPtr<ControlSliderLib> createControlSlider(float width, float least, float greatest, float value)
    {
        return make<ControlSliderLib>(width, least, greatest, value);
    }
    ControlSliderLib(float width, float least, float greatest, float value);

    void setListener(Listener listener) { m_listener = std::move(listener); }
    void rescissionGrayProc() { setLive(true); }
    // Empties it as well.
    void setGrayProc();
    void setBarMax(float greatest);
    void setBarValue(float value) { m_slider->setValue(value); }
    // From where the buttons go on; the thumb stays.
    void setTarGetNum(float value) { m_value = value; }
    float getBarValue() const { return m_value; }

private:
    RefPtr<MenuItem> makeButton(const char* picture, float step);
    void shade(Node& picture);
    void shade(Node& node, Rect place);
    void setLive(bool live);
    void report();

    Slider* m_slider;
    Menu* m_buttons;
    std::vector<Node*> m_shades;
    Listener m_listener;
    float m_value;
    float m_greatest;
    // How the next value comes.
    Change m_change = Change::Drag;
};
