/*
 * Shows a long list of equal rows with cells for those in view alone. Loading asks the source for
 * the count and the size; filling, which follows each load and each scroll, retires the cells that
 * left and asks the source for those that came in. Retired cells wait until the source takes them
 * again. A touch highlights one cell, and a tap is reported only if that highlight lasts to the
 * end of the touch.
 */
#include "engine/nodes/TableView.h"

#include <algorithm>
#include <cassert>
#include <cmath>

RefPtr<TableView> TableView::create(TableSource* source, Size view, Direction direction)
{
    return make<TableView>(source, view, direction);
}

TableView::TableView(TableSource* source, Size view, Direction direction)
    : ScrollView(view, nullptr, direction), m_source(source)
{
    assert(direction != Direction::Both);
}

void TableView::reload()
{
    load();
    // Makes the distance from the start 0 in fill, so that the first row comes first.
    setOffset({0, leastOffset().y});
    fill();
}

void TableView::reloadKeepingOffset()
{
    load();
    setOffset(withinRange(offset()));
    fill();
}

void TableView::load()
{
    // Comes before the cells are retired, so that the source still sees the row's index.
    unhighlight();
    for (auto& cell : std::exchange(m_cells, {})) retire(cell);
    m_count = m_source ? m_source->cellCount(*this) : 0;
    m_cellSize = m_source ? m_source->cellSize(*this) : Size{};
    auto rows = static_cast<float>(m_count);
    setContentArea(isVertical() ? Size{m_cellSize.width, m_cellSize.height * rows}
                                : Size{m_cellSize.width * rows, m_cellSize.height});
}

// Gives every row in view its cell, and keeps the cells of the others for later.
void TableView::fill()
{
    float length = isVertical() ? m_cellSize.height : m_cellSize.width;
    if (m_count == 0 || length <= 0) return;
    float from = isVertical() ? offset().y - leastOffset().y : -offset().x;
    float to = from + (isVertical() ? height() : width());
    // With rows of 40, a view of 100 and a distance of 50, first is 1 and last is 4 - 1 = 3. A
    // list pulled beyond its start gives a negative distance, hence the bound at 0.
    int first = std::max(0, static_cast<int>(std::floor(from / length)));
    int last = std::min(m_count, static_cast<int>(std::ceil(to / length))) - 1;

    const auto isInView = [&](const TableCell& cell) {
        return cell.index() >= first && cell.index() <= last;
    };
    if (m_highlighted && !isInView(*m_highlighted)) {
        // The finger does not tap what takes its cell next. The source may reload the table here.
        unhighlight();
        // The count, the size and the offset may all be new, so the bounds are worked out again.
        // The highlight is gone by now.
        return fill();
    }
    // Done before new cells are asked for, so that the source can take these up in the same pass.
    std::erase_if(m_cells, [&](auto& cell) {
        if (isInView(*cell)) return false;
        retire(cell);
        return true;
    });
    for (int index = first; index <= last; ++index) {
        if (cell(index)) continue;
        RefPtr<TableCell> cell = m_source->cellAt(*this, index);
        assert(cell);
        auto along = static_cast<float>(index) * length;
        cell->m_index = index;
        cell->setContentSize(m_cellSize);
        // Heights count from the bottom: in a content 400 high with rows of 40, row 0 stands at
        // 360 and row 1 at 320.
        cell->setPosition(isVertical() ? Point{0, content()->height() - along - length} : Point{along, 0});
        m_cells.push_back(cell);
        content()->addChild(cell, index);
    }
}

void TableView::retire(RefPtr<TableCell> cell)
{
    cell->m_index = TableCell::NoIndex;
    cell->removeFromParent();
    m_used.push_back(std::move(cell));
}

RefPtr<TableCell> TableView::takeUsedCell()
{
    if (m_used.empty()) return nullptr;
    // It still has its old children, so the source must set its content anew.
    RefPtr<TableCell> cell = std::move(m_used.back());
    m_used.pop_back();
    return cell;
}

TableCell* TableView::cell(int index) const
{
    for (auto& cell : m_cells)
        if (cell->index() == index) return cell.get();
    return nullptr;
}

std::vector<TableCell*> TableView::cellsInView() const
{
    std::vector<TableCell*> cells;
    for (auto& cell : m_cells) cells.push_back(cell.get());
    // New cells are put at the end of m_cells, so after scrolling back their order is not that of
    // the rows.
    std::sort(cells.begin(), cells.end(), [](auto* a, auto* b) { return a->index() < b->index(); });
    return cells;
}

void TableView::scrolled()
{
    fill();
    ScrollView::scrolled();
}

void TableView::touchBegan(const Touch& touch)
{
    ScrollView::touchBegan(touch);
    unhighlight();
    if (hasTouchMoved()) return;
    for (auto& cell : m_cells) {
        if (!Rect{0, 0, cell->width(), cell->height()}.contains(touch.in(*cell))) continue;
        m_highlighted = cell;
        if (m_source) m_source->cellHighlighted(*this, *cell);
        break;
    }
}

void TableView::touchMoved(const Touch& touch)
{
    ScrollView::touchMoved(touch);
    if (hasTouchMoved() || isDragging(*this)) unhighlight();
}

void TableView::touchEnded(const Touch& touch)
{
    ScrollView::touchEnded(touch);
    // The row is noted first, because unhighlighting calls the source. Without a highlight it is
    // NoIndex, for which no cell is found.
    const int row = m_highlighted ? m_highlighted->index() : TableCell::NoIndex;
    unhighlight();
    // The source may have reloaded the table.
    RefPtr<TableCell> tapped(cell(row));
    if (tapped && m_source && covers(touch.position)) m_source->cellTapped(*this, *tapped);
    touchHasEnded();
}

void TableView::touchCancelled(const Touch& touch)
{
    ScrollView::touchCancelled(touch);
    unhighlight();
    touchHasEnded();
}

void TableView::unhighlight()
{
    // Cleared before the call, so that a source which reloads from there is not told twice.
    RefPtr<TableCell> cell = std::exchange(m_highlighted, nullptr);
    if (cell && m_source) m_source->cellUnhighlighted(*this, *cell);
}
