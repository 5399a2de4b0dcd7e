#include "records/MaterialLib.h"
#include "server/Catalogue.h"
#include "server/Handlers.h"

// A player's weapons, materials and items, and what the forge makes of them.
namespace server {

namespace {

Value userWeapon(const Player& player)
{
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

// The recipes of the stages that the player has reached.
Value userCreateWeapon(const Player& player)
{
    const World& world = player.realm.world;
    std::map<int64_t, _WeaponCreateData> recipes;
    for (const auto& [id, value] : world.table("recipes")) {
        auto recipe = readRecord<_WeaponCreateData>(*value.dictionary());
        if (recipe.stage_id > player.status.stage_id) continue;
        const _WeaponData weapon = describeWeapon(world, {uint32_t(toNumber(id))});
        recipe.weapon_id = weapon.weapon_id;
        recipe.name = weapon.name;
        recipe.attr_id = weapon.attr_id;
        recipe.rare_id = weapon.rare_id;
        recipe.kind = uint8_t(weapon.kind);
        recipe.hp = weapon.hp;
        recipe.at = weapon.at;
        recipe.weapon_skill_id = weapon.weapon_skill_id;
        recipe.battle_detail = weapon.battle_detail;
        recipe.create_detail = world.record("weapon_skills", weapon.weapon_skill_id).text("create_detail");
        for (size_t slot = 0; slot < recipe.material_id.size(); ++slot) {
            recipe.material_rare[slot] =
                int32_t(world.record("materials", recipe.material_id[slot]).number("rare_id"));
            recipe.my_material_num[slot] = held(player.materials, recipe.material_id[slot]);
        }
        recipes[weapon.weapon_id] = std::move(recipe);
    }
    return writeMap(recipes);
}

Value alchemyBaseMaterial(const Player& player)
{
    std::vector<int32_t> materials;
    for (const auto& [id, material] : player.realm.world.table("materials"))
        materials.push_back(int32_t(toNumber(id)));
    return writeList(materials);
}

template <class Record, auto Id>
Value describeMaterials(const Player& player)
{
    std::map<int32_t, Record> all;
    for (const auto& [id, count] : player.materials) {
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
    for (const auto& [id, item] : player.realm.world.table("items")) {
        Dictionary one = *item.dictionary();
        one.set("item_id", id);
        one.set("num", held(player.items, int32_t(toNumber(id))));
        items.set(id, std::move(one));
    }
    return items;
}

}  // namespace

extern const Feature things{
    .parts = {{"user_weapon", userWeapon},
              {"user_create_weapon", userCreateWeapon},
              {"alchemy_base_material", alchemyBaseMaterial},
              {"user_material_num", describeMaterials<_MaterialNum, &_MaterialNum::material_id>},
              // One stack of each, known by the material.
              {"user_material", describeMaterials<_MaterialData, &_MaterialData::u_id>},
              {"weapon_img_id", weaponImgId},
              {"user_item", userItem}},
};

}  // namespace server
