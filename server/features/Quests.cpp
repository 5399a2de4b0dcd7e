/*
 * Builds the parts that show a player's quests, stages, event areas and records, and answers with
 * the ranking of a stage. Areas and stages pass through one template that stops at what the player
 * has reached and sorts the rest into groups. Results, drops and event clears come from the
 * player's QuestRecord. The ranking joins real players with the people of the world, whose results
 * are calculated on request and not stored.
 */
#include "server/Quests.h"

#include "server/Catalogue.h"
#include "server/Handlers.h"
#include "server/People.h"

// Where there is something to do: quests, expeditions and stories.
namespace server {

namespace {

// The records of a table up to an id, in groups. What lies in the game's files can be entered and looks
// cleared, so nobody gets more than they have reached.
template <class Record>
Dictionary reached(const World& world, const char* table, const char* id, const char* group, int32_t last)
{
    Dictionary all;
    for (const auto& [key, value] : world.table(table)) {
        // Ids must rise in the order of play, since everything up to the last one counts as
        // reached.
        if (toNumber(key) > last) continue;
        // Passing through Record and back leaves only the fields of that type in the reply.
        Dictionary record = writeRecord(readRecord<Record>(*value.dictionary()));
        record.set(id, key);
        // The group so far is copied, extended and put back. Areas 1 and 2 of country 1 thus end
        // up together as "1": {"1": ..., "2": ...}.
        Dictionary together = all.dictionary(record.text(group));
        together.set(key, record);
        all.set(record.text(group), std::move(together));
    }
    return all;
}

Value areaData(const Player& player)
{
    return reached<_QuestAreaData>(player.realm.world, "areas", "area_id", "country_id",
                                   player.status.area_id);
}

Value stageData(const Player& player)
{
    return reached<_QuestStageData>(player.realm.world, "stages", "stage_id", "area_id",
                                    player.status.stage_id);
}

Value userAreaDrop(const Player& player)
{
    return writeMap(player.state<QuestRecord>().drops);
}

Value battleResultStageData(const Player& player)
{
    // Only stages with a best result are listed; one without is simply absent.
    Dictionary results;
    for (const auto& [id, best] : player.state<QuestRecord>().best)
        results.set(toText(int64_t(id)), writeRecord(describeBest(id, best)));
    return results;
}

Value eventAreaData(const Player& player)
{
    Dictionary areas;
    for (const auto& [id, area] : player.realm.world.table("event_areas"))
        areas.set(id, writeRecord(describeEventArea(player, int32_t(toNumber(id)))));
    // All event areas stand under the single key "1".
    return Dictionary{{"1", std::move(areas)}};
}

Value userEventQuest(const Player& player)
{
    Dictionary all;
    for (const auto& [id, clears] : player.state<QuestRecord>().clears) {
        // The record knows only the stage, so its area is looked up in the world to find the
        // group.
        const std::string& area = player.realm.world.record("event_stages", id).text("area_id");
        Dictionary together = all.dictionary(area);
        // The count comes from eventClears and not from the stored value beside the id.
        together.set(toText(int64_t(id)),
                     Dictionary{{"area_id", area}, {"stage_id", id}, {"clear_cnt", eventClears(player, id)}});
        all.set(area, std::move(together));
    }
    return all;
}

// The players of this server, and the people of the world: those clear a stage once they have its level, each
// at a pace of their own.
Reply quest_ranking_download(Player& player, const Dictionary& request)
{
    Realm& realm = player.realm;
    const World& world = realm.world;
    const auto stage_id = int32_t(request.number("stage_id"));
    const Dictionary& stage = world.record("stages", stage_id);
    if (!stage.exists()) return refusal(&_Define::DEF_RETURN_CODE_PARAM_ERROR);

    std::vector<_BattleResultRankingData> clears;
    // Gives players and people of the world the same kind of row, so that the phone need not tell
    // them apart.
    const auto add = [&](uint32_t own_id, std::string name, int32_t lv, const QuestRecord::Best& best,
                         _DetailData leader) {
        clears.push_back(
            {own_id, std::move(name), lv, best.elapsed_fps, describeBest(stage_id, best), std::move(leader)});
    };
    for (const auto& [id, phone] : realm.accounts.phones) {
        const Player* other = realm.players.find(uint32_t(toNumber(id)));
        // An account whose player is not found is passed over. The player who asks is not left out
        // and appears with the others.
        if (!other) continue;
        const auto& best = other->state<QuestRecord>().best;
        if (const auto found = best.find(stage_id); found != best.end())
            add(other->own_id, other->status.name, other->status.lv, found->second, leaderOf(*other));
    }
    // The level belongs to the area of the stage, and people of the world below it do not appear
    // in the ranking.
    const int64_t lv = world.record("areas", stage.number("area_id")).number("lv");
    for (const auto& [id, value] : world.table("people")) {
        const Dictionary& person = *value.dictionary();
        if (person.number("lv") < lv) continue;
        // The time is the person's pace for each point that the stage costs: a pace of 300 and an
        // act of 5 give 1500 frames. It is the same at every request.
        const auto frames = int32_t(person.number("pace") * stage.number("act"));
        add(uint32_t(toNumber(id)), person.text("name"), int32_t(person.number("lv")),
            {frames, int32_t(person.number("rank"))}, describeLeader(world, person));
    }

    // Each leader's character and weapon files go along, for the phone may not have them. The rows
    // keep the order in which they were gathered, players first.
    Reply reply = success();
    for (const _BattleResultRankingData& clear : clears)
        reply.withList(charaFiles(world, clear.leader.chara.chara_id))
            .withList(weaponFiles(world, clear.leader.weapon.weapon_id));
    return reply.with("battle_result_rank_data", writeList(clears));
}

}  // namespace

extern const Feature quests{
    .handlers = {{"quest/ranking/download.php", quest_ranking_download, {number("stage_id")}}},
    .parts = {{"area_data", areaData},
              {"stage_data", stageData},
              {"user_area_drop", userAreaDrop},
              {"battle_result_stage_data", battleResultStageData},
              {"event_area_data", eventAreaData},
              {"user_event_quest", userEventQuest}},
    .tables = {{"country_data", "countries", "country_id"},
               {"event_stage_data", "event_stages", "stage_id", "area_id"},
               {"explore_data", "explores", "explore_id"},
               {"chara_story_data", "stories", "story_id"},
               {"chara_story_stage_data", "story_stages", "stage_id", "story_id"}},
};

}  // namespace server
