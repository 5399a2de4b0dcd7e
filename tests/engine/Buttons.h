/*
 * Builds menu parts for tests: an empty node anchored at its middle, and a menu around one placed
 * item.
 */
#pragma once

#include "engine/nodes/Menu.h"

// Something to see, of this size.
inline RefPtr<Node> picture(Size size)
{
    auto node = Node::create();
    node->setAnchor(0.5f, 0.5f);
    node->setContentSize(size);
    return node;
}

inline RefPtr<Menu> menuWith(RefPtr<MenuItem> item, Point place)
{
    item->setPosition(place);
    return Menu::create({item});
}
