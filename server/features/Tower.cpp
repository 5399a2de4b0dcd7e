/*
 * Shows a player the present tower and the one before it, and lets them enter, pay to open floors
 * and see the rankings. What is shown or allowed depends on towerNow and towerBefore, whose
 * event_id is below 1 when there is no such tower. Entry comes first: until hasEntered holds, the
 * climb is not written and no block can be released. event_tower_update_release takes the payment
 * and records the release only after its checks have passed.
 */
#include "server/Tower.h"

#include <algorithm>

#include "server/Boxes.h"
#include "server/Catalogue.h"
#include "server/People.h"
#include "server/Stories.h"

// The tower: how players enter it, open its floors, and hear who has come highest.
namespace server {

namespace {

// Over answers a request for a tower that is not there, Refused one that does not fit the tower
// that is.
constexpr ReplyCode Refused = &_Define::DEF_RETURN_CODE_PARAM_ERROR,
                    Over = &_Define::DEF_RETURN_CODE_COLLABO_END;

using When = _EventAfterData (*)(const Realm&);

// The tower is chosen by a function given as template argument, so each instance is a plain
// function that can stand in the table of parts, once for now and once for before.
template <When Tower>
Value areaData(const Player& player)
{
    const int32_t event_id = Tower(player.realm).event_id;
    if (event_id < 1) return Dictionary::none();
    // Copied, since the event's id is added to it.
    Dictionary area = player.realm.world.record("towers", event_id);
    area.set("event_id", event_id);
    return area;
}

template <When Tower>
Value userData(const Player& player)
{
    const _EventAfterData tower = Tower(player.realm);
    return hasEntered(player, tower) ? writeRecord(describeClimb(player, tower)) : Dictionary::none();
}

Value stageData(const Player& player)
{
    const _EventAfterData tower = towerNow(player.realm);
    if (tower.event_id < 1) return Dictionary::none();
    Dictionary all;
    // The blocks are described for this player, so the part has to be sent again after a release.
    for (const EventTowerStage& block : towerBlocksOf(player, tower))
        all.set(toText(int64_t{block.stage_id}), writeRecord(block));
    return all;
}

Value userStageData(const Player& player)
{
    if (!hasEntered(player, towerNow(player.realm))) return Dictionary::none();
    Dictionary all;
    for (const auto& [id, clears] : player.state<TowerClimb>().clears)
        all.set(toText(int64_t{id}), writeRecord(UserEventTowerStage{id, clears}));
    return all;
}

Reply event_tower_update_first(Player& player, const Dictionary&)
{
    const Realm& realm = player.realm;
    const _EventAfterData tower = towerNow(realm);
    if (tower.event_id < 1) return refusal(Over);
    // Entry has to come before user_event_tower_data is written, as userData gives nothing for a
    // player who has not entered.
    enterTower(player);
    Reply reply = success({"user_event_tower_data"});
    tellEventStory(realm.world, tower.event_id, "entry", reply);
    return reply;
}

// Premium currency stands for every kind that is not known.
bool pay(Player& player, int32_t event_id, int8_t kind, int32_t amount)
{
    // Kind 0, which the release handler passes when use_lomix is set, has no case of its own and
    // ends in the default.
    switch (kind) {
        case 1:
            return player.spend(&_UserStatus::money, amount);
        case 2:
            return player.spend(&_UserStatus::sp, amount);
        case 3: {
            // This refers to the player's own count, so the subtraction below is the payment
            // itself. Holding exactly the price is enough: 30 stones pay for 30 and leave 0.
            int32_t& stones = boxPoints(player, event_id);
            if (stones < amount) return false;
            stones -= amount;
            return true;
        }
        default:
            return player.spend(&_UserStatus::lomix, amount);
    }
}

Reply event_tower_update_release(Player& player, const Dictionary& request)
{
    const _EventAfterData tower = towerNow(player.realm);
    if (tower.event_id < 1) return refusal(Over);
    // Kept in a variable because block points into it until the end of the method.
    const std::vector<EventTowerStage> blocks = towerBlocksOf(player, tower);
    const auto block =
        std::ranges::find(blocks, uint32_t(request.number("stage_id")), &EventTowerStage::stage_id);
    // The search may find nothing, so the comparison with end has to stand before anything is read
    // from block. A block that is already open is refused too, which keeps the player from paying
    // twice.
    if (!hasEntered(player, tower) || block == blocks.end() || !block->lock_flg ||
        request.number("event_id") != tower.event_id || request.number("area_id") != block->area_id)
        return refusal(Refused);
    const bool usesLomix = request.number("use_lomix");
    const int32_t amount = usesLomix ? block->release_lomix : block->release_item_detail;
    // An amount below 1 means that the block cannot be opened in the way asked for; letting it
    // through would open the block for nothing.
    if (amount < 1) return refusal(Refused);
    // Paying comes before the release is recorded, so a player who cannot pay leaves the tower
    // unchanged.
    if (!pay(player, tower.event_id, usesLomix ? 0 : block->release_item_kind, amount))
        return refusal(&_Define::DEF_RETURN_CODE_MONEY_ERROR);
    player.state<TowerClimb>().released.push_back(block->stage_id);
    return success(
        {"user_status", "user_event_tower_data", "user_event_tower_stage_data", "event_tower_stage_data"});
}

EventTowerRanking describePlace(const TowerPlace& place, const _FriendData& person)
{
    const _CharaData& chara = person.leader.chara;
    return {.own_id = place.own_id,
            .name = person.name,
            .lv = int16_t(person.lv),
            .rank = place.place,
            .point = place.points,
            .chara_id = int32_t(chara.chara_id),
            .chara_lv = uint8_t(chara.lv),
            .attr_id = uint8_t(chara.attr_id),
            .tribe_id = uint8_t(chara.tribe_id),
            .rare_id = uint8_t(chara.rare_id)};
}

// The best of each ranking that the tower has, and the pictures of whom they show.
Dictionary rankings(Realm& realm, const _EventAfterData& tower, Reply& reply)
{
    constexpr size_t Listed = 100;
    const int64_t kept = realm.world.record("towers", tower.event_id).number("ranking_flg");
    Dictionary all;
    for (const auto ranking : {TowerRanking::ByFloor, TowerRanking::ByStones}) {
        // ranking_flg is a set of bits, one for each ranking, and the same value is the ranking's
        // key in the answer. A tower with no bit set gets an empty dictionary.
        if (!(kept & int64_t(ranking))) continue;
        std::vector<EventTowerRanking> rows;
        for (const TowerPlace& place : rankTower(realm, tower, ranking)) {
            // Counts the rows written, not the places looked at. If one of the first hundred has
            // no person to be found, the next place moves up into the list but keeps its own rank,
            // so the ranks shown may have a gap.
            if (rows.size() == Listed) break;
            if (const auto person = findPerson(realm, place.own_id)) {
                rows.push_back(describePlace(place, *person));
                reply.withList(charaFiles(realm.world, person->leader.chara.chara_id));
            }
        }
        all.set(toText(int64_t(ranking)), writeList(rows));
    }
    return all;
}

Reply event_tower_download_ranking(Player& player, const Dictionary& request)
{
    const _EventAfterData now = towerNow(player.realm), before = towerBefore(player.realm);
    const int64_t asked = request.number("event_id");
    // An absent tower has an id below 1 as well, so without the first test a request for 0 could
    // match it.
    if (asked < 1 || (asked != now.event_id && asked != before.event_id)) return refusal(Over);
    Reply reply = success({"user_event_tower_data", "after_user_event_tower_data"});
    // The id asked for only sets this flag; the rankings of both towers are sent whenever they
    // exist.
    reply.with("after_flg", asked == now.event_id ? 0 : 1);
    if (now.event_id > 0) reply.with("ranking_data", rankings(player.realm, now, reply));
    if (before.event_id > 0) reply.with("after_ranking_data", rankings(player.realm, before, reply));
    return reply;
}

}  // namespace

// The parts come in pairs for the present tower and the one before, except the stage parts, which
// exist for the present one only.
extern const Feature tower{
    .handlers = {{"event/tower/update_first.php", event_tower_update_first},
                 {"event/tower/update_release.php",
                  event_tower_update_release,
                  {number("event_id"), number("area_id"), number("stage_id"), flag("use_lomix")}},
                 {"event/tower/download_ranking.php", event_tower_download_ranking, {number("event_id")}}},
    .parts = {{"event_tower_area_data", areaData<towerNow>},
              {"after_event_tower_area_data", areaData<towerBefore>},
              {"event_tower_stage_data", stageData},
              {"user_event_tower_stage_data", userStageData},
              {"user_event_tower_data", userData<towerNow>},
              {"after_user_event_tower_data", userData<towerBefore>}},
};

}  // namespace server
