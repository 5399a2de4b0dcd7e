#pragma once

#include "core/Routes.h"
#include "ui/lists/ListScreen.h"

// A list of an event, before the place where the event is.
class EventListScene : public ListScreen {
protected:
    // Leads back to this screen.
    explicit EventListScene(Routes::Screen back);

private:
    void goBack() override;

    Routes::Screen m_back;
};
