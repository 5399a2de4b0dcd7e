#pragma once

#include <map>
#include <string>

#include "engine/drawing/Texture.h"
#include "engine/nodes/ScrollView.h"
#include "engine/web/HtmlText.h"

// A web page as the game's own parchment: headings, entries and pictures one below the other, to be dragged
// up and down. It keeps its touches from the game below.
class PagePanel : public Layer {
public:
    // The pictures that have arrived, by what the page calls them.
    using Pictures = std::map<std::string, RefPtr<Texture>>;

    PagePanel(Rect place, const HtmlText& page, const Pictures& pictures);

    // How far it has been dragged, in points from the page's head.
    float scrolled() const;
    void scrollTo(float points);

private:
    ScrollView* m_view;
};
