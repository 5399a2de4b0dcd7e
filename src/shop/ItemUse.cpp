/*
 * Offers an item at the moment it is needed: to refill action points, to revive a party in battle,
 * or to shorten an expedition. Each function takes a Means, which tells whether the item is owned
 * or premium currency must pay, and builds a popup from it. Its yes action checks the situation
 * again, then sends the request made by useOrPay, and the reply's handler changes scenes. Revival
 * can also open PointBuy on top of the popup; the result comes back through the payment state in
 * SettlementLib, which hearPurchase reads.
 */
#include "shop/ItemUse.h"

#include <algorithm>

#include "core/DefineLib.h"
#include "core/NotificationLib.h"
#include "core/ShareLib.h"
#include "core/StillScene.h"
#include "core/Time.h"
#include "core/UserLib.h"
#include "engine/data/Fill.h"
#include "records/battle/BattleReturnLib.h"
#include "records/shop/SettlementLib.h"
#include "records/things/ItemLib.h"
#include "shop/PointBuy.h"
#include "ui/NumberTimeLib.h"
#include "ui/popups/Popup.h"
#include "ui/requests/Ask.h"

namespace {

// Revival has its fixed price here, used for the texts and the check alike, while heal and haste
// take theirs from the item's record.
constexpr int64_t RevivalPrice = 100;

// What the player has for it: some of the item, or premium currency.
struct Means {
    // Item count and currency are read once, as the popup is built. Actions that run later must
    // read the status again if they depend on the current amount.
    Means(int8_t id, const char* icon) : item(ItemLib::readData(static_cast<uint32_t>(id))), icon(icon) {}

    bool isOwned() const { return item.num > 0; }
    std::string lomix(int64_t amount) const { return fill("%d%s", amount, name); }
    RefPtr<Node> makeHeld() const
    {
        auto picture = Sprite::create(isOwned() ? icon : "All/Icon/Lomix.png");
        picture->setScale(isOwned() ? 0.5f : 1.5f);
        return sideBySide({std::move(picture),
                           makeText(isOwned() ? fill("× %d個", item.num) : fill("× %d", held), 12, Black)},
                          isOwned() ? 2 : 8);
    }

    _ItemData item;
    const char* icon;
    int64_t held = UserLib::readStatusData().lomix;
    std::string name = define().DEF_NAME_POINT_LOMIX;
};

// Uses the item, or pays for it: the same in two ways.
Request useOrPay(const char* what, bool isOwned, Dictionary keys = {})
{
    // For "heal" the path is item/use_heal.php with an owned item and shop/set_heal_point.php
    // without one.
    Request request{.path = fill(isOwned ? "item/use_%s.php" : "shop/set_%s_point.php", what),
                    .keys = std::move(keys),
                    .parts = {"user_status"},
                    .flags = RequiredCheckLib::requiredMainteOnlyCheck()};
    // Only the use of an item changes the stock of items, so only then is user_item requested too.
    if (isOwned) request.parts.emplace_back("user_item");
    return request;
}

// The shop, for who has too little premium currency for this kind of item.
Routes::Screen shopFor(int8_t kind)
{
    return [kind] { return routes().shopFor(kind); };
}

// "1小時30分": whole days count as hours.
std::string describeTime(int64_t seconds)
{
    // Seconds below a full minute are dropped: 5400 gives "1小時30分", 7200 gives "2小時", 90000 gives
    // "25小時", and 59 gives "0分".
    const int64_t hours = seconds / 3600, minutes = seconds / 60 % 60;
    if (hours && minutes) return fill("%d小時%d分", hours, minutes);
    return hours ? fill("%d小時", hours) : fill("%d分", minutes);
}

// The battle hears whether anything was bought for it.
void revive(Popup& popup, bool isOwned, SettlementLib::PaymentState payment = {})
{
    // The server tells a battle that goes on after the app was ended whether it was paid for.
    BattleReturnLib::writeBattleRevival();
    // Payment state and revival flag are set before the scenes are popped, so what comes up next
    // finds both in place. The state is captured by value because hearPurchase has reset the
    // stored one by now.
    const auto revived = [payment](Layer&, const Dictionary&) {
        SettlementLib::setPaymentState(payment);
        share().revivalFlg = true;
        Director::get().popToRoot();
    };
    // Whoever gives up asking has not given up the battle: the title offers it.
    ask(popup,
        {.request = useOrPay("revival", isOwned), .next = Next::Act(revived), .giveUp = Next::toTitle()});
}

// After a purchase for money: bought, the party stands up; cancelled, the question stays; failed, it is over.
// Whoever has tried again at once is heard twice, the second time with nothing new.
void hearPurchase(Popup& popup)
{
    using enum SettlementLib::PaymentState;
    // Ng stays stored while the popup closes. Any other state is reset to None before it is acted
    // on, so a second call finds None and cannot revive twice. Cancel and None leave the popup
    // open.
    const SettlementLib::PaymentState state = SettlementLib::getPaymentState();
    if (state == Ng) return popup.close();
    SettlementLib::setPaymentState(None);
    if (state == Ok) revive(popup, false, state);
}

}  // namespace

RefPtr<Scene> ItemUse::heal(Layer& caller, const QuestChoice& choice)
{
    const _Define& d = define();
    const Means means(d.DEF_ITEM_ID_HEAL, "Shop/HealIcon.png");
    const bool isOwned = means.isOwned();
    // With an owned item the price is 0, so the popup asks for no currency.
    const Price price{isOwned ? 0 : means.item.price, means.held, means.name, shopFor(d.DEF_ITEM_KIND_HEAL)};
    const std::string question =
        price.isShort() ? fill("要購買%s嗎？", means.name)
                        : fill("要使用%s嗎？", isOwned ? means.item.name : means.lomix(price.needed));
    const auto healed = [choice](Layer&, const Dictionary&) {
        NotificationLib::cancelLocalAct();
        // The battle needs stage, helper and party; if one of the ids is 0, the player returns to
        // the root scene instead.
        if (choice.stage_id && choice.helper_id && choice.party_id)
            Director::get().replaceAll(routes().battle(choice));
        else
            Director::get().popToRoot();
    };
    const auto yes = [=](Popup& popup) {
        // The status is read anew because points go on recovering while the popup is open. If they
        // are full by now, nothing is spent.
        const _UserStatus status = UserLib::readStatusData();
        // They have come back by themselves.
        if (UserLib::actAfterRecoveryNum(status) >= status.act_max) return popup.close();
        ask(popup, {.request = useOrPay("heal", isOwned), .next = Next::Act(healed)});
    };
    return popupOver(caller,
                     {.lines = {"行動值不足", question, means.makeHeld()}, .yes = yes, .price = price});
}

RefPtr<Scene> ItemUse::revival(Layer& battle, int left)
{
    const Means means(define().DEF_ITEM_ID_REVIVAL, "Shop/RevivalIcon.png");
    const bool isOwned = means.isOwned();
    std::vector<Block> lines;
    // A left of -1 omits this line, while 0 is still shown as a count.
    if (left >= 0)
        lines.emplace_back(
            makeTextLine({{"尚餘", Black}, {fill("%d回", left), Red}, {"的復活次數", Black}}, 13));
    if (isOwned) {
        lines.emplace_back(fill("若使用%s就可讓體力完全回復。", means.item.name), 13);
        lines.emplace_back(fill("要使用1個%s嗎？", means.item.name), 13);
    } else {
        lines.emplace_back(fill("使用%s讓體力完全回復。", means.lomix(RevivalPrice)), 13);
        lines.emplace_back(fill("要支付%s嗎？", means.lomix(RevivalPrice)), 13);
    }
    lines.emplace_back(means.makeHeld());
    const auto yes = [isOwned](Popup& popup) {
        // The currency is read at the press, not taken from means, since a purchase may have
        // raised it after the popup was built.
        if (isOwned || UserLib::readStatusData().lomix >= RevivalPrice) return revive(popup, isOwned);
        // The state is cleared before the store opens, so that hearPurchase cannot take the result
        // of an earlier purchase for this one. It runs in the step after PointBuy and the short
        // delay.
        SettlementLib::setPaymentState(SettlementLib::PaymentState::None);
        popup.run(Actions::sequence({StillScene::step([&popup] { StillScene::push<PointBuy>(popup, 0); }),
                                     Actions::delay(0.25f),
                                     Actions::call([&popup](Node*) { hearPurchase(popup); })}));
    };
    // No price is passed, unlike in heal and haste: the yes action deals with too little currency
    // itself.
    return popupOver(battle, {.lines = std::move(lines), .yes = yes});
}

RefPtr<Scene> ItemUse::haste(Layer& caller, int party_id, int64_t clear_time)
{
    const _Define& d = define();
    const Means means(d.DEF_ITEM_ID_TIME, "Shop/TimeIcon.png");
    const bool isOwned = means.isOwned();
    // At least one second per item, which keeps the division below from dividing by zero.
    const int64_t saved = std::max<int64_t>(1, d.DEF_ITEM_TIME_USE_VAL), one = means.item.price;
    // The number of items for the whole rest, rounded up: 3700 seconds left at 1800 each gives
    // (3700 + 1799) / 1800 = 3. A time already past counts as 0 and needs none.
    const int64_t left = std::max<int64_t>(0, Time::getDiffTime(clear_time)),
                  all = (left + saved - 1) / saved;
    // Owned items are used up to the number needed; otherwise as many are paid for as the currency
    // allows. At 10 each with 3 needed, holding 25 buys 2. Holding 5 buys none, so num stays 3 and
    // the price of 30 shows as short.
    int64_t num = all;
    if (isOwned)
        num = std::min<int64_t>(means.item.num, all);
    else if (one > 0 && means.held >= one)
        num = std::min(all, means.held / one);

    // Whole items are counted, so the time named can exceed what is left: 3 items of 1800 seconds
    // read "1小時30分" even for 3700 seconds.
    const std::string time = describeTime(num * saved), cost = means.lomix(num * one);
    const Price price{isOwned ? 0 : num * one, means.held, means.name, shopFor(d.DEF_ITEM_KIND_TIME)};
    std::vector<Block> lines;
    if (isOwned) {
        lines.emplace_back(fill("若使用%d個%s就可\n讓探索時間縮短%s。", num, means.item.name, time), 12);
        lines.emplace_back(fill("要使用%s嗎？", means.item.name), 12);
    } else {
        lines.emplace_back(fill("若使用%s就可讓探索時間縮短%s。", cost, time), 12);
        lines.emplace_back(price.isShort() ? fill("要購買%s嗎？", means.name) : fill("要支付%s嗎？", cost),
                           12);
    }
    lines.emplace_back(means.makeHeld());
    lines.emplace_back(NumberTimeLib::create(left, true));

    const auto hastened = [](Layer&, const Dictionary&) { Director::get().replaceAll(routes().explore()); };
    return popupOver(
        caller, {.lines = std::move(lines),
                 .yes =
                     [=](Popup& popup) {
                         // It has come back by itself.
                         if (num < 1 || Time::getDiffTime(clear_time) <= 0) return popup.close();
                         // The count fixed when the popup was built is sent, so the request
                         // matches the text the player agreed to, even if fewer would do by now.
                         Request request = useOrPay("time", isOwned, {{"party_id", party_id}, {"num", num}});
                         request.parts.emplace_back("user_explore");
                         ask(popup, {.request = std::move(request), .next = Next::Act(hastened)});
                     },
                 .price = price});
}
