/*
 * Sizes a scene to the director's window, stands it by its lower-left corner, and treats the first
 * child as its screen.
 */
#include "engine/nodes/Scene.h"

#include "engine/Director.h"

Scene::Scene()
{
    setContentSize(Director::get().winSize());
    setAnchor(0.5f, 0.5f);
    setHonoursAnchor(false);
}

RefPtr<Scene> Scene::with(RefPtr<Layer> layer)
{
    auto scene = create();
    scene->addChild(std::move(layer));
    return scene;
}

// Null without children, or when the first is no Layer.
Layer* Scene::layer() const
{
    return children().empty() ? nullptr : dynamic_cast<Layer*>(children().front().get());
}
