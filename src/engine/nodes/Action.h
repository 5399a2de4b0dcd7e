#pragma once

#include <functional>
#include <vector>

#include "engine/nodes/Node.h"

// Something a node does over time. Each is made by one of the functions below and given to Node::run; an
// action runs on one node, once.
class Action : public Ref {
public:
    // Before the first step, and before that of every further round of a repetition.
    virtual void start(Node&) {}
    // Goes on by so many seconds. Gives what it did not need once it has ended, and less than 0 until then.
    // An action made of others waits while its node is out of the running scene, also when one of them led
    // there.
    virtual float step(Node&, float seconds) = 0;
    // Nothing more happens from here on, even within the step under way.
    virtual void stop() { m_stopped = true; }
    bool isStopped() const { return m_stopped; }

private:
    bool m_stopped = false;
};

// An action that goes evenly from 0 to exactly 1.
class TimedAction : public Action {
public:
    explicit TimedAction(float seconds) : m_duration(seconds) {}
    float duration() const { return m_duration; }
    void start(Node& node) override
    {
        m_elapsed = 0;
        begin(node);
    }
    float step(Node& node, float seconds) final;

    virtual void begin(Node&) {}
    virtual void progress(Node& node, float done) = 0;

private:
    float m_duration;
    float m_elapsed = 0;
};

namespace Actions {

RefPtr<TimedAction> moveTo(float seconds, Point position);
RefPtr<TimedAction> moveBy(float seconds, Point distance);
RefPtr<TimedAction> jumpTo(float seconds, Point position, float height, int jumps);
RefPtr<TimedAction> jumpBy(float seconds, Point distance, float height, int jumps);
// Degrees, clockwise.
RefPtr<TimedAction> rotateBy(float seconds, float degrees);
RefPtr<TimedAction> scaleTo(float seconds, float scale);
RefPtr<TimedAction> scaleTo(float seconds, float x, float y);
RefPtr<TimedAction> fadeTo(float seconds, uint8_t opacity);
RefPtr<TimedAction> fadeIn(float seconds);
RefPtr<TimedAction> fadeOut(float seconds);
RefPtr<TimedAction> tintTo(float seconds, Color color);
// Hides and shows so many times, and ends as it was.
RefPtr<TimedAction> blink(float seconds, int times);
RefPtr<TimedAction> delay(float seconds);

RefPtr<Action> place(Point position);
// The function may take the node. Bind it to its object, so that it falls silent with it.
RefPtr<Action> call(std::function<void(Node*)> function);
RefPtr<Action> removeSelf();

RefPtr<TimedAction> easeIn(RefPtr<TimedAction> action, float rate);
RefPtr<TimedAction> easeOut(RefPtr<TimedAction> action, float rate);
RefPtr<TimedAction> easeInOut(RefPtr<TimedAction> action, float rate);

// One after another.
RefPtr<Action> sequence(std::vector<RefPtr<Action>> actions);
// All at once; ends with the longest.
RefPtr<Action> together(std::vector<RefPtr<Action>> actions);
RefPtr<Action> repeat(RefPtr<Action> action, int times);
RefPtr<Action> forever(RefPtr<Action> action);

}  // namespace Actions
