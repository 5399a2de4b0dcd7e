#include "core/Str.h"
#include "server/Handlers.h"

// Where there is something to do: quests, expeditions and stories.
namespace server {

namespace {

// The first materials of each area are what the player may find there.
Value userAreaDrop(const Player& player)
{
    Dictionary drops;
    for (const auto& [id, area] : player.realm.world.table("areas")) {
        Dictionary drop{{"area_id", id}};
        for (int32_t material : Str::splitNumbers(area.dictionary()->text("drop_id"), ","))
            if (drop.size() < 5) drop.set("item_id" + toText(int64_t(drop.size())), material);
        drops.set(id, std::move(drop));
    }
    return drops;
}

}  // namespace

extern const Feature quests{
    .parts = {{"user_area_drop", userAreaDrop}},
    .tables = {{"country_data", "countries", "country_id"},
               {"area_data", "areas", "area_id", "country_id"},
               {"stage_data", "stages", "stage_id", "area_id"},
               {"event_area_data", "event_areas", "area_id", "group"},
               {"event_stage_data", "event_stages", "stage_id", "area_id"},
               {"explore_data", "explores", "explore_id"},
               {"chara_story_data", "stories", "story_id"},
               {"chara_story_stage_data", "story_stages", "stage_id", "story_id"}},
};

}  // namespace server
