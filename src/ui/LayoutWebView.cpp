/*
 * Places a web page over the game, either full with a close bar or in a given rectangle. The
 * page's rectangle is in frame pixels, while sprites are placed in design points, so sizes are
 * multiplied by the view scale and the margin at the left is added. Closing plays a sound and then
 * calls destory.
 */
#include "ui/LayoutWebView.h"

#include <cmath>

#include "core/Sound.h"
#include "engine/Director.h"
#include "engine/Sprite.h"
#include "ui/Place.h"
#include "ui/PopupLib.h"

namespace {

// The bars left and right of the design area, both together, in frame pixels.
float margin()
{
    const Director& director = Director::get();
    // A frame 1136 wide with a design width of 480 at a scale of 2 leaves 1136 - 960 = 176, so 88
    // on each side.
    return director.frameSize().width - director.winSize().width * director.viewScale();
}

Rect wholePixels(Rect rect)
{
    return {std::trunc(rect.x), std::trunc(rect.y), std::trunc(rect.width), std::trunc(rect.height)};
}

}  // namespace

RefPtr<LayoutWebView> LayoutWebView::createWithFull(const std::string& url, const std::string& userAgent)
{
    const Director& director = Director::get();
    auto bar = Sprite::create("All/Frame/CloseFull.png");
    bar->setPiece({0, 0, director.winSize().width, bar->height()});
    const Size frame = director.frameSize();
    // The page has to leave out the bar's height in frame pixels, while the bar itself is placed
    // in points.
    const float barHeight = bar->height() * director.viewScale();

    auto view = make<LayoutWebView>(
        url, wholePixels({margin() / 2, barHeight, frame.width - margin(), frame.height - barHeight}),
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
    const float scale = Director::get().viewScale();
    const float x = margin() > 0 ? place.x * scale + margin() / 2 : place.x;
    return make<LayoutWebView>(url,
                               wholePixels({x, place.y * scale, place.width * scale, place.height * scale}));
}

void LayoutWebView::closeCallback()
{
    Sound::playEffect("SE/All/ReturnSelect.wav");
    destory();
}
