/*
 * Plays the name screen as a player would, with taps, typed text and waits for the next scene.
 * Each test builds a Game, puts a scene into the Director by way of the routes, and then reads the
 * result from what is on the screen, in the player's status or in the address of the opened page.
 * The server's refusals are set up just before the tap that meets them.
 */
#include "core/Routes.h"
#include "core/ShareLib.h"
#include "core/UserLib.h"
#include "engine/web/WebPage.h"
#include "startup/RegistSetNameScene.h"
#include "tests/Game.h"
#include "ui/web/WebScene.h"

namespace {

class Battle final : public Layer {};

// The button counts as usable while its picture is on the screen; ticking the box brings it and
// unticking takes it away.
bool canDecide(Game& game)
{
    return game.sees("Popup/Button/Decision.png");
}

}  // namespace

TEST(Name, APlayerChoosesOneAndAgreesToTheTerms)
{
    Game game;
    game.server().setTutorial(true);
    // An accepted name ends in an empty layer instead of the real battle.
    routes().tutorialBattleWait = [] { return Scene::with(make<Battle>()); };
    Director::get().replace(routes().tutorial());
    auto* screen = game.until<RegistSetNameScene>("◎玩家名稱");
    ASSERT_TRUE(screen);
    EXPECT_FALSE(canDecide(game));
    game.tap("Agreement/CheckBoxLabel.png");
    EXPECT_TRUE(canDecide(game));
    game.tap("Agreement/CheckBoxLabel.png");
    EXPECT_FALSE(canDecide(game));
    game.tap("Agreement/CheckBoxLabel.png");
    game.tap("使用者名稱");
    game.type("二號");
    // Each failure set here is used up by one request, so the third decision goes through with the
    // same name.
    game.server().fail("tutorial/set_name.php", "NG_WORD_ERROR");
    game.tap("Popup/Button/Decision.png");
    game.answer("Yes");
    game.answer("Close", "含有禁止文字");
    game.until<RegistSetNameScene>("二號");
    game.server().fail("tutorial/set_name.php", "cut");
    game.tap("Popup/Button/Decision.png");
    game.answer("Yes");
    game.answer("Giveup");
    game.until<RegistSetNameScene>("二號");
    game.tap("Popup/Button/Decision.png");
    game.answer("Yes");
    game.until<Battle>();
    EXPECT_EQ(UserLib::readStatusData().name, "二號");
}

TEST(Name, SomePhonesAreShownTermsOfTheirOwn)
{
    Game game;
    // Capitals matter: "Tavrine" inside the agent gives tav=1, while "tavrine" gives 0.
    for (auto& [agent, end] :
         {std::pair("tesmir/1.0.0", "?&tav=0"), {"a Tavrine phone", "?&tav=1"}, {"tavrine", "?&tav=0"}}) {
        share().userAgent = agent;
        Director::get().replace(routes().nameRegistration());
        game.run(0.1);
        game.tap("Agreement/PolicyLabel.png");
        game.until<WebScene>("使用條款");
        EXPECT_TRUE(WebPage::all()[0]->url().ends_with(std::string("/webview/menu/rule/index.php") + end))
            << agent;
        game.run(1);
        game.back();
        game.until<RegistSetNameScene>();
    }
}
