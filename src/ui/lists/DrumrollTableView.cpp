#include "ui/lists/DrumrollTableView.h"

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
    if (row < Empty || row >= static_cast<int>(m_captions.size()) - Empty) return;
    if (row == m_selected)
        m_confirm();
    else
        select(row);
}

// The offset is 0 when the last caption is selected, and one row further down for each before it.
void DrumrollTableView::select(int row)
{
    m_selected = row;
    int last = static_cast<int>(m_captions.size()) - Empty - 1;
    setOffset({0, static_cast<float>(row - last) * rowHeight()});
}

void DrumrollTableView::settle()
{
    if (!m_isReleased) return;
    float now = offset().y;
    if (std::exchange(m_lastOffset, now) != now) return;
    int last = static_cast<int>(m_captions.size()) - Empty - 1;
    select(last + static_cast<int>(std::round(now / rowHeight())));
    if (offset().y == now) m_isReleased = false;
}
