/*
 * Joins what a player has drawn from an event's box with the world's tables of boxes and prizes.
 * Stored state is tied to the start time of the event's run, so a box from an earlier run counts
 * as empty. BoxView reads through the const boxOf, and describePrizes turns such a view into list
 * items.
 */
#include "server/Boxes.h"

#include <algorithm>

#include "engine/data/Fill.h"
#include "server/Catalogue.h"
#include "server/Season.h"
#include "server/Text.h"

namespace server {

namespace {

// By their events.
struct OpenBoxes : std::map<int32_t, OpenBox> {
    static constexpr auto Name = "boxes";
};

// 0 stands for an event that is neither on nor the last one, and BoxView takes it for closed. The
// current event is asked first, so its start wins if both are the same event.
int64_t runOf(const Realm& realm, int32_t event_id)
{
    for (const _EventAfterData& event : {eventNow(realm), eventBefore(realm)})
        if (event.event_id == event_id) return event.start_time;
    return 0;
}

}  // namespace

// Creates the entry if there is none. A different run wipes points and drawn prizes together.
OpenBox& boxOf(Player& player, int32_t event_id)
{
    OpenBox& box = player.state<OpenBoxes>()[event_id];
    const int64_t run = runOf(player.realm, event_id);
    if (box.run != run) box = {.run = run};
    return box;
}

// Decides as the other boxOf does but leaves the player unchanged: a stale box yields a fresh
// copy.
OpenBox boxOf(const Player& player, int32_t event_id)
{
    const auto& boxes = player.state<OpenBoxes>();
    const auto box = boxes.find(event_id);
    const int64_t run = runOf(player.realm, event_id);
    return box != boxes.end() && box->second.run == run ? box->second : OpenBox{.run = run};
}

BoxView::BoxView(const Player& player, int64_t box_id)
    : record(player.realm.world.record("boxes", box_id)), event_id(int32_t(record.number("event_id")))
{
    const OpenBox box = boxOf(player, event_id);
    isOpen = record.exists() && box.run;
    isAfter = isOpen && eventNow(player.realm).event_id != event_id;
    points = box.points;
    for (const auto& [id, value] : player.realm.world.table("box_prizes")) {
        const Dictionary& prize = *value.dictionary();
        const auto things = readRewards(player.realm.world, prize.text("prize"));
        if (prize.number("box_id") != box_id || things.empty()) continue;
        const auto prize_id = int32_t(toNumber(id)), count = int32_t(prize.number("count"));
        const auto drawn = box.drawn.find(prize_id);
        // With a count of 10 and 3 drawn, 7 are left.
        prizes.push_back({prize_id, things.front(), count,
                          count - (drawn == box.drawn.end() ? 0 : drawn->second), prize.number("best") != 0});
        left += prizes.back().left;
    }
}

bool BoxView::hasBestLeft() const
{
    return std::ranges::any_of(prizes, [](const Prize& prize) { return prize.isBest && prize.left; });
}

std::string describePrizes(Realm& realm, const std::string& query)
{
    std::string lines;
    if (const Player* player = realm.players.find(uint32_t(queryNumber(query, "own_id"))))
        for (const Prize& prize : BoxView(*player, queryNumber(query, "gacha_id")).prizes)
            lines += fill("<li%s>%s%s　<b>%d / %d</b></li>\n", prize.left ? "" : " class=\"out\"",
                          prize.isBest ? "★ " : "", nameAndNumber(prize.thing), prize.left, prize.count);
    // They have only been looked at.
    realm.players.takeBack();
    return "<ol>\n" + lines + "</ol>\n";
}

}  // namespace server
