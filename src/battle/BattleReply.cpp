/*
 * Turns a server reply into a battle record. The record is read before the lists kept per member,
 * because their length comes from its members. Waves are then cut to the largest number of
 * enemies, and the settlement data goes to its own library.
 */
#include "battle/BattleReply.h"

#include <algorithm>

#include "core/DefineLib.h"
#include "records/shop/SettlementLib.h"

namespace {

// By the members' places. Empty hands may be left out.
template <class Entry>
void readHands(const Dictionary& hands, const BattleData& battle, std::vector<Entry>& list)
{
    // The keys count from 1: with three members, places 0 to 2 are read from "1" to "3".
    list.assign(battle.members.size(), {});
    for (size_t i = 0; i < list.size(); ++i)
        readMember(hands.find(toText(static_cast<int64_t>(i) + 1)), list[i]);
}

}  // namespace

bool readBattle(const Dictionary& reply, BattleData& battle)
{
    constexpr const char* Needed[] = {
        "stage_data",     "chara_data",        "weapon_data",    "pas_skill_data",
        "act_skill_data", "weapon_skill_data", "enemy_data",     "weapon_ecls_skill_data",
        "reward_data",    "user_exp_data",     "chara_exp_data", "settlement_data"};
    // Checked before anything is assigned, so a reply that lacks a section leaves battle as it
    // was. When complete() fails at the end, battle has already been overwritten.
    if (!std::ranges::all_of(Needed, [&](const char* key) { return reply.dictionary(key).exists(); }))
        return false;
    battle = readRecord<BattleData>(reply);
    readHands(reply.dictionary("weapon_data"), battle, battle.weapons);
    readHands(reply.dictionary("weapon_skill_data"), battle, battle.weaponSkills);
    readHands(reply.dictionary("weapon_ecls_skill_data"), battle, battle.weaponEclsSkills);
    // There is no room for more.
    const auto most = static_cast<size_t>(define().DEF_BATTLE_ENEMY_MAX);
    for (auto& wave : battle.waves) wave.resize(std::min(wave.size(), most));
    if (const Dictionary& helper = reply.dictionary("friend_search"); helper.exists())
        battle.helper = FriendLib::setData(helper, 1);
    SettlementLib::setSettlementData(reply.dictionary("settlement_data"));
    return battle.complete();
}
