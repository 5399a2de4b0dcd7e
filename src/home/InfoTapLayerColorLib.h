#pragma once

#include "engine/Menu.h"
#include "records/InfoLib.h"
#include "ui/MotionAnim.h"
#include "ui/TapLayerColor.h"

// The banners of the home screen, one at a time. A flick or an arrow slides to the next one or back, round
// and round; a tap opens what the banner is about. Without banners there is nothing. It stands by its centre.
class InfoTapLayerColorLib final : public TapLayerColor {
public:
    static RefPtr<InfoTapLayerColorLib> create() { return make<InfoTapLayerColorLib>(); }
    InfoTapLayerColorLib();

    void touchBegan(const Touch& touch) override;
    void touchMoved(const Touch& touch) override;

private:
    Rect touchArea() const override;
    RefPtr<MenuItem> makeBanner();
    RefPtr<MenuItem> makeArrow(MotionLib::Motion motion, int step);
    void slide(int step);
    void endSlide();
    void open();

    std::vector<_InfoBannerData> m_banners;
    // The one that is shown, and its button.
    size_t m_shown = 0;
    MenuItem* m_banner = nullptr;
    Menu* m_menu = nullptr;
    // The button that is on its way out.
    MenuItem* m_leaving = nullptr;
    // One flick turns one banner, however far it goes.
    bool m_isFlicked = false;
};
