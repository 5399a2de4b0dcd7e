/*
 * Shows the chosen filter and sorting of a list as two captions on a button that opens the drums.
 * The choice is not handed back by the drums: setList() reads the rows of the list again and
 * writes both captions anew. update() does this before it calls the screen, so where() and sort()
 * already give the new choice there.
 */
#include "ui/lists/WhereSortButtonLib.h"

#include <algorithm>

#include "core/Sound.h"
#include "engine/nodes/Sprite.h"
#include "ui/lists/DrumrollPopup.h"
#include "ui/Place.h"
#include "ui/Text.h"

WhereSortButtonLib::WhereSortButtonLib(SortList list, std::function<void()> changed)
    : m_list(list), m_changed(std::move(changed))
{
    auto picture = Sprite::create("All/Sort/SortButton.png");
    setContentSize(picture->contentSize());
    auto button = MenuItem::create(std::move(picture), bind(this, &WhereSortButtonLib::open));
    button->setPosition(0, 0);
    m_menu = addChild(Menu::create({std::move(button)}));
    // Comes last, as it finds the button through m_menu.
    setList(list);
}

void WhereSortButtonLib::setList(SortList list)
{
    m_list = list;
    m_rows = DrumrollLib::readRows(list);
    auto* button = static_cast<MenuItem*>(m_menu->children().front().get());
    Node* picture = button->normalPicture();
    picture->removeChild(m_captions);
    m_captions = picture->addChild(Node::create());
    auto write = [&](std::string caption, float y) {
        // On the button a caption has one line.
        if (size_t end = caption.find('\n'); end != std::string::npos) caption.erase(end, 1);
        auto text = makeText(caption, 11, Black);
        constexpr float Signs = 28;
        // Keeps 28 of the width free and only ever shrinks: on a button 100 wide, a text of 90 is
        // scaled by 0.8 to 72. The lower bound of 1 avoids a division by zero for an empty
        // caption.
        text->setScale(std::min(1.0f, (button->width() - Signs) / std::max(text->width(), 1.0f)));
        float x = button->width() - text->width() * text->scale() - 3;
        placeCorner(*m_captions, std::move(text), {x, y});
    };
    // Rows are numbered from FirstRow, the captions from 0.
    write(DrumrollLib::whereCaptions(list)[m_rows.where - DrumrollLib::FirstRow], button->height() / 2 + 2);
    write(DrumrollLib::sortCaptions(list)[m_rows.sort - DrumrollLib::FirstRow], 4);
}

void WhereSortButtonLib::open()
{
    Sound::playEffect("SE/All/ContentSelect.wav");
    StillScene::push<DrumrollWhereSort>(*scene()->layer(), m_list);
    once(&WhereSortButtonLib::update);
}

void WhereSortButtonLib::update()
{
    setList(m_list);
    m_changed();
}
