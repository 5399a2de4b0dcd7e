#pragma once

#include "home/MenuPage.h"

// Leads out of the game: to its site, its forum and its service, to the rules, and back to the title.
class MenuExternalLinkScene final : public MenuPage {
public:
    MenuExternalLinkScene();
    // A page of the site, by its path there.
    static void openSite(const std::string& path);
};
