#pragma once

#include "records/Selection.h"
#include "records/Standing.h"
#include "ui/lists/ListScreen.h"

// What keeps an entry from being chosen, and what comes before. Both may be left out.
template <class Record>
struct PicksOf {
    std::function<Standing(const Record& record)> standing = nullptr;
    // For a screen that asks first: it is called instead of choose(), which is then what Yes does.
    std::function<void(const Record& record)> ask = nullptr;
};

// A grid from which the player chooses. A tap chooses an entry or takes it back, a finger held on it shows
// its details. Once all places are taken, the other entries are off.
//
//     WeaponSaleScene::WeaponSaleScene() : PickScreen({.most = define().DEF_WEAPON_SALE_SELECT_MAX})
//     {
//         ... bars, panel and hint ...
//         addPicks<_WeaponData>({.collect = [this] { return ownedWeapons(where(), sort()); },
//                                .make = [this](auto& weapon) { return makeThumbnail(weapon, view()); },
//                                .details = routes().weaponDetail});
//     }
class PickScreen : public ListScreen {
protected:
    explicit PickScreen(Selection::Kind kind) : m_picks(kind) {}

    // Fills the rest of the screen; called last.
    template <class Record>
    void addPicks(ListOf<Record> list, PicksOf<Record> picks = {});

    const Selection& picks() const { return m_picks; }
    // An entry, by its idOf().
    void choose(uint32_t id);
    void takeAllBack();
    // Does the same.
    RefPtr<MenuItem> makeClearButton();
    // What a tap on a chosen one does.
    virtual void takeBack(uint32_t id);
    // What the back key takes back, as a rule the last one. After false it leaves the screen.
    virtual bool takeBackByKey();

    // For the panel that shows what was chosen. The list is drawn anew afterwards.
    virtual void picksChanged() {}
    // Whether a chosen one may stay so, asked when the list is collected anew: it may have been locked in the
    // details.
    virtual bool stays(uint32_t) { return true; }

private:
    void collected() final;
    void pressBackKey() final;
    void changed();
    Standing withLimit(Standing standing, uint32_t id) const;
    RefPtr<Node> withMarks(RefPtr<Node> thumbnail, const Standing& standing, uint32_t id) const;

    Selection m_picks;
};

template <class Record>
void PickScreen::addPicks(ListOf<Record> list, PicksOf<Record> picks)
{
    auto standing = [this, own = std::move(picks.standing)](const Record& record) {
        return withLimit(own ? own(record) : Standing{}, idOf(record));
    };
    list.make = [this, standing, make = std::move(list.make)](const Record& record) {
        return withMarks(make(record), standing(record), idOf(record));
    };
    list.tapped = [this, standing, ask = std::move(picks.ask)](const Record& record) {
        if (m_picks.has(idOf(record))) return takeBack(idOf(record));
        if (standing(record).isOff()) return;
        if (ask) return ask(record);
        choose(idOf(record));
    };
    addGrid(std::move(list));
}
