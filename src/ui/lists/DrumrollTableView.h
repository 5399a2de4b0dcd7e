#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/nodes/TableView.h"

// A wheel of captions, five in view, the middle one selected. Let go between two rows it settles on the
// nearer one; a tap on a row turns it there, and a tap on the selected one confirms.
class DrumrollTableView final : public TableView, private TableSource {
public:
    // Two empty rows stand above and below the captions, so that the first is row 2.
    static RefPtr<DrumrollTableView> create(Size view, std::vector<std::string> captions, int selected,
                                            std::function<void()> confirm);
    DrumrollTableView(Size view, std::vector<std::string> captions, int selected,
                      std::function<void()> confirm);

    // The row in the middle, also while it still turns.
    int selected() const;

private:
    static constexpr int Empty = 2;

    int cellCount(TableView&) override { return static_cast<int>(m_captions.size()); }
    Size cellSize(TableView&) override { return {width(), rowHeight()}; }
    RefPtr<TableCell> cellAt(TableView&, int index) override;
    void cellTapped(TableView&, TableCell& cell) override;
    void touchHasEnded() override { m_isReleased = true; }
    float rowHeight() const { return height() / 5; }
    int lastRow() const { return static_cast<int>(m_captions.size()) - Empty - 1; }
    void select(int row);
    void settle();

    std::vector<std::string> m_captions;
    std::function<void()> m_confirm;
    bool m_isReleased = false;
    float m_lastOffset = 0;
};
