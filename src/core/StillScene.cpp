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

RefPtr<Scene> StillScene::over(Layer& caller, RefPtr<Layer> layer)
{
    layer->addChild(picture(caller), -1);
    return Scene::with(std::move(layer));
}

RefPtr<Action> StillScene::step(std::function<void()> open)
{
    return Actions::call([open = std::move(open)](Node*) {
        open();
        Director::get().applyChanges();
    });
}
