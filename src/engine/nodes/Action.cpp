/*
 * Changes nodes over time through small actions that can be nested. An action is started and then
 * stepped with the seconds of each tick; it gives back the time it did not need, or a negative
 * number while it is still going. Sequences and repetitions hand that rest to whatever comes next,
 * so no time is lost between ticks. Timed actions turn the seconds into a share from 0 to 1, which
 * a pair of lambdas applies to the node: one reads the starting state, the other sets the value
 * for the share. Easing bends the share on its way to another timed action.
 */
#include "engine/nodes/Action.h"

#include <algorithm>
#include <cmath>

namespace {

// Sums of float ticks can fall just short of a duration; an action this close to its end counts as
// ended.
constexpr float Hair = 1e-5f;

// The end is returned as it is, because from + (to - from) can miss it by a rounding error.
float mix(float from, float to, float done)
{
    return done == 1 ? to : from + (to - from) * done;
}

// A timed action from two lambdas: one reads the node when it begins, the other moves it.
template <class Begin, class Progress>
class Tween final : public TimedAction {
public:
    Tween(float seconds, Begin begin, Progress progress)
        : TimedAction(seconds), m_begin(std::move(begin)), m_progress(std::move(progress))
    {
    }
    // Runs at every start, so each round of a repetition sets out from where the node is by then.
    void begin(Node& node) override { m_state = m_begin(node); }
    // The state is handed over as the member itself: a lambda that takes it by reference can carry
    // changes from step to step.
    void progress(Node& node, float done) override { m_progress(node, m_state, done); }

private:
    using State = std::invoke_result_t<Begin, Node&>;

    Begin m_begin;
    Progress m_progress;
    State m_state{};
};

template <class Begin, class Progress>
RefPtr<TimedAction> tween(float seconds, Begin begin, Progress progress)
{
    return make<Tween<Begin, Progress>>(seconds, std::move(begin), std::move(progress));
}

class Instant final : public Action {
public:
    explicit Instant(std::function<void(Node*)> function) : m_function(std::move(function)) {}
    float step(Node& node, float seconds) override
    {
        // The function may take the node out of the scene, which is why the composed actions ask
        // isRunning() before each step of a part.
        m_function(&node);
        // Needs no time, so the whole tick is left for what follows.
        return seconds;
    }

private:
    std::function<void(Node*)> m_function;
};

class Group : public Action {
public:
    explicit Group(std::vector<RefPtr<Action>> actions) : m_actions(std::move(actions))
    {
        // Null entries are dropped here, so the loops below can call each action unchecked.
        std::erase(m_actions, nullptr);
    }
    void stop() override
    {
        Action::stop();
        // Parts that are composed themselves check their own flag in their loops, so the stop has
        // to reach them as well.
        for (auto& action : m_actions) action->stop();
    }

protected:
    std::vector<RefPtr<Action>> m_actions;
};

class Sequence final : public Group {
public:
    using Group::Group;
    // Starts no part yet. Each starts when its turn comes, so that it reads the node as the parts
    // before it left it.
    void start(Node&) override
    {
        m_current = 0;
        m_begun = false;
    }
    float step(Node& node, float seconds) override
    {
        while (m_current < m_actions.size() && !isStopped()) {
            // The place in the sequence is kept, and a later step goes on from here once the node
            // runs again.
            if (!node.isRunning()) return -1;
            RefPtr<Action> action = m_actions[m_current];
            // A part that takes several ticks comes by here each time but may start only once.
            if (!m_begun) action->start(node);
            m_begun = true;
            // The rest of one part feeds the next: of a tick of 0.25 s, a delay of 0.1 s leaves
            // 0.15 s for its successor.
            seconds = action->step(node, seconds);
            if (seconds < 0) return seconds;
            ++m_current;
            m_begun = false;
        }
        return seconds;
    }

private:
    size_t m_current = 0;
    bool m_begun = false;
};

class Together final : public Group {
public:
    using Group::Group;
    void start(Node& node) override
    {
        m_ended.assign(m_actions.size(), false);
        for (auto& action : m_actions) action->start(node);
    }
    float step(Node& node, float seconds) override
    {
        float unused = seconds;
        for (size_t i = 0; i < m_actions.size() && !isStopped(); ++i) {
            // A part that ended in an earlier tick is not stepped again and has no say in the time
            // left.
            if (m_ended[i]) continue;
            if (!node.isRunning()) return -1;
            float left = m_actions[i]->step(node, seconds);
            m_ended[i] = left >= 0;
            // The smallest rest wins. With 0.4 and 0.2 s left the group gives back 0.2 s, and one
            // part still going makes it negative.
            unused = std::min(unused, left);
        }
        return unused;
    }

private:
    std::vector<bool> m_ended;
};

class Repeat final : public Action {
public:
    static constexpr int Forever = -1;

    Repeat(RefPtr<Action> action, int times) : m_action(std::move(action)), m_times(times) {}
    void start(Node& node) override
    {
        m_round = 0;
        if (m_times != 0) m_action->start(node);
    }
    float step(Node& node, float seconds) override
    {
        while ((m_times == Forever || m_round < m_times) && !isStopped()) {
            if (!node.isRunning()) return -1;
            float left = m_action->step(node, seconds);
            if (left < 0) return left;
            ++m_round;
            // Returns before the restart below, so that the last round is not followed by the
            // start of another.
            if (m_round == m_times) return left;
            m_action->start(node);
            // A round that takes no time ends the tick, or it would never end.
            if (m_times == Forever && left == seconds) return -1;
            // The rest goes into the next round: an action of 0.4 s in a tick of 1 s runs twice
            // and is 0.2 s into its third round.
            seconds = left;
        }
        return seconds;
    }
    void stop() override
    {
        Action::stop();
        m_action->stop();
    }

private:
    RefPtr<Action> m_action;
    int m_times;
    int m_round = 0;
};

// Starts the inner action but never steps it. The outer tween keeps the time, with the same
// duration, and calls the inner progress with the bent share; the state of 0 is only a filler.
template <class Curve>
RefPtr<TimedAction> ease(RefPtr<TimedAction> action, Curve curve)
{
    return tween(
        action->duration(),
        [action](Node& node) {
            action->start(node);
            return 0;
        },
        [action, curve](Node& node, int, float done) {
            action->progress(node, done == 1 ? 1 : curve(done));
        });
}

// Moves by a path. What others move the node by in the meantime stays.
template <class Path>
RefPtr<TimedAction> moveAlong(float seconds, Path path)
{
    struct State {
        Point start;
        Point last;
    };
    return tween(
        seconds,
        [](Node& node) {
            return State{node.position(), node.position()};
        },
        [path](Node& node, State& state, float done) {
            // Whatever moved the node since the last step shifts the start too. On a path of 10
            // that stands at 5, a push by 3 moves the start from 0 to 3, and the path ends at 13.
            state.start = state.start + (node.position() - state.last);
            state.last = state.start + path(done);
            node.setPosition(state.last);
        });
}

// A straight way with a parabola added to y for each jump. 4 * part * (1 - part) is 0 at both ends
// and 1 in the middle: with two jumps, a share of 0.25 gives part 0.5 and the full height. At the
// end part is 0, so it lands on the distance.
Point jump(float done, Point distance, float height, int jumps)
{
    float part = std::fmod(done * static_cast<float>(jumps), 1.0f);
    return {distance.x * done, distance.y * done + height * 4 * part * (1 - part)};
}

}  // namespace

float TimedAction::step(Node& node, float seconds)
{
    m_elapsed += seconds;
    // A duration of 0 ends here at the first step, so the division below never sees it.
    bool ended = m_elapsed + Hair >= m_duration;
    progress(node, ended ? 1 : m_elapsed / m_duration);
    // With 1 s to run and 1.2 s elapsed, 0.2 s are left. An end reached a hair early would give a
    // negative rest, which callers take for still going, hence the 0.
    return ended ? std::max(0.0f, m_elapsed - m_duration) : -1;
}

namespace Actions {

RefPtr<TimedAction> moveTo(float seconds, Point position)
{
    return tween(
        seconds, [](Node& node) { return node.position(); },
        [position](Node& node, Point start, float done) {
            // Sets the place outright from the start, so unlike moveBy it overrides what others do
            // to the position meanwhile.
            node.setPosition(mix(start.x, position.x, done), mix(start.y, position.y, done));
        });
}

RefPtr<TimedAction> moveBy(float seconds, Point distance)
{
    return moveAlong(seconds, [distance](float done) { return distance * done; });
}

RefPtr<TimedAction> jumpBy(float seconds, Point distance, float height, int jumps)
{
    return moveAlong(seconds, [=](float done) { return jump(done, distance, height, jumps); });
}

RefPtr<TimedAction> jumpTo(float seconds, Point position, float height, int jumps)
{
    return tween(
        seconds, [](Node& node) { return node.position(); },
        [=](Node& node, Point start, float done) {
            node.setPosition(done == 1 ? position : start + jump(done, position - start, height, jumps));
        });
}

RefPtr<TimedAction> rotateBy(float seconds, float degrees)
{
    return tween(
        seconds, [](Node& node) { return node.rotation(); },
        [degrees](Node& node, float start, float done) { node.setRotation(start + degrees * done); });
}

RefPtr<TimedAction> scaleTo(float seconds, float scale)
{
    return scaleTo(seconds, scale, scale);
}

RefPtr<TimedAction> scaleTo(float seconds, float x, float y)
{
    return tween(
        seconds,
        [](Node& node) {
            return Point{node.scaleX(), node.scaleY()};
        },
        [x, y](Node& node, Point start, float done) {
            node.setScale(mix(start.x, x, done), mix(start.y, y, done));
        });
}

RefPtr<TimedAction> fadeTo(float seconds, uint8_t opacity)
{
    return tween(
        seconds, [](Node& node) { return node.opacity(); },
        [opacity](Node& node, uint8_t start, float done) {
            // Rounds instead of cutting off: halfway from 0 to 255 is 127.5 and becomes 128.
            node.setOpacity(static_cast<uint8_t>(std::lround(mix(start, opacity, done))));
        });
}

RefPtr<TimedAction> fadeIn(float seconds)
{
    return fadeTo(seconds, 255);
}

RefPtr<TimedAction> fadeOut(float seconds)
{
    return fadeTo(seconds, 0);
}

RefPtr<TimedAction> tintTo(float seconds, Color color)
{
    return tween(
        seconds, [](Node& node) { return node.color(); },
        [color](Node& node, Color start, float done) {
            auto part = [done](uint8_t from, uint8_t to) {
                return static_cast<uint8_t>(std::lround(mix(from, to, done)));
            };
            // Alpha stays as it was at the start; that of the given colour is not used.
            node.setColor({part(start.r, color.r), part(start.g, color.g), part(start.b, color.b), start.a});
        });
}

RefPtr<TimedAction> blink(float seconds, int times)
{
    return tween(
        seconds, [](Node& node) { return node.isVisible(); },
        [times](Node& node, bool before, float done) {
            float part = std::fmod(done * static_cast<float>(times), 1.0f);
            // Each blink is hidden in its first half and shown in its second: with two, the node
            // is hidden up to a share of 0.25 and shown up to 0.5. The end restores what was read
            // at the start.
            node.setVisible(done == 1 ? before : part >= 0.5f);
        });
}

RefPtr<TimedAction> delay(float seconds)
{
    return tween(
        seconds, [](Node&) { return 0; }, [](Node&, int, float) {});
}

RefPtr<Action> call(std::function<void(Node*)> function)
{
    return make<Instant>(std::move(function));
}

RefPtr<Action> place(Point position)
{
    return call([position](Node* node) { node->setPosition(position); });
}

RefPtr<Action> removeSelf()
{
    return call([](Node* node) { node->removeFromParent(); });
}

RefPtr<TimedAction> easeIn(RefPtr<TimedAction> action, float rate)
{
    // With a rate of 2, half the time covers a quarter of the way.
    return ease(std::move(action), [rate](float done) { return std::pow(done, rate); });
}

RefPtr<TimedAction> easeOut(RefPtr<TimedAction> action, float rate)
{
    // The reverse curve: with a rate of 2, a quarter of the time covers half the way.
    return ease(std::move(action), [rate](float done) { return std::pow(done, 1 / rate); });
}

RefPtr<TimedAction> easeInOut(RefPtr<TimedAction> action, float rate)
{
    return ease(std::move(action), [rate](float done) {
        // Doubled, the share runs from 0 to 2, one unit for each half. With a rate of 2, a quarter
        // of the time gives 0.125 and three quarters give 0.875.
        done *= 2;
        return done < 1 ? std::pow(done, rate) / 2 : 1 - std::pow(2 - done, rate) / 2;
    });
}

RefPtr<Action> sequence(std::vector<RefPtr<Action>> actions)
{
    return make<Sequence>(std::move(actions));
}

RefPtr<Action> together(std::vector<RefPtr<Action>> actions)
{
    return make<Together>(std::move(actions));
}

RefPtr<Action> repeat(RefPtr<Action> action, int times)
{
    // Negative counts become 0, since -1 would otherwise mean forever. With 0 the action is never
    // started and the whole tick is left over.
    return make<Repeat>(std::move(action), std::max(times, 0));
}

RefPtr<Action> forever(RefPtr<Action> action)
{
    return make<Repeat>(std::move(action), Repeat::Forever);
}

}  // namespace Actions
