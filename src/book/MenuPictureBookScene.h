#pragma once

#include "records/home/PictureBookLib.h"
#include "ui/lists/ListScreen.h"

// The first page of the collection book: its characters, and three kinds of stories.
class MenuPictureBookScene final : public ListScreen {
public:
    MenuPictureBookScene();

private:
    void open(const PictureBookMenuData& entry);
    void goBack() override;
};
