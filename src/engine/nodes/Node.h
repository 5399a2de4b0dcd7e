#pragma once

#include <array>
#include <cstring>
#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/drawing/Geometry.h"
#include "engine/Ref.h"

class Action;
class Renderer;
class Scene;

// Anything that has a place on the screen. A node owns its children, its timers and its actions; they run
// while the node is in the running scene, and end with it.
class Node : public Ref {
public:
    static constexpr int NoTag = -1;

    static RefPtr<Node> create() { return make<Node>(); }
    Node();
    ~Node() override;

    // The tree. A child with a higher z is drawn later, one below 0 behind its parent's own picture. Adding
    // none is harmless and gives none back.
    template <class T>
    T* addChild(RefPtr<T> child)
    {
        return addChild(child, child ? child->z() : 0, child ? child->tag() : NoTag);
    }
    template <class T>
    T* addChild(RefPtr<T> child, int z)
    {
        return addChild(child, z, child ? child->tag() : NoTag);
    }
    template <class T>
    T* addChild(RefPtr<T> child, int z, int tag)
    {
        T* raw = child.get();
        insertChild(std::move(child), z, tag);
        return raw;
    }
    void removeChild(Node* child);
    void removeChild(int tag);
    void removeAllChildren();
    // What leaves the tree lives until the tick ends, so a node may remove itself.
    void removeFromParent();
    // The child with this tag that was added first.
    Node* child(int tag) const;
    template <class T>
    T* child(int tag) const
    {
        return dynamic_cast<T*>(child(tag));
    }
    // In the order they were added.
    const std::vector<RefPtr<Node>>& children() const { return m_children; }
    // In the order they are drawn.
    const std::vector<Node*>& drawnChildren() const;
    Node* parent() const { return m_parent; }
    Scene* scene() const;
    // True while the scene it is in runs, also while a fade keeps that scene still.
    bool isRunning() const { return m_running; }

    int tag() const { return m_tag; }
    void setTag(int tag) { m_tag = tag; }
    int z() const { return m_z; }
    void setZ(int z);

    // Where it stands: position is the place of the anchor in the parent, in points, y up. Layers and scenes
    // stand by their lower-left corner until told to honour their anchor.
    Point position() const { return m_position; }
    void setPosition(Point position);
    void setPosition(float x, float y) { setPosition({x, y}); }
    Point anchor() const { return m_anchor; }
    void setAnchor(Point anchor);
    void setAnchor(float x, float y) { setAnchor({x, y}); }
    void setHonoursAnchor(bool honours);
    // Before scaling. For a picture its size in points.
    Size contentSize() const { return m_contentSize; }
    virtual void setContentSize(Size size);
    float width() const { return m_contentSize.width; }
    float height() const { return m_contentSize.height; }
    float scaleX() const { return m_scale.x; }
    float scaleY() const { return m_scale.y; }
    float scale() const { return m_scale.x; }
    void setScale(float scale) { setScale(scale, scale); }
    void setScale(float x, float y);
    // Degrees, clockwise.
    float rotation() const { return m_rotation; }
    void setRotation(float degrees);
    // Of what it covers in its parent.
    Rect boundingBox() const;
    // What its picture covers before turning. Animations draw larger than their content size.
    virtual Size drawnSize() const;
    // Moves it so that the middle of what it draws lies on this place in its parent.
    void centreOn(Point place);
    const Transform& toParent() const;
    Transform toWorld() const;
    Point pointToWorld(Point inNode) const { return toWorld() * inNode; }
    Point pointFromWorld(Point inWorld) const { return toWorld().inverse() * inWorld; }

    // A hidden node hides its children.
    bool isVisible() const { return m_visible; }
    virtual void setVisible(bool visible) { m_visible = visible; }
    void show() { setVisible(true); }
    // Whether it and everything above it is visible.
    bool isShown() const;
    // Neither passes to children.
    uint8_t opacity() const { return m_opacity; }
    virtual void setOpacity(uint8_t opacity) { m_opacity = opacity; }
    Color color() const { return m_color; }
    virtual void setColor(Color color) { m_color = color; }
    // The two in one, as pictures are drawn with them.
    Color tint() const { return {m_color.r, m_color.g, m_color.b, m_opacity}; }

    // Timers, named by the method they call. Setting one again re-times it, never doubles it; none fires in
    // the tick that set it. The method may take the seconds since its last call.
    template <class T, class... Seconds>
    void everyFrame(void (T::*step)(Seconds...), float firstDelay = 0)
    {
        setTimer(step, 0, firstDelay, true);
    }
    template <class T, class... Seconds>
    void every(void (T::*step)(Seconds...), float seconds)
    {
        setTimer(step, seconds, seconds, true);
    }
    template <class T, class... Seconds>
    void every(void (T::*step)(Seconds...), float seconds, float firstDelay)
    {
        setTimer(step, seconds, firstDelay, true);
    }
    template <class T, class... Seconds>
    void once(void (T::*step)(Seconds...), float delay = 0)
    {
        setTimer(step, 0, delay, false);
    }
    template <class T, class... Seconds>
    void stop(void (T::*step)(Seconds...))
    {
        stopTimer(keyOf(step));
    }

    // Actions start at the tick's next action step.
    Action* run(RefPtr<Action> action);
    void stopActions();
    bool hasActions() const;

    // Draws the node's own picture, in its own space. The renderer already stands there.
    virtual void draw(Renderer&) {}
    // Draws the node with its children.
    virtual void visit(Renderer& renderer, const Transform& parentToWorld);
    // Whether a touch at this place of the window may reach the node's children. Clips say no outside.
    virtual bool letsThrough(Point) const { return true; }
    // What the console's tree shows of it: a picture's path or a text.
    virtual std::string description() const { return {}; }

protected:
    // The node has become part of the running scene, or has left it.
    virtual void onEnter() {}
    virtual void onExit() {}
    // For pictures that move by themselves: called once a tick, after the actions.
    virtual void advance(float) {}
    void setAdvancing(bool advancing) { m_advancing = advancing; }

private:
    friend class Director;
    using TimerKey = std::array<std::byte, 2 * sizeof(void*)>;
    struct Timer;
    struct Work;

    template <class M>
    static TimerKey keyOf(M method)
    {
        TimerKey key{};
        static_assert(sizeof(method) <= sizeof(key));
        std::memcpy(key.data(), &method, sizeof(method));
        return key;
    }
    template <class T, class... Seconds>
    void setTimer(void (T::*step)(Seconds...), float interval, float delay, bool repeats)
    {
        auto* self = static_cast<T*>(this);
        setTimer(keyOf(step), interval, delay, repeats, [self, step](float seconds) {
            if constexpr (sizeof...(Seconds) == 0)
                (self->*step)();
            else
                (self->*step)(seconds);
        });
    }
    void setTimer(TimerKey key, float interval, float delay, bool repeats, std::function<void(float)> call);
    void stopTimer(TimerKey key);

    void insertChild(RefPtr<Node> child, int z, int tag);
    void detach(RefPtr<Node> child);
    void enter();
    void exit();
    Work& work();
    void runTimers(float seconds, bool everyFrame);
    void runActions(float seconds);
    bool hasWork() const { return m_work != nullptr || m_advancing; }
    void moved() { m_transformKnown = false; }

    Node* m_parent = nullptr;
    std::vector<RefPtr<Node>> m_children;
    mutable std::vector<Node*> m_drawnChildren;
    std::unique_ptr<Work> m_work;
    mutable Transform m_toParent;
    Point m_position;
    Point m_anchor;
    Point m_scale{1, 1};
    Size m_contentSize;
    float m_rotation = 0;
    int m_tag = NoTag;
    int m_z = 0;
    Color m_color;
    uint8_t m_opacity = 255;
    bool m_visible = true;
    bool m_running = false;
    bool m_advancing = false;
    bool m_honoursAnchor = true;
    mutable bool m_transformKnown = false;
    mutable bool m_sorted = false;
};
