#pragma once

#include <functional>

#include "engine/nodes/Layer.h"

enum class Direction { Horizontal, Vertical, Both };

// Shows a part of its content, which a finger drags. The offset is the place of the content's lower-left
// corner in the view: y = view height - content height shows the top, 0 the bottom.
class ScrollView : public Layer {
public:
    static constexpr int Priority = -129;

    static RefPtr<ScrollView> create(Size view, RefPtr<Node> content = nullptr,
                                     Direction direction = Direction::Both);
    // Without content it gets an empty node of the view's size.
    ScrollView(Size view, RefPtr<Node> content, Direction direction);

    Node* content() const { return m_content.get(); }
    // Takes the old content's place, at offset (0, 0).
    void setContent(RefPtr<Node> content);
    void setContentArea(Size size) { m_content->setContentSize(size); }
    Size viewSize() const { return contentSize(); }
    Direction direction() const { return m_direction; }

    Point offset() const { return m_content->position(); }
    // At once and as given, also beyond the range. Stops any movement.
    void setOffset(Point offset);
    void scrollTo(Point offset, float seconds);
    // The range in which the view comes to rest. Content smaller than the view stands at its top left.
    Point leastOffset() const;
    Point greatestOffset() const;
    Point withinRange(Point offset) const;

    bool bounces() const { return m_bounces; }
    void setBounces(bool bounces) { m_bounces = bounces; }
    // Switched off, the view is a clip alone: it neither scrolls nor claims a touch, and leaves its buttons
    // be.
    void setScrollEnabled(bool enabled) { setTouchEnabled(enabled); }
    void setOnScroll(std::function<void(ScrollView*)> onScroll) { m_onScroll = std::move(onScroll); }

    bool isDragging() const { return m_held && m_touchMoved; }
    bool isMoving() const
    {
        return isDragging() || m_speed != Point{} || m_drawn != Point{} || m_targetSeconds > 0;
    }
    // Whether the touch now held, or lifted in this tick, moved more than a few points along an axis that
    // scrolls, or has stopped the content. Buttons inside do not fire after one that did. Without bouncing,
    // an axis on which the content fits does not scroll.
    bool hasTouchMoved() const { return m_touchMoved; }
    // The same for any view that the node lies in.
    static bool isDragging(const Node& inside);

    bool takesTouch(const Touch& touch) const override { return covers(touch.position); }
    void touchBegan(const Touch& touch) override;
    void touchMoved(const Touch& touch) override;
    void touchEnded(const Touch& touch) override;
    void touchCancelled(const Touch& touch) override;
    void visit(Renderer& renderer, const Transform& parentToWorld) override;
    bool letsThrough(Point windowPoint) const override;

protected:
    bool covers(Point windowPoint) const;
    void advance(float seconds) override;
    // The offset has changed.
    virtual void scrolled();

private:
    Point alongAxes(Point distance) const;
    void moveTo(Point offset);
    void letGo();
    void comeToRest();
    void glide(float seconds);

    // Kept, so that it still measures the view when all children were removed.
    RefPtr<Node> m_content;
    std::function<void(ScrollView*)> m_onScroll;
    // In points a second.
    Point m_speed;
    // How far the finger has drawn the content since the last tick.
    Point m_drawn;
    Point m_target;
    float m_targetSeconds = 0;
    Direction m_direction;
    bool m_bounces = true;
    bool m_held = false;
    bool m_touchMoved = false;
};
