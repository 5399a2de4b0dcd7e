/*
 * Checks what takes input or shows pages: text box, slider, HTML reader and web page. Controls are
 * put on a stage and worked by a Finger or by direct calls, and their callbacks fill a log or a
 * list that is compared in order. The HTML reader needs no stage, as it turns a string into a
 * title and lines. The web page joins both sides: it loads from a listener while the stage ticks,
 * and lies over the game's own buttons.
 */
#include <gtest/gtest.h>

#include "engine/nodes/EditBox.h"
#include "engine/nodes/Menu.h"
#include "engine/nodes/Slider.h"
#include "engine/web/HtmlText.h"
#include "engine/web/HttpClient.h"
#include "engine/web/WebPage.h"
#include "tests/engine/Finger.h"
#include "tests/engine/Listener.h"

using Log = std::vector<std::string>;

namespace {

// A text box in the middle of the window, which writes down what it reports.
EditBox* showBox(Stage& stage)
{
    auto box = make<EditBox>(Size{200, 40}, nullptr);
    // Builds one handler for each event, which writes the event's name and the text at that
    // moment. An empty text leaves the blank at the end, as in "began ".
    auto note = [&stage](const char* what) {
        return [&stage, what](EditBox* from) { stage.log.push_back(std::string(what) + " " + from->text()); };
    };
    box->onBegan(note("began"));
    box->onChanged(note("changed"));
    box->onEnded(note("ended"));
    box->onReturn(note("return"));
    box->setPosition(160, 300);
    auto screen = Layer::create();
    screen->addChild(box);
    stage.show(Scene::with(screen));
    // The shown scene keeps the box alive, so the pointer is good only as long as that scene.
    return box.get();
}

}  // namespace

// The maximum counts characters, not bytes, and cuts within a piece: of 者公會 only 者公 still fits
// into 4. A maximum of 0 means none. The number keyboard takes the digits out of a mixed piece and
// drops the rest, so "12a3", "四" and "-4.5" give 12345.
TEST(EditBox, CountsCharactersAndTakesWhatItsKeyboardHas)
{
    struct Case {
        const char* name;
        Keyboard keyboard;
        int maximum;
        std::vector<std::string> typed;
        std::string text;
    };
    const Case cases[] = {
        {"Chinese up to the maximum", Keyboard::Any, 4, {"冒險", "者公會"}, "冒險者公"},
        {"no maximum", Keyboard::Any, 0, {"冒險者公會", "ABC"}, "冒險者公會ABC"},
        {"digits", Keyboard::Number, 9, {"12a3", "四", "-4.5"}, "12345"},
        {"no control characters", Keyboard::Any, 0, {"a\nb\tc"}, "abc"},
        {"a password", Keyboard::Password, 12, {"secret#1"}, "secret#1"},
    };
    for (auto& [name, keyboard, maximum, typed, text] : cases) {
        SCOPED_TRACE(name);
        Stage stage;
        EditBox* box = showBox(stage);
        box->setKeyboard(keyboard);
        box->setMaximum(maximum);
        box->open();
        for (auto& piece : typed) box->insert(piece);
        EXPECT_EQ(box->text(), text);
    }
}

TEST(EditBox, TypingReplacesATextThatWasOnlyOffered)
{
    Stage stage;
    EditBox* box = showBox(stage);
    box->setMaximum(5);
    box->offerText("使用者名稱");
    box->open();
    // Nothing of this piece can be taken, so the offered text stays. The next real character
    // replaces all of it, although its five characters already fill the maximum, and the one after
    // that is appended.
    box->insert("\n");
    EXPECT_EQ(box->text(), "使用者名稱");
    box->insert("二");
    box->insert("號");
    EXPECT_EQ(box->text(), "二號");
    box->offerText("使用者名稱");
    // An offered text goes as a whole, not by its last character.
    box->deleteBackwards();
    EXPECT_EQ(box->text(), "");
}

TEST(EditBox, ReportsItsEditingAndClosesByATapElsewhereThatGoesOn)
{
    Stage stage;
    EditBox* box = showBox(stage);
    auto item = MenuItem::create(Node::create(), nullptr, [&](MenuItem*) { stage.log.push_back("button"); });
    item->setContentSize({100, 40});
    box->parent()->addChild(Menu::create({item}))->setPosition(160, 100);
    Finger finger(stage);

    finger.tap({160, 300});
    EXPECT_EQ(EditBox::current(), box);
    box->insert("水");
    // A tap inside the open box neither ends the editing nor begins it again.
    finger.tap({160, 310});
    box->deleteBackwards();
    // The box is already empty, so this one reports no change.
    box->deleteBackwards();
    box->insert("炎");
    // The box closes first and the same tap still reaches the button, hence "ended" before
    // "button".
    finger.tap({160, 100});
    EXPECT_EQ(EditBox::current(), nullptr);
    EXPECT_EQ(stage.takeLog(), (Log{"began ", "changed 水", "changed ", "changed 炎", "ended 炎", "button"}));

    finger.tap({160, 300});
    box->pressReturn();
    EXPECT_EQ(stage.takeLog(), (Log{"began 炎", "ended 炎", "return 炎"}));

    box->open();
    // Covering the scene ends the editing as well, without a "return".
    Director::get().push(Scene::create());
    stage.tick();
    EXPECT_EQ(EditBox::current(), nullptr);
    EXPECT_EQ(stage.takeLog(), (Log{"began 炎", "ended 炎"}));
}

// Each set is reported, even 3 after 3, with the value after limiting: 11 becomes 10. A touch in
// the middle of the bar gives 5, far to the right 10. Narrowing the allowed range to 2 to 8
// reports 8 by itself, the move to the left edge gives 2, and lifting the finger reports 2 again.
// Disabled, the slider adds nothing.
TEST(Slider, ReportsEverySetOfItsValueWithinWhatIsAllowed)
{
    Stage stage;
    auto bar = [](float width, float height) {
        auto sprite = Sprite::create();
        sprite->setContentSize({width, height});
        return sprite;
    };
    auto slider = Slider::create(bar(200, 10), bar(200, 10), bar(20, 20));
    slider->setPosition(160, 300);
    slider->setRange(0, 10);
    std::vector<float> values;
    slider->onValue([&](Slider* from) { values.push_back(from->value()); });
    auto screen = Layer::create();
    screen->addChild(slider);
    stage.show(Scene::with(screen));
    Finger finger(stage);

    slider->setValue(3);
    slider->setValue(3);
    slider->setValue(11);
    finger.down({160, 300});
    finger.move({500, 300});
    slider->setAllowed(2, 8);
    finger.move({0, 300});
    finger.up();
    slider->setEnabled(false);
    finger.tap({160, 300});
    EXPECT_EQ(values, (std::vector<float>{3, 3, 10, 5, 10, 8, 2, 2}));
    // The thumb stands at 2 of 10 on a bar 200 wide, so at 40: the full range sets the place, not
    // the allowed one.
    EXPECT_EQ(slider->thumb()->position(), (Point{40, 10}));
}

// Comments, styles and scripts leave no text, and a line break with blanks shrinks to one blank.
// Known entities are decoded, while the unknown &copy; stays as written. Blocks, br and li start
// new lines, even if an li is never closed. A tag that is cut off at the end is dropped.
TEST(HtmlText, KeepsTheTitleAndTheWordsOfAPage)
{
    HtmlText page = HtmlText::read(
        "<!DOCTYPE html><html><head><title>利用規約 &amp; 說明</title><style>p { color: red }</style></head>"
        "<body><!-- <p>hidden</p> --><h1>第一條</h1><p>玩家\n   <b>必須</b>同意&#x3002;<br/>A&lt;B&nbsp;C "
        "&copy;</p>"
        "<script>if (a < b) write('x');</script><ul><li>一<li>二</ul>");
    EXPECT_EQ(page.title, "利用規約 & 說明");
    EXPECT_EQ(page.text(), "第一條\n玩家 必須同意。\nA<B C &copy;\n一\n二");
    EXPECT_EQ(HtmlText::read("<p unfinished").text(), "");
}

// Tag names match in any case, and a script ends only at its own closing tag, not at a </p> inside
// it. A < begins a tag only if a name can follow; before a blank, a digit or the end it is text.
TEST(HtmlText, NothingIsLostAfterCapitalsOrALoneSign)
{
    const struct {
        const char* html;
        const char* text;
    } Cases[] = {
        {"前<SCRIPT>if (a<b) '</p>'</SCRIPT>後", "前後"},  {"前<Style>p { }</sTYLE >後", "前後"},
        {"攻擊 < 100 時<b>逃走</b>", "攻擊 < 100 時逃走"}, {"3<5，5>3", "3<5，5>3"},
        {"愛心<3 </ 全部 <", "愛心<3 </ 全部 <"},
    };
    for (const auto& [html, text] : Cases) EXPECT_EQ(HtmlText::read(html).text(), text) << html;
}

// A picture's line holds its src and not its alt, so the last image, which has no src, makes no
// line. Text before and after the list stays apart from its entry.
TEST(HtmlText, TellsHeadingsEntriesAndPicturesFromText)
{
    using Kind = HtmlText::Kind;
    const HtmlText page = HtmlText::read(
        "<h1>公告</h1><img alt='熊' src=\"/a.png\"><H2 class=x>第一</H2>內文<ol><li>一</li></ol>完<img "
        "alt=''>");
    const HtmlText::Line Lines[] = {{Kind::Title, "公告"}, {Kind::Picture, "/a.png"}, {Kind::Heading, "第一"},
                                    {Kind::Text, "內文"},  {Kind::Entry, "一"},       {Kind::Text, "完"}};
    ASSERT_EQ(page.lines.size(), std::size(Lines));
    for (size_t i = 0; i < std::size(Lines); ++i) {
        EXPECT_EQ(page.lines[i].kind, Lines[i].kind) << i;
        EXPECT_EQ(page.lines[i].text, Lines[i].text) << i;
    }
}

TEST(WebPage, StandsAboveTheGameAndTakesItsTouches)
{
    Stage stage;
    Listener listener;
    auto screen = Layer::create();
    int taps = 0;
    auto item = MenuItem::create(Node::create(), nullptr, [&](MenuItem*) { ++taps; });
    item->setContentSize({320, 568});
    screen->addChild(Menu::create({item}))->setPosition(160, 284);
    stage.show(Scene::with(screen));
    Finger finger(stage);

    // The lower half of the frame.
    auto page = WebPage::open(listener.host() + "/page", {0, 0, 640, 568}, "Phone");
    page->hideUntilLoaded();
    page->show();
    EXPECT_FALSE(page->isInSight());
    // The loop calls no deliver itself; the tick has to bring the answer to the page. Until then
    // the page stays out of sight in spite of show.
    while (!page->isLoaded()) {
        HttpClient::forPages().wait(20);
        stage.tick();
    }
    EXPECT_TRUE(page->isInSight());
    EXPECT_EQ(page->title(), "News");
    EXPECT_EQ(page->text(), "Rain\nand more of it");
    EXPECT_NE(listener.requests()[0].find("User-Agent: Phone\r\n"), std::string::npos);

    Director::get().push(Scene::create());
    stage.tick();
    Director::get().pop();
    stage.tick();
    // The page belongs to no scene and is still there after the push and pop. It keeps this tap
    // from the button, which fills the window; the tap at 400 lies above the page and counts.
    finger.tap({100, 100});
    EXPECT_EQ(taps, 0);
    finger.tap({100, 400});
    EXPECT_EQ(taps, 1);
    page->hide();
    finger.tap({100, 100});
    EXPECT_EQ(taps, 2);

    // Shown again first, so that it is the failed load, not the earlier hide, that keeps the page
    // out of sight below.
    page->show();
    for (const std::string& address : {listener.host() + "/missing", std::string("file:///etc/passwd")}) {
        page->load(address);
        while (!page->isLoaded()) {
            HttpClient::forPages().wait(20);
            stage.tick();
        }
        EXPECT_EQ(page->text(), "");
        EXPECT_FALSE(page->isInSight());
    }
    // The list of pages does not keep them alive: with the last reference gone, it is empty.
    page = nullptr;
    EXPECT_TRUE(WebPage::all().empty());
}
