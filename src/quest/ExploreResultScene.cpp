/*
 * Leads through the result of an expedition in two pages, growth and then rewards. m_chests tells
 * which is open: it is null until showRewards has set it. watchBars runs each frame to show the
 * tap sign and the level-ups, while touchBegan either hurries the current page or moves on, and
 * finally leaves for the expedition screen.
 */
#include "quest/ExploreResultScene.h"

#include <algorithm>

#include "core/DefineLib.h"
#include "core/KeypadLayer.h"
#include "core/Routes.h"
#include "core/Sound.h"
#include "records/chara/DetailLib.h"
#include "ui/results/ResultFrame.h"
#include "ui/results/ResultParty.h"
#include "ui/TapSign.h"
#include "ui/WaitSceneChange.h"

namespace {

constexpr int FigureZ = 51;
// Before the first thing happens, and before taps count.
constexpr float Delay = 0.25f;

}  // namespace

ExploreResultScene::ExploreResultScene(const Dictionary& reply)
    : m_reward(ExploreLib::setRewardData(reply.dictionary("reward_data")))
{
    KeypadLayer::addCallbackFuncNull(this);
    setTouchEnabled(true);
    addChild(Sprite::create("All/BG/Brown.png"))->setPosition(contentSize().middle());
    std::vector<_DetailData> pairs = DetailLib::setAllDetailData(reply.dictionary("detail_data"));
    // Empty places go before anything is built from the pairs, so that figures and growth windows
    // are made from the same list and share their indexes; watchBars relies on that.
    std::erase_if(pairs, [](const _DetailData& pair) { return !pair.chara.chara_id; });
    std::vector<ResultParty::Member> members;
    for (const _DetailData& pair : pairs)
        members.push_back({pair.chara.motion_id, pair.chara.chara_id, pair.weapon.weapon_id});
    m_party = addChild(ResultParty::create(members), FigureZ);
    addGrowth(reply.dictionary("chara_exp_data"), pairs);
    Sound::playBGM("BGM/Reward/Result.m4a", true);
    m_sign = addTapSign(*this, ResultParty::SignY);
    everyFrame(&ExploreResultScene::watchBars, Delay);
}

// The old page goes with all that stands on it. After the second call the pointers in m_windows
// must not be used any more, which is why watchBars and touchBegan look at m_chests first.
ResultFrame& ExploreResultScene::openPage()
{
    removeChild(m_page);
    auto frame = ResultFrame::create();
    m_page = ResultParty::placePage(*this, frame, ResultParty::Raised);
    return *frame;
}

void ExploreResultScene::addGrowth(const Dictionary& table, const std::vector<_DetailData>& pairs)
{
    ResultFrame& frame = openPage();
    frame.addGuide(m_reward.over_flg ? "這次的結果不錯嘛♪\n下次也拜託你們囉！"
                                     : "太差勁了…要好好反省\n探索隊伍等級越高～\n探索報酬越好喔！");
    std::vector<_CharaData> members;
    for (const _DetailData& pair : pairs) members.push_back(pair.chara);
    m_windows = frame.addMembers(members, m_reward.chara_exp, CharaLib::setCharaExpData(table));
}

void ExploreResultScene::watchBars()
{
    m_sign->setVisible(m_chests ? m_chests->hasOpened() : hasGrown());
    if (m_chests) return;
    // While a count stays above 0, this calls levelUp for the same figure on every frame.
    for (size_t i = 0; i < m_windows.size(); ++i)
        if (m_windows[i]->bar()->getMaxCnt() > 0) m_party->levelUp(i);
}

// True as well when there are no members, so the first tap then leads straight to the rewards.
bool ExploreResultScene::hasGrown() const
{
    return std::ranges::all_of(m_windows,
                               [](const CharaExpWindow* window) { return window->bar()->getEndFlg(); });
}

// A tap does one thing at a time. While bars still grow, it makes them skip, and a later tap opens
// the rewards; there, one tap opens all chests, and another leaves once they have opened.
void ExploreResultScene::touchBegan(const Touch&)
{
    Sound::playEffect("SE/All/ContentSelect.wav");
    if (!m_chests) {
        if (hasGrown()) return showRewards();
        for (CharaExpWindow* window : m_windows) window->bar()->setSkipFlg();
    } else if (!m_chests->hasOpened()) {
        m_chests->openAll();
    } else {
        // Taps are turned off first, so that a second one cannot start the change of scene again.
        setTouchEnabled(false);
        Sound::playEffect("SE/All/MenuSelect.wav");
        WaitSceneChange::change(*this, routes().explore());
    }
}

void ExploreResultScene::showRewards()
{
    ResultFrame& frame = openPage();
    frame.addMoney(m_reward.money);
    std::vector<TreasureGrid::Chest> chests;
    for (const _ExploreDropItemData& drop : m_reward.drop_item)
        chests.push_back(
            {{drop.kind, static_cast<uint32_t>(drop.pri_id), 1, drop.attr_id, drop.tribe_id, drop.rare_id},
             drop.new_flg != 0});
    m_chests =
        frame.addChests("All/Reward/DropRewardLabel.png", chests, define().DEF_REWARD_EXPLORE_DROP_MAX);
    m_party->jump();
    Sound::playEffect("SE/Reward/OpenRare.wav");
}
