/*
 * Checks how the game leaves its normal course when the server reports maintenance or a new
 * version, and which addresses it hands to the phone. The login is stopped either by the state of
 * the whole server or by a code on one download request. The tests then follow the scene or popup
 * that comes up until the player is back at a starting scene.
 */
#include "core/DefineLib.h"
#include "core/ObjCMyStd.h"
#include "device/Device.h"
#include "engine/web/WebPage.h"
#include "startup/InitAttentionScene.h"
#include "startup/MainteScene.h"
#include "startup/TitleScene.h"
#include "startup/VersionCheckPopup.h"
#include "tests/Game.h"

namespace {

// The server stops a login with this code.
void stopLogin(Game& game, const char* code)
{
    game.server().fail("login/download_weapon.php", code);
    game.leaveTitle();
}

}  // namespace

TEST(Stop, MaintenanceLeadsBackToTheTitle)
{
    Game game;
    // Back must lead from the notice to the title and also take the web page away, or it would
    // stay above the scenes that follow.
    const auto seeThePage = [&game] {
        game.until<MainteScene>("目前正在進行伺服器維護。");
        game.run(1);
        game.back();
        game.until<TitleScene>("", 0.5);
        EXPECT_TRUE(WebPage::all().empty());
    };
    // On a phone that has never heard what the server's codes mean, too.
    game.server().setMaintenance(true);
    game.leaveTitle();
    seeThePage();
    game.server().setMaintenance(false);
    // The server is up again and one request alone is refused with the code; the same notice has
    // to come.
    stopLogin(game, "MAINTENANCE");
    seeThePage();
}

TEST(Stop, ANewVersionSendsThePlayerToTheStoreOrToAPage)
{
    Game game;
    std::string opened;
    // Catches the address that would go to the phone, so that it can be compared below.
    Device::provide(Device::Activity, "openURL", "(Ljava/lang/String;)V",
                    [&opened](std::string url) { opened = url; });
    for (auto system : {Device::System::Android, Device::System::IPhone}) {
        Device::setSystem(system);
        stopLogin(game, "VERSION_UP");
        game.until<VersionCheckPopup>("新的版本已經上架");
        game.run(1);
        // Back must leave the popup standing, for its button is tapped afterwards.
        game.back();
        game.run(1);
        game.tap("Popup/Button/Next.png");
        game.run(0.1);
        EXPECT_TRUE(game.screen<TitleScene>());
        EXPECT_EQ(opened, system == Device::System::Android ? define().DEF_URL_GOOGLE_PLAY
                                                            : define().DEF_URL_APP_STORE);
    }
    // A popup made with an address opens that address in place of the store's, and leads to
    // InitAttentionScene instead of the title.
    Director::get().replace(Scene::with(make<VersionCheckPopup>("http://publisher.example/new")));
    game.run(1);
    game.tap("Popup/Button/Next.png");
    game.run(0.1);
    EXPECT_TRUE(game.screen<InitAttentionScene>());
    EXPECT_EQ(opened, "http://publisher.example/new");
}

TEST(Stop, PagesOfTheStoreOpenAndFilesDoNot)
{
    Game game;
    game.device().takeLog();
    ObjCMyStd::openURL("file:///details");
    const std::vector<std::string> pages{"market://details", "itms-apps://app/id7"};
    for (const std::string& page : pages) ObjCMyStd::openURL(page);
    // The whole log is compared, so the file address asked for first must have left no entry, and
    // the pages must come in order.
    EXPECT_EQ(game.device().takeLog(), (std::vector{"openURL " + pages[0], "openURL " + pages[1]}));
}
