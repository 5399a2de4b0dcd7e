/*
 * Lays a result panel out from the top down, with m_top as the lower edge of what has been placed
 * so far. The constructor sets it below the head, and each guide moves it down by the guide's
 * height.
 */
#include "ui/ResultFrame.h"

#include "ui/Place.h"
#include "ui/Text.h"

ResultFrame::ResultFrame(const std::string& picture)
{
    setTexture(picture);
    auto head = Sprite::create("All/Result/Head.png");
    m_top = height() - 12 - head->height();
    placeCorner(*this, std::move(head), {-4, m_top});
}

void ResultFrame::addGuide(const std::string& text, float size)
{
    constexpr Color Violet{229, 2, 229};
    constexpr float Overlap = 12;
    auto guide = Sprite::create("All/Npc/ZuzivaveIcon.png");
    const Point corner{20, m_top - guide->height()};
    auto bubble = Sprite::create("All/Msg/MsgFrame.png");
    auto says = makeText(text, size, Violet, {bubble->width() - 35, bubble->height() - 19}, Align::Left,
                         AlignY::Center);
    placeCorner(*bubble, std::move(says), {24, 8});
    // The bubble goes in before the guide, so she is drawn over the 12 points they share.
    placeMiddle(*this, std::move(bubble),
                {corner.x + guide->width() - Overlap + bubble->width() / 2, corner.y + guide->height() / 2});
    placeCorner(*this, std::move(guide), corner);
    m_top = corner.y;
}
