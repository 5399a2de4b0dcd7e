#pragma once

#include "records/home/PictureBookLib.h"
#include "ui/lists/ListScreen.h"

// A list of the collection book. Who comes back from what it has opened finds it where they left it; who
// enters it anew, at its top.
class BookList : public ListScreen {
protected:
    explicit BookList(PictureBookShareLib::List list) : m_list(list) {}

    // Once its entries are there.
    void returnToPlace();
    // Before it opens something in its own place.
    void keepPlace() { pictureBookShare().offsets[m_list] = place(); }
    void forgetPlace() { pictureBookShare().offsets.erase(m_list); }

private:
    PictureBookShareLib::List m_list;
};
