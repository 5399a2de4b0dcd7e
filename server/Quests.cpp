/*
 * Records won stages and works out what is still open to a player. A win in the main quest updates
 * the best result and the known drops, and moves the status on when it was won at the current
 * stage. Event stages have a counter each, which under a limit lapses with the round or the day,
 * so it is read through eventClears.
 */
#include "server/Quests.h"

#include <algorithm>

#include "core/Str.h"
#include "server/Realm.h"

namespace server {

namespace {

// Frames in which the phone counts the time.
constexpr int32_t FramesPerSecond = 60;

// The stages stand in the order of the way, and each lies in an area of a country. Behind the last one there
// is nothing yet.
void moveOn(Player& player, int32_t stage_id)
{
    const World& world = player.realm.world;
    // With no stage behind this one, stage_id stays equal to clear_id, which is how
    // followNewStages knows that the player is waiting.
    player.status.clear_id = stage_id;
    for (const auto& [id, stage] : world.table("stages")) {
        if (toNumber(id) <= stage_id) continue;
        player.status.stage_id = int32_t(toNumber(id));
        player.status.area_id = int32_t(stage.dictionary()->number("area_id"));
        player.status.country_id = int32_t(world.record("areas", player.status.area_id).number("country_id"));
        return;
    }
}

}  // namespace

bool clearStage(Player& player, int32_t stage_id, const QuestRecord::Best& result,
                const std::vector<int32_t>& materials)
{
    const World& world = player.realm.world;
    auto& quests = player.state<QuestRecord>();
    // try_emplace stores the result only when the stage has none yet, which also tells the first
    // win. Later only a faster time replaces it, and the rank comes along with the time.
    const auto [best, isFirst] = quests.best.try_emplace(stage_id, result);
    if (result.elapsed_fps < best->second.elapsed_fps) best->second = result;

    const auto area = int32_t(world.record("stages", stage_id).number("area_id"));
    const std::vector<int32_t> listed = Str::splitNumbers(world.record("areas", area).text("drop_id"), ",");
    _UserAreaDropData& drops = quests.drops[area];
    drops.area_id = area;
    // The position in the list decides the field: with drop_id "5,8,9" and a dropped 8 only
    // item_id2 is set, and what earlier battles filled in stays.
    int32_t* const places[] = {&drops.item_id1, &drops.item_id2, &drops.item_id3, &drops.item_id4};
    for (size_t i = 0; i < std::min(listed.size(), std::size(places)); ++i)
        if (std::ranges::count(materials, listed[i])) *places[i] = listed[i];

    if (stage_id == player.status.stage_id) moveOn(player, stage_id);
    return isFirst;
}

void followNewStages(Player& player)
{
    if (player.status.stage_id == player.status.clear_id) moveOn(player, player.status.clear_id);
}

_QuestEventAreaData describeEventArea(const Player& player, int32_t area_id)
{
    const Realm& realm = player.realm;
    const Dictionary& record = realm.world.record("event_areas", area_id);
    auto area = readRecord<_QuestEventAreaData>(record);
    area.area_id = area_id;
    if (area.week >= 1) return area;
    area.start_date = 1;
    if (const auto every = int32_t(record.number("every")); every > 0) {
        // The round that runs, or the next one when its days are over.
        const auto days = int32_t(record.number("days"));
        int32_t passed = (realm.today() - int32_t(record.number("from"))) % every;
        // With from 100, every 10 and days 3, day 122 gives 2 and the round that began on day 120.
        // Day 125 gives 5, which becomes -5 and leads to the round from day 130 to 133.
        if (passed >= days) passed -= every;
        area.start_date = realm.midnight(realm.today() - passed);
        area.end_date = realm.midnight(realm.today() - passed + days);
    }
    return area;
}

int32_t eventClears(const Player& player, int32_t stage_id)
{
    const Realm& realm = player.realm;
    const auto& clears = player.state<QuestRecord>().clears;
    const auto found = clears.find(stage_id);
    if (found == clears.end()) return 0;
    const Dictionary& stage = realm.world.record("event_stages", stage_id);
    if (stage.number("clear_cnt") < 1) return found->second.count;
    const _QuestEventAreaData area = describeEventArea(player, int32_t(stage.number("area_id")));
    // What has no dates opens anew each day.
    const int64_t opened = area.end_date ? int64_t(area.start_date) : realm.midnight(realm.today());
    return found->second.since(opened);
}

bool hasClearsLeft(const Player& player, int32_t stage_id)
{
    const int64_t limit = player.realm.world.record("event_stages", stage_id).number("clear_cnt");
    return limit < 1 || eventClears(player, stage_id) < limit;
}

bool clearEventStage(Player& player, int32_t stage_id)
{
    if (!hasClearsLeft(player, stage_id)) return false;
    // eventClears gives 0 for a count from before the opening, so the first win of a new round
    // stores 1.
    player.state<QuestRecord>().clears[stage_id] = {eventClears(player, stage_id) + 1, player.realm.now()};
    return true;
}

_BattleResultStageData describeBest(int32_t stage_id, const QuestRecord::Best& best)
{
    const int32_t seconds = best.elapsed_fps / FramesPerSecond;
    // 4530 frames are 75 seconds, so 1 minute and 15 seconds, and the 30 frames left over become
    // 50: milli carries hundredths of a second.
    return {.stage_id = stage_id,
            .rank = best.rank,
            .minute = seconds / 60,
            .second = seconds % 60,
            .milli = best.elapsed_fps % FramesPerSecond * 100 / FramesPerSecond};
}

}  // namespace server
