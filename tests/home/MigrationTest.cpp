#include "core/File.h"
#include "core/ObjCMyStd.h"
#include "core/Routes.h"
#include "core/ShareLib.h"
#include "core/UserLib.h"
#include "engine/EditBox.h"
#include "home/MenuMigrationScene.h"
#include "home/Visit.h"
#include "publisher/cObjectManager.h"
#include "records/BattleReturnLib.h"
#include "startup/MigrationDownload.h"
#include "startup/MigrationScene.h"
#include "ui/PopupLib.h"
#include "ui/WaitSceneChange.h"

namespace {

constexpr const char* Password = "abcd1234";

// A player who moves from one phone to another.
class Mover : public Visit {
public:
    explicit Mover(Draws draws = Draws::Nothing) : Visit(draws)
    {
        id = share().ownId;
        account = {{"fast_id", "phone"}, {"sign", "a=b=="}, {"uid", id}};
        kit().save(Vantrel::FastRegister, account);
    }

    void setPassword(const std::string& password)
    {
        Director::get().replace(Scene::with(make<MenuMigrationScene>()));
        until<MenuMigrationScene>();
        tap("All/Window/BrownBlack12x12x12.png");
        type(password);
        tap("Popup/Button/Decision.png");
        until(password);
        run(0.5);
        tap("Popup/Button/Yes.png");
    }
    void openMigration()
    {
        changePhone();
        routes().title = [] { return Scene::with(make<Layer>()); };
        routes().change = WaitSceneChange::change;
        routes().spinner = [] { return Node::create(); };
        routes().connectError = PopupLib::makeConnectError;
        Director::get().replace(Scene::with(make<MigrationDownload>()));
        until<MigrationScene>();
    }
    void takeOver(uint32_t player, const std::string& password)
    {
        until<MigrationScene>();
        enter("ID:", toText(int64_t{player}));
        enter("PASSWORD:", password);
        tap("Popup/Button/Decision.png");
        until("確定要開始進行繼承嗎？");
        run(0.5);
        tap("Popup/Button/Yes.png");
    }
    static Vantrel::cObjectManager& kit() { return Vantrel::cObjectManager::get(); }

    uint32_t id;
    Dictionary account;

private:
    void enter(const std::string& placeholder, const std::string& text)
    {
        if (sees(placeholder)) tap(placeholder);
        type(text);
    }
};

}  // namespace

TEST(Migration, AnotherPhoneTakesTheAccountOver)
{
    Mover game;
    game.tap("Menu/DataTakeover.png");
    game.setPassword(Password);
    game.until<MenuMigrationScene>();
    game.openMigration();
    File::writeBinary(BattleReturnLib::saveFile(1), "battle");
    game.takeOver(game.id, Password);
    game.until("遊戲資料的繼承已經完成。");
    EXPECT_EQ(UserLib::readOwnId(), game.id);
    EXPECT_EQ(UserLib::readUserAgent(), ObjCMyStd::createUserAgent(game.id));
    EXPECT_EQ(game.kit().load(Vantrel::FastLogin), game.account);
    EXPECT_FALSE(BattleReturnLib::isBattleSave());
    game.run(0.5);
    game.tap("Popup/Button/Next.png");
    game.until<WaitSceneChange>();
}
