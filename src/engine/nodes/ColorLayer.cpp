/*
 * Keeps the colour's alpha as the node's opacity and fills the node's rectangle with the resulting
 * tint.
 */
#include "engine/nodes/ColorLayer.h"

#include "engine/drawing/Renderer.h"

ColorLayer::ColorLayer(Color color)
{
    setColor(color);
    setOpacity(color.a);
}

ColorLayer::ColorLayer(Color color, Size size) : ColorLayer(color)
{
    setContentSize(size);
}

void ColorLayer::draw(Renderer& renderer)
{
    renderer.fill({0, 0, width(), height()}, tint());
}
