#pragma once

#include "ui/DrumrollLib.h"
#include "ui/Screen.h"
#include "ui/ThumbnailGrid.h"
#include "ui/ViewChangeLib.h"
#include "ui/WhereSortButtonLib.h"

// A screen that shows things as thumbnails. Beside its back bar it has the buttons that choose the view, the
// filter and the order. What it shows is made anew when one of them has changed it, and when a screen that
// was opened from here has gone.
//
//     CharaListScene() : GridScreen("ListLabel.png", SortList::CharaList, ViewChangeLib::Kind::CharList)
//     {
//         ... what else stands at the top ...
//         addGrid();
//     }
class GridScreen : public Screen {
protected:
    GridScreen(const std::string& title, SortList list, ViewChangeLib::Kind view);

    // Fills the rest of the screen; called last.
    void addGrid();
    // Pushes a screen that may change what is shown here.
    void open(RefPtr<Scene> screen);

    // Finds what is to be shown, in its order, and tells how much it is.
    virtual int collect(DrumrollLib::Filter where, int8_t sort) = 0;
    // View 1 is attack, 2 hit points. All thumbnails have one size.
    virtual RefPtr<Node> makeThumbnail(int index, int8_t view) = 0;
    virtual void select(int index) = 0;
    // A finger held on a thumbnail does nothing more than a tap, unless a screen has details to show.
    virtual std::function<void(int index)> details() { return nullptr; }
    // For what tells how much is shown.
    virtual void hasCollected() {}

private:
    void collectAll();
    void show();
    void showAgain();

    ViewChangeLib* m_view;
    WhereSortButtonLib* m_order;
    int m_count = 0;
    // Null as long as there was nothing to show.
    ThumbnailGrid* m_grid = nullptr;
};
