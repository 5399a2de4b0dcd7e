#pragma once

#include "engine/Node.h"

// One finger on the screen, in design points.
struct Touch {
    Point position;
    Point previous;
    Point start;
    // Clock ticks at which the finger came down.
    int64_t began = 0;

    Point in(const Node& node) const { return node.pointFromWorld(position); }
};

// A node the size of the window that can take touches. The lowest priority number is asked first; at the
// same number, the layer drawn on top. A layer claims a touch by answering true when it begins; if it also
// swallows, nobody after it hears of the touch.
class Layer : public Node {
public:
    static RefPtr<Layer> create() { return make<Layer>(); }
    Layer();

    bool isTouchEnabled() const { return m_touchEnabled; }
    void setTouchEnabled(bool enabled) { m_touchEnabled = enabled; }
    int touchPriority() const { return m_touchPriority; }
    void setTouchPriority(int priority) { m_touchPriority = priority; }
    bool swallowsTouches() const { return m_swallowsTouches; }
    void setSwallowsTouches(bool swallows) { m_swallowsTouches = swallows; }

    virtual bool touchBegan(const Touch&) { return false; }
    virtual void touchMoved(const Touch&) {}
    virtual void touchEnded(const Touch&) {}
    // The touch was taken away: its scene was covered, or its layer switched off or removed.
    virtual void touchCancelled(const Touch&) {}

private:
    int m_touchPriority = 0;
    bool m_touchEnabled = false;
    bool m_swallowsTouches = true;
};
