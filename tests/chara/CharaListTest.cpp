/*
 * Tests the list of characters: a tap hands the right one to the details, a change made there
 * shows on return, and the drums narrow the list. The fixture replaces the route to the details
 * with one that notes the character and shows an empty layer.
 */
#include "chara/CharaListScene.h"

#include "core/Routes.h"
#include "records/chara/DetailLib.h"
#include "tests/Game.h"

namespace {

// Stands for the details of a character.
class Details : public Layer {};

class CharaListTest : public testing::Test {
protected:
    CharaListTest()
    {
        game.comeHome();
        routes().charaDetail = [this](size_t index, const std::vector<_DetailData>& charas, bool) {
            shown = charas[index].chara;
            return Scene::with(make<Details>());
        };
        game.tap("Mypage/CharaListButton.png");
        game.until<CharaListScene>();
        game.run(1);
    }

    void tap(const _CharaData& chara) { game.tap(std::to_string(chara.chara_id) + "_thum.png"); }

    Game game;
    _CharaData shown;
};

}  // namespace

TEST_F(CharaListTest, ATapShowsACharacterAndWhatWasChangedThereIsSeenInTheList)
{
    const _CharaData newest = CharaLib::readAllData().back();
    tap(newest);
    game.until<Details>();
    EXPECT_EQ(shown.u_id, newest.u_id);

    // The layer changes nothing itself, so the test writes the lock into the store in its place.
    // The list must read the store anew when it is uncovered, or the icon would not come.
    Dictionary charas = CharaLib::readData();
    _CharaData locked = CharaLib::readData(shown.u_id);
    locked.lock_flg = 1;
    charas.set(toText(int64_t{locked.u_id}), CharaLib::dicSetData(locked));
    CharaLib::writeData(charas);
    Director::get().pop();
    game.until<CharaListScene>("Chara/CharaLockThumbnailIcon.png");
}

TEST_F(CharaListTest, TheDrumsChooseWhoIsShown)
{
    game.tap("All/Sort/SortButton.png");
    game.run(1);
    DrumrollLib::writeRows(SortList::CharaList, {.where = 3, .sort = 2});
    game.back();
    // The text of the chosen row shows that the list has taken it over.
    game.until<CharaListScene>("隊伍");
    // The main party alone.
    EXPECT_FALSE(game.sees(std::to_string(CharaLib::readAllData().back().chara_id) + "_thum.png"));
    // A member of the main party, unlike the newest, who has gone from the list.
    tap(CharaLib::readData(4));
    game.until<Details>();
    EXPECT_EQ(shown.u_id, 4u);
}
