#pragma once

#include <functional>

#include "engine/nodes/Layer.h"
#include "engine/nodes/Menu.h"

// Pages of which one is shown, in the middle. A flick or one of the arrows at the edges slides to the next
// one or back, round and round. A page may hold buttons: they get the same touches, but a finger that flicks
// presses none of them, and while the pages slide they answer nothing. It stands by its centre.
//
//     m_panels = addChild(SlidingPages::create(PanelHeight, m_parties.size(), m_mainParty,
//                                              [this](size_t party) { return makePanel(party); }));
//     m_panels->setPosition(width() / 2, panelY);
//     m_panels->setOnArrival(bind(this, &EditScene::showParty));
class SlidingPages final : public Layer {
public:
    // Makes a page anew whenever it comes into view.
    using MakePage = std::function<RefPtr<Node>(size_t index)>;

    // As wide as the window. With one page there is nothing to turn, without any nothing at all.
    static RefPtr<SlidingPages> create(float height, size_t count, size_t shown, MakePage makePage)
    {
        return make<SlidingPages>(height, count, shown, std::move(makePage));
    }
    SlidingPages(float height, size_t count, size_t shown, MakePage makePage);

    // The page that is shown, or slides in.
    size_t shown() const { return m_shown; }
    Node* page() const { return m_page; }
    bool isSliding() const { return m_leaving; }
    // By 1 or -1, as the arrows do.
    void slide(int step);
    // Makes the page that is shown anew.
    void reload();

    // Switched off, there are no arrows, and flicks turn nothing.
    void setLeafing(bool leafing);
    // Where a flick may begin, from the lower-left corner: everywhere unless it is set.
    void setFlickArea(Rect area) { m_flickArea = area; }
    // A finger that also goes up or down by the length of a flick turns nothing.
    void ignoreSlantedFlicks() { m_ignoresSlanted = true; }
    // Between the edges of two pages: 0 unless it is set.
    void setGap(float gap) { m_gap = gap; }
    // The next page begins to slide in, and it has arrived.
    void setOnDeparture(std::function<void()> departed) { m_departed = std::move(departed); }
    void setOnArrival(std::function<void()> arrived) { m_arrived = std::move(arrived); }

    bool takesTouch(const Touch& touch) const override { return m_flickArea.contains(touch.in(*this)); }
    void touchBegan(const Touch& touch) override;
    void touchMoved(const Touch& touch) override;

private:
    void addPage();
    void arrive();

    MakePage m_makePage;
    size_t m_count;
    size_t m_shown;
    // Holds the page that is shown and the one that leaves, and moves with both.
    Node* m_strip = nullptr;
    Node* m_page = nullptr;
    Node* m_leaving = nullptr;
    Menu* m_arrows = nullptr;
    std::function<void()> m_departed, m_arrived;
    Rect m_flickArea;
    float m_gap = 0;
    bool m_ignoresSlanted = false;
    // A touch presses no button once it has flicked in any direction, and turns one page, however far it
    // goes.
    bool m_hasFlicked = false;
    bool m_hasTurned = false;
};
