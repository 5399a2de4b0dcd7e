/*
 * Shows the first page of the book, a note above a list of entries, and sends a tap to the screen
 * for the kind of the entry. Three kinds ask the server first through BookRequests, while the
 * countries are listed at once from records at hand.
 */
#include "book/MenuPictureBookScene.h"

#include "book/BookRequests.h"
#include "book/StoryLists.h"
#include "core/Routes.h"
#include "engine/Director.h"
#include "ui/LayoutLib.h"
#include "ui/Place.h"

namespace {

RefPtr<Node> makeEntry(const PictureBookMenuData& entry)
{
    auto frame = Sprite::create("All/Frame/ListButton.png");
    placeMiddle(*frame, Sprite::create(entry.image), frame->contentSize().middle());
    return frame;
}

}  // namespace

MenuPictureBookScene::MenuPictureBookScene()
{
    // Drops the kept places with everything else that the lists of the book share, so coming
    // through this page starts each of them at its top.
    pictureBookShare() = {};
    addHeader();
    addFooter();
    Node* picture = addBackBarOver(Sprite::create("Menu/PictureBook/Bg.png"), ReturnLib::Length::Short,
                                   "PictureBookLabel.png");
    const float width = 0.85f * this->width() * Director::get().contentScale();
    auto note = LayoutLib::makeAttensionWindowMsg(
        "\n角色圖鑑會顯示已經獲得的角色。\n故事則是所屬任務完成之後會顯示。\n", 4, width, false);
    const Point middle{picture->width() / 2, note->height() / 2};
    placeMiddle(*picture, std::move(note), middle);

    takeFromTop(10);
    addRows<PictureBookMenuData>(
        {.collect = [] { return PictureBookLib::setMenu(UserLib::readStatusData()); },
         .make = makeEntry,
         .tapped = [this](auto& entry) { open(entry); }},
        13);
    // Has to follow addRows(), since the least offset depends on the rows.
    list()->setBounces(list()->leastOffset().y < 0);
}

void MenuPictureBookScene::open(const PictureBookMenuData& entry)
{
    // A kind outside 1 to 4 matches no case, and the tap does nothing.
    switch (entry.kind) {
        case 1:
            return BookRequests::openCharas(*this);
        case 2:
            return changeTo(StoryLists::countries());
        case 3:
            return BookRequests::openCharaStories(*this);
        case 4:
            return BookRequests::openPeriods(*this);
    }
}

void MenuPictureBookScene::goBack()
{
    Director::get().replace(routes().menu());
}
