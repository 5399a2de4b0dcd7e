#include "core/WebView.h"

void WebView::onVisible()
{
    if (m_page) m_page->show();
    setVisible(true);
}

void WebView::offVisible()
{
    if (m_page) m_page->hide();
    setVisible(false);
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
