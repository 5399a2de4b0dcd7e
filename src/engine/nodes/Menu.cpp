/*
 * Turns a finger's touches into button presses. Menu picks the topmost item under the finger,
 * holds it in m_touched and shows it pressed while the finger covers it; if the finger lifts
 * there, the item's callback runs. letGo is the common way out for lifting, cancelling, dragging,
 * disabling and leaving the scene. MenuItem works out what it shows from its enabled and pressed
 * flags in showPicture, which runs after a change of picture or flag.
 */
#include "engine/nodes/Menu.h"

#include "engine/Director.h"
#include "engine/nodes/ScrollView.h"
#include "engine/nodes/Sprite.h"

RefPtr<MenuItem> MenuItem::create(RefPtr<Node> normal, RefPtr<Node> pressed, RefPtr<Node> disabled,
                                  Callback callback)
{
    return make<MenuItem>(std::move(normal), std::move(pressed), std::move(disabled), std::move(callback));
}

RefPtr<MenuItem> MenuItem::create(RefPtr<Node> normal, RefPtr<Node> pressed, Callback callback)
{
    return create(std::move(normal), std::move(pressed), nullptr, std::move(callback));
}

RefPtr<MenuItem> MenuItem::create(const std::string& picture, Callback callback)
{
    return create(Sprite::create(picture), std::move(callback));
}

RefPtr<MenuItem> MenuItem::create(RefPtr<Node> picture, Callback callback, Point pressedScale)
{
    auto item = create(std::move(picture), nullptr, std::move(callback));
    item->m_pressedScale = pressedScale;
    return item;
}

MenuItem::MenuItem(RefPtr<Node> normal, RefPtr<Node> pressed, RefPtr<Node> disabled, Callback callback)
    : m_callback(std::move(callback))
{
    setAnchor(0.5f, 0.5f);
    setNormalPicture(std::move(normal));
    setPressedPicture(std::move(pressed));
    setDisabledPicture(std::move(disabled));
}

void MenuItem::setNormalPicture(RefPtr<Node> picture)
{
    // The outgoing picture gets its own scale back before it is replaced; otherwise m_hasGrown and
    // m_ownScale would be applied to the new one. showPicture lets the new one grow if the item is
    // still pressed.
    grow(false);
    Point before = contentSize().middle();
    setContentSize(picture ? picture->drawnSize() : Size{});
    // Keeps the others where they were relative to the middle: when the width goes from 100 to
    // 140, they move 20 to the right.
    for (Node* other : {m_pressed.get(), m_disabled.get()})
        if (other) other->setPosition(other->position() + contentSize().middle() - before);
    setPicture(m_normal, std::move(picture));
}

void MenuItem::setPicture(RefPtr<Node>& place, RefPtr<Node> picture)
{
    // Null works on both sides: no child matches an empty place, and adding null does nothing.
    removeChild(place.get());
    place = picture;
    addChild(std::move(picture));
    if (place) place->centreOn(contentSize().middle());
    showPicture();
}

void MenuItem::showPicture()
{
    Node* shown = m_normal.get();
    if (!m_enabled && m_disabled) shown = m_disabled.get();
    if (m_isPressed && m_pressed) shown = m_pressed.get();
    for (Node* picture : pictures())
        if (picture) picture->setVisible(picture == shown);
    // Only the normal picture grows, and only when it stands in for a missing pressed one.
    grow(m_isPressed && shown == m_normal);
}

void MenuItem::grow(bool grown)
{
    // Asking twice for the same state must do nothing, or a grown scale would be stored as the
    // picture's own. With an own scale of 0.5 and a factor of 1.2 it goes to 0.6 and back to 0.5.
    if (!m_normal || grown == m_hasGrown) return;
    m_hasGrown = grown;
    if (grown) m_ownScale = {m_normal->scaleX(), m_normal->scaleY()};
    Point factor = grown ? m_pressedScale : Point{1, 1};
    m_normal->setScale(m_ownScale.x * factor.x, m_ownScale.y * factor.y);
    m_normal->centreOn(contentSize().middle());
}

void MenuItem::setEnabled(bool enabled)
{
    m_enabled = enabled;
    // The press is gone for good; enabling the item again does not bring it back.
    if (!enabled) m_isPressed = false;
    showPicture();
}

void MenuItem::setPressed(bool pressed)
{
    m_isPressed = pressed && m_enabled;
    showPicture();
}

bool MenuItem::covers(const Touch& touch) const
{
    // In the item's own coordinates. With a reach of 6, an item of 30 by 20 takes touches in 42 by
    // 32, from -6, -6.
    return Rect{-m_reach, -m_reach, width() + 2 * m_reach, height() + 2 * m_reach}.contains(touch.in(*this));
}

void MenuItem::activate()
{
    if (!m_enabled || !m_callback) return;
    // The handler may remove this item or set another callback, so both the item and the function
    // being run are held here until it returns.
    RefPtr<MenuItem> self(this);
    Callback callback = m_callback;
    callback(this);
}

void MenuItem::setColor(Color color)
{
    Node::setColor(color);
    for (Node* picture : pictures())
        if (picture) picture->setColor(color);
}

void MenuItem::setOpacity(uint8_t opacity)
{
    Node::setOpacity(opacity);
    for (Node* picture : pictures())
        if (picture) picture->setOpacity(opacity);
}

Menu::Menu(std::vector<RefPtr<MenuItem>> items)
{
    setTouchEnabled(true);
    setTouchPriority(Priority);
    for (auto& item : items) addChild(std::move(item));
}

std::vector<MenuItem*> Menu::items() const
{
    std::vector<MenuItem*> items;
    for (auto& child : children())
        if (auto* item = dynamic_cast<MenuItem*>(child.get())) items.push_back(item);
    return items;
}

void Menu::setEnabled(bool enabled)
{
    m_enabled = enabled;
    if (!enabled) letGo();
}

void Menu::alignHorizontally(float gap)
{
    // Starts at -gap because there is one gap fewer than items. Widths 40 and 60 with a gap of 10
    // make 110, so the row starts at -55 and the centres are at -35 and 25.
    float total = -gap;
    for (MenuItem* item : items()) total += item->drawnSize().width + gap;
    float x = -total / 2;
    for (MenuItem* item : items()) {
        float width = item->drawnSize().width;
        item->setPosition(x + width / 2, 0);
        x += width + gap;
    }
}

void Menu::setColor(Color color)
{
    Layer::setColor(color);
    for (MenuItem* item : items()) item->setColor(color);
}

MenuItem* Menu::itemAt(const Touch& touch) const
{
    const auto& drawn = drawnChildren();
    // Backwards through the drawing order, so that of overlapping items the one on top wins.
    for (auto child = drawn.rbegin(); child != drawn.rend(); ++child) {
        auto* item = dynamic_cast<MenuItem*>(*child);
        if (item && item->isVisible() && item->isEnabled() && item->covers(touch)) return item;
    }
    return nullptr;
}

void Menu::touchBegan(const Touch& touch)
{
    m_touched = itemAt(touch);
    m_touched->setPressed(true);
}

void Menu::touchMoved(const Touch& touch)
{
    if (!m_touched) return;
    // Once a drag has begun the item is dropped for the rest of this touch, even if the finger
    // comes back to it.
    if (ScrollView::isDragging(*this))
        letGo();
    else
        m_touched->setPressed(m_touched->covers(touch));
}

void Menu::touchEnded(const Touch& touch)
{
    // Brings the pressed state up to the place where the finger lifted.
    touchMoved(touch);
    RefPtr<MenuItem> item = m_touched;
    // Read before letGo clears the press. The item may have been taken out of the menu or hidden
    // since the finger came down.
    bool fires = item && item->isPressed() && item->parent() == this && item->isVisible();
    letGo();
    // Comes last, on a local reference, so that a handler may change or remove the menu.
    if (fires) item->activate();
}

void Menu::touchCancelled(const Touch&)
{
    letGo();
}

void Menu::letGo()
{
    if (auto item = std::exchange(m_touched, nullptr)) item->setPressed(false);
}
