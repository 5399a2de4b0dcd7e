/*
 * Turns a table of menu entries into a grid of framed buttons, leaving out what a build under
 * review must not show.
 */
#include "home/MenuGrid.h"

#include "core/ShareLib.h"
#include "engine/nodes/Sprite.h"
#include "records/home/MenuLib.h"
#include "ui/Place.h"

RefPtr<ButtonGrid> makeMenuGrid(Layer& menu, std::span<const _MenuData> entries, Rect area, float rowGap)
{
    auto grid = ButtonGrid::create(area, rowGap);
    const bool isReviewed = MenuLib::isReviewed(share().webApplyVer);
    for (const _MenuData& entry : entries) {
        if (isReviewed && !entry.inReview) continue;
        auto frame = ButtonGrid::makeFrame();
        placeMiddle(*frame, Sprite::create(entry.picture), frame->contentSize().middle() + Point{0, 3});
        // The function is copied but the menu is held by reference, so the menu has to outlive the
        // grid.
        grid->add(std::move(frame), [&menu, open = entry.open] { open(menu); });
    }
    return grid;
}
