#include "quest/ExploreResultScene.h"

#include <algorithm>

#include "core/DefineLib.h"
#include "core/KeypadLayer.h"
#include "core/Routes.h"
#include "core/Sound.h"
#include "records/DetailLib.h"
#include "ui/CharaAnimLib.h"
#include "ui/CharaExpWindow.h"
#include "ui/MotionAnim.h"
#include "ui/NumberLib.h"
#include "ui/Place.h"
#include "ui/ResultFrame.h"
#include "ui/TreasureGrid.h"
#include "ui/WaitSceneChange.h"

namespace {

constexpr int FigureZ = 51;
// Before the first thing happens, and before taps count.
constexpr float Delay = 0.25f;
constexpr const char *Start = "start", *Repeat = "repeat";

}  // namespace

ExploreResultScene::ExploreResultScene(const Dictionary& reply)
    : m_reward(ExploreLib::setRewardData(reply.dictionary("reward_data")))
{
    KeypadLayer::addCallbackFuncNull(this);
    setTouchEnabled(true);
    addChild(Sprite::create("All/BG/Brown.png"))->setPosition(contentSize().middle());
    std::vector<_DetailData> pairs = DetailLib::setAllDetailData(reply.dictionary("detail_data"));
    std::erase_if(pairs, [](const _DetailData& pair) { return !pair.chara.chara_id; });
    addMembers(pairs);
    addGrowth(reply.dictionary("chara_exp_data"), pairs);
    Sound::playBGM("BGM/Reward/Result.m4a", true);
    everyFrame(&ExploreResultScene::watchBars, Delay);
}

// They walk along the lower edge.
void ExploreResultScene::addMembers(const std::vector<_DetailData>& pairs)
{
    constexpr float Gap = 8, Scale = 0.5f, Y = 10;
    float x = 0;
    for (const _DetailData& pair : pairs) {
        const int id = static_cast<int>(m_members.size());
        auto figure = CharaAnimLib::create(pair.chara.motion_id, pair.chara.chara_id, pair.weapon.weapon_id,
                                           0, 0, nullptr, Scale);
        if (id == 0) {
            const float step = figure->width() + Gap;
            x = width() / 2 - step * static_cast<float>(pairs.size() - 1) / 2;
        }
        const Point place{x, Y + figure->height() / 2};
        x += figure->width() + Gap;
        auto levelUp = MotionLib::makeAnim(MotionLib::Motion::CharaLvUp, id, this);
        levelUp->setVisible(false);
        m_members.push_back({placeMiddle(*this, std::move(figure), place), nullptr, nullptr});
        m_members.back().levelUp = placeMiddle(*this, std::move(levelUp), place + Point{0, 50});
        m_members.back().figure->setZ(FigureZ);
        m_members.back().levelUp->setZ(FigureZ + 1);
        m_members.back().figure->playSection(CharaAnimLib::Walk, true);
    }
}

void ExploreResultScene::addGrowth(const Dictionary& table, const std::vector<_DetailData>& pairs)
{
    constexpr float Gap = 4;
    m_frame = placeMiddle(*this, ResultFrame::create(), contentSize().middle() + Point{0, 32});
    m_frame->addGuide(m_reward.over_flg ? "這次的結果不錯嘛♪\n下次也拜託你們囉！"
                                        : "太差勁了…要好好反省\n探索隊伍等級越高～\n探索報酬越好喔！");
    const CharaExpTable levels = CharaLib::setCharaExpData(table);
    for (size_t i = 0; i < pairs.size(); ++i) {
        auto window = CharaExpWindow::create(pairs[i].chara, m_reward.chara_exp, levels);
        const Size step{window->width() + Gap, window->height() + Gap};
        const Point middle{
            m_frame->width() / 2 + step.width * (i % 2 ? 0.5f : -0.5f),
            m_frame->top() - 6 - window->height() / 2 - step.height * static_cast<float>(i / 2)};
        m_members[i].window = placeMiddle(*m_frame, std::move(window), middle);
    }
}

// Whoever gains a level jumps.
void ExploreResultScene::watchBars()
{
    if (m_chests) return;
    for (Member& member : m_members)
        if (member.window->bar()->getMaxCnt() > 0 && !member.hasJumped) jump(member, true);
}

void ExploreResultScene::jump(Member& member, bool isLevelUp)
{
    member.hasJumped = true;
    member.figure->playSection(CharaAnimLib::Jump);
    if (!isLevelUp) return;
    member.levelUp->setVisible(true);
    member.levelUp->play(Start);
}

bool ExploreResultScene::hasGrown() const
{
    return std::ranges::all_of(m_members,
                               [](const Member& member) { return member.window->bar()->getEndFlg(); });
}

void ExploreResultScene::animationEnded(int id, const std::string& section)
{
    if (section == Start) m_members[static_cast<size_t>(id)].levelUp->play(Repeat, true);
}

void ExploreResultScene::touchBegan(const Touch&)
{
    Sound::playEffect("SE/All/ContentSelect.wav");
    if (!m_chests) {
        if (hasGrown()) return showRewards();
        for (Member& member : m_members) member.window->bar()->setSkipFlg();
    } else if (!m_chests->hasOpened()) {
        m_chests->openAll();
    } else {
        setTouchEnabled(false);
        Sound::playEffect("SE/All/MenuSelect.wav");
        WaitSceneChange::change(*this, routes().explore());
    }
}

void ExploreResultScene::showRewards()
{
    const Point middle = m_frame->position();
    removeChild(m_frame);
    m_frame = placeMiddle(*this, ResultFrame::create(), middle);

    auto money = Sprite::create("All/Reward/GoldRewardLabel.png");
    const Point corner{m_frame->width() / 2 - 30 - money->width(), m_frame->top() - 4 - money->height()};
    const float numberX = corner.x + money->width() + 10;
    placeCorner(*m_frame, std::move(money), corner);
    placeCorner(*m_frame, NumberLib::makeNum({"All/Number/GoldNum.png"}, m_reward.money),
                {numberX, corner.y - 2});

    auto label = Sprite::create("All/Reward/DropRewardLabel.png");
    const Point labelCorner{18, corner.y - 4 - label->height()};
    placeCorner(*m_frame, std::move(label), labelCorner);
    std::vector<TreasureGrid::Chest> chests;
    for (const _ExploreDropItemData& drop : m_reward.drop_item)
        chests.push_back(
            {{drop.kind, static_cast<uint32_t>(drop.pri_id), 1, drop.attr_id, drop.tribe_id, drop.rare_id},
             drop.new_flg != 0});
    auto grid = TreasureGrid::create(chests, define().DEF_REWARD_EXPLORE_DROP_MAX);
    grid->setPosition(30, labelCorner.y);
    m_chests = m_frame->addChild(std::move(grid));
    for (Member& member : m_members)
        if (!member.hasJumped) jump(member, false);
    Sound::playEffect("SE/Reward/OpenRare.wav");
}
