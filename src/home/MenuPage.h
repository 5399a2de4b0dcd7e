#pragma once

#include "core/Routes.h"
#include "engine/Director.h"
#include "ui/Screen.h"

// A screen opened from the menu, to which it leads back.
class MenuPage : public Screen {
protected:
    explicit MenuPage(const std::string& title, Align align = Align::Center)
    {
        addHeader();
        addFooter();
        addBackBar(ReturnLib::Length::Long, title, align);
    }

    // A list, each row of which a tap opens, or a note when there is nothing in it.
    void addRows(size_t count, std::function<RefPtr<Node>(size_t)> row, std::function<void(size_t)> open,
                 const std::string& note);
    void goBack() override { Director::get().replace(routes().menu()); }
};
