/*
 * Fills a page with buttons that lead to screens, web pages and sites, or do a small job at once.
 * The helpers turn a target into a function taking the gallery, so one table can hold them all and
 * one loop can make the buttons. Nothing is opened while the page is filled.
 */
#include "app/GalleryPages.h"
#include "core/Routes.h"
#include "core/StillScene.h"
#include "growth/CharaSaleScene.h"
#include "home/MenuExternalLinkScene.h"
#include "home/MenuWebScene.h"
#include "publisher/cDebugHUDLayer.h"
#include "ui/WaitSceneChange.h"
#include "ui/web/WebScene.h"

namespace {

using Open = std::function<void(Gallery& gallery)>;

// The screen is made at the tap, so a second tap makes a new one.
Open toScreen(Routes::Screen screen)
{
    return [screen = std::move(screen)](Gallery& gallery) { WaitSceneChange::change(gallery, screen()); };
}

// The page is kept by reference and must outlive the button.
Open toMenuPage(const _WebPageData& page)
{
    return toScreen([&page] { return Scene::with(make<MenuWebScene>(page)); });
}

Open toSite(const char* path)
{
    return [path](Gallery&) { MenuExternalLinkScene::openSite(path); };
}

// The child's tag is the only state: if a child with it is there it is removed, otherwise one is
// added.
void showMark(Gallery& gallery)
{
    constexpr int Mark = 99;
    gallery.child(Mark) ? gallery.removeChild(Mark)
                        : void(gallery.addChild(make<Vantrel::cDebugHUDLayer>(), 200, Mark));
}

}  // namespace

// What no menu of the game leads to.
void GalleryPages::places(Node& page, Gallery& gallery)
{
    const std::pair<const char*, Open> Places[] = {
        {"圖鑑", toScreen(routes().pictureBook)},
        {"另一種出售", toScreen([] { return Scene::with(make<CharaSaleScene>(CharaSaleScene::Second)); })},
        {"推薦網站", toScreen(routes().externalLinks)},
        {"交易規範", toMenuPage(WebPages::Trading)},
        {"製作名單", toMenuPage(WebPages::Credit)},
        {"工作人員的話", toSite("staff/index.php")},
        {"開發團隊", toSite("sp/shikin/index.html")},
        {"清除網頁資料", [](Gallery&) { WebPage::clearCache(); }},
        {"會員中心", [](Gallery& caller) { StillScene::push<WebScene>(caller, accountPage()); }},
        {"除錯標記", showMark}};
    float y = 40;
    for (const auto& [name, open] : Places) {
        addButton(
            page, name, fromTop(page, page.width() / 2, y),
            [&gallery, name, open](MenuItem*) {
                // The name is said first, as opening may leave the gallery.
                gallery.say(name);
                open(gallery);
            },
            140);
        y += 44;
    }
}
