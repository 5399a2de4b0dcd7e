#pragma once

#include "home/MenuPage.h"

// The sites that the game recommends. A tap on one opens it in the phone's browser.
class MenuExtLinkScene final : public MenuPage {
public:
    MenuExtLinkScene();

private:
    void goBack() override;
};
