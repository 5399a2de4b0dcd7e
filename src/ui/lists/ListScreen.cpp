/*
 * Lays out a list with its hint and count, and keeps the collecting apart from the drawing.
 * addList() stores the source; collect() asks it for the records and renews the count and the
 * note, while the list builds its entries from what was collected last. So changed data needs
 * reload() or refresh(), and redraw() is enough when the same records only look different. Bars
 * and hint come before addList(), which gives the list whatever area they left.
 */
#include "ui/lists/ListScreen.h"

#include <algorithm>

#include "core/Base.h"
#include "core/Routes.h"
#include "core/Sound.h"
#include "core/UserLib.h"
#include "engine/Director.h"
#include "records/WhereSortLib.h"
#include "ui/LayoutLib.h"
#include "ui/NumberLib.h"
#include "ui/Place.h"
#include "ui/thumbnails/CharaThum.h"

namespace {

// Around the hint.
constexpr float Gap = 4;
// Of the boxes that count, without what stands out of them at the top.
constexpr float CountHeight = 20;

int linesOf(const std::string& text)
{
    return 1 + static_cast<int>(std::count(text.begin(), text.end(), '\n'));
}

}  // namespace

void ListScreen::addView(ViewChangeLib::Kind kind, std::function<void()> changed)
{
    if (!changed) changed = [this] { redraw(); };
    m_view = addToBar(ViewChangeLib::create(kind, std::move(changed)));
}

void ListScreen::addOrder(SortList list, std::function<void()> changed)
{
    // Another order may let other records through, so it has to collect, which a change of view
    // need not.
    if (!changed) changed = [this] { reload(); };
    m_order = addToBar(WhereSortButtonLib::create(list, std::move(changed)), Align::Right);
}

std::vector<_DetailData> ListScreen::ownedCharas() const
{
    // Filtered before the weapons are paired with them, so that the sort gets only what passed.
    auto charas = WhereSortLib::whereCharaData(CharaLib::readData(), where().kind, where().value);
    return DetailLib::ownedPairs(std::move(charas), WeaponLib::readData(), sort());
}

ListOf<_DetailData> ListScreen::charaList()
{
    return {.collect = [this] { return ownedCharas(); },
            .make =
                [this](const _DetailData& pair) {
                    return CharaLib::makeThumStatus(pair.chara, view(),
                                                    CharaLib::getViewStatusNum(view(), pair.chara),
                                                    pair.chara.lock_flg);
                },
            .details = [](size_t index, auto& pairs) { return routes().charaDetail(index, pairs, false); },
            .count =
                [](auto& pairs) {
                    return NumberLib::makeBlackBox(NumberLib::CharaBox, static_cast<int64_t>(pairs.size()),
                                                   UserLib::readStatusData().chara_max);
                }};
}

void ListScreen::addHint(const std::string& text, int lines)
{
    m_hint = text;
    m_hintLines = lines;
    // This window is built only for its height. The visible one waits for addList(), since its
    // width depends on whether there is a count.
    const float height = std::max(CountHeight, LayoutLib::makeAttensionWindowMsg(text, lines)->height());
    takeFromTop(height + 2 * Gap);
    // area() has shrunk by now, so the line begins Gap above it: for a height of 30, 38 are taken
    // and 4 stay free on either side.
    m_hintLine = {0, area().y + area().height + Gap, width(), height};
}

void ListScreen::setHint(const std::string& text)
{
    if (text == m_hint) return;
    m_hint = text;
    showHint();
}

// With a count it stands at the left.
void ListScreen::showHint()
{
    constexpr float BesideCount = 380;
    // The member is cleared along with the node, so that an empty text leaves no pointer to a
    // removed one.
    removeChild(std::exchange(m_hintWindow, nullptr));
    if (m_hint.empty()) return;
    auto window = LayoutLib::makeAttensionWindowMsg(
        m_hint, m_hintLines, m_source.count ? BesideCount : LayoutLib::AttensionWidth, !m_source.count);
    const float x = m_source.count ? window->width() / 2 : m_hintLine.middle().x;
    m_hintWindow = placeMiddle(*this, std::move(window), {x, m_hintLine.middle().y});
}

void ListScreen::addList(ListView::Shape shape, Source source, ListView::Entries entries)
{
    m_source = std::move(source);
    entries.count = [this] { return m_count; };
    auto withSound = [](std::function<void(int)> answer) {
        return [answer = std::move(answer)](int index) {
            Sound::playEffect("SE/All/ContentSelect.wav");
            answer(index);
        };
    };
    if (entries.tapped) entries.tapped = withSound(std::move(entries.tapped));
    if (m_source.details) {
        entries.held = withSound([this](int index) { open(m_source.details(index)); });
        // The sound is already in held, so the copy plays it once.
        if (!entries.tapped) entries.tapped = entries.held;
    }
    showHint();
    // Must come before the list is created, which asks for m_count at once.
    collect();
    m_list = addChild(ListView::create(area().size(), shape, std::move(entries)));
    m_list->setPosition(area().x, area().y);
}

void ListScreen::collect()
{
    m_count = m_source.collect();
    collected();
    removeChild(std::exchange(m_countBox, nullptr));
    if (m_source.count) {
        auto box = m_source.count();
        const Point corner{width() - box->width(), m_hintLine.y};
        m_countBox = placeCorner(*this, std::move(box), corner);
    }
    removeChild(std::exchange(m_note, nullptr));
    if (m_count == 0 && !m_source.note.empty()) {
        auto note = LayoutLib::makeAttensionWindowMsg(m_source.note, linesOf(m_source.note), true);
        const float top = area().y + area().height - 10 * Base::getRatio().height;
        // Hung by its top edge: the middle lies half its own height below.
        const Point middle{width() / 2, top - note->height() / 2};
        m_note = placeMiddle(*this, std::move(note), middle);
    }
}

void ListScreen::reload()
{
    collect();
    m_list->reload();
}

void ListScreen::refresh()
{
    collect();
    redraw();
}

void ListScreen::redraw()
{
    m_list->reloadKeepingOffset();
}

void ListScreen::setPlace(float points)
{
    // Offsets grow from leastOffset() at the top of the list: from -600, 200 points lead to -400.
    // The limit matters when the list has become shorter since the place was noted.
    m_list->setOffset(m_list->withinRange({0, m_list->leastOffset().y + points}));
}

void ListScreen::open(RefPtr<Scene> screen)
{
    Director::get().push(std::move(screen));
    // Put off instead of called here, so that it collects what the opened screen has changed.
    once(&ListScreen::refresh);
}
