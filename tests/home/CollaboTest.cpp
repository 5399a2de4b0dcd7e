/*
 * Opens the collaboration page through its route and checks its serial code, its link, its banner
 * and the ways out when the event is over or the server fails. The page asks the server when it
 * opens, so a failure has to be arranged before open().
 */
#include "core/UserLib.h"
#include "engine/nodes/EditBox.h"
#include "home/CollaboScene.h"
#include "home/Homecoming.h"
#include "startup/TitleScene.h"
#include "ui/web/WebScene.h"

namespace {

constexpr const char* Path = "collabo/download.php";
constexpr const char* Link = "img/collabo/button_1.png";

void open(int id)
{
    Director::get().replace(routes().collaboration("collabo_1", id));
}

}  // namespace

TEST(Collabo, ItsPageHasTheSerialCodeAndTheWayToThePartner)
{
    Homecoming game;
    UserLib::writeVersion(UserLib::ShopVersion, "1");
    open(1);
    game.until<CollaboScene>("與月光茶館一起度過冒險後的夜晚！");
    // The shop has still to fetch its own pictures.
    EXPECT_EQ(UserLib::readVersion(UserLib::ShopVersion), "1");
    EXPECT_TRUE(game.sees("出示序號即可享用冒險者特餐"));

    const std::string code = CollaboLib::readCollaboData().serial_code;
    EXPECT_EQ(code.size(), 12u);
    game.tap("All/Window/BrownBlack12x12x12.png");
    // Typing doesn't change the box: after "7" it still holds the twelve characters of the code.
    EditBox* box = EditBox::current();
    game.type("7");
    EXPECT_EQ(box->text(), code);

    // Two long drags, each with a second to come to rest, bring the link into reach.
    game.drag({160, 100}, {160, 450});
    game.run(1);
    game.drag({160, 100}, {160, 450});
    game.run(1);
    // Emptied here, so that the log then tells what the drag and the tap have opened.
    game.device().takeLog();
    // The link follows the finger, which is still on it when it is lifted.
    game.drag({160, 120}, {160, 100});
    EXPECT_TRUE(game.device().takeLog().empty());
    game.run(1);
    game.tap(Link);
    EXPECT_EQ(game.device().takeLog(),
              std::vector{"openURL http://" + game.server().address() + "/webview/collabo/index.php"});

    game.tap("img/banner/collabo_1.png");
    game.until<WebScene>("合作活動「月光茶館」開跑！");
    game.run(1);
    game.back();
    game.until<CollaboScene>();
    game.run(1);
    game.back();
    game.until<MypageScene>();

    // The code stays the player's own.
    open(1);
    game.until<CollaboScene>();
    EXPECT_EQ(CollaboLib::readCollaboData().serial_code, code);
}

TEST(Collabo, LeadsHomeWhenItIsOverAndToTheTitleWhenTheLineIsDown)
{
    Homecoming game;
    open(99);
    game.answer("Close", "活動期間已結束");
    game.until<MypageScene>();

    game.server().failOnce(Path);
    open(1);
    game.answer("Giveup");
    game.until<TitleScene>();
}
