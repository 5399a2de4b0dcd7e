/*
 * Begins battles, takes their price, and takes up again those that were interrupted.
 * battle_download builds a battle, checks whether it may be fought and stores a BattlePromise;
 * battle_update takes the action points and marks the promise as begun; battle_download_return
 * puts the battle together from the phone's save and the promise. The player has one such promise,
 * so a new download replaces the last, even if that battle was still going on.
 */
#include "server/Battles.h"

#include "server/ExtraEvent.h"
#include "server/Handlers.h"
#include "server/Quests.h"
#include "server/Raid.h"
#include "server/Season.h"
#include "server/Stories.h"
#include "server/Tower.h"

// Battles as they begin, and those that were interrupted. Their results are settled elsewhere.
namespace server {

namespace {

// An event may end while the player chooses who fights.
bool isOver(const Realm& realm, int8_t kind)
{
    const _Define& d = realm.define();
    // Pairs each kind of quest with its kind of event. An event_id below 1 means that no such
    // event stands now; quests of other kinds are never over in this sense.
    for (const auto& [quest, event] : {std::pair(d.DEF_QUEST_KIND_EVENT_EXTRA, d.DEF_EVENT_KIND_EXTRA),
                                       {d.DEF_QUEST_KIND_EVENT_RAID, d.DEF_EVENT_KIND_RAID},
                                       {d.DEF_QUEST_KIND_EVENT_TOWER, d.DEF_EVENT_KIND_TOWER}})
        if (kind == quest) return eventNow(realm, int8_t(event)).event_id < 1;
    return false;
}

// The game says it as well, by what it had heard last.
bool isOpen(const Player& player, int8_t kind, int32_t stage_id)
{
    const _Define& d = player.realm.define();
    if (kind == d.DEF_QUEST_KIND_EVENT_QUEST) return hasClearsLeft(player, stage_id);
    if (kind == d.DEF_QUEST_KIND_EVENT_EXTRA) return isExtraStageOpen(player, stage_id);
    if (kind == d.DEF_QUEST_KIND_EVENT_TOWER) return isTowerBlockOpen(player, uint32_t(stage_id));
    // Normal and raid stages pass here without a question. For raids, battle_download asks
    // isRaidOpen itself.
    return kind != d.DEF_QUEST_KIND_CHARA_STORY || isStoryStageOpen(player, stage_id);
}

Reply battle_download(Player& player, const Dictionary& request)
{
    const World& world = player.realm.world;
    const auto kind = int8_t(request.number("event_flg")), time_id = int8_t(request.number("time_id"));
    const bool isRaid = kind == player.realm.define().DEF_QUEST_KIND_EVENT_RAID;
    const auto stage_id = uint32_t(request.number("stage_id"));
    BattleData battle = makeBattle(player, kind, stage_id, int32_t(request.number("party_id")),
                                   uint32_t(request.number("friend_id")));
    // Asked before the general checks, so that an event which has ended is answered with its own
    // code and not as a wrong parameter.
    if (isOver(player.realm, kind)) return refusal(&_Define::DEF_RETURN_CODE_COLLABO_END);
    if (isRaid && !isRaidOpen(player)) return refusal(&_Define::DEF_RETURN_CODE_EVENT_RAID_NONE);
    // A stage without a battle is a gap in the tables, not a mistake of the player, so the reply
    // names the file.
    if (findStage(player, kind, stage_id).exists() && !world.record("battles", stage_id).exists())
        return {.code = &_Define::DEF_RETURN_CODE_PARAM_ERROR, .fault = "the stage is not in battles.txt"};
    if (battle.members.empty() || !isOpen(player, kind, int32_t(battle.stage.stage_id)))
        return refusal(&_Define::DEF_RETURN_CODE_PARAM_ERROR);
    if (isRaid && !prepareRaid(player, time_id, battle))
        return refusal(&_Define::DEF_RETURN_CODE_PARAM_ERROR);
    // Here the points are only compared. They are taken in battle_update, once the files have
    // arrived.
    if (player.status.act < battle.stage.act) return refusal(&_Define::DEF_RETURN_CODE_ACT_ERROR);

    auto& promise = player.state<BattlePromise>();
    // The whole promise is replaced. hasBegun and revivals are not named and fall back to their
    // defaults, so nothing of the former battle lives on in them.
    promise = {.stage_id = battle.stage.stage_id,
               .kind = kind,
               .time_id = time_id,
               .act = battle.stage.act,
               .isSettled = false,
               .version = world.version(),
               .start = player.realm.now(),
               .time = battle.time.max,
               .reward = battle.reward,
               .rush_cycle = battle.rush.rush_chara_cycle};
    Reply reply = success({"user_item", "help_user", "weapon_img_id"}).with("file_version", world.version());
    for (const auto& [key, value] : writeBattle(world, battle)) reply.with(key, value);
    return reply.withList(battleFiles(world, battle));
}

// The player has all files, and pays.
Reply battle_update(Player& player, const Dictionary&)
{
    auto& promise = player.state<BattlePromise>();
    _UserStatus& status = player.status;
    const _Define& d = player.realm.define();
    const bool isRaid = promise.kind == d.DEF_QUEST_KIND_EVENT_RAID;
    if (promise.isSettled) return refusal(&_Define::DEF_RETURN_CODE_DATA_NONE);
    // A repeated call skips the payment but gets the same kind of answer, so the phone may ask
    // again after a lost reply.
    if (!promise.hasBegun) {
        // Compared once more, as the points may have changed since the download.
        if (status.act < promise.act) return refusal(&_Define::DEF_RETURN_CODE_ACT_ERROR);
        status.act = int16_t(status.act - promise.act);
        if (promise.kind == d.DEF_QUEST_KIND_CHARA_STORY) payStoryStage(player, int32_t(promise.stage_id));
        if (isRaid) payRaidTime(player, promise.time_id);
        promise.hasBegun = true;
    }
    // Points may stand above their maximum; then nothing is missing. With 38 of 50 points, 12
    // recovery times are added to rcvr_time, which gives the moment when all are back.
    const int64_t missing = std::max(0, status.act_max - status.act);
    Reply reply = success({"user_status"});
    if (isRaid) reply.parts.push_back("user_event_raid");
    return reply.with("local_time", status.rcvr_time + missing * d.DEF_USER_ACT_RECOVERY_TIME);
}

// What the phone has kept sealed for this server, all parts together.
Dictionary openSave(const Realm& realm, const Dictionary& save)
{
    Dictionary all;
    for (const auto& [name, sealed] : save) {
        // A part that is not a dictionary counts as empty. If two parts have the same key, the
        // later one wins.
        const Dictionary part =
            sealed.dictionary() ? realm.envelope->open(toJson(*sealed.dictionary())) : Dictionary();
        for (const auto& [key, value] : part) all.set(key, value);
    }
    return all;
}

Reply battle_download_return(Player& player, const Dictionary& request)
{
    const World& world = player.realm.world;
    const auto& promise = player.state<BattlePromise>();
    Dictionary save = openSave(player.realm, request.dictionary("save_data"));
    auto battle = readRecord<BattleData>(save);
    // The phone may have lost it.
    battle.time.max = std::max(battle.time.max, promise.time);
    // The save must be complete and belong to the promised stage, and that battle must be paid for
    // but not yet settled.
    if (promise.isSettled || !promise.hasBegun || battle.stage.stage_id != promise.stage_id ||
        !battle.complete())
        return refusal(&_Define::DEF_RETURN_CODE_DATA_NONE);
    // Nobody changes what was promised.
    battle.reward = promise.reward;
    battle.helper = readRecord<_FriendData>(save.dictionary("friend_data"));
    battle.stories = newStoriesOf(player, promise.stage_id);

    Reply reply = success();
    for (const auto& [key, value] : writeBattle(world, battle)) reply.with(key, value);
    // These go back just as the save has them, and those it lacks are left out.
    for (const char* key :
         {"item_data", "battle_value_data", "rush_cnt", "rush_wait_cnt", "chara_status_data", "revival_cnt"})
        if (const Value* value = save.find(key)) reply.with(key, *value);
    reply.with("wave", save.number("wave_data"));
    // The party has not stood up for the last one yet.
    if (promise.revivals > save.number("revival_cnt")) reply.with("revival_flg", player.own_id);
    // The phone may have lost pictures since the battle began.
    return reply.withList(battleFiles(world, battle));
}

// Only the last battle goes on, and only in the world in which it began.
Reply battle_return_delete_check(Player& player, const Dictionary&)
{
    const auto& promise = player.state<BattlePromise>();
    // A battle that was downloaded but never paid for has not begun, so the phone is told to
    // delete its data as well.
    const bool goesOn =
        promise.hasBegun && !promise.isSettled && promise.version == player.realm.world.version();
    return success().with("return_data_delete", goesOn ? 0 : 1);
}

}  // namespace

// battle/update.php declares no fields, because battle_update works from the promise alone.
extern const Feature battles{
    .handlers = {{"battle/download.php",
                  battle_download,
                  {flag("last_login_update_flg"), text("file_version"), number("stage_id"),
                   number("event_flg"), number("friend_id"), number("party_id"), number("time_id")}},
                 {"battle/update.php", battle_update},
                 {"battle/download_return.php", battle_download_return, {anything("save_data")}},
                 {"battle/return_delete_check.php", battle_return_delete_check, {text("new_user_agent")}}},
};

}  // namespace server
