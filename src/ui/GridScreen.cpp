/*
 * Keeps a grid of thumbnails in step with the buttons beside the back bar. Data goes through
 * collectAll, which sets m_count, and then through show, which reads it, so they must run in that
 * order. A new view only redraws, while a new filter or order collects first. The constructor
 * calls neither, as collect and makeThumbnail are pure virtual until the derived class is built.
 */
#include "ui/GridScreen.h"

#include "engine/Director.h"
#include "ui/FooterLib.h"

GridScreen::GridScreen(const std::string& title, SortList list, ViewChangeLib::Kind view)
{
    constexpr float Gap = 6;
    addFooter();
    const ReturnLib* bar = addBackBar(ReturnLib::Length::Short, title, Align::Left);
    m_view = addChild(ViewChangeLib::create(view, [this] { show(); }));
    m_view->setPosition(bar->width() + Gap + m_view->width() / 2, bar->position().y);
    m_order = addChild(WhereSortButtonLib::create(list, [this] {
        collectAll();
        show();
    }));
    m_order->setPosition(width() - m_order->width() / 2, bar->position().y);
}

void GridScreen::addGrid()
{
    collectAll();
    show();
}

void GridScreen::open(RefPtr<Scene> screen)
{
    Director::get().push(std::move(screen));
    once(&GridScreen::showAgain);
}

void GridScreen::collectAll()
{
    m_count = collect(m_order->where(), m_order->sort());
    hasCollected();
}

void GridScreen::show()
{
    // The callbacks read m_count and the view when they are called, so a grid once made needs only
    // a reload.
    if (m_grid) return m_grid->reload();
    // Thumbnail 0 is built below to measure a cell, so there must be at least one thing.
    if (m_count == 0) return;
    m_grid = addChild(ThumbnailGrid::create(
        area().size(), makeThumbnail(0, m_view->getIdx())->contentSize(),
        {.count = [this] { return m_count; },
         .thumbnail = [this](int index) { return makeThumbnail(index, m_view->getIdx()); },
         .tapped = [this](int index) { select(index); },
         .held = details()}));
    m_grid->setPosition(area().x, area().y);
}

void GridScreen::showAgain()
{
    collectAll();
    if (m_grid)
        m_grid->reloadKeepingOffset();
    else
        show();
}
