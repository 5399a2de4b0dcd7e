/*
 * Sells packs of one kind of item, with all that differs between kinds taken from a ShopPacks. The
 * constructor reads the packs, splits them with ShopShelf and turns the recommended one into a
 * banner and up to three others into rows. Each is a button that leads to askForPack(), and a
 * purchase opens a new page of the same kind, which reads the records again. The shelf, banner,
 * price and purchase functions are shared with the ticket page.
 */
#include "shop/ShopPackScene.h"

#include <algorithm>

#include "core/AssetPath.h"
#include "core/Sound.h"
#include "engine/data/Fill.h"
#include "engine/Director.h"
#include "records/things/ItemLib.h"
#include "shop/ShopLomixScene.h"
#include "shop/ShopRow.h"
#include "shop/ShopScene.h"
#include "ui/Banner.h"
#include "ui/LayoutLib.h"

namespace {

constexpr int Rows = 3;
// The more, the fuller the picture.
constexpr const char* Icons[Rows] = {"Shop/%sIcon.png", "Shop/%sIcon5.png", "Shop/%sIcon10.png"};

}  // namespace

ShopShelf::ShopShelf(const std::vector<_ShopItemData>& all)
{
    // Each recommended pack overwrites the one before and doesn't enter packs either, so just the
    // last is kept. The others keep their order.
    for (const _ShopItemData& pack : all)
        if (pack.bargain)
            bargain = pack;
        else
            packs.push_back(pack);
}

RefPtr<Sprite> makeBargainBanner(std::string _Define::*path, const _ShopItemData& pack)
{
    constexpr Pixels Size{580, 150};
    return Banner::create(assetPath(define().*path, pack.bargain_id), Size);
}

Price shopPrice(int64_t lomix)
{
    // The page is made when the function is called, not while the price is being put together.
    Price price = Price::lomix(lomix);
    price.shop = [] { return Scene::with(make<ShopLomixScene>()); };
    return price;
}

Next afterPurchase(Routes::Screen next)
{
    // Owns its copy of the screen function, since it runs long after the caller has returned.
    return Next::plainly([next = std::move(next)] {
        Sound::playEffect("SE/Shop/BuyDecision.wav");
        return next();
    });
}

void askForPack(Layer& page, const _ShopItemData& pack, const char* path, Routes::Screen next,
                std::vector<Ask::Message> messages)
{
    const Price price = shopPrice(pack.price);
    const std::string question =
        fill("將使用%d%s\n購買%s。\n確定要繼續嗎？", pack.price, price.name, pack.name);
    // The popup outlives this call, so the lambda copies what it needs. Of path it copies the
    // pointer alone: the text must stay valid until the purchase is sent, as the string literals
    // of the callers do.
    showPopup(page, {.lines = {{price.question(question), 12}},
                     .yes =
                         [=, id = pack.item_id](Popup& popup) {
                             ask(popup, {.request = {path, {{"item_id", id}}, {"user_status", "user_item"}},
                                         .next = afterPurchase(next),
                                         .messages = messages});
                         },
                     .price = price});
}

// Keeps a reference to what packs points to, which therefore must outlive the scene. The constants
// in the header do.
ShopPackScene::ShopPackScene(const ShopPacks* packs) : m_packs(*packs)
{
    addHeader();
    addFooter();
    addBackBar(ReturnLib::Length::Long, "ShopLabel.png", Align::Left);
    addToBar(makePossession());

    const ShopShelf shelf(m_packs.read());
    std::vector<Block> blocks;
    // An item_id of 0 stands for no recommended pack, and the banner is left out.
    if (shelf.bargain.item_id)
        blocks.emplace_back(makeButton(makeBargainBanner(m_packs.banner, shelf.bargain), shelf.bargain));
    // Rows is also the length of Icons, so the row number is a valid index there. Packs after the
    // third are not shown.
    for (int row = 0; row < Rows && row < std::ssize(shelf.packs); ++row)
        blocks.emplace_back(makeButton(makeRow(shelf.packs[row], row), shelf.packs[row]));
    addPage(blocks, 16);
}

RefPtr<Node> ShopPackScene::makePossession() const
{
    auto icon = Sprite::create(fill(Icons[0], m_packs.name));
    icon->setScale(0.5f);
    // The pointer to member picks this kind's item id out of the settings, and the id finds the
    // player's stock.
    const int32_t held = ItemLib::readData(static_cast<uint32_t>(define().*m_packs.item)).num;
    auto window = LayoutLib::makeWindow(LayoutLib::Window::Gray, Pixels{230, 52});
    auto row = sideBySide({makeText("持有數量", 12), std::move(icon), makeText(fill("× %d個", held), 12)}, 2);
    // Shrinks a long row, as with a large number held, to fit the window less 8 pixels; a short
    // one isn't enlarged.
    row->setScale(std::min(1.0f, (window->width() - 8) / row->width()));
    window->addChild(std::move(row))->setPosition(window->contentSize().middle());
    return window;
}

RefPtr<Node> ShopPackScene::makeRow(const _ShopItemData& pack, int row) const
{
    // num includes the extra pieces: 11 with a profit of 1 reads as 10 and 1 more. The first row
    // names the paid number alone.
    const int paid = pack.num - pack.profit;
    return ShopRow{
        .icon = Sprite::create(fill(Icons[row], m_packs.name)),
        .corner = row == 0 ? Point{10, 4} : Point{0, 11},
        .name = Sprite::create(fill("Shop/%sLabel.png", m_packs.name)),
        .pieces = pack.num,
        .text = row == 0 ? fill("獲得%d個", paid) : fill("獲得%d個，再加贈%d個！！", paid, pack.profit),
        .price = pack.price}
        .make();
}

RefPtr<MenuItem> ShopPackScene::makeButton(RefPtr<Node> face, const _ShopItemData& pack)
{
    return MenuItem::create(std::move(face),
                            bind(this,
                                 [this, pack](MenuItem*) {
                                     // A pack without an item can't be bought, so its button does
                                     // nothing.
                                     if (!pack.item_id) return;
                                     Sound::playEffect("SE/All/ContentSelect.wav");
                                     // Captures the address of the ShopPacks rather than the
                                     // scene, so the next page can be made whatever has become of
                                     // this one.
                                     askForPack(*this, pack, m_packs.path, [packs = &m_packs] {
                                         return Scene::with(make<ShopPackScene>(packs));
                                     });
                                 }),
                            {1.1f, 1.1f});
}

void ShopPackScene::goBack()
{
    Director::get().replace(Scene::with(make<ShopScene>()));
}
