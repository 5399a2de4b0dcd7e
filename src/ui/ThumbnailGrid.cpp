/*
 * Lays out entries in rows for a table that asks for one row at a time, and builds their buttons
 * from the callbacks in Cells. Taps come from the menu items; long presses are found by looking in
 * every frame for a pressed button in the visible rows. The tag of a button ties the two together,
 * as it holds the index of the entry.
 */
#include "ui/ThumbnailGrid.h"

#include <algorithm>

#include "core/Base.h"
#include "engine/Clock.h"

namespace {

constexpr int None = -1;
constexpr float Gap = 7;

}  // namespace

RefPtr<ThumbnailGrid> ThumbnailGrid::create(Size view, Size thumbnail, Cells cells)
{
    auto grid = make<ThumbnailGrid>(view, thumbnail, std::move(cells));
    grid->reload();
    return grid;
}

ThumbnailGrid::ThumbnailGrid(Size view, Size thumbnail, Cells cells)
    : TableView(this, view, Direction::Vertical), m_thumbnail(thumbnail), m_cells(std::move(cells))
{
    // Without a held callback nobody watches, so watchFinger may call it unchecked.
    if (m_cells.held) everyFrame(&ThumbnailGrid::watchFinger);
}

int ThumbnailGrid::cellCount(TableView&)
{
    // Rounds up, so 11 entries take (11 + 4) / 5 = 3 rows and none take 0.
    return (m_cells.count() + Columns - 1) / Columns;
}

RefPtr<TableCell> ThumbnailGrid::cellAt(TableView&, int row)
{
    RefPtr<TableCell> cell = takeUsedCell();
    if (!cell) cell = TableCell::create();
    // A used cell still has the menu of the row it showed before.
    cell->removeAllChildren();
    Menu* menu = cell->addChild(Menu::create());
    // What five thumbnails and four gaps leave is split between both sides: 320 - 5 * 56 - 4 * 7 =
    // 12 gives 6 each.
    float margin = (width() - Columns * m_thumbnail.width - (Columns - 1) * Gap) / 2;
    // The last row may be short: with 11 entries, row 2 holds only index 10.
    int end = std::min(m_cells.count(), (row + 1) * Columns);
    for (int index = row * Columns; index < end; ++index) {
        auto button =
            MenuItem::create(m_cells.thumbnail(index), bind(this, [this, index] { m_cells.tapped(index); }));
        auto column = static_cast<float>(index % Columns);
        button->setPosition(margin + m_thumbnail.width / 2 + column * (m_thumbnail.width + Gap),
                            m_thumbnail.height / 2);
        menu->addChild(std::move(button), 0, index);
    }
    return cell;
}

void ThumbnailGrid::watchFinger()
{
    int pressed = None;
    for (TableCell* cell : cellsInView())
        for (auto& button : cell->children().front()->children())
            if (static_cast<MenuItem&>(*button).isPressed()) pressed = button->tag();
    // Another entry or a lifted finger starts the time anew, so time spent on one entry never
    // counts for the next.
    if (pressed != m_pressed) {
        m_pressed = pressed;
        m_pressedSince = Clock::ticks();
    } else if (pressed != None && Base::checkLongTap(m_pressedSince)) {
        m_pressed = None;
        m_cells.held(pressed);
    }
}
