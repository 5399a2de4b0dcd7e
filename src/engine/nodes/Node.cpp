/*
 * Keeps a tree of nodes with their places, timers and actions, and draws it. Parents hold their
 * children in m_children, while m_parent only points back and is cleared by detach or the
 * destructor. Running spreads downwards: insertChild and detach call enter or exit for a subtree
 * that joins or leaves a running parent. Callbacks may change the lists being walked, so enter,
 * exit and runTimers go through copies, and runActions leaves empty places until its end.
 */
#include "engine/nodes/Node.h"

#include <algorithm>
#include <cassert>
#include <cmath>
#include <numbers>

#include "engine/Director.h"
#include "engine/drawing/Renderer.h"
#include "engine/nodes/Action.h"

namespace {

// Sums of frame times miss a round number of seconds by a hair.
constexpr double Hair = 1e-5;

}  // namespace

struct Node::Timer {
    TimerKey key;
    double interval;
    // Time until the next call: the delay at first, the interval afterwards.
    double wait;
    bool repeats;
    // The tick in which it was set, during which it does not run.
    uint64_t setIn;
    std::function<void(float)> call;
    // Since the last call, or since it was set.
    double elapsed = 0;
    // Tells a runTimers under way, which walks a copy of the list, to pass this timer over.
    bool stopped = false;

    bool isEveryFrame() const { return repeats && interval == 0; }
};

struct Node::Work {
    std::vector<std::shared_ptr<Timer>> timers;
    std::vector<RefPtr<Action>> actions;
    // How many of the actions have begun.
    size_t begun = 0;
};

Node::Node() = default;

Node::~Node()
{
    // Children held elsewhere outlive their parent and must not point to it any more.
    for (auto& child : m_children) child->m_parent = nullptr;
}

void Node::insertChild(RefPtr<Node> child, int z, int tag)
{
    if (!child) return;
    assert(child.get() != this);
    // The child leaves its old parent first, with an exit if it was running. Adding it again to
    // the same parent therefore moves it to the end.
    if (child->m_parent) child->removeFromParent();
    child->m_parent = this;
    child->m_z = z;
    child->m_tag = tag;
    m_children.push_back(child);
    m_sorted = false;
    if (m_running) child->enter();
}

void Node::detach(RefPtr<Node> child)
{
    m_sorted = false;
    // The parent is still set during the exit, so that handlers can reach it.
    if (child->m_running) child->exit();
    child->m_parent = nullptr;
    // The reference is handed on rather than dropped here, since the node may be removed from
    // within one of its own calls.
    Director::get().keepUntilTickEnds(std::move(child));
}

void Node::removeChild(Node* child)
{
    auto found = std::find(m_children.begin(), m_children.end(), child);
    if (found == m_children.end()) return;
    RefPtr<Node> removed = std::move(*found);
    // Taken off the list before its exit runs, so that handlers find the list already without it.
    m_children.erase(found);
    detach(std::move(removed));
}

void Node::removeChild(int tag)
{
    removeChild(child(tag));
}

void Node::removeAllChildren()
{
    // The list is emptied first; a child that an exit handler adds goes into the new list and
    // stays.
    for (auto& child : std::exchange(m_children, {})) detach(std::move(child));
}

void Node::removeFromParent()
{
    if (m_parent) m_parent->removeChild(this);
}

Node* Node::child(int tag) const
{
    // If several children share a tag, the one added first is found.
    for (auto& child : m_children)
        if (child->m_tag == tag) return child.get();
    return nullptr;
}

const std::vector<Node*>& Node::drawnChildren() const
{
    if (!m_sorted) {
        m_drawnChildren.clear();
        for (auto& child : m_children) m_drawnChildren.push_back(child.get());
        // Stable, so that children of the same z are drawn in the order they were added.
        std::stable_sort(m_drawnChildren.begin(), m_drawnChildren.end(),
                         [](Node* a, Node* b) { return a->m_z < b->m_z; });
        m_sorted = true;
    }
    return m_drawnChildren;
}

Scene* Node::scene() const
{
    const Node* root = this;
    while (root->m_parent) root = root->m_parent;
    return dynamic_cast<Scene*>(const_cast<Node*>(root));
}

void Node::setZ(int z)
{
    m_z = z;
    if (m_parent) m_parent->m_sorted = false;
}

void Node::setPosition(Point position)
{
    m_position = position;
    moved();
}

void Node::setAnchor(Point anchor)
{
    m_anchor = anchor;
    moved();
}

void Node::setHonoursAnchor(bool honours)
{
    m_honoursAnchor = honours;
    moved();
}

void Node::setContentSize(Size size)
{
    m_contentSize = size;
    moved();
}

void Node::setScale(float x, float y)
{
    m_scale = {x, y};
    moved();
}

void Node::setRotation(float degrees)
{
    m_rotation = degrees;
    moved();
}

const Transform& Node::toParent() const
{
    if (!m_transformKnown) {
        // The point of the node that scaling and turning leave in place. At size 100 by 40, anchor
        // 0.5, scale 2 and position 200, 100, it is 50, 20 and lands on 100, 40 when scaled; the
        // offset becomes 100, 60, which puts the middle at the position.
        Point pivot{m_anchor.x * m_contentSize.width, m_anchor.y * m_contentSize.height};
        // Without honouring the anchor, the position is that of the lower-left corner of the
        // unscaled, unturned node.
        Point place = m_honoursAnchor ? m_position : m_position + pivot;
        Transform t{m_scale.x, 0, 0, m_scale.y, 0, 0};
        if (m_rotation != 0) {
            // The minus makes positive degrees turn clockwise while y goes up.
            float radians = -m_rotation * std::numbers::pi_v<float> / 180;
            float cosine = std::cos(radians), sine = std::sin(radians);
            t = {cosine * m_scale.x, sine * m_scale.x, -sine * m_scale.y, cosine * m_scale.y, 0, 0};
        }
        Point turned = t * pivot;
        t.x = place.x - turned.x;
        t.y = place.y - turned.y;
        m_toParent = t;
        m_transformKnown = true;
    }
    return m_toParent;
}

Transform Node::toWorld() const
{
    return m_parent ? m_parent->toWorld() * toParent() : toParent();
}

// In the parent's coordinates, from all four corners, as turning may make any of them the
// outermost: 100 by 40 turned by 90 degrees gives 40 by 100. Children are not counted.
Rect Node::boundingBox() const
{
    const Transform& t = toParent();
    Point corners[] = {t * Point{0, 0}, t * Point{width(), 0}, t * Point{0, height()},
                       t * Point{width(), height()}};
    auto [left, right] = std::minmax({corners[0].x, corners[1].x, corners[2].x, corners[3].x});
    auto [bottom, top] = std::minmax({corners[0].y, corners[1].y, corners[2].y, corners[3].y});
    return {left, bottom, right - left, top - bottom};
}

Size Node::drawnSize() const
{
    // Leaves out rotation; a negative scale mirrors the node but does not make its size negative.
    return {width() * std::abs(m_scale.x), height() * std::abs(m_scale.y)};
}

void Node::centreOn(Point place)
{
    Rect box = boundingBox();
    setPosition(position() + place - Point{box.x, box.y} - drawnSize().middle());
}

bool Node::isShown() const
{
    for (const Node* node = this; node; node = node->m_parent)
        if (!node->m_visible) return false;
    return true;
}

void Node::enter()
{
    // Set before onEnter, so that children added there are entered at once by insertChild; the
    // loop then skips them, as well as those removed meanwhile.
    m_running = true;
    onEnter();
    auto children = m_children;
    for (auto& child : children)
        if (child->m_parent == this && !child->m_running) child->enter();
}

void Node::exit()
{
    // Cleared first, which ends a runTimers or runActions under way and keeps children added now
    // from being entered. The children leave before the node's own onExit.
    m_running = false;
    auto children = m_children;
    for (auto& child : children)
        if (child->m_running) child->exit();
    onExit();
}

Node::Work& Node::work()
{
    if (!m_work) m_work = std::make_unique<Work>();
    return *m_work;
}

void Node::setTimer(TimerKey key, float interval, float delay, bool repeats, std::function<void(float)> call)
{
    // A key stands for one timer at a time; the new one replaces the old.
    stopTimer(key);
    work().timers.push_back(std::make_shared<Timer>(
        Timer{key, interval, delay, repeats, Director::get().tickNumber(), std::move(call)}));
}

void Node::stopTimer(TimerKey key)
{
    if (!m_work) return;
    std::erase_if(m_work->timers, [&](auto& timer) {
        if (timer->key != key) return false;
        return timer->stopped = true;
    });
}

void Node::runTimers(float seconds, bool everyFrame)
{
    if (!m_work || m_work->timers.empty()) return;
    uint64_t tick = Director::get().tickNumber();
    // The copy shares the timers themselves, so a call may set or stop some without upsetting the
    // loop or destroying the function being run.
    auto timers = m_work->timers;
    for (auto& timer : timers) {
        if (!m_running) return;
        if (timer->stopped || timer->setIn == tick || timer->isEveryFrame() != everyFrame) continue;
        timer->elapsed += seconds;
        // The tolerance lets a timer fire in the frame that is due rather than one later.
        if (timer->elapsed + Hair < timer->wait) continue;
        auto since = static_cast<float>(timer->elapsed);
        if (timer->repeats) {
            // The overshoot counts towards the next call: at an interval of 0.5, firing at 0.52
            // leaves 0.02. If more than a whole interval is left, as 0.8 after 1.3 seconds, it is
            // dropped, so missed calls are not made up for in a burst.
            timer->elapsed = std::max(0.0, timer->elapsed - timer->wait);
            if (timer->interval == 0 || timer->elapsed > timer->interval) timer->elapsed = 0;
            timer->wait = timer->interval;
        } else {
            // Stopped before its call, so that the call can set a timer with the same key again.
            stopTimer(timer->key);
        }
        timer->call(since);
    }
}

Action* Node::run(RefPtr<Action> action)
{
    if (!action) return nullptr;
    work().actions.push_back(action);
    return action.get();
}

void Node::stopActions()
{
    if (!m_work) return;
    for (auto& running : m_work->actions)
        if (running) running->stop();
    // Emptied, not erased, as runActions may be going through the list by index.
    std::fill(m_work->actions.begin(), m_work->actions.end(), nullptr);
}

bool Node::hasActions() const
{
    return m_work && std::any_of(m_work->actions.begin(), m_work->actions.end(),
                                 [](auto& action) { return bool(action); });
}

void Node::runActions(float seconds)
{
    if (!m_work || m_work->actions.empty()) return;
    // What an action adds begins in the next tick; what one stops leaves an empty place until the end.
    size_t count = m_work->actions.size();
    for (size_t i = 0; i < count && m_running; ++i) {
        // Holds the action while it steps, even if it is stopped and its place emptied meanwhile.
        RefPtr<Action> action = m_work->actions[i];
        if (!action) continue;
        bool begins = i >= m_work->begun;
        if (begins) action->start(*this);
        // An action starts and takes a step of no time in its first tick; time counts from the
        // next. A result of 0 or more means that it has finished.
        float unused = action->step(*this, begins ? 0 : seconds);
        if (unused >= 0 && m_work->actions[i] == action) m_work->actions[i] = nullptr;
        if (begins) m_work->begun = i + 1;
    }
    auto& actions = m_work->actions;
    // Must come before the erase: with three begun and one of their places empty, two remain
    // begun.
    m_work->begun -= std::count(actions.begin(), actions.begin() + m_work->begun, nullptr);
    std::erase(actions, nullptr);
}

void Node::visit(Renderer& renderer, const Transform& parentToWorld)
{
    if (!m_visible) return;
    // Handed down the tree, which spares each node the climb to the root that toWorld makes.
    Transform toTarget = parentToWorld * toParent();
    if (m_children.empty()) {
        renderer.setTransform(toTarget);
        draw(renderer);
        return;
    }
    const auto& children = drawnChildren();
    size_t i = 0;
    // Children with a negative z lie behind their parent, so they are drawn before it.
    for (; i < children.size() && children[i]->m_z < 0; ++i) children[i]->visit(renderer, toTarget);
    // Set only now, because the visits before have left their own transforms in the renderer.
    renderer.setTransform(toTarget);
    draw(renderer);
    for (; i < children.size(); ++i) children[i]->visit(renderer, toTarget);
}
