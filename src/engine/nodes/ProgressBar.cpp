/*
 * Draws a cut-out of a picture whose size follows a percentage. For each axis the percentage
 * becomes a start and a length between 0 and 1, and draw applies both to the source piece and to
 * the content size, so the picture is uncovered rather than squeezed. The fill action only feeds
 * setPercent over time.
 */
#include "engine/nodes/ProgressBar.h"

#include <algorithm>

namespace {

class FillBar final : public TimedAction {
public:
    FillBar(float seconds, float from, float to) : TimedAction(seconds), m_from(from), m_to(to) {}
    // Halfway from 20 to 80 sets 50. The cast is unchecked, so this action may run on a
    // ProgressBar only.
    void progress(Node& node, float done) override
    {
        static_cast<ProgressBar&>(node).setPercent(m_from + (m_to - m_from) * done);
    }

private:
    float m_from;
    float m_to;
};

// The part of a length of 1 that shows.
struct Shown {
    float start;
    float length;

    // An axis with change 0 keeps its full length. With change 1, 40 per cent filled and midpoint
    // 0.5, the length is 0.4 and the start 0.3; midpoint 1 would give 0.8 and is clamped to 0.6,
    // flush with the end.
    Shown(float midpoint, float change, float filled) : start(0), length(1 - change + change * filled)
    {
        start = std::clamp(midpoint - length / 2, 0.0f, 1 - length);
    }
};

}  // namespace

RefPtr<TimedAction> Actions::fillBar(float seconds, float from, float to)
{
    return make<FillBar>(seconds, from, to);
}

RefPtr<ProgressBar> ProgressBar::create(const std::string& path, Point midpoint, Point change)
{
    return create(Sprite::create(path), midpoint, change);
}

RefPtr<ProgressBar> ProgressBar::create(RefPtr<Sprite> picture, Point midpoint, Point change)
{
    return make<ProgressBar>(picture->texture(), picture->piece(), midpoint, change);
}

ProgressBar::ProgressBar(RefPtr<Texture> texture, Rect piece, Point midpoint, Point change)
    : m_texture(std::move(texture)), m_piece(piece), m_midpoint(midpoint), m_change(change)
{
    setAnchor(0.5f, 0.5f);
    setContentSize(piece.size());
}

void ProgressBar::setPercent(float percent)
{
    m_percent = std::clamp(percent, 0.0f, 100.0f);
}

void ProgressBar::draw(Renderer& renderer)
{
    // Needed for a bar whose change is below 1 on both axes, which would otherwise still show
    // something at 0.
    if (m_percent == 0) return;
    Shown across(m_midpoint.x, m_change.x, m_percent / 100), up(m_midpoint.y, m_change.y, m_percent / 100);
    // The piece counts y from the top, the bar from the bottom: the lowest quarter starts at 0.75
    // of the piece's height.
    Rect piece{m_piece.x + across.start * m_piece.width,
               m_piece.y + (1 - up.start - up.length) * m_piece.height, across.length * m_piece.width,
               up.length * m_piece.height};
    Rect place{across.start * width(), up.start * height(), across.length * width(), up.length * height()};
    renderer.drawPiece(*m_texture, piece, place, tint());
}
