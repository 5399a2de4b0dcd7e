/*
 * Lays out amounts as lines of pictures with a number at the right, and sets such windows side by
 * side on a frame whose button starts the sale. A screen makes the windows with SaleLib and hands
 * them to showWindows() whenever the choice changes; that drops the old row, places the new one
 * and switches the button. The same call sets the corner from which addBelow() hangs its button,
 * so the windows have to be shown first.
 */
#include "ui/lists/SalePanel.h"

#include "core/Sound.h"
#include "ui/NumberLib.h"
#include "ui/Place.h"

std::vector<SaleAmount> SaleLib::amountsOf(const char* icon, int64_t gain, int64_t held)
{
    return {{{"All/Label/Get.png", icon}, gain, true}, {{"All/Label/Possession.png", icon}, held}};
}

RefPtr<Node> SaleLib::makeWindow(float width, const std::vector<SaleAmount>& amounts)
{
    using namespace NumberLib;
    constexpr float Height = 63, IconHeight = 14;
    auto window = LayoutLib::makeWindow(LayoutLib::Window::Brown, Pixels{width, Height});
    // The lines share the height evenly, filled from the top: with two amounts their middles lie
    // at three quarters and one quarter of the window.
    const float line = window->height() / static_cast<float>(amounts.size());
    float y = window->height() - line / 2;
    for (const auto& [labels, value, isGain] : amounts) {
        float x = 3;
        for (const std::string& label : labels) {
            auto picture = Sprite::create(label);
            // A tall picture shrinks to the line, a small one keeps its size.
            picture->setScale(std::min(1.0f, IconHeight / picture->height()));
            const float labelWidth = picture->width() * picture->scale();
            placeMiddle(*window, std::move(picture), {x + labelWidth / 2, y});
            x += labelWidth + 2;
        }
        auto number = makeSmallNum(value);
        if (isGain) number = makeRow({makeSmallSign(Sign::Plus), std::move(number)}, 1);
        const float right = window->width() - 4;
        placeNumber(*window, std::move(number), {right, y}, right - x);
        y -= line;
    }
    return window;
}

SalePanel::SalePanel(std::function<void()> sell)
{
    setTexture("Sale/Frame.png");
    auto start =
        MenuItem::create(Sprite::create("Sale/StartButtonOn.png"), nullptr,
                         Sprite::create("Sale/StartButtonOff.png"), bind(this, [sell = std::move(sell)] {
                             Sound::playEffect("SE/All/ContentDecision.wav");
                             sell();
                         }));
    const Point middle{width() - 12 - start->width() / 2, height() / 2};
    m_start = placeButton(*this, std::move(start), middle);
    // Gives m_windows and m_lowerLeft their first values.
    showWindows({}, false);
}

void SalePanel::showWindows(const std::vector<RefPtr<Node>>& windows, bool isReady)
{
    constexpr float Gap = 4;
    removeChild(m_windows);
    m_windows = addChild(Node::create());
    Point corner{8, height() - 6};
    m_lowerLeft = corner;
    for (const auto& window : windows) {
        // All windows hang from one upper edge. This y is taken from each in turn, so it fits the
        // first as long as they are equally high.
        m_lowerLeft.y = corner.y - window->height();
        corner.x += placeCorner(*m_windows, window, {corner.x, m_lowerLeft.y})->width() + Gap;
    }
    m_start->setEnabled(isReady);
}

void SalePanel::addBelow(RefPtr<MenuItem> button)
{
    // Worked out before the move below, which empties button.
    const Point middle = m_lowerLeft + Point{button->width() / 2, -4 - button->height() / 2};
    placeButton(*this, std::move(button), middle);
}
