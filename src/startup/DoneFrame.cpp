/*
 * Builds a frame with a text in its middle and one button near its foot, which is disabled before
 * next runs so that a second tap cannot repeat it.
 */
#include "startup/DoneFrame.h"

#include "ui/Place.h"
#include "ui/PopupLib.h"

RefPtr<Node> makeDoneFrame(const std::string& text, float size, std::function<void()> next)
{
    auto frame = PopupLib::makeCheckFrame();
    placeMiddle(*frame, makeText(text, size, Black), frame->contentSize().middle());
    auto button = PopupLib::makeButton("Popup/Button/Next.png", 0, [next = std::move(next)](MenuItem* item) {
        item->setEnabled(false);
        next();
    });
    placeButton(*frame, button, {frame->width() / 2, button->height() + 12});
    return frame;
}
