#pragma once

#include <functional>

#include "engine/Menu.h"
#include "engine/TableView.h"

// Thumbnails, five a row: a tap chooses one, a finger held on it shows its details. A drag does nothing but
// scroll.
class ThumbnailGrid : public TableView, private TableSource {
public:
    static constexpr int Columns = 5;

    struct Cells {
        std::function<int()> count;
        // What is drawn for one entry: a thumbnail with its labels.
        std::function<RefPtr<Node>(int index)> thumbnail;
        std::function<void(int index)> tapped;
        std::function<void(int index)> held;
    };
    // All thumbnails have one size.
    static RefPtr<ThumbnailGrid> create(Size view, Size thumbnail, Cells cells);
    ThumbnailGrid(Size view, Size thumbnail, Cells cells);

private:
    int cellCount(TableView&) override;
    Size cellSize(TableView&) override { return {width(), m_thumbnail.height + 6}; }
    RefPtr<TableCell> cellAt(TableView&, int row) override;
    void watchFinger();

    Size m_thumbnail;
    Cells m_cells;
    // Since when the finger has been on which entry.
    int m_pressed = -1;
    int64_t m_pressedSince = 0;
};
