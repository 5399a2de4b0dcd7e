/*
 * Turns paid orders into premium currency and sells packs, capacity and item effects for it.
 * creditPurchases walks the orders, credits each new one with its first-purchase and campaign
 * gifts, then pays out monthly cards; the reply parts and shop_get_lomix_end read the state it
 * leaves in Purchases and all_payment. packs builds the list of what is on sale for one kind of
 * item, and buyPack checks a purchase against that same list. Healing, reviving and hastening each
 * exist in two forms made from one template, which either takes an item from the player or charges
 * currency in its place.
 */
#include <algorithm>
#include <set>

#include "core/Str.h"
#include "engine/data/Fill.h"
#include "records/shop/ShopLib.h"
#include "server/Battles.h"
#include "server/Catalogue.h"
#include "server/Handlers.h"
#include "server/Purchases.h"

// What is sold for premium currency, the currency itself, and items used where they are needed.
namespace server {

namespace {

constexpr ReplyCode Dishonest = &_Define::DEF_RETURN_CODE_PARAM_ERROR;
constexpr int32_t RevivalPrice = 100;
constexpr int32_t CardPointsADay = 150;

// The campaign that is on, with its id; does not exist between two.
std::pair<int32_t, const Dictionary&> runningCampaign(const Realm& realm)
{
    // If two campaigns overlap, the first in the table wins. The pair holds a reference to the
    // campaign and no copy, so it must not outlive the world's table.
    for (const auto& [id, value] : realm.world.table("payment_bonus"))
        if (realm.isOn(*value.dictionary())) return {int32_t(toNumber(id)), *value.dictionary()};
    return {0, Dictionary::none()};
}

// A campaign's rewards stand in the order of the amounts that earn them.
struct Step {
    int32_t points;
    _NamedRewardData reward;
};
// Pairs the rewards with the comma-separated amounts by position and drops what is left over when
// one list is longer. Rewards A, B, C with steps "500,1000" give 500 for A and 1000 for B.
// paymentBonusData takes the first amount not yet reached as the next one, so the amounts have to
// rise.
std::vector<Step> stepsOf(const World& world, const Dictionary& campaign)
{
    std::vector<Step> steps;
    const auto rewards = readRewards(world, campaign.text("rewards"));
    const std::vector<std::string> points = Str::split(campaign.text("steps"), ",");
    for (size_t step = 0; step < std::min(rewards.size(), points.size()); ++step)
        steps.push_back({int32_t(toNumber(points[step])), rewards[step]});
    return steps;
}

std::vector<_NamedRewardData> firstGifts(const World& world)
{
    return readRewards(world, world.table("packs").text("first_purchase"));
}

// Books one order. Nothing in here would notice a repeat, so the caller has to see to it that an
// order comes through once.
void credit(Player& player, const Dictionary& product)
{
    const World& world = player.realm.world;
    auto& purchases = player.state<Purchases>();
    const auto points = int32_t(product.number("gold"));
    if (!player.all_payment)
        for (const auto& gift : firstGifts(world)) player.addGift(gift, "初次購買獎勵：感謝您的支持！");
    // What was paid for has no limit.
    player.status.purchase_lomix += points;
    // Has to follow the first-purchase check above. Once an order has added points, the next one
    // in the same run no longer counts as the first.
    player.all_payment += points;

    const auto& [id, campaign] = runningCampaign(player.realm);
    if (!campaign.exists()) return;
    // Starts at zero for a campaign the player has not bought in yet. A reward is due when this
    // order carries the total across its amount: at 300 bought, an order of 800 reaches 1100 and
    // earns the steps at 500 and 1000 together. A later order starts from 1100 and earns neither
    // again.
    int32_t& bought = purchases.campaigns[id];
    for (const auto& [needed, reward] : stepsOf(world, campaign))
        if (bought < needed && bought + points >= needed)
            player.addGift(reward, "累計購買獎勵：感謝您的支持！");
    bought += points;
}

// Each day up to today that one of the player's cards covers, whenever its purchase was heard of.
void payMonthlyCards(Player& player, const std::vector<const Dictionary*>& cards)
{
    // The last day paid so far, shared by all of the player's cards. Counting resumes on the day
    // after it, so a second run on the same day adds nothing.
    int32_t& paid = player.state<Purchases>().card_day;
    // A set, because two cards may cover the same day, which is still paid once.
    std::set<int32_t> days;
    for (const Dictionary* card : cards) {
        // The day of card_until is itself not covered. For a card from day 10 until day 15, with
        // day 11 paid last and today being day 13, days 12 and 13 go in. That makes 2 * 150 = 300
        // points and moves paid to 13.
        const int32_t after = Realm::dayOf(card->number("card_until"));
        for (int32_t day = std::max(paid + 1, Realm::dayOf(card->number("card_from")));
             day < after && day <= player.realm.today(); ++day)
            days.insert(day);
    }
    player.status.give_lomix += int32_t(days.size()) * CardPointsADay;
    // The set is sorted, so its last element is the latest day. Without new days the mark stays
    // where it is.
    if (!days.empty()) paid = *days.rbegin();
}

}  // namespace

// Can be run repeatedly: an order already in the player's list is not credited again, and card
// days are held back by card_day.
void creditPurchases(Player& player)
{
    // Taken before anything is credited, so that shop_get_lomix_end can tell what this run
    // changed. The next run overwrites it, even if it finds no new order.
    player.state<Purchases>().before = player.all_payment;
    const std::string own_id = toText(int64_t{player.own_id});
    std::vector<const Dictionary*> cards;
    for (const auto& [order, value] : player.realm.accounts.orders) {
        const Dictionary& bought = *value.dictionary();
        if (bought.text("uid") != own_id) continue;
        // Collected ahead of the check for credited orders, since a card goes on paying on the
        // days after its order was credited.
        if (bought.has("card_from")) cards.push_back(&bought);
        auto& credited = player.state<Purchases>().orders;
        if (std::ranges::count(credited, order)) continue;
        credited.push_back(order);
        credit(player, player.realm.world.table("products").dictionary(bought.text("product_id")));
    }
    payMonthlyCards(player, cards);
}

namespace {

// The packs of an item of this kind, by their ids.
template <auto Kind>
Value packs(const Player& player)
{
    const World& world = player.realm.world;
    const _Define& d = world.define();
    Dictionary list;
    for (const auto& [id, value] : world.table("packs")) {
        if (!value.dictionary() || !player.realm.isOn(*value.dictionary())) continue;
        const int64_t kind = world.record("items", value.dictionary()->number("item")).number("kind");
        const bool isTicket =
            kind != d.DEF_ITEM_KIND_HEAL && kind != d.DEF_ITEM_KIND_REVIVAL && kind != d.DEF_ITEM_KIND_TIME;
        // Any kind other than heal, revival and time counts as a ticket, and the
        // DEF_ITEM_KIND_GOLD_GACHA form takes all of those, not just items of exactly that kind.
        // The other forms want an exact match.
        if (Kind == &_Define::DEF_ITEM_KIND_GOLD_GACHA ? !isTicket : kind != d.*Kind) continue;
        Dictionary pack = *value.dictionary();
        // From here on item_id means the id of the pack, not of the item inside it. buyPack
        // expects this id in the request and finds the real item under "item".
        pack.set("item_id", id);
        list.set(toText(int64_t(list.size() + 1)), std::move(pack));
    }
    return list;
}

// Shows how far the player is in the running campaign and the nearest reward still ahead. At 600
// points with steps at 500 and 1000, point_next becomes 1000. When no step is left, the loop fills
// in nothing and the reward fields keep what readRecord gave them.
Value paymentBonusData(const Player& player)
{
    const auto& [id, campaign] = runningCampaign(player.realm);
    if (!campaign.exists()) return Dictionary::none();
    auto data = readRecord<_ShopPaymentBonusData>(campaign);
    data.campaign_id = id;
    const auto& bought = player.state<Purchases>().campaigns;
    // Asks with contains first, because the map is const here and a missing campaign simply means
    // zero points.
    data.point_now = bought.contains(id) ? bought.at(id) : 0;
    for (const auto& [needed, reward] : stepsOf(player.realm.world, campaign)) {
        if (needed <= data.point_now) continue;
        data.point_next = needed;
        data.reward_kind = reward.kind;
        data.reward_pri_id = int32_t(reward.pri_id);
        data.reward_num = reward.num;
        data.reward_name = reward.name;
        data.reward_attr_id = reward.attr_id;
        data.reward_tribe_id = reward.tribe_id;
        data.reward_rare_id = reward.rare_id;
        break;
    }
    return writeRecord(data);
}

// Covers the packs that are not on sale at the moment as well, unlike packs, which leaves them
// out.
std::vector<std::string> shopFiles(const Player& player)
{
    const World& world = player.realm.world;
    const _Define& d = world.define();
    std::vector<std::string> files;
    for (const auto& [id, value] : world.table("packs")) {
        if (!value.dictionary()) continue;
        files.push_back(fill(d.DEF_IMG_SHOP_GACHA_TICKET_ICON_PATH, id));
        files.push_back(fill(d.DEF_IMG_SHOP_GACHA_TICKET_NAME_PATH, id));
        for (auto path :
             {&_Define::DEF_IMG_SHOP_HEAL_BARGAIN_PATH, &_Define::DEF_IMG_SHOP_REVIVAL_BARGAIN_PATH,
              &_Define::DEF_IMG_SHOP_TIME_BARGAIN_PATH, &_Define::DEF_IMG_SHOP_GACHA_TICKET_BARGAIN_PATH})
            files.push_back(fill(d.*path, value.dictionary()->text("bargain_id")));
    }
    const auto& [id, campaign] = runningCampaign(player.realm);
    files.push_back(fill(d.DEF_IMG_SHOP_PAYMENT_BONUS_BANNER_PATH, campaign.text("bnr_id")));
    for (const auto& [points, reward] : stepsOf(world, campaign))
        for (std::string& file : rewardFiles(world, reward)) files.push_back(std::move(file));
    return files;
}

// What the phone's store sells, in case the publisher does not say.
Dictionary settlementData(const World& world)
{
    Dictionary products;
    for (const auto& [id, value] : world.table("products"))
        products.set(toText(int64_t(products.size() + 1)),
                     Dictionary{{"id", id},
                                {"pr", value.dictionary()->text("price")},
                                {"pt", value.dictionary()->text("gold")}});
    return products;
}

Reply shop_download(Player& player, const Dictionary&)
{
    return success({"user_status", "user_item", "heal_data", "revival_data", "time_data", "gacha_ticket_data",
                    "payment_bonus_data"})
        .with("settlement_data", settlementData(player.realm.world))
        .withList(shopFiles(player));
}

// The game asks after a purchase, which has been credited just now. What came by a login is no news.
Reply shop_get_lomix_end(Player& player, const Dictionary&)
{
    const World& world = player.realm.world;
    // The total from ahead of the latest creditPurchases run, so both flags below compare the two
    // sides of that run. first_campaign is true only if the total rose from zero, and only then
    // does the reply carry the list of first gifts.
    const int32_t before = player.state<Purchases>().before;
    Reply reply = success({"user_status", "user_present", "user_account_grade", "next_user_account_grade",
                           "payment_bonus_data"});
    reply.with("update_grade", gradeFor(world, player.all_payment) > gradeFor(world, before));
    reply.with("first_campaign", !before && player.all_payment);
    if (before || !player.all_payment) return reply;
    return reply.with("first_campaign_data", writeList(firstGifts(world)));
}

// Buys one pack by the id that packs hands out as item_id. A known pack outside its period gets a
// code of its own; an unknown id, a pack of another kind and a failed payment all end as
// Dishonest.
template <auto Kind>
Reply buyPack(Player& player, const Dictionary& request)
{
    // Copied, since the Value that packs returns lives only until the end of this statement.
    const Dictionary sold = *packs<Kind>(player).dictionary();
    const Dictionary& pack = player.realm.world.record("packs", request.number("item_id"));
    const bool isSold = std::ranges::any_of(sold, [&](const auto& one) {
        return one.value.dictionary()->number("item_id") == request.number("item_id");
    });
    if (pack.exists() && !isSold && !player.realm.isOn(pack))
        return refusal(&_Define::DEF_RETURN_CODE_SHOP_PURCHASE_PERIOD_END);
    // spend runs only once the pack is known to be on sale, so the other refusals cost the player
    // nothing.
    if (!isSold || !player.spend(&_UserStatus::lomix, int32_t(pack.number("price"))))
        return refusal(Dishonest);
    player.items[int32_t(pack.number("item"))] += int32_t(pack.number("num"));
    return success({"user_status", "user_item"});
}

Reply shop_set_chara_ext(Player& player, const Dictionary&)
{
    const _Define& d = player.realm.define();
    const int max = player.status.chara_max + d.DEF_SHOP_CHARA_LIMIT_ADD;
    // The limit is tested on the size after the extension, so a step that would pass it is refused
    // whole and not cut to fit. spend stands last in the condition to keep that refusal free of
    // charge.
    if (max > d.DEF_MAX_CHARA || !player.spend(&_UserStatus::lomix, d.DEF_SHOP_CHARA_LIMIT_PRICE))
        return refusal(Dishonest);
    player.status.chara_max = int16_t(max);
    return success({"user_status"});
}

Reply shop_set_weapon_ext(Player& player, const Dictionary&)
{
    const _Define& d = player.realm.define();
    const int max = player.status.weapon_max + d.DEF_SHOP_WEAPON_LIMIT_ADD;
    // Weapons have a second bound, the number of extensions bought so far, which must be counted
    // up below for it to hold.
    if (max > d.DEF_MAX_WEAPON || player.status.weapon_ext_cnt >= d.DEF_SHOP_WEAPON_EXT_MAX ||
        !player.spend(&_UserStatus::lomix, d.DEF_SHOP_WEAPON_LIMIT_PRICE))
        return refusal(Dishonest);
    player.status.weapon_max = int16_t(max);
    ++player.status.weapon_ext_cnt;
    return success({"user_status"});
}

// So many of an item, or their price.
bool payFor(Player& player, int32_t item, int32_t num, bool isOwned, int32_t price)
{
    if (isOwned) return Player::spend(player.items, item, num);
    return player.spend(&_UserStatus::lomix, num * price);
}
int32_t priceOf(const Player& player, int32_t item)
{
    return int32_t(player.realm.world.record("items", item).number("price"));
}

Reply paid(bool withItem, std::vector<std::string> parts = {})
{
    parts.push_back("user_status");
    if (withItem) parts.push_back("user_item");
    return success(std::move(parts));
}

// A player whose act is already full gets an ordinary reply and pays nothing, in either form.
template <bool IsOwned>
Reply heal(Player& player, const Dictionary&)
{
    const int32_t item = player.realm.define().DEF_ITEM_ID_HEAL;
    player.recoverAct();
    // They may have come back while the player thought about it.
    if (player.status.act >= player.status.act_max) return paid(IsOwned);
    if (!payFor(player, item, 1, IsOwned, priceOf(player, item))) return refusal(Dishonest);
    player.fillAct();
    return paid(IsOwned);
}

// Only for a battle that is under way.
template <bool IsOwned>
Reply revive(Player& player, const Dictionary&)
{
    auto& promise = player.state<BattlePromise>();
    const int32_t item = player.realm.define().DEF_ITEM_ID_REVIVAL;
    // The currency form charges the fixed RevivalPrice, while heal and hasten read their price
    // from the items table. payFor comes last, so asking outside a battle uses up nothing.
    if (!promise.hasBegun || promise.isSettled || !payFor(player, item, 1, IsOwned, RevivalPrice))
        return refusal(Dishonest);
    ++promise.revivals;
    return paid(IsOwned);
}

// Cuts an expedition short by a fixed time for each piece spent, charging no more pieces than are
// needed, rounded up. If saved were 600 with 1500 seconds left and 5 pieces asked for, (1500 +
// 599) / 600 gives 3, so 3 are paid for.
template <bool IsOwned>
Reply hasten(Player& player, const Dictionary& request)
{
    const _Define& d = player.realm.define();
    const auto party = player.expeditions.find(int32_t(request.number("party_id")));
    const int64_t now = player.realm.now(), saved = d.DEF_ITEM_TIME_USE_VAL;
    if (party == player.expeditions.end() || !party->second.clear_time || request.number("num") < 1)
        return refusal(Dishonest);
    // The party has come nearer while the player was asked: only what is still needed goes.
    const int64_t left = std::max<int64_t>(0, party->second.clear_time - now),
                  num = std::min(request.number("num"), (left + saved - 1) / saved);
    if (!payFor(player, d.DEF_ITEM_ID_TIME, int32_t(num), IsOwned, priceOf(player, d.DEF_ITEM_ID_TIME)))
        return refusal(Dishonest);
    const int64_t back = party->second.clear_time - num * saved;
    // Held at now when the last piece overshoots. In the case of 3 pieces for 1500 seconds, back
    // lies 300 seconds in the past, so clear_time becomes now and local_time is sent as 0.
    party->second.clear_time = int32_t(std::max(now, back));
    return paid(IsOwned, {"user_explore"}).with("local_time", back > now ? back : 0);
}

const Keys chosen{number("item_id")}, party{number("party_id"), number("num")};

}  // namespace

// The true forms use up an owned item and the false forms charge currency. Both are the same code,
// so a change to heal, revive or hasten reaches two addresses. The names under parts have to match
// those the handlers pass to success.
extern const Feature shop{
    .handlers = {{"shop/download.php", shop_download, {text("file_version")}},
                 {"shop/get_lomix_end.php", shop_get_lomix_end},
                 {"shop/set_heal.php", buyPack<&_Define::DEF_ITEM_KIND_HEAL>, chosen},
                 {"shop/set_revival.php", buyPack<&_Define::DEF_ITEM_KIND_REVIVAL>, chosen},
                 {"shop/set_time.php", buyPack<&_Define::DEF_ITEM_KIND_TIME>, chosen},
                 {"shop/set_ticket.php", buyPack<&_Define::DEF_ITEM_KIND_GOLD_GACHA>, chosen},
                 {"shop/set_chara_ext.php", shop_set_chara_ext},
                 {"shop/set_weapon_ext.php", shop_set_weapon_ext},
                 {"item/use_heal.php", heal<true>},
                 {"shop/set_heal_point.php", heal<false>},
                 {"item/use_revival.php", revive<true>},
                 {"shop/set_revival_point.php", revive<false>},
                 {"item/use_time.php", hasten<true>, party},
                 {"shop/set_time_point.php", hasten<false>, party}},
    .parts = {{"heal_data", packs<&_Define::DEF_ITEM_KIND_HEAL>},
              {"revival_data", packs<&_Define::DEF_ITEM_KIND_REVIVAL>},
              {"time_data", packs<&_Define::DEF_ITEM_KIND_TIME>},
              {"gacha_ticket_data", packs<&_Define::DEF_ITEM_KIND_GOLD_GACHA>},
              {"payment_bonus_data", paymentBonusData}},
};

}  // namespace server
