#pragma once

#include <functional>

#include "engine/Layer.h"

enum class Direction { Horizontal, Vertical, Both };

// Shows a part of its content, which a finger drags. The offset is the place of the content's lower-left corner
// in the view: y = view height - content height shows the top, 0 the bottom.
class ScrollView : public Layer {
public:
    static constexpr int Priority = -129;

    static RefPtr<ScrollView> create(Size view, RefPtr<Node> content = nullptr, Direction direction = Direction::Both);
    ScrollView(Size view, RefPtr<Node> content, Direction direction);

    Node* content() const { return m_content; }
    // Also gives the view its new range.
    void setContentArea(Size size);
    Size viewSize() const { return contentSize(); }
    void setViewSize(Size size);
    void setDirection(Direction direction) { m_direction = direction; }
    Direction direction() const { return m_direction; }

    Point offset() const;
    // At once, and stops any movement.
    void setOffset(Point offset);
    void scrollTo(Point offset, float seconds);
    Point leastOffset() const;
    Point greatestOffset() const;

    void setBounces(bool bounces) { m_bounces = bounces; }
    void setClips(bool clips) { m_clips = clips; }
    // Switched off, the view is a clip alone: it neither scrolls nor claims a touch, and leaves its buttons be.
    void setScrollEnabled(bool enabled) { setTouchEnabled(enabled); }
    void setOnScroll(std::function<void(ScrollView*)> onScroll) { m_onScroll = std::move(onScroll); }

    bool isDragging() const { return m_dragging; }
    bool isMoving() const;
    // Whether the touch now held, or the last one, moved more than a few points along an axis that scrolls.
    // Buttons inside do not fire after one that did.
    bool hasTouchMoved() const { return m_touchMoved; }

    bool touchBegan(const Touch& touch) override;
    void touchMoved(const Touch& touch) override;
    void touchEnded(const Touch& touch) override;
    void touchCancelled(const Touch& touch) override;
    void visit(Renderer& renderer, const Transform& parentToWorld) override;
    bool letsThrough(Point windowPoint) const override;

protected:
    void advance(float seconds) override;
    virtual void scrolled();

private:
    Node* m_content;
    std::function<void(ScrollView*)> m_onScroll;
    Point m_speed;
    Point m_target;
    float m_targetSeconds = 0;
    Direction m_direction;
    bool m_bounces = true;
    bool m_clips = true;
    bool m_dragging = false;
    bool m_touchMoved = false;
};
