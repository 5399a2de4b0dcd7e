/*
 * Handles the requests that use up characters: to strengthen another, to awaken one, or to be sold
 * for money and fate. All three read those to be given away through readLeaving, which turns a
 * single bad pick into an empty list, and they refuse on an empty list before anything changes.
 * Growth pairs such a list with the character who grows. Costs and effects are reckoned by the
 * record libraries, for growing and awakening with the world's tables.
 */
#include <algorithm>

#include "records/chara/ArousalLib.h"
#include "records/chara/PowerupLib.h"
#include "records/things/SaleLib.h"
#include "server/Catalogue.h"
#include "server/Handlers.h"

// Characters grow by others, awaken, or are sold.
namespace server {

namespace {

// One code answers whatever the rules here do not allow, so the phone is not told which check
// failed.
constexpr ReplyCode Dishonest = &_Define::DEF_RETURN_CODE_PARAM_ERROR;

// In per cent; the second while great successes are likelier.
constexpr int GreatChance = 10, GreatChanceInCampaign = 30;

Value powerupData(const Player& player)
{
    return player.realm.world.table("growth");
}

// What a material's rarity counts.
Dictionary arousalMaterials(const World& world)
{
    // One record for each rarity, keyed by it, with the table's material value under the name
    // point. arousal_set_chara reads its points from here too, so the phone is told the same
    // values that count.
    Dictionary points;
    for (const auto& [id, rarity] : world.table("arousal"))
        points.set(id, Dictionary{{"rare_id", id}, {"point", rarity.dictionary()->text("material")}});
    return points;
}
Value arousalMaterialData(const Player& player)
{
    return arousalMaterials(player.realm.world);
}

// Whom a request gives away: nobody, when one of them may not go.
std::vector<_CharaData> readLeaving(const Player& player, const Dictionary& request, const std::string& name,
                                    int places)
{
    std::vector<_CharaData> charas;
    for (uint32_t u_id : readPicks(request, name, places)) {
        const auto chara = player.charas.find(u_id);
        // Only a party marked as main holds its members back; being in another party does not keep
        // a character from leaving.
        const bool isInMainParty = std::ranges::any_of(player.parties, [u_id](const auto& one) {
            return one.second.main_flg && std::ranges::count(one.second.chara_uid, u_id);
        });
        if (chara == player.charas.end() || chara->second.lock_flg || isInMainParty || player.isAway(u_id))
            return {};
        // describeChara gets the owned record without its key, so the id is set afterwards. The
        // check in Growth and the calls of removeChara rely on it.
        charas.push_back(describeChara(player.realm.world, chara->second));
        charas.back().u_id = u_id;
    }
    return charas;
}

// The one who grows and the materials, or no materials when something is wrong with them.
struct Growth {
    Growth(Player& player, const Dictionary& request, int places)
        : owned(player.charas.find(uint32_t(request.number("chara_uid"))))
    {
        // With an unknown id the materials stay empty, and that is what the handlers test before
        // they use owned.
        if (owned == player.charas.end()) return;
        base = describeChara(player.realm.world, owned->second);
        base.u_id = owned->first;
        materials = readLeaving(player, request, "chara_uid_arr", places);
        // A character cannot be its own material: removing it would take away the entry that owned
        // points to before the growth is written there.
        if (std::ranges::count(materials, base.u_id, &_CharaData::u_id)) materials.clear();
    }

    // The iterator outlives the removal of the materials, since erasing from a std::map spares the
    // other entries. The handlers bind these fields by position, so their order matters.
    std::map<uint32_t, OwnedChara>::iterator owned;
    _CharaData base;
    std::vector<_CharaData> materials;
};

const std::vector<std::string> changed{"user_status", "user_party", "user_explore", "user_chara",
                                       "user_weapon"};

Reply powerup_set_chara(Player& player, const Dictionary& request)
{
    const World& world = player.realm.world;
    const _Define& d = player.realm.define();
    const Growth growth(player, request, d.DEF_CHARA_POWERUP_SELECT_MAX);
    const auto& [owned, old, materials] = growth;
    const auto prices = readRecord<_PowerupData>(world.table("growth"));
    const int64_t price = PowerupLib::getPrice(prices, old.lv, int8_t(materials.size()));
    // Counts the materials that raise the level limit. With at least one of them even a character
    // at its highest level may go on; without, it is refused.
    const auto breaks = std::ranges::count_if(
        materials, [&](const auto& material) { return PowerupLib::breaksLimit(old, material, d); });
    if (materials.empty() || (old.lv == old.lv_max && !breaks) || price > player.status.money)
        return refusal(Dishonest);
    player.spend(&_UserStatus::money, int32_t(price));

    int64_t exp = 0;
    // Each gain is reckoned against old, the state before the growth, so the order of the
    // materials does not matter.
    for (const _CharaData& material : materials) {
        exp += PowerupLib::getExp(old, material, prices);
        player.removeChara(material.u_id);
    }
    const bool isGreat = player.realm.chance(100) < (prices.sp_flg ? GreatChanceInCampaign : GreatChance);
    // Half as much again, rounded down: 1001 becomes 1501.
    if (isGreat) exp += exp / 2;
    // The new limit is stored before gainExp, so the experience goes to a character who already
    // has it. Breaks beyond the maximum are cut off.
    owned->second.lv_limit_num =
        uint8_t(std::min<int64_t>(old.lv_limit_num + breaks, d.DEF_CHARA_LV_LIMIT_NUM));
    gainExp(world, owned->second, int32_t(std::min<int64_t>(exp, INT32_MAX)));

    // Described anew, since old is a snapshot that does not follow the changes, and the result
    // needs both.
    const _CharaData now = describeChara(world, owned->second);
    const _PowerupResultData result{.great_flg = isGreat,
                                    .old_lv = int8_t(old.lv),
                                    .old_lv_max = int8_t(old.lv_max),
                                    .old_lv_limit_num = int8_t(old.lv_limit_num),
                                    .old_exp = int32_t(old.exp),
                                    .old_at = old.at,
                                    .old_hp = old.hp,
                                    .new_lv = int8_t(now.lv),
                                    .new_lv_max = int8_t(now.lv_max),
                                    .new_lv_limit_num = int8_t(now.lv_limit_num),
                                    .new_exp = int32_t(now.exp),
                                    .new_at = now.at,
                                    .new_hp = now.hp};
    Reply reply = success(changed);
    reply.parts.push_back("user_mission");
    return reply.with("result_data", writeRecord(result))
        .with("exp_table", charaExpData(world).dictionary(toText(int64_t{now.exp_table_id})));
}

Reply arousal_set_chara(Player& player, const Dictionary& request)
{
    const World& world = player.realm.world;
    const _Define& d = player.realm.define();
    const Growth growth(player, request, d.DEF_CHARA_AROUSAL_SELECT_MAX);
    const auto& [owned, base, materials] = growth;
    const auto costs = readKeys<_ArousalData>(world.table("arousal"));
    const auto isMaterial = [&d](const auto& chara) { return chara.kind == d.DEF_CHARA_KIND_AROUSAL; };
    // spend stands last, so money goes only when the other checks have passed; when it returns
    // false the request is refused as well.
    if (materials.empty() || !std::ranges::all_of(materials, isMaterial) ||
        !ArousalLib::arousalReleaseCheck(base) ||
        !player.spend(&_UserStatus::money, ArousalLib::getPrice(costs, base)))
        return refusal(Dishonest);

    const auto worth = readKeys<_ArousalMaterialData>(arousalMaterials(world));
    int64_t points = 0;
    // The materials go before the roll, so they and the money are used up even when the awakening
    // fails.
    for (const _CharaData& material : materials) {
        points += ArousalLib::getMaterialPoint(worth, base, material, d);
        player.removeChara(material.u_id);
    }
    Reply reply = success(changed);
    const int chance = ArousalLib::getSuccessPer(ArousalLib::getNeedPoint(costs, base), points);
    // With a chance of 30, a roll of 29 succeeds and one of 30 fails. On success awakened goes up
    // before it serves as the index, so a count of 0 becomes 1 and abi_name[1] is told.
    if (player.realm.chance(100) >= chance) return reply.with("success_flg", 0);
    // The abilities awaken in their order, after the one that is there from the beginning.
    return reply.with("success_flg", 1).with("ability_name", base.abi_name[++owned->second.awakened]);
}

Reply chara_set_sale(Player& player, const Dictionary& request)
{
    const _Define& d = player.realm.define();
    // Here chara_uid is the list of those who go, while for growing and awakening it is the one
    // who stays.
    const auto sold = readLeaving(player, request, "chara_uid", d.DEF_CHARA_SALE_SELECT_MAX);
    if (sold.empty()) return refusal(Dishonest);
    for (const _CharaData& chara : sold) {
        player.earn(&_UserStatus::money, SaleLib::getSaleGold(float(chara.sale), chara.lv));
        player.earn(&_UserStatus::fate, SaleLib::getSaleFate(int8_t(chara.rare_id), chara.tribe_id, d));
        player.removeChara(chara.u_id);
    }
    return success(changed);
}

const Keys growing{number("chara_uid"), numbers("chara_uid_arr")};

}  // namespace

extern const Feature growth{
    .handlers = {{"powerup/set_chara.php", powerup_set_chara, growing},
                 {"arousal/set_chara.php", arousal_set_chara, growing},
                 {"chara/set_sale.php", chara_set_sale, {numbers("chara_uid")}},
                 {"sale/set_chara.php", chara_set_sale, {numbers("chara_uid")}}},
    .parts = {{"powerup_data", powerupData}, {"arousal_material_data", arousalMaterialData}},
    .tables = {{"arousal_data", "arousal", "rare_id"}},
};

}  // namespace server
