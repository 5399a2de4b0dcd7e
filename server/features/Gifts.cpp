/*
 * Lets a player take gifts out of the box, one by its id or many by a filter, and lists what is
 * still in it and what was taken lately. Both requests go through takeGift, which gives the
 * reward, moves the gift from player.gifts to the stored TakenGifts and says how it went. The
 * handlers turn that outcome into a refusal or into flags for the phone.
 */
#include <algorithm>
#include <array>

#include "server/Catalogue.h"
#include "server/Handlers.h"

// The gift box.
namespace server {

namespace {

// What was taken out of it lately, by the gifts' own ids.
struct TakenGifts {
    static constexpr auto Name = "taken_gifts";
    std::map<uint32_t, _PresentData> gifts;
};
constexpr int64_t RememberedSeconds = 14 * 24 * 3600;

}  // namespace

}  // namespace server

template <>
inline constexpr auto fieldsOf<server::TakenGifts> = fields(FIELDS(server::TakenGifts, gifts));

namespace server {

namespace {

Value userPresent(const Player& player)
{
    return writeMap(player.gifts);
}

void forgetOld(std::map<uint32_t, _PresentData>& taken, int64_t now)
{
    std::erase_if(taken, [&](const auto& old) { return old.second.make_date < now - RememberedSeconds; });
}

Value userPresentHist(const Player& player)
{
    // The player is const here, so old gifts are dropped from a copy; the stored list is pruned in
    // takeGift.
    auto taken = player.state<TakenGifts>().gifts;
    forgetOld(taken, player.realm.now());
    return writeMap(taken);
}

enum class Taking { Done, Expired, NoRoom };

Taking takeGift(Player& player, uint32_t u_id)
{
    // A copy, because the entry is erased below while its data still goes into the history. at()
    // throws for an unknown id, so callers pass ids they have found in the box.
    _PresentData gift = player.gifts.at(u_id);
    if (player.isExpired(gift)) {
        player.gifts.erase(u_id);
        return Taking::Expired;
    }
    _NamedRewardData thing;
    thing.pri_id = gift.pri_id;
    thing.kind = gift.kind;
    thing.num = gift.num;
    if (!player.take(thing)) return Taking::NoRoom;
    // std::erase tells how many ids it removed, so a gift on neither list skips both steps. They
    // count on take having just stored the weapon under player.last_uid; nothing that gives out
    // another id may come between.
    if (std::erase(player.great_gifts, u_id))
        player.weapons[player.last_uid] = makeGreatWeapon(player.realm.world, gift.pri_id);
    if (std::erase(player.alchemy_gifts, u_id))
        player.weapons[player.last_uid].special_flg = player.realm.define().DEF_WEAPON_SPECIAL_FLG_ALCHEMY;
    player.gifts.erase(u_id);
    // From here on the date is that of the taking, so the 14 days in the history start anew. It
    // has to be set before forgetOld uses it as the present time.
    gift.make_date = player.realm.now();
    auto& taken = player.state<TakenGifts>().gifts;
    forgetOld(taken, gift.make_date);
    taken[u_id] = std::move(gift);
    return Taking::Done;
}

Reply afterTaking()
{
    return success({"user_status", "user_present", "user_present_hist", "user_chara", "user_weapon",
                    "user_material", "user_material_num", "user_create_weapon", "user_item", "user_mission"});
}

Reply presentbox_accept(Player& player, const Dictionary& request)
{
    const auto u_id = request.number("present_uid");
    // Checked as a signed 64-bit number before it is narrowed to uint32_t below, so that a
    // negative or huge one does not wrap round to another gift's id.
    if (u_id < 1 || u_id > player.last_gift) return refusal(&_Define::DEF_RETURN_CODE_PARAM_ERROR);
    Reply reply = afterTaking();
    const auto gift = player.gifts.find(uint32_t(u_id));
    // A newer one has taken its place, or another phone has accepted it.
    if (gift == player.gifts.end()) return reply.with("delete_date_over", true);
    // Read before takeGift, which erases the gift and with it what the iterator points to.
    reply.withList(rewardFiles(player.realm.world, {gift->second.pri_id, gift->second.kind}));
    const Taking taking = takeGift(player, gift->first);
    if (taking == Taking::NoRoom) return refusal(&_Define::DEF_RETURN_CODE_OVER_POSS_ERROR);
    return reply.with("delete_date_over", taking == Taking::Expired);
}

// The kinds that each filter of the game shows. Premium currency is only among all.
constexpr struct {
    int8_t _Define::*filter;
    // Places left unfilled are null member pointers, which isMeant has to skip before it
    // dereferences them.
    std::array<int8_t _Define::*, 3> kinds;
} Filters[] = {
    {&_Define::DEF_PRESENT_BOX_ACCEPT_CHARA, {&_Define::DEF_REWARD_KIND_CHARA}},
    {&_Define::DEF_PRESENT_BOX_ACCEPT_WEAPON, {&_Define::DEF_REWARD_KIND_WEAPON}},
    {&_Define::DEF_PRESENT_BOX_ACCEPT_MATERIAL, {&_Define::DEF_REWARD_KIND_MATERIAL}},
    {&_Define::DEF_PRESENT_BOX_ACCEPT_ITEM, {&_Define::DEF_REWARD_KIND_ITEM}},
    {&_Define::DEF_PRESENT_BOX_ACCEPT_POINT,
     {&_Define::DEF_REWARD_KIND_GOLD, &_Define::DEF_REWARD_KIND_GLORY, &_Define::DEF_REWARD_KIND_FATE}}};

// Which gifts are meant: a filter of the game, and whether characters and weapons stay.
bool isMeant(const _Define& d, int64_t accept_flg, int64_t where_flg, int8_t kind)
{
    const bool isLarge = kind == d.DEF_REWARD_KIND_CHARA || kind == d.DEF_REWARD_KIND_WEAPON;
    if (accept_flg == d.DEF_PRESENT_BOX_ACCEPT_EXCEPT && isLarge) return false;
    // A where_flg that is neither the one for all nor in Filters matches nothing, so such a
    // request takes no gifts.
    return where_flg == d.DEF_PRESENT_BOX_ACCEPT_ALL || std::ranges::any_of(Filters, [&](const auto& one) {
               return where_flg == d.*one.filter &&
                      std::ranges::any_of(one.kinds, [&](auto of) { return of && kind == d.*of; });
           });
}

// From the newest on. Of characters and weapons only so many go at once; for what has no room the player is
// told so.
Reply presentbox_lump_accept(Player& player, const Dictionary& request)
{
    constexpr int MostLarge = 10;
    const _Define& d = player.realm.define();
    // Copies, because takeGift erases from player.gifts while the loop below is still going.
    std::vector<_PresentData> gifts;
    for (const auto& [u_id, gift] : player.gifts)
        if (isMeant(d, request.number("accept_flg"), request.number("where_flg"), gift.kind))
            gifts.push_back(gift);
    std::ranges::stable_sort(gifts, std::greater(), &_PresentData::make_date);
    Reply reply = afterTaking();
    int large = 0, expired = 0;
    bool isFull = false;
    for (const _PresentData& gift : gifts) {
        const bool isLarge = gift.kind == d.DEF_REWARD_KIND_CHARA || gift.kind == d.DEF_REWARD_KIND_WEAPON;
        // Pieces are counted, not gifts: after 8 taken, a gift of 3 would make 11 and is passed
        // over, but a later one of 2 still fits. Those passed over stay in the box and do not set
        // max_flg.
        if (isLarge && large + gift.num > MostLarge) continue;
        const Taking taking = takeGift(player, gift.u_id);
        if (taking == Taking::Expired) ++expired;
        if (taking == Taking::NoRoom) isFull = true;
        if (taking != Taking::Done) continue;
        if (isLarge) large += gift.num;
        reply.withList(rewardFiles(player.realm.world, {gift.pri_id, gift.kind}));
    }
    // Here delete_date_over is the number of expired gifts, not a yes or no as for a single one.
    return reply.with("max_flg", isFull).with("delete_date_over", expired);
}

}  // namespace

extern const Feature gifts{
    .handlers = {{"presentbox/accept.php", presentbox_accept, {text("file_version"), number("present_uid")}},
                 {"presentbox/lump_accept.php",
                  presentbox_lump_accept,
                  {text("file_version"), number("accept_flg"), number("where_flg")}}},
    .parts = {{"user_present", userPresent}, {"user_present_hist", userPresentHist}},
};

}  // namespace server
