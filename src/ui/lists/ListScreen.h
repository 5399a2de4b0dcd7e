#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/nodes/Scene.h"
#include "records/chara/DetailLib.h"
#include "ui/lists/ListView.h"
#include "ui/lists/ViewChangeLib.h"
#include "ui/lists/WhereSortButtonLib.h"
#include "ui/Screen.h"

// What a screen lists, and what becomes of a finger on it. Only the first two are needed.
template <class Record>
struct ListOf {
    // Finds what is to be shown, in its order. Asked again when the order was changed, and when a screen that
    // was opened from here has gone.
    std::function<std::vector<Record>()> collect;
    // A thumbnail or a row. All have the size of the first.
    std::function<RefPtr<Node>(const Record& record)> make;
    // Without it a tap shows the details, and without both the entries are no buttons.
    std::function<void(const Record& record)> tapped = nullptr;
    // What a finger held on an entry opens: it may lead on to the others.
    std::function<RefPtr<Scene>(size_t index, const std::vector<Record>& all)> details = nullptr;
    // Whether an entry answers no finger.
    std::function<bool(const Record& record)> isOff = nullptr;
    // How much there is, for the line of the hint.
    std::function<RefPtr<Node>(const std::vector<Record>& all)> count = nullptr;
    // Said when there is nothing.
    std::string note = {};
};

// A screen with a list, or a grid of thumbnails, below its bars. Beside the back bar it may have the buttons
// that choose the view and the order.
//
//     MaterialListScene::MaterialListScene()
//     {
//         addFooter();
//         addBackBar(ReturnLib::Length::Short, "WeaponLabel.png", Align::Left);
//         addOrder(SortList::MaterialList);
//         addHint("這是您所持有的素材一覽");
//         addGrid<_MaterialNum>({.collect = [this] { return OwnedMaterials::collect(where(), sort()); },
//                                .make = OwnedMaterials::makeThumbnail,
//                                .count = OwnedMaterials::makeBox});
//     }
class ListScreen : public Screen {
protected:
    using Screen::Screen;

    // Right of the back bar. A change draws the entries anew, unless the screen does more.
    void addView(ViewChangeLib::Kind kind, std::function<void()> changed = nullptr);
    // At the right edge. A change shows the list from its top, unless the screen does otherwise.
    void addOrder(SortList list, std::function<void()> changed = nullptr);
    // Says what to do here, and at the right how much there is.
    void addHint(const std::string& text, int lines = 1);
    void setHint(const std::string& text);

    // These fill the rest of the screen; called last.
    template <class Record>
    void addGrid(ListOf<Record> list, int columns = 5)
    {
        addList(ListView::grid(columns), std::move(list));
    }
    template <class Record>
    void addRows(ListOf<Record> list, float gap = 10)
    {
        addList(ListView::rows(gap), std::move(list));
    }
    template <class Record>
    void addList(ListView::Shape shape, ListOf<Record> list);

    // 1 or 2; without the button 1.
    int8_t view() const { return m_view ? m_view->getIdx() : 1; }
    DrumrollLib::Filter where() const { return m_order->where(); }
    int8_t sort() const { return m_order->sort(); }
    WhereSortButtonLib* order() const { return m_order; }
    // The player's characters with what they carry, as the order says.
    std::vector<_DetailData> ownedCharas() const;
    // The same as a list: each with its own attack or hit points, by the view, and its details; and how many
    // they are.
    ListOf<_DetailData> charaList();
    ListView* list() const { return m_list; }

    // Collects anew and shows the top, or keeps the place.
    void reload();
    void refresh();
    // Draws anew what was collected, and keeps the place.
    void redraw();
    // How far it is scrolled down, for a screen that opens again where it was left.
    float place() const { return m_list->offset().y - m_list->leastOffset().y; }
    void setPlace(float points);
    // Pushes a screen after which the list is refreshed.
    void open(RefPtr<Scene> screen);

    // Comes after each collecting, before anything of it is drawn.
    virtual void collected() {}

private:
    // The same without the type of the records.
    struct Source {
        std::function<int()> collect;
        std::function<RefPtr<Node>()> count;
        std::function<RefPtr<Scene>(int index)> details;
        std::string note;
    };

    void addList(ListView::Shape shape, Source source, ListView::Entries entries);
    void collect();
    void showHint();

    ViewChangeLib* m_view = nullptr;
    WhereSortButtonLib* m_order = nullptr;
    ListView* m_list = nullptr;
    Source m_source;
    int m_count = 0;
    std::string m_hint;
    int m_hintLines = 0;
    // Where the hint stands, with the count.
    Rect m_hintLine;
    Node* m_hintWindow = nullptr;
    Node* m_countBox = nullptr;
    Node* m_note = nullptr;
};

template <class Record>
void ListScreen::addList(ListView::Shape shape, ListOf<Record> list)
{
    auto all = std::make_shared<std::vector<Record>>();
    auto at = [all](int index) -> const Record& { return (*all)[static_cast<size_t>(index)]; };
    Source source{.collect = [all, collect = std::move(list.collect)] {
        *all = collect();
        return static_cast<int>(all->size());
    }};
    source.note = std::move(list.note);
    if (list.count) source.count = [all, count = std::move(list.count)] { return count(*all); };
    if (list.details)
        source.details = [all, details = std::move(list.details)](int index) {
            return details(static_cast<size_t>(index), *all);
        };
    ListView::Entries entries{
        .make = [at, make = std::move(list.make)](int index) { return make(at(index)); }};
    // A tap may collect anew, so it gets a copy.
    if (list.tapped)
        entries.tapped = [at, tapped = std::move(list.tapped)](int index) { tapped(Record(at(index))); };
    if (list.isOff)
        entries.isOff = [at, isOff = std::move(list.isOff)](int index) { return isOff(at(index)); };
    addList(shape, std::move(source), std::move(entries));
}
