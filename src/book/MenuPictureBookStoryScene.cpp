/*
 * Turns a StoryList into a screen with a title, a picture if there is one, and the entries. It
 * knows nothing of quests or events: the functions within the StoryList draw the entries and
 * decide where a tap and the way back lead.
 */
#include "book/MenuPictureBookStoryScene.h"

#include "book/StoryLists.h"

MenuPictureBookStoryScene::MenuPictureBookStoryScene(StoryList what)
    : BookList(what.list), m_back(std::move(what.back))
{
    addHeader();
    addFooter();
    if (what.picture)
        addBackBarOver(std::move(what.picture), ReturnLib::Length::Long, what.title);
    else
        addBackBar(ReturnLib::Length::Long, what.title, Align::Left);
    addList<StoryList::Entry>({.columns = what.columns, .gap = {7, 12}, .growth = 1.1f},
                              {.collect = [entries = std::move(what.entries)] { return entries; },
                               .make = [](auto& entry) { return entry.make(); },
                               .tapped =
                                   [this](auto& entry) {
                                       // Comes before open(), which may replace this scene.
                                       keepPlace();
                                       entry.open(*this);
                                   },
                               .note = StoryLists::Nothing});
    returnToPlace();
}

void MenuPictureBookStoryScene::goBack()
{
    forgetPlace();
    m_back(*this);
}
