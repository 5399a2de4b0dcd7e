/*
 * Stacks the parts of a result panel downwards, with m_top as the one state they share. Each
 * method places its part below m_top and then lowers it, so the order of calls is the order on the
 * panel. addMembers also spreads its rows over the room that is left, so what comes before it
 * changes its spacing.
 */
#include "ui/results/ResultFrame.h"

#include <algorithm>

#include "ui/NumberLib.h"
#include "ui/Place.h"
#include "ui/Text.h"

ResultFrame::ResultFrame(float raised, const std::string& picture)
{
    setTexture(picture);
    auto head = Sprite::create("All/Result/Head.png");
    // The lower edge of the title, where the first part begins.
    m_top = height() - 12 + raised - head->height();
    placeCorner(*this, std::move(head), {-4, m_top});
}

Sprite* ResultFrame::addGuide(const std::string& text, float size)
{
    constexpr Color Violet{229, 2, 229};
    constexpr float Overlap = 12;
    auto guide = Sprite::create("All/Npc/ZuzivaveIcon.png");
    const Point corner{20, m_top - guide->height()};
    auto bubble = Sprite::create("All/Msg/MsgFrame.png");
    auto says = makeText(text, size, Violet, {bubble->width() - 35, bubble->height() - 19}, Align::Left,
                         AlignY::Center);
    placeCorner(*bubble, std::move(says), {24, 8});
    const Point bubbleMiddle{corner.x + guide->width() - Overlap + bubble->width() / 2,
                             corner.y + guide->height() / 2};
    placeMiddle(*this, std::move(bubble), bubbleMiddle);
    m_top = corner.y;
    // Added after the bubble, so the guide lies over it where the two overlap by 12.
    return placeCorner(*this, std::move(guide), corner);
}

std::vector<CharaExpWindow*> ResultFrame::addMembers(const std::vector<_CharaData>& members, int32_t gain,
                                                     const CharaExpTable& table)
{
    // What may still come below them has room.
    constexpr float Gap = 4, Below = 48;
    std::vector<CharaExpWindow*> windows;
    for (const _CharaData& member : members)
        windows.push_back(addChild(CharaExpWindow::create(member, gain, table)));
    // The first window gives the measure for all, so there must be one. Without members m_top
    // stays as it was.
    if (windows.empty()) return windows;
    const Size step{windows[0]->width() + Gap, windows[0]->height() + Gap};
    // Two to a row, rounded up: 5 members take 3 rows.
    const auto rows = static_cast<float>((windows.size() + 1) / 2);
    // Half of the spare room goes above the rows, but at least 2. With m_top at 300 and 3 rows of
    // 64, 60 are spare and 30 are skipped.
    m_top -= std::max(2.0f, (m_top - Below - rows * step.height) / 2);
    for (size_t i = 0; i < windows.size(); ++i) {
        // Each even index opens a new row and stands on the left; an odd last member leaves the
        // right side empty.
        if (i % 2 == 0) m_top -= step.height;
        windows[i]->centreOn(
            {width() / 2 + step.width * (i % 2 ? 0.5f : -0.5f), m_top + (step.height - Gap) / 2});
    }
    return windows;
}

void ResultFrame::addMoney(int64_t money)
{
    auto label = Sprite::create("All/Reward/GoldRewardLabel.png");
    m_top -= 4 + label->height();
    // The label ends at x and the amount begins 10 to the right of it, so longer amounts grow to
    // the right.
    const float x = width() / 2 - 30;
    placeCorner(*this, NumberLib::makeNum({"All/Number/GoldNum.png"}, money), {x + 10, m_top - 2});
    const float left = x - label->width();
    placeCorner(*this, std::move(label), {left, m_top});
}

TreasureGrid* ResultFrame::addChests(const std::string& label, const std::vector<TreasureGrid::Chest>& chests,
                                     int places)
{
    auto title = Sprite::create(label);
    m_top -= 4 + title->height();
    placeCorner(*this, std::move(title), {18, m_top});
    TreasureGrid* grid = addChild(TreasureGrid::create(chests, places));
    grid->setPosition(30, m_top);
    m_top -= grid->height();
    return grid;
}
