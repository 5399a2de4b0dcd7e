#pragma once

#include "engine/nodes/Layer.h"
#include "ui/web/LayoutWebView.h"
#include "ui/web/WebPageData.h"

// A web page that fills the screen until it is closed, by its button or the back key.
//
//     StillScene::push<WebScene>(*this, WebPages::Info.address(m_event_info_id));
class WebScene : public Layer {
public:
    // The server may want to know by the user agent whose phone asks.
    explicit WebScene(const std::string& address, const std::string& userAgent = "",
                      const char* bar = LayoutWebView::CloseBar);

private:
    void update();
    void close();
    // What comes then: as a rule the screen beneath.
    virtual void leave();

    LayoutWebView* m_page;
};
