#include "battle/BattleReply.h"

#include <algorithm>

#include "records/shop/SettlementLib.h"

bool readBattle(const Dictionary& reply, BattleData& battle)
{
    constexpr const char* Needed[] = {
        "stage_data",     "chara_data",        "weapon_data",    "pas_skill_data",
        "act_skill_data", "weapon_skill_data", "enemy_data",     "weapon_ecls_skill_data",
        "reward_data",    "user_exp_data",     "chara_exp_data", "settlement_data"};
    if (!std::ranges::all_of(Needed, [&](const char* key) { return reply.dictionary(key).exists(); }))
        return false;
    battle = readRecord<BattleData>(reply);
    if (const Dictionary& helper = reply.dictionary("friend_search"); helper.exists())
        battle.helper = FriendLib::setData(helper, 1);
    SettlementLib::setSettlementData(reply.dictionary("settlement_data"));
    return battle.complete();
}
