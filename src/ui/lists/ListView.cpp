/*
 * Puts equal entries into the rows of a table and tells a tap from a held finger. cellSize()
 * measures the first entry, and cellAt() places a row by that size, with each entry that answers a
 * finger as a button tagged with its index. watchFinger() reads these tags back to learn which
 * entry is pressed.
 */
#include "ui/lists/ListView.h"

#include <algorithm>

RefPtr<ListView> ListView::create(Size view, Shape shape, Entries entries)
{
    auto list = make<ListView>(view, shape, std::move(entries));
    list->reload();
    return list;
}

ListView::ListView(Size view, Shape shape, Entries entries)
    : TableView(this, view, Direction::Vertical), m_shape(shape), m_entries(std::move(entries))
{
    if (m_entries.held) everyFrame(&ListView::watchFinger);
}

int ListView::cellCount(TableView&)
{
    // Rounds up: 11 entries in 5 columns need 3 rows, and no entries need 0.
    return (m_entries.count() + m_shape.columns - 1) / m_shape.columns;
}

Size ListView::cellSize(TableView&)
{
    m_entrySize = m_entries.count() > 0 ? m_entries.make(0)->contentSize() : Size{};
    return {width(), m_entrySize.height + m_shape.gap.height};
}

RefPtr<TableCell> ListView::cellAt(TableView&, int row)
{
    RefPtr<TableCell> cell = takeUsedCell();
    if (!cell) cell = TableCell::create();
    cell->removeAllChildren();
    // Stays the first child even when it gets no buttons, since watchFinger() looks for them
    // there.
    Menu* menu = cell->addChild(Menu::create());

    const int first = row * m_shape.columns, end = std::min(m_entries.count(), first + m_shape.columns);
    const float step = m_entrySize.width + m_shape.gap.width;
    // Centres a full row, so a short last one starts at the left: a width of 640 with 5 columns
    // and steps of 107 begins at 106.
    Point middle{(width() - step * static_cast<float>(m_shape.columns - 1)) / 2,
                 (m_entrySize.height + m_shape.gap.height) / 2};
    for (int index = first; index < end; ++index, middle.x += step) {
        RefPtr<Node> entry = m_entries.make(index);
        if (m_entries.tapped && !(m_entries.isOff && m_entries.isOff(index))) {
            auto button =
                MenuItem::create(std::move(entry), bind(this, [this, index] { m_entries.tapped(index); }),
                                 {m_shape.growth, m_shape.growth});
            button->setPosition(middle);
            menu->addChild(std::move(button), 0, index);
        } else {
            cell->addChild(std::move(entry))->centreOn(middle);
        }
    }
    return cell;
}

void ListView::watchFinger()
{
    int pressed = FingerHold::None;
    for (TableCell* cell : cellsInView())
        for (auto& button : cell->children().front()->children())
            if (static_cast<MenuItem&>(*button).isPressed()) pressed = button->tag();
    // Is told of None as well, so that it learns when no button is pressed any more.
    if (const int held = m_hold.held(pressed); held != FingerHold::None) m_entries.held(held);
}
