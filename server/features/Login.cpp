/*
 * Answers the requests that a phone makes at login, each for its own share of the data. Where its
 * share needs it, a handler first brings the player up to date, then names the parts of the reply
 * and adds the files that go with them. success gets only the names and no player, so the values
 * of the parts are worked out after those changes. download_files instead gathers the files common
 * to all players and sends the list only when its version differs from the phone's.
 */
#include "engine/data/Digest.h"
#include "engine/data/Fill.h"
#include "server/Catalogue.h"
#include "server/Draws.h"
#include "server/ExtraEvent.h"
#include "server/Handlers.h"
#include "server/Missions.h"
#include "server/People.h"
#include "server/Quests.h"
#include "server/Raid.h"
#include "server/Season.h"
#include "server/Tower.h"

// What a phone is told at each login.
namespace server {

namespace {

Reply download_user(Player& player, const Dictionary&)
{
    // These stand before the reply so that parts such as user_mission show the player as these
    // steps leave them.
    followNewStages(player);
    thankForHelp(player);
    rewardClimb(player);
    sendMissionRewards(player);
    const std::string& version = player.realm.world.version();
    return success({"user_status", "user_setting", "user_item", "country_data", "area_data", "stage_data",
                    "explore_data", "event_area_data", "event_stage_data", "user_area_drop",
                    "user_event_quest", "battle_result_stage_data", "user_mission", "mission_cnt_data",
                    "user_account_grade", "next_user_account_grade", "release_version", "apply_version"})
        .with("file_version", version)
        .with("master_version", version);
}

Reply download_chara(Player& player, const Dictionary&)
{
    Reply reply = success({"user_party", "user_chara", "user_explore"});
    // Files go by chara_id, not by the key under which the player owns the character.
    for (const auto& [u_id, chara] : player.charas)
        reply.withFiles(charaFiles(player.realm.world, chara.chara_id));
    return reply;
}

Reply download_weapon(Player& player, const Dictionary&)
{
    Reply reply = success({"user_weapon", "user_create_weapon", "alchemy_base_material", "user_material_num",
                           "user_material", "weapon_img_id"});
    // Those who carry no weapon fight with that of the id 0.
    reply.withFiles(weaponFiles(player.realm.world, 0));
    for (const auto& [u_id, weapon] : player.weapons)
        reply.withFiles(weaponFiles(player.realm.world, weapon.weapon_id));
    return reply;
}

Reply download_present(Player& player, const Dictionary&)
{
    // Expired gifts go first, so that neither the parts nor the loop below speak of them.
    player.dropExpiredGifts();
    Reply reply = success({"user_present", "user_present_hist"});
    for (const auto& [u_id, gift] : player.gifts)
        reply.withFiles(rewardFiles(player.realm.world, {gift.pri_id, gift.kind}));
    return reply;
}

Reply download_friend(Player& player, const Dictionary&)
{
    meetPeople(player);
    std::vector<uint32_t> people = helpersOf(player);
    // Those who have applied are added to the helpers, so the files of their leaders are sent as
    // well. Ids for which findPerson finds nobody are passed over below.
    for (const auto& [own_id, since] : player.state<Friendships>().applicants) people.push_back(own_id);
    Reply reply = success({"help_user", "user_friend_apply"});
    for (uint32_t own_id : people)
        if (const auto person = findPerson(player.realm, own_id)) {
            reply.withFiles(charaFiles(player.realm.world, person->leader.chara.chara_id));
            reply.withFiles(weaponFiles(player.realm.world, person->leader.weapon.weapon_id));
        }
    return reply;
}

// The parts of what does not run are not there.
Reply download_event(Player& player, const Dictionary&)
{
    // Comes first, so that raidFiles and the raid parts see the player as it leaves them.
    followRaid(player);
    return success({"event_data",
                    "event_after_data",
                    "event_gacha_data",
                    "event_gacha_after_data",
                    "event_extra_area_data",
                    "event_extra_stage_data",
                    "event_extra_point_data",
                    "event_extra_point_after_data",
                    "event_extra_data",
                    "event_extra_gacha_data",
                    "user_event_extra",
                    "user_event_extra_stage",
                    "user_event_extra_after",
                    "event_raid_area_data",
                    "event_raid_stage_data",
                    "event_raid_time_data",
                    "event_raid_assist_list_data",
                    "user_event_raid",
                    "user_event_raid_assist",
                    "user_event_raid_incentive",
                    "event_tower_area_data",
                    "event_tower_stage_data",
                    "user_event_tower_data",
                    "user_event_tower_stage_data",
                    "after_event_tower_area_data",
                    "after_user_event_tower_data"})
        .withFiles(raidFiles(player))
        .withFiles(extraFiles(player.realm));
}

// The pictures that all players have: one for each record of a table, named by its id or by one of its
// values.
struct Pictures {
    // A pointer to a member, so that the table can be constexpr while the pattern itself is read
    // from the realm's _Define at each request.
    std::string _Define::*path;
    const char* table;
    // Null means that the record's id fills the pattern; otherwise its value under this key does.
    // A stage 12 with a bg_id of 5 thus gets its stage picture by 12 and its background by 5.
    const char* key = nullptr;
};
// A table may stand here several times, once for each kind of picture that its records need. A
// picture named by one value of a record needs just a new row; what takes two values or has a
// fixed id is added in download_files.
constexpr Pictures pictures[] = {
    {&_Define::DEF_IMG_ITEM_PATH, "items"},
    {&_Define::DEF_IMG_MATERIAL_PATH, "materials"},
    {&_Define::DEF_IMG_WEAPON_THUM_PATH, "recipes"},
    {&_Define::DEF_IMG_ACT_SKILL_PATH, "act_skills"},
    {&_Define::DEF_IMG_BATTLE_BG_PATH, "stages", "bg_id"},
    {&_Define::DEF_IMG_BATTLE_BG_PATH, "event_stages", "bg_id"},
    {&_Define::DEF_IMG_AREA_LIST_PATH, "areas"},
    {&_Define::DEF_IMG_AREA_BG_PATH, "areas"},
    {&_Define::DEF_IMG_STAGE_PATH, "stages"},
    {&_Define::DEF_IMG_BATTLE_BG_PATH, "events", "img_id"},
    {&_Define::DEF_IMG_EVENT_PATH, "events"},
    {&_Define::DEF_IMG_EVENT_BANNER_PATH, "events"},
    {&_Define::DEF_IMG_EVENT_GACHA_BANNER_PATH, "boxes"},
    {&_Define::DEF_IMG_EVENT_EXTRA_GACHA_GACHA_BANNER_PATH, "boxes"},
    {&_Define::DEF_IMG_EVENT_EXTRA_AREA_PATH, "extra_areas", "img_id"},
    {&_Define::DEF_IMG_EVENT_EXTRA_STAGE_PATH, "extra_stages"},
    {&_Define::DEF_IMG_BATTLE_BG_PATH, "extra_stages", "bg_id"},
    {&_Define::DEF_IMG_EVENT_AREA_LIST_PATH, "event_areas", "img_id"},
    {&_Define::DEF_IMG_EVENT_AREA_BG_PATH, "event_areas", "img_id"},
    {&_Define::DEF_IMG_EVENT_STAGE_PATH, "event_stages"},
    {&_Define::DEF_IMG_PICTUREBOOK_UI_CAPTER_PATH, "countries"},
    {&_Define::DEF_IMG_STORY_BANNER_PATH, "stories"},
    {&_Define::DEF_IMG_STORY_STAGE_BANNER_PATH, "story_stages"},
    {&_Define::DEF_IMG_INFO_BANNER_PATH, "banners", "img_path"},
    {&_Define::DEF_IMG_LOGIN_POPUP_PATH, "login_popups", "img_id"},
    {&_Define::DEF_IMG_LOGIN_CAMPAIGN_BANNER_PATH, "login_campaigns", "banner_id"},
};

Reply download_files(Player& player, const Dictionary& request)
{
    const _Define& d = player.realm.define();
    std::vector<std::string> files;
    for (const auto& [path, table, key] : pictures)
        for (const auto& [id, record] : player.realm.world.table(table))
            if (record.dictionary())
                files.push_back(fill(d.*path, key ? record.dictionary()->text(key) : id));
    for (const auto& [id, record] : player.realm.world.table("events"))
        files.push_back(fill("img/event/%s_rank.png", id));
    // This pattern takes two values, the event and the id of the record, which a row of Pictures
    // cannot express.
    for (const auto& [id, block] : player.realm.world.table("tower_stages"))
        files.push_back(fill(d.DEF_IMG_EVENT_TOWER_STAGE_PATH, block.dictionary()->number("event_id"), id));
    for (int16_t place :
         {d.DEF_IMG_BG_ID_HELL, d.DEF_IMG_BG_ID_CASTLE, d.DEF_IMG_BG_ID_BOURG, d.DEF_IMG_BG_ID_DIMENSION})
        files.push_back(fill(d.DEF_IMG_BATTLE_BG_PATH, place));
    for (std::string& file : drawFiles(player.realm.world)) files.push_back(std::move(file));
    // readFirstClear may give nothing for a record, which then adds no files.
    for (const char* table : {"areas", "event_stages", "extra_stages", "tower_stages", "raid_rewards"})
        for (const auto& [id, stage] : player.realm.world.table(table))
            if (const auto reward = readFirstClear(player.realm.world, *stage.dictionary()))
                for (std::string& file : rewardFiles(player.realm.world, *reward))
                    files.push_back(std::move(file));

    // A list that the phone knows already is not sent again.
    std::string contents;
    // Both path and digest go in, so the version changes when a file is added, dropped or given
    // new contents, and also when the order of the list changes. The steps above therefore have to
    // add their files in the same order each time.
    for (const std::string& path : files) contents += path + player.realm.assets.md5(path);
    const std::string version = Digest::md5(contents);
    // dl_ver is sent either way, for the phone to give back next time. One with no version or
    // another one gets the whole list, not just the differences.
    Reply reply = success().with("dl_ver", version);
    return request.text("dl_ver") == version ? reply : reply.withFiles(files);
}

// std::exchange leaves an empty record with the player, so a later call still carries
// user_battle_incentive, but with default values until there are new thanks.
Reply download_etc(Player& player, const Dictionary&)
{
    // Thanks are told once.
    return success({"powerup_data", "banner_data", "gacha_data", "serial_input_data", "ext_link_data",
                    "arousal_data", "arousal_material_data", "chara_story_data", "chara_story_stage_data",
                    "login_popup_data", "payment_bonus_data"})
        .with("user_battle_incentive", writeRecord(std::exchange(player.thanks, {})));
}

Value releaseVersion(const Player&)
{
    return "1.0.0";
}

// The build that the store is reviewing: none.
Value applyVersion(const Player&)
{
    return "0.0.0";
}

// What a table announces now. What is about an event is there while it runs, and what leads to results while
// they can be seen.
Value announcements(const Player& player, const char* table, const char* id, const char* start,
                    const char* end)
{
    constexpr int Results = 8;
    const Realm& realm = player.realm;
    // A player counts as new while nothing is stored here, which reads as 0, or when the stored
    // time is not before today's midnight. Someone who began at 23:00 thus sees the entries marked
    // not_at_first an hour later.
    const int64_t begun = player.state<Friendships>().begun;
    const bool isFirstDay = !begun || begun >= Realm::midnight(realm.today());
    Dictionary all;
    for (const auto& [key, value] : realm.world.table(table)) {
        // A copy, since the id and perhaps new times are written into it and the world's table has
        // to stay as it is.
        Dictionary one = *value.dictionary();
        one.set(id, key);
        if (isFirstDay && one.number("not_at_first")) continue;
        // These entries take their times from the event that eventBefore gives; an event_id of
        // their own is not looked at. When there is no such event, shown by an id below 1, they
        // are left out.
        if (one.number("scene_no") == Results) {
            const _EventAfterData event = eventBefore(realm);
            if (event.event_id < 1) continue;
            one.set(start, event.after_start_time);
            one.set(end, event.after_end_time);
        } else if (const int64_t about = one.number("event_id")) {
            // An entry about event 7 is dropped while event 6 runs; while 7 runs, the event's
            // times replace its own. An entry whose event_id is 0 does not come here and keeps the
            // dates of the table.
            const _EventAfterData event = eventNow(realm);
            if (event.event_id != about) continue;
            one.set(start, event.start_time);
            one.set(end, event.end_time);
        }
        // This check comes last because the times may just have been replaced. start and end are
        // the names of keys, which differ between banners and popups.
        if (realm.isOn(one, start, end)) all.set(key, std::move(one));
    }
    return all;
}

Value bannerData(const Player& player)
{
    return announcements(player, "banners", "myp_bnr_id", "start_date", "end_date");
}

Value loginPopupData(const Player& player)
{
    return announcements(player, "login_popups", "popup_id", "start_time", "end_time");
}

}  // namespace

// download_user names release_version and apply_version in its reply, and download_etc names
// banner_data, login_popup_data and ext_link_data. A name changed here has to be changed in those
// lists too.
extern const Feature login{
    .handlers = {{"login/download_user.php",
                  download_user,
                  {flag("last_login_update_flg"), text("file_version"), number("country_id"),
                   number("area_id"), number("stage_id")}},
                 {"login/download_chara.php", download_chara, {text("file_version")}},
                 {"login/download_weapon.php", download_weapon, {text("file_version")}},
                 {"login/download_present.php", download_present, {text("file_version")}},
                 {"login/download_friend.php", download_friend, {text("file_version")}},
                 {"login/download_event.php", download_event},
                 {"login/download_files.php", download_files, {text("dl_ver")}},
                 {"login/download_etc.php", download_etc, {text("file_version")}}},
    .parts = {{"banner_data", bannerData},
              {"login_popup_data", loginPopupData},
              {"release_version", releaseVersion},
              {"apply_version", applyVersion}},
    .tables = {{"ext_link_data", "links", "ext_link_id"}},
};

}  // namespace server
