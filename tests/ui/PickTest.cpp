/*
 * Drives a list for picking characters by taps, holds, drags and the back key. PickTest::open()
 * first writes the records and then shows a Sale, which collects them through
 * CharaLib::readAllData. The tests then compare the chosen ids, the scroll place, the pictures on
 * screen and the two counters of the Sale.
 */
#include "engine/nodes/ColorLayer.h"
#include "records/chara/CharaLib.h"
#include "tests/Game.h"
#include "ui/lists/PickScreen.h"
#include "ui/Text.h"

namespace {

using enum ThumLabelLib::Label;

constexpr uint32_t InParty = 5;

// Stands for the details of a character.
class Details : public Layer {};

// A lock dims a character, while SubParty depends on the id alone: number 5 has it in each list
// that is long enough.
constexpr StandingRule<Layer, _CharaData> Rules[] = {
    {Dimmed, [](auto&, auto& chara) { return chara.lock_flg != 0; }},
    {SubParty, [](auto&, auto& chara) { return chara.u_id == InParty; }},
};

// Sells up to three characters, each of whom shows its number. Whoever is in a party is asked about.
class Sale final : public PickScreen {
public:
    Sale() : PickScreen({.most = 3})
    {
        addBackBar(ReturnLib::Length::Short, "ListLabel.png", Align::Left);
        addHint("按住角色可確認其能力值");
        auto make = [](const _CharaData& chara) {
            auto thumbnail = ColorLayer::create({90, 60, 30}, {57, 59});
            thumbnail->addChild(makeText(toText(int64_t{chara.u_id}), 10))->setPosition(28, 8);
            return thumbnail;
        };
        auto details = [](size_t, auto&) { return Scene::with(::make<Details>()); };
        // A tap on number 5 merely counts a question and leaves it unchosen. The answer has to
        // come as a separate call of choose(); everyone else is chosen at once.
        addPicks<_CharaData>(
            {.collect = CharaLib::readAllData, .make = make, .details = details, .note = "沒有角色"},
            {.standing = [this](auto& chara) { return standingBy<Layer>(Rules, *this, chara); },
             .ask = [this](auto& chara) { chara.u_id == InParty ? void(++asked) : choose(chara.u_id); }});
    }

    const std::vector<uint32_t>& chosen() const { return picks().ids(); }
    using PickScreen::choose;
    using PickScreen::place;
    using PickScreen::setPlace;

    int asked = 0, changes = 0;

private:
    void picksChanged() override { ++changes; }
    // Reads the record anew, so a lock set while another screen lay on top drops the id from the
    // choice on return.
    bool stays(uint32_t id) override { return CharaLib::readData(id).lock_flg == 0; }
    void goBack() override { Director::get().replace(Scene::with(::make<Details>())); }
};

class PickTest : public testing::Test {
protected:
    // Ids run from 1 to count. The default of 0 for locked matches none of them, so nobody is
    // locked.
    Sale* open(uint32_t count, uint32_t locked = 0)
    {
        Dictionary charas;
        for (uint32_t id = 1; id <= count; ++id) set(charas, id, id == locked);
        CharaLib::writeData(charas);
        Director::get().replace(Scene::with(make<Sale>()));
        game.run(1);
        return game.until<Sale>();
    }
    static void set(Dictionary& charas, uint32_t id, bool isLocked)
    {
        _CharaData chara;
        chara.u_id = id;
        chara.lock_flg = isLocked;
        charas.set(toText(int64_t{id}), CharaLib::dicSetData(chara));
    }
    // Writes the whole dictionary back with one entry replaced, so the other characters stay in
    // the list.
    static void lock(uint32_t id)
    {
        Dictionary charas = CharaLib::readData();
        set(charas, id, true);
        CharaLib::writeData(charas);
    }

    Game game;
};

using Ids = std::vector<uint32_t>;

}  // namespace

TEST_F(PickTest, TapsChooseUpToTheLimitAndTakeBack)
{
    Sale* sale = open(100);
    for (const char* number : {"1", "2", "3", "4"}) game.tap(number);
    // The fourth tap meets the limit of three: 4 is not added, and those left over are marked as
    // not selectable.
    EXPECT_EQ(sale->chosen(), (Ids{1, 2, 3}));
    EXPECT_TRUE(game.sees("All/Thum/NoSelect.png"));
    game.tap("2");
    EXPECT_EQ(sale->chosen(), (Ids{1, 3}));
    EXPECT_FALSE(game.sees("All/Thum/NoSelect.png"));
    // The marks follow the order of choice. With 2 taken back, character 3 moves up from mark 3 to
    // mark 2.
    EXPECT_TRUE(game.sees("All/Thum/Target/2.png"));
    EXPECT_FALSE(game.sees("All/Thum/Target/3.png"));

    game.back();
    game.run(1);
    EXPECT_EQ(sale->chosen(), Ids{1});
    game.back();
    game.run(1);
    EXPECT_EQ(sale->chosen(), Ids{});
    // Three choices, one taken back by a tap and two by the back key make 6. The refused fourth
    // tap is no change.
    EXPECT_EQ(sale->changes, 6);
    // With nothing left to take back, the back key leaves the screen.
    game.back();
    game.until<Details>();
}

TEST_F(PickTest, SomeAreOffAndSomeAreAskedAbout)
{
    Sale* sale = open(6, 6);
    EXPECT_TRUE(game.sees("All/Thum/NoSelect.png"));
    game.tap("6");
    game.tap("5");
    EXPECT_EQ(sale->chosen(), Ids{});
    EXPECT_EQ(sale->asked, 1);
    sale->choose(InParty);
    EXPECT_EQ(sale->chosen(), Ids{5});
    // Taking back needs no question, so the count stays at 1.
    game.tap("5");
    EXPECT_EQ(sale->chosen(), Ids{});
    EXPECT_EQ(sale->asked, 1);
}

TEST_F(PickTest, TheDetailsComeBackToTheSamePlaceWithoutWhomTheyLocked)
{
    Sale* sale = open(1000);
    // The drag must scroll without choosing whoever lies under the finger.
    game.drag({160, 100}, {160, 400});
    game.run(3);
    const float place = sale->place();
    EXPECT_GT(place, 200);
    EXPECT_EQ(sale->chosen(), Ids{});

    // Which ids stand here depends on how far the list has scrolled, so they are read from the
    // choice afterwards.
    game.tap("160,200");
    game.tap("160,300");
    ASSERT_EQ(sale->chosen().size(), 2u);
    const Ids chosen = sale->chosen();
    game.hold("160,200", 0.5);
    game.until<Details>();
    EXPECT_EQ(Director::get().depth(), 2u);
    lock(chosen[0]);
    Director::get().pop();
    game.until<Sale>();
    game.run(1);
    EXPECT_EQ(sale->chosen(), Ids{chosen[1]});
    EXPECT_EQ(sale->place(), place);
    // Two taps and the dropping of the locked character; coming back alone is no change.
    EXPECT_EQ(sale->changes, 3);
}

TEST_F(PickTest, AListOpensWhereItWasLeft)
{
    Sale* sale = open(100);
    sale->setPlace(300);
    EXPECT_EQ(sale->place(), 300);
    EXPECT_TRUE(game.sees("30"));
    // A place beyond the end is held at the end, where the last character shows. Three characters
    // leave nothing to scroll, so there even 300 becomes 0.
    sale->setPlace(9999);
    EXPECT_TRUE(game.sees("100"));
    sale = open(3);
    sale->setPlace(300);
    EXPECT_EQ(sale->place(), 0);
}

TEST_F(PickTest, AnEmptyListSaysSo)
{
    open(0);
    EXPECT_TRUE(game.sees("沒有角色"));
}
