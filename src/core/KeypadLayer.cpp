/*
 * Passes the back key to the newest listener. Each listener is a child node of its layer, enters
 * itself in the shared list when made and leaves it when destroyed, so a closed layer gives the
 * key back to the one before.
 */
#include "core/KeypadLayer.h"

#include <vector>

#include "core/Routes.h"
#include "core/TesmirSettings.h"
#include "engine/Director.h"
#include "engine/nodes/Action.h"
#include "engine/PerRun.h"

namespace {

class Listener;
struct Keypad {
    // In the order they came.
    std::vector<Listener*> listeners;
    // No tick has this number, so isClickBlock() is false until a first press is answered.
    uint64_t answeredIn = UINT64_MAX;
};
PerRun<Keypad> keypad;

// Sits in the layer that listens, and goes with it.
class Listener : public Node {
public:
    explicit Listener(std::function<void()> callback) : m_callback(std::move(callback))
    {
        keypad->listeners.push_back(this);
    }
    ~Listener() override { std::erase(keypad->listeners, this); }

    void press()
    {
        const uint64_t now = Director::get().tickNumber();
        // A listener without a callback stops here, so its press blocks no tap. Were c_default_fps
        // 60, one made in tick 100 would be deaf through tick 129 and answer in 130.
        if (!m_callback || now < m_deafUntil) return;
        m_deafUntil = now + Wait;
        keypad->answeredIn = now;
        run(Actions::call(bind(this, m_callback)));
    }

private:
    // Also runs while a curtain rises from the screen, or another screen covers it.
    static constexpr uint64_t Wait = TesmirSettings::c_default_fps / 2;

    std::function<void()> m_callback;
    uint64_t m_deafUntil = Director::get().tickNumber() + Wait;
};

void press()
{
    // Nothing is passed on to an older listener when this one ignores the press.
    if (!keypad->listeners.empty()) keypad->listeners.back()->press();
}

}  // namespace

void KeypadLayer::addCallbackFunc(Layer* layer, std::function<void()> callback)
{
    Director::get().setBackKeyHandler(press);
    layer->addChild(make<Listener>(std::move(callback)));
}

void KeypadLayer::addCallbackFuncNull(Layer* layer)
{
    addCallbackFunc(layer, nullptr);
}

void KeypadLayer::addCallbackFuncQuit(Layer* layer)
{
    addCallbackFunc(layer, bind(layer, [layer] { Director::get().push(routes().quit(*layer)); }));
}

bool KeypadLayer::isClickBlock()
{
    return keypad->answeredIn == Director::get().tickNumber();
}
