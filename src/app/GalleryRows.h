#pragma once

#include <algorithm>

#include "engine/nodes/Node.h"

// Puts things side by side, as many as fit, from a page's top on.
class GalleryRows {
public:
    explicit GalleryRows(Node& page) : m_page(page), m_y(page.height() - Gap) {}

    Node* add(RefPtr<Node> thing)
    {
        if (m_x + thing->width() > m_page.width()) next();
        m_height = std::max(m_height, thing->height());
        // Some stand by another point than their middle.
        Rect box = thing->boundingBox();
        thing->setPosition(thing->position() + Point{m_x - box.x, m_y - box.height - box.y});
        m_x += thing->width() + Gap;
        return m_page.addChild(std::move(thing));
    }
    void next()
    {
        m_x = Gap;
        m_y -= m_height + Gap;
        m_height = 0;
    }

private:
    static constexpr float Gap = 6;

    Node& m_page;
    float m_x = Gap, m_y, m_height = 0;
};
