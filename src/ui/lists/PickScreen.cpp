/*
 * Keeps the player's picks and shows them on the grid. Choosing and taking back end in changed(),
 * which tells the panel first and then draws the entries anew, because their marks and the limit
 * depend on the picks. Nothing is collected for that.
 */
#include "ui/lists/PickScreen.h"

#include <algorithm>

#include "core/Sound.h"
#include "ui/thumbnails/CharaThum.h"
#include "ui/thumbnails/Thumbnail.h"
#include "ui/thumbnails/ThumLabelLib.h"

void PickScreen::choose(uint32_t id)
{
    if (m_picks.add(id)) changed();
}

void PickScreen::takeBack(uint32_t id)
{
    if (m_picks.remove(id)) changed();
}

void PickScreen::takeAllBack()
{
    m_picks.clear();
    changed();
}

RefPtr<MenuItem> PickScreen::makeClearButton()
{
    return MenuItem::create("All/Button/SelectClear.png", bind(this, [this] {
                                Sound::playEffect("SE/All/ContentSelect.wav");
                                takeAllBack();
                            }));
}

bool PickScreen::takeBackByKey()
{
    if (!m_picks.removeLast()) return false;
    changed();
    return true;
}

void PickScreen::pressBackKey()
{
    if (!takeBackByKey()) leave();
}

void PickScreen::changed()
{
    picksChanged();
    redraw();
}

void PickScreen::collected()
{
    // Does not call changed(): at the first collecting there is no list yet to redraw, and later
    // the caller draws it.
    if (m_picks.removeIf([this](uint32_t id) { return !stays(id); })) picksChanged();
}

Standing PickScreen::withLimit(Standing standing, uint32_t id) const
{
    using enum ThumLabelLib::Label;
    // A chosen entry is left as it is when all places are taken, or it could not be told from
    // those that are off.
    if (!m_picks.isFull() || m_picks.has(id) || standing.isOff()) return standing;
    // Both stand at the same place.
    std::erase(standing.labels, Equip);
    standing.labels.push_back(Dimmed);
    return standing;
}

RefPtr<Node> PickScreen::withMarks(RefPtr<Node> thumbnail, const Standing& standing, uint32_t id) const
{
    // Goes below the mark, which is why Equip is put on once more at the end.
    ThumLabelLib::cover(*thumbnail, standing);
    // One veil is enough.
    const uint8_t veil = standing.isOff() ? 0 : 160;
    if (!m_picks.has(id)) return thumbnail;
    Thumbnail::cover(*thumbnail, CharaLib::makeThumTarget(m_picks.markOf(id), veil));
    // That somebody carries it is still to be read.
    if (std::ranges::count(standing.labels, ThumLabelLib::Label::Equip))
        Thumbnail::cover(*thumbnail, ThumLabelLib::create(ThumLabelLib::Label::Equip));
    return thumbnail;
}
