#pragma once

#include "engine/nodes/Node.h"

// One finger on the screen, in design points. It keeps its number while it is down.
struct Touch {
    Point position;
    Point previous;
    Point start;
    // Clock ticks at which the finger came down.
    int64_t began = 0;
    int finger = 0;

    Point in(const Node& node) const { return node.pointFromWorld(position); }
};

// A node the size of the window that can take touches. The lowest priority number is asked first; at the
// same number, the layer drawn on top. If a layer that takes a touch also swallows, nobody after it hears of
// the touch.
//
// A layer follows one finger at a time. Others that come down on it are lost, on what lies inside it as well.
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

    // Each finger is a touch of its own, told apart by its number.
    bool followsEachFinger() const { return m_followsEachFinger; }
    void setFollowsEachFinger(bool follows) { m_followsEachFinger = follows; }

    // Whether a touch that begins here is this layer's. It may be asked while it follows another finger.
    virtual bool takesTouch(const Touch&) const { return true; }
    virtual void touchBegan(const Touch&) {}
    virtual void touchMoved(const Touch&) {}
    virtual void touchEnded(const Touch&) {}
    // The touch was taken away: its scene was covered, or its layer switched off or removed.
    virtual void touchCancelled(const Touch&) {}

private:
    int m_touchPriority = 0;
    bool m_touchEnabled = false;
    bool m_swallowsTouches = true;
    bool m_followsEachFinger = false;
};
