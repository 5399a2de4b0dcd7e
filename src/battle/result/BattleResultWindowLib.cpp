/*
 * Builds the experience page of a result and counts it up. The constructor stacks its blocks from
 * the top of the frame downwards, each taking its room with skip(): the cheer, the player's rows
 * and bar, the members, and a strip for the grade if it grants a perk. The state before the battle
 * is handed in, while the state after it is read from UserLib, so the number rises only if the new
 * experience is stored there before the page is made. update() moves the number and the gauges run
 * by themselves; hurry() cuts both short.
 */
#include "battle/result/BattleResultWindowLib.h"

#include <algorithm>

#include "battle/stage/BattleEffectLib.h"
#include "core/DefineLib.h"
#include "engine/data/Fill.h"
#include "engine/Random.h"
#include "records/chara/Experience.h"
#include "ui/Column.h"
#include "ui/LayoutLib.h"
#include "ui/NumberLib.h"
#include "ui/Place.h"
#include "ui/results/ResultFrame.h"

namespace {

// Handed to the player's gauge alone; the number above it keeps its own pace in update().
constexpr float Seconds = 4;

struct Perk {
    int8_t kind;
    const char* label;
};
// Built anew on each call, since the kinds come from define() at run time. Their order here is
// their order on the strip.
std::array<Perk, 2> perks()
{
    return {{{define().DEF_ACCOUNT_GRADE_EFFECT_BATTLE_EXP, "EXP × "},
             {define().DEF_ACCOUNT_GRADE_EFFECT_BATTLE_GOLD, "GOLD × "}}};
}

// The member's state from the battle data, in the shape that addMembers() takes. The casts keep
// the low bits only, so a level above 255 would wrap.
_CharaData asBefore(const _BattleCharaData& member)
{
    _CharaData chara;
    chara.chara_id = member.chara_id;
    chara.attr_id = member.attr_id;
    chara.tribe_id = member.tribe_id;
    chara.rare_id = static_cast<uint8_t>(member.rare_id);
    chara.lv = static_cast<uint8_t>(member.lv);
    chara.lv_max = static_cast<uint8_t>(member.lv_max);
    chara.exp = static_cast<uint32_t>(member.exp);
    chara.exp_table_id = static_cast<uint8_t>(member.exp_table_id);
    return chara;
}

}  // namespace

std::vector<_BattleCharaData> BattleResultWindowLib::shown(std::vector<_BattleCharaData> members)
{
    // An empty list is let through, as pop_back() on one is undefined.
    if (!members.empty()) members.pop_back();
    return members;
}

BattleResultWindowLib::BattleResultWindowLib(const _UserStatus& before, const BattleData& battle,
                                             const AccountGradeData& grade)
    : m_before(before), m_after(UserLib::readStatusData().exp), m_shown(before.exp)
{
    constexpr const char* Cheers[] = {"大勝利〜♪", "大家做得太棒了！", "正義必勝！"};
    const bool hasPerks =
        std::ranges::any_of(perks(), [&](const Perk& perk) { return grade.effect.contains(perk.kind); });
    // The frame has to know of the strip before it is made, because its size becomes the size of
    // this node on the next line.
    auto frame = ResultFrame::create(hasPerks ? 37 : 0);
    setContentSize(frame->contentSize());
    setAnchor(0.5f, 0.5f);
    m_frame = placeMiddle(*this, std::move(frame), contentSize().middle());

    // The 3 is the number of cheers and has to change with them.
    Sprite* guide = m_frame->addGuide(Cheers[Random::below(3)], 15);
    if (battle.rush.rush_fate_cnt) {
        auto* star = m_frame->addChild(BattleEffectLib::create(BattleEffectLib::Kind::FateStar), 1);
        star->setPosition(guide->position() + guide->contentSize().middle());
        star->repeat();
    }
    addPlayer(battle);
    std::vector<_CharaData> members;
    for (const _BattleCharaData& member : shown(battle.members)) members.push_back(asBefore(member));
    // What the rushes earned for the party is added to the stage's own reward.
    m_members =
        m_frame->addMembers(members, battle.reward.chara_exp + battle.rush.rush_chara_exp, battle.charaExp);
    if (hasPerks) addGrade(grade);
    everyFrame(&BattleResultWindowLib::update);
}

void BattleResultWindowLib::addPlayer(const BattleData& battle)
{
    constexpr float Left = 18, NumberX = Left + 76, Gap = 3;
    const auto addRow = [&](const char* label, const NumberLib::Sheet& digits, int64_t value) {
        auto picture = Sprite::create(label);
        // The room is taken first, so top() is then the lower edge of this row, and half the
        // picture's height above it lies the row's middle.
        m_frame->skip(picture->height() + Gap);
        const float middle = m_frame->top() + picture->height() / 2;
        placeCorner(*m_frame, std::move(picture), {Left, m_frame->top()});
        auto number = NumberLib::makeNum(digits, value);
        // The number is placed by its middle, yet starts at NumberX = 94 whatever its length: one
        // 40 wide is centred at 114.
        const Point place{NumberX + number->width() / 2, middle};
        number->centreOn(place);
        m_frame->addChild(std::move(number));
    };
    addRow("All/Result/GetExpLabel.png", {"All/Number/GoldNum.png"}, battle.reward.user_exp);
    // The level comes from the status of now, so a level just gained shows here, while the bar
    // below is measured on the level of before.
    addRow("All/Result/RankLabel.png", {"All/Result/RankNum.png"}, UserLib::readStatusData().lv);

    auto bar = Sprite::create("All/Result/ExpBarFrame.png");
    // Taken before the bar's own skip, so that the number stands above the bar. It is the number's
    // lower right corner.
    m_expPlace = {m_frame->width() - Left, m_frame->top() + 6};
    m_frame->skip(bar->height() + Gap);
    // Where the old level began, which is the end of the one before it. Both ends of the gauge are
    // measured between this and the old next_exp, even when the gain goes beyond that.
    const int32_t begin = Experience::levelEnd(battle.userExp, m_before.lv - 1);
    const auto percent = [&](int64_t exp) { return Experience::percent(exp, begin, m_before.next_exp); };
    // The gain is widened to 64 bits first, so that the sum cannot overflow.
    auto gauge = GaugeExpResultLib::create(percent(m_before.exp),
                                           percent(m_before.exp + int64_t{battle.reward.user_exp}), Seconds);
    const Point corner{(bar->width() - gauge->width()) / 2, (bar->height() - gauge->height()) / 2};
    m_bar = placeCorner(*bar, std::move(gauge), corner);
    const float x = (m_frame->width() - bar->width()) / 2;
    placeCorner(*m_frame, std::move(bar), {x, m_frame->top()});
    showExp(m_before.exp);
}

// What the player's grade has added.
void BattleResultWindowLib::addGrade(const AccountGradeData& grade)
{
    constexpr float Size = 12, Left = 5;
    auto window = LayoutLib::makeWindow(LayoutLib::Window::Brown, Pixels{536, 64});
    std::vector<ColoredText> texts;
    // A perk that the grade lacks is left out, so the strip may hold one or both.
    for (const Perk& perk : perks())
        if (const auto found = grade.effect.find(perk.kind); found != grade.effect.end()) {
            const float value = found->second.name_param;
            texts.push_back({(texts.empty() ? "" : "  ") + std::string(perk.label), Black});
            texts.push_back({fill("%s%%", AccountGradeLib::getEffectNumStr(perk.kind, value)), Red});
        }
    auto lines =
        makeColumn({{fill("【%s】", grade.name), Size, Red}, makeTextLine(texts, Size)}, 1, Align::Left);
    const Point middle{Left + lines->width() / 2, window->height() / 2};
    placeMiddle(*window, std::move(lines), middle);
    m_frame->skip(window->height() + 4);
    const Point place{m_frame->width() / 2, m_frame->top() + window->height() / 2};
    placeMiddle(*m_frame, std::move(window), place);
}

// Replaces the whole number, as its width may change. The right edge stays at m_expPlace and it
// grows to the left.
void BattleResultWindowLib::showExp(int32_t exp)
{
    if (m_exp) m_exp->removeFromParent();
    std::vector<RefPtr<Node>> parts{NumberLib::makeSmallNum(exp)};
    // The last level has no end.
    if (m_before.next_exp > m_before.exp) {
        parts.push_back(NumberLib::makeSmallSign(NumberLib::Sign::Slash));
        parts.push_back(NumberLib::makeSmallNum(m_before.next_exp));
    }
    auto text = sideBySide(parts, 0);
    const Point middle = m_expPlace + Point{-text->width() / 2, text->height() / 2};
    m_exp = placeMiddle(*m_frame, std::move(text), middle);
}

void BattleResultWindowLib::update()
{
    // Added on each call, and the picture is made anew only when a whole point is passed: 10.0
    // goes over 10.3, 10.6 and 10.9 to 11.2, and only the last step redraws.
    constexpr double Step = 0.3;
    if (m_shown >= m_after) return;
    const auto before = static_cast<int32_t>(m_shown);
    m_shown = m_isSkipped ? m_after : std::min<double>(m_shown + Step, m_after);
    if (static_cast<int32_t>(m_shown) != before) showExp(static_cast<int32_t>(m_shown));
}

bool BattleResultWindowLib::hurry()
{
    const auto hasEnded = [](const CharaExpWindow* member) { return member->bar()->getEndFlg(); };
    // Asked before the skip flags are set, so that it tells what the player had seen until now.
    // The player's bar and at least one member's must have ended; the counting number is not
    // asked.
    const bool isSeen = m_bar->getEndFlg() && std::ranges::any_of(m_members, hasEnded);
    m_isSkipped = true;
    m_bar->setSkipFlg();
    for (CharaExpWindow* member : m_members) member->bar()->setSkipFlg();
    return !isSeen;
}
