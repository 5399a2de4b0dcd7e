#pragma once

#include "records/shop/GachaLib.h"
#include "ui/Screen.h"

class Guide;

// The first draw. It looks like any other, but it costs nothing and only one of its buttons can be pressed:
// whoever comes is the companion that the player has already been given.
class TutorialGachaScene final : public Screen {
public:
    TutorialGachaScene();

private:
    RefPtr<Node> makeFrame();
    RefPtr<Node> makeOffer();
    RefPtr<Node> makeGlory(const _GachaData& draw);
    void ask();

    _GachaData m_draw;
    MenuItem* m_button = nullptr;
};
