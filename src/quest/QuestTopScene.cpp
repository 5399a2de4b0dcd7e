/*
 * Gives the quest lists their header, footer and music, and puts icons in a row above the list.
 * The row is made with the first icon, whose height decides how much room is taken from the list
 * for all of them.
 */
#include "quest/QuestTopScene.h"

#include "core/Base.h"
#include "core/Sound.h"
#include "engine/Director.h"
#include "ui/MainMusic.h"

QuestTopScene::QuestTopScene(const std::string& picture) : ListScreen(picture)
{
    addHeader();
    addFooter();
    playMainMusic();
}

MenuItem* QuestTopScene::addIcon(RefPtr<Node> picture, Align end, std::function<RefPtr<Scene>()> open)
{
    constexpr float FromEdge = 48;
    auto icon = MenuItem::create(std::move(picture), bind(this, [open = std::move(open)] {
                                     RefPtr<Scene> next = open();
                                     // Without a scene the tap does nothing and stays silent.
                                     if (!next) return;
                                     Sound::playEffect("SE/All/ContentSelect.wav");
                                     Director::get().replace(std::move(next));
                                 }));
    const Size size = icon->drawnSize();
    // Only once, or each further icon would push the list down again.
    if (!m_icons) {
        m_icons = addChild(Menu::create());
        takeFromTop(10 * Base::getRatio().height + size.height);
    }
    // Reads the area after room has been taken from it. An icon 80 wide has its middle 88 from the
    // left or the right edge.
    const float x = FromEdge + size.width / 2, y = area().y + area().height + size.height / 2;
    icon->setPosition(end == Align::Left ? x : width() - x, y);
    return m_icons->addChild(std::move(icon));
}
