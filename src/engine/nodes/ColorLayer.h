#pragma once

#include "engine/nodes/Layer.h"

// A layer of one colour. Its opacity is the colour's alpha.
class ColorLayer : public Layer {
public:
    // The size of the window.
    static RefPtr<ColorLayer> create(Color color) { return make<ColorLayer>(color); }
    static RefPtr<ColorLayer> create(Color color, Size size) { return make<ColorLayer>(color, size); }
    explicit ColorLayer(Color color = Clear);
    ColorLayer(Color color, Size size);

    void draw(Renderer& renderer) override;
};
