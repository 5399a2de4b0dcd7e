/*
 * Moves a player from one phone to another by ID and password, and checks what the new phone takes
 * on, what it clears away and what it keeps when something goes wrong. Mover sets the password in
 * the menu of the first phone, then changes the phone and goes in from the title. Its
 * setPassword() and takeOver() stop at the yes to the question, so that a test can go on with
 * success, refusal or a lost answer. The last test calls migrate() directly with prepared replies.
 */
#include "core/File.h"
#include "core/ObjCMyStd.h"
#include "core/UserLib.h"
#include "engine/data/Fill.h"
#include "home/Homecoming.h"
#include "home/MenuMigrationScene.h"
#include "publisher/cObjectManager.h"
#include "records/battle/BattleReturnLib.h"
#include "startup/MigrationScene.h"
#include "startup/TitleScene.h"
#include "tests/core/Backend.h"

namespace {

constexpr const char* Password = "abcd1234";

// A player who moves from one phone to another.
class Mover : public Homecoming {
public:
    Mover() { openMenu("DataTakeover"); }

    void setPassword(const std::string& password)
    {
        until<MenuMigrationScene>();
        decideOn(password, "變更密碼。");
    }
    void changePassword()
    {
        setPassword(Password);
        answer("Close", "密碼已變更。");
        until<MenuMigrationScene>();
    }
    void openMigration()
    {
        changePhone();
        until<TitleScene>();
        run(1);
        tap("Title/Migration.png");
        until<MigrationScene>();
    }
    void takeOver(uint32_t player, const std::string& password)
    {
        until<MigrationScene>();
        tap("ID:");
        type(toText(int64_t{player}));
        tap("PASSWORD:");
        type(password);
        confirm();
    }
    // Stands apart from takeOver() because ID and password stay in their boxes after a failure and
    // can be sent again without typing.
    void confirm()
    {
        tap("Popup/Button/Decision.png");
        answer("Yes", "確定要開始進行繼承嗎？");
    }
    static Vantrel::cObjectManager& kit() { return Vantrel::cObjectManager::get(); }

    // Both are read once the base class has brought the player home and before the constructor's
    // body opens the menu. They keep the first phone's values after the phone has been changed.
    const uint32_t id = share().ownId;
    const Dictionary account = kit().load(Vantrel::FastLogin);
};

}  // namespace

TEST(Migration, AnotherPhoneTakesTheAccountOver)
{
    Mover game;
    game.changePassword();
    game.openMigration();
    // What the earlier player left has to be on the phone before the takeover, or its absence
    // afterwards would prove nothing.
    File::writeBinary(BattleReturnLib::saveFile(1), "battle");
    // What belongs to whoever played on this phone before.
    const std::string others[] = {"UserEventQuest.plist",     "AccountGrade.plist",
                                  "SelectCountryData.plist",  "TempParty.plist",
                                  "SelectMapChipData1.plist", "MyFriendData.plist"};
    // And what doesn't.
    const std::string own[] = {"VolumeSetting.plist", "Receipts.plist"};
    for (const auto& file : others) File::writeDictionary(file, {{"1", "old"}});
    for (const auto& file : own) File::writeDictionary(file, {{"1", "old"}});
    // Far from "0.0.1", so that it can be seen being set back.
    UserLib::writeVersion(UserLib::ShopVersion, "9.9.9");
    game.device().takeLog();
    game.takeOver(game.id, Password);
    game.until("遊戲資料的繼承已經完成。");
    // Nor does it remind of what they were waiting for: action points, and the parties on their expeditions.
    const std::vector<std::string> log = game.device().takeLog();
    for (const int id : {1, 11, 12, 13, 14})
        EXPECT_TRUE(std::ranges::count(log, fill("cancelStatusNotification %d", id))) << id;
    for (const auto& file : others) EXPECT_FALSE(File::fileExists(file)) << file;
    // A true from dropFile() means that the file was still there.
    for (const auto& file : own) EXPECT_TRUE(File::dropFile(file)) << file;
    // Its records are gone, and its pictures may have changed meanwhile.
    EXPECT_EQ(UserLib::readVersion(UserLib::ShopVersion), "0.0.1");
    EXPECT_EQ(UserLib::readOwnId(), game.id);
    EXPECT_EQ(UserLib::readUserAgent(), ObjCMyStd::createUserAgent(game.id));
    // The new phone has to end up with the same login that the first one had, not with one of its
    // own.
    EXPECT_EQ(game.kit().load(Vantrel::FastLogin), game.account);
    EXPECT_FALSE(BattleReturnLib::isBattleSave());
    game.run(1);
    game.back();
    game.until<TitleScene>();
    game.comeHome();
    EXPECT_EQ(share().ownId, game.id);

    // Only one phone plays.
    game.returnToFirstPhone();
    game.until<TitleScene>();
    game.run(2);
    // The first phone still opens its title, but going on from there is refused, because the
    // account now belongs to the other one.
    game.tap("160,200");
    game.until("已經進行繼承時\n請在完成繼承的設備上遊玩。");
}

TEST(Migration, WrongPasswordsLockTheAccountForAWhile)
{
    Mover game;
    game.changePassword();
    game.openMigration();
    // The first answer is lost, and what is asked again counts once.
    game.server().fail("migration/set_migration_sdk.php", "cut");
    game.takeOver(game.id, "wrong123");
    game.answer("Retry");
    // The lost request and its Retry make one miss, then five confirms add five more. The lock is
    // told at the sixth; if the lost request counted by itself, it would come at the fifth.
    for (int miss = 1; miss <= 6; ++miss) {
        game.answer("Close",
                    miss == 6 ? "因為錯誤次數超過5次\n暫時無法使用繼承機能" : "輸入的繼承ID或密碼\n錯誤");
        game.until<MigrationScene>();
        // There is nothing to send after the sixth answer, and a further confirm would leave a
        // popup in the way.
        if (miss < 6) game.confirm();
    }
    EXPECT_EQ(UserLib::readOwnId(), 0u);
    EXPECT_FALSE(game.kit().IsFastRegisted());
    game.openMigration();
    // With 3600 seconds gone by on the server, the lock is over and the right password is
    // accepted.
    game.server().step(3600);
    game.takeOver(game.id, Password);
    game.until("遊戲資料的繼承已經完成。");
}

TEST(Migration, WhoGivesUpCanGoOnFromThere)
{
    Mover game;
    game.server().fail("menu/migration/set_pass_sdk.php", "cut");
    game.setPassword(Password);
    game.answer("Giveup");
    game.changePassword();
    game.openMigration();
    game.server().fail("migration/set_migration_sdk.php", "cut");
    game.takeOver(game.id, Password);
    // The answer was lost, so the phone doesn't know whether the account has moved. The ID still
    // stands in its box after giving up, and sending the same again completes the takeover.
    game.answer("Giveup");
    game.until<MigrationScene>(toText(int64_t{game.id}));
    game.confirm();
    game.until("遊戲資料的繼承已經完成。");
}

TEST(Migration, APasswordHasLettersAndDigits)
{
    Mover game;
    // The hyphen is what makes this password fail. The screen stays usable, so the next one can be
    // typed right away.
    game.setPassword("abcd-1234");
    game.answer("Close", "密碼中含有不合法的字元。");
    game.changePassword();
}

TEST(Migration, HalfAnAccountLeavesThePhoneAsItIs)
{
    // The sign itself ends in "=", so a field has to be parted at its first "=" for "s=" to arrive
    // whole.
    const std::string whole = "fast_id=new,fast_sign=s=,fast_uid=7";
    // Six answers that must change nothing: an own ID that is 0, empty or 8 where 7 was asked for,
    // then a text that is empty, has an empty sign or lacks fast_id.
    const struct {
        const char* ownId;
        std::string text;
    } Cases[] = {{"0", whole},
                 {"", whole},
                 {"8", whole},
                 {"7", ""},
                 {"7", "fast_id=new,fast_sign=,fast_uid=7"},
                 {"7", "fast_sign=s,fast_uid=7"}};
    Phone phone;
    Backend backend(phone);
    phone.giveConstants();
    const Dictionary own{{"fast_id", "own"}, {"sign", "s"}, {"uid", "5"}};
    auto& kit = Vantrel::cObjectManager::get();
    // Saved under FastRegister and read back under FastLogin below, so both have to lead to the
    // same account.
    ASSERT_TRUE(kit.save(Vantrel::FastRegister, own));
    UserLib::writeOwnId(5);
    // The reply has to be in place before migrate() asks, and is forgotten afterwards so that it
    // can't answer the next case. A new layer for each call keeps an earlier popup from being
    // taken for a new one.
    const auto migrate = [&](const std::string& ownId, const std::string& text) {
        backend.reply("migration/set_migration_sdk.php", {{"own_id", ownId}, {"sdk_file", text}});
        auto caller = Layer::create();
        phone.show(Scene::with(caller));
        ::migrate(*caller, "7", Password);
        backend.settle();
        backend.forget("migration/set_migration_sdk.php");
    };
    for (const auto& [ownId, text] : Cases) {
        SCOPED_TRACE(ownId + (" " + text));
        migrate(ownId, text);
        constexpr int ErrorPopup = 1;
        EXPECT_TRUE(Director::get().scene()->layer()->child(ErrorPopup));
        EXPECT_EQ(UserLib::readOwnId(), 5u);
        EXPECT_EQ(kit.load(Vantrel::FastLogin), own);
    }
    // On the same phone, after the six refusals, the whole text with the ID that was asked for
    // goes through and replaces account 5.
    migrate("7", whole);
    EXPECT_EQ(UserLib::readOwnId(), 7u);
    EXPECT_EQ(kit.load(Vantrel::FastLogin).text("sign"), "s=");
}
