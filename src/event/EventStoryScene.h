#pragma once

#include "core/Routes.h"
#include "engine/nodes/Layer.h"
#include "ui/requests/Ask.h"

// Tells the story of an event before it goes on, in the place where the event is.
class EventStoryScene final : public Layer {
public:
    EventStoryScene(std::string script, Routes::Screen next);

private:
    void tell();
    void goOn();

    std::string m_script;
    Routes::Screen m_next;
};

// The first visit of an event that has to be entered. The server answers with what the player has there, and
// perhaps with a story, which comes before the event's front page. Without one it leads on as told.
//
//     routes().eventTowerEntry = [] {
//         return eventEntry("event/tower/update_first.php", "user_event_tower_data", routes().eventTower);
//     };
RefPtr<Scene> eventEntry(const char* path, const char* part, Next withoutStory);
