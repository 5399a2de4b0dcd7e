/*
 * Tests the screen with the details of one character, as it is reached from the character list:
 * its locks, leafing by flicks, its views and the way to the weapons. The fixture opens the list
 * and keeps a copy of the characters in the same order, so that open shows charas[0] and a flick
 * to the left leads on to charas[1]. What the server was asked is compared as text, which shows
 * what was sent and also that nothing else was.
 */
#include "chara/CharaDetailScene.h"

#include <algorithm>

#include "chara/CharaListScene.h"
#include "core/Routes.h"
#include "engine/data/Json.h"
#include "records/chara/PartyLib.h"
#include "tests/Game.h"

namespace {

// Stands for the choice of a weapon.
class Selection : public Layer {};

class CharaDetailTest : public testing::Test {
protected:
    CharaDetailTest()
    {
        game.comeHome();
        game.tap("Mypage/CharaListButton.png");
        game.until<CharaListScene>();
        game.run(1);
        charas = CharaLib::readAllData();
        // The store has the newest last, the list has it first.
        std::ranges::reverse(charas);
        // Called for its effect: it empties the server's notes, so that a test finds what was
        // asked after this point.
        game.server().requests();
    }

    // The newest character, of whom the list knows the others.
    void open()
    {
        game.tap(std::to_string(charas[0].chara_id) + "_thum.png");
        game.until<CharaDetailScene>(charas[0].name);
        game.run(0.5);
    }
    // A finger over the character, to the left or to the right.
    void flick(float way)
    {
        // A negative way leads to the next in the list, a positive one to the one before, and the
        // ends are joined: to the right of the first comes the last.
        game.drag({160, 345}, {160 + way, 345}, 0.1);
        game.run(0.5);
    }
    // What was asked there, as "{…}{…}".
    std::string askedAt(const std::string& path)
    {
        // Several requests would stand one after the other, so comparing with a single lock also
        // proves that there was one request. Reading empties the notes for other paths too.
        std::string texts;
        for (const auto& asked : game.server().requests())
            if (asked.path == path) texts += Json::write(asked.request.dictionary("lock_data"));
        return texts;
    }
    static std::string portraitOf(const _CharaData& chara)
    {
        return std::to_string(chara.chara_id) + "_bustup.png";
    }
    static std::string lock(const _CharaData& chara)
    {
        // For a u_id of 7 this is {"7":"1"}, the form in which a lock that was set is sent.
        return "{\"" + std::to_string(chara.u_id) + "\":\"1\"}";
    }

    Game game;
    // As the list shows them.
    std::vector<_CharaData> charas;
};

}  // namespace

TEST_F(CharaDetailTest, TheServerHearsOfLocksThatHaveChangedInTheEnd)
{
    open();
    game.tap("Chara/CharaLockOn.png");
    game.until("All/Icon/Lock.png");
    flick(-60);
    game.until(charas[1].name);
    game.tap("Chara/CharaLockOn.png");
    // Locked and released again, the second character is as before and must be missing from what
    // is sent.
    game.tap("Chara/CharaLockOff.png");
    game.back();
    game.until<CharaListScene>("Chara/CharaLockThumbnailIcon.png");
    EXPECT_EQ(askedAt("chara/set_lock.php"), lock(charas[0]));
    EXPECT_EQ(CharaLib::readData(charas[0].u_id).lock_flg, 1);
    EXPECT_EQ(CharaLib::readData(charas[1].u_id).lock_flg, 0);

    open();
    // The same the other way round, from a character who is locked by now, and leaving by the
    // button instead of the back key.
    game.tap("Chara/CharaLockOff.png");
    game.tap("Chara/CharaLockOn.png");
    game.tap("All/Return/ReturnButton.png");
    game.until<CharaListScene>();
    EXPECT_EQ(askedAt("chara/set_lock.php"), "");
}

// It may be asked for again, so nobody has to log in.
TEST_F(CharaDetailTest, WhoGivesUpOnALostAnswerIsBackAtTheList)
{
    // The first pass gives up and the flag stays 0, so the lock is offered again in the second,
    // which gets its answer and ends with 1.
    for (const bool isLost : {true, false}) {
        open();
        game.tap("Chara/CharaLockOn.png");
        if (isLost) game.server().fail("chara/set_lock.php", "cut");
        game.back();
        if (isLost) game.answer("Giveup");
        game.until<CharaListScene>();
        game.run(1);
        EXPECT_EQ(CharaLib::readData(charas[0].u_id).lock_flg, !isLost);
    }
}

TEST_F(CharaDetailTest, OneLeafsThroughAllAndATapChangesTheView)
{
    open();
    flick(60);
    game.until(charas.back().name);
    // Down as well, that is no flick, and no tap either.
    game.drag({160, 400}, {220, 340}, 0.1);
    game.run(0.5);
    EXPECT_TRUE(game.sees(charas.back().name));
    flick(-60);
    game.until(charas[0].name);

    // With buttons for its motions, alone.
    game.tap("160,345");
    game.tap("All/Icon/UnreadGreen.png");
    EXPECT_FALSE(game.sees(charas[0].name));
    // This view does not leaf: the tap that follows brings the portrait of charas[0], not of
    // charas[1].
    flick(-60);
    // In its portrait, from which the next one comes in its own.
    game.tap("160,345");
    game.until(portraitOf(charas[0]));
    flick(-60);
    game.until(charas[1].name);
    EXPECT_TRUE(game.sees(portraitOf(charas[1])));
    // From the portrait a tap hides the name, and the button for the view brings it back without
    // the portrait.
    game.tap("160,345");
    EXPECT_FALSE(game.sees(charas[1].name));
    game.tap("Chara/ViewChange.png");
    EXPECT_TRUE(game.sees(charas[1].name));
    EXPECT_FALSE(game.sees(portraitOf(charas[1])));

    game.tap("Chara/Profile.png");
    game.until(charas[1].detail);
    // Leafing keeps the profile open, now with the text of the one before.
    flick(60);
    game.until(charas[0].detail);
}

TEST_F(CharaDetailTest, BeforeAWeaponIsChosenTheServerHearsOfLocksAndParties)
{
    uint32_t chara = 0;
    routes().weaponSelect = [&chara](uint32_t, uint32_t chara_uid) {
        chara = chara_uid;
        return Scene::with(make<Selection>());
    };
    _PartyData party = PartyLib::readMainPartyData();
    std::swap(party.chara_uid[0], party.chara_uid[1]);
    // All parties are laid down as waiting changes first, then the main one with its first two
    // members swapped over them, as if the player came from editing.
    PartyLib::writeTempData(PartyLib::readPartyAllData());
    PartyLib::writeTempData(party);
    open();
    game.tap("Chara/CharaLockOn.png");
    game.tap("Chara/ChangeWeapon.png");
    game.until<Selection>();
    EXPECT_EQ(chara, charas[0].u_id);
    // Both posts have been made by the time the selection is there, and the swapped party has
    // moved from the waiting changes into the stored ones.
    EXPECT_EQ(game.server().posts("chara/set_lock.php"), 1);
    EXPECT_EQ(game.server().posts("edit/set_party.php"), 1);
    EXPECT_EQ(PartyLib::readMainPartyData().chara_uid, party.chara_uid);
}

TEST_F(CharaDetailTest, NothingCanBeChangedInTheBookOrOfOthers)
{
    // A list of one, whose details lack everything but the character, so there is nobody to leaf
    // to either.
    const std::vector<_DetailData> pairs{{charas[0], {}}};
    for (bool isBook : {true, false}) {
        // Pushed on top of the list, to which the back key then returns in both passes.
        Director::get().push(isBook ? routes().charaBook(0, pairs) : routes().charaDetail(0, pairs, true));
        game.until<CharaDetailScene>(isBook ? "PictureBookCharaLabel.png" : "CharaDetailLabel.png");
        for (const char* change : {"Chara/CharaLockOn.png", "Chara/ChangeWeapon.png", "FlickLeft.sam"})
            EXPECT_FALSE(game.sees(change)) << change;
        game.run(1);
        // One alone has its views as well.
        game.tap("160,345");
        EXPECT_FALSE(game.sees(charas[0].name));
        game.back();
        game.until<CharaListScene>();
        game.run(1);
    }
}
