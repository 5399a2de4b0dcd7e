/*
 * Lists the fate offers as windows with a button each, and exchanges points for the one chosen.
 * The constructor reads the balance once and hands it to makeOffer(), which disables what costs
 * too much. askFor() then asks for confirmation, sends the exchange and reports the result, and
 * closing that report builds the whole scene anew. The id of the draw is only carried along, for
 * goBack() and for the rebuilt scene.
 */
#include "gacha/FateScene.h"

#include "core/DefineLib.h"
#include "core/UserLib.h"
#include "engine/data/Fill.h"
#include "engine/Director.h"
#include "engine/nodes/ScrollView.h"
#include "gacha/CharaWindow.h"
#include "gacha/GachaScene.h"
#include "ui/NumberLib.h"
#include "ui/Place.h"
#include "ui/popups/Popup.h"
#include "ui/requests/Ask.h"

namespace {

constexpr Pixels OfferSize{620, 381};

RefPtr<Node> makeNotice()
{
    const _Define& d = define();
    auto frame = Sprite::create("Gacha/FateStar/AttentionFrame.png");
    auto lines = makeColumn(
        {{fill("・%s可以和%s進行兌換。", d.DEF_NAME_POINT_FATE, d.DEF_NAME_CHARA), 9, White},
         {fill("・%s可以透過出售稀有(R)以上的%s等途徑取得。", d.DEF_NAME_POINT_FATE, d.DEF_NAME_CHARA), 9,
          White},
         {"・最高攻擊力與最高體力為界限突破後的數值。", 9, White}},
        3, Align::Left);
    // Taken before the lines are moved away. Half their width plus 8 puts their left edge 8 inside
    // the frame, however long the text is.
    const Point middle{8 + lines->width() / 2, frame->height() / 2};
    placeMiddle(*frame, std::move(lines), middle);
    return frame;
}

// Changes only the look, from gold to grey with another label. Whether the button can be pressed
// is set in makeOffer() from the same condition.
RefPtr<Node> makeFace(int32_t fate, bool isAffordable)
{
    using enum LayoutLib::Window;
    auto face = LayoutLib::makeWindow(isAffordable ? Gold : GrayFlex, Pixels{351, 55});
    face->setAnchor(0.5f, 0.5f);
    auto icon = Sprite::create("All/Icon/Fate.png");
    icon->setScale(0.8f);
    auto cost = NumberLib::makeSmallNum(fate, NumberLib::Ink::White);
    cost->setScale(0.8125f);
    placeMiddle(
        *face,
        sideBySide({Sprite::create(isAffordable ? "Gacha/FateStar/ChangeLabel.png" : "Gacha/OffLabel.png"),
                    std::move(icon), Sprite::create("Gacha/Batu.png"), std::move(cost)},
                   4),
        face->contentSize().middle());
    return face;
}

RefPtr<Node> makePeriod(const std::string& end_date)
{
    auto frame = Sprite::create("Gacha/FateStar/TimeFrame.png");
    placeMiddle(*frame, makeTextLine({{"期間限定　", Red}, {end_date, Black}}, 8),
                frame->contentSize().middle());
    return frame;
}

}  // namespace

FateScene::FateScene(uint32_t gacha_id) : Screen("All/BG/Library.png"), m_gacha_id(gacha_id)
{
    addHeader(HeaderPtOnlyLib::create());
    addFooter();
    addBackBar(ReturnLib::Length::Long, "FateStarLabel.png");
    std::vector<Block> page{{makeNotice()}};
    // Read once, so that all offers on the page are judged by the same balance.
    const int32_t fate = UserLib::readStatusData().fate;
    for (const _FateData& offer : GachaLib::readAllFateData()) page.emplace_back(makeOffer(offer, fate));
    addPage(page, 12);
}

RefPtr<Node> FateScene::makeOffer(const _FateData& offer, int32_t fate)
{
    // Having exactly the price is enough: 300 points buy an offer of 300.
    const bool isAffordable = offer.fate <= fate;
    // The callback keeps its own copy of the offer, because the list that the reference points
    // into is gone once the constructor has finished.
    auto button =
        MenuItem::create(makeFace(offer.fate, isAffordable), bind(this, [this, offer] { askFor(offer); }));
    button->setEnabled(isAffordable);
    const Size size = button->contentSize();
    // The upper edge of the button, which stands 4 above the bottom. The window is given this
    // height too, and the period is placed 2 above it.
    const float top = 4 + size.height;
    auto window = make<CharaWindow>(offer, OfferSize, top);
    placeButton(*window, std::move(button), {6 + size.width / 2, top - size.height / 2});
    auto period = makePeriod(offer.end_date);
    const Point middle{6 + size.width / 2, top + 2 + period->height() / 2};
    // The figures stand behind it.
    placeMiddle(*window, std::move(period), middle)->setZ(1);
    return window;
}

void FateScene::askFor(const _FateData& offer)
{
    const _Define& d = define();
    // Read again rather than kept from the constructor, so that the question shows the balance at
    // the time of the tap.
    const int32_t fate = UserLib::readStatusData().fate;
    // Takes only the id along and not the scene, which replaceAll() does away with. The new scene
    // reads the balance again, so the buttons fit what is left.
    const auto again = [id = m_gacha_id](Popup&) {
        Director::get().replaceAll(Scene::with(make<FateScene>(id)));
    };
    // Copies all that it uses, the offer included, since it runs after askFor() has returned.
    const auto take = [=](Popup& popup) {
        // The report opens only from the callback for the answer, so it is not shown before the
        // server has replied.
        ask(popup,
            {.request = {.path = "gacha/set_fate.php",
                         .keys = {{"fate_id", offer.fate_id}},
                         .parts = {"user_status", "user_present"},
                         .flags = RequiredCheckLib::requiredMainteOnlyCheck(),
                         .version = UserLib::gachaVersion("chara")},
             .next = [=](Layer& asking, const Dictionary&) {
                 showPopup(asking, {.lines = {{offer.name, 14, Red}, {"已送至禮物盒", 14}}, .closed = again});
             }});
    };
    // Shows the balance before and after: 500 points and a price of 200 give "500 ⇒ 300". The
    // subtraction is done in 64 bits, so it cannot overflow.
    auto left = sideBySide({Sprite::create("All/Icon/Fate.png"), makeText(fill("%d ⇒ ", fate), 12, Black),
                            makeText(toText(int64_t{fate} - offer.fate), 12, Red)});
    // The answer yes acts once because each run of take sends an exchange of its own.
    showPopup(*this, {.lines = {{makeTextLine({{fill("是否要使用%s", d.DEF_NAME_POINT_FATE), Black},
                                               {toText(int64_t{offer.fate}), Red},
                                               {"個", Black}},
                                              12)},
                                {makeTextLine({{"兌換稀有角色", Black}, {offer.name, Red}}, 12)},
                                {std::move(left)}},
                      .yes = take,
                      .yesActsOnce = true});
}

void FateScene::goBack()
{
    // Replaces this scene instead of stacking another on it. Coming from the fate route, the id is
    // GachaScene::NoDraw, and no particular draw is asked for.
    Director::get().replace(Scene::with(make<GachaScene>(m_gacha_id)));
}
