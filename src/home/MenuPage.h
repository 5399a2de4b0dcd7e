#pragma once

#include "core/Routes.h"
#include "engine/Director.h"
#include "ui/Screen.h"

// A screen opened from the menu, to which it leads back.
class MenuPage : public Screen {
protected:
    explicit MenuPage(const std::string& title)
    {
        addHeader();
        addFooter();
        addBackBar(ReturnLib::Length::Long, title);
    }

    void goBack() override { Director::get().replace(routes().menu()); }
};
