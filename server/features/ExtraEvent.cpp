/*
 * Shows the extra event to the phone from the world's extra tables, and books the stages that a
 * player clears in it. What a player has done lies in ExtraDeeds, which stateIn finds for one
 * event: a total of points and the clears of each stage. clearExtraStage checks the limit, counts
 * the clear, adds the points and then lets reward hand out the goals that were passed. Areas,
 * stages and goals need a running event, while points and clears fall back on the last one, so a
 * battle that finishes late still counts.
 */
#include "server/ExtraEvent.h"

#include <algorithm>

#include "engine/data/Fill.h"
#include "records/battle/BattleOutcome.h"
#include "records/event/EventExtraLib.h"
#include "server/Boxes.h"
#include "server/Catalogue.h"
#include "server/Season.h"

// The extra event: its areas and stages, and the points that are won there.
namespace server {

namespace {

int8_t kindOf(const Realm& realm)
{
    return int8_t(realm.define().DEF_EVENT_KIND_EXTRA);
}

// The event that runs, or else the one whose results can still be seen.
_EventAfterData lastEvent(const Realm& realm)
{
    // When there is no earlier event either, the result has an event_id below 1.
    const _EventAfterData now = eventNow(realm, kindOf(realm));
    return now.event_id > 0 ? now : eventBefore(realm, kindOf(realm));
}

// Some open later than the event does.
std::vector<_EventExtraAreaData> openAreas(const Realm& realm)
{
    std::vector<_EventExtraAreaData> areas;
    const _EventAfterData event = eventNow(realm, kindOf(realm));
    // With no event running the list is empty, and areaData, stageData and isExtraStageOpen all
    // take that as closed.
    if (event.event_id < 1) return areas;
    constexpr int64_t Day = 24 * 60 * 60;
    for (const auto& [id, value] : realm.world.table("extra_areas")) {
        auto area = readRecord<_EventExtraAreaData>(*value.dictionary());
        // The id is the key of the table, so it is set by hand after the record is read.
        area.area_id = int32_t(toNumber(id));
        // "first" counts whole days from the start of the event: 2 opens the area 172800 seconds
        // after it. All areas close together with the event.
        area.start_date = event.start_time + value.dictionary()->number("first") * Day;
        area.end_date = event.end_time;
        if (area.start_date <= realm.now()) areas.push_back(std::move(area));
    }
    return areas;
}

Value areaData(const Player& player)
{
    const auto areas = openAreas(player.realm);
    if (areas.empty()) return Dictionary::none();
    Dictionary all;
    for (const _EventExtraAreaData& area : areas) all.set(toText(int64_t{area.area_id}), writeRecord(area));
    return all;
}

Value stageData(const Player& player)
{
    // One open area is enough to send the stages of all areas, including those that open later.
    if (openAreas(player.realm).empty()) return Dictionary::none();
    Dictionary all;
    for (const auto& [id, value] : player.realm.world.table("extra_stages")) {
        auto stage = readRecord<_EventExtraStageData>(*value.dictionary());
        stage.stage_id = int32_t(toNumber(id));
        const std::string area = toText(int64_t{stage.area_id});
        // Stages are grouped by area, as area id, then stage id, then record. The group is
        // fetched, extended and put back under the same key, so stages of one area need not be
        // neighbours in the table.
        Dictionary together = all.dictionary(area);
        together.set(id, writeRecord(stage));
        all.set(area, std::move(together));
    }
    return all;
}

std::vector<_EventExtraPointData> rewardsOf(const World& world)
{
    std::vector<_EventExtraPointData> rewards;
    for (const auto& [id, value] : world.table("extra_rewards")) {
        _EventExtraPointData reward;
        // Assigns only the inherited part of the record, so point is filled in separately below.
        // Only the first thing of the reward text is used, and there has to be one.
        static_cast<_NamedRewardData&>(reward) =
            readRewards(world, value.dictionary()->text("reward")).front();
        reward.point = int32_t(value.dictionary()->number("point"));
        rewards.push_back(std::move(reward));
    }
    return rewards;
}

Value pointData(const Player& player)
{
    const Realm& realm = player.realm;
    // The goals themselves belong to no particular event; this test alone keeps them from being
    // sent outside one.
    if (eventNow(realm, kindOf(realm)).event_id < 1) return Dictionary::none();
    return writeList(rewardsOf(realm.world));
}
// Once it is over there is nothing more to reach.
Value pointAfterData(const Player&)
{
    return Dictionary();
}

// The template argument chooses the event, so one body serves both parts: user_event_extra with
// the running or last event, user_event_extra_after with the previous one alone. The function
// given must have exactly this signature.
template <_EventAfterData (*Event)(const Realm&, int8_t)>
Value userData(const Player& player)
{
    const _EventAfterData event = Event(player.realm, kindOf(player.realm));
    if (event.event_id < 1) return Dictionary::none();
    // The points fill two fields of the record, while the points for the box are kept apart and
    // looked up by event id.
    const int32_t points = stateIn<ExtraDeeds>(player, event).points;
    return writeRecord(_UserEventExtra{event.event_id, points, points, boxPoints(player, event.event_id)});
}
// The box asks for it after the event as well.
_EventAfterData lastOfKind(const Realm& realm, int8_t)
{
    // The kind is ignored because lastEvent supplies it; the parameter is there to fit userData.
    return lastEvent(realm);
}

// An area with hours opens anew each day.
int32_t countNow(const Realm& realm, int32_t stage_id, const QuestRecord::Clears& clears)
{
    const Dictionary& stage = realm.world.record("extra_stages", stage_id);
    const Dictionary& area = realm.world.record("extra_areas", stage.number("area_id"));
    // Zero as the starting moment takes in all clears. For an area with a start_time only those
    // since today's midnight count, so yesterday's clears no longer use up the limit.
    return clears.since(area.number("start_time") > 0 ? realm.midnight(realm.today()) : 0);
}

bool hasClearsLeft(const Realm& realm, int32_t stage_id, const QuestRecord::Clears& clears)
{
    // A clear_cnt below 1 means no limit. With a limit of 3, the third clear is still allowed and
    // the fourth is not.
    const int64_t limit = realm.world.record("extra_stages", stage_id).number("clear_cnt");
    return limit < 1 || countNow(realm, stage_id, clears) < limit;
}

Value userStageData(const Player& player)
{
    const _EventAfterData event = eventNow(player.realm, kindOf(player.realm));
    if (event.event_id < 1) return Dictionary::none();
    Dictionary all;
    for (const auto& [id, clears] : stateIn<ExtraDeeds>(player, event).clears) {
        const auto area_id = int32_t(player.realm.world.record("extra_stages", id).number("area_id"));
        const std::string area = toText(int64_t{area_id});
        Dictionary together = all.dictionary(area);
        // Sends the count that the limit is checked against, not the stored one, so an area with
        // hours starts from zero each day here too.
        together.set(toText(int64_t{id}),
                     writeRecord(_UserEventExtraStage{area_id, id, countNow(player.realm, id, clears)}));
        all.set(area, std::move(together));
    }
    return all;
}

// What has been reached goes to the gift box, and is told on the result of the battle.
int32_t reward(Player& player, int32_t before, int32_t now, Reply& result)
{
    std::vector<_EventExtraPointData> reached = rewardsOf(player.realm.world);
    // Keeps the goals above before and up to now: going from 90 to 210 reaches 100 and 200, but
    // not 300. As the next call starts from the present total, no goal is paid twice.
    std::erase_if(reached, [&](const auto& one) { return one.point <= before || one.point > now; });
    int32_t highest = 0;
    for (const _EventExtraPointData& one : reached) {
        highest = std::max(highest, one.point);
        player.addGift(one, fill("累計討伐點數%d達成獎勵", one.point));
        result.withList(rewardFiles(player.realm.world, one));
    }
    // Zero means that nothing was reached, so goals must have positive points. The caller sends
    // this value as target_point.
    if (highest) result.with("event_extra_point_get_data", writeList(reached));
    return highest;
}

}  // namespace

// Names the files for all goals, reached or not, and goes on doing so while the results of the
// last event can be seen.
std::vector<std::string> extraFiles(const Realm& realm)
{
    std::vector<std::string> files;
    if (lastEvent(realm).event_id < 1) return files;
    for (const _EventExtraPointData& one : rewardsOf(realm.world))
        for (std::string& file : rewardFiles(realm.world, one)) files.push_back(std::move(file));
    return files;
}

// The hours of an area are those of the phone.
bool isExtraStageOpen(const Player& player, int32_t stage_id)
{
    const Dictionary& stage = player.realm.world.record("extra_stages", stage_id);
    const auto areas = openAreas(player.realm);
    // Without a running event there are no areas to find, so the clears below are read only while
    // one runs.
    const auto area = std::ranges::find(areas, stage.number("area_id"), &_EventExtraAreaData::area_id);
    if (area == areas.end()) return false;
    return hasClearsLeft(player.realm, stage_id,
                         stateIn<ExtraDeeds>(player, eventNow(player.realm)).clears[stage_id]);
}

Clear clearExtraStage(Player& player, const BattlePromise& promise, Reply& result)
{
    Realm& realm = player.realm;
    const _EventAfterData event = lastEvent(realm);
    // With no event at all nothing is booked, and the clear counts as a repeated one.
    if (event.event_id < 1) return Clear::Again;
    const Dictionary& stage = realm.world.record("extra_stages", promise.stage_id);
    auto& deeds = stateIn<ExtraDeeds>(player, event);
    QuestRecord::Clears& clears = deeds.clears[promise.stage_id];
    // The limit is tested before any points are given, so a refused clear earns nothing.
    if (!hasClearsLeft(realm, promise.stage_id, clears)) return Clear::Refused;
    // The old count is read before it is overwritten. In an area with hours the first clear of a
    // day sets it back to 1, so the function then returns Clear::First again.
    clears = {countNow(realm, promise.stage_id, clears) + 1, realm.now()};

    const Dictionary& record = realm.world.record("extra_points", event.event_id);
    // Guests of the event earn half as much again.
    const bool isMore =
        std::ranges::any_of(membersOf(player, promise.reward.party_id), [&](uint32_t chara_id) {
            return realm.world.record("charas", chara_id).number("tribe_id") == record.number("guest_tribe");
        });
    const auto least = int32_t(stage.number("point_min")), most = int32_t(stage.number("point_max"));
    // Both ends are included: from 50 to 60, chance(11) adds 0 to 10.
    const int32_t points = least + realm.chance(most - least + 1), honey = int32_t(stage.number("honey"));
    // Halves are rounded down, so 55 points bring 27 more, 82 together.
    const int32_t morePoints = isMore ? points / 2 : 0, moreHoney = isMore ? honey / 2 : 0;
    // Has to be taken before the sum changes, as reward compares the two totals.
    const int32_t before = deeds.points;
    deeds.points += points + morePoints;
    // Honey goes to the points for the box and does not count towards the goals.
    boxPoints(player, event.event_id) += honey + moreHoney;
    const int32_t target = reward(player, before, deeds.points, result);
    result.with("event_extra_result",
                writeRecord(_BattleEventExtraResult{.sa_chara_flg = isMore,
                                                    .stage_point = points,
                                                    .chara_point = morePoints,
                                                    .total_point_up = points + morePoints,
                                                    .target_point = target,
                                                    .sa_gacha_chara_flg = isMore,
                                                    .stage_gacha_point = honey,
                                                    .chara_gacha_point = moreHoney,
                                                    .total_gacha_point_up = honey + moreHoney,
                                                    .point_name = record.text("point_name")}));
    // Both parts have just changed, so the phone gets them along with the result.
    for (const char* part : {"user_event_extra", "user_event_extra_stage"}) result.parts.push_back(part);
    return clears.count == 1 ? Clear::First : Clear::Again;
}

int32_t extraPoints(const Player& player)
{
    return stateIn<ExtraDeeds>(player, lastEvent(player.realm)).points;
}

// They fight on every day, some more than others.
int32_t extraPoints(const Realm& realm, const Dictionary& person)
{
    const _EventAfterData event = lastEvent(realm);
    // Taking the earlier of now and the end stops the total from growing once the event is over.
    const int64_t seconds = std::min(realm.now(), event.end_time) - event.start_time;
    // Whole hours times level plus 3, halved: after 10 hours at level 4 it is 10 * 7 / 2 = 35.
    return event.event_id < 1 ? 0 : int32_t(seconds / 3600 * (person.number("lv") + 3) / 2);
}

extern const Feature extra_event{
    .parts = {{"event_extra_area_data", areaData},
              {"event_extra_stage_data", stageData},
              {"event_extra_point_data", pointData},
              {"event_extra_point_after_data", pointAfterData},
              {"user_event_extra", userData<lastOfKind>},
              {"user_event_extra_after", userData<eventBefore>},
              {"user_event_extra_stage", userStageData}},
    .tables = {{"event_extra_data", "extra_points", "event_id"}},
};

}  // namespace server
