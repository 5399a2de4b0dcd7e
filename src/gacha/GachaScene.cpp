/*
 * Shows the tabs of the draws and, below them, a page for the chosen one. The constructor copies
 * catalogue and status once, and show() rebuilds the page from these copies whenever another tab
 * is chosen. Four methods add their sections from top to bottom, and each adds nothing if there is
 * nothing to offer. Only the premium section depends on the tab; event, fate and game draws are
 * the same under all of them. Draw buttons are made by makeDraw() and lead to askForDraw(), while
 * makeWay() makes the buttons that open other screens.
 */
#include "gacha/GachaScene.h"

#include "core/Base.h"
#include "core/DefineLib.h"
#include "core/Sound.h"
#include "core/StillScene.h"
#include "engine/data/Files.h"
#include "engine/nodes/ScrollView.h"
#include "gacha/DrawAdvert.h"
#include "gacha/DrawCheck.h"
#include "gacha/DrawFaces.h"
#include "gacha/DrawTabs.h"
#include "gacha/FateScene.h"
#include "gacha/GachaDetailScene.h"
#include "ui/NumberLib.h"
#include "ui/Place.h"
#include "ui/web/WebScene.h"

namespace {

constexpr float ButtonGap = 6;

// A function and not a constant, because the ratio is known only at run time.
float panelGap()
{
    return 8 * Base::getRatio().height;
}

// Of several draws of a type, the last one counts.
_GachaData findDraw(int8_t type)
{
    // Handed back as it is when no draw has the type. Callers tell this by a gacha_id of 0.
    _GachaData found;
    for (_GachaData& draw : GachaLib::readAllGachaData())
        if (draw.type == type) found = std::move(draw);
    return found;
}

// The first three UR characters in the order of the catalogue; fewer if there are not so many.
std::vector<_GachaDetailData> featured(const std::vector<_GachaDetailData>& charas)
{
    constexpr size_t Most = 3;
    std::vector<_GachaDetailData> best;
    for (const _GachaDetailData& chara : charas)
        if (chara.rare_id == define().DEF_RARE_UR && best.size() < Most) best.push_back(chara);
    return best;
}

RefPtr<Node> makeFrame(const _GachaData& draw, const std::vector<_GachaDetailData>& charas)
{
    constexpr float Edge = 6;
    auto frame = Sprite::create("Gacha/Top/RareFrame.png");
    auto advert = make<DrawAdvert>(draw.gacha_id, featured(charas));
    // Sets the advert 6 in from the left and the top. Measured before the advert is moved away.
    const Point corner{Edge, frame->height() - Edge - advert->height()};
    // Goes behind the picture of its parent, so that the frame's border covers the advert's edges.
    placeCorner(*frame, std::move(advert), corner)->setZ(-1);
    // The name is optional: without a file for this draw the frame goes without.
    if (const std::string path = GachaLib::getGachaNameFullPath(draw.gacha_id); Files::exists(path)) {
        auto name = Sprite::create(path);
        const float y = frame->height() - name->height() - 4;
        placeCorner(*frame, std::move(name), {4, y});
    }
    return frame;
}

}  // namespace

GachaScene::GachaScene(uint32_t gacha_id)
    : Screen("All/BG/Library.png"),
      m_draws(GachaLib::readAllGachaDataEachGachaId()),
      m_charas(GachaLib::readAllDetailData()),
      m_status(UserLib::readStatusData())
{
    addHeader(HeaderGachaLib::create());
    addFooter();
    // The tabs decide which draw is chosen, as the wanted id may be missing from the strip. They
    // tell the scene only about taps, so the first page has to be shown from here.
    show(addBelow(
             make<DrawTabs>(GachaLib::readAllGachaDataEachSlot(), gacha_id, bind(this, &GachaScene::show)))
             ->chosen());
}

void GachaScene::show(uint32_t gacha_id)
{
    // Tapping the open tab again changes nothing. The test for m_page lets the first call through,
    // whatever m_gacha_id holds by then.
    if (m_page && gacha_id == m_gacha_id) return;
    // There is no page yet when the scene opens, so the sound comes only with a change of tabs.
    if (m_page) Sound::playEffect("SE/All/ContentSelect.wav");
    m_gacha_id = gacha_id;
    removeChild(m_page);
    std::vector<Block> page;
    addPremium(page);
    addEvent(page);
    addFate(page);
    addGlory(page);
    m_page = addPage(page, panelGap());
}

void GachaScene::addPremium(std::vector<Block>& page)
{
    const auto found = m_draws.find(m_gacha_id);
    // With no draw chosen this section is left out, and the others still appear.
    if (found == m_draws.end()) return;
    const _GachaData& draw = found->second;
    // A draw without characters in the catalogue gets an empty list here, and so an advert without
    // any.
    page.emplace_back(makeFrame(draw, m_charas[m_gacha_id]), panelGap());
    // Takes the id by value, because the scene that holds m_gacha_id is being replaced when the
    // new one is made.
    page.emplace_back(makeWay(DrawFaces::makeDetails(draw.campaign_id), [id = m_gacha_id] {
        Director::get().replace(Scene::with(make<GachaDetailScene>(id)));
    }));
    std::vector<Block> rows;
    // DrawRules decides which buttons there are, how they are grouped in rows and which are on;
    // here they are only given a face and laid out.
    for (const auto& row : DrawRules::premium(draw, GachaLib::readAllGachaFirstData(), DrawTickets::read())) {
        std::vector<RefPtr<Node>> buttons;
        for (const DrawButton& button : row) {
            // The face depends on how many buttons share the row.
            auto item = makeDraw(draw, button.order, DrawFaces::makePremium(draw, button, row.size()));
            item->setEnabled(button.isOn);
            buttons.push_back(Block(std::move(item)).node);
        }
        rows.emplace_back(sideBySide(buttons, ButtonGap));
    }
    page.emplace_back(makeColumn(rows, ButtonGap * Base::getRatio().height));
    if (const std::string banner = GachaLib::getBannerFullPath(draw.banner_id); Files::exists(banner))
        page.emplace_back(makeWay(Sprite::create(banner), [this, id = draw.banner_id] {
            // Pushed over this scene rather than replacing it, so that closing the page leads back
            // to the same tab.
            StillScene::push<WebScene>(*this, WebPages::Draw.address(id));
        }));
}

void GachaScene::addEvent(std::vector<Block>& page)
{
    const _GachaData draw = findDraw(define().DEF_GACHA_TYPE_EVENT);
    // No event draw is on offer.
    if (!draw.gacha_id) return;
    page.emplace_back(Sprite::create("Gacha/Top/Line.png"));
    if (auto picture = DrawAdvert::makePicture(draw.gacha_id)) page.emplace_back(std::move(picture));
    // The strip with the number of stones is as wide as two event frames side by side. The picture
    // is loaded only to be measured.
    const float width = Sprite::create("Gacha/Top/EventFrame.png")->width() * 2;
    // The width is already in points, so the height, given in pixels, is converted to match.
    auto held = LayoutLib::makeWindow(LayoutLib::Window::Gray, Size{width, Pixels{0, 42}.points().height});
    placeMiddle(*held,
                sideBySide({Sprite::create("Gacha/Top/EventStoneLabel.png"),
                            Sprite::create("All/Icon/Event.png"), Sprite::create("Gacha/Batu.png"),
                            NumberLib::makeSmallNum(m_status.event, NumberLib::Ink::White)},
                           4),
                held->contentSize().middle());
    page.emplace_back(std::move(held));
    page.emplace_back(makePointDraws(draw, ButtonGap));
}

void GachaScene::addFate(std::vector<Block>& page)
{
    const std::vector<_FateData> offers = GachaLib::readAllFateData();
    if (offers.empty()) return;
    // One banner stands for all offers, and it is that of the first. If its file is missing, the
    // whole section is left out, even though there are offers.
    const std::string banner = GachaLib::getFateBannerFullPath(offers.front().fate_id);
    if (!Files::exists(banner)) return;
    page.emplace_back(Sprite::create("Gacha/Top/Line.png"));
    page.emplace_back(makeWay(Sprite::create(banner), [id = m_gacha_id] {
        Director::get().replace(Scene::with(make<FateScene>(id)));
    }));
}

void GachaScene::addGlory(std::vector<Block>& page)
{
    const _GachaData draw = findDraw(define().DEF_GACHA_TYPE_GAME);
    if (!draw.gacha_id) return;
    auto frame = Sprite::create("Gacha/Top/NormalFrame.png");
    auto buttons = makePointDraws(draw, 4);
    // Half the size plus the margins puts the lower left corner of the row at 14 and 8 inside the
    // frame.
    const Point middle{14 + buttons->width() / 2, 8 + buttons->height() / 2};
    placeMiddle(*frame, std::move(buttons), middle);
    page.emplace_back(std::move(frame));
}

// Serves both the event and the game draws, which differ in the size of the buttons and in the
// gap.
RefPtr<Node> GachaScene::makePointDraws(const _GachaData& draw, float gap)
{
    const bool isEvent = draw.type == define().DEF_GACHA_TYPE_EVENT;
    std::vector<RefPtr<Node>> items;
    for (const DrawButton& button : DrawRules::forPoints(draw, m_status)) {
        const DrawFaces::Offer offer{draw.type, button.num, button.price};
        const Pixels size = isEvent ? DrawFaces::Half : DrawFaces::Narrow;
        // A button that is off gets another face and is also disabled below; the face alone would
        // not stop a tap.
        auto face = button.isOn ? DrawFaces::makeOn(offer, size) : DrawFaces::makeOff(offer, size);
        auto item = makeDraw(draw, button.order, std::move(face));
        item->setEnabled(button.isOn);
        items.push_back(Block(std::move(item)).node);
    }
    return sideBySide(items, gap);
}

RefPtr<MenuItem> GachaScene::makeDraw(const _GachaData& draw, const DrawOrder& order, RefPtr<Node> face)
{
    // Draw and order are copied into the callback, since the callers hold them in local variables.
    // m_gacha_id is read only at the tap and means the open tab, which for event and game draws
    // need not be the draw itself.
    return MenuItem::create(std::move(face),
                            bind(this,
                                 [this, draw, order] {
                                     Sound::playEffect("SE/All/ContentDecision.wav");
                                     askForDraw(*this, m_gacha_id, draw, order);
                                 }),
                            {1.1f, 1.1f});
}

RefPtr<MenuItem> GachaScene::makeWay(RefPtr<Node> face, std::function<void()> open)
{
    return MenuItem::create(std::move(face),
                            bind(this,
                                 [open = std::move(open)] {
                                     // The sound comes first, because open() may replace the scene
                                     // that this button belongs to.
                                     Sound::playEffect("SE/All/ContentSelect.wav");
                                     open();
                                 }),
                            {1.1f, 1.1f});
}
