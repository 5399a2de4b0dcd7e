/*
 * Turns the drums of the sort popup by drags and taps and checks which choice reaches the button,
 * the stored rows and the callback. Each test shows a SortedList, opens the popup from its button
 * and finds the drums in the node tree. Places are worked out from the size of a drum, because the
 * taps and drags go to points on the screen.
 */
#include <cmath>

#include "engine/Director.h"
#include "tests/Game.h"
#include "ui/lists/DrumrollPopup.h"
#include "ui/lists/WhereSortButtonLib.h"

namespace {

// A screen with nothing but the button of its list.
class SortedList : public Layer {
public:
    explicit SortedList(SortList list)
    {
        button = addChild(WhereSortButtonLib::create(list, [this] { ++changes; }));
        button->setPosition(160, 500);
    }

    WhereSortButtonLib* button;
    int changes = 0;
};

SortedList* show(Game& game, SortList list)
{
    Director::get().replace(Scene::with(make<SortedList>(list)));
    return game.until<SortedList>();
}

std::vector<DrumrollTableView*> drumsOf(const Game& game)
{
    std::vector<DrumrollTableView*> drums;
    // The lambda gets itself as an argument to call itself on the children. It needs the written
    // return type, since one left to be deduced is not known yet inside its own body.
    auto collect = [&](auto& self, Node& node) -> void {
        if (auto* found = dynamic_cast<DrumrollTableView*>(&node)) drums.push_back(found);
        for (auto& child : node.children()) self(self, *child);
    };
    collect(collect, *game.screen<DrumrollPopup>());
    return drums;
}

void open(Game& game)
{
    game.tap("All/Sort/SortButton.png");
    game.until<DrumrollPopup>();
    game.run(0.5);
}

// The middle of a drum's row, counted from the selected one downwards.
Point rowOf(const Game& game, size_t drum, float below)
{
    DrumrollTableView* chosen = drumsOf(game).at(drum);
    // Five rows are visible and y grows upwards, so the middle of the selected row is 2.5 heights
    // above the bottom. One row further down is at 1.5.
    float height = chosen->height() / 5;
    return chosen->pointToWorld({chosen->width() / 2, (2.5f - below) * height});
}

std::string at(Point place)
{
    return std::to_string(place.x) + "," + std::to_string(place.y);
}

}  // namespace

TEST(Drums, ADrumLetGoBetweenTwoRowsSettlesAndItsChoiceReachesTheList)
{
    Game game;
    auto* list = show(game, SortList::CharaList);
    EXPECT_TRUE(game.sees("全部顯示"));
    open(game);

    Point row = rowOf(game, 0, 0), next = rowOf(game, 0, 1);
    float height = row.y - next.y;
    // Two rows and a little further; it glides on to the third.
    game.drag(row, {row.x, row.y + height * 2.3f}, 1);
    game.run(2);
    EXPECT_EQ(list->changes, 0);
    // Measured in rows, the offset has to be a whole number once the drum has come to rest.
    float offset = drumsOf(game)[0]->offset().y / height;
    EXPECT_NEAR(offset, std::round(offset), 0.001f);
    // Turning alone changed nothing in the list; a tap on the selected row confirms.
    game.tap(at(row));
    ASSERT_EQ(game.until<SortedList>(), list);
    game.run(0.1);
    EXPECT_EQ(list->changes, 1);
    // The first choice is row 2, as two empty rows stand above it, so three rows on is row 5. The
    // other drum was not touched and stays at 2.
    EXPECT_EQ(DrumrollLib::readRows(SortList::CharaList).where, 5);
    EXPECT_EQ(DrumrollLib::readRows(SortList::CharaList).sort, 2);
    EXPECT_TRUE(game.sees("我的最愛"));
    EXPECT_EQ(list->button->where().kind, 7);
}

TEST(Drums, WhatStandsInTheMiddleIsChosenAlsoWhileItTurns)
{
    Game game;
    show(game, SortList::CharaList);
    open(game);
    const Point row = rowOf(game, 0, 0);
    game.drag(row, {row.x, row.y + 2.2f * (row.y - rowOf(game, 0, 1).y)}, 0.3);
    // No time passes after the quick drag, so the first drum is still turning when the tap on the
    // second confirms. The drag alone covers two rows from row 2, hence at least 4.
    game.tap(at(rowOf(game, 1, 0)));
    game.until<SortedList>();
    EXPECT_GE(DrumrollLib::readRows(SortList::CharaList).where, 4);
}

TEST(Drums, ATapTurnsToARowASecondOneConfirmsAndOneAboveCancels)
{
    Game game;
    auto* list = show(game, SortList::SaleWeapon);
    open(game);
    // The hint above them does nothing.
    const Node* background = drumsOf(game)[0]->parent()->parent();
    game.tap(at({160, background->height() + 10}));
    game.run(0.5);
    ASSERT_TRUE(game.screen<DrumrollPopup>());
    game.tap(at(rowOf(game, 1, 2)));
    game.run(0.5);
    game.tap(at(rowOf(game, 1, -2)));  // back to the first
    game.run(0.5);
    game.tap(at(rowOf(game, 1, -1)));  // an empty row
    game.run(0.5);
    game.tap(at(rowOf(game, 1, 1)));
    game.run(0.5);
    // This point lies above the drums' panel and cancels, so the button keeps its old sort
    // although the drum had turned.
    game.tap("160,500");
    game.until<SortedList>();
    game.run(0.1);
    EXPECT_EQ(list->button->sort(), 1);

    open(game);
    game.tap(at(rowOf(game, 1, 1)));
    game.run(0.5);
    // A tap in the middle of either drum confirms the choice of both.
    game.tap(at(rowOf(game, 0, 0)));
    game.until<SortedList>();
    game.run(0.1);
    EXPECT_EQ(list->button->sort(), 7);
    EXPECT_TRUE(game.sees("稀有度(高到低)"));
}

TEST(Drums, ListsWithOneDrumLeaveTheOtherChoiceAlone)
{
    Game game;
    show(game, SortList::Friend);
    open(game);
    // For this list the only drum is the one for sorting, so it has index 0, and the other stored
    // row keeps its 2.
    game.tap(at(rowOf(game, 0, 1)));
    game.run(0.5);
    game.tap(at(rowOf(game, 0, 0)));
    game.until<SortedList>();
    auto [where, sort] = DrumrollLib::readRows(SortList::Friend);
    EXPECT_EQ(where, 2);
    EXPECT_EQ(sort, 3);
    EXPECT_EQ(DrumrollLib::getSort(SortList::Friend, sort), 3);
}

TEST(Drums, ARowThatIsNoLongerThereCountsAsTheFirst)
{
    Game game;
    // 99 lies past the end and 1 is an empty row above the first choice. Both fall back to the
    // first.
    DrumrollLib::writeRows(SortList::MaterialList, {99, 1});
    show(game, SortList::MaterialList);
    EXPECT_TRUE(game.sees("全部顯示"));
    EXPECT_TRUE(game.sees("稀有度(高到低)"));
}
