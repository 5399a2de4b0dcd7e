#pragma once

#include <functional>

#include "engine/Menu.h"
#include "engine/TableView.h"

// A list of equal rows, each built when it comes into view. A row may hold buttons; a tap on the rest of it
// is the row's own. A drag does nothing but scroll.
//
//     m_list = addChild(ListView::create({width(), top - bottom}, 76, count, [this](int i) { return
//     makeRow(i); }));
class ListView : public TableView, private TableSource {
public:
    // The row stands in the middle of its cell. The count is asked for at every reload.
    static RefPtr<ListView> create(Size view, float rowHeight, std::function<int()> count,
                                   std::function<RefPtr<Node>(int index)> row);
    ListView(Size view, float rowHeight, std::function<int()> count,
             std::function<RefPtr<Node>(int index)> row);

    // Makes each row a button that grows a little while it is pressed.
    void onTap(std::function<void(int index)> tap);

private:
    int cellCount(TableView&) override { return m_count(); }
    Size cellSize(TableView&) override { return {width(), m_rowHeight}; }
    RefPtr<TableCell> cellAt(TableView&, int index) override;

    float m_rowHeight;
    std::function<int()> m_count;
    std::function<RefPtr<Node>(int)> m_row;
    std::function<void(int)> m_tap;
};
