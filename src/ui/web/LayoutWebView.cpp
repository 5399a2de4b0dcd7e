/*
 * Creates web pages over the screen, whose place is given in points but needed in whole frame
 * pixels. inFrame converts it for both create methods. createWithFull also adds a bar below the
 * page, with a button that calls closeCallback; the opener isn't called back and has to ask
 * getCloseFlg().
 */
#include "ui/web/LayoutWebView.h"

#include <cmath>

#include "core/Sound.h"
#include "engine/Director.h"
#include "engine/nodes/Sprite.h"
#include "ui/Place.h"
#include "ui/popups/PopupLib.h"

namespace {

// A rectangle in points, as pages lie: in whole frame pixels from the frame's lower-left corner.
Rect inFrame(Rect place)
{
    const Director& director = Director::get();
    // Its y counts from the top of the frame, so it is taken from the height below: 900 of 1000
    // becomes 100.
    const Point corner = director.toFrame() * Point{place.x, place.y};
    const Size size = place.size() * director.viewScale();
    return {std::trunc(corner.x), std::trunc(director.frameSize().height - corner.y), std::trunc(size.width),
            std::trunc(size.height)};
}

}  // namespace

RefPtr<LayoutWebView> LayoutWebView::createWithFull(const std::string& url, const std::string& userAgent,
                                                    const char* picture)
{
    auto bar = Sprite::create(picture);
    const Size size = Director::get().winSize();
    bar->setPiece({0, 0, size.width, bar->height()});
    // The page starts where the bar ends, so that it doesn't cover the Close button.
    auto view = make<LayoutWebView>(url, inFrame({0, bar->height(), size.width, size.height - bar->height()}),
                                    userAgent);
    auto close =
        PopupLib::makeButton("Popup/Button/Close.png", 0, bind(view.get(), &LayoutWebView::closeCallback));
    placeButton(*bar, std::move(close), {bar->width() / 2, bar->height() / 2 - 4});
    bar->setPosition(view->width() / 2, bar->height() / 2);
    view->addChild(std::move(bar), 127);
    return view;
}

RefPtr<LayoutWebView> LayoutWebView::createWithRect(const std::string& url, Rect place)
{
    return make<LayoutWebView>(url, inFrame(place));
}

void LayoutWebView::closeCallback()
{
    Sound::playEffect("SE/All/ReturnSelect.wav");
    destory();
}
