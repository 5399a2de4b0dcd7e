/*
 * Fills the pages that answer to touch: buttons, tables, a scrolled map, text boxes and bars. The
 * controls report through callbacks that call the gallery's say(), so what a touch did can be read
 * at once. These callbacks keep the gallery by reference, and other nodes as plain pointers, which
 * works as long as those nodes stay in the same page. Lists is the source of two tables at once
 * and tells them apart by address.
 */
#include <cmath>

#include "app/GalleryPages.h"
#include "engine/nodes/ColorLayer.h"
#include "engine/nodes/EditBox.h"
#include "engine/nodes/ProgressBar.h"
#include "engine/nodes/Slider.h"
#include "engine/nodes/TableView.h"
#include "ui/Place.h"

namespace {

// A list whose rows hold a button each, and below it one that lies on its side.
class Lists : public Node, public TableSource {
public:
    // Both tables are made before either is reloaded, because the answers to their questions
    // depend on m_rows and m_strip. The strip takes the lowest 60 and a gap of 10 follows, so on a
    // page 480 high the rows get 410.
    Lists(Node& page, Gallery& gallery) : m_gallery(gallery)
    {
        float height = page.height() - StripHeight - 10;
        m_rows = addChild(TableView::create(this, {page.width(), height}));
        m_rows->setPosition(0, StripHeight + 10);
        m_strip = addChild(TableView::create(this, {page.width(), StripHeight}, Direction::Horizontal));
        m_rows->reload();
        m_strip->reload();
    }

    int cellCount(TableView&) override { return 100; }
    Size cellSize(TableView& table) override
    {
        return &table == m_rows ? Size{table.width(), 52} : Size{StripHeight, StripHeight};
    }
    // A cell that has scrolled out is used again for another index, so its old children are
    // removed and it is filled anew. With 100 cells, only those taken from the table or newly
    // created here need nodes.
    RefPtr<TableCell> cellAt(TableView& table, int index) override
    {
        RefPtr<TableCell> cell = table.takeUsedCell();
        if (!cell) cell = TableCell::create();
        cell->removeAllChildren();
        Size size = cellSize(table);
        // The back is 4 smaller than the cell and set in by 2, so neighbours show a gap of 4. Its
        // tag lets the highlight find it later.
        auto back = ColorLayer::create(index % 2 ? Odd : Even, {size.width - 4, size.height - 4});
        back->setPosition(2, 2);
        cell->addChild(back, 0, BackTag);
        std::string number = std::to_string(index + 1);
        if (&table == m_strip) {
            GalleryPages::addText(*cell, number, 18, size.middle());
            return cell;
        }
        GalleryPages::addText(*cell, "第" + number + "列", 15, {60, size.height / 2});
        // The number is copied, since the callback runs after this method has ended. The message
        // begins with m_said as it stands at the press, so it names the row last tapped, which may
        // be another than the button's.
        GalleryPages::addButton(*cell, "選擇", {size.width - 60, size.height / 2}, bind(this, [this, number] {
            m_gallery.say(m_said + "，按了第" + number + "列的按鈕");
        }));
        return cell;
    }
    void cellTapped(TableView&, TableCell& cell) override
    {
        m_said = "點了第" + std::to_string(cell.index() + 1) + "列";
        m_gallery.say(m_said);
    }
    void cellHighlighted(TableView&, TableCell& cell) override { cell.child(BackTag)->setColor(Lit); }
    void cellUnhighlighted(TableView&, TableCell& cell) override
    {
        // The colour has to be chosen by the same rule as in cellAt(): index 0 is even, though the
        // cell shows 1.
        cell.child(BackTag)->setColor(cell.index() % 2 ? Odd : Even);
    }

private:
    static constexpr float StripHeight = 60;
    static constexpr int BackTag = 1;
    static constexpr Color Even{66, 80, 116, 255}, Odd{56, 68, 100, 255}, Lit{120, 140, 190, 255};

    Gallery& m_gallery;
    TableView* m_rows = nullptr;
    TableView* m_strip = nullptr;
    std::string m_said;
};

}  // namespace

void GalleryPages::buttons(Node& page, Gallery& gallery)
{
    // Makes a callback for a message. Only the pointer to the text is kept, so the text must last
    // as long as the button; the literals used here do.
    auto say = [&gallery](const char* what) { return [&gallery, what](MenuItem*) { gallery.say(what); }; };
    placeButton(page, MenuItem::create("Gallery/Hero.png", say("按了圖片按鈕")), fromTop(page, 70, 50));
    addText(page, "按住會變大", 11, fromTop(page, 70, 96));

    MenuItem* shy = addButton(page, "可以按", fromTop(page, 230, 36), say("按了可以按的按鈕"));
    addButton(page, "開或關", fromTop(page, 230, 76),
              [shy](MenuItem*) { shy->setEnabled(!shy->isEnabled()); });

    // A button on a button's picture gets the touch.
    auto outer = ColorLayer::create({84, 110, 122, 255}, {280, 100});
    addText(*outer, "大按鈕", 16, {60, 50});
    addButton(*outer, "小按鈕", {210, 50}, say("按了小按鈕"));
    placeButton(page, MenuItem::create(outer, nullptr, say("按了大按鈕")), fromTop(page, 160, 180));

    std::vector<RefPtr<MenuItem>> row;
    for (const char* caption : {"甲", "乙", "丙", "丁"}) row.push_back(button(caption, say(caption), 60));
    auto* menu = page.addChild(Menu::create(row));
    menu->setPosition(fromTop(page, 160, 270));
    menu->alignHorizontally(10);
    // The menu's own colour is the state of this switch, so no flag is kept beside it.
    addButton(page, "整排染色", fromTop(page, 160, 320), [menu](MenuItem*) {
        menu->setColor(menu->color() == White ? Color{255, 190, 120, 255} : White);
    });
}

void GalleryPages::lists(Node& page, Gallery& gallery)
{
    page.addChild(make<Lists>(page, gallery));
}

void GalleryPages::scrolling(Node& page, Gallery& gallery)
{
    auto map = Sprite::create("Gallery/Map.png");
    // The buttons are children of the map, so they move along when it is scrolled.
    addButton(*map, "城堡", {map->width() / 2, map->height() / 2},
              [&gallery](MenuItem*) { gallery.say("到了城堡"); });
    addButton(*map, "港口", {60, 40}, [&gallery](MenuItem*) { gallery.say("到了港口"); });
    Size size{280, page.height() - 80};
    auto* view = page.addChild(ScrollView::create(size, map));
    view->setPosition(20, 60);
    // The starting offset is set before the scroll callback, so the callback cannot report it.
    view->setOffset({0, view->leastOffset().y});
    view->setOnScroll([&gallery](ScrollView* view) {
        gallery.say("位置 " + std::to_string(std::lround(view->offset().x)) + "，" +
                    std::to_string(std::lround(view->offset().y)));
    });
    addButton(page, "到城堡", {60, 30}, [view](MenuItem*) {
        // This is the offset that brings the content's middle, where the castle's button is, to
        // the view's middle. For a view of 280 by 400 and a map of 1000 by 800 it is (140 - 500,
        // 200 - 400) = (-360, -200).
        view->scrollTo((view->viewSize().middle() - view->content()->contentSize().middle()), 0.5f);
    });
    addButton(page, "彈回", {160, 30}, [view](MenuItem*) { view->setBounces(!view->bounces()); });
    addButton(page, "能否捲動", {260, 30},
              [view](MenuItem*) { view->setScrollEnabled(!view->isTouchEnabled()); });
}

void GalleryPages::typing(Node& page, Gallery& gallery)
{
    constexpr struct {
        const char* caption;
        const char* placeholder;
        Keyboard keyboard;
        int maximum;
    } Boxes[] = {{"名字，最多八個字", "請輸入名字", Keyboard::Any, 8},
                 {"數字，最多九位", "ID:", Keyboard::Number, 9},
                 {"密碼", "PASSWORD:", Keyboard::Password, 12}};
    float y = 30;
    for (auto& [caption, placeholder, keyboard, maximum] : Boxes) {
        addText(page, caption, 13, fromTop(page, 160, y));
        auto* box = page.addChild(EditBox::create({242, 36}, "Gallery/Field.png"));
        box->setPosition(fromTop(page, 160, y + 32));
        box->setFont("Verdana-Bold", 16, {75, 62, 22, 255});
        box->setPlaceholder(placeholder);
        box->setKeyboard(keyboard);
        box->setMaximum(maximum);
        // The box comes as the argument, so the callback need not capture a pointer to it. A
        // change and the return key are reported with different words.
        box->onChanged([&gallery](EditBox* box) { gallery.say("打了" + box->text()); });
        box->onReturn([&gallery](EditBox* box) { gallery.say("輸入了" + box->text()); });
        y += 90;
    }
}

void GalleryPages::bars(Node& page, Gallery& gallery)
{
    auto slider = Slider::create(Sprite::create("Gallery/SliderTrack.png"),
                                 Sprite::create("Gallery/SliderProgress.png"),
                                 Sprite::create("Gallery/SliderThumb.png"));
    slider->setPosition(fromTop(page, 160, 60));
    slider->setRange(0, 100);

    // The midpoint is where a bar starts to grow and change says along which axes: {0, 0} with {1,
    // 0} grows from the left, and {0.5, 0.5} with {1, 1} from the middle both ways.
    constexpr struct {
        const char* caption;
        float x;
        Point midpoint, change;
    } Kinds[] = {
        {"從左邊", 60, {0, 0}, {1, 0}}, {"往上", 160, {0, 0}, {0, 1}}, {"從中間", 260, {0.5f, 0.5f}, {1, 1}}};
    std::vector<ProgressBar*> gauges;
    for (auto& [caption, x, midpoint, change] : Kinds) {
        auto* gauge = page.addChild(ProgressBar::create("Gallery/Hero.png", midpoint, change));
        gauge->setPosition(fromTop(page, x, 160));
        addText(page, caption, 11, fromTop(page, x, 204));
        gauges.push_back(gauge);
    }
    auto* line = page.addChild(ProgressBar::create("Gallery/SliderProgress.png"));
    line->setPosition(fromTop(page, 160, 250));
    line->run(Actions::forever(Actions::sequence({Actions::fillBar(2, 0, 100), Actions::delay(0.5f)})));

    // The list of gauges is copied into the callback, as the local one ends with this method.
    slider->onValue([&gallery, gauges](Slider* slider) {
        for (auto* gauge : gauges) gauge->setPercent(slider->value());
        gallery.say(std::to_string(std::lround(slider->value())) + "%");
    });
    page.addChild(slider);
    // The value is set last, when the callback and the gauges are there to follow it.
    slider->setValue(60);
}
