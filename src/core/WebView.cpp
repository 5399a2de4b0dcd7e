#include "core/WebView.h"

void WebView::onVisible()
{
    m_isShown = true;
    setVisible(true);
    showPage();
}

// The page lies above all screens, so it must not outstay its own.
void WebView::showPage()
{
    if (!m_page) return;
    if (m_isShown && isRunning())
        m_page->show();
    else
        m_page->hide();
}

void WebView::hideBeforeLoadCompleted()
{
    if (m_page) m_page->hideUntilLoaded();
}

void WebView::destory()
{
    m_page = nullptr;
    setVisible(false);
}
