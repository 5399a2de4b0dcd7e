/*
 * Follows a change of screens frame by frame: who runs, who gets the back key, and what is seen.
 * `WaitSceneChange` stands between the old and the new screen, and neither may act while it does.
 * The first test counts calls on both screens, the second reads the colour of a pixel after each
 * frame.
 */
#include "core/KeypadLayer.h"
#include "core/Phone.h"
#include "engine/nodes/ColorLayer.h"
#include "tests/engine/TinyScreen.h"
#include "tests/Game.h"
#include "ui/Text.h"
#include "ui/WaitSceneChange.h"

namespace {

// Counts its frames and the back keys that reach it. The name is drawn as text, by which `until`
// tells one place from another.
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
    // An empty scene on top stops the old screen, so its count of updates must stay as it is from
    // here on.
    Director::get().push(Scene::create());
    game.run(1);
    int updates = old->updates;

    WaitSceneChange::change(*old, Scene::with(next));
    game.until<WaitSceneChange>();
    // The change has cleared the whole stack, not just its top scene.
    EXPECT_EQ(Director::get().depth(), 1u);
    // Pressed while the curtain is there; neither screen may hear of it.
    game.back();
    game.until<Place>("新");
    EXPECT_EQ(old->updates, updates);
    EXPECT_EQ(old->backKeys + next->backKeys, 0);
    // The pointer in this test is the last owner, so the old scene has been let go.
    EXPECT_EQ(old->owners(), 1);
    EXPECT_LE(next->updates, 1);
    game.run(1);
    game.back();
    game.run(0.1);
    EXPECT_EQ(next->backKeys, 1);
}

TEST(Transition, ThePictureTurnsIntoTheNewScreenWhileTheCurtainIsClosed)
{
    class Plain : public Layer {
    public:
        explicit Plain(Color color)
        {
            addChild(ColorLayer::create(color));
            everyFrame(&Plain::update);
        }
        void update() { hasRun = true; }
        bool hasRun = false;
    };
    constexpr Color Old{255, 0, 0}, New{0, 0, 255};
    // Three frames to close and three to open.
    constexpr const char* Curtain = "stage 40 40 60\nsection start 0 2\nsection close 3 5\n";

    TinyScreen screen;
    Phone phone;
    // Has to be written before the change begins, which plays this animation.
    Files::write(phone.assets() + "All/Scene/SceneChange.sam", Curtain);
    auto old = make<Plain>(Old), next = make<Plain>(New);
    phone.show(Scene::with(old));
    WaitSceneChange::change(*old, Scene::with(next));
    std::string seen;
    for (int frame = 0; frame < 14; ++frame) {
        phone.tick();
        screen.show(*Director::get().scene());
        // A new screen that has run is noted before its colour is looked at, so 'n' means that it
        // is seen but still stands still.
        seen += next->hasRun ? '!' : screen.at(10, 10) == Old ? 'o' : screen.at(10, 10) == New ? 'n' : '?';
    }
    // Four frames show the old screen and five the new one at rest; it runs from the tenth.
    EXPECT_EQ(seen, "oooonnnnn!!!!!");
    Animation::unloadAll();
}
