#pragma once

#include "ui/lists/SlidingPages.h"
#include "ui/Screen.h"

// One of several characters or weapons at full size, over a magic circle. From it one leafs to the others;
// the panel at the foot tells about it. It is pushed, and closes itself.
class DetailScreen : public Screen {
protected:
    // The title is a picture under "All/Return/".
    explicit DetailScreen(const std::string& title);

    // The pictures, from one of which a flick leads to the next. Called before the rest, which needs it.
    void addPages(size_t count, size_t shown, SlidingPages::MakePage makePicture);
    // The panel is as wide as the window. It gets the name on a ribbon, and the stars of the rarity above;
    // what was there before goes.
    void showPanel(RefPtr<Node> panel, const std::string& name, int rarity);
    // At the right end of the back bar's row, in place of the one before.
    void showBox(RefPtr<Node> box);

    Node* circle() const { return m_circle; }
    SlidingPages* pages() const { return m_pages; }
    // With the ribbon and the stars, which stand at this height.
    Node* panel() const { return m_panel; }
    float starsY() const { return m_starsY; }
    Node* box() const { return m_box; }
    // Between the panel and the back bar, where flicks begin.
    Rect stage() const;

    void goBack() override;

private:
    Node* m_circle;
    SlidingPages* m_pages = nullptr;
    Node* m_panel = nullptr;
    Node* m_box = nullptr;
    float m_starsY = 0;
};
