/*
 * Builds a dialog and keeps it among the children of the director's overlay, which serve as the
 * list of open boxes. show() looks through them for a box with the same words before it adds one.
 * closeFront() walks them backwards and removes the first box it meets, passing over views of
 * other types.
 */
#include "device/MessageBox.h"

#include <algorithm>
#include <limits>
#include <ranges>

#include "engine/Director.h"
#include "engine/nodes/Label.h"
#include "engine/nodes/Menu.h"

namespace {

constexpr const char* Font = "Verdana-Bold";
constexpr Color Shade{0, 0, 0, 120};
constexpr Color Paper{250, 250, 250, 255};
constexpr Color Ink{40, 44, 52, 255};
constexpr Color Accent{0, 121, 107, 255};
constexpr float Width = 260;
constexpr float Margin = 16;
constexpr Size Button{64, 48};

RefPtr<Label> line(const std::string& text, float size, Color color)
{
    auto label = Label::create(text, Font, size, {Width - 2 * Margin, 0}, Align::Left);
    label->setColor(color);
    // Anchored at its upper-left corner, a text can be placed by its top edge whatever its height.
    label->setAnchor(0, 1);
    return label;
}

}  // namespace

MessageBox::MessageBox(const std::string& title, const std::string& text)
    : ColorLayer(Shade), m_said(title + text)
{
    setTouchEnabled(true);
    setTouchPriority(std::numeric_limits<int>::min());

    auto head = line(title, 16, Ink);
    auto body = line(text, 13, Ink);
    // The margins lie above the title, between title and text, and between text and button. A
    // title 20 high and a text 32 high give 20 + 32 + 48 + 3 * 16 = 148.
    Size size{Width, head->height() + body->height() + Button.height + 3 * Margin};

    auto* paper = addChild(ColorLayer::create(Paper, size));
    paper->setPosition((width() - size.width) / 2, (height() - size.height) / 2);
    head->setPosition(Margin, size.height - Margin);
    body->setPosition(Margin, size.height - 2 * Margin - head->height());
    paper->addChild(head);
    paper->addChild(body);

    auto plate = ColorLayer::create(Paper, Button);
    auto* caption = plate->addChild(Label::create("OK", Font, 15));
    caption->setColor(Accent);
    caption->setPosition(Button.middle());
    auto close = MenuItem::create(plate, nullptr, bind(this, [this] { removeFromParent(); }));
    close->setPosition(Width - Button.width / 2, Button.height / 2);
    auto* menu = paper->addChild(Menu::create({close}));
    // The box already has the lowest int there is, so its menu can equal that priority but not go
    // below it.
    menu->setTouchPriority(touchPriority());
}

void MessageBox::show(const std::string& title, const std::string& text)
{
    for (auto& view : Director::get().overlay().children())
        if (auto* box = dynamic_cast<MessageBox*>(view.get()); box && box->m_said == title + text) return;
    Director::get().overlay().addChild(make<MessageBox>(title, text));
}

bool MessageBox::closeFront()
{
    for (auto& view : std::views::reverse(Director::get().overlay().children()))
        if (dynamic_cast<MessageBox*>(view.get())) {
            // Removal changes the list being walked, so the loop must not go on after it.
            view->removeFromParent();
            return true;
        }
    return false;
}
