/*
 * Shows a full-screen page until it is closed. The back key and the Close button both end in
 * closeCallback; update then finds the flag set and calls leave, which pops the screen unless a
 * subclass does otherwise.
 */
#include "ui/web/WebScene.h"

#include "core/KeypadLayer.h"
#include "engine/Director.h"

namespace {

constexpr int PageZ = 127;
// Before it looks whether it has been closed.
constexpr float Delay = 0.25f;

}  // namespace

WebScene::WebScene(const std::string& address, const std::string& userAgent, const char* bar)
{
    KeypadLayer::addCallbackFunc(this, bind(this, &WebScene::close));
    m_page = addChild(LayoutWebView::createWithFull(address, userAgent, bar), PageZ);
    m_page->onVisible();
    everyFrame(&WebScene::update, Delay);
}

void WebScene::update()
{
    if (!m_page->getCloseFlg()) return;
    // Stopped first, so that leave() isn't called again on a later frame.
    stop(&WebScene::update);
    leave();
}

void WebScene::close()
{
    // A second press of the back key before update() looks must not close the page twice.
    if (!m_page->getCloseFlg()) m_page->closeCallback();
}

void WebScene::leave()
{
    Director::get().pop();
}
