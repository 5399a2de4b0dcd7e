/*
 * Leads the player through what a won battle has brought. The constructor unpacks the battle's
 * chest lists, sets the status from before beside the one now stored, and shows the growth of the
 * party. Each tap then first spends m_hurry, which ends what still moves on the page; if there was
 * nothing to end, next() tries the page methods in the order of its table until one returns true.
 * A page with nothing to tell returns false and costs no tap. After the last, leave() picks the
 * scene that follows by the kind of battle.
 */
#include "battle/result/BattleResultScene.h"

#include "battle/BattleExits.h"
#include "battle/result/BattleResultWindowLib.h"
#include "battle/rush/BattleRushConst.h"
#include "core/DefineLib.h"
#include "core/KeypadLayer.h"
#include "core/ShareLib.h"
#include "core/Sound.h"
#include "core/Str.h"
#include "core/Time.h"
#include "engine/data/Fill.h"
#include "records/event/EventExtraLib.h"
#include "records/home/CampaignLib.h"
#include "ui/animations/MotionAnim.h"
#include "ui/LayoutLib.h"
#include "ui/NumberLib.h"
#include "ui/Place.h"
#include "ui/popups/PopupLib.h"
#include "ui/results/BattleResultValueWindowLib.h"
#include "ui/results/CharaExpWindow.h"
#include "ui/results/ResultFrame.h"
#include "ui/results/ResultParty.h"
#include "ui/TapSign.h"
#include "ui/thumbnails/RewardThum.h"
#include "ui/WaitFadeSceneChange.h"
#include "ui/WaitSceneChange.h"

namespace {

using PopupLib::Frame;

constexpr int PartyZ = 51;
constexpr float Delay = 0.25f;
// Once a page has stood for a moment.
constexpr float SignAfter = 1;
constexpr Color Green{0, 200, 0};
constexpr const char *Start = "start", *Repeat = "repeat", *Jingle = "Jingle/All/Lvup.m4a";

// Lists with commas: the chests' grades, 0 for none, and what is in them.
std::vector<TreasureGrid::Chest> readChests(const std::string& grades, const std::string& rewards,
                                            bool areMaterials)
{
    // The two lists run side by side, and the shorter one sets the end. For materials, grades
    // "0,3" with rewards "0,7:1" give one chest: the first is skipped, the second holds material 7
    // with rarity 3 and is marked as new.
    const std::vector<int32_t> all = Str::splitNumbers(grades, ",");
    const std::vector<std::string> texts = Str::split(rewards, ",");
    std::vector<TreasureGrid::Chest> chests;
    for (size_t i = 0; i < std::min(all.size(), texts.size()); ++i) {
        if (all[i] <= 0) continue;
        std::vector<int32_t> fields = Str::splitNumbers(texts[i], ":");
        // A material is told by its id and whether it is new.
        if (areMaterials)
            fields = {define().DEF_REWARD_KIND_MATERIAL, fields[0], 0, 0, fields.size() > 1 ? fields[1] : 0};
        // Fields missing at the end become 0, which keeps the reads up to fields[4] in range. In
        // the text the tribe comes before the attribute, the other way round than in the record
        // below.
        fields.resize(5);
        chests.push_back({{.kind = static_cast<int8_t>(fields[0]),
                           .pri_id = static_cast<uint32_t>(fields[1]),
                           .num = 1,
                           .attr_id = static_cast<int8_t>(fields[3]),
                           .tribe_id = static_cast<int8_t>(fields[2]),
                           .rare_id = static_cast<int8_t>(all[i])},
                          fields[4] != 0});
    }
    return chests;
}

RefPtr<Sprite> congratulation()
{
    return PopupLib::open(Frame::Normal, PopupLib::makeCongratulationRibbon());
}

Block line(const std::vector<ColoredText>& texts, float size = 12)
{
    return {makeTextLine(texts, size)};
}

// Its picture, and how many there are.
template <class Reward>
Block countOf(const Reward& reward)
{
    // A reward without a picture is told by its number alone, as the empty pointer never gets into
    // the row.
    std::vector<RefPtr<Node>> parts;
    if (auto picture = RewardLib::makeRewardThum(reward)) parts.push_back(std::move(picture));
    parts.push_back(makeText("×", 16, Black));
    parts.push_back(makeText(toText(int64_t{reward.num}), 16, Black));
    return {sideBySide(parts)};
}

// With every level in between.
bool asksForReview(int before, int after)
{
    // Dividing counts the multiples of `every` up to a level, so the result is true when one lies
    // between first and after, both included. With 10, a rise from 9 to 10 compares 10/10 = 1 with
    // 9/10 = 0, and one from 8 to 12 compares 1 with 7/10 = 0. A setting of 0 or less turns the
    // question off and keeps the division from failing.
    const int every = define().DEF_REEVIEW_REFERENCE_RANK;
    if (every <= 0 || after <= before) return false;
    const int first = after == before + 1 ? after : before;
    return after / every > (first - 1) / every;
}

std::string when(int64_t time, const char* pattern)
{
    // tm_mon counts from 0, hence the 1 that is added. With "%d/%d %02d:%02d", the fifth of March
    // at seven past nine becomes "3/5 09:07".
    const std::tm date = Time::local(time);
    return fill(pattern, date.tm_mon + 1, date.tm_mday, date.tm_hour, date.tm_min);
}

}  // namespace

// Build it once the server's answer has been stored, since m_after and m_boss are read from the
// records here, while the caller took `before` earlier. The growth page is shown at once and has
// no place in the table of next().
BattleResultScene::BattleResultScene(const BattleData& battle, const _UserStatus& before,
                                     BattleOutcome outcome)
    : m_battle(battle),
      m_before(before),
      m_after(UserLib::readStatusData()),
      m_outcome(std::move(outcome)),
      m_boss(EventRaidLib::readUserData())
{
    KeypadLayer::addCallbackFuncNull(this);
    setTouchEnabled(true);
    const _BattleRewardData& reward = battle.reward;
    m_found = readChests(reward.stage_drop_flg, reward.stage_drop_reward, true);
    m_dropped = readChests(reward.enemy_drop_flg, reward.enemy_drop_reward, false);
    addChild(Sprite::create("All/BG/Brown.png"))->setPosition(contentSize().middle());

    auto growth = BattleResultWindowLib::create(before, battle, AccountGradeLib::readSetBattleBeforeGrade());
    // Taken before the page is moved into show(), because watchBars and m_hurry still need it
    // afterwards.
    m_growth = growth.get();
    show(std::move(growth), ResultParty::Raised);
    m_hurry = [this] { return m_growth->hurry(); };
    std::vector<ResultParty::Member> party;
    // The last member is left out, so six members make a party of five. Comparing i + 1 with the
    // size, instead of i with the size less 1, also keeps an empty list from wrapping round to a
    // huge count.
    for (size_t i = 0; i + 1 < battle.members.size(); ++i)
        party.push_back({battle.members[i].motion_id, battle.members[i].chara_id, battle.weapons[i].weapon_id,
                         battle.weapons[i].effect});
    m_party = addChild(ResultParty::create(party, Jingle), PartyZ);

    // The flag is set only while the stored status says that the question is still open.
    // showFirstClear may set the same flag for another reason.
    if (asksForReview(before.lv, m_after.lv) && m_after.reeview_flg == define().DEF_REEVIEW_NON)
        share().reeviewFlg = true;
    Sound::playBGM("BGM/Reward/Result.m4a", true);
    everyFrame(&BattleResultScene::watchBars, Delay);
    m_sign = addTapSign(*this, ResultParty::SignY);
    // The sign is no more than a hint. Touches are already enabled, and touchBegan doesn't look at
    // it, so an earlier tap counts as well.
    once(&BattleResultScene::askForTap, SignAfter);
}

void BattleResultScene::watchBars()
{
    // Nothing here remembers who has been told, so levelUp is called again on each run while the
    // count is above 0. The index joins both lists, so the growth page and the party must hold the
    // members in the same order.
    for (size_t i = 0; i < m_growth->members().size(); ++i)
        if (m_growth->members()[i]->bar()->getMaxCnt() > 0) m_party->levelUp(i);
}

void BattleResultScene::touchBegan(const Touch&)
{
    Sound::playEffect("SE/All/ContentSelect.wav");
    m_sign->setVisible(false);
    once(&BattleResultScene::askForTap, SignAfter);
    // m_hurry is emptied before it is called, so it serves one tap and can't reach into the next
    // page. On the rewards page the first tap opens the chests and stops here, and the second
    // leads on. If the chests have already opened, the call returns false and the same tap leads
    // on.
    if (const auto hurry = std::exchange(m_hurry, nullptr); hurry && hurry()) return;
    next();
}

void BattleResultScene::next()
{
    using Scene = BattleResultScene;
    // showNewLevel has to come after showRankUp, whose animation it looks for and removes. The
    // other pages don't need one another, so their order is just the one in which the player sees
    // them.
    static constexpr Page Pages[] = {
        &Scene::showRankUp,      &Scene::showNewLevel,    &Scene::showRewards,    &Scene::showValue,
        &Scene::showBossDrop,    &Scene::showFirstClear,  &Scene::showClearBonus, &Scene::showStoryReward,
        &Scene::showStoryPoints, &Scene::showEventPoints, &Scene::showFriendGift,
    };
    // m_page moves on before the page is called, so none is tried twice. When no level was gained,
    // one tap passes over the first two pages, shows the rewards and leaves m_page at 3.
    while (m_page < std::size(Pages))
        if ((this->*Pages[m_page++])()) return;
    leave();
}

void BattleResultScene::show(RefPtr<Node> page, float raised)
{
    // The old page is hidden and not removed, because watchBars goes on reading m_growth long
    // after the growth page has made way.
    if (m_shown) m_shown->setVisible(false);
    m_shown = ResultParty::placePage(*this, std::move(page), raised);
}

void BattleResultScene::open(RefPtr<Sprite> frame, const std::vector<Block>& lines)
{
    PopupLib::addLines(*frame, makeColumn(lines));
    show(std::move(frame));
}

// Besides building the block it sets m_hurry, so call it only for a page that is about to be
// shown, and once for each page: a second chest would take the tap from the first.
Block BattleResultScene::chest(const TreasureGrid::Chest& reward)
{
    auto grid = TreasureGrid::create({reward}, 1);
    auto place = Node::create();
    // The wrapping node gives the column a block with the grid's own size, inside which the grid
    // is set at its full height.
    place->setContentSize(grid->contentSize());
    grid->setPosition(0, grid->height());
    TreasureGrid* opens = place->addChild(std::move(grid));
    m_hurry = [opens] {
        if (opens->hasOpened()) return false;
        opens->openAll();
        return true;
    };
    return {std::move(place)};
}

bool BattleResultScene::showRankUp()
{
    // The animation doesn't go through show(), so the page before it stays visible and m_shown
    // still points to that page. A set m_rankUp is also what tells showNewLevel that there was a
    // rise.
    if (m_after.lv <= m_before.lv) return false;
    m_rankUp = addChild(MotionLib::makeAnim(MotionLib::Motion::RankUp, 0, this));
    m_rankUp->setPosition(contentSize().middle());
    m_rankUp->play(Start);
    Sound::playEffect(Jingle);
    return true;
}

void BattleResultScene::animationEnded(int, const std::string& section)
{
    // The opening section hands over to the repeating one, which goes on until showNewLevel
    // removes the node. The end of any other section changes nothing.
    if (section == Start) m_rankUp->play(Repeat, true);
}

bool BattleResultScene::showNewLevel()
{
    // Without a rank-up animation no level was gained, and there is no page. Once the node is
    // removed, m_rankUp must not be used again.
    if (!m_rankUp) return false;
    m_rankUp->removeFromParent();
    const _UserLvup& up = m_outcome.levelUp;
    // What has grown, and what there is to do with it; the last that grew says it.
    const struct {
        const char* label;
        // `by` only decides whether a row is shown; the numbers in it come from the two statuses.
        // The level has a fixed 1, because this page isn't reached without a rise.
        int by, before, after;
        const char* advice;
    } Gains[] = {
        {"角色等級：%d ⇒ ", 1, m_before.lv, m_after.lv, ""},
        {"行動值：%d ⇒ ", up.act_up, m_before.act_max, m_after.act_max,
         "出發進行任務\n完成主線劇情和活動吧！"},
        {"武器持有欄位：%d ⇒ ", up.weapon_up, m_before.weapon_max, m_after.weapon_max,
         "進行武器鍊金\n製作強力的武器吧！"},
        {"朋友欄位：%d ⇒ ", up.friend_up, m_before.friend_max, m_after.friend_max,
         "增加好友的數量\n讓戰鬥進行得更順利吧！"},
        {"探索隊伍欄位：%d ⇒ ", up.explore_up, m_before.explore_max, m_after.explore_max,
         "出發進行探索\n收集武器鍊金的素材吧！"},
    };
    std::vector<Block> lines;
    for (const auto& gain : Gains)
        if (gain.by > 0)
            lines.push_back(
                line({{fill(gain.label, gain.before), Black}, {toText(int64_t{gain.after}), Red}}));

    // A skill just won goes before the announcement of the next one, and with neither there is no
    // line. The distance is counted from the new level: at level 12, with the next skill due at
    // 15, the text says 3.
    if (up.rush_chara > 0) {
        auto icon = Sprite::create(BattleRushConst::getRushCharaIconName(up.rush_chara));
        icon->setScale(0.5f);
        auto news = makeColumn({{"新的大暴走技能", 12},
                                line({{"「", Black},
                                      {BattleRushConst::getRushCharaName(up.rush_chara), Green},
                                      {"」已獲得！", Black}})});
        lines.push_back({sideBySide({std::move(icon), std::move(news)})});
    } else if (up.next_rush_chara > 0) {
        lines.push_back(line({{"還差 ", Black},
                              {toText(int64_t{up.next_rush_chara_lv - m_after.lv}), Red},
                              {" 個角色等級即可獲得", Black}}));
        lines.push_back(line({{"新的大暴走技能「", Black},
                              {BattleRushConst::getRushCharaName(up.next_rush_chara), Green},
                              {"」！", Black}}));
    }

    // One piece of advice at most. The notice about a present goes first, then rows 4, 1, 2 and 3
    // are asked in turn and the first that grew wins: if both act_up and weapon_up are above 0,
    // row 1 speaks. Row 0 has no advice and isn't asked.
    std::string advice = up.present_flg ? "等級達成的報酬\n已送至禮物盒了" : "";
    for (size_t i : {4, 1, 2, 3})
        if (advice.empty() && Gains[i].by > 0) advice = Gains[i].advice;
    if (!advice.empty()) lines.push_back({makeText(advice, 12, Black), 6});
    open(PopupLib::makeCheckFrame(), lines);
    return true;
}

bool BattleResultScene::showRewards()
{
    const _Define& d = define();
    // A raid's boss leaves the last one, which has a page of its own.
    auto dropped = m_dropped;
    // The last chest is taken from a copy, since showBossDrop still reads it from m_dropped.
    if (isKind(d.DEF_QUEST_KIND_EVENT_RAID) && !dropped.empty()) dropped.pop_back();
    auto frame = ResultFrame::create();
    // Widened before the addition, so that the sum of both amounts can't overflow 32 bits.
    frame->addMoney(int64_t{m_battle.reward.drop_money} + m_battle.rush.rush_money);
    TreasureGrid* found =
        frame->addChests("All/Reward/AreaRewardLabel.png", m_found, d.DEF_REWARD_STAGE_DROP_MAX);
    TreasureGrid* chests =
        frame->addChests("All/Reward/DropRewardLabel.png", dropped, d.DEF_REWARD_ENEMY_DROP_MAX);
    show(std::move(frame), ResultParty::Raised);
    // The dropped chests alone decide whether there is something left to hurry, but the tap opens
    // both grids.
    m_hurry = [found, chests] {
        if (chests->hasOpened()) return false;
        found->openAll();
        chests->openAll();
        return true;
    };
    m_party->jump();
    Sound::playEffect("SE/Reward/OpenRare.wav");
    return true;
}

bool BattleResultScene::showValue()
{
    if (m_battle.kind != 0) return false;
    show(BattleResultValueWindowLib::create(m_outcome.value), ResultParty::Raised);
    return true;
}

bool BattleResultScene::showBossDrop()
{
    if (!isKind(define().DEF_QUEST_KIND_EVENT_RAID) || m_dropped.empty()) return false;
    // The text names the level below the stored one: with 8 in m_boss it tells of a victory at
    // level 7.
    open(congratulation(), {{fill("等級%d的\nBOSS討伐成功了", m_boss.lv - 1), 12},
                            {"※BOSS掉落物", 12, Red},
                            chest(m_dropped.back())});
    return true;
}

bool BattleResultScene::showFirstClear()
{
    const _BattleFirstClearData& clear = m_outcome.firstClear;
    if (clear.clear_name.empty()) return false;
    const _Define& d = define();
    // Both conditions are needed for the raid's wording. Without event_flg the page names
    // clear_name and says that all quests are cleared, whatever the kind; with it, other kinds get
    // the plain first clear.
    const bool isRaid = clear.event_flg && isKind(d.DEF_QUEST_KIND_EVENT_RAID);
    std::vector<Block> lines = {
        {isRaid ? fill("等級%d", m_boss.lv - 1) : fill("「%s」", clear.clear_name), 12},
        {!clear.event_flg ? "全部任務皆已初次通關！"
         : isRaid         ? "討伐報酬！"
                          : "初次通關！",
         12, Red},
        {fill("%s\n已送至禮物盒", clear.reward_name), 12}};
    if (auto picture = RewardLib::makeRewardThum(clear, clear.num)) lines.push_back({std::move(picture)});
    open(congratulation(), lines);
    // The setting is checked for being above 0 first, as it is the divisor. With 3, area 6 sets
    // the flag and area 7 doesn't. Area and flag both come from the status before the server's
    // answer.
    if (d.DEF_REEVIEW_REFERENCE_AREA > 0 && m_before.area_id % d.DEF_REEVIEW_REFERENCE_AREA == 0 &&
        m_before.reeview_flg == d.DEF_REEVIEW_NON)
        share().reeviewFlg = true;
    return true;
}

bool BattleResultScene::showClearBonus()
{
    // The outcome only says that there is a bonus; its texts and items come from the records. If
    // either list is empty the page is skipped, which also makes the calls of front() valid.
    if (m_outcome.clear_bonus_flg <= 0) return false;
    const std::vector<_ClearBonusData> bonuses = ClearBonusCampaignLib::readAllData();
    const std::vector<_ClearBonusItemData> items = ClearBonusItemLib::readAllData();
    if (bonuses.empty() || items.empty()) return false;
    const _ClearBonusData& bonus = bonuses.front();
    std::vector<Block> lines;
    // "#n" in the message parts its lines: "a#nb" becomes two blocks.
    for (const std::string& text : Str::split(bonus.popup_msg, "#n")) lines.push_back({text, 12});
    lines.push_back(
        {when(bonus.start_date, "期間:%d/%d %02d:%02d〜") + when(bonus.end_date, "%d/%d %02d:%02d"), 10,
         Red});
    lines.push_back({"※報酬已送至禮物盒", 9, Red});
    // A single item has room for its picture, while several are listed as text, a line for each.
    if (items.size() == 1)
        lines.push_back(countOf(items.front()));
    else
        for (const _ClearBonusItemData& item : items)
            lines.push_back({fill("%s  ✕　%d", item.name, item.num), 10});
    open(PopupLib::makeTitledFrame(bonus.popup_title), lines);
    return true;
}

bool BattleResultScene::showStoryReward()
{
    const _CharaStoryAddClearData& reward = m_outcome.storyReward;
    if (reward.reward_name.empty()) return false;
    // A chest doesn't tell a number, so it is used for a single reward whose kind has one. Five of
    // something are shown as a picture with "×5", and then m_hurry stays empty and the next tap
    // leads on.
    const bool isInChest = reward.num <= 1 && TreasureGrid::hasChest(reward.kind);
    open(congratulation(), {{"已拿到了追加報酬", 12},
                            {"※已獲得了特別報酬", 12, Red},
                            isInChest ? chest({{reward.kind, static_cast<uint32_t>(reward.pri_id), reward.num,
                                                reward.attr_id, reward.tribe_id, reward.rare_id}})
                                      : countOf(reward)});
    return true;
}

bool BattleResultScene::showStoryPoints()
{
    const _CharaStoryPointResult& points = m_outcome.storyPoints;
    // get_point is what this battle gave and point the sum so far: 30 in large type may stand
    // above a total of 130.
    if (points.get_point == 0) return false;
    open(PopupLib::makeTitledFrame("獲得報酬"), {{points.point_name, 11},
                                                 {toText(int64_t{points.get_point}), 19, Red},
                                                 {fill("累計%s：%d", points.point_name, points.point), 10}});
    return true;
}

bool BattleResultScene::showEventPoints()
{
    const _Define& d = define();
    const _BattleEventExtraResult& event = m_outcome.event;
    // Two kinds of event share this page, each with its own condition. The extra event needs
    // total_point_up above 0 and gets two windows of points, the tower needs total_gacha_point_up
    // and gets one.
    const bool isExtra = isKind(d.DEF_QUEST_KIND_EVENT_EXTRA) && event.total_point_up > 0;
    if (!isExtra && !(isKind(d.DEF_QUEST_KIND_EVENT_TOWER) && event.total_gacha_point_up > 0)) return false;

    std::vector<Block> lines;
    // Where there are points of two kinds, all are told smaller.
    const float size = isExtra ? 11 : 13;
    // The large number is the given sum and isn't worked out from base and bonus. The window grows
    // with its text: 60 high inside makes 76 with both margins. Windows stand in the order of the
    // calls.
    const auto add = [&](const std::string& name, int32_t sum, int32_t base, int32_t bonus, Color color) {
        constexpr float Width = 240, Margin = 8;
        auto points = makeColumn({{name, size},
                                  {toText(int64_t{sum}), size + 8, Red},
                                  {fill("基本點數：%d", base), size - 1},
                                  {fill("特效點數：%d", bonus), size - 1, color}});
        auto window =
            LayoutLib::makeWindow(LayoutLib::Window::Brown, Size{Width, points->height() + 2 * Margin});
        placeMiddle(*window, std::move(points), window->contentSize().middle());
        lines.push_back({std::move(window)});
    };
    if (event.sa_chara_flg || event.sa_gacha_chara_flg)
        lines.push_back({isExtra ? "觸發特效角色獎勵!!" : "觸發特效角色獎勵！！", size, Red});
    if (isExtra)
        add("獲得討伐點數", event.total_point_up, event.stage_point,
            event.sa_chara_flg ? event.chara_point : 0, Black);
    // The bonus counts as 0 unless its flag is set, whatever the record holds. The extra event's
    // name is used as it is, the tower's gets a word in front.
    add(isExtra ? event.point_name : fill("獲得%s", event.point_name), event.total_gacha_point_up,
        event.stage_gacha_point, event.sa_gacha_chara_flg ? event.chara_gacha_point : 0,
        event.sa_gacha_chara_flg ? Red : Black);
    const auto reached = EventExtraLib::readPointGetAllData();
    // The list must hold something before front() is read, and only its first reward is shown.
    if (isExtra && event.target_point > 0 && !reached.empty()) {
        lines.push_back(line(
            {{"累計討伐點數", Black}, {toText(int64_t{event.target_point}), Red}, {"達成！", Black}}, size));
        lines.push_back({"報酬已送至禮物盒", size});
        lines.push_back(countOf(reached.front()));
    }
    open(PopupLib::makeTitledFrame("獲得報酬", isExtra ? Frame::LongMedium : Frame::Normal), lines);
    return true;
}

bool BattleResultScene::showFriendGift()
{
    if (m_outcome.friend_gift_user.empty()) return false;
    open(PopupLib::makeTitledFrame("好友禮物"),
         {{"將任務中發現的物品\n以「好友禮物」的形式分送給了", 13},
          line({{m_outcome.friend_gift_user, Red}, {"先生（女士）", Black}}, 13),
          {"將會收到您的分享內容！", 13}});
    return true;
}

void BattleResultScene::leave()
{
    // m_page stays at the end of the table, so another tap during the change of scenes would come
    // straight back here. Touches are therefore turned off first, and the sign that is still due
    // is stopped.
    setTouchEnabled(false);
    stop(&BattleResultScene::askForTap);
    Sound::playEffect("SE/All/MenuSelect.wav");
    const _Define& d = define();
    // A raid goes to its story only when the answer named one, and a character's story to its map
    // only when the map's id isn't 0. Otherwise both leave like any other battle, by the last
    // line.
    if (isKind(d.DEF_QUEST_KIND_EVENT_RAID) && !m_outcome.adv_data.empty())
        return WaitFadeSceneChange::change(*this, routes().eventStory(m_outcome.adv_data), 0.25f, 0.5f);
    if (isKind(d.DEF_QUEST_KIND_CHARA_STORY) && m_outcome.chara_story_map_id)
        return WaitSceneChange::change(
            *this, routes().charaStoryMap(static_cast<uint32_t>(m_outcome.chara_story_map_id),
                                          static_cast<uint32_t>(m_outcome.chara_story_story_id)));
    WaitSceneChange::change(*this, wonBattle(m_battle)());
}
