/*
 * Shows an event's box and carries out what the player does with it: draw, look at the prizes or
 * fill it again. The way in is open(), which asks the server, has the reply stored and only then
 * builds the screen from a fresh Box. The screen never changes m_box itself; after a refill or a
 * shortage the box is opened once more, and a draw leads there by way of its animation. Paths,
 * keys, texts and stored parts come from the BoxFamily, so the same code serves extra events and
 * towers.
 */
#include "gacha/box/EventGachaScene.h"

#include "core/Sound.h"
#include "core/UserLib.h"
#include "engine/data/Fill.h"
#include "gacha/box/EventGachaAnimScene.h"
#include "gacha/DrawFaces.h"
#include "ui/Banner.h"
#include "ui/EventScreens.h"
#include "ui/NumberLib.h"
#include "ui/Place.h"
#include "ui/popups/Popup.h"
#include "ui/requests/Ask.h"
#include "ui/WaitSceneChange.h"
#include "ui/web/WebScene.h"

namespace {

constexpr Pixels Top{600, 440}, SmallButton{292, 80};
constexpr float Between = 6;

// The event has just ended. What its results page and its box need, only a login brings.
void leadToLogin(Layer& asking)
{
    showPopup(asking, {.lines = {EventLib::IsOver},
                       .closed = [](Popup& popup) { WaitSceneChange::change(popup, routes().login()); }});
}

}  // namespace

RefPtr<Scene> EventGachaScene::open(const BoxFamily& family, int32_t event_id, int32_t box_id, bool isAfter)
{
    // The family's list is const and shared, so user_status is put in front of a copy.
    std::vector<Part> parts = family.opened;
    parts.insert(parts.begin(), "user_status");
    // Two functions of the family work here in turn: its store is what the request calls read, and
    // its own read makes the Box afterwards in next. ExtraBox sets no store and leaves the storing
    // to its parts.
    return askScene({.request = {.path = fill("%sdownload.php", family.folder),
                                 .keys = {{family.idKey, box_id}, {"event_id", event_id}},
                                 .parts = std::move(parts),
                                 .read = family.store,
                                 .version = UserLib::gachaVersion("box"),
                                 .onlyReads = true},
                     .next =
                         [=, read = family.read](Layer& asking, const Dictionary& reply) {
                             const Box box = read(event_id, isAfter, reply);
                             // For a tower the event comes from the stored data and may be another
                             // than the one asked for. For an extra event read() hands back the
                             // same event_id, so this check lets it pass.
                             if (box.event_id != event_id) return leadToLogin(asking);
                             Director::get().replace(Scene::with(make<EventGachaScene>(box)));
                         },
                     .giveUp = Next::toTitle(),
                     .look = {.picture = "All/BG/Library.png", .delay = 0.25f}});
}

RefPtr<Scene> EventGachaScene::open(const Box& box)
{
    return open(*box.family, box.event_id, box.gacha_id, box.isAfter);
}

EventGachaScene::EventGachaScene(const Box& box) : Screen("All/BG/Library.png"), m_box(box)
{
    addFooter();
    addBackBar(ReturnLib::Length::Short, "EventExtraTopLabel.png");

    auto points = LayoutLib::makeWindow(LayoutLib::Window::Gray, Size{width() - 15, 20});
    const Point middle = points->contentSize().middle();
    placeMiddle(*points,
                sideBySide({makeText(m_box.point_name, 14), EventLib::makePointIcon(m_box.point_id),
                            NumberLib::makeThumCrossNum(m_box.point)},
                           8),
                middle);
    const auto pair = [](Block left, Block right) { return sideBySide({left.node, right.node}, Between); };
    addPage(
        {Sprite::create("Gacha/Top/Line.png"), Banner::create(m_box.top_path, Top),
         pair(makeSmallButton("Event/Extra/GachaList.png", &EventGachaScene::showPrizes, true),
              makeSmallButton("Event/Extra/GachaReset.png", &EventGachaScene::askForRefill,
                              m_box.canBeRefilled())),
         std::move(points), pair(makeDrawButton(m_box.one(), false), makeDrawButton(m_box.several(), true)),
         Sprite::create("Gacha/Top/Line.png")},
        6);
    // An empty box opens all the same, with both draw buttons off and the refill button on; the
    // popup tells why.
    if (m_box.isEmpty()) once(&EventGachaScene::tellThatItIsEmpty);
}

Block EventGachaScene::makeSmallButton(const char* label, void (EventGachaScene::*pressed)(), bool isOn)
{
    // Called twice, since the lit and the disabled picture each need a face of their own.
    const auto makeFace = [label](LayoutLib::Window window) {
        auto face = LayoutLib::makeWindow(window, SmallButton);
        placeMiddle(*face, Sprite::create(label), face->contentSize().middle());
        return face;
    };
    auto button = MenuItem::create(makeFace(LayoutLib::Window::Blue), bind(this, pressed), {1.1f, 1.1f});
    button->setDisabledPicture(makeFace(LayoutLib::Window::GrayFlex));
    button->setEnabled(isOn);
    return button;
}

Block EventGachaScene::makeDrawButton(const DrawOffer& offer, bool isSeveral)
{
    const DrawFaces::Offer told{define().DEF_GACHA_TYPE_EVENT, offer.num, offer.price};
    const auto makeStone = [this] {
        return m_box.family->showsStones ? EventLib::makePointIcon(m_box.point_id) : nullptr;
    };
    auto button = MenuItem::create(DrawFaces::makeOn(told, DrawFaces::Half, makeStone()),
                                   bind(this, [this, isSeveral] { askForDraw(isSeveral); }), {1.1f, 1.1f});
    button->setDisabledPicture(DrawFaces::makeOff(told, DrawFaces::Half, makeStone()));
    // Several need points for two draws, not for the number on the button: at a price of 200 it
    // lights up from 400 points. The product is reckoned in int64_t, so doubling a high price
    // can't overflow 32 bits.
    button->setEnabled(!m_box.isEmpty() && m_box.point >= int64_t{m_box.price} * (isSeveral ? 2 : 1));
    return button;
}

void EventGachaScene::goBack()
{
    const BoxFamily& family = *m_box.family;
    // The family holds member pointers, so the way back is looked up in routes() only when the
    // player leaves.
    Director::get().replace((routes().*(m_box.isAfter ? family.eventAfter : family.event))());
}

// Who is short of points has seen a box that is out of date.
void EventGachaScene::askForDraw(bool isSeveral)
{
    Sound::playEffect("SE/All/ContentDecision.wav");
    const BoxFamily::Texts& texts = m_box.family->texts;
    // The popup takes its number from affordable(), while the button took its own from several(),
    // so the two need not agree.
    const auto& [num, price] = isSeveral ? m_box.affordable() : m_box.one();
    // With 450 points and a price of 500 the popup tells of 50 missing, and a yes opens the box
    // anew instead of drawing. With exactly 500 the player is not short.
    const bool isShort = m_box.point < price;
    const std::string& name = m_box.point_name;
    showPopup(
        *this,
        {.lines = {{fill("【%s】", m_box.gacha_name), 14},
                   {isShort ? texts.shortage(price - m_box.point, name) : fill(texts.question, name, num),
                    13},
                   {fill(texts.held, name, m_box.point), 12},
                   makeTextLine({{fill(texts.needed, name), Black}, {toText(price), Red}}, 12)},
         .yes = [this, isShort, isSeveral](Popup& popup) {
             isShort ? Director::get().replaceAll(open(m_box)) : drawFromBox(popup, isSeveral);
         }});
}

void EventGachaScene::drawFromBox(Layer& popup, bool isSeveral)
{
    // The number of draws is not sent, only whether one or several are wanted.
    Dictionary keys{{"gacha_id", m_box.gacha_id}, {"num_flg", isSeveral ? 1 : 0}};
    if (m_box.family->drawNamesEvent) keys.set("event_id", m_box.event_id);
    // The parts are optional, so a draw that brings no weapon, for instance, needs no user_weapon
    // in the reply. result_data is required, because next reads the prizes from it without a
    // further check.
    ask(popup,
        {.request = {.path = fill("%sset_result.php", m_box.family->folder),
                     .keys = std::move(keys),
                     .parts = {optional("user_chara"), optional("user_weapon"), optional("user_material"),
                               optional("user_material_num"), optional("user_create_weapon"),
                               optional("user_item"), optional("user_present"), optional("user_mission")},
                     .read = [](const Dictionary& reply) { return reply.has("result_data"); },
                     .flags = RequiredCheckLib::requiredMainteOnlyCheck(),
                     .version = UserLib::gachaVersion("chara"),
                     .tellsVersion = false},
         .next = [box = m_box](Layer&, const Dictionary& reply) {
             // The box travels along as a copy: this scene is replaced, while the animation still
             // needs the family and the ids for the way back.
             const auto prizes = EventLib::setAllResultData(reply.dictionary("result_data"));
             Director::get().replaceAll(Scene::with(make<EventGachaAnimScene>(box, prizes)));
         }});
}

void EventGachaScene::showPrizes()
{
    Sound::playEffect("SE/All/ContentSelect.wav");
    StillScene::push<WebScene>(
        *this, WebPages::BoxPrizes.address(UserLib::readOwnId(), m_box.event_id, m_box.gacha_id));
}

void EventGachaScene::askForRefill()
{
    Sound::playEffect("SE/All/ContentSelect.wav");
    const BoxFamily::Texts& texts = m_box.family->texts;
    // The reply to a refill only brings the family's refilled parts up to date. How the box stands
    // now is learnt from the open() that follows.
    const auto refill = [this](Popup& popup) {
        ask(popup, {.request = {.path = fill("%sreset.php", m_box.family->folder),
                                .keys = {{"event_id", m_box.event_id}, {"gacha_id", m_box.gacha_id}},
                                .parts = m_box.family->refilled,
                                .flags = RequiredCheckLib::requiredMainteOnlyCheck()},
                    .next = Next::plainly([box = m_box] { return open(box); })});
    };
    showPopup(*this, {.lines = {{texts.refill, 13}, {texts.refillNote, 12, Red}}, .yes = refill});
}

void EventGachaScene::tellThatItIsEmpty()
{
    const BoxFamily::Texts& texts = m_box.family->texts;
    showPopup(*this, {.lines = {{texts.empty[0], 13}, {texts.empty[1], 13}, {texts.emptyNote, 12, Red}}});
}
