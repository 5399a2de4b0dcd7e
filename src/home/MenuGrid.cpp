#include "home/MenuGrid.h"

#include "core/ShareLib.h"
#include "core/Sound.h"
#include "engine/Sprite.h"
#include "records/MenuLib.h"
#include "ui/Place.h"

namespace {

constexpr const char* Frame = "Weapon/Frame.png";
constexpr float ColumnGap = 10;

RefPtr<MenuItem> makeButton(Layer& menu, const _MenuData& entry)
{
    auto frame = Sprite::create(Frame);
    placeMiddle(*frame, Sprite::create(entry.picture), {frame->width() / 2, frame->height() / 2 + 3});
    return MenuItem::create(std::move(frame),
                            bind(&menu,
                                 [&menu, open = entry.open] {
                                     Sound::playEffect("SE/All/ContentSelect.wav");
                                     open(menu);
                                 }),
                            {1.1f, 1.1f});
}

}  // namespace

MenuGrid::MenuGrid(Layer& menu, std::span<const _MenuData> entries, Rect area, float rowGap)
{
    setPosition(area.x + area.width / 2, area.y + area.height);
    bool isReviewed = MenuLib::isReviewed(share().webApplyVer);
    int count = 0;
    for (const _MenuData& entry : entries) {
        if (isReviewed && !entry.inReview) continue;
        auto button = makeButton(menu, entry);
        float side = count % 2 ? 0.5f : -0.5f;
        auto row = static_cast<float>(count / 2);
        button->setPosition(side * (button->width() + ColumnGap),
                            -(row + 1) * (button->height() + rowGap) + button->height() / 2);
        addChild(std::move(button));
        ++count;
    }
}
