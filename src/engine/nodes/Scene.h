#pragma once

#include "engine/nodes/Layer.h"

// The root of what is on the screen. The director runs one scene at a time; those below it on its stack stand
// still.
class Scene : public Node {
public:
    static RefPtr<Scene> create() { return make<Scene>(); }
    // A scene with this as its first layer.
    static RefPtr<Scene> with(RefPtr<Layer> layer);
    Scene();

    // The first child: the screen itself, where the others are its pop-ups and helpers.
    Layer* layer() const;
};
