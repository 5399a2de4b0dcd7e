/*
 * Drives a table with simulated fingers and checks which rows and buttons report, in what order,
 * and where the table comes to rest. ListScreen is the table's source and listener at once: it
 * writes presses, releases, rows and buttons into the log of its Stage, and takeLog empties that
 * log, so each check sees what came since the last one. showList puts such a screen on a stage,
 * which must outlive it. Wheel, a table that is its own source, is pulled and thrown at the end
 * until it rests on a row.
 */
#include <gtest/gtest.h>

#include <cmath>

#include "engine/nodes/Menu.h"
#include "engine/nodes/TableView.h"
#include "tests/engine/Buttons.h"
#include "tests/engine/Finger.h"

using Log = std::vector<std::string>;

namespace {

// A screen with a list of 60 points high rows in the window's lower 300 points. The left half of each row is
// a button.
class ListScreen : public Layer, public TableSource {
public:
    ListScreen(Stage& stage, int rows, Direction direction = Direction::Vertical) : rows(rows), m_stage(stage)
    {
        // The table gets this screen as its source while the member is still null, which is why
        // cellSize tests it first. The reload comes after the assignment, so that the sizes it
        // asks for fit the direction.
        table = addChild(TableView::create(this, {320, 300}, direction));
        table->reload();
    }

    int cellCount(TableView&) override { return rows; }
    Size cellSize(TableView&) override
    {
        return table && table->direction() == Direction::Horizontal ? Size{80, 300} : Size{320, 60};
    }
    RefPtr<TableCell> cellAt(TableView&, int index) override
    {
        // A used cell still carries the button of its former row, so it is emptied before the new
        // one goes in. Only cells that could not be used again are counted in cellsMade.
        RefPtr<TableCell> cell = table->takeUsedCell();
        if (!cell) {
            cell = TableCell::create();
            ++cellsMade;
        }
        cell->removeAllChildren();
        // The map holds a reference, and making the row again replaces it. A test that wants to
        // watch the earlier button must keep its own.
        buttons[index] = MenuItem::create(picture({160, 60}), nullptr, bind(this, [this, index] {
                                              note("button", index);
                                              if (onButton) onButton();
                                          }));
        cell->addChild(menuWith(buttons[index], {80, 30}));
        return cell;
    }
    void cellHighlighted(TableView&, TableCell& cell) override { note("pressed", cell.index()); }
    void cellUnhighlighted(TableView&, TableCell& cell) override
    {
        // Noted before the handler runs, since a handler may reload or remove the table. The same
        // order holds for rows and buttons.
        note("released", cell.index());
        if (onRelease) onRelease();
    }
    void cellTapped(TableView&, TableCell& cell) override
    {
        note("row", cell.index());
        if (onRow) onRow();
    }

    int rows;
    int cellsMade = 0;
    TableView* table = nullptr;
    std::map<int, RefPtr<MenuItem>> buttons;
    std::function<void()> onRow, onButton, onRelease;

private:
    void note(const std::string& what, int index)
    {
        m_stage.log.push_back(what + " " + std::to_string(index));
    }

    Stage& m_stage;
};

// The pointer does not own the screen. The scene on the stage does, so it is good only while that
// scene holds it.
ListScreen* showList(Stage& stage, int rows, Direction direction = Direction::Vertical)
{
    auto screen = make<ListScreen>(stage, rows, direction);
    stage.show(Scene::with(screen));
    return screen.get();
}

// Keeps the order in which the table gives its cells, so the comparisons below check that order
// too.
std::vector<int> rowsInView(const TableView& table)
{
    std::vector<int> rows;
    for (TableCell* cell : table.cellsInView()) rows.push_back(cell->index());
    return rows;
}

// Two rows of 60 lie above row 2 in a list 300 high, so it reaches from y 180 down to 120. This is
// its button's centre.
constexpr Point OnButton{80, 150};  // of row 2

}  // namespace

TEST(Table, ReportsTheRowBeforeItsButtonAndNeitherAfterADrag)
{
    struct Case {
        const char* name;
        Point from;
        Point by;
        Log log;
    };
    // The distances decide. A slip of 3 and 4, which is 5 points, is still a tap, and 12 up or
    // down is a drag. Sideways 80 + 60 = 140 is still on the button, which ends at 160, but 200 is
    // not, so only the row is told.
    const Case cases[] = {
        {"on the button", OnButton, {0, 0}, {"pressed 2", "released 2", "row 2", "button 2"}},
        {"beside the button", {240, 150}, {0, 0}, {"pressed 2", "released 2", "row 2"}},
        {"a trembling finger", OnButton, {3, 4}, {"pressed 2", "released 2", "row 2", "button 2"}},
        {"sideways, where nothing scrolls",
         OnButton,
         {60, 0},
         {"pressed 2", "released 2", "row 2", "button 2"}},
        {"sideways off the button", OnButton, {120, 0}, {"pressed 2", "released 2", "row 2"}},
        {"a drag", OnButton, {0, 12}, {"pressed 2", "released 2"}},
        {"there and back is a drag too", OnButton, {0, -12}, {"pressed 2", "released 2"}},
        {"above the list", {80, 400}, {0, 0}, {}},
    };
    for (auto& [name, from, by, log] : cases) {
        SCOPED_TRACE(name);
        Stage stage;
        showList(stage, 20);
        Finger(stage).drag(from, by);
        EXPECT_EQ(stage.takeLog(), log);
    }
}

TEST(Table, ADragLetsGoOfRowAndButtonAtOnce)
{
    Stage stage;
    ListScreen* screen = showList(stage, 20);
    RefPtr<MenuItem> button = screen->buttons[2];
    Finger finger(stage);
    finger.down(OnButton);
    EXPECT_TRUE(button->isPressed());
    // Once the 20 points have made it a drag, returning to the start presses nothing again, and
    // lifting the finger there taps nothing.
    finger.move(OnButton + Point{0, 20});
    EXPECT_FALSE(button->isPressed());
    EXPECT_EQ(stage.takeLog(), (Log{"pressed 2", "released 2"}));
    finger.move(OnButton);
    EXPECT_FALSE(button->isPressed());
    finger.up();
    EXPECT_EQ(stage.takeLog(), Log{});
}

TEST(Table, ACoveredOrSwitchedOffListLetsGo)
{
    for (bool covered : {true, false}) {
        Stage stage;
        ListScreen* screen = showList(stage, 20);
        Finger finger(stage);
        finger.down(OnButton);
        if (covered)
            Director::get().push(Scene::create());
        else
            screen->setVisible(false);
        // The finger is still down here. The frames let the list notice that it is no longer
        // shown, and the release must come once, not a second time when the finger goes up.
        stage.tick(2);
        EXPECT_FALSE(screen->buttons[2]->isPressed());
        screen->setVisible(true);
        Director::get().pop();
        stage.tick(2);
        finger.up();
        EXPECT_EQ(stage.takeLog(), (Log{"pressed 2", "released 2"}));
    }
}

TEST(Table, MayBeRemovedOrReloadedByItsOwnHandlers)
{
    Stage stage;
    ListScreen* screen = showList(stage, 20);
    // The row is made anew from within its own button's handler. The second tap shows that the new
    // button works like the first.
    screen->onButton = [&] { screen->table->reloadKeepingOffset(); };
    Finger finger(stage);
    finger.tap(OnButton);
    finger.tap(OnButton);
    EXPECT_EQ(stage.takeLog(), (Log{"pressed 2", "released 2", "row 2", "button 2", "pressed 2", "released 2",
                                    "row 2", "button 2"}));
    // The row is told before the button, so a table removed by the row's handler leaves no "button
    // 2" in the log.
    screen->onRow = [&] { screen->table->removeFromParent(); };
    finger.tap(OnButton);
    EXPECT_EQ(stage.takeLog(), (Log{"pressed 2", "released 2", "row 2"}));

    screen = showList(stage, 20);
    finger.down(OnButton);
    screen->removeFromParent();
    stage.tick(2);
    finger.up();
    EXPECT_EQ(stage.takeLog(), (Log{"pressed 2", "released 2"}));
}

TEST(Table, MayBeReloadedWhenItLetsGoOfARow)
{
    Stage stage;
    ListScreen* screen = showList(stage, 20);
    // The release comes first of all when a finger goes up. The reload replaces the button before
    // its turn, so the row is still told but the button is not.
    screen->onRelease = [&] { screen->table->reloadKeepingOffset(); };
    Finger finger(stage);
    finger.tap(OnButton);
    EXPECT_EQ(stage.takeLog(), (Log{"pressed 2", "released 2", "row 2"}));
    finger.down(OnButton);
    // Scrolling row 2 away releases it, and the handler reloads in the midst of setOffset. Of 20
    // rows the last five, 15 to 19, must still be in view.
    screen->table->setOffset({0, 0});
    EXPECT_EQ(screen->table->cellsInView().front()->index(), 15);
    EXPECT_EQ(screen->table->cellsInView().size(), 5u);
    finger.up();
    EXPECT_EQ(stage.takeLog(), (Log{"pressed 2", "released 2"}));
}

TEST(Table, ItAndItsButtonsFollowOneFinger)
{
    Stage stage;
    ListScreen* screen = showList(stage, 20);
    TableView* table = screen->table;
    Finger left(stage, 0), right(stage, 1);
    left.down(OnButton);
    right.tap(OnButton + Point{0, 60});
    left.up();
    EXPECT_EQ(stage.takeLog(), (Log{"pressed 2", "released 2", "row 2", "button 2"}));

    const float top = table->offset().y;
    left.down({200, 100});
    right.drag({200, 150}, {0, 100});
    EXPECT_EQ(table->offset().y, top);
    right.down({200, 150});
    // The second finger has no say, though it is down. The first goes 56 points, from 100 to 156,
    // and the offset follows by 50.
    left.move({200, 156});
    EXPECT_EQ(table->offset().y, top + 50);
    right.up();
    EXPECT_TRUE(table->isDragging());
}

TEST(Table, ARowThatIsScrolledAwayUnderTheFingerIsNotTapped)
{
    Stage stage;
    ListScreen* screen = showList(stage, 20);
    Finger finger(stage);
    finger.down(OnButton);
    // Row 2 leaves the view while it is held, so the press is taken back at once and lifting the
    // finger finds nothing to tap.
    screen->table->setOffset({0, 0});
    finger.up();
    EXPECT_EQ(stage.takeLog(), (Log{"pressed 2", "released 2"}));
}

TEST(Table, FillsFromTheTopAndUsesCellsAgain)
{
    Stage stage;
    ListScreen* screen = showList(stage, 1000);
    TableView& table = *screen->table;
    // The offset is where the content's lower edge lies. 1000 rows are 60000 high, so 300 - 60000
    // = -59700 brings the first row to the top.
    EXPECT_EQ(table.offset(), (Point{0, 300 - 60000}));
    EXPECT_EQ(rowsInView(table), (std::vector{0, 1, 2, 3, 4}));
    EXPECT_EQ(table.cell(0)->position(), (Point{0, 60000 - 60}));
    // Steps of 33 are shorter than a row, so no row is skipped. Up to six rows can be partly in
    // view in 300 points, and the limit of 7 leaves one to spare.
    for (float y = table.offset().y; y < 0; y += 33) table.setOffset({0, y});
    table.setOffset({0, 0});
    EXPECT_EQ(rowsInView(table), (std::vector{995, 996, 997, 998, 999}));
    EXPECT_LE(screen->cellsMade, 7);

    screen->rows = 10;
    // Ten rows are 600 high, so -300 is the lowest offset they allow and the reload brings -600
    // back to it. -120 lies within the range and stays.
    table.setOffset({0, -600});
    table.reloadKeepingOffset();
    EXPECT_EQ(table.offset(), (Point{0, -300}));
    table.setOffset({0, -120});
    table.reloadKeepingOffset();
    EXPECT_EQ(table.offset(), (Point{0, -120}));
    EXPECT_EQ(rowsInView(table), (std::vector{3, 4, 5, 6, 7}));

    // Two rows fill 120 of 300 points. They hang from the top, which makes the offset positive:
    // 300 - 120 = 180.
    screen->rows = 2;
    table.reload();
    EXPECT_EQ(table.offset(), (Point{0, 180}));
    EXPECT_EQ(rowsInView(table), (std::vector{0, 1}));
}

TEST(Table, LiesOnItsSideToo)
{
    Stage stage;
    ListScreen* screen = showList(stage, 20, Direction::Horizontal);
    EXPECT_EQ(rowsInView(*screen->table), (std::vector{0, 1, 2, 3}));
    // Begins on cell 2, between x 160 and 240. Two cells are 160 wide, so cell 0 is well out of
    // view afterwards, and the table gives null for it.
    Finger(stage).drag({200, 150}, {-166, 0}, 20);
    stage.tick(120);
    EXPECT_LT(screen->table->offset().x, -159);
    EXPECT_EQ(screen->table->cell(0), nullptr);
    EXPECT_EQ(stage.takeLog(), (Log{"pressed 2", "released 2"}));
}

TEST(Table, DoesNotTapWhenTheViewItLiesInWasDragged)
{
    Stage stage;
    auto lists = make<ListScreen>(stage, 20, Direction::Horizontal);
    auto screen = Layer::create();
    lists->setContentSize({320, 2000});
    screen->addChild(ScrollView::create({320, 568}, lists, Direction::Vertical));
    stage.show(Scene::with(screen));
    Finger finger(stage);
    // The inner list scrolls only sideways, so the drag upwards belongs to the view around it.
    // Cell 1 must still let go without being tapped.
    finger.drag({100, 150}, {0, 40});
    EXPECT_EQ(stage.takeLog(), (Log{"pressed 1", "released 1"}));
}

namespace {

// A wheel of captions that comes to rest on a row, as the game's pickers do: after a touch it waits until the
// offset stands still for a frame, moves to the nearest row, and looks again.
class Wheel : public TableView, public TableSource {
public:
    static constexpr float Row = 30;
    static constexpr int Rows = 24;

    Wheel() : TableView(this, {100, 5 * Row}, Direction::Vertical)
    {
        reload();
        everyFrame(&Wheel::settle);
    }
    int cellCount(TableView&) override { return Rows; }
    Size cellSize(TableView&) override { return {100, Row}; }
    RefPtr<TableCell> cellAt(TableView&, int) override { return TableCell::create(); }
    void touchHasEnded() override { m_touched = true; }
    // Runs each frame but does nothing until a touch has ended. If rounding moves the wheel, it
    // returns without choosing, and the later frames must find the offset unchanged before chosen
    // is set.
    void settle()
    {
        if (!m_touched) return;
        Point now = offset();
        if (now.y != m_seen.y) {
            m_seen = now;
            return;
        }
        float row = std::round(now.y / Row);
        setOffset({0, row * Row});
        if (offset() != now) return;
        // The choice is the middle one of the five rows in view. At offset 0 these are 19 to 23,
        // so it is 21; at the lowest, 150 - 720 = -570 or row -19, it is 2.
        chosen = static_cast<int>(row) + Rows - 3;
        m_touched = false;
    }

    int chosen = 0;

private:
    Point m_seen;
    bool m_touched = false;
};

}  // namespace

TEST(Table, AWheelComesToRestOnARow)
{
    struct Case {
        const char* name;
        float by;
        int steps;
        int least, greatest;
    };
    // A throw has few steps. Without going on by itself, a pull of 60 would end at row 4, so at
    // least 8 shows that the wheel ran on.
    const Case cases[] = {
        {"pulled by two rows and let go", 66, 30, 4, 4},
        {"thrown", 60, 4, 8, 20},
        {"thrown beyond the end", 140, 2, 21, 21},
        {"pulled beyond the beginning", -80, 30, 2, 2},
    };
    for (auto& [name, by, steps, least, greatest] : cases) {
        SCOPED_TRACE(name);
        Stage stage;
        auto screen = Layer::create();
        Wheel* wheel = screen->addChild(make<Wheel>());
        stage.show(Scene::with(screen));
        Finger finger(stage);
        Point from{50, 75};
        finger.down(from);
        for (int i = 1; i <= steps; ++i)
            finger.move(from + Point{0, by * static_cast<float>(i) / static_cast<float>(steps)});
        // Holding still before letting go takes the speed out of a slow pull, so that it does not
        // become a throw.
        if (steps > 10) stage.tick(20);
        finger.up();
        stage.tick(300);
        EXPECT_GE(wheel->chosen, least);
        EXPECT_LE(wheel->chosen, greatest);
        EXPECT_FALSE(wheel->isMoving());
        EXPECT_EQ(std::remainder(wheel->offset().y, Wheel::Row), 0);
    }
}
