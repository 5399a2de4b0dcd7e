#pragma once

#include <memory>
#include <string>

#include "engine/nodes/ColorLayer.h"
#include "engine/web/WebPage.h"

// A black layer with a web page above it, which goes with the layer. The page stays out of sight until it is
// shown, and while another screen covers the layer's own.
class WebView : public ColorLayer {
public:
    // The rectangle is in frame pixels from the frame's lower-left corner.
    WebView(const std::string& url, Rect place, const std::string& userAgent = "")
        : ColorLayer(Black), m_page(WebPage::open(url, place, userAgent))
    {
    }

    void onVisible();
    // Keeps the page itself out of sight until it has loaded.
    void hideBeforeLoadCompleted();
    // Closes the page for good.
    void destory();
    // Whoever opened it looks here to know when to leave.
    bool getCloseFlg() const { return !m_page; }

protected:
    void onEnter() override { showPage(); }
    void onExit() override { showPage(); }

private:
    void showPage();

    std::unique_ptr<WebPage> m_page;
    bool m_isShown = false;
};
