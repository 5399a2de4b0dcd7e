#pragma once

#include "core/Routes.h"
#include "records/home/PictureBookLib.h"

// What the collection book asks the server. Who gives up is back at the page that asked.
namespace BookRequests {

// Each opens what it has fetched.
void openCharas(Layer& caller);
void openCharaStories(Layer& caller);
void openPeriods(Layer& caller);
void openEvent(Layer& caller, const PictureBookEventStoryListDetail& event);

// Plays the stories of a stage, and then opens the list of stages again. The kind tells where the server
// looks for the stage: 0 in the main quest, 1 among the characters' stories, else the kind of an event's
// quests.
void replay(Layer& caller, int64_t stage_id, int32_t kind, Routes::Screen list);

}  // namespace BookRequests
