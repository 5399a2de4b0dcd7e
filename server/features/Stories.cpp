/*
 * Draws a story map for one player and keeps count of the stages cleared and the points gathered
 * there. describeStage weighs a stage's needs against the player: map_download uses it for every
 * stage of a map, and isStoryStageOpen for a single one. StoryProgress is the state behind both.
 * Only clearStoryStage adds to it, and the conditions and the map read it back. Ask
 * isStoryStageOpen before calling payStoryStage, which does not report whether the money was
 * there.
 */
#include "server/Stories.h"

#include <algorithm>

#include "core/Str.h"
#include "engine/data/Fill.h"
#include "records/quest/AdvScript.h"
#include "records/quest/CharaStoryLib.h"
#include "records/quest/CharaStoryMapLib.h"
#include "server/Catalogue.h"

// The maps on which the characters' stories are walked, and how far each player has come there.
namespace server {

namespace {

// By the stages' and the points' ids.
struct StoryProgress {
    static constexpr auto Name = "stories";
    // An id that is absent counts as 0, so nothing has to be entered before the first clear or the
    // first point.
    std::map<int32_t, int32_t> clears, points;
};

}  // namespace

}  // namespace server

// A specialisation has to stand in a namespace that encloses its template and come before the
// first use that would instantiate it. That is why namespace server is closed here and opened
// again below.
template <>
inline constexpr auto fieldsOf<server::StoryProgress> = fields(FIELDS(server::StoryProgress, clears, points));

namespace server {

namespace {

// What a stage may ask for, by its number among the eighteen conditions.
struct Condition {
    // Counts from 1, while the array of conditions sent to the game counts from 0, so condition 13
    // is kept in place 12.
    size_t number;
    const char* text;
    // Gives the words that take the place of %s in the text, either the bare number or a name
    // looked up in the world.
    std::string (*subject)(const World& world, int32_t value);
    // The map is passed along because points are asked for by amount only; which points are meant
    // is written on the map.
    bool (*isMet)(const Player& player, const Dictionary& map, int32_t value);
};

std::string asNumber(const World&, int32_t value)
{
    return toText(int64_t(value));
}
std::string charaName(const World& world, int32_t chara_id)
{
    return world.record("charas", chara_id).text("name");
}

int32_t countOf(const std::map<int32_t, int32_t>& counts, int32_t id)
{
    // Looks without inserting, which operator[] would do and which a const map does not allow.
    const auto found = counts.find(id);
    return found == counts.end() ? 0 : found->second;
}

// The characters of the party that fights unless another is chosen, from its leader on.
std::vector<uint32_t> mainParty(const Player& player)
{
    // The result holds the kinds of the characters, not their u_ids. A place whose u_id the player
    // does not own, such as an empty one, is skipped, so the list may be shorter than the party
    // and its front is the first character found.
    std::vector<uint32_t> charas;
    for (const auto& [id, party] : player.parties)
        if (party.main_flg)
            for (uint32_t u_id : party.chara_uid)
                if (const auto chara = player.charas.find(u_id); chara != player.charas.end())
                    charas.push_back(chara->second.chara_id);
    return charas;
}

// A need whose number is not in this table matches nothing and leaves its place at -1, as though
// it had not been asked. To support another number, add a row here; describeStage needs no change
// as long as the number fits the array.
constexpr Condition conditions[] = {
    {1, "已通關「%s」",
     [](const World& world, int32_t id) { return world.record("story_map_stages", id).text("name"); },
     [](const Player& player, const Dictionary&, int32_t id) {
         return countOf(player.state<StoryProgress>().clears, id) > 0;
     }},
    {2, "玩家等級%s以上", asNumber,
     [](const Player& player, const Dictionary&, int32_t lv) { return player.status.lv >= lv; }},
    {3, "在地圖上收集%s點以上", asNumber,
     [](const Player& player, const Dictionary& map, int32_t points) {
         return countOf(player.state<StoryProgress>().points, int32_t(map.number("user_point_id1"))) >=
                points;
     }},
    {13, "主要隊伍中有%s", charaName,
     [](const Player& player, const Dictionary&, int32_t chara_id) {
         return std::ranges::count(mainParty(player), uint32_t(chara_id)) > 0;
     }},
    {14, "主要隊伍的領隊是%s", charaName,
     [](const Player& player, const Dictionary&, int32_t chara_id) {
         const std::vector<uint32_t> party = mainParty(player);
         // An empty party has no front, so that is ruled out first.
         return !party.empty() && party.front() == uint32_t(chara_id);
     }},
};

// A stage as the player meets it: its chip, what the pop-up says, and how the player stands with it.
struct Stage {
    _CharaStoryMapChipStageNeedData need;
    _UserConditionsData state;
};

Stage describeStage(const Player& player, int32_t id, const Dictionary& record)
{
    const World& world = player.realm.world;
    const Dictionary& map = world.record("story_maps", record.number("map_id"));
    // The record fills what it can, and the fields worked out below are then written over it.
    // Reading it later would undo them.
    Stage stage{readRecord<_CharaStoryMapChipStageNeedData>(record), {}};
    stage.need.map_stage_id = uint32_t(id);
    const auto rewards = readRewards(world, record.text("first_clear"));
    stage.need.first_clear = !rewards.empty();
    // The chip has room for one reward, so each pass writes over the one before and the last
    // reward is what it shows.
    for (const _NamedRewardData& reward : rewards) {
        stage.need.kind = reward.kind;
        stage.need.pri_id = int32_t(reward.pri_id);
        stage.need.num = reward.num;
        stage.need.attr_id = uint16_t(reward.attr_id);
        stage.need.tribe_id = uint16_t(reward.tribe_id);
        stage.need.rare_id = uint16_t(reward.rare_id);
    }
    stage.state.clear_cnt = int16_t(countOf(player.state<StoryProgress>().clears, id));
    // -1 means not asked, 0 asked but not met, 1 met. With needs of "2:10,14:5", a player of level
    // 12 whose leader is not character 5 gets 1 in place 1, 0 in place 13 and -1 elsewhere.
    stage.state.conditions.fill(-1);
    for (const std::string& text : Str::split(record.text("needs"), ",")) {
        const std::vector<int32_t> need = Str::splitNumbers(text, ":");
        for (const Condition& condition : conditions) {
            // The size is tested first, since need[0] and need[1] may only be read when both
            // numbers are there.
            if (need.size() < 2 || condition.number != size_t(need[0])) continue;
            const size_t place = condition.number - 1;
            stage.state.conditions[place] = condition.isMet(player, map, need[1]);
            stage.need.conditions_detail[place] = fill(condition.text, condition.subject(world, need[1]));
        }
    }
    return stage;
}

// The chips of one row, of which the game counts as many whether they are there or not.
constexpr int32_t RowLength = 30;

std::string writeChips(const std::map<int32_t, _CharaStoryMapChipData>& chips)
{
    std::string text;
    // Places without a chip are written too, because the game knows a chip's place only from its
    // position in the list. The list ends at the highest place in use.
    for (int32_t place = 0; place <= chips.rbegin()->first; ++place) {
        const auto isJoined = [&](int32_t neighbour) { return int(chips.contains(neighbour)); };
        const auto chip = chips.find(place);
        if (place > 0) text += ",";
        // The last four numbers tell whether there is a neighbour to the left, right, below and
        // above. With chips at 0, 1 and 30, place 0 ends in 0:1:1:0. Places 29 and 30 follow each
        // other but lie in different rows, so the remainder tests keep them from being joined.
        text += chip == chips.end() ? "0:0:0:0:0:0"
                                    : fill("%d:%d:%d:%d:%d:%d", chip->second.map_stage_id, chip->second.type,
                                           place % RowLength ? isJoined(place - 1) : 0,
                                           (place + 1) % RowLength ? isJoined(place + 1) : 0,
                                           isJoined(place + RowLength), isJoined(place - RowLength));
    }
    return text;
}

Reply map_download(Player& player, const Dictionary& request)
{
    const World& world = player.realm.world;
    const auto map_id = int32_t(request.number("map_id"));
    const Dictionary& record = world.record("story_maps", map_id);
    if (!record.exists()) return refusal(&_Define::DEF_RETURN_CODE_BAD_ACCESS);

    std::map<int32_t, _CharaStoryMapChipData> chips;
    std::map<int32_t, _CharaStoryMapChipStageNeedData> needs;
    std::vector<_UserConditionsData> states;
    std::vector<std::string> files;
    for (const auto& [key, value] : world.table("story_map_stages")) {
        const Dictionary& row = *value.dictionary();
        if (row.number("map_id") != map_id) continue;
        const auto id = int32_t(toNumber(key));
        // Row by row: y 2 and x 5 give 2 * 30 + 5 = 65.
        const auto place = int32_t(row.number("y") * RowLength + row.number("x"));
        const Stage stage = describeStage(player, id, row);
        chips[place] = {.map_stage_id = id, .type = int32_t(row.number("type"))};
        // The stages need not come in the order of their places, so the list only ever grows. Gaps
        // are filled with default states, which keeps a state's index equal to its chip's place.
        if (place >= std::ssize(states)) states.resize(size_t(place) + 1);
        states[size_t(place)] = stage.state;
        // The starting chip asks for nothing and gets no entry here, though its state is still
        // listed.
        if (chips[place].type != _CharaStoryMapChipData::Start) needs[id] = stage.need;
        std::ranges::copy(storyFiles(world, id), std::back_inserter(files));
    }

    auto map = readRecord<_CharaStoryMapData>(record);
    const auto chara_id = uint32_t(record.number("chara_id"));
    const _CharaData chara = describeChara(world, {.chara_id = chara_id});
    map.map_id = map_id;
    map.main_chara_id = int32_t(chara_id);
    map.main_chara_tribe_id = int8_t(chara.tribe_id);
    map.main_chara_attr_id = int8_t(chara.attr_id);
    map.main_chara_rare_id = int8_t(chara.rare_id);
    map.main_chara_name = chara.name;
    map.user_point_img_id = map.user_point_id;
    map.map_chip = writeChips(chips);

    const _Define& d = player.realm.define();
    std::ranges::copy(charaFiles(world, chara_id), std::back_inserter(files));
    std::ranges::copy(weaponFiles(world, uint32_t(map.main_weapon_img_id)), std::back_inserter(files));
    files.push_back(fill(d.DEF_IMG_STORY_STAGE_TITLE_PATH, map_id));
    files.push_back(fill(d.DEF_IMG_BATTLE_BG_PATH, map.bg_id));
    std::vector<_UserCharaStoryPointData> points;
    for (int32_t point_id : map.user_point_id) {
        // A zero marks an unused place among the map's points and has neither picture nor count.
        if (!point_id) continue;
        files.push_back(fill(d.DEF_IMG_STORY_POINT_PATH, point_id));
        const int32_t held = countOf(player.state<StoryProgress>().points, point_id);
        points.push_back({point_id, held, held});
    }
    return success()
        .with("chara_story_map_data", writeRecord(map))
        .with("chara_story_map_stage_need_data", writeMap(needs))
        .with("user_conditions_data", writeList(states))
        .with("user_chara_story_point_data", writeList(points))
        .withList(files);
}

}  // namespace

// Walks every part of the record and takes the speakers on both sides of each shot. Somebody who
// speaks in several shots is listed as often; nothing is sorted out here.
std::vector<std::string> storyFiles(const World& world, int64_t id, const char* table)
{
    std::vector<std::string> files;
    for (const auto& [part, text] : world.record(table, id))
        for (const AdvShot& shot : parseAdvScript(*text.text(), "").shots)
            for (const std::string& speaker : {shot.left.id, shot.right.id})
                if (!speaker.empty())
                    files.push_back(fill(world.define().DEF_IMG_CHARA_BUSTUP_PATH, speaker));
    return files;
}

// Sends the text of one part only, but the pictures for all parts of that event's story.
void tellEventStory(const World& world, int32_t event_id, const char* part, Reply& reply)
{
    reply.with("adv_data", world.record("event_stories", event_id).text(part))
        .withList(storyFiles(world, event_id, "event_stories"));
}

bool isStoryStageOpen(const Player& player, int32_t map_stage_id)
{
    const Dictionary& record = player.realm.world.record("story_map_stages", map_stage_id);
    const Stage stage = describeStage(player, map_stage_id, record);
    // A single 0 among the conditions closes the stage, while -1 does not. The gold compared here
    // comes from the same record that payStoryStage charges.
    return record.exists() && !std::ranges::count(stage.state.conditions, 0) &&
           player.status.money >= int64_t{stage.need.gold};
}

void payStoryStage(Player& player, int32_t map_stage_id)
{
    player.spend(&_UserStatus::money,
                 int32_t(player.realm.world.record("story_map_stages", map_stage_id).number("gold")));
}

int32_t storyClears(const Player& player, int32_t map_stage_id)
{
    return countOf(player.state<StoryProgress>().clears, map_stage_id);
}

void clearStoryStage(Player& player, int32_t map_stage_id, Reply& result)
{
    const World& world = player.realm.world;
    const Dictionary& stage = world.record("story_map_stages", map_stage_id);
    const Dictionary& map = world.record("story_maps", stage.number("map_id"));
    StoryProgress& progress = player.state<StoryProgress>();

    const Dictionary& part = world.record("story_stages", map.number("stage_id"));
    result.with("chara_story_map_id", stage.number("map_id"))
        .with("chara_story_story_id", part.number("story_id"));
    // The count goes up on every clear, but the comparison sees the value from before, so the
    // first-clear rewards are given only when that was 0.
    if (progress.clears[map_stage_id]++ == 0)
        for (const _NamedRewardData& reward : readRewards(world, stage.text("first_clear"))) {
            player.addGift(reward, "初次通關獎勵：" + stage.text("name"));
            result.with("chara_story_add_clear",
                        writeRecord(_CharaStoryAddClearData{reward.kind, int32_t(reward.pri_id), reward.num,
                                                            reward.name, reward.attr_id, reward.tribe_id,
                                                            reward.rare_id}));
        }
    const auto earned = int32_t(stage.number("points")), point_id = int32_t(map.number("user_point_id1"));
    // Points are earned on every clear, not just the first. With 20 held and 5 earned, the total
    // becomes 25 and the result carries 25, 25 and 5.
    const int32_t held = progress.points[point_id] += earned;
    result.with("chara_story_point_data",
                writeRecord(_CharaStoryPointResult{held, held, earned,
                                                   world.record("story_points", point_id).text("name")}));
}

extern const Feature stories{
    .handlers = {{"chara_story/map_download.php", map_download, {number("map_id")}}},
};

}  // namespace server
