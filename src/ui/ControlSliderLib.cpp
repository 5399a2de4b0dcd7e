/*
 * Joins a slider, two step buttons and two end pieces into one control. Values from the slider
 * come back through report, which keeps m_value and tells the listener what caused the change; the
 * buttons count on from m_value. setLive switches between gray and live by toggling the shades
 * laid over the pieces.
 */
#include "ui/ControlSliderLib.h"

#include <algorithm>

#include "engine/nodes/ColorLayer.h"

namespace {

constexpr const char* Track = "All/Bar/SliderTrack.png";
constexpr const char* Progress = "All/Bar/SliderProgress.png";
constexpr Color ThumbGray{166, 166, 166};

RefPtr<Sprite> cut(const char* picture, float from, float width)
{
    auto sprite = Sprite::create(picture);
    sprite->setPiece({from, 0, width, sprite->height()});
    return sprite;
}

}  // namespace

ControlSliderLib::ControlSliderLib(float width, float least, float greatest, float value)
    : m_value(value), m_greatest(greatest)
{
    // The thumb stands out by half its width at either end; so far the bar goes on.
    auto thumb = Sprite::create("All/Bar/SliderThumb.png");
    // With a width of 200 and a thumb 20 wide, cap is 10 and end 110: the bar reaches 110 to
    // either side, and the buttons begin there.
    float cap = thumb->width() / 2, end = width / 2 + cap;
    auto track = cut(Track, cap, width);
    Size size = track->contentSize();
    m_slider = addChild(Slider::create(std::move(track), cut(Progress, cap, width), std::move(thumb)));
    m_slider->setPosition(0, 0);
    m_slider->thumb()->setZ(1);
    // The slider can be taller than its track, so the shade is centred on the track's own height.
    shade(*m_slider, {0, (m_slider->height() - size.height) / 2, size.width, size.height});
    m_slider->setRange(least, greatest);
    m_slider->setAllowed(0, greatest);
    m_slider->setValue(value);
    m_slider->onValue(bind(this, &ControlSliderLib::report));

    auto minus = makeButton("All/Bar/SliderMinus.png", -1), plus = makeButton("All/Bar/SliderPlus.png", 1);
    minus->setPosition(-end - minus->width() / 2, 0);
    plus->setPosition(end + plus->width() / 2, 0);
    setContentSize({2 * end + minus->width() + plus->width(), m_slider->thumb()->height()});
    m_buttons = addChild(Menu::create({std::move(minus), std::move(plus)}));
    // The left end is cut from the filled picture and the right one from the empty track, since
    // neither changes with the value.
    auto left = cut(Progress, 0, cap), right = Sprite::create(Track);
    right->setPiece({right->width() - cap, 0, cap, right->height()});
    left->setPosition(cap / 2 - end, 0);
    right->setPosition(end - cap / 2, 0);
    shade(*addChild(std::move(left), -1));
    shade(*addChild(std::move(right), -1));
    setLive(false);
}

RefPtr<MenuItem> ControlSliderLib::makeButton(const char* picture, float step)
{
    auto sprite = Sprite::create(picture);
    shade(*sprite);
    return MenuItem::create(std::move(sprite), bind(this, [this, step] {
                                // Set before the value, because report reads it. The clamp needs
                                // m_greatest to be at least 0; at 5 of 5, plus stays at 5.
                                m_change = step > 0 ? Change::Plus : Change::Minus;
                                setBarValue(std::clamp(m_value + step, 0.0f, m_greatest));
                            }));
}

void ControlSliderLib::shade(Node& picture)
{
    shade(picture, {0, 0, picture.width(), picture.height()});
}

void ControlSliderLib::shade(Node& node, Rect place)
{
    m_shades.push_back(node.addChild(ColorLayer::create({0, 0, 0, 128}, place.size())));
    m_shades.back()->setPosition(place.x, place.y);
}

void ControlSliderLib::setLive(bool live)
{
    m_slider->thumb()->setColor(live ? White : ThumbGray);
    m_slider->setEnabled(live);
    m_buttons->setEnabled(live);
    for (Node* one : m_shades) one->setVisible(!live);
}

void ControlSliderLib::setGrayProc()
{
    setBarValue(0);
    m_value = 0;
    // The range ends at 1 until setBarMax sets it anew; m_greatest is left as it was.
    m_slider->setRange(m_slider->least(), 1);
    setLive(false);
}

void ControlSliderLib::setBarMax(float greatest)
{
    m_greatest = greatest;
    m_slider->setRange(m_slider->least(), greatest);
    m_slider->setAllowed(0, greatest);
}

void ControlSliderLib::report()
{
    m_value = m_slider->value();
    // Back to Drag at once, so a button's mark counts for one report only.
    Change change = std::exchange(m_change, Change::Drag);
    if (m_listener) m_listener(m_value, change);
}
