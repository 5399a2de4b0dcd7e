/*
 * Puts the building blocks of the game's screens on show: windows, popups, numbers, bars, sorting
 * and slider controls, and waiting screens. Windows, numbers and choices hand their pieces to a
 * GalleryRows, which takes them in the order given; the other pages place theirs by hand. Anything
 * that takes a callback answers through Gallery::say, so a tap can be seen to arrive. Loading is a
 * scene's content by itself, with a timer that feeds it made-up progress.
 */
#include "app/GalleryPages.h"
#include "app/GalleryRows.h"
#include "core/KeypadLayer.h"
#include "engine/Director.h"
#include "ui/bars/FooterLib.h"
#include "ui/bars/HeaderLib.h"
#include "ui/bars/ReturnLib.h"
#include "ui/ControlSliderLib.h"
#include "ui/LayoutLib.h"
#include "ui/lists/WhereSortButtonLib.h"
#include "ui/NumberLib.h"
#include "ui/popups/PopupLib.h"
#include "ui/requests/TipsLib.h"
#include "ui/requests/WaitBigLib.h"
#include "ui/requests/WaitSmallLib.h"
#include "ui/WaitFadeSceneChange.h"
#include "ui/WaitSceneChange.h"

namespace {

// The loading screen as downloads show it. The back key leaves it.
class Loading final : public Layer {
public:
    Loading()
    {
        // Without this the pushed scene would have no way out in this class, as its progress never
        // ends.
        KeypadLayer::addCallbackFunc(this, [] { Director::get().pop(); });
        m_screen = addChild(WaitBigLib::create());
        m_screen->setPosition(contentSize().middle());
        // Started after m_screen is set, since goOn uses it without a check.
        every(&Loading::goOn, 0.1f);
    }

private:
    // The counter is raised before the remainder is taken, so the progress runs 1, 2 and so on to
    // 100, then 0, and begins again. At ten steps a second a round takes about ten seconds.
    void goOn() { m_screen->update(++m_done % 101, 100, 2, 3); }

    WaitBigLib* m_screen;
    int m_done = 0;
};

}  // namespace

void GalleryPages::windows(Node& page, Gallery&)
{
    using LayoutLib::Window;
    GalleryRows rows(page);
    // Goes through the windows by number, so FleshColor has to be the last of them: one added
    // after it would not be shown. The captions count from 1.
    for (int window = 0; window <= static_cast<int>(Window::FleshColor); ++window) {
        auto frame = LayoutLib::makeWindow(static_cast<Window>(window), Size{97, 42});
        addText(*frame, std::to_string(window + 1), 12, frame->contentSize().middle());
        // The text has to be in the frame by now, because the move gives the frame away.
        rows.add(std::move(frame));
    }
    rows.next();
    rows.add(LayoutLib::makeAttensionWindowMsg("說明文字從左上角開始。\n第二行在它下面。", 2));
    rows.add(LayoutLib::makeAttensionWindowMsg("也可以放在中間。", 1, 400, true));
    rows.add(LayoutLib::makeAttensionBrownWindowMsg("棕色的視窗用黑色的字。", 400, 1));
}

void GalleryPages::popups(Node& page, Gallery& gallery)
{
    using namespace PopupLib;
    // All makers take a callback so that they fit one type; those for plain frames ignore it. A
    // popup is made at the tap, so each tap gives a fresh one.
    const struct {
        const char* caption;
        std::function<RefPtr<Node>(MenuItem::Callback)> make;
    } popups[] = {
        {"確認", [](auto&&) { return makeCheckFrame(); }},
        {"中", [](auto&&) { return makeCheckFrame(Frame::Medium); }},
        {"中標準", [](auto&&) { return makeCheckFrame(Frame::MediumNormal); }},
        {"大", [](auto&&) { return makeCheckFrame(Frame::Big); }},
        {"小", [](auto&&) { return makeFrame(Frame::Small); }},
        {"長", [](auto&&) { return open(Frame::LongMedium, makeRibbon("標題")); }},
        {"恭喜", [](auto&&) { return open(Frame::Normal, makeCongratulationRibbon()); }},
        {"錯誤", [](auto callback) { return makeSimpleError("", callback); }},
        {"注意",
         [](auto callback) { return makeAttenError("要繼續嗎？\n請想一想。", "無法復原", callback); }},
        {"連線", [](auto callback) { return makeConnectError(-1, callback); }},
        {"簡短", [](auto callback) { return makeSimpleError(createSimpleErrorMessage(-1), callback); }},
    };
    // The tag under which the popup on show is found again.
    constexpr int Shown = 99;
    int index = 0;
    for (auto& [caption, make] : popups) {
        // Five buttons to a row, going down from the top: index 7 is column 2 of row 1, so x = 160
        // and y is 64 below the top.
        auto x = 34 + 63 * static_cast<float>(index % 5),
             y = page.height() - 24 - 40 * static_cast<float>(index / 5);
        // Tells the tag of the button pressed, which shows which of a popup's buttons called back.
        auto say = [&gallery](MenuItem* button) { gallery.say("按鈕" + std::to_string(button->tag())); };
        addButton(
            page, caption, {x, y},
            [&page, make, say](MenuItem*) {
                // Takes away the popup of an earlier tap, so there is at most one.
                page.removeChild(Shown);
                page.addChild(make(say), 0, Shown)->setPosition(page.width() / 2, page.height() / 2 - 40);
            },
            58);
        ++index;
    }
}

void GalleryPages::numbers(Node& page, Gallery&)
{
    using namespace NumberLib;
    constexpr int64_t Digits = 1234567890;
    GalleryRows rows(page);
    for (Ink ink : {Ink::Yellow, Ink::Blue, Ink::Red, Ink::White, Ink::Green}) {
        rows.add(makeSmallNumComma(Digits, ink));
        // Signs go by number from 1 to MyCard, leaving out 7.
        for (int sign = 1; sign <= static_cast<int>(Sign::MyCard); ++sign)
            if (sign != 7) rows.add(makeSmallSign(static_cast<Sign>(sign), ink));
        rows.next();
    }
    // The makers must all have the same signature, or the list would have no common type. The
    // remainder keeps the last five digits, 67890.
    for (auto make : {makeNormalNum, makeXSmallNum, makeXSmallNumComma, makeExpNum, makeThumNum,
                      makeMediumYellowNum, makeLomixNum, makeThumCrossNum, makeMediumYellowPerNum})
        rows.add(make(Digits % 100000));
    rows.add(makeBigNum(1234, true));
    rows.add(makeBigNum(5678, false));
    rows.add(makeStarPicture(5));
    rows.next();
    for (const char* box : {NumBox, CharaBox, WeaponBox, MaterialBox, FriendBox})
        rows.add(makeBlackBox(box, 34, 250));
    rows.add(makeBlackBox(NumBox, 300, 250, Ink::Red));
    rows.add(makeBlackBoxXsmall(PictureBookCharaBox, 34, 250));
    rows.add(makeBlackNoBox(7));
}

void GalleryPages::screenBars(Node& page, Gallery& gallery)
{
    // The header is placed as if the page were the whole window. With a page of 400 and a window
    // of 480 this is -80, so what the header draws at 480 comes to 400, the page's top edge.
    const float top = page.height() - Director::get().winSize().height;
    page.addChild(HeaderLib::create())->setPosition(0, top);
    float y = 160;
    for (auto length : {ReturnLib::Length::Short, ReturnLib::Length::Long}) {
        auto say = [&gallery](MenuItem*) { gallery.say("返回"); };
        page.addChild(ReturnLib::create(length, "MyItemLabel.png", say))->setPosition(fromTop(page, 160, y));
        y += 50;
    }
    page.addChild(FooterLib::create());
}

void GalleryPages::choices(Node& page, Gallery& gallery)
{
    GalleryRows rows(page);
    // Count is not a list itself but the end of them, hence < here.
    for (int list = 0; list < static_cast<int>(SortList::Count); ++list) {
        auto changed = [&gallery] { gallery.say("已經選好了"); };
        auto button = WhereSortButtonLib::create(static_cast<SortList>(list), bind(&page, changed));
        // The button sits in the middle of a node of its own size, and it is that node which goes
        // into the row, so that placing the row leaves the button's own position alone. The size
        // must be read before the button is moved away.
        auto place = Node::create();
        place->setContentSize(button->contentSize());
        button->setPosition(place->contentSize().middle());
        place->addChild(std::move(button));
        rows.add(std::move(place));
    }
    auto slider = ControlSliderLib::createControlSlider(160, 0, 10, 4);
    slider->setPosition(page.width() / 2, 40);
    // The second slider is made with the same values but without this call, to show the
    // difference.
    slider->rescissionGrayProc();
    slider->setListener([&gallery](float value, auto) { gallery.say(std::to_string(value)); });
    page.addChild(std::move(slider));
    auto gray = ControlSliderLib::createControlSlider(160, 0, 10, 4);
    gray->setPosition(page.width() / 2, 90);
    page.addChild(std::move(gray));
}

void GalleryPages::waiting(Node& page, Gallery& gallery)
{
    page.addChild(WaitSmallLib::createWithConnect())->setPosition(fromTop(page, 100, 60));
    page.addChild(WaitSmallLib::createWithLoad())->setPosition(fromTop(page, 220, 60));
    page.addChild(TipsLib::create(1))->setPosition(fromTop(page, 160, 180));
    // Of the three ways, the first stacks a scene that can be left again; the other two hand over
    // the gallery itself and a new scene to change to.
    const struct {
        const char* caption;
        std::function<void()> run;
    } ways[] = {
        {"下載畫面", [] { Director::get().push(Scene::with(make<Loading>())); }},
        {"標準換場", [&gallery] { WaitSceneChange::change(gallery, Gallery::scene()); }},
        {"淡出換場", [&gallery] { WaitFadeSceneChange::change(gallery, Gallery::scene(), 0.25f, 0.5f); }},
    };
    float x = 58;
    for (auto& [caption, run] : ways) {
        addButton(page, caption, fromTop(page, x, 280), [run](MenuItem*) { run(); });
        x += 102;
    }
}
