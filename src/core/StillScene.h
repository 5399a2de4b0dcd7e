#pragma once

#include "engine/Director.h"
#include "engine/nodes/Action.h"
#include "engine/nodes/ColorLayer.h"

// A still picture of a screen, behind what has opened over it.
namespace StillScene {

// To be added with a z below 0.
RefPtr<Node> picture(Node& of);
// Darkens the picture behind a layer. One that opens over it with a veil of its own replaces this one:
// however many there are, what is below is as dark as under one.
class Veil final : public ColorLayer {
public:
    Veil() : ColorLayer({0, 0, 0, 160}) {}
};
// A scene in which a layer stands over a still picture of its caller.
RefPtr<Scene> over(Layer& caller, RefPtr<Layer> layer);

// A step of a sequence of actions. The next one waits until the scene that this one has opened, if any, is
// gone.
RefPtr<Action> step(std::function<void()> open);

// Opens a layer over its caller:
//
//     StillScene::push<DrumrollWhereSort>(*this, m_list);
template <class T, class... Arguments>
void push(Layer& caller, Arguments&&... arguments)
{
    Director::get().push(over(caller, make<T>(std::forward<Arguments>(arguments)...)));
}

}  // namespace StillScene
