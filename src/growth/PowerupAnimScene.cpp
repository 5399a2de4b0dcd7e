/*
 * Shows a powerup from the film to the result. The steps hand over by callbacks: grown() starts
 * the bar, the bar announces each level gained, its end announces the first limit break, and the
 * end of each such banner brings the next. played() brings the bar to its end, removes the banner
 * and opens a popup with old and new values. The figures come from the result record; the totals
 * only place experience within a level.
 */
#include "growth/PowerupAnimScene.h"

#include "core/Routes.h"
#include "engine/data/Fill.h"
#include "records/chara/Experience.h"
#include "ui/animations/MotionAnim.h"
#include "ui/NumberLib.h"
#include "ui/Place.h"
#include "ui/StatusPanel.h"
#include "ui/thumbnails/CharaThum.h"

namespace {

// Tells the banner apart in animationEnded, so it must differ from the ids of the show's own
// animations.
constexpr int BannerId = 4;
constexpr const char *LevelUp = "lvup", *LimitBreak = "lvover";

// What it was, what it is, and the difference in brackets. A last level follows each after a slash.
RefPtr<Node> makeChange(const char* label, int before, int after, int lastBefore = 0, int lastAfter = 0)
{
    using namespace NumberLib;
    std::vector<RefPtr<Node>> row{Sprite::create(label)};
    const auto add = [&row](int value, int last, Ink ink) {
        row.push_back(makeSmallNum(value, ink));
        // A last value of 0 means that there is none, and the slash is left out with it.
        if (!last) return;
        row.push_back(makeSmallSign(Sign::Slash, ink));
        row.push_back(makeSmallNum(last, ink));
    };
    // Level 12 of 40 that becomes 15 of 45 reads 12/40, an arrow, 15/45 and (+3).
    add(before, lastBefore, Ink::Yellow);
    row.push_back(makeSmallSign(Sign::Right));
    add(after, lastAfter, Ink::Red);
    row.push_back(makeSmallSign(Sign::ParenStart, Ink::Red));
    row.push_back(makeSmallSign(Sign::Plus, Ink::Red));
    row.push_back(makeSmallNum(after - before, Ink::Red));
    row.push_back(makeSmallSign(Sign::ParenEnd, Ink::Red));
    return makeRow(row, 1);
}

}  // namespace

PowerupAnimScene::PowerupAnimScene(const std::vector<_CharaData>& charas, const _PowerupResultData& result,
                                   std::vector<int32_t> totals)
    : GrowthShow({"Powerup/Powerup", "PowerUp", "skip%d", 10}, charas),
      m_result(result),
      m_totals(std::move(totals)),
      m_breaks(result.new_lv_limit_num - result.old_lv_limit_num)
{
    // The bar gets a copy of the totals, because makeResult needs them again for the popup.
    auto bar =
        GrowthBar::create(m_result, m_totals, {[this] { announce(LevelUp); }, [this] { announceBreak(); }});
    // Half of both heights below the figure's position: with heights of 200 and 20, that is 110
    // lower.
    const Point place = figure()->position() - Point{0, (figure()->height() + bar->height()) / 2};
    m_bar = placeMiddle(*this, std::move(bar), place);
    m_bar->setVisible(false);
    m_banner = placeMiddle(*this, MotionLib::makeAnim("Powerup/Lvup/LvUp.sam", BannerId, this),
                           contentSize().middle());
    m_banner->setVisible(false);
    // Bar and banner must exist before this call, since the stages lead to grown(). The flag
    // chooses the section, and with it the repeat: "success2" goes on as "success2_repeat".
    playTo(m_result.great_flg ? "success2" : "success", CharaAnimLib::SwingHand);
}

void PowerupAnimScene::grown()
{
    m_bar->setVisible(true);
    m_bar->start();
}

void PowerupAnimScene::announce(const char* section)
{
    m_banner->setVisible(true);
    m_banner->play(section);
}

void PowerupAnimScene::announceBreak()
{
    // Two breaks make three calls: the end of the bar plays the banner, the end of the first
    // banner plays it again, and the third call finds the count at 0.
    if (m_breaks-- > 0) announce(LimitBreak);
}

void PowerupAnimScene::animationEnded(int id, const std::string& section)
{
    // Endings of other animations belong to the show, which needs them to go on.
    if (id != BannerId) return GrowthShow::animationEnded(id, section);
    m_banner->setVisible(false);
    // After a level nothing has to follow here, because the bar runs on by itself.
    if (section == LimitBreak) announceBreak();
}

void PowerupAnimScene::played()
{
    // The bar has to stop before the banner is removed; otherwise its callbacks would still play a
    // banner that is gone.
    m_bar->finish();
    removeChild(m_banner);
    showResult(PopupLib::Frame::Medium, makeResult(), [this] { leaveTo(routes().powerup()); });
}

std::vector<Block> PowerupAnimScene::makeResult() const
{
    std::vector<Block> lines;
    // Counted anew from the result, because announceBreak has used up m_breaks.
    if (const int breaks = m_result.new_lv_limit_num - m_result.old_lv_limit_num; breaks > 0) {
        lines.emplace_back(fill("已進行%d次界限突破", breaks), 12);
        lines.emplace_back(makeTextLine(
            {{fill("Lv上限 %d ⇒ ", m_result.old_lv_max), Black}, {toText(int64_t{m_result.new_lv_max}), Red}},
            12));
    }

    auto box = Sprite::create("Powerup/Result/CharaFrame.png");
    auto thumbnail = CharaLib::makeThum({base().chara_id, base().tribe_id, base().attr_id, base().rare_id});
    constexpr float Edge = 14;
    const float left = Edge + thumbnail->width() + 8, top = box->height() - Edge;
    // Taken before the thumbnail is moved into the box, like left above.
    const Point middle{Edge + thumbnail->width() / 2, box->height() / 2};
    placeMiddle(*box, std::move(thumbnail), middle);

    const auto& r = m_result;
    auto changes =
        makeColumn({{makeChange("All/Label/Lv.png", r.old_lv, r.new_lv, r.old_lv_max, r.new_lv_max)},
                    {makeChange("All/Label/At.png", r.old_at, r.new_at)},
                    {makeChange("All/Label/Hp.png", r.old_hp, r.new_hp)}},
                   3, Align::Left);
    float y = top - changes->height();
    placeCorner(*box, std::move(changes), {left, y});

    // The bar shows the new level only. If the level before ends at 100 and this one at 200, an
    // experience of 150 fills 50 of 100.
    const int32_t from = Experience::levelEnd(m_totals, r.new_lv - 1),
                  to = Experience::levelEnd(m_totals, r.new_lv);
    auto frame = Sprite::create("All/Exp/BarFrame.png");
    // The bar is 2 narrower than its frame and starts at 1, which leaves an edge of 1 on both
    // sides.
    placeCorner(*frame,
                CharaLib::makeExpBarAqua(static_cast<float>(r.new_exp - from), static_cast<float>(to - from),
                                         frame->width() - 2),
                {1, 1.5f});
    auto percent =
        NumberLib::makeRow({NumberLib::makeExpNum(static_cast<int>(Experience::percent(r.new_exp, from, to))),
                            NumberLib::makeExpPercent()});
    // From here y goes down from the changes to the percentage and then to the frame. The
    // percentage ends flush with the frame's right side, so the frame's width is needed before the
    // frame is placed.
    y -= 4 + percent->height();
    const float right = left + frame->width();
    const Point percentCorner{right - percent->width(), y};
    placeCorner(*box, std::move(percent), percentCorner);
    const Point frameCorner{left, y - 1 - frame->height()};
    placeCorner(*box, std::move(frame), frameCorner);
    lines.emplace_back(std::move(box), 6);
    return lines;
}
