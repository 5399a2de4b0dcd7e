/*
 * Renames a player, redeems serial codes and stores the choice of push notifications, and builds
 * the reply parts for open serial campaigns and push settings. The table at the end ties each
 * request path to its handler and the fields it reads, and each part name to its builder. In
 * rename and set_input the checks come before the first change to the player, and the reply then
 * names the parts that the phone needs afresh. Campaigns come from the world's "serials" table,
 * while the codes a player has used up are kept in player.serials.
 */
#include <algorithm>
#include <chrono>
#include <cstdio>

#include "core/Str.h"
#include "server/Catalogue.h"
#include "server/Handlers.h"
#include "server/Text.h"

// What players change in the menu: their name and notifications, and serial codes that bring gifts.
namespace server {

namespace {

// The result is a pointer to a member of _Define and not the number itself, so rename can compare
// it directly with the success code and hand it on to refusal.
ReplyCode checkName(const Realm& realm, const std::string& name)
{
    // Full-width spaces are taken out before the test, so a name made of nothing else counts as
    // empty.
    if (trimmed(Str::strErase(name, "　")).empty()) return &_Define::DEF_RETURN_CODE_UNDER_WORD_ERROR;
    const int length = Str::getStringNum(trimmed(name));
    if (length > realm.define().DEF_USER_MAX_NAME) return &_Define::DEF_RETURN_CODE_OVER_WORD_ERROR;
    const std::string words = realm.world.table("names").text("forbidden");
    // takeUntil cuts one word after another off the view until nothing is left. The list must hold
    // no blank word: an empty string is found in every name, and every rename would be refused.
    for (std::string_view rest = words; !rest.empty();)
        if (name.find(trimmed(takeUntil(rest, "|"))) != name.npos)
            return &_Define::DEF_RETURN_CODE_NG_WORD_ERROR;
    return &_Define::DEF_RETURN_CODE_SUCCESS;
}

}  // namespace

Reply rename(Player& player, const Dictionary& request)
{
    const std::string& name = request.text("new_name");
    const ReplyCode code = checkName(player.realm, name);
    if (code != &_Define::DEF_RETURN_CODE_SUCCESS) return refusal(code);
    player.status.name = name;
    return success({"user_status"});
}

namespace {

// Seconds since 1970 of a "2014/06/30 23:59" in Taipei.
int64_t timeOf(const std::string& date)
{
    using namespace std::chrono;
    int y = 0, hours = 0, minutes = 0;
    unsigned m = 0, d = 0;
    std::sscanf(date.c_str(), "%d/%u/%u %d:%d", &y, &m, &d, &hours, &minutes);
    const sys_days day = year(y) / month(m) / std::chrono::day(d);
    // Taipei is 8 hours ahead of UTC, hence the subtraction. "1970/01/02 08:00" is day 1: (24 + 8
    // - 8) * 3600 = 86400.
    return (int64_t(day.time_since_epoch().count()) * 24 + hours - 8) * 3600 + minutes * 60;
}

bool isOver(const Realm& realm, const Dictionary& campaign)
{
    // The minute given counts only up to its first second: with 23:59 as the end, a code still
    // works at 23:59:00 and no longer at 23:59:01.
    return realm.now() > timeOf(campaign.text("entry_end_date"));
}

Reply set_input(Player& player, const Dictionary& request)
{
    const Realm& realm = player.realm;
    const std::string& code = request.text("code");
    const Dictionary& campaign = realm.world.record("serials", request.number("serial_id"));
    const std::vector<std::string> codes = Str::split(campaign.text("codes"), ",");
    // An empty code is ruled out by itself, so that a blank entry in the list can never match it.
    const bool isValid = !code.empty() && std::ranges::count(codes, code);
    if (!isValid || std::ranges::count(player.serials, code))
        return refusal(&_Define::DEF_RETURN_CODE_NO_ENABLE_CODE_ERROR);
    if (isOver(realm, campaign)) return refusal(&_Define::DEF_RETURN_CODE_NO_SEASON_ERROR);

    // Only the code is remembered, without its campaign, so a code listed in two campaigns works
    // once for each player.
    player.serials.push_back(code);
    const auto thing = describeReward(realm.world, readRecord<_NamedRewardData>(campaign));
    player.addGift(thing, campaign.text("present_title") + "：" + campaign.text("present_msg"));
    return success({"serial_input_data", "user_present"}).withList(rewardFiles(realm.world, thing));
}

Value serialInputData(const Player& player)
{
    Dictionary campaigns;
    for (const auto& [id, value] : player.realm.world.table("serials")) {
        // A copy, because the list of valid codes has to be removed before the campaign goes to
        // the phone.
        Dictionary campaign = *value.dictionary();
        if (isOver(player.realm, campaign)) continue;
        campaign.set("serial_id", id);
        campaign.erase("codes");
        campaigns.set(id, campaign);
    }
    return campaigns;
}

Reply set_push_setting(Player& player, const Dictionary& request)
{
    const _Define& d = player.realm.define();
    const Dictionary& setting = request.dictionary("push_setting");
    // The flags are built anew from zero, so a setting that is not above 0 is switched off.
    player.push_flg = 0;
    // The constants count bits from 1: a number of 3 sets 1 << 2, which is 4.
    for (const auto& [key, number] : {std::pair("act_push", d.DEF_PUSH_ACT_RECOVER),
                                      {"game_push", d.DEF_PUSH_GAME},
                                      {"management_push", d.DEF_PUSH_MANAGEMENT}})
        if (setting.number(key) > 0) player.push_flg |= 1u << (number - 1);
    const _UserStatus& status = player.status;
    // Points above the maximum count as none missing. With 7 of 10 points, time_act lies three
    // recovery times after rcvr_time.
    const int missing = std::max(0, status.act_max - status.act);
    return success({"user_setting", "time_explore"})
        .with("time_act", status.rcvr_time + int64_t(missing) * d.DEF_USER_ACT_RECOVERY_TIME);
}

Value userSetting(const Player& player)
{
    return Dictionary{{"push_flg", player.push_flg}};
}

}  // namespace

extern const Feature menu{
    .handlers =
        {{"menu/mystatus/set_name.php", rename, {text("new_name")}},
         {"menu/serial/set_input.php", set_input, {text("file_version"), text("code"), number("serial_id")}},
         {"menu/soundpush/set_push_setting.php",
          set_push_setting,
          {group("push_setting", {number("act_push"), number("game_push"), number("management_push")})}}},
    .parts = {{"serial_input_data", serialInputData}, {"user_setting", userSetting}},
};

}  // namespace server
