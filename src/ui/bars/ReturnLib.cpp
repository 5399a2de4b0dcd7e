/*
 * Puts the back bar together from three pictures: arrow and caption are laid on the frame, and the
 * frame with both becomes the face of one button.
 */
#include "ui/bars/ReturnLib.h"

#include "engine/nodes/Sprite.h"

ReturnLib::ReturnLib(Length length, const std::string& title, MenuItem::Callback callback)
{
    setHonoursAnchor(true);
    auto frame =
        Sprite::create(length == Length::Short ? "All/Return/ShortFrame.png" : "All/Return/LongFrame.png");
    // Taken while the frame is still here, as it moves into the button below; height() then serves
    // to centre arrow and caption.
    setContentSize(frame->contentSize());
    auto arrow = Sprite::create("All/Return/ReturnButton.png");
    arrow->setPosition(arrow->width() / 2 + 4, height() / 2);
    auto caption = Sprite::create("All/Return/" + title);
    float end = arrow->position().x + arrow->width() / 2;
    caption->setPosition(end + caption->width() / 2 + 2, height() / 2);
    frame->addChild(std::move(arrow));
    frame->addChild(std::move(caption));

    auto button = MenuItem::create(std::move(frame), std::move(callback));
    button->setPosition(contentSize().middle());
    m_menu = addChild(Menu::create({std::move(button)}));
}
