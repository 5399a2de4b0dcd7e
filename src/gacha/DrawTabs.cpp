/*
 * Lays the draws out as equal cells on a strip inside a horizontal scroll view, and keeps one of
 * them chosen. m_cells holds the draw of each cell, with 0 for an empty one, and its indices are
 * used for positions, taps and the choice alike. A tap goes to choose(), which moves the mark,
 * stores the index and then tells the listener. Arrows exist only when there are more cells than
 * fit in view, and each scroll updates them.
 */
#include "gacha/DrawTabs.h"

#include <algorithm>
#include <cmath>

#include "engine/data/Files.h"
#include "engine/Director.h"
#include "engine/nodes/Action.h"
#include "engine/nodes/ScrollView.h"
#include "engine/nodes/Sprite.h"
#include "ui/Place.h"

namespace {

// So many are in view.
constexpr size_t Shown = 5;

}  // namespace

// The greatest first_view wins, and among equals the smallest gacha_id; draws with a first_view of
// 0 do not take part. Of id 7 with 2, id 4 with 2 and id 9 with 1, the answer is 4.
uint32_t DrawTabs::firstView(const std::map<int8_t, _GachaData>& draws)
{
    const _GachaData* first = nullptr;
    for (const auto& [slot, draw] : draws) {
        if (!draw.first_view) continue;
        if (!first || draw.first_view > first->first_view ||
            (draw.first_view == first->first_view && draw.gacha_id < first->gacha_id))
            first = &draw;
    }
    return first ? first->gacha_id : 0;
}

DrawTabs::DrawTabs(const std::map<int8_t, _GachaData>& draws, uint32_t gacha_id,
                   std::function<void(uint32_t)> chosen)
    : m_told(std::move(chosen))
{
    // Few draws are put near the middle by empty cells on both sides. Two draws give one empty
    // cell before and two after, three give one on each side, and four give none before and one
    // after.
    const size_t before = draws.size() < Shown ? (Shown - draws.size()) / 2 : 0;
    m_cells.resize(before);
    for (const auto& [slot, draw] : draws) m_cells.push_back(draw.gacha_id);
    // The maximum keeps this from cutting off cells when there are more than five.
    m_cells.resize(std::max(m_cells.size(), Shown));

    auto place = std::ranges::find(m_cells, gacha_id ? gacha_id : firstView(draws));
    // When no draw was asked for and none wants to be first, the search was for 0 and may have
    // found an empty cell. That counts as not found, and so does an id that is not on the strip;
    // the first real draw is taken instead.
    if (place == m_cells.end() || !*place)
        place = std::ranges::find_if(m_cells, [](uint32_t id) { return id != 0; });
    // Without any draw this is the size of m_cells, one past the end, which chosen() turns into 0.
    m_chosen = static_cast<size_t>(place - m_cells.begin());

    const float width = Director::get().winSize().width;
    // Rounded up, so that five cells never fall short of the width.
    m_cellWidth = std::ceil(width / Shown);
    setContentSize({width, Sprite::create("Gacha/Top/TopIcon.png")->height()});
    setAnchor(0.5f, 0.5f);
    auto strip = Node::create();
    strip->setContentSize({m_cellWidth * static_cast<float>(m_cells.size()), height()});
    auto menu = Menu::create();
    for (size_t index = 0; index < m_cells.size(); ++index)
        if (m_cells[index]) addTab(*menu, index);
    strip->addChild(std::move(menu));
    // "this->" is needed because the constructor's parameter has the same name. Without a chosen
    // draw there are no tabs either, so choose() never meets a missing mark.
    if (this->chosen())
        m_mark = placeMiddle(*strip, Sprite::create("All/Thum/Target/0.png"), middleOf(m_chosen));

    m_view = addChild(ScrollView::create(contentSize(), std::move(strip), Direction::Horizontal));
    m_view->setBounces(false);
    // From here on there are at least six cells. Without arrows showArrows() must not run, since
    // it uses both entries of m_arrows, so the scroll callback is set only after they have been
    // added.
    if (m_cells.size() <= Shown) return;
    // The left arrow has to be added first: showArrows() knows them by their index.
    addArrow(10, false);
    addArrow(width - 10, true);
    m_view->setOnScroll(bind(this, &DrawTabs::showArrows));
    // Puts the chosen cell in the middle of the five where possible, without going past either
    // end. With 8 cells, choice 0 begins at cell 0, choice 4 at cell 2 and choice 7 at cell 3.
    const size_t first = std::clamp<size_t>(m_chosen, 2, m_cells.size() - Shown + 2) - 2;
    m_view->setOffset({-static_cast<float>(first) * m_cellWidth, 0});
    showArrows();
}

// In the coordinates of the strip, not of the view, so the result holds however far it is
// scrolled.
Point DrawTabs::middleOf(size_t index) const
{
    return {(static_cast<float>(index) + 0.5f) * m_cellWidth, height() / 2};
}

uint32_t DrawTabs::chosen() const
{
    return m_chosen < m_cells.size() ? m_cells[m_chosen] : 0;
}

void DrawTabs::addTab(Menu& menu, size_t index)
{
    // A draw without an icon file of its own gets the common one.
    const std::string own = GachaLib::getGachaIconFullPath(m_cells[index]);
    auto tab = MenuItem::create(Files::exists(own) ? own : "Gacha/Top/TopIcon.png",
                                bind(this, [this, index] { choose(index); }));
    tab->setPosition(middleOf(index));
    menu.addChild(std::move(tab));
}

void DrawTabs::choose(size_t index)
{
    m_mark->setPosition(middleOf(index));
    m_chosen = index;
    // Told last, so that a listener who asks chosen() already gets the new draw. Tapping the
    // chosen tab tells it again.
    m_told(m_cells[index]);
}

// They point outwards, and move that way.
void DrawTabs::addArrow(float x, bool isMirrored)
{
    auto arrow = Sprite::create("All/Icon/Flick.png");
    arrow->setMirrored(isMirrored);
    const Point out{isMirrored ? 10.0f : -10.0f, 0};
    // The two moves cancel out, so the arrow does not drift however long it runs.
    arrow->run(
        Actions::forever(Actions::sequence({Actions::moveBy(0.5f, out), Actions::moveBy(1, out * -1)})));
    m_arrows.push_back(placeMiddle(*this, std::move(arrow), {x, height() / 2}));
}

// The offset falls as the strip moves to the left. Below its greatest value there are cells hidden
// on the left, and above its least value some on the right.
void DrawTabs::showArrows()
{
    m_arrows[0]->setVisible(m_view->offset().x < m_view->greatestOffset().x);
    m_arrows[1]->setVisible(m_view->offset().x > m_view->leastOffset().x);
}
