/*
 * Settles a won battle: it tests whether the phone's counts could have come about under the stored
 * BattlePromise, then pays. battle_result leads the way: reckon refuses impossible counts and
 * works out what the rushes brought, valueOf rates the time, and clear records the win according
 * to the kind of quest. Experience, money and loot follow after that. The basic amounts come from
 * the promise, while the counts decide the rating and the rushes' share. Its isSettled flag keeps
 * one battle from being paid twice.
 */
#include <algorithm>
#include <numeric>

#include "core/Str.h"
#include "records/battle/BattleFormulas.h"
#include "records/battle/BattleOutcome.h"
#include "server/Battles.h"
#include "server/Catalogue.h"
#include "server/ExtraEvent.h"
#include "server/Handlers.h"
#include "server/Quests.h"
#include "server/Raid.h"
#include "server/Stories.h"
#include "server/Tower.h"

// Won battles: what they bring follows from what was promised when they began, and from their rushes.
namespace server {

namespace {

constexpr ReplyCode Refused = &_Define::DEF_RETURN_CODE_PARAM_ERROR;
constexpr int FramesPerSecond = 60;

// What the phone has counted.
struct Count {
    std::vector<int32_t> rush_chara_cycle, rush_tap_each;
    std::vector<std::vector<int32_t>> rush_reward_each;
    int32_t rush_gauge = 0, use_cnt = 0, tap_cnt = 0, max_tap_cnt = 0, fate_cnt = 0, bear_cnt = 0;
    int32_t down_cnt = 0, time_cnt = 0, range_dmg_cnt = 0, continue_cnt = 0;
};

}  // namespace

}  // namespace server

// A specialization has to stand in a namespace around the template's own, so server is closed here
// and opened again below. It must be seen before readRecord<Count> is used.
template <>
inline constexpr auto fieldsOf<server::Count> = fields(FIELDS(server::Count, rush_chara_cycle, rush_tap_each,
                                                              rush_reward_each, rush_gauge, use_cnt, tap_cnt,
                                                              max_tap_cnt, fate_cnt, bear_cnt, down_cnt,
                                                              time_cnt, range_dmg_cnt, continue_cnt));

namespace server {

namespace {

// A good time is one without misfortunes: each counts like so many frames more.
constexpr int32_t ForFallen = 10 * FramesPerSecond, ForRange = FramesPerSecond,
                  ForRevival = 60 * FramesPerSecond;
// The sum has 64 bits because the counts come unchecked from the phone and their products could
// overflow 32. A fight of 3600 frames with one fallen and two range hits counts as 3600 + 600 +
// 120 = 4320.
int64_t framesOf(const Count& count)
{
    return int64_t{count.time_cnt} + int64_t{count.down_cnt} * ForFallen +
           int64_t{count.range_dmg_cnt} * ForRange + int64_t{count.continue_cnt} * ForRevival;
}

// Whether anybody can have fought like that.
bool canBe(const _Define& d, const BattlePromise& promise, const Count& count)
{
    // That is 5184000 frames. As no count may be negative, each part of the sum stays below this
    // too, which is why valueOf can reckon with 32 bits.
    constexpr int32_t LongestFight = 24 * 3600 * FramesPerSecond;
    // Of the rush's gauge, which may be full from the start. Nobody is so lucky with items.
    constexpr int32_t QuickestFilling = 5 * FramesPerSecond;
    // A rush may win it before the first frame has passed.
    const bool hasFought = count.time_cnt > 0 || (count.time_cnt == 0 && count.use_cnt > 0);
    // A won battle has somebody left standing, so fewer have fallen than a party has members. 900
    // frames allow 1 + 900 / 300 = 4 rushes, the first from a gauge that was full already.
    // Continues are believed only if the promise knows of a revival.
    return hasFought && count.range_dmg_cnt >= 0 && count.continue_cnt >= 0 && count.down_cnt >= 0 &&
           count.down_cnt < d.DEF_BATTLE_CHARA_MAX && framesOf(count) <= LongestFight && count.use_cnt >= 0 &&
           count.use_cnt <= 1 + count.time_cnt / QuickestFilling &&
           (count.continue_cnt == 0 || promise.revivals > 0) && count.rush_gauge >= 0 &&
           count.rush_gauge <= d.DEF_BATTLE_RUSH_GAUGE_MAX;
}

// What the rushes of a battle may have brought.
struct Rushes {
    // Money and exp are amounts, already reckoned from the taps; stars and bears are numbers of
    // pieces.
    int32_t money = 0, exp = 0, stars = 0, bears = 0;
};

// Nothing when it cannot have happened so. Only the last entries of the lists are rushes of this battle.
std::optional<Rushes> reckon(const _Define& d, const BattlePromise& promise, Count count)
{
    const std::vector<int32_t>& cycle = promise.rush_cycle;
    const auto used = size_t(count.use_cnt);
    // canBe has to be asked first: it refuses a negative use_cnt, which would be a huge number as
    // size_t and would spoil the erasing below. An empty cycle is refused because the loop divides
    // by its size.
    if (!canBe(d, promise, count) || used > count.rush_tap_each.size() ||
        used > count.rush_reward_each.size() || count.rush_chara_cycle != cycle || cycle.empty())
        return std::nullopt;
    // With five entries and a use_cnt of 2 the first three go. Index 0 is then this battle's first
    // rush and belongs to the first character of the promised cycle.
    count.rush_tap_each.erase(count.rush_tap_each.begin(), count.rush_tap_each.end() - count.use_cnt);
    count.rush_reward_each.erase(count.rush_reward_each.begin(),
                                 count.rush_reward_each.end() - count.use_cnt);

    const int32_t gold = d.DEF_BATTLE_RUSH_REWARD_GOLD, exp = d.DEF_BATTLE_RUSH_REWARD_CHARA_EXP,
                  star = d.DEF_BATTLE_RUSH_REWARD_FATE, bear = d.DEF_BATTLE_RUSH_REWARD_BEAR;
    // The lists of rewards that one rush of each character can bring. A reported list must equal
    // one of them entirely, order included: {exp, star} passes for the first character, {star,
    // exp} or a lone {star} does not.
    const std::pair<int32_t, std::vector<std::vector<int32_t>>> possible[] = {
        {d.DEF_BATTLE_RUSH_CHARA_ZODEDUDO, {{exp}, {exp, star}}},
        {d.DEF_BATTLE_RUSH_CHARA_REDEZ, {{gold}}},
        {d.DEF_BATTLE_RUSH_CHARA_ZUDEVE, {{0}, {star}}},
        {d.DEF_BATTLE_RUSH_CHARA_ZIVIDUZ, {{0}, {bear}}},
        {d.DEF_BATTLE_RUSH_CHARA_ZODOZAD, {{0}, {gold}, {star}, {bear}}},
    };
    Rushes rushes;
    int32_t most = 0;
    for (size_t i = 0; i < used; ++i) {
        const int32_t taps = count.rush_tap_each[i];
        const std::vector<int32_t>& rewards = count.rush_reward_each[i];
        const auto isPossible = [&](const auto& one) {
            // The cycle starts over when it is used up: with three characters the fourth rush, i =
            // 3, belongs to the first again.
            return one.first == cycle[i % cycle.size()] && std::ranges::count(one.second, rewards);
        };
        // Who has not tapped has no treasure.
        const bool hasTreasure = std::ranges::count(rewards, star) || std::ranges::count(rewards, bear);
        if (taps < 0 || taps > d.DEF_BATTLE_RUSH_TAP_MAX || std::ranges::none_of(possible, isPossible) ||
            (taps == 0 && hasTreasure))
            return std::nullopt;
        most = std::max(most, taps);
        // Gold and experience grow with the taps, from the amounts in the promise. A star or bear
        // counts as one piece, however often was tapped.
        for (int32_t reward : rewards) {
            if (reward == gold)
                rushes.money +=
                    BattleLib::perTap(promise.reward.drop_money, d.DEF_BATTLE_RUSH_MONEY_DIVI, taps);
            if (reward == exp)
                rushes.exp +=
                    BattleLib::perTap(promise.reward.chara_exp, d.DEF_BATTLE_RUSH_CHARA_EXP_DIVI, taps);
            rushes.stars += reward == star;
            rushes.bears += reward == bear;
        }
    }
    const int32_t taps = std::accumulate(count.rush_tap_each.begin(), count.rush_tap_each.end(), 0);
    // The phone's totals must agree with what was just added up from its lists. Two rushes with 10
    // and 20 taps need a tap_cnt of 30 and a max_tap_cnt of 20; without rushes all four totals
    // have to be zero.
    const bool isRight = taps == count.tap_cnt && most == count.max_tap_cnt &&
                         rushes.stars == count.fate_cnt && rushes.bears == count.bear_cnt;
    return isRight ? std::optional(rushes) : std::nullopt;
}

// The materials in the chests.
std::vector<int32_t> drops(const _BattleRewardData& reward)
{
    std::vector<int32_t> materials;
    // Grades and rewards lie side by side, and a grade above 0 says that the reward at the same
    // place fell. From "0,2" and "5:1,8:3" only the second counts; it gives 8 when id is 0, and 3
    // when id is 1. The index differs because stage and enemy rewards have the material at
    // different places. Entries without a partner in the other list are ignored.
    const auto add = [&](const std::string& grades, const std::string& rewards, size_t id) {
        const std::vector<int32_t> all = Str::splitNumbers(grades, ",");
        const std::vector<std::string> texts = Str::split(rewards, ",");
        for (size_t i = 0; i < std::min(all.size(), texts.size()); ++i)
            if (all[i] > 0) materials.push_back(Str::splitNumbers(texts[i], ":").at(id));
    };
    add(reward.stage_drop_flg, reward.stage_drop_reward, 0);
    add(reward.enemy_drop_flg, reward.enemy_drop_reward, 1);
    return materials;
}

// How good a time is depends on what the stage costs: so many frames for each action point.
_BattleResultData valueOf(const Count& count, int32_t act, int32_t members)
{
    constexpr int32_t Paces[] = {650, 900, 1200};
    const int32_t down = count.down_cnt * ForFallen, range = count.range_dmg_cnt * ForRange,
                  revivals = count.continue_cnt * ForRevival, sum = int32_t(framesOf(count));
    // The rank is one more than the number of limits exceeded, so 1 is best and 4 worst. At 10
    // action points the limits are 6500, 9000 and 12000 frames: 10000 frames exceed two of them
    // and give rank 3. Exactly 9000 still gives rank 2.
    const auto rank =
        int32_t(std::ranges::count_if(Paces, [&](int32_t pace) { return sum > pace * act; })) + 1;
    const auto time = [](int32_t frames) { return describeBest(0, {frames, 0}); };
    // The fields are int8_t, so greater counts stay at 127 instead of wrapping into negative
    // numbers.
    const auto most = [](int32_t value) { return int8_t(std::min(value, 127)); };
    _BattleResultData value;
    // The fields come as member pointers, so that one splitting of frames serves all five times.
    const auto put = [&](int32_t frames, auto minute, auto second, auto milli) {
        const _BattleResultStageData all = time(frames);
        value.*minute = all.minute;
        value.*second = all.second;
        value.*milli = all.milli;
    };
    using V = _BattleResultData;
    put(count.time_cnt, &V::elp_minute, &V::elp_second, &V::elp_milli);
    put(down, &V::down_minute, &V::down_second, &V::down_milli);
    put(range, &V::dmg_minute, &V::dmg_second, &V::dmg_milli);
    put(revivals, &V::cont_minute, &V::cont_second, &V::cont_milli);
    put(sum, &V::minute, &V::second, &V::milli);
    value.exist_cnt = most(members - count.down_cnt);
    value.range_dmg_cnt = most(count.range_dmg_cnt);
    value.cont_cnt = most(count.continue_cnt);
    value.rank = int8_t(rank);
    return value;
}

int32_t framesOf(const _BattleResultData& value)
{
    // Here milli counts hundredths of a second: 1 minute, 2 seconds and 50 are 62 * 60 + 50 * 60 /
    // 100 = 3750 frames. The division rounds down, so 33 hundredths become 19 frames.
    return (value.minute * 60 + value.second) * FramesPerSecond + value.milli * FramesPerSecond / 100;
}

// Without a reward in the record there is neither a gift nor a part in the reply. The record must
// bring its name, since gift and reply both show it. isStage is false when a whole area was
// completed.
void giveFirstClear(Player& player, const Dictionary& of, bool isStage, Reply& reply)
{
    const auto reward = readFirstClear(player.realm.world, of);
    if (!reward) return;
    player.addGift(*reward, "初次通關獎勵：" + of.text("name"));
    reply.with("first_clear",
               writeRecord(_BattleFirstClearData{of.text("name"), reward->kind, int32_t(reward->pri_id),
                                                 int16_t(reward->num), reward->name, reward->attr_id,
                                                 reward->tribe_id, reward->rare_id, int8_t(isStage)}));
}

// Events whose stages are won for the first time each time that they come round.
constexpr struct {
    // A member pointer, because the numbers of the kinds are read with the world and are not known
    // when this table is built.
    int8_t _Define::*kind;
    const char* table;
    Clear (*clear)(Player& player, const BattlePromise& promise, Reply& result);
} eventStages[] = {{&_Define::DEF_QUEST_KIND_EVENT_TOWER, "tower_stages", clearTowerBlock},
                   {&_Define::DEF_QUEST_KIND_EVENT_EXTRA, "extra_stages", clearExtraStage}};

// All that hangs on the quest. False when the stage may not be cleared any more.
bool clear(Player& player, const BattlePromise& promise, const _BattleResultData& value, Reply& reply)
{
    const _Define& d = player.realm.define();
    const World& world = player.realm.world;
    const auto stage_id = int32_t(promise.stage_id);
    if (promise.kind == d.DEF_QUEST_KIND_CHARA_STORY) clearStoryStage(player, stage_id, reply);
    if (promise.kind == d.DEF_QUEST_KIND_EVENT_QUEST) {
        // Asked before the win is recorded, since it is about earlier wins.
        const bool isFirst = eventClears(player, stage_id) == 0;
        // Returning false makes battle_result refuse before it marks the promise as settled, so
        // nothing of the general reward is paid.
        if (!clearEventStage(player, stage_id)) return false;
        if (isFirst) giveFirstClear(player, world.record("event_stages", stage_id), true, reply);
        player.earn(&_UserStatus::event, promise.act);
        reply.parts.push_back("user_event_quest");
    }
    for (const auto& [kind, table, clear] : eventStages) {
        if (promise.kind != d.*kind) continue;
        const Clear how = clear(player, promise, reply);
        if (how == Clear::Refused) return false;
        if (how == Clear::First) giveFirstClear(player, world.record(table, stage_id), true, reply);
    }
    if (promise.kind == d.DEF_QUEST_KIND_EVENT_RAID) {
        // Raid spoils use the message of a first clear at every win, as nothing here asks about
        // earlier ones. Their name is taken from the stage, because giveFirstClear needs one.
        Dictionary spoils = raidReward(player);
        spoils.set("name", world.record("raid_stages", stage_id).text("name"));
        giveFirstClear(player, spoils, true, reply);
        winRaid(player, reply);
    }
    // Best times and areas are kept for normal quests alone.
    if (promise.kind != d.DEF_QUEST_KIND_NORMAL) return true;

    const bool isFirst = clearStage(player, stage_id, {framesOf(value), value.rank}, drops(promise.reward));
    const std::string& area = world.record("stages", stage_id).text("area_id");
    const auto& best = player.state<QuestRecord>().best;
    // Looked up after clearStage, so that the win just recorded can complete the area. Both
    // conditions are needed below: isWhole stays true for later wins, and isFirst keeps those from
    // bringing the area's reward again.
    const bool isWhole = std::ranges::all_of(world.table("stages"), [&](const auto& stage) {
        return stage.value.dictionary()->text("area_id") != area ||
               best.contains(int32_t(toNumber(stage.key)));
    });
    if (isFirst && isWhole) giveFirstClear(player, world.record("areas", toNumber(area)), false, reply);
    for (const char* part : {"country_data", "area_data", "stage_data", "battle_result_stage_data"})
        reply.parts.push_back(part);
    return true;
}

// What a new level has brought, and who joins the rushes with it or next.
_UserLvup levelUp(const Player& player, const _UserStatus& before)
{
    const _UserStatus& now = player.status;
    _UserLvup up{.lv_up = int16_t(now.lv - before.lv),
                 .act_up = int16_t(now.act_max - before.act_max),
                 .weapon_up = int16_t(now.weapon_max - before.weapon_max),
                 .friend_up = int16_t(now.friend_max - before.friend_max),
                 .explore_up = int8_t(now.explore_max - before.explore_max)};
    for (const auto& [id, rush] : player.realm.world.table("rushes")) {
        const int64_t lv = rush.dictionary()->number("lv");
        // Going from level 9 to 12 passes rushes at 10 and at 12; the one that stands last in the
        // table is reported.
        if (lv > before.lv && lv <= now.lv) up.rush_chara = int8_t(toNumber(id));
        // The next one is the first in the table's order above the new level, so this relies on
        // rushes being listed by rising lv.
        if (lv <= now.lv || up.next_rush_chara) continue;
        up.next_rush_chara = int8_t(toNumber(id));
        up.next_rush_chara_lv = int16_t(lv);
    }
    return up;
}

Reply battle_result(Player& player, const Dictionary& request)
{
    Realm& realm = player.realm;
    const _Define& d = realm.define();
    auto& promise = player.state<BattlePromise>();
    if (!promise.hasBegun) return refusal(&_Define::DEF_RETURN_CODE_DATA_NONE);
    // A result that is sent again ends here with a code of its own and pays nothing more.
    if (promise.isSettled) return refusal(&_Define::DEF_RETURN_CODE_BATTLE_RESULT_PROCESSED);
    const auto count = readRecord<Count>(request);
    const std::optional<Rushes> rushes = reckon(d, promise, count);
    if (!rushes) return refusal(Refused);

    Reply reply =
        success({"user_status", "user_chara", "user_weapon", "user_material", "user_material_num",
                 "user_create_weapon", "user_area_drop", "user_present", "user_mission", "user_explore",
                 // Without these the game takes them for over.
                 "event_raid_assist_list_data", "user_event_raid_assist", "user_event_raid_incentive"})
            .with("chara_story_map_id", 0)
            .with("chara_story_story_id", 0)
            .with("clear_bonus_flg", 0)
            .with("adv_data", "")
            .with("file_version", realm.world.version())
            .with("dl_num", 0);
    const _BattleRewardData& reward = promise.reward;
    const _BattleResultData value = valueOf(count, promise.act, d.DEF_BATTLE_CHARA_MAX);
    followRaid(player);
    if (!clear(player, promise, value, reply)) return refusal(Refused);
    // Not earlier, because a refusal by clear must leave the promise open.
    promise.isSettled = true;
    thankHelper(player, reward.friend_id);

    // A copy, as addExp changes the status and levelUp compares the two at the end.
    const _UserStatus before = player.status;
    // The experience is not divided: each member gets all of it. A party or character that cannot
    // be found is passed over, and the rest is still paid.
    if (const auto party = player.parties.find(reward.party_id); party != player.parties.end())
        for (const uint32_t u_id : party->second.chara_uid)
            if (const auto chara = player.charas.find(u_id); chara != player.charas.end())
                gainExp(realm.world, chara->second, reward.chara_exp + rushes->exp);
    player.addExp(reward.user_exp);
    player.earn(&_UserStatus::money, reward.drop_money + rushes->money);
    player.earn(&_UserStatus::sp, reward.sp);
    player.earn(&_UserStatus::fate, rushes->stars);
    // The phone's value replaces the old one; reckon has already held it between zero and the
    // greatest gauge.
    player.status.rush_gauge = int16_t(count.rush_gauge);
    turnRushes(player, promise, count.use_cnt);

    const auto give = [&](_NamedRewardData thing, const char* from) {
        thing = describeReward(realm.world, thing);
        player.takeLoot(thing, from + std::string("：持有數已達上限"));
        reply.withList(rewardFiles(realm.world, thing));
    };
    // Pieces are given singly, so a material that fell twice passes through give twice.
    for (const int32_t material : drops(reward))
        give({.pri_id = uint32_t(material), .kind = d.DEF_REWARD_KIND_MATERIAL, .num = 1}, "任務的戰利品");
    constexpr uint32_t Bear = 31;
    for (int32_t bear = 0; bear < rushes->bears; ++bear)
        give({.pri_id = Bear, .kind = d.DEF_REWARD_KIND_CHARA, .num = 1}, "大暴走的寶物");
    return reply.with("lvup_data", writeRecord(levelUp(player, before)))
        .with("user_battle_result_data", writeRecord(value));
}

}  // namespace

// The names of the fields are those in Count, apart from file_version, so a new count has to be
// added here, in Count and in its fieldsOf. Without extern, a const at this level could not be
// seen from other source files.
extern const Feature battle_results{
    .handlers = {{"battle/result.php",
                  battle_result,
                  {text("file_version"), number("rush_gauge"), group("rush_chara_cycle", {numbers("")}),
                   group("rush_tap_each", {numbers("")}),
                   group("rush_reward_each", {group("%d", {numbers("")})}), number("use_cnt"),
                   number("tap_cnt"), number("max_tap_cnt"), number("fate_cnt"), number("bear_cnt"),
                   number("down_cnt"), number("time_cnt"), number("range_dmg_cnt"), number("continue_cnt")},
                  &_Define::DEF_RETURN_CODE_BATTLE_RESULT_PROCESSED}},
};

}  // namespace server
