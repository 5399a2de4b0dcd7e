#pragma once

#include "core/Routes.h"
#include "engine/Director.h"
#include "ui/lists/ListScreen.h"

// A screen opened from the menu, to which it leads back.
class MenuPage : public ListScreen {
protected:
    explicit MenuPage(const std::string& title, Align align = Align::Center)
    {
        addHeader();
        addFooter();
        addBackBar(ReturnLib::Length::Long, title, align);
    }

    void goBack() override { Director::get().replace(routes().menu()); }
};
