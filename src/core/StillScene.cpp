/*
 * Draws the caller into a texture once, so what lies behind the new layer no longer moves.
 */
#include "core/StillScene.h"

#include "engine/nodes/RenderTexture.h"

RefPtr<Node> StillScene::picture(Node& of)
{
    auto picture = RenderTexture::create(of.contentSize());
    picture->clear();
    picture->drawNode(of);
    picture->setPosition(of.contentSize().middle());
    return picture;
}

namespace {

Node* veilOf(Layer& layer)
{
    for (auto& child : layer.children())
        if (dynamic_cast<StillScene::Veil*>(child.get())) return child.get();
    return nullptr;
}

}  // namespace

RefPtr<Scene> StillScene::over(Layer& caller, RefPtr<Layer> layer)
{
    // Hidden only while the picture is drawn. Two veils of alpha 160 would let through about 14%
    // of the light, one lets through 37%.
    Node* veil = veilOf(*layer) ? veilOf(caller) : nullptr;
    if (veil) veil->setVisible(false);
    layer->addChild(picture(caller), -1);
    if (veil) veil->setVisible(true);
    return Scene::with(std::move(layer));
}

RefPtr<Action> StillScene::step(std::function<void()> open)
{
    return Actions::call([open = std::move(open)](Node*) {
        open();
        // Applied at once, before the sequence can reach its next action.
        Director::get().applyChanges();
    });
}
