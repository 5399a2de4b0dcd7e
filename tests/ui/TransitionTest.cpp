#include "core/KeypadLayer.h"
#include "tests/Game.h"
#include "ui/Text.h"
#include "ui/WaitSceneChange.h"

namespace {

class Place : public Layer {
public:
    explicit Place(const std::string& name)
    {
        KeypadLayer::addCallbackFunc(this, bind(this, [this] { ++backKeys; }));
        addChild(makeText(name, 20))->setPosition(contentSize().middle());
        everyFrame(&Place::update);
    }
    void update() { ++updates; }

    int updates = 0;
    int backKeys = 0;
};

}  // namespace

TEST(Transition, TheNewScreenRunsOnlyWhenTheCurtainHasOpenedOnIt)
{
    Game game;
    auto old = make<Place>("舊"), next = make<Place>("新");
    Director::get().replace(Scene::with(old));
    game.until<Place>("舊");
    Director::get().push(Scene::create());
    game.run(1);
    int updates = old->updates;

    WaitSceneChange::change(*old, Scene::with(next));
    game.until<WaitSceneChange>();
    EXPECT_EQ(Director::get().depth(), 1u);
    game.back();
    game.until<Place>("新");
    EXPECT_EQ(old->updates, updates);
    EXPECT_EQ(old->backKeys + next->backKeys, 0);
    EXPECT_EQ(old->owners(), 1);
    EXPECT_LE(next->updates, 1);
    game.run(1);
    game.back();
    game.run(0.1);
    EXPECT_EQ(next->backKeys, 1);
}
