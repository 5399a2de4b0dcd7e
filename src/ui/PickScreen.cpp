/*
 * Keeps the player's picks in step with the drawn thumbnails. Choosing or taking back a single one
 * calls changed only if the list really altered; that redraws first and then tells the subclass.
 */
#include "ui/PickScreen.h"

#include "ui/CharaThum.h"
#include "ui/Thumbnail.h"
#include "ui/ThumLabelLib.h"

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

bool PickScreen::takeBackByKey()
{
    if (!m_picks.removeLast()) return false;
    changed();
    return true;
}

void PickScreen::pressBackKey()
{
    // The back key undoes the last pick first and leaves only when there is none.
    if (!takeBackByKey()) leave();
}

void PickScreen::changed()
{
    redraw();
    picksChanged();
}

void PickScreen::collected()
{
    if (m_picks.removeIf([this](uint32_t id) { return !stays(id); })) picksChanged();
}

Standing PickScreen::withLimit(Standing standing, uint32_t id) const
{
    // In a full list picked ones stay undimmed, as they can still be taken back.
    if (m_picks.isFull() && !m_picks.has(id) && !standing.isOff())
        standing.labels.push_back(ThumLabelLib::Label::Dimmed);
    return standing;
}

RefPtr<Node> PickScreen::withMarks(RefPtr<Node> thumbnail, const Standing& standing, uint32_t id) const
{
    ThumLabelLib::cover(*thumbnail, standing);
    if (m_picks.has(id)) Thumbnail::cover(*thumbnail, CharaLib::makeThumTarget(m_picks.markOf(id)));
    return thumbnail;
}
