#pragma once

#include "server/Handlers.h"

namespace server {

// The pictures of those who speak in the stories of a battle, on whatever map or in whatever area it is
// fought, or of another table of stories.
std::vector<std::string> storyFiles(const World& world, int64_t id, const char* table = "battle_stories");
// Adds a story of an event, world/event_stories/ID_part.xml, to the reply to a first entry or a battle.
void tellEventStory(const World& world, int32_t event_id, const char* part, Reply& reply);

// Whether a battle may begin on this stage of a map: its conditions are met, and there is enough gold for it.
bool isStoryStageOpen(const Player& player, int32_t map_stage_id);
// Takes the gold.
void payStoryStage(Player& player, int32_t map_stage_id);

// How often the player has won on a stage of a map.
int32_t storyClears(const Player& player, int32_t map_stage_id);
// A battle of a character's story was won on this stage of a map: counts it, gives what the clear brings, and
// adds to the battle's result what the game shows of it.
void clearStoryStage(Player& player, int32_t map_stage_id, Reply& result);

}  // namespace server
