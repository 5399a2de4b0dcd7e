#pragma once

#include <functional>

#include "engine/nodes/Menu.h"
#include "engine/nodes/TableView.h"
#include "ui/FingerHold.h"

// Equal entries, one below the other or several a row, each built when it comes into view. A tap chooses one,
// a finger held on it shows its details, and a drag does nothing but scroll. An entry may hold buttons of its
// own.
//
//     addChild(ListView::create(area().size(), ListView::rows(20), {.count = count, .make = makeRow}));
class ListView : public TableView, private TableSource {
public:
    struct Shape {
        int columns;
        // Between the columns, and between the rows.
        Size gap;
        // How much an entry grows while it is pressed.
        float growth;
    };
    static constexpr Shape rows(float gap) { return {1, {0, gap}, 1.1f}; }
    static constexpr Shape grid(int columns = 5) { return {columns, {7, 6}, 1.2f}; }

    struct Entries {
        // Asked at every reload.
        std::function<int()> count;
        // All have the size of the first.
        std::function<RefPtr<Node>(int index)> make;
        std::function<void(int index)> tapped = nullptr;
        std::function<void(int index)> held = nullptr;
        // Those that answer no finger. Without a tap that is all of them.
        std::function<bool(int index)> isOff = nullptr;
    };
    static RefPtr<ListView> create(Size view, Shape shape, Entries entries);
    ListView(Size view, Shape shape, Entries entries);

private:
    int cellCount(TableView&) override;
    Size cellSize(TableView&) override;
    RefPtr<TableCell> cellAt(TableView&, int row) override;
    void watchFinger();

    Shape m_shape;
    Entries m_entries;
    Size m_entrySize;
    FingerHold m_hold;
};
