/*
 * Lists a player's weapons, materials and items, and handles equipping and selling them. The parts
 * join what the player holds with the world's records. The handlers refuse a bad request before
 * they change anything, and on success name the parts that the change touches. Who carries a
 * weapon is read from the character's weapon_uid, so userWeapon has to work it out backwards.
 */
#include <algorithm>

#include "records/battle/SkillLib.h"
#include "records/things/MaterialLib.h"
#include "server/Catalogue.h"
#include "server/Handlers.h"

// A player's weapons, materials and items.
namespace server {

namespace {

Value userWeapon(const Player& player)
{
    // From weapon to carrier, the reverse of what the characters hold. Asking it below for a
    // weapon that nobody carries yields 0.
    std::map<uint32_t, uint32_t> carriers;
    for (const auto& [u_id, chara] : player.charas)
        if (chara.weapon_uid) carriers[chara.weapon_uid] = u_id;
    std::map<uint32_t, _WeaponData> weapons;
    for (const auto& [u_id, weapon] : player.weapons) {
        _WeaponData& data = weapons[u_id] = describeWeapon(player.realm.world, weapon);
        data.u_id = u_id;
        data.chara_uid = int32_t(carriers[u_id]);
    }
    return writeMap(weapons);
}

int32_t held(const std::map<int32_t, int32_t>& things, int32_t id)
{
    const auto thing = things.find(id);
    return thing == things.end() ? 0 : thing->second;
}

// Id names the field that takes the material's id besides material_id, so one body serves both the
// full list and the list of counts.
template <class Record, auto Id>
Value describeMaterials(const Player& player)
{
    std::map<int32_t, Record> all;
    for (const auto& [id, count] : player.materials) {
        // The record is read first and the player's own values are laid over it; the other way
        // round they would be lost.
        auto material = readRecord<Record>(player.realm.world.record("materials", id));
        material.*Id = id;
        material.material_id = id;
        material.num = count;
        all[id] = std::move(material);
    }
    return writeMap(all);
}

// Every weapon has pictures of its own.
Value weaponImgId(const Player&)
{
    return Dictionary();
}

Value userItem(const Player& player)
{
    Dictionary items;
    // Goes through the world's items rather than the player's, so an item the player has none of
    // is still listed, with num 0.
    for (const auto& [id, item] : player.realm.world.table("items")) {
        // A copy, because the number held is the player's and must not get into the world's table.
        Dictionary one = *item.dictionary();
        one.set("item_id", id);
        one.set("num", held(player.items, int32_t(toNumber(id))));
        items.set(id, std::move(one));
    }
    return items;
}

// What no honest game asks.
constexpr ReplyCode Dishonest = &_Define::DEF_RETURN_CODE_PARAM_ERROR;

Reply weapon_set_equip(Player& player, const Dictionary& request)
{
    const auto weapon = uint32_t(request.number("weapon_uid"));
    const auto chara = player.charas.find(uint32_t(request.number("chara_uid")));
    if (!player.weapons.contains(weapon) || chara == player.charas.end()) return refusal(Dishonest);
    // A weapon has one carrier at most, so it is taken from whoever has it before it is given. The
    // order also covers a character who already carries it: the loop clears the weapon and the
    // next line puts it back.
    for (auto& [u_id, other] : player.charas)
        if (other.weapon_uid == weapon) other.weapon_uid = 0;
    chara->second.weapon_uid = weapon;
    return success({"user_chara", "user_weapon"});
}

// The strongest characters choose first.
Reply chara_set_strongest(Player& player, const Dictionary& request)
{
    const _Define& d = player.realm.define();
    const auto criterion = request.number("selected_flg");
    if (criterion != d.DEF_CHARA_EQUIP_AUTO_FLG_AT && criterion != d.DEF_CHARA_EQUIP_AUTO_FLG_HP)
        return refusal(Dishonest);
    const int8_t type = criterion == d.DEF_CHARA_EQUIP_AUTO_FLG_AT ? 1 : 2;

    const World& world = player.realm.world;
    // The pointers lead into player.charas, so no character may be added or removed until the
    // weapons are dealt.
    std::vector<std::pair<OwnedChara*, _CharaData>> charas;
    for (auto& [u_id, chara] : player.charas) charas.emplace_back(&chara, describeChara(world, chara));
    // Strongest first; characters of equal strength keep the order they had.
    std::ranges::stable_sort(charas, std::greater(), [type](const auto& one) {
        return CharaLib::getViewStatusNum(type, one.second);
    });
    std::map<uint32_t, _WeaponData> weapons;
    for (const auto& [u_id, weapon] : player.weapons) weapons[u_id] = describeWeapon(world, weapon);
    for (auto& [owned, chara] : charas) {
        const auto strength = [type, &chara](const auto& weapon) {
            return WeaponLib::getViewStatusNum(type, weapon.second,
                                               SkillLib::isWeaponEclsSkill(weapon.second, chara));
        };
        // Strength is measured anew for each character, because isWeaponEclsSkill depends on who
        // would carry the weapon. Among equals the lowest u_id wins, as max_element returns the
        // first.
        const auto best = std::ranges::max_element(weapons, {}, strength);
        owned->weapon_uid = best == weapons.end() ? 0 : best->first;
        // A chosen weapon leaves the pool so that it is not dealt twice. With three characters and
        // two weapons, the weakest character ends with 0.
        if (best != weapons.end()) weapons.erase(best);
    }
    return success({"user_chara", "user_weapon"});
}

Reply weapon_set_sale(Player& player, const Dictionary& request)
{
    const auto sold = readPicks(request, "weapon_uid", player.realm.define().DEF_WEAPON_SALE_SELECT_MAX);
    const auto isOwned = [&player](uint32_t u_id) { return player.weapons.contains(u_id); };
    // Ownership of the whole selection is settled before the first sale, so a refusal leaves every
    // weapon where it was.
    if (sold.empty() || !std::ranges::all_of(sold, isOwned)) return refusal(Dishonest);
    for (uint32_t u_id : sold) {
        // The price has to be read before the weapon is removed.
        player.earn(&_UserStatus::money, describeWeapon(player.realm.world, player.weapons[u_id]).sale);
        player.removeWeapon(u_id);
    }
    return success({"user_status", "user_chara", "user_weapon"});
}

Reply material_set_sale(Player& player, const Dictionary& request)
{
    const auto id = int32_t(request.number("material_id")), num = int32_t(request.number("sale_num"));
    // The test for less than 1 comes first, so a zero or negative number never reaches spend. Once
    // spend has succeeded the material is gone, and nothing after it refuses.
    if (num < 1 || !Player::spend(player.materials, id, num)) return refusal(Dishonest);
    const int64_t gold = num * player.realm.world.record("materials", id).number("sale");
    // The product is held in 64 bits and capped before it is narrowed to 32, so a large sale
    // cannot wrap round into a wrong sum.
    player.earn(&_UserStatus::money, int32_t(std::min<int64_t>(gold, player.realm.define().DEF_MAX_MONEY)));
    return success({"user_status", "user_create_weapon", "user_material", "user_material_num"});
}

}  // namespace

extern const Feature things{
    .handlers = {{"weapon/set_equip.php", weapon_set_equip, {number("weapon_uid"), number("chara_uid")}},
                 {"chara/set_strongest.php", chara_set_strongest, {number("selected_flg")}},
                 {"weapon/set_sale.php", weapon_set_sale, {numbers("weapon_uid")}},
                 {"material/set_sale.php", material_set_sale, {number("material_id"), number("sale_num")}}},
    .parts = {{"user_weapon", userWeapon},
              {"user_material_num", describeMaterials<_MaterialNum, &_MaterialNum::material_id>},
              // One stack of each, known by the material.
              {"user_material", describeMaterials<_MaterialData, &_MaterialData::u_id>},
              {"weapon_img_id", weaponImgId},
              {"user_item", userItem}},
};

}  // namespace server
