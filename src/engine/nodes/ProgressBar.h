#pragma once

#include "engine/nodes/Action.h"
#include "engine/nodes/Sprite.h"

// Shows so many per cent of a picture. It grows from the midpoint (0 to 1, y up) along the axes that change:
// (0, 0) with (1, 0) from the left, (0, 0) with (0, 1) upwards.
class ProgressBar : public Node {
public:
    static RefPtr<ProgressBar> create(const std::string& path, Point midpoint = {0, 0},
                                      Point change = {1, 0});
    static RefPtr<ProgressBar> create(RefPtr<Sprite> picture, Point midpoint = {0, 0}, Point change = {1, 0});
    ProgressBar(RefPtr<Texture> texture, Rect piece, Point midpoint, Point change);

    float percent() const { return m_percent; }
    // Kept within 0 to 100.
    void setPercent(float percent);
    void setMidpoint(Point midpoint) { m_midpoint = midpoint; }
    void setChange(Point change) { m_change = change; }

    void draw(Renderer& renderer) override;
    std::string description() const override { return m_texture->path(); }

private:
    RefPtr<Texture> m_texture;
    Rect m_piece;
    Point m_midpoint;
    Point m_change;
    float m_percent = 0;
};

namespace Actions {

// Fills a progress bar from one per cent to another.
RefPtr<TimedAction> fillBar(float seconds, float from, float to);

}  // namespace Actions
