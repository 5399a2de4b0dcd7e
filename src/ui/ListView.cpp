/*
 * Serves as its own table source: TableView asks for cells, and cellAt fills each with the row
 * that the callback builds. Loading waits until create, because the base class is built before the
 * callbacks are set.
 */
#include "ui/ListView.h"

RefPtr<ListView> ListView::create(Size view, float rowHeight, std::function<int()> count,
                                  std::function<RefPtr<Node>(int)> row)
{
    auto list = make<ListView>(view, rowHeight, std::move(count), std::move(row));
    list->reload();
    return list;
}

ListView::ListView(Size view, float rowHeight, std::function<int()> count,
                   std::function<RefPtr<Node>(int)> row)
    : TableView(this, view, Direction::Vertical),
      m_rowHeight(rowHeight),
      m_count(std::move(count)),
      m_row(std::move(row))
{
}

void ListView::onTap(std::function<void(int)> tap)
{
    m_tap = std::move(tap);
    // Rows already built hold no button until they are made again.
    reloadKeepingOffset();
}

RefPtr<TableCell> ListView::cellAt(TableView&, int index)
{
    RefPtr<TableCell> cell = takeUsedCell();
    if (!cell) cell = TableCell::create();
    // A used cell still holds the row it was filled with before.
    cell->removeAllChildren();
    RefPtr<Node> row = m_row(index);
    Point middle{width() / 2, m_rowHeight / 2};
    if (!m_tap) {
        row->setPosition(middle);
        cell->addChild(std::move(row));
        return cell;
    }
    // The index is copied, but m_tap is read at the tap.
    auto button = MenuItem::create(std::move(row), bind(this, [this, index] { m_tap(index); }), {1.1f, 1.1f});
    button->setPosition(middle);
    cell->addChild(Menu::create({std::move(button)}));
    return cell;
}
