#pragma once

#include <string>

#include "ui/HeaderLib.h"
#include "ui/ReturnLib.h"

class FooterLib;

// A screen of the game: a picture behind everything, and such of the bars as it wants. The back bar and the
// back key lead out of it, home unless it says otherwise.
//
//     MenuMyItemScene::MenuMyItemScene()
//     {
//         addHeader();
//         addFooter();
//         addBackBar(ReturnLib::Length::Long, "MyItemLabel.png");
//         addChild(ListView::create(area().size(), 76, count, row))->setPosition(area().x, area().y);
//     }
class Screen : public Layer {
protected:
    explicit Screen(const std::string& picture = "All/BG/Red.png");

    HeaderLib* addHeader();
    FooterLib* addFooter();
    // Below what is at the top already, in the middle or at the left edge.
    ReturnLib* addBackBar(ReturnLib::Length length, const std::string& title, Align align = Align::Center);

    // Each bar takes its part of this: what is left between them, from the lower-left corner.
    Rect area() const { return m_area; }
    // Takes so much off the top, for what a screen puts there itself.
    void takeFromTop(float points) { m_area.height -= points; }

    // What the back bar and the back key do: the sound of going back, and the way there.
    virtual void leave();
    virtual void goBack();
    // Through the standard transition.
    void changeTo(RefPtr<Scene> next);

private:
    Rect m_area;
};
