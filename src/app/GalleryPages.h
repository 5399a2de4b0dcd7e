#pragma once

#include "app/Gallery.h"
#include "engine/nodes/Menu.h"

// The gallery's pages. Each fills a node of the page's size, and may keep the gallery, which outlives it.
namespace GalleryPages {

void texts(Node& page, Gallery& gallery);
void pictures(Node& page, Gallery& gallery);
void movement(Node& page, Gallery& gallery);
void animation(Node& page, Gallery& gallery);

void buttons(Node& page, Gallery& gallery);
void lists(Node& page, Gallery& gallery);
void scrolling(Node& page, Gallery& gallery);
void typing(Node& page, Gallery& gallery);
void bars(Node& page, Gallery& gallery);

void sounds(Node& page, Gallery& gallery);
void phone(Node& page, Gallery& gallery);
void webPage(Node& page, Gallery& gallery);
void scenes(Node& page, Gallery& gallery);

void charas(Node& page, Gallery& gallery);
void charaThums(Node& page, Gallery& gallery);
void charaPanels(Node& page, Gallery& gallery);
void thingThums(Node& page, Gallery& gallery);
void treasures(Node& page, Gallery& gallery);
void icons(Node& page, Gallery& gallery);

void motions(Node& page, Gallery& gallery);
void banners(Node& page, Gallery& gallery);
void counters(Node& page, Gallery& gallery);
void leafing(Node& page, Gallery& gallery);
void battle(Node& page, Gallery& gallery);
void enemies(Node& page, Gallery& gallery);
void places(Node& page, Gallery& gallery);

void windows(Node& page, Gallery& gallery);
void popups(Node& page, Gallery& gallery);
void numbers(Node& page, Gallery& gallery);
void screenBars(Node& page, Gallery& gallery);
void choices(Node& page, Gallery& gallery);
void waiting(Node& page, Gallery& gallery);

// What they share. Places count from the upper left corner, y down.
Point fromTop(const Node& page, float x, float y);
Label* addText(Node& page, const std::string& text, float size, Point middle, Color color = White);
// Given to a menu by its caller.
RefPtr<MenuItem> button(const std::string& caption, MenuItem::Callback callback, float width = 92);
MenuItem* addButton(Node& page, const std::string& caption, Point middle, MenuItem::Callback callback,
                    float width = 92);

}  // namespace GalleryPages
