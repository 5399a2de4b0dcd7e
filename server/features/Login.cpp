#include "engine/Fill.h"
#include "server/Catalogue.h"
#include "server/Handlers.h"

// What a phone is told at each login.
namespace server {

namespace {

Reply download_user(Player& player, const Dictionary&)
{
    thankForHelp(player);
    const std::string& version = player.realm.world.version();
    return success({"user_status", "user_setting", "user_item", "country_data", "area_data", "stage_data",
                    "explore_data", "event_area_data", "event_stage_data", "user_area_drop", "user_mission",
                    "mission_cnt_data", "user_account_grade", "next_user_account_grade"})
        .with("file_version", version)
        .with("master_version", version)
        .with("release_version", "1.0.0")
        // No build is under review here.
        .with("apply_version", "0.0.0");
}

Reply download_chara(Player& player, const Dictionary&)
{
    Reply reply = success({"user_party", "user_chara", "user_explore"});
    for (const auto& [u_id, chara] : player.charas)
        reply.withList(charaFiles(player.realm.world, chara.chara_id));
    return reply;
}

Reply download_weapon(Player& player, const Dictionary&)
{
    Reply reply = success({"user_weapon", "user_create_weapon", "alchemy_base_material", "user_material_num",
                           "user_material", "weapon_img_id"});
    // Those who carry no weapon fight with that of the id 0.
    reply.withList(weaponFiles(player.realm.world, 0));
    for (const auto& [u_id, weapon] : player.weapons)
        reply.withList(weaponFiles(player.realm.world, weapon.weapon_id));
    return reply;
}

Reply download_present(Player&, const Dictionary&)
{
    return success({"user_present", "user_present_hist"});
}

Reply download_friend(Player& player, const Dictionary&)
{
    const World& world = player.realm.world;
    Reply reply = success({"help_user", "user_friend_apply"});
    for (const auto& [id, person] : world.table("people")) {
        reply.withList(charaFiles(world, uint32_t(person.dictionary()->number("chara_id"))));
        reply.withList(weaponFiles(world, uint32_t(person.dictionary()->number("weapon_id"))));
    }
    return reply;
}

Reply download_event(Player&, const Dictionary&)
{
    return success();
}

// The files that all players have. The phone fetches those that have changed.
Reply download_files(Player& player, const Dictionary& request)
{
    const World& world = player.realm.world;
    const _Define& d = world.define();
    Reply reply = success().with("dl_ver", world.version());
    if (request.text("dl_ver") == world.version()) return reply;
    const auto add = [&](const std::string& pattern, const char* table, const char* key = nullptr) {
        for (const auto& [id, record] : world.table(table))
            reply.withFiles({fill(pattern, key ? record.dictionary()->text(key) : id)});
    };
    add(d.DEF_IMG_ITEM_PATH, "items");
    add(d.DEF_IMG_MATERIAL_PATH, "materials");
    add(d.DEF_IMG_ACT_SKILL_PATH, "act_skills");
    add(d.DEF_IMG_BATTLE_BG_PATH, "stages", "bg_id");
    add(d.DEF_IMG_INFO_BANNER_PATH, "banners", "img_path");
    for (int8_t place :
         {d.DEF_IMG_BG_ID_HELL, d.DEF_IMG_BG_ID_CASTLE, d.DEF_IMG_BG_ID_BOURG, d.DEF_IMG_BG_ID_DIMENSION})
        reply.withFiles({fill(d.DEF_IMG_BATTLE_BG_PATH, place)});
    return reply;
}

Reply download_etc(Player&, const Dictionary&)
{
    return success({"powerup_data", "banner_data", "gacha_data", "serial_input_data", "ext_link_data",
                    "arousal_data", "arousal_material_data", "chara_story_data", "chara_story_stage_data",
                    "login_popup_data", "user_battle_incentive"});
}

Value powerupData(const Player& player)
{
    return player.realm.world.table("growth");
}

// What a material's rarity counts.
Value arousalMaterialData(const Player& player)
{
    Dictionary points;
    for (const auto& [id, rarity] : player.realm.world.table("arousal"))
        points.set(id, Dictionary{{"rare_id", id}, {"point", rarity.dictionary()->text("material")}});
    return points;
}

}  // namespace

const Feature login{
    .handlers = {{"login/download_user.php", download_user},
                 {"login/download_chara.php", download_chara},
                 {"login/download_weapon.php", download_weapon},
                 {"login/download_present.php", download_present},
                 {"login/download_friend.php", download_friend},
                 {"login/download_event.php", download_event},
                 {"login/download_files.php", download_files},
                 {"login/download_etc.php", download_etc}},
    .openers = {},
    .parts = {{"powerup_data", powerupData}, {"arousal_material_data", arousalMaterialData}},
    .tables = {{"banner_data", "banners", "myp_bnr_id"},
               {"gacha_data", "gacha", "gacha_id"},
               {"ext_link_data", "links", "ext_link_id"},
               {"arousal_data", "arousal", "rare_id"},
               {"login_popup_data", "login_popups", "popup_id"}},
};

}  // namespace server
