/*
 * Hands a player the rewards of a new day and describes them for the reply. login_bonus_give does
 * the giving at most once a day: it stamps bonus_day with today, then lets giveDay,
 * giveLoginCampaigns and giveCampaign put gifts in the box and move their counters on. The
 * functions listed under parts read those counters and stamps afterwards, so a repeated request on
 * the same day can be answered without giving again.
 */
#include "engine/data/Fill.h"
#include "records/home/LoginCampaignLib.h"
#include "server/Catalogue.h"
#include "server/Handlers.h"
#include "server/Missions.h"

// What players are given for coming back, at the first request of a day: the day's thing of a calendar, the
// presents of campaigns that count the days, and once those of a campaign that is announced.
namespace server {

// False until the tutorial is finished, so the first bonus waits for that. Afterwards it turns
// true when the day changes, and login_bonus_give makes it false again by storing today in
// bonus_day.
bool awaitsLoginBonus(const Player& player)
{
    return player.status.tuto_prog == player.realm.define().DEF_TUTORIAL_PROG_END &&
           player.bonus_day < player.realm.today();
}

namespace {

// So long they wait in the gift box.
constexpr int GiftDays = 30;

void giveDay(Player& player)
{
    const World& world = player.realm.world;
    // bonus_count is the day given last, so the record after it decides. With seven records, a
    // count of 6 leads to day 7, and a count of 7 finds no day 8 and starts over at 1. The days
    // must be numbered without gaps, since a gap would restart the calendar there.
    const bool isLast = !world.record("login_bonus", player.bonus_count + 1).exists();
    player.bonus_count = isLast ? 1 : player.bonus_count + 1;
    const auto thing =
        describeReward(world, readRecord<_NamedRewardData>(world.record("login_bonus", player.bonus_count)));
    player.addGift(thing, fill("登入獎勵・第%d天", player.bonus_count), GiftDays);
}

void giveLoginCampaigns(Player& player)
{
    for (const auto& [id, value] : player.realm.world.table("login_campaigns")) {
        const Dictionary& campaign = *value.dictionary();
        // Skipped before the count goes up, so days on which a campaign is not running do not use
        // up its presents.
        if (!player.realm.isOn(campaign)) continue;
        const auto presents = readRewards(player.realm.world, campaign.text("presents"));
        // Counts days with a login, not days of the calendar: who stays away for a day gets the
        // next present on return. The count keeps rising after the last present, which is how
        // loginCampaignData knows that all were had.
        const int day = ++player.login_campaigns[int32_t(toNumber(id))];
        // It is over for who has had all.
        if (day > int32_t(presents.size())) continue;
        // Day 1 takes the present at index 0.
        const auto& thing = presents[size_t(day - 1)];
        player.addGift(thing, campaign.text("present_msg"), GiftDays);
    }
}

// Gives the whole item list of the first running campaign that the player has not had yet. Further
// ones wait for the bonus of a later day.
void giveCampaign(Player& player)
{
    for (const auto& [key, value] : player.realm.world.table("campaigns")) {
        const Dictionary& campaign = *value.dictionary();
        const auto id = int32_t(toNumber(key));
        if (!player.realm.isOn(campaign) || player.campaigns.contains(id)) continue;
        // The entry bars the campaign from being given twice, and its day lets announced() find
        // it. This needs bonus_day to hold today already.
        player.campaigns[id] = player.bonus_day;
        for (const auto& thing : readRewards(player.realm.world, campaign.text("item_list")))
            player.addGift(thing, campaign.text("present_title") + "：" + campaign.text("present_msg"));
        // Only one is announced at a time.
        return;
    }
}

// The campaign that was announced with the last bonus, if one was.
Dictionary announced(const Player& player)
{
    for (const auto& [id, day] : player.campaigns) {
        if (day != player.bonus_day) continue;
        // A copy, because the id is added to it and the world's own record has to stay as it is.
        Dictionary campaign = player.realm.world.record("campaigns", id);
        campaign.set("campaign_id", id);
        return campaign;
    }
    return Dictionary::none();
}

Reply login_bonus_give(Player& player, const Dictionary&)
{
    // Who asks again has not heard the answer.
    if (awaitsLoginBonus(player)) {
        // Set before anything is given, since giveCampaign stamps its campaign with this day.
        player.bonus_day = player.realm.today();
        // Marks where the new gifts begin. It is kept in the player, so that a repeated request
        // still picks out the same gifts below.
        player.gift_before_bonus = player.last_gift;
        player.dropExpiredGifts();
        countDeed(player, "login");
        giveDay(player);
        giveLoginCampaigns(player);
        giveCampaign(player);
    }
    Reply reply = success({"login_bonus_data", "campaign_data", "campaign_item_data", "user_present",
                           "login_campaign_data", "user_mission", "user_event_quest", "event_area_data",
                           "event_extra_area_data", "user_event_extra_stage", "event_data", "user_status"})
                      .with("bonus_cnt", player.bonus_count)
                      .with("campaign_flg", announced(player).exists())
                      .with("local_time", player.realm.tomorrow());
    // Every phone has the pictures of items and materials.
    const _Define& d = player.realm.define();
    for (const auto& [id, gift] : player.gifts)
        if (id > player.gift_before_bonus &&
            (gift.kind == d.DEF_REWARD_KIND_CHARA || gift.kind == d.DEF_REWARD_KIND_WEAPON))
            reply.withList(rewardFiles(player.realm.world, {gift.pri_id, gift.kind}));
    return reply;
}

Value campaignData(const Player& player)
{
    const Dictionary campaign = announced(player);
    if (!campaign.exists()) return Dictionary();
    return Dictionary{{"1", campaign}};
}

Value campaignItemData(const Player& player)
{
    return writeList(readRewards(player.realm.world, announced(player).text("item_list")));
}

Value loginCampaignData(const Player& player)
{
    std::map<int32_t, _LoginCampaignData> campaigns;
    for (const auto& [id, day] : player.login_campaigns) {
        const Dictionary& campaign = player.realm.world.record("login_campaigns", id);
        const auto presents = readRewards(player.realm.world, campaign.text("presents"));
        // A day equal to the number of presents still passes: the last present was given with that
        // login and has to be shown.
        if (!player.realm.isOn(campaign) || day > int32_t(presents.size())) continue;
        auto& data = campaigns[id] = readRecord<_LoginCampaignData>(campaign);
        data.day = day;
        for (const auto& thing : presents) {
            if (!data.contents.empty()) data.contents += ",";
            // Presents are parted by commas and their eight fields by colons; the stamp is the
            // campaign's and so the same in each of them.
            data.contents +=
                fill("%d:%d:%d:%d:%s:%d:%d:%d", thing.kind, thing.pri_id, thing.num,
                     campaign.number("stamp_id"), thing.name, thing.tribe_id, thing.attr_id, thing.rare_id);
        }
    }
    return writeMap(campaigns);
}

}  // namespace

// Without extern a const at namespace scope would be visible in this file alone.
extern const Feature bonuses{
    .handlers = {{"login_bonus/give.php", login_bonus_give, {text("file_version")}}},
    .parts = {{"campaign_data", campaignData},
              {"campaign_item_data", campaignItemData},
              {"login_campaign_data", loginCampaignData}},
    .tables = {{"login_bonus_data", "login_bonus", "day"}},
};

}  // namespace server
