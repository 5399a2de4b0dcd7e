/*
 * Makes weapons from recipes or by alchemy, takes them apart for loot, and draws a new skill for
 * one. Both ways of making end in give, which hands over the weapon or puts it among the gifts,
 * and builds the reply. Taking apart and redrawing both begin with findFree, whose result has a
 * u_id of zero if the weapon may not be used. Their prices come from findDemolition and
 * findRemake, which also fill the tables that the phone downloads through sendTable, so the price
 * shown and the price taken have one source.
 */
#include <algorithm>

#include "engine/data/Digest.h"
#include "records/things/VTWeaponLib.h"
#include "server/Catalogue.h"
#include "server/Envelope.h"
#include "server/Handlers.h"

// The forge: it makes weapons of materials, takes them apart, and draws their skills anew.
namespace server {

namespace {

// What no honest game asks.
constexpr ReplyCode Dishonest = &_Define::DEF_RETURN_CODE_PARAM_ERROR;

// Describes a weapon of this kind from its id alone, not one that the player owns. Cost, stage and
// amounts of material are not set here; callers fill in what they need.
_WeaponCreateData describeMade(const World& world, uint32_t weapon_id)
{
    const _WeaponData weapon = describeWeapon(world, {weapon_id});
    return {.weapon_id = weapon_id,
            .name = weapon.name,
            .attr_id = weapon.attr_id,
            .rare_id = weapon.rare_id,
            .kind = uint8_t(weapon.kind),
            .hp = weapon.hp,
            .at = weapon.at,
            .weapon_skill_id = weapon.weapon_skill_id,
            .battle_detail = weapon.battle_detail,
            .create_detail = world.record("weapon_skills", weapon.weapon_skill_id).text("create_detail")};
}

int32_t rarityOf(const World& world, int32_t material_id)
{
    return int32_t(world.record("materials", material_id).number("rare_id"));
}

// The recipes of the stages that the player has reached.
std::map<uint32_t, _WeaponCreateData> findRecipes(const Player& player)
{
    const World& world = player.realm.world;
    std::map<uint32_t, _WeaponCreateData> recipes;
    for (const auto& [id, value] : world.table("recipes")) {
        const auto recipe = readRecord<_WeaponCreateData>(*value.dictionary());
        // weapon_set_create searches this same map, so a recipe left out here can be neither seen
        // nor used.
        if (recipe.stage_id > player.status.stage_id) continue;
        // The key of a recipe is the id of the weapon that it makes. The description starts
        // afresh, so the fields of the recipe have to be carried over one by one.
        _WeaponCreateData made = describeMade(world, uint32_t(toNumber(id)));
        made.create_cost = recipe.create_cost;
        made.stage_id = recipe.stage_id;
        made.material_id = recipe.material_id;
        made.material_num = recipe.material_num;
        for (size_t slot = 0; slot < made.material_id.size(); ++slot) {
            const auto held = player.materials.find(made.material_id[slot]);
            // A material that the player lacks is shown as 0. These amounts are the player's own,
            // which is why the part must be sent again whenever materials change.
            made.my_material_num[slot] = held == player.materials.end() ? 0 : held->second;
            made.material_rare[slot] = rarityOf(world, made.material_id[slot]);
        }
        recipes[made.weapon_id] = std::move(made);
    }
    return recipes;
}

Value userCreateWeapon(const Player& player)
{
    return writeMap(findRecipes(player));
}

Value alchemyBaseMaterial(const Player& player)
{
    std::vector<int32_t> materials;
    // The alchemy number is both mark and price: above zero the material can be the main one in
    // weapon_set_alchemy, which then charges that amount and refuses it as an added one.
    for (const auto& [id, material] : player.realm.world.table("materials"))
        if (material.dictionary()->number("alchemy") > 0) materials.push_back(int32_t(toNumber(id)));
    return writeList(materials);
}

// Gives the player what was made. A great one has the best skill that it can have, also when there is no room
// for it and it waits among the gifts. What alchemy has made is marked.
Reply give(Player& player, uint32_t weapon_id, bool isGreat, int8_t special_flg = 0)
{
    const Realm& realm = player.realm;
    const _NamedRewardData thing = describeReward(
        realm.world, {.pri_id = weapon_id, .kind = realm.define().DEF_REWARD_KIND_WEAPON, .num = 1});
    // Tells whether the weapon went to the player. If so, last_uid is its number, and it must be
    // read before anything else is added.
    const bool hasRoom = player.take(thing);
    _WeaponCreateResultData result{.great_flg = isGreat, .create_weapon_id = int32_t(weapon_id)};
    if (hasRoom) {
        OwnedWeapon& weapon = player.weapons[player.last_uid];
        // Replaces the whole weapon, so special_flg has to be set after this, and the description
        // for the reply made after both.
        if (isGreat) weapon = makeGreatWeapon(realm.world, weapon_id);
        weapon.special_flg = special_flg;
        const _WeaponData data = describeWeapon(realm.world, weapon);
        result.weapon_skill_id = data.weapon_skill_id;
        result.weapon_skill_rate = weapon.weapon_skill_rate;
        result.weapon_skill_value = weapon.weapon_skill_value;
        result.battle_detail = data.battle_detail;
    } else {
        player.addGift(thing, "鍊金完成的武器：武器持有欄位已滿");
        // The gift holds only the plain thing, so its number is noted in these lists to record
        // that it is great or made by alchemy. last_gift belongs to the addGift just above. The
        // skill fields of the result stay unset in this branch.
        if (isGreat) player.great_gifts.push_back(player.last_gift);
        if (special_flg) player.alchemy_gifts.push_back(player.last_gift);
    }
    Reply reply =
        success({"user_status", "user_weapon", "user_material", "user_material_num", "user_mission"});
    // The gifts are sent only when one was added.
    if (!hasRoom) reply.parts.push_back("user_present");
    return reply.with("result_data", writeRecord(result))
        .with("present_flg", hasRoom ? 0 : 1)
        .with("file_version", realm.world.version())
        .withList(weaponFiles(realm.world, weapon_id));
}

Reply weapon_set_create(Player& player, const Dictionary& request)
{
    const auto recipes = findRecipes(player);
    const auto recipe = recipes.find(uint32_t(request.number("weapon_id")));
    // The recipe is tested first, so no money is asked for an unknown weapon or one from a later
    // stage.
    if (recipe == recipes.end() || !player.spend(&_UserStatus::money, recipe->second.create_cost))
        return refusal(Dishonest);
    const auto& [weapon_id, made] = *recipe;
    for (size_t slot = 0; slot < made.material_id.size(); ++slot)
        if (!Player::spend(player.materials, made.material_id[slot], made.material_num[slot]))
            return refusal(Dishonest);
    // One in five turns out great, whatever materials were used.
    Reply reply = give(player, weapon_id, player.realm.chance(5) == 0);
    // The recipes show how much the player holds of each material, and that has just changed.
    reply.parts.push_back("user_create_weapon");
    return reply;
}

// A piece goes of each. The main material tells how rare the weapon is; it turns out rarer when at least
// three of those added are as rare as that. Which one it is, all of them decide.
Reply weapon_set_alchemy(Player& player, const Dictionary& request)
{
    const World& world = player.realm.world;
    const auto main = int32_t(request.number("main_material"));
    // An unknown material or one without an alchemy price gives less than 1 here and is refused
    // before any money is spent.
    const auto price = int32_t(world.record("materials", main).number("alchemy"));
    if (price < 1 || !player.spend(&_UserStatus::money, price)) return refusal(Dishonest);
    // The main material comes first, so it also takes the first slot of the description sent back.
    std::vector<int32_t> materials{main};
    for (const auto& [place, material] : request.dictionary("sub_material")) {
        materials.push_back(int32_t(toNumber(*material.text())));
        // A material with an alchemy price can only be the main one, so each weapon has exactly
        // one of these.
        if (world.record("materials", materials.back()).number("alchemy") > 0) return refusal(Dishonest);
    }
    int32_t sum = 0, rich = 0;
    for (const int32_t material : materials) {
        // The same material twice is refused, even if the player has enough of it.
        if (std::ranges::count(materials, material) > 1 || !Player::spend(player.materials, material, 1))
            return refusal(Dishonest);
        sum += material;
        // The main material is left out, as it would always be as rare as itself.
        if (material != main && rarityOf(world, material) >= rarityOf(world, main)) ++rich;
    }

    const bool isGreat = rich >= 3;
    // The highest rarity stays where it is: a great weapon there still gets its best skill, but no
    // higher rarity.
    const int32_t rarity =
        std::min<int32_t>(rarityOf(world, main) + (isGreat ? 1 : 0), world.define().DEF_RARE_UR);
    // Only weapons of exactly this rarity are candidates, in the order of the table. The list must
    // not be empty, since the choice below divides by its size.
    std::vector<uint32_t> weapons;
    for (const auto& [id, weapon] : world.table("weapons"))
        if (toNumber(id) > 0 && weapon.dictionary()->number("rare_id") == rarity)
            weapons.push_back(uint32_t(toNumber(id)));
    // No luck is involved: the same materials in any order give the same weapon. Ids 12, 30 and 41
    // add up to 83, which among 10 candidates picks the one at index 3. Adding weapons to the
    // table changes these results.
    const uint32_t weapon_id = weapons[size_t(sum) % weapons.size()];

    _WeaponCreateData made = describeMade(world, weapon_id);
    // Shows the materials really used in place of a recipe. The smaller size is the bound, as the
    // number of materials varies and the slots are limited.
    for (size_t slot = 0; slot < std::min(made.material_id.size(), materials.size()); ++slot) {
        made.material_id[slot] = materials[slot];
        made.material_rare[slot] = rarityOf(world, materials[slot]);
    }
    return give(player, weapon_id, isGreat, world.define().DEF_WEAPON_SPECIAL_FLG_ALCHEMY)
        .with("create_weapon_data", writeRecord(made))
        .with("weapon_img_id", Dictionary());
}

// What taking a weapon apart costs and may give. It does not exist for those that nobody takes apart.
Dictionary findDemolition(const World& world, const _WeaponData& weapon)
{
    // Rarity and kind share one key: rarity 4 and kind 2 give 42. This stays unique only while
    // kinds are below 10.
    Dictionary entry = world.record("demolitions", weapon.rare_id * 10 + weapon.kind);
    // Items are numbered from 1 without gaps; the first missing number ends the loop. An entry
    // that does not exist has none, and is returned as it is.
    for (int item = 1; entry.has(fill("item%d", item)); ++item) {
        const auto things = readRewards(world, entry.text(fill("item%d", item)) + ":1");
        entry.set(fill("rare_id%d", item), things.front().rare_id);
    }
    return entry;
}

Dictionary findRemake(const World& world, const _WeaponData& weapon)
{
    // The price depends on rarity alone, but a weapon without a skill has nothing to draw anew and
    // gets no entry.
    Dictionary entry = world.record("remakes", weapon.rare_id);
    const Dictionary& skill = world.record("weapon_skills", weapon.weapon_skill_id);
    if (!skill.exists()) return Dictionary::none();
    // Set only on an entry that exists, so that callers can still tell a missing one by exists().
    if (entry.exists()) entry.set("weapon_skill_data", skill);
    return entry;
}

// By weapon, and only for a game that has another one.
Reply sendTable(const Player& player, const Dictionary& request, const char* name,
                Dictionary (*find)(const World& world, const _WeaponData& weapon))
{
    const World& world = player.realm.world;
    Dictionary table;
    // Each weapon is described by its id alone, so the table holds for the kind of weapon and not
    // for the player's own.
    for (const auto& [id, weapon] : world.table("weapons"))
        if (const Dictionary entry = find(world, describeWeapon(world, {uint32_t(toNumber(id))}));
            entry.exists())
            table.set(id, entry);
    // The digest is taken from the JSON text of the finished table, so any changed price or item
    // gives a new one and the phone is sent the table again.
    const std::string digest = Digest::md5(toJson(table));
    Reply reply = success().with("tw_md5_key", digest).with("file_version", world.version());
    return request.text("tw_md5_key") == digest ? reply : reply.with(name, std::move(table));
}

Reply tw_weapon_download(Player& player, const Dictionary& request)
{
    return sendTable(player, request, "tw_demolition_list", findDemolition);
}

Reply tw_weapon_reset_download(Player& player, const Dictionary& request)
{
    return sendTable(player, request, "tw_remake_list", findRemake);
}

// One of the player's own that nobody carries, by its number; otherwise an empty one.
_WeaponData findFree(const Player& player, const Dictionary& request)
{
    const auto u_id = uint32_t(request.number("weapon_uid"));
    const auto weapon = player.weapons.find(u_id);
    // A weapon does not know who carries it, so all the player's characters are searched for its
    // number.
    const bool isCarried = std::ranges::any_of(
        player.charas, [u_id](const auto& chara) { return chara.second.weapon_uid == u_id; });
    if (weapon == player.weapons.end() || isCarried) return {};
    _WeaponData data = describeWeapon(player.realm.world, weapon->second);
    // Set only here, after both tests, so a u_id other than zero tells the callers that the weapon
    // is owned and free.
    data.u_id = u_id;
    return data;
}

Reply tw_weapon_result(Player& player, const Dictionary& request)
{
    Realm& realm = player.realm;
    const _WeaponData weapon = findFree(player, request);
    const Dictionary entry = findDemolition(realm.world, weapon);
    // spend stands last because it takes the money: it runs only once the weapon and the entry are
    // known to be good.
    if (!weapon.u_id || !entry.exists() || !player.spend(&_UserStatus::money, int32_t(entry.number("money"))))
        return refusal(Dishonest);
    // The description in weapon was made before this and still serves the reply.
    player.removeWeapon(weapon.u_id);

    Reply reply = success({"user_status", "user_chara", "user_weapon", "user_create_weapon", "user_material",
                           "user_material_num", "user_item"});
    std::vector<std::string> files;
    Array drops;
    bool hasRoom = true;
    for (int item = 1; item <= 3; ++item) {
        const auto things = readRewards(realm.world, entry.text(fill("item%d", item)) + ":1");
        // Of the first there is always something.
        const int32_t least = item == 1 ? 1 : 0, most = int32_t(entry.number(fill("num%d", item)));
        // With num1 = 3 the first item drops 1 to 3 times; with num2 = 2 the second drops 0 to 2
        // times. Where the most is 0, chance(1) adds nothing and the second or third item is
        // skipped without touching things.
        for (int32_t count = least + realm.chance(most - least + 1); count > 0; --count) {
            const _NamedRewardData& thing = things.front();
            // Each piece is an entry of its own with num 1, so drop_cnt counts pieces and not
            // kinds.
            drops.add(writeRecord(_DropItemData{.pri_id = int32_t(thing.pri_id),
                                                .kind = thing.kind,
                                                .num = 1,
                                                .new_flg = 0,
                                                .tribe_id = thing.tribe_id,
                                                .attr_id = thing.attr_id,
                                                .rare_id = thing.rare_id,
                                                .name = thing.name}));
            // One piece without room is enough to send the gifts as well; later pieces that do fit
            // do not reset this.
            if (!player.takeLoot(thing, "武器拆解的收穫：持有欄位已滿")) hasRoom = false;
            for (std::string& file : rewardFiles(realm.world, thing)) files.push_back(std::move(file));
        }
    }
    if (!hasRoom) reply.parts.push_back("user_present");
    return reply.with("weapon_data", writeRecord(weapon))
        .with("is_delete", "true")
        .with("reward_data", Dictionary{{"money", 0}, {"drop_cnt", drops.size()}, {"drop_item", drops}})
        .with("file_version", realm.world.version())
        .withList(files);
}

Reply tw_weapon_reset_result(Player& player, const Dictionary& request)
{
    const _WeaponData weapon = findFree(player, request);
    const Dictionary entry = findRemake(player.realm.world, weapon);
    // Paid in lomix and not in money, unlike the other work of the forge. As in tw_weapon_result,
    // the payment is the last test.
    if (!weapon.u_id || !entry.exists() || !player.spend(&_UserStatus::lomix, int32_t(entry.number("point"))))
        return refusal(Dishonest);
    // A new one of its kind gives it its skill.
    OwnedWeapon fresh = player.weapons.extract(player.addWeapon(weapon.weapon_id)).mapped();
    // The fresh weapon was added under a new number and taken out again at once, so the player
    // does not gain a second one. Its mark is copied from the old weapon, which would otherwise
    // lose it.
    fresh.special_flg = weapon.special_flg;
    // Stored under the old number, so the weapon keeps its identity for the phone while the rest
    // is replaced by the fresh one.
    player.weapons[weapon.u_id] = fresh;
    return success({"user_status", "user_chara", "user_weapon"})
        .with("weapon_uid", weapon.u_id)
        .with("file_version", player.realm.world.version());
}

}  // namespace

// Of the added materials the first is required and four more may follow, so alchemy uses two to
// six in all, and a great weapon needs at least three added ones.
extern const Feature forge{
    .handlers = {{"weapon/set_create.php", weapon_set_create, {number("weapon_id")}},
                 {"weapon/set_alchemy.php",
                  weapon_set_alchemy,
                  {number("main_material"),
                   group("sub_material", {number("0"), maybe(number("1")), maybe(number("2")),
                                          maybe(number("3")), maybe(number("4"))})}},
                 {"tw_weapon/download.php", tw_weapon_download, {text("file_version"), text("tw_md5_key")}},
                 {"tw_weapon/result.php", tw_weapon_result, {number("weapon_uid")}},
                 {"tw_weapon_reset/download.php",
                  tw_weapon_reset_download,
                  {text("file_version"), text("tw_md5_key")}},
                 {"tw_weapon_reset/result.php", tw_weapon_reset_result, {number("weapon_uid")}}},
    .parts = {{"user_create_weapon", userCreateWeapon}, {"alchemy_base_material", alchemyBaseMaterial}},
};

}  // namespace server
