#include "app/GalleryPages.h"
#include "core/Routes.h"
#include "ui/WaitSceneChange.h"

// What no menu of the game leads to.
void GalleryPages::places(Node& page, Gallery& gallery)
{
    addButton(page, "圖鑑", fromTop(page, page.width() / 2, 60),
              [&gallery](MenuItem*) { WaitSceneChange::change(gallery, routes().pictureBook()); });
}
