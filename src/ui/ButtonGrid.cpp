/*
 * Places buttons by count alone, left then right, then a row down. The origin is the middle of the
 * area's top edge, so y runs negative.
 */
#include "ui/ButtonGrid.h"

#include "core/Sound.h"
#include "engine/nodes/Sprite.h"

ButtonGrid::ButtonGrid(Rect area, float rowGap) : m_rowGap(rowGap)
{
    setPosition(area.x + area.width / 2, area.y + area.height);
}

RefPtr<Node> ButtonGrid::makeFrame()
{
    return Sprite::create("Weapon/Frame.png");
}

void ButtonGrid::add(RefPtr<Node> frame, std::function<void()> open)
{
    constexpr float ColumnGap = 10;
    auto button = MenuItem::create(std::move(frame),
                                   bind(this,
                                        [open = std::move(open)] {
                                            Sound::playEffect("SE/All/ContentSelect.wav");
                                            open();
                                        }),
                                   {1.1f, 1.1f});
    // For buttons 100 wide and 40 high with a rowGap of 8, the first stands at -55, -28 and the
    // fourth at 55, -76. Each uses its own size, so the rows line up only if all are equal.
    const float side = m_count % 2 ? 0.5f : -0.5f;
    const auto row = static_cast<float>(m_count / 2);
    button->setPosition(side * (button->width() + ColumnGap),
                        -(row + 1) * (button->height() + m_rowGap) + button->height() / 2);
    addChild(std::move(button));
    ++m_count;
}
