/*
 * Covers the loading screen with its progress and news, and a web page that fills the screen.
 * Progress is given to `WaitBigLib::update` and read back as text. The news and the page are
 * looked up in `WebPage::all()`, which lists the web pages that exist, so an empty list means that
 * none is open.
 */
#include "core/ShareLib.h"
#include "core/TesmirSettings.h"
#include "engine/web/WebPage.h"
#include "tests/Game.h"
#include "ui/requests/WaitBigLib.h"
#include "ui/web/LayoutWebView.h"

namespace {

class LoadingScreen : public Layer {
public:
    LoadingScreen()
    {
        wait = addChild(WaitBigLib::create());
        wait->setPosition(contentSize().middle());
    }
    WaitBigLib* wait;
};

class Reader : public Layer {
public:
    Reader()
    {
        page = addChild(LayoutWebView::createWithFull("http://" + TesmirSettings::get().c_html_domain +
                                                      "/menu/rule/index.php"));
        page->onVisible();
    }
    LayoutWebView* page;
};

}  // namespace

TEST(Wait, TheLoadingScreenSaysHowFarItIs)
{
    Game game;
    Director::get().replace(Scene::with(make<LoadingScreen>()));
    auto* screen = game.until<LoadingScreen>("0%");
    // The first pair makes the percentage: 1 of 2 is 50%, while the second pair, 1 of 1, would be
    // 100%.
    screen->wait->update(1, 2, 1, 1);
    EXPECT_TRUE(game.sees("50%"));
    // 2 of 3 is 66.6, and the fraction is cut off, not rounded.
    screen->wait->update(2, 3, 2, 3);
    EXPECT_TRUE(game.sees("66%   2 / 3"));
    // A total of zero is shown as 0% and must not be divided by.
    screen->wait->update(0, 0, 0, 0);
    EXPECT_TRUE(game.sees("0%"));
}

TEST(Wait, ABuildUnderReviewShowsNoNews)
{
    for (bool isReviewed : {false, true}) {
        SCOPED_TRACE(isReviewed);
        // A new game in each round, so that no page of the round before is counted.
        Game game;
        share().webApplyVer = isReviewed ? "" : "0.0.1";
        Director::get().replace(Scene::with(make<LoadingScreen>()));
        game.until<LoadingScreen>();
        game.run(1);
        ASSERT_EQ(WebPage::all().size(), isReviewed ? 0u : 1u);
        // Nothing to measure in this round, and the list may not be indexed when it is empty.
        if (isReviewed) continue;
        EXPECT_TRUE(WebPage::all()[0]->isInSight());
        EXPECT_EQ(WebPage::all()[0]->rect().size(), Size(640, 212));
    }
}

TEST(Wait, TheNewsLieBetweenTheProgressAndTheTopOfEveryScreen)
{
    using enum App::System;
    // The same size stands here twice because the design size also depends on the system.
    constexpr std::pair<Size, App::System> phones[] = {{{640, 1136}, Android},
                                                       {{1080, 2400}, Android},
                                                       {{768, 1024}, Android},
                                                       {{768, 1024}, IPad},
                                                       {{320, 480}, Android}};
    for (const auto& [frame, system] : phones) {
        SCOPED_TRACE(testing::Message() << frame.width << "x" << frame.height);
        Game game;
        share().webApplyVer = "0.0.1";
        Director& director = Director::get();
        director.setFrameSize(frame);
        // Both sizes have to be set before the screen is made, since it places itself by its
        // content size in the constructor.
        director.setDesignSize(App::designSizeFor(frame, system));
        director.replace(Scene::with(make<LoadingScreen>()));
        game.until<LoadingScreen>();
        ASSERT_EQ(WebPage::all().size(), 1u);
        const Rect news = WebPage::all()[0]->rect();
        // The news are measured in pixels of the frame, the nodes in design units; the scale turns
        // the latter into the former. On the first phone the middle is at 568.
        const float middle = frame.height / 2, scale = director.viewScale();
        EXPECT_GE(news.y, middle + Sprite::create("Wait/Loading/Big/NowFrame.png")->height() / 2 * scale);
        // The upper bound is the top of the design area, which may lie below that of the frame.
        EXPECT_LE(news.y + news.height, middle + director.winSize().height / 2 * scale);
    }
}

TEST(Wait, APageOverTheWholeScreenIsClosedByItsBar)
{
    Game game;
    Director::get().replace(Scene::with(make<Reader>()));
    auto* screen = game.until<Reader>("使用條款");
    game.tap("Popup/Button/Close.png");
    EXPECT_TRUE(screen->page->getCloseFlg());
    // The web page is gone at once, although the screen still holds the layout that showed it.
    EXPECT_TRUE(WebPage::all().empty());
}
