/*
 * Builds a layer with a title bar, a foot line and one page at a time between them, and the small
 * helpers from which the pages are made. The Pages table drives it: turnTo looks up the entry,
 * puts an empty node in place of the old page and lets the entry's function fill it. Pages that
 * show downloaded pictures first send the player through a download scene, once for each gallery,
 * and are filled when that calls back. The filling functions get the gallery itself, so that their
 * widgets can report through say.
 */
#include "app/Gallery.h"

#include "app/GalleryDownload.h"
#include "app/GalleryPages.h"
#include "core/KeypadLayer.h"
#include "engine/Director.h"
#include "engine/nodes/ColorLayer.h"
#include "engine/nodes/Label.h"
#include "engine/nodes/NineSlice.h"
#include "ui/Place.h"

namespace {

constexpr const char* Font = "Verdana-Bold";
constexpr Color Ground{43, 52, 78, 255};
constexpr Color Shade{28, 34, 54, 255};
constexpr float HeadHeight = 46;
constexpr float FootHeight = 30;
constexpr float ButtonHeight = 32;
constexpr float PressedScale = 1.1f;

// The place in this table is the page number, so a new entry in the middle moves the pages after
// it.
constexpr struct {
    const char* title;
    void (*fill)(Node& page, Gallery& gallery);
    // Set where the page needs files that GalleryDownload fetches; the page then stays empty until
    // they are there.
    bool showsDownloads = false;
} Pages[] = {
    {"文字", GalleryPages::texts},
    {"圖片", GalleryPages::pictures},
    {"動作", GalleryPages::movement},
    {"動畫", GalleryPages::animation},
    {"按鈕", GalleryPages::buttons},
    {"清單", GalleryPages::lists},
    {"捲動", GalleryPages::scrolling},
    {"輸入", GalleryPages::typing},
    {"滑桿與進度", GalleryPages::bars},
    {"聲音", GalleryPages::sounds},
    {"網頁", GalleryPages::webPage},
    {"場景", GalleryPages::scenes},
    {"手機", GalleryPages::phone},
    {"視窗", GalleryPages::windows},
    {"彈出視窗", GalleryPages::popups},
    {"數字", GalleryPages::numbers},
    {"上下列", GalleryPages::screenBars},
    {"篩選與滑桿", GalleryPages::choices},
    {"等待與換場", GalleryPages::waiting},
    {"角色", GalleryPages::charas, true},
    {"角色縮圖", GalleryPages::charaThums, true},
    {"角色窗", GalleryPages::charaPanels, true},
    {"物品縮圖", GalleryPages::thingThums, true},
    {"寶箱", GalleryPages::treasures, true},
    {"圖示與量表", GalleryPages::icons},
    {"共用動畫", GalleryPages::motions, true},
    {"出發橫幅", GalleryPages::banners, true},
    {"計數與手勢", GalleryPages::counters},
    {"場地與翻頁", GalleryPages::leafing, true},
    {"戰鬥", GalleryPages::battle, true},
    {"敵人", GalleryPages::enemies, true},
    {"其他地方", GalleryPages::places},
};
constexpr int PageCount = std::size(Pages);

// The height is fixed, and the nine-slice picture stretches to the width without distorting its
// corners.
RefPtr<Node> plate(const std::string& caption, float width, Color color)
{
    auto plate = NineSlice::create("Gallery/Button.png", {width, ButtonHeight});
    plate->setColor(color);
    GalleryPages::addText(*plate, caption, 13, plate->contentSize().middle());
    return plate;
}

}  // namespace

RefPtr<Scene> Gallery::scene(int page)
{
    return Scene::with(make<Gallery>(page));
}

// m_title and m_saying have no value until they are set here, and turnTo writes to both, so it has
// to come last.
Gallery::Gallery(int page)
{
    addChild(ColorLayer::create(Ground));
    auto* head = addChild(ColorLayer::create(Shade, {width(), HeadHeight}));
    head->setPosition(0, height() - HeadHeight);
    Point middle = head->contentSize().middle();
    m_title = GalleryPages::addText(*head, "", 18, middle, {255, 218, 128, 255});
    // The number is read when the button is touched, not when it is made, so the same two buttons
    // serve for all pages.
    GalleryPages::addButton(*head, "上一頁", {42, middle.y}, bind(this, [this] { turnTo(m_number - 1); }),
                            72);
    GalleryPages::addButton(*head, "下一頁", {width() - 42, middle.y},
                            bind(this, [this] { turnTo(m_number + 1); }), 72);
    auto* foot = addChild(ColorLayer::create(Shade, {width(), FootHeight}));
    m_saying = GalleryPages::addText(*foot, "", 12, foot->contentSize().middle());
    KeypadLayer::addCallbackFunc(this, [] { Director::get().pop(); });
    turnTo(page);
}

// Wraps round at both ends: with 32 pages, -1 becomes 31 and 32 becomes 0. Adding PageCount once
// is enough for a step back from the first page; a number below -PageCount would still give a
// negative index.
void Gallery::turnTo(int page)
{
    m_number = (page + PageCount) % PageCount;
    m_title->setText(Pages[m_number].title);
    say("");
    // The old page takes its widgets with it. On the first call m_page is still null.
    removeChild(m_page);
    m_page = addChild(Node::create());
    m_page->setContentSize({width(), height() - HeadHeight - FootHeight});
    m_page->setPosition(0, FootHeight);
    // The callback notes that the files are there and turns to the same page again, which this
    // time goes to the other branch. If the download never calls back, the page stays empty and
    // the next such page asks again.
    if (Pages[m_number].showsDownloads && !m_hasDownloads)
        Director::get().push(Scene::with(make<GalleryDownload>(bind(this, [this] {
            m_hasDownloads = true;
            turnTo(m_number);
        }))));
    else
        Pages[m_number].fill(*m_page, *this);
}

void Gallery::say(const std::string& what)
{
    m_saying->setText(what);
}

// Pages count y from the bottom, while their layouts are easier to write from the top: on a page
// 492 high, a y of 20 becomes 472.
Point GalleryPages::fromTop(const Node& page, float x, float y)
{
    return {x, page.height() - y};
}

// The page owns the label; the pointer returned is for changing it while the page is there.
Label* GalleryPages::addText(Node& page, const std::string& text, float size, Point middle, Color color)
{
    auto* label = page.addChild(Label::create(text, Font, size));
    label->setPosition(middle);
    label->setColor(color);
    return label;
}

// Makes two separate plates, a white one for normal use and a grey one for when the item is
// disabled, so either can be shown without tinting the other. The item still has to be placed on a
// page, which addButton does.
RefPtr<MenuItem> GalleryPages::button(const std::string& caption, MenuItem::Callback callback, float width)
{
    auto item =
        MenuItem::create(plate(caption, width, White), std::move(callback), {PressedScale, PressedScale});
    item->setDisabledPicture(plate(caption, width, {130, 130, 130, 255}));
    return item;
}

MenuItem* GalleryPages::addButton(Node& page, const std::string& caption, Point middle,
                                  MenuItem::Callback callback, float width)
{
    return placeButton(page, button(caption, std::move(callback), width), middle);
}
