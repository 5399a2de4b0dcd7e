/*
 * Plays the picture book with taps and back keys against the test's own game server, and checks
 * what can be chosen, what is fetched and where a list stands on return. Reader brings the game
 * home, wins stages on the server if asked, and puts the book in place of the scenes before it.
 * From there open and goBack lead from screen to screen, waiting for a class and, if given, a
 * picture. An empty layer takes the place of the character's details, while its route notes who
 * was to be shown.
 */
#include "book/MenuPictureBookAdvScene.h"
#include "book/MenuPictureBookCharaScene.h"
#include "book/MenuPictureBookScene.h"
#include "book/MenuPictureBookStoryScene.h"
#include "core/File.h"
#include "core/Routes.h"
#include "engine/nodes/TableView.h"
#include "quest/AdvScene.h"
#include "tests/Game.h"
#include "tests/ui/Digits.h"
#include "ui/lists/DrumrollLib.h"

namespace {

// Stands for the details of a character.
class Details : public Layer {};

// Goes depth first, in the order of the children. The node itself is not tested, and nullptr comes
// back when nothing fits. The helpers below use the result unchecked, so their screen must have
// arrived before they are called.
template <class T>
T* find(
    Node& node, const std::function<bool(T&)>& isMeant = [](T&) { return true; })
{
    for (auto& child : node.children()) {
        auto* found = dynamic_cast<T*>(child.get());
        if (found && isMeant(*found)) return found;
        if (T* inside = find<T>(*child, isMeant)) return inside;
    }
    return nullptr;
}

// A player with the book open, who has won these stages.
class Reader : public Game {
public:
    explicit Reader(std::initializer_list<int32_t> won = {})
    {
        comeHome();
        for (int32_t stage : won) EXPECT_TRUE(server().win(stage)) << stage;
        // The stages are won on the server while the game is already running, so it starts again
        // and comes home a second time. Without stages that round is spared.
        if (won.size() > 0) {
            restart();
            comeHome();
        }
        // The size of the list is noted because it can be shorter than what is on the screen: 350
        // of 700 in the test with many rows.
        routes().charaBook = [this](size_t index, const std::vector<_DetailData>& charas) {
            shown = charas[index].chara;
            met = charas.size();
            return Scene::with(make<Details>());
        };
        Director::get().replaceAll(routes().pictureBook());
        arrive<MenuPictureBookScene>();
    }
    // Nothing hears the back key as soon as a screen has come.
    template <class Screen>
    void arrive(const std::string& picture = "")
    {
        until<Screen>(picture);
        run(0.6);
    }
    template <class Screen>
    void open(const std::string& entry, const std::string& picture = "")
    {
        tap(entry);
        arrive<Screen>(picture);
    }
    template <class Screen>
    void goBack(const std::string& picture = "")
    {
        back();
        arrive<Screen>(picture);
    }

    void skipStory(int parts)
    {
        // After a skip the book's own story screen comes back and goes on with the next part or to
        // the list. The number must fit the story, as one too many would wait for an AdvScene that
        // does not come.
        for (int part = 0; part < parts; ++part) {
            until<AdvScene>();
            tap("Adv/SkipButton.png");
            until<MenuPictureBookAdvScene>();
        }
    }

    Layer& layer() { return *Director::get().scene()->layer(); }
    // At 0 the last row is in sight. The value grows as a finger drags the rows upwards.
    float offset() { return find<TableView>(layer())->offset().y; }
    // How many are shown, and of how many.
    std::string count()
    {
        // A sprite may have no texture, hence the check before its path is read.
        return readDigits(*find<Sprite>(layer(), [](Sprite& sprite) {
            return sprite.texture() && sprite.texture()->path().ends_with("BlackPictureBookCharaBox.png");
        }));
    }

    _CharaData shown;
    size_t met = 0;
};

// A point as "x,y", with y counted from the bottom. The columns are 64 apart, so 96 and 160 are
// the second and third of a row.
constexpr const char* FirstThumbnail = "32,464";

}  // namespace

TEST(Book, ShowsEverybodyAndOpensThoseWhomThePlayerHasMet)
{
    Reader game;
    EXPECT_FALSE(game.sees("Menu/PictureBook/MainStory.png"));
    game.open<MenuPictureBookCharaScene>("Menu/PictureBook/Chara.png");
    EXPECT_EQ(game.count(), "18/48");
    game.tap(FirstThumbnail);
    game.until<Details>();
    EXPECT_EQ(game.shown.book_id, 1u);
}

// More rows than anybody would scroll through by hand.
TEST(Book, StandsStillBelowTheDetailsOfALateCharacter)
{
    Reader game;
    std::vector<_CharaData> charas(700);
    // Every second one has been met: an odd i gives an even book_id and a chara_id of 1, which
    // makes 350 of 700. The attributes go round as 1, 2, 3.
    for (uint32_t i = 0; i < charas.size(); ++i) {
        charas[i].book_id = i + 1;
        charas[i].attr_id = static_cast<int8_t>(i % 3 + 1);
        charas[i].rare_id = 3;
        charas[i].chara_id = i % 2 ? 1 : 0;
    }
    // The others have 3, so this one must come first once the rarest lead.
    charas.back().rare_id = 5;
    PictureBookLib::writeCharaList(charas);
    Director::get().replaceAll(
        Scene::with(make<MenuPictureBookCharaScene>(MenuPictureBookCharaScene::Shows::Charas)));
    game.arrive<MenuPictureBookCharaScene>();
    EXPECT_EQ(game.count(), "350/700");
    find<TableView>(game.layer())->setOffset({0, 0});
    game.run(0.1);

    // The last row, in which the player has met every other one.
    game.tap("160,96");
    game.until<Details>();
    // Five stand in a row, so the last row holds 696 to 700 and x = 160 is its third, 698.
    EXPECT_EQ(game.shown.book_id, 698u);
    EXPECT_EQ(game.met, 350u);
    Director::get().pop();
    game.until<MenuPictureBookCharaScene>();
    EXPECT_EQ(game.offset(), 0);
    // The second of the row is 697, who has not been met, so the tap must leave the list where it
    // is.
    game.tap("96,96");
    game.run(1);
    EXPECT_TRUE(game.screen<MenuPictureBookCharaScene>());

    // Those of one attribute, the rarest first.
    game.tap("All/Sort/SortButton.png");
    game.run(1);
    // Written while the drums are open; the list follows when the back key closes them.
    DrumrollLib::writeRows(SortList::PictureBookChara, {.where = 4, .sort = 3});
    game.back();
    game.arrive<MenuPictureBookCharaScene>();
    // Attribute 1 belongs to every i that 3 divides, 234 of them, and the odd ones among these, 3,
    // 9 up to 699, are the 117 who have been met.
    EXPECT_EQ(game.count(), "117/234");
    game.tap(FirstThumbnail);
    game.until<Details>();
    EXPECT_EQ(game.shown.book_id, 700u);
}

TEST(Book, TellsAStoryAgainAndFetchesWhatItLacks)
{
    constexpr const char* Place = "img/battle_bg/5.png";
    Reader game{5};
    // Countries, areas and stages share one screen class, so the picture is what tells which of
    // these lists has come.
    game.open<MenuPictureBookStoryScene>("Menu/PictureBook/MainStory.png", "img/book/country_1.png");
    EXPECT_FALSE(game.sees("img/book/country_2.png"));
    game.open<MenuPictureBookStoryScene>("img/book/country_1.png", "img/area/1_list.png");
    game.open<MenuPictureBookStoryScene>("img/area/1_list.png", "img/stage/1.png");

    File::dropFile(Place);
    // Counted just before the story, since the file may have been asked for earlier.
    const int fetched = game.server().gets(Place);
    game.server().failOnce(Place);
    game.tap("img/stage/1.png");
    game.answer("Retry");
    // Before the battle, before its boss, and after it.
    game.skipStory(3);
    game.arrive<MenuPictureBookStoryScene>("img/stage/1.png");
    EXPECT_TRUE(File::fileExists(Place));
    // One request that failed and one after "Retry".
    EXPECT_EQ(game.server().gets(Place), fetched + 2);

    game.goBack<MenuPictureBookStoryScene>("img/area/1_list.png");
    game.goBack<MenuPictureBookStoryScene>("img/book/country_1.png");
    game.goBack<MenuPictureBookScene>();
}

TEST(Book, AListStandsWhereItWasLeftUntilItIsEnteredAnew)
{
    Reader game{5101, 5102, 5104, 5105, 5201, 5203, 5205};
    // A filter from the last time, that lets nobody through.
    DrumrollLib::writeRows(SortList::PictureBookCharaStory, {.where = 5});
    game.open<MenuPictureBookCharaScene>("Menu/PictureBook/CharaStory.png");
    // One character has a story, but the filter hides it. The text then says that there is nothing
    // to choose, without the hint about finished quests that a player without any wins gets.
    EXPECT_EQ(game.count(), "0/1");
    EXPECT_TRUE(game.sees("沒有可以選擇的故事"));
    EXPECT_FALSE(game.sees("已經完成任務"));
    game.goBack<MenuPictureBookScene>();
    DrumrollLib::writeRows(SortList::PictureBookCharaStory, {});
    game.open<MenuPictureBookCharaScene>("Menu/PictureBook/CharaStory.png");
    EXPECT_EQ(game.count(), "1/1");
    game.open<MenuPictureBookStoryScene>(FirstThumbnail, "img/event_stage/5101.png");
    const float top = game.offset();
    // Upwards, so that the offset grows and differs from that of a list just opened.
    game.drag({160, 120}, {160, 320});
    game.run(1);
    const float left = game.offset();
    EXPECT_GT(left, top);
    game.tap("img/event_stage/5205.png");
    game.skipStory(2);
    game.arrive<MenuPictureBookStoryScene>();
    // Coming back from a story keeps the place, whereas entering through the character list, as
    // below, begins at the top again.
    EXPECT_EQ(game.offset(), left);

    game.goBack<MenuPictureBookCharaScene>();
    game.open<MenuPictureBookStoryScene>(FirstThumbnail);
    EXPECT_EQ(game.offset(), top);
}

TEST(Book, LeadsThroughThePeriodsToAnEventAndBack)
{
    Reader game{1001, 1003, 1010};
    game.open<MenuPictureBookStoryScene>("Menu/PictureBook/EventStory.png", "img/book/period_1.png");
    EXPECT_FALSE(game.sees("img/book/period_2.png"));
    game.open<MenuPictureBookStoryScene>("img/book/period_1.png", "img/banner/event_1.png");
    game.open<MenuPictureBookStoryScene>("img/banner/event_1.png", "img/event_stage/1003.png");
    // 1002 was left out of the stages won, so it is missing between its neighbours.
    EXPECT_FALSE(game.sees("img/event_stage/1002.png"));

    // Who gives up a story is back at the list.
    game.server().failOnce("menu/picturebook/download_adv.php");
    game.tap("img/event_stage/1003.png");
    game.answer("Giveup");
    game.arrive<MenuPictureBookStoryScene>("img/event_stage/1003.png");
    game.goBack<MenuPictureBookStoryScene>("img/banner/event_1.png");
    game.goBack<MenuPictureBookStoryScene>("img/book/period_3.png");
    game.goBack<MenuPictureBookScene>();
}

TEST(Book, WhoGivesUpIsBackAtThePageThatAsked)
{
    Reader game;
    // Whether the server says nothing, or a file does not come.
    File::dropFile("img/chara/1.zip");
    // Each failure holds for one request. The first pass ends at the server's answer, the second
    // gets past it and stops at the file dropped above.
    for (const char* path : {"menu/picturebook/download_chara_book.php", "img/chara/1.zip"}) {
        game.server().failOnce(path);
        game.tap("Menu/PictureBook/Chara.png");
        game.answer("Giveup");
        game.arrive<MenuPictureBookScene>();
    }
    // With both failures used up, the same entry opens.
    game.open<MenuPictureBookCharaScene>("Menu/PictureBook/Chara.png");
    game.goBack<MenuPictureBookScene>();
    // Nothing has been won yet.
    game.open<MenuPictureBookStoryScene>("Menu/PictureBook/EventStory.png",
                                         "沒有可以選擇的故事\n只有已經完成任務的部分會被顯示");
}
