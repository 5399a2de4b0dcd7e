#pragma once

#include "engine/Scene.h"

// A still picture of a screen, behind what has opened over it.
namespace StillScene {

// To be added with a z below 0.
RefPtr<Node> picture(Node& of);
// A scene in which a layer stands over a still picture of its caller:
//
//     Director::get().push(StillScene::over(*this, make<CharaLockUpdate>(m_locks)));
RefPtr<Scene> over(Layer& caller, RefPtr<Layer> layer);

}  // namespace StillScene
