/*
 * Runs the tower event: which blocks a player may climb, what a win brings and how climbers rank.
 * enterTower ties the player's TowerClimb to the present run, and clearTowerBlock counts wins,
 * floor and stones in it. rankTower sorts these climbs together with the people of the world,
 * whose points follow from level, id and time. rewardClimb pays by that ranking after the end, and
 * has to come before the next run is entered, since stateIn then empties the climb.
 */
#include "server/Tower.h"

#include <algorithm>

#include "core/Str.h"
#include "engine/data/Fill.h"
#include "server/Boxes.h"
#include "server/Catalogue.h"

namespace server {

namespace {

constexpr int64_t Hour = 3600, Day = 24 * Hour;

const Dictionary& blockOf(const Player& player, uint32_t stage_id)
{
    return player.realm.world.record("tower_stages", stage_id);
}

bool isLocked(const TowerClimb& climb, uint32_t stage_id, const Dictionary& block)
{
    return block.number("lock_flg") && !std::ranges::count(climb.released, stage_id);
}

bool isReached(const TowerClimb& climb, const Dictionary& block)
{
    const auto needed = uint32_t(block.number("needs"));
    // needs names a stage that must have been won at least once; 0 asks for nothing.
    return !needed || climb.clears.contains(needed);
}

bool hasClearsLeft(const TowerClimb& climb, uint32_t stage_id, const Dictionary& block)
{
    const auto clears = climb.clears.find(stage_id);
    return block.number("clear_cnt") < 1 || clears == climb.clears.end() ||
           clears->second < block.number("clear_cnt");
}

// The people of the world climb once a day, at an hour of their own, as high as their level lets them.
int32_t pointsOf(const Dictionary& person, uint32_t own_id, int64_t seconds, TowerRanking ranking)
{
    const int64_t lv = person.number("lv"), before = own_id * 7 % 24 * Hour;
    // Person 5 first climbs at hour 11 (35 % 24), so 40 hours hold 2 climbs. At level 20 that is
    // floor 14, the lesser of 26 and 2 * 7, and 14 * 14 + 2 * 25 = 246 stones.
    const int64_t days = seconds < before ? 0 : 1 + (seconds - before) / Day;
    const int64_t floor = std::min(lv + 6, days * (3 + lv / 5));
    return int32_t(ranking == TowerRanking::ByFloor ? floor : floor * 14 + days * (lv + own_id % 41));
}

int32_t pointsOf(const TowerClimb& climb, TowerRanking ranking)
{
    return ranking == TowerRanking::ByFloor ? climb.floor : climb.stones;
}

// Whether one of those who live in the tower has fought.
bool hasGuest(const Player& player, const Dictionary& tower, int32_t party_id)
{
    const std::vector<int32_t> guests = Str::splitNumbers(tower.text("guests"), ",");
    return std::ranges::any_of(membersOf(player, party_id), [&](uint32_t chara_id) {
        return std::ranges::count(guests, int32_t(chara_id));
    });
}

const char* nameOf(TowerRanking ranking)
{
    return ranking == TowerRanking::ByFloor ? "到達樓層" : "累計寶石";
}

}  // namespace

_EventAfterData towerNow(const Realm& realm)
{
    return eventNow(realm, int8_t(realm.define().DEF_EVENT_KIND_TOWER));
}

_EventAfterData towerBefore(const Realm& realm)
{
    return eventBefore(realm, int8_t(realm.define().DEF_EVENT_KIND_TOWER));
}

bool hasEntered(const Player& player, const _EventAfterData& tower)
{
    return tower.event_id > 0 && player.state<TowerClimb>().run == tower.start_time;
}

void enterTower(Player& player)
{
    const _EventAfterData tower = towerNow(player.realm);
    // The end is kept with the climb because rewardClimb needs it when the event is no longer the
    // present one.
    if (tower.event_id > 0) stateIn<TowerClimb>(player, tower).end = tower.end_time;
}

std::vector<EventTowerStage> towerBlocksOf(const Player& player, const _EventAfterData& tower)
{
    std::vector<EventTowerStage> blocks;
    // From a const player this is a copy, and an empty climb for whoever has not entered this run.
    const auto climb = stateIn<TowerClimb>(player, tower);
    for (const auto& [id, value] : player.realm.world.table("tower_stages")) {
        const Dictionary& record = *value.dictionary();
        // Blocks not yet reached are left out altogether, while locked ones are listed with their
        // flag.
        if (record.number("event_id") != tower.event_id || !isReached(climb, record)) continue;
        auto block = readRecord<EventTowerStage>(record);
        block.stage_id = uint32_t(toNumber(id));
        block.lock_flg = isLocked(climb, block.stage_id, record);
        blocks.push_back(std::move(block));
    }
    return blocks;
}

bool isTowerBlockOpen(const Player& player, uint32_t stage_id)
{
    const _EventAfterData tower = towerNow(player.realm);
    const auto& climb = player.state<TowerClimb>();
    const Dictionary& block = blockOf(player, stage_id);
    return hasEntered(player, tower) && block.number("event_id") == tower.event_id &&
           isReached(climb, block) && !isLocked(climb, stage_id, block) &&
           hasClearsLeft(climb, stage_id, block);
}

Clear clearTowerBlock(Player& player, const BattlePromise& promise, Reply& result)
{
    const Dictionary& block = blockOf(player, promise.stage_id);
    auto& climb = player.state<TowerClimb>();
    if (!hasClearsLeft(climb, promise.stage_id, block)) return Clear::Refused;
    const int32_t clears = ++climb.clears[promise.stage_id];
    const auto flags = int8_t(block.number("floor_flg"));
    // An infinite block adds a floor with each win. One flagged as under leaves the floor alone,
    // and the others lift it to their floor_max but never lower it.
    if (EventTowerLib::checkFloorFlgInfinite(flags))
        ++climb.floor;
    else if (!EventTowerLib::checkFloorFlgUnder(flags))
        climb.floor = std::max(climb.floor, int32_t(block.number("floor_max")));

    const auto event_id = int32_t(block.number("event_id"));
    const Dictionary& tower = player.realm.world.record("towers", event_id);
    const bool isMore = hasGuest(player, tower, promise.reward.party_id);
    // The half is rounded down: 15 stones bring 7 more with a guest, and 22 go to both sums.
    // climb.stones decides the ranking, while boxPoints is the balance shown as gacha_point.
    const auto stones = int32_t(block.number("stones")), more = isMore ? stones / 2 : 0;
    climb.stones += stones + more;
    boxPoints(player, event_id) += stones + more;
    result.with("event_extra_result", Dictionary{{"sa_gacha_chara_flg", isMore},
                                                 {"stage_gacha_point", stones},
                                                 {"chara_gacha_point", more},
                                                 {"total_gacha_point_up", stones + more},
                                                 {"point_name", tower.text("point_name")}});
    // A win that comes in after the tower has closed still counts, but these parts are then left
    // out of the reply.
    if (hasEntered(player, towerNow(player.realm)))
        for (const char* part :
             {"user_event_tower_data", "user_event_tower_stage_data", "event_tower_stage_data"})
            result.parts.push_back(part);
    return clears == 1 ? Clear::First : Clear::Again;
}

std::vector<TowerPlace> rankTower(Realm& realm, const _EventAfterData& tower, TowerRanking ranking)
{
    std::vector<TowerPlace> places;
    const auto add = [&](uint32_t own_id, int32_t points) {
        if (points > 0) places.push_back({0, own_id, points});
    };
    // Capped at the end, so that the people of the world climb no further once the tower is over.
    const int64_t seconds = std::min(realm.now(), tower.end_time) - tower.start_time;
    for (const auto& [id, person] : realm.world.table("people")) {
        const auto own_id = uint32_t(toNumber(id));
        add(own_id, pointsOf(*person.dictionary(), own_id, seconds, ranking));
    }
    // The pointer to const picks the stateIn that copies; the other one would reset the climb of
    // everyone who has not entered this run.
    for (const auto& [id, phone] : realm.accounts.phones)
        if (const Player* player = realm.players.find(uint32_t(toNumber(id))))
            add(player->own_id, pointsOf(stateIn<TowerClimb>(*player, tower), ranking));
    std::ranges::stable_sort(places, std::greater(), &TowerPlace::points);
    for (size_t i = 0; i < places.size(); ++i) {
        // Points of 90, 70, 70 and 50 get the places 1, 2, 2 and 4.
        const bool isEqual = i > 0 && places[i].points == places[i - 1].points;
        places[i].place = isEqual ? places[i - 1].place : int32_t(i) + 1;
    }
    return places;
}

UserEventTower describeClimb(const Player& player, const _EventAfterData& tower)
{
    const auto climb = stateIn<TowerClimb>(player, tower);
    UserEventTower standing{.gacha_point = boxPoints(player, tower.event_id),
                            .total_gacha_point = climb.stones,
                            .floor = climb.floor};
    // The ranking runs from most to fewest points, so toNext is overwritten until the last one
    // ahead: 50 points against 90 and 70 leave 20. The leader keeps the default there, and a
    // player without points is not listed and keeps the default place.
    const auto stand = [&](TowerRanking ranking, auto place, auto toNext) {
        const int32_t points = pointsOf(climb, ranking);
        for (const TowerPlace& other : rankTower(player.realm, tower, ranking)) {
            // The last one before the player is the next to be reached.
            if (other.points > points) standing.*toNext = other.points - points;
            if (other.own_id == player.own_id) standing.*place = other.place;
        }
    };
    stand(TowerRanking::ByFloor, &UserEventTower::floor_rank, &UserEventTower::floor_to_next);
    stand(TowerRanking::ByStones, &UserEventTower::gacha_point_rank, &UserEventTower::gacha_point_to_next);
    return standing;
}

void rewardClimb(Player& player)
{
    auto& climb = player.state<TowerClimb>();
    // run is 0 for whoever has entered no tower. The mark set below makes further calls give
    // nothing until a new run replaces the climb.
    if (!climb.run || climb.isRewarded || player.realm.now() < climb.end) return;
    climb.isRewarded = true;
    // rankTower reads only the start and the end of an event, so these two are enough to rank a
    // run that is over.
    _EventAfterData tower;
    tower.start_time = climb.run;
    tower.end_time = climb.end;
    for (const auto ranking : {TowerRanking::ByFloor, TowerRanking::ByStones}) {
        const auto places = rankTower(player.realm, tower, ranking);
        const auto own = std::ranges::find(places, player.own_id, &TowerPlace::own_id);
        if (own == places.end()) continue;
        const World& world = player.realm.world;
        for (const auto& [id, value] : world.table("tower_rewards")) {
            const Dictionary& line = *value.dictionary();
            // The lines of a kind must stand with last ascending, as the first that reaches far
            // enough is paid and ends the search: with 1, 3 and 10, place 2 takes the second.
            if (line.number("kind") != int64_t(ranking) || own->place > line.number("last")) continue;
            for (const _NamedRewardData& reward : readRewards(world, line.text("rewards")))
                player.addGift(reward, fill("高塔排行獎勵：%s第%d名", nameOf(ranking), own->place));
            break;
        }
    }
}

std::string describeTowerRewards(const World& world)
{
    std::string text;
    for (const auto ranking : {TowerRanking::ByFloor, TowerRanking::ByStones}) {
        text += fill("<h2>%s</h2>\n<ol>\n", nameOf(ranking));
        int64_t before = 0;
        for (const auto& [id, value] : world.table("tower_rewards")) {
            const Dictionary& line = *value.dictionary();
            if (line.number("kind") != int64_t(ranking)) continue;
            const int64_t last = line.number("last");
            // A line begins one place after the previous one ended, so lasts of 1 and 3 read as
            // place 1 and places 2 to 3. This rests on the same ascending order as the payment.
            text +=
                "<li>" + (last == before + 1 ? fill("第%d名", last) : fill("第%d～%d名", before + 1, last));
            for (const _NamedRewardData& reward : readRewards(world, line.text("rewards")))
                text += "　" + nameAndNumber(reward);
            text += "</li>\n";
            before = last;
        }
        text += "</ol>\n";
    }
    return text;
}

}  // namespace server
