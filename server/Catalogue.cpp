/*
 * Turns the ids and bare numbers that players own into full descriptions, by looking them up in
 * the world's tables. A character stores experience rather than a level, so describeChara derives
 * level, strength and abilities at each call, and gainExp and describePair build on it. Weapons
 * get their skill strengths once, in makeWeapon, through a draw that the caller passes in. Rewards
 * are read from short texts and completed by describeReward, whose kinds and currency names come
 * from the world's definitions.
 */
#include "server/Catalogue.h"

#include <algorithm>

#include "core/Str.h"
#include "engine/data/Fill.h"
#include "server/Realm.h"

namespace server {

namespace {

// Abilities beyond this many are cut off, since they are written into slots by index, and
// writeChara reads exactly this many types.
constexpr size_t AbilityCount = 3;

// Characters grow at different speeds: table id 2 means the column "exp2" of chara_levels.
std::string expColumn(const Dictionary& kind)
{
    return "exp" + kind.text("exp_table_id");
}

// Only shortens, never pads: four ids become three, a single one stays single. An empty text gives
// an empty list.
std::vector<int32_t> abilitiesOf(const Dictionary& kind)
{
    const std::string& text = kind.text("abilities");
    auto abilities = text.empty() ? std::vector<int32_t>() : Str::splitNumbers(text, ",");
    abilities.resize(std::min(abilities.size(), AbilityCount));
    return abilities;
}

// The table of the things that rewards of a kind are, or the currency's name.
struct RewardKind {
    // Pointers to members, because the numbers and names are known only once a world with its
    // definitions is at hand. Either table or name is set, and the other is null.
    int8_t _Define::*kind;
    const char* table;
    std::string _Define::*name;
};
constexpr RewardKind rewardKinds[] = {
    {&_Define::DEF_REWARD_KIND_CHARA, "charas", nullptr},
    {&_Define::DEF_REWARD_KIND_WEAPON, "weapons", nullptr},
    {&_Define::DEF_REWARD_KIND_MATERIAL, "materials", nullptr},
    {&_Define::DEF_REWARD_KIND_ITEM, "items", nullptr},
    {&_Define::DEF_REWARD_KIND_GOLD, nullptr, &_Define::DEF_NAME_POINT_GOLD},
    {&_Define::DEF_REWARD_KIND_LOMIX, nullptr, &_Define::DEF_NAME_POINT_LOMIX},
    {&_Define::DEF_REWARD_KIND_GLORY, nullptr, &_Define::DEF_NAME_POINT_GLORY},
    {&_Define::DEF_REWARD_KIND_FATE, nullptr, &_Define::DEF_NAME_POINT_FATE},
};

}  // namespace

// The level is worked out first, as the experience bounds, hp and at all depend on it.
_CharaData describeChara(const World& world, const OwnedChara& chara)
{
    const Dictionary& kind = world.record("charas", chara.chara_id);
    const Dictionary& rarity = world.record("rarities", kind.number("rare_id"));
    auto data = readRecord<_CharaData>(kind);
    data.chara_id = chara.chara_id;
    data.group_id = int32_t(chara.chara_id);
    data.weapon_uid = chara.weapon_uid;
    data.lock_flg = chara.lock_flg;
    data.lv_limit_num = chara.lv_limit_num;
    // Each raised limit adds lv_add: 40 with 5 per step and 2 steps gives 50. The sum has to fit
    // into a byte.
    data.lv_max = uint8_t(rarity.number("lv_max") + rarity.number("lv_add") * chara.lv_limit_num);

    // A value of the character's own goes before that of its rarity.
    if (!data.add_exp) data.add_exp = int32_t(rarity.number("add_exp"));

    const std::string column = expColumn(kind);
    const auto expFor = [&](int lv) { return world.record("chara_levels", lv).number(column); };
    // Climbs while the next level's threshold is reached. With level 2 at 100 and level 3 at 250,
    // 120 experience gives level 2, prev_exp 100 and next_exp 250; exactly 250 gives level 3.
    // Experience beyond lv_max raises nothing.
    data.lv = 1;
    while (data.lv < data.lv_max && expFor(data.lv + 1) <= chara.exp) ++data.lv;
    data.exp = chara.exp;
    data.prev_exp = int32_t(expFor(data.lv));
    // At the highest level there is no next threshold, which 0 stands for.
    data.next_exp = data.lv < data.lv_max ? int32_t(expFor(data.lv + 1)) : 0;
    // A straight line from level 1 to the rarity's plain lv_max, not the raised one, so levels
    // gained by raised limits go beyond the "max" value. From 100 to 200 with lv_max 41, level 21
    // has 150 and level 51 has 225. Multiplying before dividing keeps the precision, and the 1
    // prevents a division by zero when lv_max is 1.
    const auto grown = [&](const char* first, const char* last) {
        const int64_t least = kind.number(first), span = kind.number(last) - least;
        return int32_t(least + span * (data.lv - 1) / std::max<int64_t>(1, rarity.number("lv_max") - 1));
    };
    data.hp = grown("hp", "hp_max");
    data.at = grown("at", "at_max");

    const Dictionary& act = world.record("act_skills", data.act_skill_id);
    data.act_skill_name = act.text("name");
    data.act_skill_detail = act.text("detail");
    data.cool_time = int16_t(act.number("cool_time"));
    const Dictionary& pas = world.record("pas_skills", data.pas_skill_id);
    data.pas_skill_name = pas.text("name");
    data.pas_skill_detail = pas.text("detail");
    const std::vector<int32_t> abilities = abilitiesOf(kind);
    for (size_t i = 0; i < abilities.size(); ++i) {
        // The ability at index i is unlocked once awakened is at least i, so the first needs no
        // awakening. With awakened at 1, the first two go to ability_id and the third to
        // non_rel_ability_id, each keeping its index.
        const Dictionary& ability = world.record("abilities", abilities[i]);
        (i <= chara.awakened ? data.ability_id : data.non_rel_ability_id)[i] = uint32_t(abilities[i]);
        data.arousal_lv[i] = uint32_t(rarity.number("arousal_lv"));
        data.abi_type[i] = int8_t(ability.number("type"));
        data.abi_name[i] = ability.text("name");
        data.abi_detail[i] = ability.text("detail");
    }
    // Counts the abilities still locked; an id of 0 is an empty slot.
    data.arousal_quant =
        uint8_t(std::ranges::count_if(data.non_rel_ability_id, [](uint32_t id) { return id; }));
    data.book_id = chara.chara_id;
    data.tribe = world.record("tribes", data.tribe_id).text("name");
    return data;
}

// The keys count from 1 where the array counts from 0: abi_type[0] becomes "abi_type1".
Dictionary writeChara(const _CharaData& chara)
{
    Dictionary text = writeRecord(chara);
    for (size_t i = 0; i < AbilityCount; ++i)
        text.set("abi_type" + toText(int64_t(i + 1)), chara.abi_type[i]);
    text.set("arousal_quant", chara.arousal_quant);
    return text;
}

// Weapons have no levels here, so both lv and lv_max are 1. Who carries it and its own uid are
// left for the caller to fill in, as describePair does.
_WeaponData describeWeapon(const World& world, const OwnedWeapon& weapon)
{
    const Dictionary& kind = world.record("weapons", weapon.weapon_id);
    auto data = readRecord<_WeaponData>(kind);
    data.weapon_id = weapon.weapon_id;
    data.lv = data.lv_max = 1;
    data.weapon_skill_rate = weapon.weapon_skill_rate;
    data.weapon_skill_value = weapon.weapon_skill_value;
    data.special_flg = weapon.special_flg;
    data.battle_detail = world.record("weapon_skills", data.weapon_skill_id).text("battle_detail");
    return data;
}

// The draw gets the number of choices and must return 0 up to one less. For a range of 5 to 8 it
// is asked for one of 4, and 0 to 3 become 5 to 8. The braces fix the order, rate before value,
// which matters to a draw that keeps state.
OwnedWeapon makeWeapon(const World& world, uint32_t weapon_id, const std::function<int32_t(int32_t)>& draw)
{
    const Dictionary& skill =
        world.record("weapon_skills", world.record("weapons", weapon_id).number("weapon_skill_id"));
    const auto between = [&](const char* least, const char* most) {
        const auto low = int32_t(skill.number(least));
        return low + draw(int32_t(skill.number(most)) - low + 1);
    };
    return {weapon_id, between("min_rate", "max_rate"), between("min_value", "max_value")};
}

// Picks the last choice each time: for 5 to 8 that is 3 of 4, thus 8.
OwnedWeapon makeGreatWeapon(const World& world, uint32_t weapon_id)
{
    return makeWeapon(world, weapon_id, [](int32_t count) { return count - 1; });
}

// A weapon_uid that is not among the player's weapons leaves the weapon part at its defaults.
_DetailData describePair(const Player& player, uint32_t chara_uid)
{
    const World& world = player.realm.world;
    const OwnedChara& owned = player.charas.at(chara_uid);
    _DetailData pair{describeChara(world, owned)};
    pair.chara.u_id = chara_uid;
    if (const auto weapon = player.weapons.find(owned.weapon_uid); weapon != player.weapons.end()) {
        pair.weapon = describeWeapon(world, weapon->second);
        pair.weapon.u_id = owned.weapon_uid;
        pair.weapon.chara_uid = int32_t(chara_uid);
    }
    return pair;
}

// Gives the least experience that reaches the level, so describeChara finds the same level again
// as long as it is within the character's lv_max.
OwnedChara charaAtLevel(const World& world, uint32_t chara_id, int lv)
{
    const std::string column = expColumn(world.record("charas", chara_id));
    return {.chara_id = chara_id, .exp = uint32_t(world.record("chara_levels", lv).number(column))};
}

// Stops at the threshold of the highest level: with 1000 there, 950 plus 100 becomes 1000. Whoever
// has more already, say 1200, keeps it instead of being cut back.
void gainExp(const World& world, OwnedChara& chara, int32_t exp)
{
    const uint32_t most = charaAtLevel(world, chara.chara_id, describeChara(world, chara).lv_max).exp;
    chara.exp = std::min(chara.exp + uint32_t(exp), std::max(chara.exp, most));
}

// Level 1 is left out, so the first entry of each table is the threshold of level 2, which is
// where level 1 ends. Table 0 reads the column "exp1".
CharaExpTable charaExpTable(const World& world)
{
    CharaExpTable tables(size_t(world.define().DEF_CHARA_EXP_TABLE_MAX));
    for (size_t table = 0; table < tables.size(); ++table)
        for (const auto& [lv, row] : world.table("chara_levels"))
            if (toNumber(lv) > 1)
                tables[table].push_back(int32_t(row.dictionary()->number(fill("exp%d", table + 1))));
    return tables;
}

Dictionary charaExpData(const World& world)
{
    return CharaLib::dicSetCharaExpData(charaExpTable(world));
}

_DetailData describeLeader(const World& world, const Dictionary& person)
{
    const auto weapon_id = uint32_t(person.number("weapon_id"));
    OwnedChara chara =
        charaAtLevel(world, uint32_t(person.number("chara_id")), int(person.number("chara_lv")));
    // Any number says that there is a weapon, and somebody who carries it.
    chara.weapon_uid = weapon_id;
    // Takes the place of chance, computed from the person's level alone, so nothing about the
    // weapon has to be stored. At level 10, 2710 % 4 picks choice 2 of four; a range of 5 to 8
    // then gives 7.
    const auto own = [lv = int32_t(person.number("lv"))](int32_t count) { return lv * 271 % count; };
    _DetailData leader{describeChara(world, chara), describeWeapon(world, makeWeapon(world, weapon_id, own))};
    leader.weapon.chara_uid = int32_t(weapon_id);
    return leader;
}

// The voice and motion have ids of their own, apart from the chara_id. The motion's id is passed
// twice because its path takes it twice.
std::vector<std::string> charaFiles(const World& world, uint32_t chara_id)
{
    const _Define& d = world.define();
    const Dictionary& kind = world.record("charas", chara_id);
    const int64_t motion = kind.number("motion_id");
    return {fill(d.DEF_IMG_CHARA_ZIP_PATH, chara_id),
            fill(d.DEF_SOUND_VOICE_ZIP_PATH, kind.number("voice_id")),
            fill(d.DEF_MOTION_ZIP_PATH, motion, motion)};
}

// The effect goes by the weapon's kind, so weapons of one kind share it.
std::vector<std::string> weaponFiles(const World& world, uint32_t weapon_id)
{
    const _Define& d = world.define();
    return {fill(d.DEF_IMG_WEAPON_ZIP_PATH, weapon_id),
            fill(d.DEF_IMG_EFFECT_ZIP_PATH, world.record("weapons", weapon_id).number("kind"))};
}

// Kinds without a case here, such as gold, need no file and give an empty list.
std::vector<std::string> rewardFiles(const World& world, const _NamedRewardData& reward)
{
    const _Define& d = world.define();
    if (reward.kind == d.DEF_REWARD_KIND_CHARA) return charaFiles(world, reward.pri_id);
    if (reward.kind == d.DEF_REWARD_KIND_WEAPON) return weaponFiles(world, reward.pri_id);
    if (reward.kind == d.DEF_REWARD_KIND_MATERIAL) return {fill(d.DEF_IMG_MATERIAL_PATH, reward.pri_id)};
    if (reward.kind == d.DEF_REWARD_KIND_ITEM) return {fill(d.DEF_IMG_ITEM_PATH, reward.pri_id)};
    return {};
}

// Works on its own copy and returns it. A kind that is not in rewardKinds comes back as it was.
// Currencies have no record, so only their name comes from the definitions.
_NamedRewardData describeReward(const World& world, _NamedRewardData reward)
{
    const _Define& d = world.define();
    for (const auto& [kind, table, name] : rewardKinds) {
        if (reward.kind != d.*kind) continue;
        const Dictionary& thing = table ? world.record(table, reward.pri_id) : Dictionary::none();
        reward.name = name ? d.*name : thing.text("name");
        reward.attr_id = int8_t(thing.number("attr_id"));
        reward.tribe_id = int8_t(thing.number("tribe_id"));
        reward.rare_id = int8_t(thing.number("rare_id"));
    }
    return reward;
}

std::string nameAndNumber(const _NamedRewardData& thing)
{
    return fill("%s×%d", thing.name, thing.num);
}

// The text has the kind first and the id second. Numbers after the third are ignored.
std::optional<_NamedRewardData> readFirstClear(const World& world, const Dictionary& stage)
{
    const std::vector<int32_t> parts = Str::splitNumbers(stage.text("first_clear"), ",");
    if (parts.size() < 3) return std::nullopt;
    return describeReward(world, {.pri_id = uint32_t(parts[1]), .kind = int8_t(parts[0]), .num = parts[2]});
}

// A part without exactly three numbers is skipped and the others still count, so the result may be
// shorter than the text or empty. The order is kept: BoxView takes the first as the prize.
std::vector<_NamedRewardData> readRewards(const World& world, const std::string& text)
{
    std::vector<_NamedRewardData> rewards;
    for (const std::string& one : Str::split(text, ",")) {
        const std::vector<int32_t> numbers = Str::splitNumbers(one, ":");
        if (numbers.size() != 3) continue;
        rewards.push_back(describeReward(
            world, {.pri_id = uint32_t(numbers[1]), .kind = int8_t(numbers[0]), .num = numbers[2]}));
    }
    return rewards;
}

}  // namespace server
