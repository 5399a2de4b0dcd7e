#include "ui/Screen.h"

#include "core/Base.h"
#include "core/KeypadLayer.h"
#include "core/Routes.h"
#include "core/Sound.h"
#include "engine/Random.h"
#include "ui/FooterLib.h"
#include "ui/WaitSceneChange.h"

namespace {

// The bars lie over what the screen puts between them.
constexpr int BarZ = 100;

}  // namespace

Screen::Screen(const std::string& picture) : m_area{0, 0, width(), height()}
{
    Random::reseedFromClock();
    KeypadLayer::addCallbackFunc(this, bind(this, &Screen::leave));
    addChild(Sprite::create(picture))->setPosition(contentSize().middle());
}

HeaderLib* Screen::addHeader()
{
    HeaderLib* header = addChild(HeaderLib::create(), BarZ);
    takeFromTop(header->height());
    return header;
}

FooterLib* Screen::addFooter()
{
    FooterLib* footer = addChild(FooterLib::create(), BarZ);
    m_area.y += footer->height();
    m_area.height -= footer->height();
    return footer;
}

ReturnLib* Screen::addBackBar(ReturnLib::Length length, const std::string& title, Align align)
{
    auto bar = ReturnLib::create(length, title, bind(this, [this] {
                                     if (!KeypadLayer::isClickBlock()) leave();
                                 }));
    float gap = 10 * Base::getRatio().height;
    float x = align == Align::Left ? bar->width() / 2 : width() / 2;
    bar->setPosition(x, m_area.y + m_area.height - gap - bar->height() / 2);
    takeFromTop(gap + bar->height());
    return addChild(std::move(bar));
}

void Screen::leave()
{
    Sound::playEffect("SE/All/ReturnSelect.wav");
    goBack();
}

void Screen::goBack()
{
    changeTo(routes().home());
}

void Screen::changeTo(RefPtr<Scene> next)
{
    WaitSceneChange::change(*this, std::move(next));
}
