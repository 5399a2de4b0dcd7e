#pragma once

#include <algorithm>

#include "engine/nodes/Menu.h"

// Adds a child by the place of its lower-left corner, as most things on bars, cells and frames are laid out.
template <class T>
T* placeCorner(Node& parent, RefPtr<T> child, Point corner)
{
    child->setAnchor(0, 0);
    child->setPosition(corner);
    return parent.addChild(std::move(child));
}

// Adds a child by the place of its middle.
template <class T>
T* placeMiddle(Node& parent, RefPtr<T> child, Point middle)
{
    child->setPosition(middle);
    return parent.addChild(std::move(child));
}

// Adds a number by the middle of its right edge. It shrinks when it would be wider than this.
inline void placeNumber(Node& parent, RefPtr<Node> number, Point right, float room)
{
    number->setAnchor(1, 0.5f);
    number->setScale(std::min(1.0f, room / number->width()));
    number->setPosition(right);
    parent.addChild(std::move(number));
}

// Adds a button by the place of its middle, with a menu of its own.
inline MenuItem* placeButton(Node& parent, RefPtr<MenuItem> button, Point middle)
{
    button->setPosition(middle);
    parent.addChild(Menu::create({button}));
    return button.get();
}
