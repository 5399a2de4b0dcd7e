/*
 * Answers the requests of the collection book from the world's tables and the player's progress,
 * and changes nothing in the player. Characters are sent page by page, with little told of those
 * not met. Stories and events go through storyStages, which keeps the stages that finishedStage
 * accepts and that have a story to tell. download_adv asks finishedStage too, so a stage that the
 * book lists can also be opened there.
 */
#include <algorithm>

#include "engine/data/Fill.h"
#include "server/Battles.h"
#include "server/Catalogue.h"
#include "server/Handlers.h"
#include "server/Quests.h"
#include "server/Stories.h"

// The collection book: whom the player has met, and the stories that they have lived through.
namespace server {

namespace {

// Characters told at once.
constexpr size_t PageSize = 100;
// The pictures above the stages of a story come after those of the event quests.
constexpr int64_t FirstStoryPicture = 100;

// Of those never met, the lists only know what they are filtered and sorted by.
Dictionary bookPage(const Player& player, uint32_t chara_id)
{
    // Described in full either way, because the short form below takes its fields from here. The
    // chara_id of 0 marks a character not met, and the name and values are left out.
    const _CharaData chara = describeChara(player.realm.world, {.chara_id = chara_id});
    if (player.hasMet(chara_id)) return writeChara(chara);
    return {{"chara_id", 0},
            {"attr_id", chara.attr_id},
            {"tribe_id", chara.tribe_id},
            {"rare_id", chara.rare_id},
            {"kind", chara.kind},
            {"book_id", chara.book_id}};
}

Reply download_chara_book_num(Player& player, const Dictionary&)
{
    // Counts those not met as well, since they have their places in the book too.
    return success().with("all_num", player.realm.world.table("charas").size());
}

// The caller says where to start and how many are still wanted, and is told how many remain. With
// 250 characters, start 0 and 250 wanted send 100 and leave 150; start 100 and 150 wanted leave
// 50; start 200 and 50 wanted leave 0.
Reply download_chara_book(Player& player, const Dictionary& request)
{
    std::vector<uint32_t> charas;
    for (const auto& [id, chara] : player.realm.world.table("charas"))
        charas.push_back(uint32_t(toNumber(id)));
    // Sorted as numbers, so that a character has the same place in each request and the pages fit
    // together without gaps or repeats.
    std::ranges::sort(charas);
    // A negative number becomes a huge one in this cast and is turned away by the check below.
    const auto start = size_t(request.number("dl_start")), left = size_t(request.number("dl_remaining"));
    // Start is checked first, so the subtraction cannot wrap below zero. Adding start and left
    // instead could overflow and let a bad request pass.
    if (start > charas.size() || left > charas.size() - start)
        return refusal(&_Define::DEF_RETURN_CODE_PARAM_ERROR);

    Reply reply = success();
    Dictionary page;
    const size_t end = start + std::min(left, PageSize);
    for (size_t i = start; i < end; ++i) {
        // The key is the place in the whole book, counted from 1: the second page begins with 101.
        page.set(toText(int64_t(i + 1)), bookPage(player, charas[i]));
        // Pictures go along only for characters that the player has met.
        if (player.hasMet(charas[i])) reply.withList(charaFiles(player.realm.world, charas[i]));
    }
    return reply.with("list_data", std::move(page)).with("dl_remaining", left - (end - start));
}

// A finished stage, of the main quest, an event or a story.
const Dictionary& finishedStage(const Player& player, int64_t stage_id)
{
    // Tries the main quest, then the events, then the stories, and returns the record from the
    // first that counts the stage as finished. The callers take a result that does not exist as
    // not finished.
    const World& world = player.realm.world;
    const auto id = int32_t(stage_id);
    // Main stages count as finished up to clear_id, with no entry for each. The look into the
    // table keeps a low id that is no main stage from being taken for one; it goes on to the
    // checks below.
    if (id <= player.status.clear_id && world.table("stages").has(toText(stage_id)))
        return world.record("stages", id);
    if (player.state<QuestRecord>().clears.contains(id)) return world.record("event_stages", id);
    if (storyClears(player, id) > 0) return world.record("story_map_stages", id);
    return Dictionary::none();
}

// Those of a table with this value that tell a story, as far as the player has finished them.
std::vector<int64_t> storyStages(const Player& player, const char* table, const char* key, int64_t value)
{
    const World& world = player.realm.world;
    std::vector<int64_t> stages;
    // The stage must have the wanted value, have a story under its own id and be finished. The
    // result keeps the order of the table.
    for (const auto& [id, stage] : world.table(table))
        if (stage.dictionary()->number(key) == value && world.table("battle_stories").has(id) &&
            finishedStage(player, toNumber(id)).exists())
            stages.push_back(toNumber(id));
    return stages;
}

// Whose story it is, and the stages of all its maps.
struct Story {
    // Stays as it was made when no part of the story is found. Then stages is empty too, and
    // download_chara_story_book passes the story over.
    _CharaData chara;
    std::vector<int64_t> stages;
};
Story findStory(const Player& player, int64_t story_id)
{
    const World& world = player.realm.world;
    Story story;
    // A story can have several parts, each with a map. Their stages are gathered one map after
    // another, while the character is set anew each time, so the last part decides whose story it
    // is.
    for (const auto& [id, part] : world.table("story_stages")) {
        if (part.dictionary()->number("story_id") != story_id) continue;
        const int64_t map_id = part.dictionary()->number("map_id");
        const auto chara_id = uint32_t(world.record("story_maps", map_id).number("chara_id"));
        story.chara = describeChara(world, {.chara_id = chara_id});
        std::ranges::copy(storyStages(player, "story_map_stages", "map_id", map_id),
                          std::back_inserter(story.stages));
    }
    return story;
}

Reply download_chara_story_book(Player& player, const Dictionary&)
{
    const World& world = player.realm.world;
    const _Define& d = player.realm.define();
    Dictionary charas, stories;
    Reply reply = success();
    for (const auto& [id, record] : world.table("stories")) {
        auto [chara, stages] = findStory(player, toNumber(id));
        // A story appears once at least one of its stages with something to tell is finished.
        if (stages.empty()) continue;
        chara.story_area_id = uint32_t(toNumber(id));
        chara.story_start_time = record.dictionary()->number("start_time");
        // Both lists use the story's id as key, so that a character in one can be matched with the
        // stages in the other.
        charas.set(id, writeChara(chara));
        // Story 3 has picture 103.
        const int64_t picture = FirstStoryPicture + toNumber(id);
        stories.set(id, Dictionary{{"img_id", picture}, {"stage_id", writeList(stages)}});
        reply.withList(charaFiles(world, chara.chara_id))
            .withList({fill(d.DEF_IMG_EVENT_AREA_BG_PATH, picture)});
        for (int64_t stage : stages) reply.withList({fill(d.DEF_IMG_EVENT_STAGE_PATH, stage)});
    }
    return reply.with("list_data", std::move(charas)).with("detail_data", std::move(stories));
}

Reply download_event_book_list(Player& player, const Dictionary&)
{
    const World& world = player.realm.world;
    const _Define& d = player.realm.define();
    Dictionary periods;
    Reply reply = success();
    for (const auto& [id, value] : world.table("book_events")) {
        const Dictionary& event = *value.dictionary();
        const int64_t area = event.number("area_id");
        // An event without a finished story stage is left out, and so are its banner and the
        // picture of its period.
        if (storyStages(player, "event_stages", "area_id", area).empty()) continue;
        const std::string& period = event.text("period_id");
        // Events are grouped by period: the group is taken out as a copy, gets this event and is
        // put back. Without putting it back the addition would be lost.
        Dictionary events = periods.dictionary(period);
        events.set(id, Dictionary{{"book_event_id", id},
                                  {"period_id", period},
                                  {"event_id", 0},
                                  {"img_id", world.record("event_areas", area).text("img_id")},
                                  {"event_flg", d.DEF_QUEST_KIND_EVENT_QUEST},
                                  {"bnr_img_path", event.text("banner")}});
        periods.set(period, std::move(events));
        reply.withList({fill(d.DEF_IMG_PICTUREBOOK_UI_PERIOD_PATH, period),
                        fill(d.DEF_IMG_INFO_BANNER_PATH, event.text("banner"))});
    }
    return reply.with("list_data", std::move(periods));
}

Reply download_event_book_detail(Player& player, const Dictionary& request)
{
    const Dictionary& event = player.realm.world.record("book_events", request.number("book_event_id"));
    if (!event.exists()) return refusal(&_Define::DEF_RETURN_CODE_PARAM_ERROR);
    Dictionary stages;
    // An event of which nothing is finished still succeeds and has an empty list; just an unknown
    // event is refused.
    for (int64_t stage : storyStages(player, "event_stages", "area_id", event.number("area_id"))) {
        // Counted before the stage is added, so the first one gets place 1.
        const std::string place = toText(int64_t(stages.size() + 1));
        stages.set(place, Dictionary{{"book_story_id", place}, {"stage_id", stage}});
    }
    return success().with("detail_data", std::move(stages));
}

Reply download_adv(Player& player, const Dictionary& request)
{
    const World& world = player.realm.world;
    const int64_t stage_id = request.number("stage_id");
    // Checked here again and not left to the lists, because the stage_id comes from the request. A
    // stage that is not finished is refused, so its story is not told early.
    const Dictionary& stage = finishedStage(player, stage_id);
    if (!stage.exists()) return refusal(&_Define::DEF_RETURN_CODE_PARAM_ERROR);
    return success()
        .with("adv_data", writeList(storiesOf(world, uint32_t(stage_id))))
        .with("bg_id", stage.text("bg_id"))
        .withList(storyFiles(world, stage_id))
        .withList({fill(world.define().DEF_IMG_BATTLE_BG_PATH, stage.text("bg_id"))});
}

}  // namespace

extern const Feature book{
    .handlers = {{"menu/picturebook/download_chara_book_num.php", download_chara_book_num},
                 {"menu/picturebook/download_chara_book.php",
                  download_chara_book,
                  {number("dl_start"), number("dl_remaining")}},
                 {"menu/picturebook/download_chara_story_book.php", download_chara_story_book},
                 {"menu/picturebook/download_event_book_list.php", download_event_book_list},
                 {"menu/picturebook/download_event_book_detail.php",
                  download_event_book_detail,
                  {number("book_event_id")}},
                 {"menu/picturebook/download_adv.php",
                  download_adv,
                  {number("stage_id"), number("event_flg")}}},
    .hasFlags = false,
};

}  // namespace server
