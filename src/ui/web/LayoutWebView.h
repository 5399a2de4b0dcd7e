#pragma once

#include "core/WebView.h"

// A web page over a screen. It is out of sight until it is shown with onVisible().
class LayoutWebView final : public WebView {
public:
    // Fills the screen, above a bar with a Close button. Whoever opened it looks at getCloseFlg().
    static constexpr const char *CloseBar = "All/Frame/CloseFull.png", *SlimBar = "All/Frame/WidthFull.png";
    static RefPtr<LayoutWebView> createWithFull(const std::string& url, const std::string& userAgent = "",
                                                const char* bar = CloseBar);
    // Lies in a rectangle in points.
    static RefPtr<LayoutWebView> createWithRect(const std::string& url, Rect place);

    LayoutWebView(const std::string& url, Rect framePixels, const std::string& userAgent = "")
        : WebView(url, framePixels, userAgent)
    {
    }

    // What the Close button does.
    void closeCallback();
};
