/*
 * Builds a battle from the player's party, a helper and the world's tables, and turns it into the
 * dictionary and the list of files that the game needs. makeBattle() finds the stage and its plan,
 * then adds members, enemies, field effects, items and rewards to one BattleData, in an order that
 * matters, since later steps read what earlier ones left. A battle without members means that it
 * cannot take place. writeBattle() and battleFiles() work on the finished battle. The rush
 * functions keep the order of rushes from one battle to the next.
 */
#include "server/Battles.h"

#include <algorithm>

#include "core/Str.h"
#include "engine/data/Fill.h"
#include "records/battle/SkillLib.h"
#include "server/Catalogue.h"
#include "server/Handlers.h"
#include "server/People.h"
#include "server/Quests.h"
#include "server/Raid.h"
#include "server/Stories.h"

namespace server {

namespace {

// The tables in which stages stand, by the kind of their quest.
constexpr struct {
    // The kinds are values of the world's constants, known only at run time, so the table holds
    // pointers to the members and findStage() reads them from the player's realm.
    int8_t _Define::*kind;
    const char* table;
} StageTables[] = {{&_Define::DEF_QUEST_KIND_NORMAL, "stages"},
                   {&_Define::DEF_QUEST_KIND_EVENT_QUEST, "event_stages"},
                   {&_Define::DEF_QUEST_KIND_EVENT_EXTRA, "extra_stages"},
                   {&_Define::DEF_QUEST_KIND_EVENT_RAID, "raid_stages"},
                   {&_Define::DEF_QUEST_KIND_EVENT_TOWER, "tower_stages"},
                   {&_Define::DEF_QUEST_KIND_CHARA_STORY, "story_map_stages"}};

constexpr int32_t FramesBetweenBlows = 48;

std::vector<int32_t> numbersOf(const Dictionary& record, const char* key)
{
    // Empty text gives an empty list without asking splitNumbers().
    const std::string& text = record.text(key);
    return text.empty() ? std::vector<int32_t>() : Str::splitNumbers(text, ",");
}

int8_t sexOf(const Dictionary& chara)
{
    // Anything but the two signs, a missing entry too, gives 3.
    const std::string& sex = chara.text("sex");
    return sex == "男" ? 1 : sex == "女" ? 2 : 3;
}

int32_t ageOf(const Dictionary& chara)
{
    // -1 tells a character without an age from one of age 0.
    return chara.has("age") ? int32_t(chara.number("age")) : -1;
}

// What a member is in battle. The helper's weapon is no less its own.
void addMember(BattleData& battle, const World& world, const _CharaData& chara, const _WeaponData& weapon)
{
    // Adds one entry each to members, weapons, weaponEclsSkills, weaponSkills, actSkills and
    // abilities, so that the same index means the same member in all of them. Whoever adds to one
    // has to add to the others. Passive skills do not follow this rule; see addPassive().
    const Dictionary& kind = world.record("charas", chara.chara_id);
    const Dictionary& skill = world.record("act_skills", chara.act_skill_id);
    // The character is written out as a dictionary and read back as a battle record, so what both
    // know by the same key is carried over. The fields below are then set over it.
    auto member = readRecord<_BattleCharaData>(writeChara(chara));
    member.cool_time = FramesBetweenBlows;
    member.motion_flg = 0;
    member.sex = sexOf(kind);
    member.age = ageOf(kind);
    battle.members.push_back(std::move(member));

    // The weapon's exclusive skill counts only if it fits this character. Otherwise its id and
    // both additions are 0 and its record stays empty, but it still takes its place in the list.
    const bool isExclusive = SkillLib::isWeaponEclsSkill(weapon, chara);
    const Dictionary& kindOfWeapon = world.record("weapon_kinds", weapon.kind);
    battle.weapons.push_back({.weapon_id = weapon.weapon_id,
                              .kind = int32_t(weapon.kind),
                              .attr_id = int8_t(weapon.attr_id),
                              .hp = weapon.hp,
                              .at = weapon.at,
                              .effect = std::max(1, int32_t(weapon.kind)),
                              .cool_time = int32_t(kindOfWeapon.number("cool_time")),
                              .ecls_skill_id = isExclusive ? uint32_t(weapon.ecls_skill_id) : 0,
                              .ecls_hp_add = isExclusive ? int32_t(weapon.ecls_hp_add) : 0,
                              .ecls_at_add = isExclusive ? int32_t(weapon.ecls_at_add) : 0});
    battle.weaponEclsSkills.push_back(isExclusive ? readRecord<_BattleWeaponEclsSkillData>(
                                                        world.record("ecls_skills", weapon.ecls_skill_id))
                                                  : _BattleWeaponEclsSkillData());
    // Taken from the weapon just added, so it is 0 if the skill does not count.
    battle.weaponEclsSkills.back().ecls_skill_id = battle.weapons.back().ecls_skill_id;

    auto weaponSkill =
        readRecord<_BattleWeaponSkillData>(world.record("weapon_skills", weapon.weapon_skill_id));
    // Id, rate and value belong to this weapon and replace whatever the table's record says.
    weaponSkill.weapon_skill_id = weapon.weapon_skill_id;
    weaponSkill.rate = weapon.weapon_skill_rate;
    weaponSkill.value = weapon.weapon_skill_value;
    battle.weaponSkills.push_back(weaponSkill);

    battle.actSkills.push_back(readRecord<_BattleActSkillData>(skill));
    battle.actSkills.back().act_skill_id = chara.act_skill_id;

    std::vector<_BattleAbilityData> abilities;
    for (uint32_t id : chara.ability_id) {
        // 0 is a slot without an ability.
        if (!id) continue;
        abilities.push_back(readRecord<_BattleAbilityData>(world.record("abilities", id)));
        abilities.back().ability_id = id;
    }
    // A member without abilities gets one empty record, so no list in battle.abilities is empty.
    if (abilities.empty()) abilities.emplace_back();
    battle.abilities.push_back(std::move(abilities));
}

void addPassive(BattleData& battle, const World& world, uint32_t pas_skill_id)
{
    // The first entry is the party leader's; a second one is there only if the helper is a friend.
    battle.pasSkills.push_back(readRecord<_BattlePasSkillData>(world.record("pas_skills", pas_skill_id)));
    battle.pasSkills.back().pas_skill_id = pas_skill_id;
}

void addParty(BattleData& battle, const Player& player, int32_t party_id, uint32_t helper_id)
{
    const World& world = player.realm.world;
    const auto party = player.parties.find(party_id);
    const auto helper = findPerson(player.realm, helper_id);
    // An unknown party, an unknown helper or one whose leader has no character leaves the battle
    // without members, which makeBattle() takes as a refusal.
    if (party == player.parties.end() || !helper || !helper->leader.chara.chara_id) return;
    for (uint32_t u_id : party->second.chara_uid) {
        const auto chara = player.charas.find(u_id);
        // One character that is missing or away refuses the whole party. Only members is emptied
        // here: weapons and skills of those added before remain, so a caller has to judge by
        // members alone.
        if (chara == player.charas.end() || player.isAway(u_id)) return battle.members.clear();
        // A character whose weapon is not found fights with an empty weapon record, which keeps
        // the lists in step.
        const auto weapon = player.weapons.find(chara->second.weapon_uid);
        addMember(battle, world, describeChara(world, chara->second),
                  weapon == player.weapons.end() ? _WeaponData() : describeWeapon(world, weapon->second));
    }
    // The helper comes after the party, so front() below is the party's first character. A helper
    // who is no friend but has been asked before brings neither a second passive skill nor an
    // entry in battle.helper.
    const _DetailData& leader = helper->leader;
    addMember(battle, world, leader.chara, leader.weapon);
    addPassive(battle, world, battle.members.front().pas_skill_id);
    // A stranger leads nobody, and may be asked for friendship after the battle.
    if (isFriend(player, helper_id))
        addPassive(battle, world, leader.chara.pas_skill_id);
    else if (!player.state<Friendships>().asked.contains(helper_id))
        battle.helper = *helper;
}

// By the level of the stage: ten times as strong at level 91.
int32_t atLevel(int64_t value, int64_t lv)
{
    // Levels below 1 count as 1 and leave the value as it is; level 11 doubles it. The product
    // comes before the division, which drops the rest: 25 at level 2 is 25 * 11 / 10 = 27.
    return int32_t(value * (9 + std::max<int64_t>(1, lv)) / 10);
}

_BattleEnemyData makeEnemy(const World& world, int32_t enemy_id, int64_t lv)
{
    const Dictionary& kind = world.record("enemies", enemy_id);
    auto enemy = readRecord<_BattleEnemyData>(kind);
    enemy.enemy_id = uint32_t(enemy_id);
    // The record read above has the table's plain values; hp, hp_max and at are replaced by those
    // for the level.
    enemy.hp = enemy.hp_max = atLevel(kind.number("hp"), lv);
    enemy.at = atLevel(kind.number("at"), lv);
    enemy.enemy_range_id = numbersOf(kind, "ranges");
    enemy.enemy_range_rate = numbersOf(kind, "range_rates");
    for (int32_t skill : numbersOf(kind, "skills")) enemy.enemy_skill_id.push_back(uint32_t(skill));
    enemy.enemy_skill_rate = numbersOf(kind, "skill_rates");
    enemy.range_use_id = -1;
    // Every enemy starts in front; addEnemies() moves those with a negative id.
    enemy.position = int8_t(world.define().DEF_BATTLE_POSITION_FORWARD);
    return enemy;
}

template <class Record, class Id>
void addRecord(std::map<uint32_t, Record>& all, const World& world, const char* table, uint32_t id,
               Id Record::*own)
{
    // An id without a record leaves no entry in the map, and one met again writes its entry anew.
    // Id is deduced from the member pointer, so the number is cast to the type that the record
    // uses.
    const Dictionary& text = world.record(table, id);
    if (!text.exists()) return;
    all[id] = readRecord<Record>(text);
    all[id].*own = Id(id);
}

// "1,-2/3/101": three waves, and the second enemy of the first one stands in the back row.
void addEnemies(BattleData& battle, const World& world, const Dictionary& plan)
{
    for (const std::string& wave : Str::split(plan.text("waves"), "/")) {
        battle.waves.emplace_back();
        for (int32_t id : Str::splitNumbers(wave, ",")) {
            // The sign tells only the row, so the record is sought by the absolute number.
            battle.waves.back().push_back(makeEnemy(world, std::abs(id), plan.number("lv")));
            if (id < 0) battle.waves.back().back().position = int8_t(world.define().DEF_BATTLE_POSITION_BACK);
        }
        // Ranges, skills and motions are kept by id for the whole battle, so enemies of the same
        // kind share one entry, in whatever wave they stand.
        for (const _BattleEnemyData& enemy : battle.waves.back()) {
            for (int32_t range : enemy.enemy_range_id)
                addRecord(battle.ranges, world, "enemy_ranges", uint32_t(range),
                          &_BattleEnemyRangeData::enemy_range_id);
            for (uint32_t skill : enemy.enemy_skill_id)
                addRecord(battle.enemySkills, world, "enemy_skills", skill,
                          &_BattleEnemySkillData::enemy_skill_id);
            // Only big enemies move by lists of sections.
            const Dictionary& motion = world.record("enemy_motions", enemy.motion_id);
            // Has to come before the next line, where the brackets would create an entry even for
            // an enemy that needs none.
            if (enemy.type == world.define().DEF_ENEMY_TYPE_NORMAL || !motion.exists()) continue;
            _BattleMotionFrameData& frames = battle.motionFrames[uint32_t(enemy.motion_id)];
            frames.motion_id = enemy.motion_id;
            // A list that the table leaves empty keeps what the record began with.
            for (auto [key, list] : {std::pair("entry", &frames.entry),
                                     {"attack_simple", &frames.attack_simple},
                                     {"attack_all", &frames.attack_all},
                                     {"down", &frames.down},
                                     {"damage", &frames.damage}})
                if (!motion.text(key).empty()) *list = Str::split(motion.text(key), ", ");
        }
    }
}

// "1:3,2:5" are the rule 3 in the first wave and the rule 5 in the second.
void addFieldEffects(BattleData& battle, const World& world, const Dictionary& plan)
{
    if (plan.text("effects").empty()) return;
    for (const std::string& one : Str::split(plan.text("effects"), ",")) {
        // "2:5" becomes 2 and 5: the front is the wave, the back is the rule.
        const std::vector<int32_t> numbers = Str::splitNumbers(one, ":");
        const Dictionary& rule = world.record("field_effects", numbers.back());
        FieldEffectEachWaveSet& wave = battle.fieldEffects[int8_t(numbers.front())];
        wave.view.push_back(readRecord<FieldEffectViewData>(rule));
        const auto kind = int8_t(rule.number("kind"));
        // A rule without a target sets one number for its kind in that wave. One with a target is
        // kept by kind, target and value. Of two rules with the same keys in a wave the later one
        // wins, though both are added to view.
        if (rule.text("target").empty())
            wave.all_effect[kind] = rule.real("num");
        else
            wave.effect[kind][int8_t(rule.number("target"))][rule.text("value")] = rule.real("num");
    }
}

void addItems(BattleData& battle, const World& world)
{
    // Groups the items by drop_kind: itemDropRates[i] tells how often a kind drops, and
    // itemRates[i] lists its items. The first item of a kind sets the rate of the kind; the
    // drop_rate of later ones is not read.
    for (const auto& [id, value] : world.table("battle_items")) {
        const Dictionary& item = *value.dictionary();
        const auto drop = int32_t(item.number("drop_kind"));
        const auto known = std::ranges::find(battle.itemDropRates, drop, &_BattleItemDropRateData::kind);
        // Worked out before push_back(), after which known may no longer be used. For a new kind
        // it is the old size, which is the place of the entry about to be added.
        const size_t index = size_t(known - battle.itemDropRates.begin());
        if (known == battle.itemDropRates.end()) {
            battle.itemDropRates.push_back({drop, int32_t(item.number("drop_rate"))});
            battle.itemRates.emplace_back();
        }
        battle.itemRates[index].push_back(readRecord<_BattleItemRateData>(item));
    }
}

// What lies in the chests and is found at the end, told as the result reads it: materials of the area, unless
// the battle has its own.
void addRewards(BattleData& battle, const Player& player, const Dictionary& stage, const Dictionary& plan)
{
    // Reads battle.kind and battle.waves, so both have to be set before. The texts for chests get
    // one entry per enemy, wave after wave, so that their places match the enemies.
    const _Define& d = player.realm.define();
    const World& world = player.realm.world;
    const bool isMain = battle.kind == d.DEF_QUEST_KIND_NORMAL;
    const Dictionary& own = isMain ? world.record("areas", stage.number("area_id")) : Dictionary::none();
    std::vector<int32_t> found = numbersOf(plan, "drops");
    if (found.empty()) found = numbersOf(own, "drop_id");
    const int64_t lv = plan.number("lv");
    _BattleRewardData& reward = battle.reward;
    // Perks count in thousandths: 300 with a perk of 100 gives 300 * 1100 / 1000 = 330.
    const auto more = [&](int64_t amount, int8_t perk) {
        return int32_t(amount * (1000 + perkOf(player, perk)) / 1000);
    };
    // A factor below 1 counts as 1, so a plan need not name it.
    const auto times = [&](const char* key) { return std::max<int64_t>(1, plan.number(key)); };
    // Without perks, a stage with act 10 gives 60 here. A plan of level 10 without factors gives
    // 15 + 100 = 115 experience to characters and 100 + 140 = 240 in money.
    reward.user_exp = more(stage.number("act") * 6, d.DEF_ACCOUNT_GRADE_EFFECT_BATTLE_EXP);
    reward.chara_exp = more((15 + lv * 10) * times("exp"), d.DEF_ACCOUNT_GRADE_EFFECT_BATTLE_EXP);
    reward.drop_money = more((100 + lv * 14) * times("gold"), d.DEF_ACCOUNT_GRADE_EFFECT_BATTLE_GOLD);

    // Of 1000.
    const int32_t chestChance = more(300, d.DEF_ACCOUNT_GRADE_EFFECT_BATTLE_DROP);

    const auto join = [](std::string& text, const std::string& more) {
        text += text.empty() ? more : "," + more;
    };
    // May be called only when found is not empty; both callers see to that.
    const auto draw = [&] { return found[size_t(player.realm.chance(int32_t(found.size())))]; };
    int chests = 0;
    for (size_t wave = 0; wave < battle.waves.size(); ++wave)
        for (size_t i = 0; i < battle.waves[wave].size(); ++i) {
            // The first enemy of the last wave has a chest without leaving it to chance. The limit
            // on chests holds for it too, and so does the need for materials.
            const bool isBoss = wave + 1 == battle.waves.size() && i == 0;
            const bool isThere = !found.empty() && chests < d.DEF_REWARD_ENEMY_DROP_MAX &&
                                 (isBoss || player.realm.chance(1000) < chestChance);
            const int32_t material = isThere ? draw() : 0;
            chests += isThere;
            // The flag is the rarity of the material, at least 1, so that a chest is never
            // mistaken for the 0 of an enemy without one.
            join(reward.enemy_drop_flg,
                 toText(isThere ? std::max<int64_t>(1, world.record("materials", material).number("rare_id"))
                                : 0));
            // The last number is 1 for a material that the player does not have yet. Nothing is
            // handed over here, so a new material drawn twice is marked as new both times.
            join(reward.enemy_drop_reward, isThere
                                               ? fill("%d:%d:0:0:%d", d.DEF_REWARD_KIND_MATERIAL, material,
                                                      player.materials.contains(material) ? 0 : 1)
                                               : "0:0:0:0:0");
        }
    // One or two finds, unless the plan names a number, which may also be 0.
    const int64_t finds = plan.has("finds") ? plan.number("finds") : 1 + player.realm.chance(2);
    for (int64_t count = found.empty() ? 0 : finds; count > 0; --count) {
        const int32_t material = draw();
        join(reward.stage_drop_flg,
             toText(std::max<int64_t>(1, world.record("materials", material).number("rare_id"))));
        join(reward.stage_drop_reward, fill("%d:%d", material, player.materials.contains(material) ? 0 : 1));
    }
}

// The game reads the queues of changed attacks as arrays.
Dictionary withArrays(const Dictionary& fighters, const char* key)
{
    // Each queue, a dictionary of changes by turn, becomes an array in the order of that
    // dictionary, and the queues become an array too. Fighters are copied, so the dictionary
    // passed in stays as it was.
    Dictionary all;
    for (const auto& [place, value] : fighters) {
        Dictionary fighter = *value.dictionary();
        Array queues;
        for (const auto& [number, queue] : fighter.dictionary(key)) {
            Array changes;
            for (const auto& [turn, change] : *queue.dictionary()) changes.add(change);
            queues.add(std::move(changes));
        }
        fighter.set(key, std::move(queues));
        all.set(place, std::move(fighter));
    }
    return all;
}

Dictionary products(const World& world)
{
    Dictionary all;
    // Numbered from "1" in the order of the table; the table's own key goes into "id".
    for (const auto& [id, value] : world.table("products"))
        all.set(toText(int64_t(all.size() + 1)), Dictionary{{"id", id},
                                                            {"pr", value.dictionary()->text("price")},
                                                            {"pt", value.dictionary()->text("gold")}});
    return all;
}

}  // namespace

const Dictionary& findStage(const Player& player, int8_t kind, uint32_t stage_id)
{
    const _Define& d = player.realm.define();
    // Only the main quest is held to the player's progress: with status.stage_id 12, stage 13 is
    // not found. Stages of other kinds are found whether or not the player may enter them, so that
    // has to be checked elsewhere.
    if (kind == d.DEF_QUEST_KIND_NORMAL && int64_t(stage_id) > player.status.stage_id)
        return Dictionary::none();
    for (const auto& [known, table] : StageTables)
        if (kind == d.*known) return player.realm.world.record(table, stage_id);
    return Dictionary::none();
}

std::vector<uint32_t> membersOf(const Player& player, int32_t party_id)
{
    // Gives the kinds of the characters, not the player's own ids for them. Unlike addParty(), it
    // passes over a character that is not found, and an unknown party gives an empty list.
    std::vector<uint32_t> members;
    if (const auto party = player.parties.find(party_id); party != player.parties.end())
        for (const uint32_t u_id : party->second.chara_uid)
            if (const auto chara = player.charas.find(u_id); chara != player.charas.end())
                members.push_back(chara->second.chara_id);
    return members;
}

BattleData makeBattle(const Player& player, int8_t kind, uint32_t stage_id, int32_t party_id,
                      uint32_t helper_id)
{
    const World& world = player.realm.world;
    const Dictionary& stage = findStage(player, kind, stage_id);
    // A copy, so that the level of a raid can be set in it without changing the world.
    Dictionary plan = world.record("battles", stage_id);
    BattleData battle;
    if (!stage.exists() || !plan.exists()) return battle;
    // Has to come before enemies and rewards are added, as both read "lv" from the plan.
    if (kind == player.realm.define().DEF_QUEST_KIND_EVENT_RAID) plan.set("lv", raidLevel(player));
    addParty(battle, player, party_id, helper_id);
    if (battle.members.empty()) return battle;

    battle.kind = kind;
    battle.stage.stage_id = stage_id;
    battle.stage.act = int32_t(stage.number("act"));
    battle.stage.bg_id = int32_t(stage.number("bg_id"));
    battle.stage.normal_bgm = int32_t(plan.number("bgm"));
    battle.stage.boss_bgm = int32_t(plan.number("boss_bgm"));
    if (stage.has("revival_max")) battle.stage.revival_max = int8_t(stage.number("revival_max"));
    battle.stage.assist_flg = plan.number("assist");
    battle.time.max = battle.time.now = plan.real("time") * 60;
    addEnemies(battle, world, plan);
    addFieldEffects(battle, world, plan);
    addItems(battle, world);
    // Comes after addEnemies(), since it deals out chests to the enemies in the waves.
    addRewards(battle, player, stage, plan);
    battle.reward.stage_id = stage_id;
    battle.reward.friend_id = helper_id;
    battle.reward.party_id = party_id;
    battle.reward.sp = gloryOf(player, helper_id);
    battle.stories = newStoriesOf(player, stage_id);
    // With how much experience each level ends.
    for (const auto& [lv, level] : world.table("levels"))
        if (toNumber(lv) > 1) battle.userExp.push_back(int32_t(level.dictionary()->number("exp")));
    battle.charaExp = charaExpTable(world);
    battle.rush.rush_chara_cycle = rushCycle(player);
    // front() needs at least one rush, so the table has to have one for the lowest level, or the
    // player one from before.
    battle.rush.rush_chara = battle.rush.rush_chara_cycle.front();
    battle.complete();
    return battle;
}

std::vector<int32_t> rushCycle(const Player& player)
{
    // The kept order comes first, and rushes that the player's level has opened since are added
    // behind it. With 3,1 kept and 1, 2 and 3 open, the cycle is 3,1,2.
    std::vector<int32_t> cycle = player.state<RushTurns>().cycle;
    for (const auto& [id, rush] : player.realm.world.table("rushes"))
        if (rush.dictionary()->number("lv") <= player.status.lv &&
            !std::ranges::count(cycle, int32_t(toNumber(id))))
            cycle.push_back(int32_t(toNumber(id)));
    return cycle;
}

void turnRushes(Player& player, const BattlePromise& promise, int64_t played)
{
    // The battle's own cycle replaces the kept one, so the turn starts from the order that was
    // played. cycle refers to the player's state, not to the promise.
    auto& cycle = player.state<RushTurns>().cycle = promise.rush_cycle;
    // Each rush played goes to the end: 3,1,2 after four rushes turns by 4 % 3 = 1 and becomes
    // 1,2,3. An empty cycle is left alone, as the remainder by 0 is undefined.
    if (!cycle.empty())
        std::ranges::rotate(cycle, cycle.begin() + std::ptrdiff_t(size_t(played) % cycle.size()));
}

std::vector<std::string> storiesOf(const World& world, uint32_t stage_id)
{
    // There are three entries, in the order opening, boss, ending. "false" holds the place of a
    // missing one, so that the others do not move up.
    std::vector<std::string> stories;
    for (const char* part : {"opening", "boss", "ending"}) {
        const std::string& story = world.record("battle_stories", stage_id).text(part);
        stories.push_back(story.empty() ? "false" : story);
    }
    return stories;
}

std::vector<std::string> newStoriesOf(const Player& player, uint32_t stage_id)
{
    const auto& quests = player.state<QuestRecord>();
    const auto id = int32_t(stage_id);
    const bool hasWon = quests.best.contains(id) || quests.clears.contains(id) || storyClears(player, id) > 0;
    // A stage won before is looked up as stage 0. As long as the table has no such record, this
    // gives "false" three times, and no story is told twice.
    return storiesOf(player.realm.world, hasWon ? 0 : stage_id);
}

Dictionary writeBattle(const World& world, const BattleData& battle)
{
    Dictionary text = writeRecord(battle);
    Dictionary members = withArrays(text.dictionary("chara_data"), "at_up_turn");
    // A save has no room for what only field effects ask.
    for (const auto& [place, value] : Dictionary(members)) {
        // The loop runs over a copy of members, because each fighter is set again in members
        // itself while it goes on.
        Dictionary member = *value.dictionary();
        const Dictionary& kind = world.record("charas", member.number("chara_id"));
        member.set("sex", sexOf(kind));
        member.set("age", ageOf(kind));
        members.set(place, std::move(member));
    }
    text.set("chara_data", std::move(members));
    Dictionary waves;
    // Enemies lie one level deeper than members, by wave and then by place, so each wave is
    // changed on its own.
    for (const auto& [wave, enemies] : text.dictionary("enemy_data"))
        waves.set(wave, withArrays(*enemies.dictionary(), "at_down_turn"));
    text.set("enemy_data", std::move(waves));
    // own_id stays 0 unless addParty() found someone who may be asked for friendship; then the key
    // is left out.
    if (battle.helper.own_id)
        text.set("friend_search", Dictionary{{"1", FriendLib::dicSetData(battle.helper)}});
    text.set("settlement_data", products(world));
    return text;
}

std::vector<std::string> battleFiles(const World& world, const BattleData& battle)
{
    const _Define& d = world.define();
    // A path may come up more than once, as with two enemies of the same picture: nothing here
    // takes out duplicates.
    std::vector<std::string> files{fill(d.DEF_IMG_BATTLE_BG_PATH, battle.stage.bg_id)};
    const auto add = [&files](const std::vector<std::string>& more) {
        files.insert(files.end(), more.begin(), more.end());
    };
    for (const _BattleCharaData& member : battle.members) {
        add(charaFiles(world, member.chara_id));
        add({fill(d.DEF_IMG_ACT_SKILL_PATH, member.act_skill_id)});
    }
    for (const _BattleWeaponData& weapon : battle.weapons) add(weaponFiles(world, weapon.weapon_id));
    for (const auto& wave : battle.waves)
        for (const _BattleEnemyData& enemy : wave)
            add({fill(d.DEF_IMG_ENEMY_ZIP_PATH, enemy.img_id),
                 fill(d.DEF_MOTION_ZIP_PATH, enemy.motion_id, enemy.motion_id)});
    // Asks by the stage and not by battle.stories, so the files of the stories are listed even
    // when the player has seen them.
    add(storyFiles(world, battle.stage.stage_id));
    return files;
}

}  // namespace server
