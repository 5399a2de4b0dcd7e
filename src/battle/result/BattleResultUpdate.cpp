/*
 * Reports a finished battle to the server and opens the result scene with the answer.
 * sendBattleResult first writes the save and the counters to the phone, then sends the same
 * counters with the list from parts(). Reading the reply drops the save and fills a shared
 * outcome, from which the following step builds the scene. If no answer is read, the save stays,
 * except when the server says that the result was already processed.
 */
#include "battle/result/BattleResultUpdate.h"

#include "battle/result/BattleResultScene.h"
#include "core/NotificationLib.h"
#include "records/battle/BattleReturnLib.h"
#include "records/event/EventLib.h"
#include "ui/requests/Ask.h"
#include "ui/requests/KeptPart.h"
#include "ui/WaitSceneChange.h"

namespace {

// A plain name, kept(), optional() and kept() with ResultIgnored are four different sorts of
// entry, so a new key has to go into the loop of its sort.
std::vector<Part> parts()
{
    std::vector<Part> all = {"user_status",       "user_chara",         "user_weapon",   "user_material",
                             "user_material_num", "user_create_weapon", "user_area_drop"};
    for (const char* key :
         {"country_data", "area_data", "stage_data", "user_present", "user_explore", "user_mission",
          "user_event_quest", "clear_bonus_data", "clear_bonus_item", "user_event_extra",
          "user_event_extra_stage", "user_event_raid", "event_raid_area_data", "event_raid_stage_data"})
        all.push_back(kept(key));
    // Without them nobody helps any more.
    for (const char* key : {"event_raid_assist_list_data", "user_event_raid_assist"})
        all.push_back(optional(key));
    for (const char* key : {"user_event_raid_incentive", "user_event_tower_data",
                            "user_event_tower_stage_data", "event_tower_stage_data"})
        all.push_back(kept(key));
    for (const char* key : {"event_extra_stage_data", "event_extra_point_data", "event_extra_point_get_data",
                            "event_data", "battle_result_stage_data"})
        all.push_back(kept(key, Part::ResultIgnored));
    return all;
}

Dictionary counters(const BattleField& field)
{
    // Nearly all is copied from the field; down_cnt is counted at the time of the call. Members
    // with 120, 0, 45 and 0 hp give 2.
    const _BattleRushDetail& rush = field.data.rush;
    const _BattleValueData& values = field.progress.values;
    return {{"rush_gauge", field.progress.rushGauge},
            {"rush_chara_cycle", writeList(rush.rush_chara_cycle)},
            {"rush_tap_each", writeList(rush.rush_tap_cnt_each)},
            {"rush_reward_each", writeList(rush.rush_reward_each)},
            {"use_cnt", rush.rush_use_cnt},
            {"tap_cnt", rush.rush_tap_cnt},
            {"max_tap_cnt", rush.rush_max_tap_cnt},
            {"fate_cnt", rush.rush_fate_cnt},
            {"bear_cnt", rush.rush_bear_cnt},
            {"down_cnt",
             std::ranges::count_if(field.data.members, [](const auto& member) { return member.hp <= 0; })},
            {"time_cnt", values.time_cnt},
            {"range_dmg_cnt", values.range_dmg_cnt},
            {"continue_cnt", values.continue_cnt}};
}

}  // namespace

// The field is needed only during this call, because the later steps work on copies held in their
// captures.
void sendBattleResult(Layer& battle, const BattleField& field)
{
    // Shared, because the step that reads the reply fills it and a later one uses it, both after
    // this function has returned.
    const auto outcome = std::make_shared<BattleOutcome>();
    // Whatever happens from now on, the phone knows of the battle until the server has answered.
    BattleReturnLib::flushBattleSave();
    BattleReturnLib::writeBattleResult(counters(field));
    // The captures are built before the request goes out, so `before` still holds the old status.
    // The scene reads the new one itself when it is made.
    ask(battle,
        {.request = {.path = "battle/result.php",
                     .keys = counters(field),
                     .parts = parts(),
                     .read =
                         [outcome](const Dictionary& reply) {
                             // From here on the server has settled the battle, so the phone must
                             // no longer bring it back.
                             BattleReturnLib::dropBattleSave();
                             *outcome = readRecord<BattleOutcome>(reply);
                             EventLib::writeStory(outcome->adv_data);
                             if (outcome->levelUp.lv_up > 0) NotificationLib::cancelLocalAct();
                             return true;
                         },
                     .flags = RequiredCheckLib::requiredMainteOnlyCheck(),
                     .version = UserLib::stageVersion("result", static_cast<int>(field.data.stage.stage_id))},
         .next =
             [data = field.data, before = UserLib::readStatusData(), outcome](Layer& asking,
                                                                              const Dictionary&) {
                 WaitSceneChange::change(asking,
                                         Scene::with(make<BattleResultScene>(data, before, *outcome)));
             },
         .messages = {{&_Define::DEF_RETURN_CODE_BATTLE_RESULT_PROCESSED,
                       "發生通訊錯誤。\n將會返回標題畫面。", "※任務報酬已取得。\n請於再次登入後確認。",
                       [](Layer& asking, const Dictionary&) {
                           // The reward was already given for this battle, so the save goes here
                           // too, and the player returns to the title without a result scene.
                           BattleReturnLib::dropBattleSave();
                           WaitSceneChange::change(asking, routes().title());
                       },
                       "Popup/Button/Next.png"}},
         .giveUp = Next::toTitle()});
}
