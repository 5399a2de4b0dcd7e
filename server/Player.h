#pragma once

#include <any>
#include <cstdint>
#include <map>
#include <string>
#include <vector>

#include "core/UserLib.h"
#include "records/chara/PartyLib.h"
#include "records/home/PresentBoxLib.h"
#include "records/quest/ExploreLib.h"
#include "records/things/RewardLib.h"

namespace server {

class Realm;

// A request that has changed something, by its bytes, and what it was told.
struct LastAction {
    std::string request;
    std::string reply;
};

// A character or a weapon of a player's own. What is the same for all of its kind, the world tells.
struct OwnedChara {
    uint32_t chara_id = 0;
    uint32_t weapon_uid = 0;
    uint32_t exp = 0;
    int8_t lock_flg = 0;
    // Breaks of the level limit, and awakened abilities.
    uint8_t lv_limit_num = 0;
    uint8_t awakened = 0;
};
struct OwnedWeapon {
    uint32_t weapon_id = 0;
    int32_t weapon_skill_rate = 0;
    int32_t weapon_skill_value = 0;
    // Alchemy marks what it makes.
    int8_t special_flg = 0;
};

// What many features need of a player. What one feature alone keeps is a state of its own.
struct PlayerData {
    uint32_t own_id = 0;
    // The phone that plays is known by it.
    std::string user_agent;
    std::string device_token;
    _UserStatus status;
    // The day of the last login bonus, counted from 1970, the day of the calendar it was for, and the last
    // gift that had come before it.
    int32_t bonus_day = 0;
    int32_t bonus_count = 0;
    uint32_t gift_before_bonus = 0;
    // By the campaigns' ids: the days of logging in, and the day on which an announced one gave its presents.
    std::map<int32_t, int32_t> login_campaigns, campaigns;
    // By their u_ids, which no two things share; the last one that was given.
    std::map<uint32_t, OwnedChara> charas;
    std::map<uint32_t, OwnedWeapon> weapons;
    // Those who have left, by their chara_ids: the collection book shows whom the player has ever met.
    std::vector<uint32_t> former_charas;
    uint32_t last_uid = 0;
    // How many of each.
    std::map<int32_t, int32_t> materials, items;
    std::map<int32_t, _PartyData> parties;
    std::map<int32_t, _ExplorePartyData> expeditions;
    // The gift box, by the gifts' own ids, and the id of the last one that came.
    std::map<uint32_t, _PresentData> gifts;
    uint32_t last_gift = 0;
    // Gifts that hold a weapon with the best skill of its kind, and those with one that alchemy has made.
    std::vector<uint32_t> great_gifts, alchemy_gifts;
    // Gifts that are loot without room, oldest first; some may have been accepted since.
    std::vector<uint32_t> loot_gifts;
    // When it logged in last, and the friends' thanks for the help of its leader that it was not told yet.
    int64_t login_time = 0;
    _UserBattleIncentive thanks;
    // Codes redeemed.
    std::vector<std::string> serials;
    // Notifications switched off, a bit each.
    uint32_t push_flg = 0;
    // Premium currency bought since the beginning.
    int32_t all_payment = 0;
    LastAction last_action;
};

// A player as one file keeps it. What the game is sent of it besides, the world tells.
class Player : public PlayerData {
public:
    explicit Player(Realm& realm, Dictionary file = Dictionary::none());
    Dictionary write() const;

    // What a feature keeps of the player, a record with a name of its own. Who was never asked for it has the
    // empty record:
    //
    //     struct Rankings {
    //         static constexpr auto Name = "rankings";
    //         std::map<int32_t, int32_t> best;
    //     };
    //     template <> inline constexpr auto fieldsOf<Rankings> = fields(FIELDS(Rankings, best));
    //     player.state<Rankings>().best[stage_id] = frames;
    template <class State>
    State& state()
    {
        return find<State>();
    }
    template <class State>
    const State& state() const
    {
        return find<State>();
    }

    // Raises the level as well, when it is enough, and with it all that follows from the level. A new one
    // fills the action points.
    void addExp(int32_t exp);
    // There may be more of them than fit.
    void fillAct();
    // Adds the action points that time has brought.
    void recoverAct();

    bool isGiftBoxFull() const;
    // Nobody can accept it any more.
    bool isExpired(const _PresentData& gift) const;
    void dropExpiredGifts();
    // Into the gift box. When it is full, an expired gift makes room, or loot, or the oldest. The thing needs
    // its name and looks, and is the title; the message says where it comes from. With a number of days it
    // can only be accepted so long.
    void addGift(const _NamedRewardData& thing, std::string message, int days = 0);
    // Among the player's own things. False, and nothing comes, when there is no room for all of it.
    // Characters and things that were drawn find room always.
    bool take(const _NamedRewardData& thing, bool isDrawn = false);
    // What was found in battles, on expeditions and in weapons. False when it waits among the gifts, as there
    // is no room: materials a few in one gift. When they are full, too, it finds room all the same.
    bool takeLoot(const _NamedRewardData& thing, const std::string& message);
    uint32_t addChara(uint32_t chara_id);
    // Also when it has left.
    bool hasMet(uint32_t chara_id) const;
    // Its skill's chance and strength are drawn.
    uint32_t addWeapon(uint32_t weapon_id);
    // It leaves its parties, where the next member takes a lost leader's place, and its weapon stays.
    void removeChara(uint32_t u_id);
    // Whoever carries it puts it down.
    void removeWeapon(uint32_t u_id);
    // On an expedition, from which nobody can be called for anything else.
    bool isAway(uint32_t chara_uid) const;

    // Amounts as &_UserStatus::money; they stop at what the game can show.
    void earn(int32_t _UserStatus::*amount, int32_t num);
    // False, and nothing goes, when there is too little. Of premium currency, &lomix, what was given goes
    // before what was bought.
    bool spend(int32_t _UserStatus::*amount, int32_t num);
    // The same of materials or items.
    static bool spend(std::map<int32_t, int32_t>& things, int32_t id, int32_t num);

    Realm& realm;

private:
    struct Opened {
        std::any state;
        Value (*write)(const std::any& state);
        Value before;
    };
    template <class State>
    State& find() const;

    // As it was read. States are opened when they are first asked for.
    Dictionary m_file;
    mutable std::map<std::string, Opened> m_states;
};

template <class State>
State& Player::find() const
{
    const auto [place, isNew] = m_states.try_emplace(State::Name);
    if (isNew) {
        State state;
        if (const Value* value = m_file.find(State::Name)) readMember(value, state);
        const Value before = writeMember(state);
        place->second = {std::move(state),
                         [](const std::any& any) { return writeMember(std::any_cast<const State&>(any)); },
                         before};
    }
    return std::any_cast<State&>(place->second.state);
}

}  // namespace server

template <>
inline constexpr auto fieldsOf<server::OwnedChara> = fields(FIELDS(server::OwnedChara, chara_id, weapon_uid,
                                                                   exp, lock_flg, lv_limit_num, awakened));
template <>
inline constexpr auto fieldsOf<server::OwnedWeapon> =
    fields(FIELDS(server::OwnedWeapon, weapon_id, weapon_skill_rate, weapon_skill_value, special_flg));
template <>
inline constexpr auto fieldsOf<server::LastAction> = fields(FIELDS(server::LastAction, request, reply));

template <>
inline constexpr auto fieldsOf<server::PlayerData> =
    fields(FIELDS(server::PlayerData, own_id, user_agent, device_token, status, bonus_day, bonus_count,
                  gift_before_bonus, login_campaigns, campaigns, charas, weapons, former_charas, last_uid,
                  materials, items, parties, expeditions, gifts, last_gift, great_gifts, alchemy_gifts,
                  loot_gifts, login_time, thanks, serials, push_flg, all_payment, last_action));
