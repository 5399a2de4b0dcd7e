#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/drawing/Geometry.h"

// A web page in a rectangle of the frame, above everything: the device's own view on a phone, elsewhere a
// panel with the page's words and pictures. Only http and https are opened.
class WebPage {
public:
    // The rectangle is in frame pixels from the frame's lower-left corner, y up. Hidden until shown.
    static std::unique_ptr<WebPage> open(const std::string& url, Rect framePixels,
                                         const std::string& userAgent = "");
    ~WebPage();
    WebPage(const WebPage&) = delete;
    WebPage& operator=(const WebPage&) = delete;

    void show();
    void hide();
    // Keeps a shown page out of sight until it has loaded, and for good when it could not be had.
    void hideUntilLoaded();
    // Also true when the page could not be had: then it says so.
    bool isLoaded() const;
    bool isInSight() const;
    Rect rect() const;
    void load(const std::string& url);
    const std::string& url() const;
    // What the page says, for the console and tests.
    const std::string& title() const;
    std::string text() const;

    // Whether it begins with http or https.
    static bool isAddress(const std::string& url);
    // All that are open.
    static const std::vector<WebPage*>& all();
    // For devices whose views keep pages; the panel keeps none.
    static void clearCache() {}

private:
    WebPage();
    struct State;
    std::unique_ptr<State> m_state;
};
