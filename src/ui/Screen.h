#pragma once

#include <string>
#include <vector>

#include "ui/bars/HeaderLib.h"
#include "ui/bars/ReturnLib.h"
#include "ui/bars/SlimHeader.h"
#include "ui/Column.h"

class FooterLib;
class ScrollView;

// A screen of the game: a picture behind everything, and such of the bars as it wants. The back bar and the
// back key lead out of it, home unless it says otherwise.
//
//     SignScene::SignScene()
//     {
//         addHeader();
//         addFooter();
//         addBackBar(ReturnLib::Length::Long, "SignLabel.png");
//         placeMiddle(*this, makeText("歡迎光臨"), area().middle());
//     }
class Screen : public Layer {
protected:
    explicit Screen(const std::string& picture = "All/BG/Red.png");

    HeaderLib* addHeader();
    SlimHeader* addHeader(RefPtr<SlimHeader> header);
    FooterLib* addFooter();
    // Below what is at the top already, in the middle or at the left edge.
    ReturnLib* addBackBar(ReturnLib::Length length, const std::string& title, Align align = Align::Center);
    // The same over a picture that spans the screen at the top. What follows begins below the picture.
    Node* addBackBarOver(RefPtr<Node> picture, ReturnLib::Length length, const std::string& title);
    // Into the row of the back bar: right of what stands there, in its middle or at the right edge. Without a
    // back bar the first thing gives the row its height. Things stand by their middle.
    template <class T>
    T* addToBar(RefPtr<T> thing, Align align = Align::Left)
    {
        placeInBar(*thing, align);
        return addChild(std::move(thing));
    }
    void addToBar(RefPtr<MenuItem> button, Align align = Align::Left)
    {
        addToBar(Block(std::move(button)).node, align);
    }

    // Under what is at the top already, in the middle; the area begins below it.
    template <class T>
    T* addBelow(RefPtr<T> thing)
    {
        constexpr float Gap = 4;
        takeFromTop(Gap + thing->height());
        thing->setPosition(width() / 2, m_area.y + m_area.height + thing->height() / 2);
        return addChild(std::move(thing));
    }
    void addBelow(RefPtr<MenuItem> button) { addBelow(Block(std::move(button)).node); }

    // Fills the area with blocks, one below the other, that scroll when there is too little room. Called
    // last.
    ScrollView* addPage(const std::vector<Block>& blocks, float gap);

    // Each bar takes its part of this: what is left between them, from the lower-left corner.
    Rect area() const { return m_area; }
    // Takes so much off the top, for what a screen puts there itself.
    void takeFromTop(float points) { m_area.height -= points; }

    // What the back bar does, and the back key unless it has something to take back first: the sound of going
    // back, and the way there.
    virtual void leave();
    virtual void pressBackKey() { leave(); }
    virtual void goBack();
    // Through the standard transition.
    void changeTo(RefPtr<Scene> next);

private:
    void placeInBar(Node& thing, Align align);

    Rect m_area;
    // Where the next thing in the row of the back bar begins, and the row's middle once it has one.
    Point m_bar;
};
