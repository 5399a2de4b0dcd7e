#include "home/InfoTapLayerColorLib.h"

#include "core/Base.h"
#include "core/Sound.h"
#include "engine/Scene.h"
#include "ui/InfoBanner.h"

namespace {

constexpr float Height = 66;
constexpr float SlideSeconds = 0.25f;
constexpr int TouchPriority = -129;

}  // namespace

InfoTapLayerColorLib::InfoTapLayerColorLib() : m_banners(InfoLib::readAllData())
{
    setHonoursAnchor(true);
    setContentSize({width(), Height});
    setTouchPriority(TouchPriority);
    setSwallowsTouches(false);
    setTouchEnabled(!m_banners.empty());
    if (m_banners.empty()) return;

    m_menu = addChild(Menu::create());
    m_menu->setPosition(0, 0);
    m_menu->setTouchPriority(0);
    m_banner = m_menu->addChild(makeBanner());
    m_banner->setPosition(contentSize().middle());

    auto back = makeArrow(MotionLib::Motion::FlickLeft, -1);
    auto on = makeArrow(MotionLib::Motion::FlickRight, 1);
    back->setPosition(back->width() / 2, Height / 2);
    on->setPosition(width() - on->width() / 2, Height / 2);
    addChild(Menu::create({std::move(back), std::move(on)}))->setPosition(0, 0);
}

// As large as the banner's picture, also where it is drawn smaller.
Rect InfoTapLayerColorLib::touchArea() const
{
    Size size = m_banner->contentSize();
    return {(width() - size.width) / 2, (height() - size.height) / 2, size.width, size.height};
}

RefPtr<MenuItem> InfoTapLayerColorLib::makeBanner()
{
    auto banner =
        MenuItem::create(InfoLib::getBanner(m_banners[m_shown]), bind(this, &InfoTapLayerColorLib::open));
    if (Base::getRatio().height <= 1) banner->setScale(0.8f);
    return banner;
}

RefPtr<MenuItem> InfoTapLayerColorLib::makeArrow(MotionLib::Motion motion, int step)
{
    return MenuItem::create(MotionLib::makeAnim(motion), nullptr, bind(this, [this, step] { slide(step); }));
}

void InfoTapLayerColorLib::touchBegan(const Touch& touch)
{
    m_isFlicked = false;
    TapLayerColor::touchBegan(touch);
}

void InfoTapLayerColorLib::touchMoved(const Touch& touch)
{
    uint8_t flick = flickOf(touch.position - touch.start);
    if (m_isFlicked || m_leaving || (flick != Left && flick != Right)) return;
    m_isFlicked = true;
    slide(flick == Left ? 1 : -1);
}

void InfoTapLayerColorLib::slide(int step)
{
    if (m_leaving) return;
    m_leaving = m_banner;
    m_shown = (m_shown + m_banners.size() + step) % m_banners.size();
    m_banner = m_menu->addChild(makeBanner());

    Point place = m_leaving->position();
    auto outside = [&](const MenuItem& banner, int side) {
        return Point{side < 0 ? -banner.width() : width() + banner.width(), place.y};
    };
    m_leaving->run(Actions::moveTo(SlideSeconds, outside(*m_leaving, -step)));
    m_banner->setPosition(outside(*m_banner, step));
    m_banner->run(Actions::sequence(
        {Actions::moveTo(SlideSeconds, place), Actions::call(bind(this, &InfoTapLayerColorLib::endSlide))}));
    Sound::playEffect("SE/All/ContentChange.wav");
}

void InfoTapLayerColorLib::endSlide()
{
    m_menu->removeChild(m_leaving);
    m_leaving = nullptr;
}

void InfoTapLayerColorLib::open()
{
    if (!m_leaving) InfoLib::open(*scene()->layer(), m_banners[m_shown]);
}
