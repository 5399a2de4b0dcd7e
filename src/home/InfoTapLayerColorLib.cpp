/*
 * Makes the sliding banners, each page a menu with a single button that passes its banner to
 * InfoLib::open(). The list is read once and copied into the page maker, which can therefore make
 * pages after create() has returned.
 */
#include "home/InfoTapLayerColorLib.h"

#include "core/Base.h"
#include "engine/nodes/Scene.h"
#include "home/InfoBanner.h"

namespace {

constexpr float Height = 66;

// As large as its picture, also where that is drawn smaller.
RefPtr<Node> makePage(const _InfoBannerData& banner)
{
    auto button = MenuItem::create(InfoLib::getBanner(banner), [banner](MenuItem* pressed) {
        // The screen is found from the pressed button at the tap, as the page is made without
        // knowing it.
        InfoLib::open(*pressed->scene()->layer(), banner);
    });
    const Size size = button->contentSize();
    button->setPosition(size.middle());
    if (Base::getRatio().height <= 1) button->setScale(0.8f);
    auto page = Menu::create({std::move(button)});
    page->setContentSize(size);
    return page;
}

}  // namespace

RefPtr<SlidingPages> InfoTapLayerColorLib::create()
{
    const std::vector<_InfoBannerData> banners = InfoLib::readAllData();
    // One alone slides out and in again.
    const size_t count = banners.size() == 1 ? 2 : banners.size();
    // With one banner the count is 2, and both 0 % 1 and 1 % 1 lead to it.
    auto pages = SlidingPages::create(
        Height, count, 0, [banners](size_t index) { return makePage(banners[index % banners.size()]); });
    // The flick area is taken from a page, so an empty list has to leave before that.
    if (banners.empty()) return pages;
    pages->ignoreSlantedFlicks();
    pages->setGap(pages->width() / 2);
    pages->setFlickArea(pages->page()->boundingBox());
    return pages;
}
