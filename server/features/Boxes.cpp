/*
 * Lets players draw prizes from the boxes of events for points and fill a box again. What a player
 * has taken is kept in boxOf(player, event).drawn, by prize; a BoxView is made from the player for
 * each request and tells what is left and whether the box is open. draw lowers the view and raises
 * drawn together, and refill clears drawn. Extra events and towers share draw and refill, but have
 * their own opening replies and parts.
 */
#include "server/Boxes.h"

#include <algorithm>

#include "engine/data/Fill.h"
#include "records/event/EventExtraLib.h"
#include "records/event/EventTowerLib.h"
#include "server/Catalogue.h"
#include "server/Handlers.h"
#include "server/Season.h"
#include "server/Tower.h"

// The boxes of events: prizes are drawn for points, until none is left or the player has the box filled
// again.
namespace server {

namespace {

// A pointer to a member, not a number: the value is settled when it is applied to a _Define.
constexpr ReplyCode Dishonest = &_Define::DEF_RETURN_CODE_PARAM_ERROR;

// One draw, or as many as there are points for. Of nine or fewer all are taken.
DrawOffer offerOf(const BoxView& box, bool isSeveral, const _Define& d)
{
    const int64_t price = box.record.number("price");
    // Here the price is for the whole draw of num pieces, whereas below it is counted for each
    // piece.
    if (!isSeveral) return {box.record.number("num"), price};
    // With 7 left at a price of 5 the offer is 7 pieces for 35. The points are not looked at here,
    // so draw has to compare them with the price. An empty box gives an offer of 0, which draw
    // refuses.
    if (box.left < 10) return {box.left, box.left * price};
    return DrawOffer::of(box.points, price, d.DEF_EVENT_EXTRA_GACHA_MAX);
}

// The event is over, and so are the days after it; or nobody has ever seen such a box.
Reply refuseClosed(const BoxView& box)
{
    // A box that has a record but is not open was there once, so the player is told that the event
    // ended. An id without a record cannot come from a real list and is refused as a bad request.
    return refusal(box.record.exists() ? &_Define::DEF_RETURN_CODE_COLLABO_END : Dishonest);
}

// The boxes of extra events lie together, a tower's by itself.
Value extraBoxes(const Player& player)
{
    const Realm& realm = player.realm;
    Dictionary boxes;
    for (const auto& [id, value] : realm.world.table("boxes")) {
        const Dictionary& event = realm.world.record("events", value.dictionary()->number("event_id"));
        if (event.number("kind") != realm.define().DEF_EVENT_KIND_EXTRA) continue;
        // Copied, since the id has to be added and the world's table is shared by all players.
        Dictionary box = *value.dictionary();
        box.set("gacha_id", id);
        boxes.set(id, std::move(box));
    }
    return boxes;
}

// The function that finds the event is a template argument, so that one body serves the running
// tower and the one before it, and each instance still has the plain signature that the parts
// need.
template <_EventAfterData (*Event)(const Realm&)>
Value towerBox(const Player& player)
{
    const _EventAfterData event = Event(player.realm);
    // The event may be of another kind, and then there is no tower box to show.
    if (event.kind != player.realm.define().DEF_EVENT_KIND_TOWER) return Dictionary::none();
    for (const auto& [id, value] : player.realm.world.table("boxes")) {
        if (value.dictionary()->number("event_id") != event.event_id) continue;
        Dictionary box = *value.dictionary();
        box.set("gacha_id", id);
        // The dates come from the event, not from the box. The end is that of the days after the
        // event, because the box can still be used then.
        box.set("start_date", event.start_time);
        box.set("end_date", event.after_end_time);
        return box;
    }
    return Dictionary::none();
}

// 1: nothing is left; 2: it may be filled again.
Dictionary towerBoxState(const BoxView& box)
{
    // Two separate bits: 0 while the best is still in, 2 when the best is gone but pieces are
    // left, 3 when the box is empty and the best is gone with the rest.
    const int state = (box.left ? 0 : 1) | (box.hasBestLeft() ? 0 : 2);
    return writeRecord(UserEventTowerGacha{box.left, int8_t(state)});
}

Reply openExtra(Player& player, const Dictionary& request)
{
    const BoxView box(player, request.number("event_extra_gacha_id"));
    if (!box.isOpen) return refuseClosed(box);
    // The box decides which event it belongs to; a request that names another one is refused.
    if (box.event_id != request.number("event_id")) return refusal(Dishonest);
    const _Define& d = player.realm.define();
    return success({"user_status", "user_event_extra", "event_extra_gacha_data"})
        .with("reset_flg", !box.left)
        .with("ur_chara_flg", !box.hasBestLeft())
        .with("rest_cnt", box.left)
        .withList({fill(d.DEF_IMG_EVENT_EXTRA_GACHA_GACHA_TOP_PATH, request.number("event_extra_gacha_id"))});
}

Reply openTower(Player& player, const Dictionary& request)
{
    const BoxView box(player, request.number("gacha_id"));
    if (!box.isOpen) return refuseClosed(box);
    if (box.event_id != request.number("event_id")) return refusal(Dishonest);
    const _Define& d = player.realm.define();
    // In the days after the event the climb shown is that of the tower before, and the box below
    // is chosen by the same flag so that the two belong together.
    const _EventAfterData tower = box.isAfter ? towerBefore(player.realm) : towerNow(player.realm);
    return success({"user_status"})
        .with("after_flg", box.isAfter)
        .with("user_event_tower_data", writeRecord(describeClimb(player, tower)))
        .with("gacha_data", box.isAfter ? towerBox<eventBefore>(player) : towerBox<eventNow>(player))
        .with("user_event_tower_gacha_data", towerBoxState(box))
        .withList({fill(d.DEF_IMG_EVENT_GACHA_TOP_PATH, request.number("gacha_id"))});
}

bool isNew(const Player& player, const _NamedRewardData& thing)
{
    // Has to be asked before the player takes the thing, or a new character would already count as
    // met.
    return thing.kind == player.realm.define().DEF_REWARD_KIND_CHARA && !player.hasMet(thing.pri_id);
}

// Every piece in the box is as likely as any other.
Prize& drawPrize(Realm& realm, BoxView& box)
{
    // The pieces are thought of as laid in a row, prize by prize. With 2, 3 and 5 left, piece 4
    // passes the first prize, becomes 2 and falls into the second. box.left must be above zero and
    // equal the sum of what the prizes have left, or the loop would run past the last prize.
    int32_t piece = realm.chance(box.left--);
    auto prize = box.prizes.begin();
    while (piece >= prize->left) piece -= prize++->left;
    // Lowered along with box.left above, which keeps the sum right for the next piece.
    --prize->left;
    return *prize;
}

Dictionary describePrize(const Player& player, const _NamedRewardData& thing)
{
    EventGachaResultData result;
    // Copies the shared fields into the base part of the result; the fields of its own are filled
    // in below.
    static_cast<_NamedRewardData&>(result) = thing;
    if (thing.num > 1) result.name = nameAndNumber(thing);
    result.new_flg = isNew(player, thing);
    Dictionary text = writeRecord(result);
    // The key is always written, and is empty for prizes that are not characters.
    text.set("user_chara", thing.kind == player.realm.define().DEF_REWARD_KIND_CHARA
                               ? writeChara(describeChara(player.realm.world, {.chara_id = thing.pri_id}))
                               : Dictionary());
    return text;
}

Reply draw(Player& player, const Dictionary& request)
{
    Realm& realm = player.realm;
    BoxView box(player, request.number("gacha_id"));
    const DrawOffer offer = offerOf(box, request.number("num_flg"), realm.define());
    if (!box.isOpen) return refuseClosed(box);
    // All is checked before points are taken or pieces drawn, so a refused request changes
    // nothing. Enough pieces must be left for the whole offer, which drawPrize relies on.
    if (box.left < offer.num || offer.num < 1 || box.points < offer.price) return refusal(Dishonest);
    boxPoints(player, box.event_id) -= int32_t(offer.price);
    Dictionary results;
    Reply reply = success({"user_chara", "user_weapon", "user_material", "user_material_num",
                           "user_create_weapon", "user_item", "user_present", "user_mission"});
    for (int64_t number = 1; number <= offer.num; ++number) {
        const Prize& prize = drawPrize(realm, box);
        // The view ends with this request; this count is what the next BoxView is made from.
        ++boxOf(player, box.event_id).drawn[prize.id];
        // Described before it is taken, since isNew depends on whom the player has met so far.
        results.set(toText(number), describePrize(player, prize.thing));
        reply.withList(rewardFiles(realm.world, prize.thing));
        // What the player cannot take goes to the gift box, under the name of the box, so that it
        // is not lost.
        if (!player.take(prize.thing, true)) player.addGift(prize.thing, box.record.text("name"));
    }
    return reply.with("result_data", results).with("file_version", realm.world.version());
}

// IsTower changes the reply and nothing else.
template <bool IsTower>
Reply refill(Player& player, const Dictionary& request)
{
    const BoxView box(player, request.number("gacha_id"));
    if (!box.isOpen) return refuseClosed(box);
    // A box may be filled again when it is empty or when the best is gone. It is refused while
    // both pieces and the best are left.
    if (box.event_id != request.number("event_id") || (box.left && box.hasBestLeft()))
        return refusal(Dishonest);
    boxOf(player, box.event_id).drawn.clear();
    if (!IsTower) return success({"event_extra_gacha_data"});
    // A new view is made, because box still holds the numbers from before drawn was cleared.
    return success().with("user_event_tower_gacha_data",
                          towerBoxState(BoxView(player, request.number("gacha_id"))));
}

const Keys refilled{number("event_id"), number("gacha_id")};

}  // namespace

extern const Feature boxes{
    .handlers = {{"event/extra/gacha/download.php",
                  openExtra,
                  {text("file_version"), number("event_extra_gacha_id"), number("event_id")}},
                 {"event/gacha/download.php",
                  openTower,
                  {text("file_version"), number("gacha_id"), number("event_id")}},
                 {"event/extra/gacha/set_result.php", draw, {number("gacha_id"), flag("num_flg")}},
                 {"event/gacha/set_result.php",
                  draw,
                  {number("event_id"), number("gacha_id"), flag("num_flg")}},
                 {"event/extra/gacha/reset.php", refill<false>, refilled},
                 {"event/gacha/reset.php", refill<true>, refilled}},
    .parts = {{"event_extra_gacha_data", extraBoxes},
              {"event_gacha_data", towerBox<eventNow>},
              {"event_gacha_after_data", towerBox<eventBefore>}},
};

}  // namespace server
