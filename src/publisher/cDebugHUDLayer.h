#pragma once

#include "engine/nodes/Label.h"
#include "engine/nodes/Layer.h"

namespace Vantrel {

// Marks a build that is not for players. To be laid over a screen.
class cDebugHUDLayer final : public Layer {
public:
    cDebugHUDLayer()
    {
        auto label = Label::create("Debug Mode (除錯模式)", "Verdana-Bold", 12);
        label->setColor({255, 255, 0, 255});
        label->setShadow({1, -1}, 1, 1);
        label->setPosition(label->width() / 2, height() - 20 + label->height() / 2);
        addChild(std::move(label));
    }
};

}  // namespace Vantrel
