/*
 * Turns a table into a wheel whose choice is nothing but its scroll offset: selected() reads a row
 * out of it and select() writes one into it. A tap turns the wheel or, on the middle row, calls
 * the confirm callback. Once the finger has gone, settle() waits until the table stands still and
 * then snaps it to a whole row.
 */
#include "ui/lists/DrumrollTableView.h"

#include <algorithm>
#include <cmath>

#include "ui/Text.h"

namespace {

// Above the pop-up that the drum stands in.
constexpr int DrumPriority = -130;

}  // namespace

RefPtr<DrumrollTableView> DrumrollTableView::create(Size view, std::vector<std::string> captions,
                                                    int selected, std::function<void()> confirm)
{
    return make<DrumrollTableView>(view, std::move(captions), selected, std::move(confirm));
}

DrumrollTableView::DrumrollTableView(Size view, std::vector<std::string> captions, int selected,
                                     std::function<void()> confirm)
    : TableView(this, view, Direction::Vertical),
      m_captions(std::move(captions)),
      m_confirm(std::move(confirm))
{
    const std::string blank = "　";
    // The blanks let the first and the last caption reach the middle. Rows count them too: three
    // captions are rows 2 to 4 of 7, and the row passed in must be counted the same way.
    m_captions.insert(m_captions.begin(), Empty, blank);
    m_captions.insert(m_captions.end(), Empty, blank);
    setTouchPriority(DrumPriority);
    reload();
    select(selected);
    everyFrame(&DrumrollTableView::settle, 0.25f);
}

RefPtr<TableCell> DrumrollTableView::cellAt(TableView&, int index)
{
    RefPtr<TableCell> cell = takeUsedCell();
    if (!cell) cell = TableCell::create();
    cell->removeAllChildren();
    Size row{width(), rowHeight()};
    cell->addChild(makeText(m_captions[index], 14, Black, row, Align::Center, AlignY::Center))
        ->setPosition(row.middle());
    return cell;
}

void DrumrollTableView::cellTapped(TableView&, TableCell& cell)
{
    int row = cell.index();
    if (row < Empty || row > lastRow()) return;
    if (row == selected())
        m_confirm();
    else
        select(row);
}

// The offset is 0 when the last caption is selected, and one row further down for each before it.
void DrumrollTableView::select(int row)
{
    setOffset({0, static_cast<float>(row - lastRow()) * rowHeight()});
}

int DrumrollTableView::selected() const
{
    const int row = lastRow() + static_cast<int>(std::round(offset().y / rowHeight()));
    // Pulled past an end, the offset would name a blank row.
    return std::clamp(row, Empty, lastRow());
}

void DrumrollTableView::settle()
{
    if (!m_isReleased) return;
    float now = offset().y;
    // Still moving since the last look, a quarter of a second ago.
    if (std::exchange(m_lastOffset, now) != now) return;
    select(selected());
    // A wheel that had to be moved is looked at again; one that already stood on its row is done.
    if (offset().y == now) m_isReleased = false;
}
