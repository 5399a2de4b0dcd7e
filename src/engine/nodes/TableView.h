#pragma once

#include <vector>

#include "engine/nodes/ScrollView.h"

class TableView;

// One row. Rows are used again when they leave the view; a row's content is its children.
class TableCell : public Node {
public:
    static RefPtr<TableCell> create() { return make<TableCell>(); }
    TableCell() { setHonoursAnchor(false); }
    static constexpr int NoIndex = -1;
    int index() const { return m_index; }

private:
    friend class TableView;
    int m_index = NoIndex;
};

// What a table shows and what its taps do. It outlives the table.
class TableSource {
public:
    virtual ~TableSource() = default;
    virtual int cellCount(TableView& table) = 0;
    // The same for every row.
    virtual Size cellSize(TableView& table) = 0;
    // Ask the table for a used cell first, and make one when it has none. Its size and place are the table's
    // work.
    virtual RefPtr<TableCell> cellAt(TableView& table, int index) = 0;
    virtual void cellTapped(TableView&, TableCell&) {}
    virtual void cellHighlighted(TableView&, TableCell&) {}
    // Also when a drag begins.
    virtual void cellUnhighlighted(TableView&, TableCell&) {}
};

// A list of equal rows: vertical ones begin at the top. It passes touches on, so a row may hold buttons: the
// row's tap is reported before its button fires, and after a drag neither comes.
class TableView : public ScrollView {
public:
    // Empty until it is loaded.
    static RefPtr<TableView> create(TableSource* source, Size view,
                                    Direction direction = Direction::Vertical);
    TableView(TableSource* source, Size view, Direction direction);

    TableSource* source() const { return m_source; }
    // Asks for everything anew and shows the top, or keeps the offset as far as the new length allows.
    void reload();
    void reloadKeepingOffset();
    // Null when there is none.
    RefPtr<TableCell> takeUsedCell();
    // The cell of a row, when it is in view.
    TableCell* cell(int index) const;
    std::vector<TableCell*> cellsInView() const;

    void touchBegan(const Touch& touch) override;
    void touchMoved(const Touch& touch) override;
    void touchEnded(const Touch& touch) override;
    void touchCancelled(const Touch& touch) override;

protected:
    void onExit() override { unhighlight(); }
    void scrolled() override;
    // Comes after everything else that the end of a touch does.
    virtual void touchHasEnded() {}

private:
    bool isVertical() const { return direction() == Direction::Vertical; }
    void load();
    void fill();
    void retire(RefPtr<TableCell> cell);
    void unhighlight();

    TableSource* m_source;
    std::vector<RefPtr<TableCell>> m_cells;
    std::vector<RefPtr<TableCell>> m_used;
    RefPtr<TableCell> m_highlighted;
    Size m_cellSize;
    int m_count = 0;
};
