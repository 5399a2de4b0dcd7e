#include "app/GalleryPages.h"
#include "core/Routes.h"
#include "ui/WaitSceneChange.h"

// What no menu of the game leads to.
void GalleryPages::places(Node& page, Gallery& gallery)
{
    const std::pair<const char*, Routes::Screen> Places[] = {{"圖鑑", routes().pictureBook}};
    float y = 60;
    for (const auto& [name, screen] : Places) {
        addButton(page, name, fromTop(page, page.width() / 2, y),
                  [&gallery, screen](MenuItem*) { WaitSceneChange::change(gallery, screen()); });
        y += 44;
    }
}
