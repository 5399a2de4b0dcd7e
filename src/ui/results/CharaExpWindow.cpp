/*
 * Shows one character's gain, with the outcome worked out before anything moves. The constructor
 * finds the level that will be reached and the way of the bar, and lays out thumbnail, level, gain
 * and bar. From then on update asks the bar each frame how many times it has filled, and replaces
 * the level number and the thumbnail when the shown level changes. The bar only sets the pace;
 * levelAfter decides where the level ends.
 */
#include "ui/results/CharaExpWindow.h"

#include <algorithm>
#include <utility>

#include "records/chara/Experience.h"
#include "ui/LayoutLib.h"
#include "ui/NumberLib.h"
#include "ui/Place.h"

namespace {

// The same for every gain, so larger gains fill faster. It must stay above 0, or the gauge's
// create returns null.
constexpr float Seconds = 4;

// From where to where its bar goes, in per cent of its level. It stands still for who has reached the last
// one, and at the beginning for who cannot rise at all or has no level in the table.
std::pair<float, float> way(const _CharaData& chara, int32_t gain, const CharaExpTable& table)
{
    // Table ids count from 1. An id of 0 wraps round to a huge row, which the check against the
    // table's size then turns away.
    const size_t row = chara.exp_table_id - size_t{1};
    if (chara.lv_max <= 1 || chara.lv < 1 || row >= table.size() || chara.lv > table[row].size()) return {};
    // Entries are running totals at which a level ends, so a level begins where the one before it
    // ended, and level 1 at 0.
    const auto begin = static_cast<float>(chara.lv > 1 ? table[row][chara.lv - 2] : 0);
    const float span = static_cast<float>(table[row][chara.lv - 1]) - begin;
    if (span <= 0) return {};
    const float held = static_cast<float>(chara.exp) - begin;
    if (chara.lv >= chara.lv_max) return {held / span * 100, held / span * 100};
    // With a level from 100 to 300, 150 held and 350 gained, the bar runs from 25 to 200. Later
    // levels are measured by the span of this one too, so the bar's count can differ from the true
    // level.
    return {held / span * 100, (held + static_cast<float>(gain)) / span * 100};
}

// Raises the level while the new total reaches its end, up to lv_max or the end of the table.
// Where levels 3 and 4 end at 300 and 600, a total of 500 takes level 3 to 4. The sum is made in
// 64 bits so that it can't overflow. Without a row in the table the level stays.
int levelAfter(const _CharaData& chara, int32_t gain, const CharaExpTable& table)
{
    const size_t row = chara.exp_table_id - size_t{1};
    int lv = chara.lv;
    if (row < table.size())
        while (lv < chara.lv_max && lv <= std::ssize(table[row]) &&
               int64_t{chara.exp} + gain >= Experience::levelEnd(table[row], lv))
            ++lv;
    return lv;
}

RefPtr<Node> makeThumbnail(const CharaThum& chara)
{
    auto thumbnail = CharaLib::makeThum(chara);
    thumbnail->setScale(0.8f);
    return thumbnail;
}

}  // namespace

CharaExpWindow::CharaExpWindow(const _CharaData& chara, int32_t gain, const CharaExpTable& table)
    : m_before(chara.lv), m_after(levelAfter(chara, gain, table)), m_chara(chara)
{
    setAnchor(0.5f, 0.5f);
    auto window = LayoutLib::makeWindow(LayoutLib::Window::Brown, LayoutLib::BrownResultChara);
    setContentSize(window->contentSize());

    constexpr float Gap = 4;
    auto thumbnail = makeThumbnail(m_chara);
    // The bounding box is used because the thumbnail is scaled.
    const Size size = thumbnail->boundingBox().size();
    m_thumbnail = placeMiddle(*window, std::move(thumbnail), {5 + size.width / 2, height() / 2});

    auto frame = Sprite::create("All/Exp/BarFrame.png");
    const float left = 5 + size.width + 2, right = left + frame->width() - 2;
    float y = (height() + size.height) / 2;
    // Sets labels from the left and the number against the right edge, a step lower. Each call
    // lowers y for the next row and returns the number, so that the level can be replaced later.
    const auto addRow = [&](const std::vector<const char*>& labels, int64_t value) {
        float x = left, rowHeight = 0;
        for (const char* label : labels) {
            auto picture = Sprite::create(std::string("All/Label/") + label);
            rowHeight = picture->height();
            x += placeCorner(*window, std::move(picture), {x, y - rowHeight})->width();
        }
        y -= rowHeight;
        auto number = NumberLib::makeSmallNum(value);
        const float start = right - number->width();
        Node* placed = placeCorner(*window, std::move(number), {start, y - 1.5f});
        y -= Gap;
        return placed;
    };
    m_level = addRow({"Lv.png"}, chara.lv);
    addRow({"Get.png", "Exp.png"}, gain);

    const auto [from, to] = way(chara, gain, table);
    const Size bar{frame->width() - 4, frame->height() / 2 + 1};
    m_bar = placeCorner(
        *frame,
        GaugeCharaExpResultLib::create(from, to, bar, GaugeCharaExpResultLib::Look::PurpleAfterAqua, Seconds),
        {1, 1});
    const Point corner{left, y - frame->height()};
    placeCorner(*window, std::move(frame), corner);
    placeMiddle(*this, std::move(window), contentSize().middle());
    everyFrame(&CharaExpWindow::update);
}

void CharaExpWindow::update()
{
    // The minimum holds the level back when the bar fills more often than levels are gained. At
    // the end m_after is taken, which makes up for a bar that filled less often.
    const int lv = m_bar->getEndFlg() ? m_after : std::min(m_before + m_bar->getMaxCnt(), m_after);
    // Stores the new level and leaves if it was shown already, so nodes are rebuilt only on a
    // change.
    if (std::exchange(m_chara.lv, lv) == lv) return;
    Node* window = m_level->parent();
    auto number = NumberLib::makeSmallNum(lv);
    // Keeps the right edge in place when the number grows wider, as from 9 to 10. The old node has
    // to be measured before it is removed.
    const Point corner = m_level->position() + Point{m_level->width() - number->width(), 0};
    m_level->removeFromParent();
    m_level = placeCorner(*window, std::move(number), corner);
    const Point middle = m_thumbnail->position();
    m_thumbnail->removeFromParent();
    m_thumbnail = placeMiddle(*window, makeThumbnail(m_chara), middle);
}
