/*
 * Holds what a player owns and the rules by which it grows and shrinks. Reading a file fills the
 * common fields at once, while the states of single features are opened on demand and merged back
 * by write. Things won go through take, which refuses what has no room; takeLoot falls back on the
 * gift box, and addGift makes room there. Characters and weapons share one counter of ids, and
 * removing one also clears the places that refer to it.
 */
#include "server/Player.h"

#include <algorithm>
#include <cassert>

#include "server/Catalogue.h"
#include "server/Realm.h"

namespace server {

namespace {

// Empties the member's place in each party. Only a lost leader is replaced, by the next member,
// and the others keep their places: {7, 0, 9} without 7 becomes {9, 0, 0}.
template <class Party>
void leave(std::map<int32_t, Party>& parties, uint32_t u_id)
{
    for (auto& [id, party] : parties) {
        const auto place = std::ranges::find(party.chara_uid, u_id);
        if (place == party.chara_uid.end()) continue;
        *place = 0;
        const auto next = std::ranges::find_if(party.chara_uid, [](uint32_t member) { return member != 0; });
        if (place == party.chara_uid.begin() && next != party.chara_uid.end()) std::swap(*place, *next);
    }
}

using Amount = int32_t _UserStatus::*;
constexpr std::pair<Amount, int32_t _Define::*> Limits[] = {
    {&_UserStatus::money, &_Define::DEF_MAX_MONEY},
    {&_UserStatus::sp, &_Define::DEF_MAX_SP},
    {&_UserStatus::fate, &_Define::DEF_MAX_FATE},
    {&_UserStatus::event, &_Define::DEF_MAX_EVENT},
    {&_UserStatus::give_lomix, &_Define::DEF_MAX_CHARGE}};

// The amount must be one of those in Limits; there is no limit to return for another.
int64_t limitOf(const _Define& d, Amount amount)
{
    const auto limit = std::ranges::find(Limits, amount, [](const auto& one) { return one.first; });
    assert(limit != std::end(Limits));
    return d.*limit->second;
}

}  // namespace

// The base is built before the members, so the file has been read by the time it is moved into
// m_file.
Player::Player(Realm& realm, Dictionary file)
    : PlayerData(readRecord<PlayerData>(file)), realm(realm), m_file(std::move(file))
{
}

Dictionary Player::write() const
{
    Dictionary file = writeRecord<PlayerData>(*this);
    // What the file held besides the common fields is kept: opened states as they are now, the
    // rest just as it was read. So data of a feature that nobody asked for survives the saving.
    for (const auto& [name, value] : m_file) {
        if (file.has(name)) continue;
        const auto place = m_states.find(name);
        file.set(name, place == m_states.end() ? value : place->second.write(place->second.state));
    }
    // A state that was only looked at leaves no trace.
    for (const auto& [name, opened] : m_states)
        if (!m_file.has(name))
            if (Value value = opened.write(opened.state); !(value == opened.before)) file.set(name, value);
    return file;
}

void Player::addExp(int32_t exp)
{
    // One call may climb several levels. If levels 2 and 3 need 100 and 250, a player of level 1
    // who reaches 260 ends at level 3. The loop stops at the last level in the table.
    const auto before = status.lv;
    status.exp = std::min(status.exp + exp, realm.define().DEF_MAX_EXP);
    const auto level = [this](int lv) { return realm.world.record("levels", lv); };
    while (level(status.lv + 1).exists() && status.exp >= level(status.lv + 1).number("exp")) ++status.lv;
    status.now_lv_exp = int32_t(level(status.lv).number("exp"));
    status.next_exp = int32_t(level(status.lv + 1).number("exp"));
    status.act_max = int16_t(level(status.lv).number("act_max"));
    // This has to come after act_max is set, as it fills up to the new maximum.
    if (status.lv > before) fillAct();
    status.friend_max = int8_t(level(status.lv).number("friend_max"));
    status.explore_max = int8_t(level(status.lv).number("explore_max"));
}

void Player::fillAct()
{
    // Points above the maximum are kept, and the time until the next point starts anew.
    status.act = std::max(status.act, status.act_max);
    status.rcvr_time = realm.now();
}

void Player::recoverAct()
{
    // At least 1, as it is divided by below.
    const int64_t seconds = std::max<int>(1, realm.define().DEF_USER_ACT_RECOVERY_TIME);
    const int64_t now = realm.now();
    // The machine's clock may have been set back.
    status.rcvr_time = std::min(status.rcvr_time, now);
    // Only whole points are added, and the time left over still counts. With 300 seconds a point,
    // 700 seconds bring 2 points and move rcvr_time on by 600. When the points are full, the
    // left-over time is dropped, so none is saved up for later.
    const int64_t points = (now - status.rcvr_time) / seconds;
    const bool isFull = status.act + points >= status.act_max;
    if (status.act < status.act_max) status.act = int16_t(isFull ? status.act_max : status.act + points);
    status.rcvr_time = isFull ? now : status.rcvr_time + points * seconds;
}

bool Player::isGiftBoxFull() const
{
    // A limit below 1 would make an empty box count as full, and addGift would look for a gift to
    // remove where there is none.
    return std::ssize(gifts) >= std::max<int>(1, realm.define().DEF_PRESENT_BOX_MAX);
}

bool Player::isExpired(const _PresentData& gift) const
{
    // A delete_date of 0 means that the gift stays for good.
    return gift.delete_date > 0 && gift.delete_date <= realm.now();
}

void Player::dropExpiredGifts()
{
    std::erase_if(gifts, [this](const auto& gift) { return isExpired(gift.second); });
}

void Player::addGift(const _NamedRewardData& thing, std::string message, int days)
{
    // A loop, as the box may hold more than the limit allows; each turn removes one gift.
    while (isGiftBoxFull()) {
        const auto expired =
            std::ranges::find_if(gifts, [this](const auto& gift) { return isExpired(gift.second); });
        // Gifts that are gone are struck off first, so that the front of the list is certainly
        // found in the box below.
        std::erase_if(loot_gifts, [this](uint32_t gift) { return !gifts.contains(gift); });
        gifts.erase(expired != gifts.end() ? expired
                    : loot_gifts.empty()   ? gifts.begin()
                                           : gifts.find(loot_gifts.front()));
    }
    // Ids only rise, which is why the first gift in the map is the oldest.
    ++last_gift;
    gifts[last_gift] = {.u_id = last_gift,
                        .pri_id = thing.pri_id,
                        .kind = thing.kind,
                        .lv = 1,
                        .num = thing.num,
                        .title = nameAndNumber(thing),
                        .msg = std::move(message),
                        .make_date = realm.now(),
                        .delete_date = days ? realm.now() + days * int64_t{24 * 3600} : 0,
                        .attr_id = thing.attr_id,
                        .tribe_id = thing.tribe_id,
                        .rare_id = thing.rare_id};
}

bool Player::takeLoot(const _NamedRewardData& thing, const std::string& message)
{
    constexpr int32_t InOneGift = 10;
    if (take(thing)) return true;
    if (thing.kind == realm.define().DEF_REWARD_KIND_MATERIAL)
        for (auto& [id, gift] : gifts) {
            // Only a gift with the same material and message is added to, and only up to ten: 8
            // and 2 go together, while 8 and 3 need a second gift.
            if (gift.kind != thing.kind || gift.pri_id != thing.pri_id || gift.msg != message ||
                gift.num + thing.num > InOneGift)
                continue;
            gift.num += thing.num;
            _NamedRewardData sum = thing;
            sum.num = gift.num;
            gift.title = nameAndNumber(sum);
            return false;
        }
    // Box and storage are both full: the thing is taken as if it had been drawn, past the limit of
    // the storage, rather than pushing out another gift.
    if (isGiftBoxFull()) return take(thing, true);
    addGift(thing, message);
    loot_gifts.push_back(last_gift);
    return false;
}

bool Player::take(const _NamedRewardData& thing, bool isDrawn)
{
    const _Define& d = realm.define();
    const auto add = [&](size_t held, int most, auto one) {
        // Checked for the whole number before the first one is added, so it is all or nothing:
        // with 98 of 100 places taken, 3 more are refused.
        if (!isDrawn && static_cast<int64_t>(held) + thing.num > most) return false;
        for (int count = 0; count < thing.num; ++count) one();
        return true;
    };
    if (thing.kind == d.DEF_REWARD_KIND_CHARA)
        return add(charas.size(), status.chara_max, [&] { addChara(thing.pri_id); });
    if (thing.kind == d.DEF_REWARD_KIND_WEAPON)
        return add(weapons.size(), status.weapon_max, [&] { addWeapon(thing.pri_id); });
    if (thing.kind == d.DEF_REWARD_KIND_MATERIAL) {
        // The limit is for all materials together, not for each kind.
        size_t held = 0;
        for (const auto& [id, num] : materials) held += static_cast<size_t>(num);
        return add(held, status.material_max, [&] { ++materials[static_cast<int32_t>(thing.pri_id)]; });
    }
    if (thing.kind == d.DEF_REWARD_KIND_ITEM) items[static_cast<int32_t>(thing.pri_id)] += thing.num;
    for (const auto& [kind, amount] : {std::pair(d.DEF_REWARD_KIND_GOLD, &_UserStatus::money),
                                       {d.DEF_REWARD_KIND_LOMIX, &_UserStatus::give_lomix},
                                       {d.DEF_REWARD_KIND_GLORY, &_UserStatus::sp},
                                       {d.DEF_REWARD_KIND_FATE, &_UserStatus::fate}}) {
        if (thing.kind != kind) continue;
        // Unlike earn, which cuts the sum at the limit, this refuses the whole amount, so that it
        // can wait elsewhere.
        if (int64_t{status.*amount} + thing.num > limitOf(d, amount)) return false;
        status.*amount += thing.num;
    }
    return true;
}

uint32_t Player::addChara(uint32_t chara_id)
{
    // The counter is raised first, so no character has the id 0, which stands for an empty place
    // or no weapon.
    charas[++last_uid] = {.chara_id = chara_id};
    return last_uid;
}

bool Player::hasMet(uint32_t chara_id) const
{
    return std::ranges::count(former_charas, chara_id) ||
           std::ranges::any_of(charas, [=](const auto& one) { return one.second.chara_id == chara_id; });
}

uint32_t Player::addWeapon(uint32_t weapon_id)
{
    weapons[++last_uid] =
        makeWeapon(realm.world, weapon_id, [this](int32_t count) { return realm.chance(count); });
    return last_uid;
}

void Player::removeChara(uint32_t u_id)
{
    // The kind is noted before the character is erased, and only once, however many of it leave.
    if (const auto chara = charas.find(u_id); chara != charas.end()) {
        if (!std::ranges::count(former_charas, chara->second.chara_id))
            former_charas.push_back(chara->second.chara_id);
        charas.erase(chara);
    }
    leave(parties, u_id);
    leave(expeditions, u_id);
}

void Player::removeWeapon(uint32_t u_id)
{
    weapons.erase(u_id);
    // Otherwise a character would go on pointing to a weapon that no longer exists.
    for (auto& [id, chara] : charas)
        if (chara.weapon_uid == u_id) chara.weapon_uid = 0;
}

bool Player::isAway(uint32_t chara_uid) const
{
    return std::ranges::any_of(expeditions, [&](const auto& one) {
        // A party whose clear_time is 0 is not under way, so its members are free.
        return one.second.clear_time > 0 && std::ranges::count(one.second.chara_uid, chara_uid);
    });
}

void Player::earn(int32_t _UserStatus::*amount, int32_t num)
{
    // Added in 64 bits, so that a large sum reaches the limit instead of overflowing.
    const int64_t sum = int64_t{status.*amount} + num;
    status.*amount = static_cast<int32_t>(std::min(sum, limitOf(realm.define(), amount)));
}

bool Player::spend(int32_t _UserStatus::*amount, int32_t num)
{
    // Here lomix only names the currency; the two parts are what is reduced. With 100 given and 50
    // bought, a price of 120 takes all 100 and 20 of the bought ones, leaving 30. The check comes
    // before either part changes.
    if (amount == &_UserStatus::lomix) {
        const int32_t given = std::min(num, status.give_lomix);
        if (num < 0 || num - given > status.purchase_lomix) return false;
        status.give_lomix -= given;
        status.purchase_lomix -= num - given;
        return true;
    }
    if (num < 0 || num > status.*amount) return false;
    status.*amount -= num;
    return true;
}

bool Player::spend(std::map<int32_t, int32_t>& things, int32_t id, int32_t num)
{
    const auto thing = things.find(id);
    // A missing entry counts as 0, so spending 0 of it succeeds. An entry that is used up is
    // erased instead of staying with 0.
    if (num < 0 || num > (thing == things.end() ? 0 : thing->second)) return false;
    if (thing != things.end() && (thing->second -= num) == 0) things.erase(thing);
    return true;
}

}  // namespace server
