/*
 * Checks the game's web pages and its links to the outside. The page tests compare addresses with
 * the text that the server returns, and look at WebPage's list of open pages to see whether one is
 * visible, placed rightly and gone after closing. The link tests read the phone's log instead,
 * since a link leaves the game and shows up there as an openURL entry.
 */
#include <filesystem>

#include "core/TesmirSettings.h"
#include "engine/data/Files.h"
#include "engine/web/WebPage.h"
#include "home/Homecoming.h"
#include "home/MenuExternalLinkScene.h"
#include "home/MenuExtLinkScene.h"
#include "home/MenuWebScene.h"
#include "records/home/ExtLinkLib.h"
#include "ui/web/WebScene.h"

namespace {

// What the one page says whose panel is to be seen, or "".
std::string shownPage()
{
    for (const WebPage* page : WebPage::all())
        if (page->isInSight()) return page->text();
    return "";
}

}  // namespace

TEST(Web, EachPageHasItsAddress)
{
    Homecoming game;
    // The ranking's address holds the player's own id, which is known only once the game above has
    // signed in.
    const std::string ranking = "menu/rank/index.php?own_id=" + toText(int64_t{share().ownId});
    const struct {
        const _WebPageData& page;
        uint32_t number;
        std::string path;
        const char* text;
    } Cases[] = {
        {WebPages::Info, 0, "info/index.php", "歡迎來到冒險者公會"},
        {WebPages::Info, 2, "info/detail.php?info_id=2", "熊熊豐收祭開始了"},
        {WebPages::Help, 0, "menu/help/index.php", "任務與行動值"},
        {WebPages::Help, 12, "menu/help/detail.php?id=12", "探索"},
        {WebPages::Leaderboard, share().ownId, ranking, "★ 冒險者"},
        {WebPages::Maintenance, 0, "mainte/index.php", "維護公告"},
        {WebPages::Agreement, 1, "menu/rule/index.php?&tav=1", "使用條款"},
        {WebPages::Credit, 0, "menu/credit/index.php", "製作名單"},
        {WebPages::Rule, 0, "menu/rule/index.php", "使用條款"},
        {WebPages::Trading, 0, "menu/trading/index.php", "交易規範"},
    };
    for (const auto& [page, number, path, text] : Cases) {
        SCOPED_TRACE(text);
        // For Info and Help the number chooses the page: 0 leads to the index, while 2 or 12 leads
        // to the detail page of that id.
        const std::string address = page.address(number);
        EXPECT_EQ(address, "http://" + TesmirSettings::get().c_html_domain + "/" + path);
        // A page with a label is shown by the menu's screen, which takes the page itself. One
        // without is shown by the plain screen, which takes the finished address.
        if (page.label)
            Director::get().replace(Scene::with(make<MenuWebScene>(page)));
        else
            Director::get().replace(Scene::with(make<WebScene>(address)));
        game.run(0.1);
        EXPECT_NE(shownPage().find(text), std::string::npos) << shownPage();
    }
}

TEST(Web, PicturesOfAPageAreOnThePhoneWhileItIsOpen)
{
    // Counts the files in the page's folder. A folder that doesn't exist counts as none, because
    // the iterator would throw on it.
    const auto pictures = []() {
        const std::filesystem::path folder = Files::writableFolder() + "WebPage";
        return std::filesystem::exists(folder)
                   ? std::distance(std::filesystem::directory_iterator(folder), {})
                   : 0;
    };
    Homecoming game;
    // An empty answer isn't one of them.
    game.server().fail("webview/img/banner/gacha_3.png", "empty");
    // The failure holds for one request: the first visit keeps 3 pictures, and the second gets the
    // missing banner too and keeps 4. The folder is empty in between, so none of the 4 is left
    // over.
    for (const int received : {3, 4}) {
        game.tap("Mypage/InfoButton.png");
        game.until<WebScene>("歡迎來到冒險者公會");
        game.run(1);
        EXPECT_EQ(pictures(), received);
        game.tap("Popup/Button/Close.png");
        game.run(1);
        EXPECT_EQ(pictures(), 0);
    }
}

TEST(Web, AnAddressTakesSeveralNumbers)
{
    // The numbers fill the address in the order given: 3 becomes event_flg and 12 becomes
    // event_id.
    EXPECT_TRUE(WebPages::RankingReward.address(3, 12).ends_with(
        "/event/ranking_reward_detail.php?event_flg=3&event_id=12"));
}

TEST(Web, ButtonAndBackKeyCloseAPageThatFillsTheScreen)
{
    Homecoming game;
    // The second phone is taller than the design area, above which a page doesn't reach.
    float top = 1136;
    // The first round runs on the starting screen, the other two on the tall one set at the end of
    // the loop.
    for (bool isButton : {true, true, false}) {
        game.run(1);
        game.tap("Mypage/InfoButton.png");
        game.until<WebScene>("歡迎來到冒險者公會");
        game.run(1);
        const Rect page = WebPage::all().front()->rect();
        EXPECT_NEAR(page.y + page.height, top, 1);
        isButton ? game.tap("Popup/Button/Close.png") : game.back();
        game.run(0.1);
        EXPECT_TRUE(game.screen<MypageScene>());
        EXPECT_TRUE(WebPage::all().empty());
        Director::get().setFrameSize({1080, 2400});
        // The design area of 320 by 568 is scaled to the full width, which makes it 1080 * 568 /
        // 320 = 1917 high. The 483 left over are split between top and bottom, so the page's upper
        // edge lies at 2158.5.
        top = 2400 - (2400 - 1080 * 568 / 320.0f) / 2;
    }
}

TEST(Web, APageIsOutOfSightWhileItsScreenIsCovered)
{
    Homecoming game;
    game.openMenu("ExternalLink");
    game.until<MenuExternalLinkScene>();
    game.tap("Menu/Rule.png");
    auto* screen = game.until<MenuWebScene>("使用條款");
    Director::get().push(routes().quit(*screen));
    game.run(0.1);
    // The page is hidden here, not closed: it shows again after the back key without being opened
    // anew.
    EXPECT_EQ(shownPage(), "");
    game.run(1);
    game.back();
    game.run(0.1);
    EXPECT_NE(shownPage(), "");
    game.run(1);
    game.back();
    game.until<MenuExternalLinkScene>();
    EXPECT_TRUE(WebPage::all().empty());
}

TEST(Links, TheBrowserOpensWhatLiesOutsideTheGame)
{
    Homecoming game;
    game.openMenu("ExternalLink");
    game.until<MenuExternalLinkScene>();
    // Drops what was logged on the way here, so that each check below finds the entry of its own
    // tap alone.
    game.device().takeLog();
    const std::string site = "openURL http://" + game.server().address() + "/";
    for (auto& [entry, path] : {std::pair("OfficialSite", "index.php"),
                                {"Inquiry", "sp/index.php"},
                                {"OfficialForum", "forum/index.php"}}) {
        game.tap("Menu/" + std::string(entry) + ".png");
        EXPECT_EQ(game.device().takeLog(), std::vector{site + path});
    }
    game.run(1);
    game.back();
    game.until<MenuScene>();
}

TEST(Links, ATapOpensASiteAndADragDoesNot)
{
    Homecoming game;
    // Just the https address may reach the browser. The sites are keyed 1 to 4 in this order, so
    // 網站1 is the one that opens.
    const char* Urls[] = {"https://guild.example/news", "file:///etc/passwd", "--help", "javascript:x"};
    Dictionary sites;
    for (int id = 1; const char* url : Urls) {
        const std::string key = toText(int64_t{id++});
        sites.set(
            key,
            Dictionary{{"sort_id", key}, {"name", "網站" + key}, {"url", url}, {"end_date", 2'000'000'000}});
    }
    ExtLinkLib::writeExtLinkData(sites);
    Director::get().replace(routes().externalLinks());
    game.until<MenuExtLinkScene>("網站4");
    game.device().takeLog();
    // The drag starts on the list and moves 30 up. The log is checked once for it and for the
    // three refused taps together.
    game.drag({160, 260}, {160, 230});
    game.run(1);
    for (const char* refused : {"網站2", "網站3", "網站4"}) game.tap(refused);
    EXPECT_TRUE(game.device().takeLog().empty());
    game.tap("網站1");
    EXPECT_EQ(game.device().takeLog(), std::vector<std::string>{"openURL https://guild.example/news"});
    game.back();
    game.until<MenuExternalLinkScene>();

    // Writing replaces the whole list, and the one site left in it has ended, so the screen says
    // that there is nothing to show.
    ExtLinkLib::writeExtLinkData({{"3", Dictionary{{"end_date", 1'300'000'000}}}});
    Director::get().replace(routes().externalLinks());
    game.until("目前沒有推薦網站的情報。");
}
