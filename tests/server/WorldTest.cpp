/*
 * Checks the tables that the server's world is made of, and the art that belongs to them. The
 * first test feeds the reader broken lines; the others load the real world and follow its ids,
 * lists and scripts from table to table. They mostly loop over whole tables, so a new record is
 * checked without a change here, while a new table or column has to be added to the lists of
 * cases. Some loops count what they looked at, since a check that finds nothing to look at would
 * pass.
 */
#include "server/World.h"

#include <gtest/gtest.h>

#include <filesystem>
#include <set>

#include "core/Str.h"
#include "engine/data/Archive.h"
#include "engine/data/Files.h"
#include "engine/data/Fill.h"
#include "records/quest/AdvScript.h"
#include "server/Catalogue.h"
#include "tests/engine/TemporaryFolder.h"
#include "tests/server/TheWorld.h"

using namespace server;

namespace {

// What a zip of the server holds, without the number that all its files begin with.
std::set<std::string> partsIn(const std::string& zip)
{
    const TemporaryFolder folder;
    Archive::extract(TESMIR_ASSETS "/Server/" + zip, folder.path());
    // The number is cut off by its length and not compared: for "a/12.zip" two characters go, and
    // "12_x.png" becomes "_x.png". A file name shorter than the number makes substr throw.
    const size_t number = std::filesystem::path(zip).stem().string().size();
    std::set<std::string> parts;
    for (const auto& file : std::filesystem::directory_iterator(folder.path()))
        parts.insert(file.path().filename().string().substr(number));
    return parts;
}

}  // namespace

TEST(World, SaysWhereATableIsWrongAndWhy)
{
    TemporaryFolder folder;
    const std::string file = folder.path() + "things.txt";
    for (const auto& [line, why] :
         {std::pair("[1] axe | 5", "[1] is there twice"),
          {"[2] axe | 5 | 6", "more cells than the last line with [id] has columns"},
          {"[2 axe", "the ] is missing"},
          {"axe", "neither a record, nor a value, nor a comment"},
          {"name = axe", "name is there twice"}}) {
        // The same file is written anew for each case, so that it has one fault at a time.
        Files::write(file, std::string("[id] name | price\n[1] sword | 3\n") + line);
        std::string fault;
        EXPECT_FALSE(World::read(folder.path(), "here", fault));
        EXPECT_EQ(fault, file + ":3: " + why);
    }
}

TEST(World, NamesNothingThatIsNotThere)
{
    const struct {
        // The ids in the columns "keys" of "table" must all be records of the table "named".
        const char* table;
        std::vector<const char*> keys;
        const char* named;
    } Cases[] = {
        {"charas", {"act_skill_id"}, "act_skills"},
        {"charas", {"pas_skill_id"}, "pas_skills"},
        {"charas", {"abilities"}, "abilities"},
        {"charas", {"rare_id"}, "rarities"},
        {"weapons", {"weapon_skill_id"}, "weapon_skills"},
        {"weapons", {"ecls_skill_id"}, "ecls_skills"},
        {"weapons", {"rare_id"}, "rarities"},
        {"materials", {"rare_id"}, "rarities"},
        {"recipes", {"material_id1", "material_id2", "material_id3", "material_id4"}, "materials"},
        {"recipes", {"stage_id"}, "stages"},
        {"areas", {"country_id"}, "countries"},
        {"areas", {"drop_id"}, "materials"},
        {"stages", {"area_id"}, "areas"},
        {"event_stages", {"area_id"}, "event_areas"},
        {"book_events", {"area_id"}, "event_areas"},
        {"extra_stages", {"area_id"}, "extra_areas"},
        {"extra_points", {"gacha_id"}, "boxes"},
        {"story_stages", {"story_id"}, "stories"},
        {"story_stages", {"map_id"}, "story_maps"},
        {"story_maps", {"stage_id"}, "story_stages"},
        {"story_maps", {"chara_id"}, "charas"},
        {"story_maps", {"main_weapon_img_id"}, "weapons"},
        {"story_maps", {"user_point_id1", "user_point_id2"}, "story_points"},
        {"story_map_stages", {"map_id"}, "story_maps"},
        {"missions", {"cate_id"}, "mission_groups"},
        {"people", {"chara_id"}, "charas"},
        {"people", {"weapon_id"}, "weapons"},
        {"banners", {"gacha_id"}, "gacha"},
        {"gacha", {"charas"}, "charas"},
        {"fates", {"chara_id"}, "charas"},
        {"enemies", {"ranges"}, "enemy_ranges"},
        {"enemies", {"skills"}, "enemy_skills"},
    };
    const World world = readWorld();
    int count = 0;
    const auto check = [&](const Dictionary& record, const char* key, const char* named) {
        // A column with one id and one with a list are read alike. An id of 0 names nothing and is
        // not counted: "5,0,7" looks up 5 and 7.
        for (int32_t id : Str::splitNumbers(record.text(key), ",")) {
            if (id == 0) continue;
            EXPECT_TRUE(world.record(named, id).exists()) << key << " " << id;
            ++count;
        }
    };
    for (const auto& [table, keys, named] : Cases) {
        SCOPED_TRACE(table);
        // Counted anew for each case, or the ids of one table would hide that the next has none.
        count = 0;
        for (const auto& [id, record] : world.table(table))
            for (const char* key : keys) check(*record.dictionary(), key, named);
        // Catches a column that no record fills, for instance after it was renamed. Where a case
        // has several columns, one filled column is enough to pass.
        EXPECT_GT(count, 0);
    }
    // The table "start" holds plain values instead of records, so it is itself passed as the
    // record. Its keys are called like the tables that they name.
    for (const char* named : {"charas", "weapons", "materials", "items"})
        check(world.table("start"), named, named);
    // A recipe shares its id with a weapon, so no column is there to be checked above.
    for (const auto& [id, recipe] : world.table("recipes")) EXPECT_TRUE(world.table("weapons").has(id)) << id;
}

// The game goes on without a picture, a voice or an animation, so nobody hears of a forgotten one. They are
// made in art/recipes/.
TEST(World, HasTheArtOfAllThatItNames)
{
    const TemporaryFolder folder;
    Realm realm{readWorld(), Assets(TESMIR_ASSETS "/Server"), folder.path(), 1};
    Player player{realm};
    const World& world = realm.world;
    // Used for the path patterns of the enemies further down.
    const _Define& d = realm.define();
    // Some events, fates, draws, boxes and floors need none of these.
    const auto isOptional = [](const std::string& path) {
        // Any path with one of these parts in it is excused, wherever the part stands. A new kind
        // of file whose path happens to contain one would not be checked.
        return std::ranges::any_of(std::array{"_rank", "fate", "gacha", "event_tower"},
                                   [&](const char* part) { return path.find(part) != path.npos; });
    };
    for (const std::string& path : answer(player, "login/download_files.php", {}).files)
        EXPECT_TRUE(isOptional(path) || realm.assets.read(path)) << "no " << path;

    // Each with its kind. What the first of a kind holds, the others do too; enemies that move alike are one.
    std::set<std::pair<std::string, std::string>> zips;
    const auto add = [&](const std::string& path, const std::string& motion = {}) {
        // The kind is the folder of the zip, with the motion added for pictures of enemies:
        // "a/b/12.zip" is of kind "a/b", and with motion 3 of kind "a/b3".
        zips.emplace(path.substr(0, path.rfind('/')) + motion, path);
    };
    for (const auto& [id, chara] : world.table("charas"))
        for (const std::string& path : charaFiles(world, uint32_t(toNumber(id)))) add(path);
    for (const auto& [id, weapon] : world.table("weapons"))
        for (const std::string& path : weaponFiles(world, uint32_t(toNumber(id)))) add(path);
    for (const auto& [id, enemy] : world.table("enemies")) {
        const int64_t motion = enemy.dictionary()->number("motion_id");
        // Pictures are compared among enemies with the same motion, while the motions themselves
        // are all of one kind.
        add(fill(d.DEF_IMG_ENEMY_ZIP_PATH, enemy.dictionary()->number("img_id")), toText(motion));
        add(fill(d.DEF_MOTION_ZIP_PATH, motion, motion));
    }
    std::map<std::string, std::set<std::string>> kinds;
    for (const auto& [kind, path] : zips) {
        const std::set<std::string> parts = partsIn(path);
        EXPECT_FALSE(parts.empty()) << "no " << path;
        // An empty zip must not become the pattern of its kind, or all others of that kind would
        // pass without being looked at.
        if (parts.empty()) continue;
        // try_emplace changes nothing if the kind is already known, so the first zip in the order
        // of the set stays the pattern. The comparison goes one way: a later zip may hold more
        // than the first, but not less.
        for (const std::string& part : kinds.try_emplace(kind, parts).first->second)
            EXPECT_TRUE(parts.contains(part)) << "no " << part << " in " << path;
    }
}

// "1,-2/3": two waves, and the second enemy of the first one in the back row. "1:3" is the rule 3 in the
// first.
TEST(World, HasABattleWithEnemiesForEachStage)
{
    const World world = readWorld();
    // All these tables look up their battles by the same id in one table, so their ids have to
    // differ from each other wherever the battles should.
    for (const char* stages :
         {"stages", "event_stages", "extra_stages", "raid_stages", "tower_stages", "story_map_stages"})
        for (const auto& [id, stage] : world.table(stages)) {
            // Where a story begins is nothing to fight for.
            const bool isBegin = !stage.dictionary()->has("name");
            EXPECT_TRUE(isBegin || world.table("battles").has(id)) << stages << " " << id;
        }
    // The other direction: whatever a battle names must exist, whether or not a stage leads to it.
    for (const auto& [id, value] : world.table("battles")) {
        SCOPED_TRACE(id);
        const Dictionary& battle = *value.dictionary();
        // The sign only tells the row, so it is dropped before the look-up: "1,-2/3" asks for the
        // enemies 1, 2 and 3.
        for (const std::string& wave : Str::split(battle.text("waves"), "/"))
            for (const int32_t enemy : Str::splitNumbers(wave, ","))
                EXPECT_TRUE(world.record("enemies", std::abs(enemy)).exists()) << wave;
        // A battle may do without effects. Going on with an empty text could leave no last number
        // to take below.
        if (battle.text("effects").empty()) continue;
        // The rule is the last number of its part, so "1:3" looks up 3.
        for (const std::string& effect : Str::split(battle.text("effects"), ","))
            EXPECT_TRUE(world.record("field_effects", Str::splitNumbers(effect, ":").back()).exists())
                << effect;
    }
}

// One without a weight is never drawn.
TEST(World, EachRangeAttackAndWhatItCarriesHasItsWeight)
{
    const World world = readWorld();
    // Weights belong to attacks by their position, so both lists must be equally long: "10,11,12"
    // needs three weights. Their values are not looked at.
    for (const auto& [id, enemy] : world.table("enemies"))
        for (const auto& [what, weights] : {std::pair("ranges", "range_rates"), {"skills", "skill_rates"}})
            EXPECT_EQ(Str::split(enemy.dictionary()->text(what), ",").size(),
                      Str::split(enemy.dictionary()->text(weights), ",").size())
                << "enemy " << id << ": " << what << ", " << weights;
}

TEST(World, GivesOnlyWhatThereIs)
{
    const World world = readWorld();
    // A reward passes if it has a name and its number is above 0.
    const auto check = [&](const char* table, const std::string& id, const _NamedRewardData& reward) {
        EXPECT_FALSE(reward.name.empty()) << table << " " << id;
        EXPECT_GT(reward.num, 0) << table << " " << id;
    };
    // Here a reward is spread over three columns, which the tables call differently. They are put
    // together as a reward record before they are described.
    for (const auto& [table, kind, thing, number] :
         {std::array{"login_bonus", "kind", "pri_id", "num"},
          {"serials", "kind", "pri_id", "num"},
          {"missions", "reward_kind", "reward_pri_id", "reward_num"}})
        for (const auto& [id, value] : world.table(table)) {
            const Dictionary& record = *value.dictionary();
            check(table, id,
                  describeReward(world, {.pri_id = uint32_t(record.number(thing)),
                                         .kind = int8_t(record.number(kind)),
                                         .num = int32_t(record.number(number))}));
        }
    // These items are written without a number, so one is added to make a whole reward: "a:b"
    // becomes "a:b:1".
    for (const auto& [id, record] : world.table("demolitions"))
        for (const char* item : {"item1", "item2", "item3"})
            for (const auto& reward : readRewards(world, record.dictionary()->text(item) + ":1"))
                check("demolitions", id, reward);
    for (const auto& [table, list] : {std::pair{"login_campaigns", "presents"},
                                      {"campaigns", "item_list"},
                                      {"extra_rewards", "reward"},
                                      {"story_map_stages", "first_clear"},
                                      {"tower_rewards", "rewards"},
                                      {"box_prizes", "prize"},
                                      {"explores", "finds"},
                                      {"gacha", "bonus"}})
        for (const auto& [id, record] : world.table(table)) {
            // Having no reward is allowed in these tables, unlike a reward that names nothing.
            if (record.dictionary()->text(list).empty()) continue;
            const auto rewards = readRewards(world, record.dictionary()->text(list));
            // Three entries must give three rewards. One that got lost in reading would otherwise
            // never reach the check.
            EXPECT_EQ(rewards.size(), Str::split(record.dictionary()->text(list), ",").size());
            for (const auto& reward : rewards) check(table, id, reward);
        }
    // This list is a value of the table itself and not a column of its records.
    for (const auto& reward : readRewards(world, world.table("packs").text("first_purchase")))
        check("packs", "first_purchase", reward);
}

// The choice of a first shot is never offered, so it has none.
TEST(World, TellsStoriesThatLeadSomewhere)
{
    const World world = readWorld();
    // Without any story the loops below would check nothing and pass.
    EXPECT_GT(world.table("battle_stories").size(), 0u);
    for (const auto& [id, parts] : world.table("battle_stories")) {
        // A story is found by the id of its stage, which may be in any one of three tables.
        EXPECT_TRUE(world.table("stages").has(id) || world.table("event_stages").has(id) ||
                    world.table("story_map_stages").has(id))
            << id;
        for (const auto& [part, text] : *parts.dictionary()) {
            SCOPED_TRACE(id + " " + part);
            EXPECT_TRUE(part == "opening" || part == "boss" || part == "ending");
            const AdvScript script = parseAdvScript(*text.text(), "");
            // The next line needs a first shot. A failure here ends the whole test, so the stories
            // after this one are not looked at in that run.
            ASSERT_FALSE(script.shots.empty());
            EXPECT_FALSE(script.shots[0].hasChoice());
            for (size_t shot = 0; shot < script.shots.size(); ++shot) {
                // Takes the members of a shot by position, so one added to or moved in that type
                // has to be changed here too.
                const auto& [left, right, voice, pages, top, bottom, target] = script.shots[shot];
                // A shot may name no target, but a target that is named must lead to a shot.
                EXPECT_TRUE(target.empty() || script.after(shot)) << shot;
                // Both choices or neither: where a shot offers a choice, top and bottom must each
                // lead on, and where it offers none, neither may.
                for (const AdvChoice& choice : {top, bottom})
                    EXPECT_EQ(script.shots[shot].hasChoice(), script.after(choice).has_value()) << shot;
                // A side without an id stands empty, which is fine.
                for (const AdvCharacter& character : {left, right})
                    EXPECT_TRUE(character.id.empty() || world.table("charas").has(character.id)) << shot;
            }
        }
    }
}

// Nothing is offered for which a player would look in vain: materials of the forge, and tickets of the draws.
TEST(World, WhatIsAskedForCanBeFoundByPlaying)
{
    const World world = readWorld();
    const _Define& d = world.define();
    // Pairs of kind and id, because a material and an item may have the same id.
    std::set<std::pair<int32_t, uint32_t>> found;
    // Collects the filled texts of one column. Entries of a table that are plain values and not
    // records are passed over.
    const auto texts = [&](const char* table, const char* key) {
        std::vector<std::string> all;
        for (const auto& [id, record] : world.table(table))
            if (record.dictionary() && !record.dictionary()->text(key).empty())
                all.push_back(record.dictionary()->text(key));
        return all;
    };
    // These columns hold bare ids of materials, so the kind is added here: "3,4" gives the
    // materials 3 and 4.
    for (const auto& [table, key] : {std::pair("areas", "drop_id"), {"battles", "drops"}})
        for (const std::string& drops : texts(table, key))
            for (const int32_t material : Str::splitNumbers(drops, ","))
                found.emplace(d.DEF_REWARD_KIND_MATERIAL, material);
    for (const auto& [table, key] : {std::pair("explores", "finds"),
                                     {"campaigns", "item_list"},
                                     {"login_campaigns", "presents"},
                                     {"box_prizes", "prize"}})
        for (const std::string& things : texts(table, key))
            for (const auto& thing : readRewards(world, things)) found.emplace(thing.kind, thing.pri_id);
    for (const char* part : {"item1", "item2", "item3"})
        for (const std::string& thing : texts("demolitions", part))
            for (const auto& piece : readRewards(world, thing + ":1"))
                found.emplace(piece.kind, piece.pri_id);
    // The first two numbers are the kind and the id. With fewer than two, at() throws and the test
    // fails.
    for (const char* table : {"event_stages", "extra_stages", "tower_stages", "raid_rewards"})
        for (const std::string& thing : texts(table, "first_clear")) {
            const std::vector<int32_t> parts = Str::splitNumbers(thing, ",");
            found.emplace(parts.at(0), parts.at(1));
        }

    int asked = 0;
    for (const auto& [id, recipe] : world.table("recipes"))
        for (const char* slot : {"material_id1", "material_id2", "material_id3", "material_id4"}) {
            const int64_t material = recipe.dictionary()->number(slot);
            // A slot with 0 is unused, as a recipe need not fill all four.
            if (!material) continue;
            EXPECT_TRUE(found.contains({d.DEF_REWARD_KIND_MATERIAL, uint32_t(material)}))
                << id << " needs " << world.record("materials", material).text("name");
            ++asked;
        }
    // Materials marked for alchemy must be found too, even if no recipe asks for them.
    for (const auto& [id, material] : world.table("materials")) {
        if (!material.dictionary()->number("alchemy")) continue;
        EXPECT_TRUE(found.contains({d.DEF_REWARD_KIND_MATERIAL, uint32_t(toNumber(id))})) << id;
    }
    for (const auto& [id, draw] : world.table("gacha"))
        if (const std::string& ticket = draw.dictionary()->text("ticket_detail"); !ticket.empty()) {
            // The item stands before the colon: "12:1" asks for the item 12.
            EXPECT_TRUE(found.contains({d.DEF_REWARD_KIND_ITEM, uint32_t(Str::splitNumbers(ticket, ":")[0])}))
                << id;
            ++asked;
        }
    // Shows that the loops really met recipes and tickets. The materials for alchemy are not
    // counted in it.
    EXPECT_GT(asked, 100);
}

// Gray places stand for what is still to be found there.
TEST(World, EachAreaFillsThePlacesForItsMaterials)
{
    const World world = readWorld();
    for (const auto& [id, area] : world.table("areas")) {
        // The order matters: the third number in rare_list is the rarity of the third material in
        // drop_id. Whoever changes the drops of an area, or the rarity of a material, has to
        // change rare_list with it.
        const auto materials = Str::splitNumbers(area.dictionary()->text("drop_id"), ",");
        std::vector<int32_t> rarities;
        for (const int32_t material : materials)
            rarities.push_back(int32_t(world.record("materials", material).number("rare_id")));
        // Exactly as many as there are places, so an area with fewer materials fails as well as
        // one with more.
        EXPECT_EQ(materials.size(), size_t(world.define().DEF_REWARD_STAGE_DROP_MAX)) << id;
        EXPECT_EQ(Str::splitNumbers(area.dictionary()->text("rare_list"), ","), rarities) << id;
    }
}

// Lists have one line for it, which ends with the second number.
TEST(World, WeaponSkillsAreToldWholeInLists)
{
    const World world = readWorld();
    // The text is a format: "%d" takes the number and "%%" prints one percent sign, so 20 is shown
    // as "(20%)".
    for (const auto& [id, skill] : world.table("weapon_skills"))
        EXPECT_TRUE(skill.dictionary()->text("battle_detail").ends_with("(%d%%)")) << id;
}
