/*
 * Checks the order of things within a tick, when scene changes take effect, who gets a touch and
 * how actions go on. Each test shows a scene with a Recorder, whose methods serve as timers,
 * updates, touch handlers and action calls and write into the stage's log. A test empties the log
 * with takeLog, ticks the stage and compares the lines, so their order is part of what is
 * expected. Handlers that change scenes or remove a node are put into onStep.
 */
#include <gtest/gtest.h>

#include <algorithm>

#include "engine/nodes/Action.h"
#include "tests/engine/Stage.h"

using Log = std::vector<std::string>;

namespace {

// Writes down what reaches it.
class Recorder : public Layer {
public:
    Recorder(Stage& stage, std::string name) : m_stage(stage), m_name(std::move(name)) {}
    // Shows when the layer is really freed, which can be later than its exit.
    ~Recorder() override { note("gone"); }

    void note(const std::string& what) { m_stage.log.push_back(m_name + " " + what); }
    void step()
    {
        note("step");
        if (onStep) onStep();
    }
    void update() { note("update"); }
    void later() { note("later"); }
    void onEnter() override { note("enter"); }
    void onExit() override { note("exit"); }
    void touchBegan(const Touch&) override { note("began"); }
    // Writes nothing itself, so a move shows only through what onStep causes.
    void touchMoved(const Touch&) override
    {
        if (onStep) onStep();
    }
    void touchEnded(const Touch&) override
    {
        note("ended");
        if (onStep) onStep();
    }
    void touchCancelled(const Touch&) override { note("cancelled"); }

    // Runs inside step, touchMoved and touchEnded, so a test can act from within a handler. The
    // layer owns the function, so it has to stay alive until the call returns, even if the call
    // removes it.
    std::function<void()> onStep;

private:
    Stage& m_stage;
    std::string m_name;
};

// The scene keeps the recorder alive. The pointer handed out through layer is only borrowed and
// must not be used once the log has said "gone".
RefPtr<Scene> sceneOf(Stage& stage, const std::string& name, Recorder** layer = nullptr)
{
    auto recorder = make<Recorder>(stage, name);
    if (layer) *layer = recorder.get();
    return Scene::with(recorder);
}

}  // namespace

// A timer set between ticks is taken up by the next tick and runs in the one after: step, set
// before the first tick, runs in the second. What step sets there runs in the third, so "a later"
// never shares a tick with "a step". The action was started after the first tick and runs in the
// second, behind the update.
TEST(Frame, TimersThenUpdatesThenActionsAndNothingInTheTickThatSetIt)
{
    Stage stage;
    Recorder* a;
    stage.show(sceneOf(stage, "a", &a));
    a->everyFrame(&Recorder::update);
    a->once(&Recorder::step);
    a->onStep = [a] { a->once(&Recorder::later); };
    stage.tick();
    a->run(Actions::call(bind(a, [a] { a->note("action"); })));
    stage.takeLog();
    stage.tick();
    EXPECT_EQ(stage.takeLog(), (Log{"a step", "a update", "a action"}));
    stage.tick();
    EXPECT_EQ(stage.takeLog(), (Log{"a later", "a update"}));
}

TEST(Frame, SettingATimerAgainReTimesIt)
{
    Stage stage;
    Recorder* a;
    stage.show(sceneOf(stage, "a", &a));
    stage.takeLog();
    a->once(&Recorder::step, 0.25f);
    stage.tick(10);
    // Starts the 0.25 seconds anew instead of adding a second timer. After 10 and 15 ticks the
    // first deadline would have passed, yet the log is still empty; the next 20 ticks bring one
    // step, not two.
    a->once(&Recorder::step, 0.25f);
    stage.tick(15);
    EXPECT_EQ(stage.takeLog(), Log{});
    stage.tick(20);
    EXPECT_EQ(stage.takeLog(), Log{"a step"});

    a->every(&Recorder::step, 0.5f);
    // The timer is stopped from inside its own call, so 90 ticks bring one step although the
    // interval fits in more than once.
    a->onStep = [a] { a->stop(&Recorder::step); };
    stage.tick(90);
    EXPECT_EQ(stage.takeLog(), Log{"a step"});
}

TEST(Frame, ACoveredSceneStandsStillAndItsOneShotRunsWhenTheCoverHasGone)
{
    Stage stage;
    Recorder *a, *b;
    stage.show(sceneOf(stage, "a", &a));
    a->everyFrame(&Recorder::update);
    // The two ticks leave the move unfinished, so the equal positions further down show that it
    // was halted and not that it had ended.
    a->run(Actions::moveTo(0.1f, {100, 0}));
    stage.tick(2);
    Director::get().push(sceneOf(stage, "b", &b));
    // The push waits for the tick, and the timer is set on a scene that is about to be covered. It
    // is kept through the 30 ticks and runs only after the pop.
    a->once(&Recorder::step);
    stage.tick();
    stage.takeLog();
    Point place = a->position();
    stage.tick(30);
    EXPECT_EQ(stage.takeLog(), Log{});
    EXPECT_EQ(a->position(), place);
    Director::get().pop();
    stage.tick();
    // The change comes after the updates of its tick: a has entered but is not updated until the
    // next one. The closed scene is freed last, after the other has entered.
    EXPECT_EQ(stage.takeLog(), (Log{"b exit", "a enter", "b gone"}));
    stage.tick();
    EXPECT_EQ(stage.takeLog(), (Log{"a step", "a update"}));
}

// Each case starts with a, b and c on the stack and c on top. Changes asked for in one handler are
// applied together, so a scene that is only passed on the way neither enters nor exits: two pops
// go from c to a without a line from b except "b gone".
TEST(Frame, SceneChangesOfOneHandlerCombine)
{
    struct Case {
        const char* name;
        std::function<void(Stage&)> change;
        size_t depth;
        Log log;
    };
    Director& director = Director::get();
    const Case cases[] = {
        {"two pops close two scenes",
         [&](Stage&) {
             director.pop();
             director.pop();
         },
         1,
         {"c exit", "a enter", "c gone", "b gone"}},
        {"pop to root, then replace",
         [&](Stage& stage) {
             // The replace follows before the pop is applied, so a is freed without having
             // entered.
             director.popToRoot();
             director.replace(sceneOf(stage, "d"));
         },
         1,
         {"c exit", "d enter", "c gone", "b gone", "a gone"}},
        {"pop to root, applied, then push",
         [&](Stage& stage) {
             director.popToRoot();
             // Applied at once, a really enters and has to exit again before d. The closed c and b
             // are still freed only at the end, behind "d enter".
             director.applyChanges();
             director.push(sceneOf(stage, "d"));
         },
         2,
         {"c exit", "a enter", "a exit", "d enter", "c gone", "b gone"}},
        {"the last scene stays",
         [&](Stage&) {
             // Two of the five pops find something to close; the others leave a standing, so the
             // depth is 1.
             for (int i = 0; i < 5; ++i) director.pop();
         },
         1,
         {"c exit", "a enter", "c gone", "b gone"}},
    };
    for (auto& [name, change, depth, log] : cases) {
        for (bool byTouch : {false, true}) {
            SCOPED_TRACE(std::string(name) + (byTouch ? ", by a touch" : ", by a timer"));
            Stage stage;
            Recorder *a, *c;
            stage.show(sceneOf(stage, "a", &a));
            a->everyFrame(&Recorder::update);
            stage.tick();
            director.push(sceneOf(stage, "b"));
            director.push(sceneOf(stage, "c", &c));
            stage.tick();
            c->onStep = [&] {
                // Drops what was written up to and including the handler's own line, so the log
                // holds only what the change causes.
                stage.takeLog();
                change(stage);
            };
            if (byTouch) {
                c->setTouchEnabled(true);
                director.touchDown({10, 10});
                director.touchUp({10, 10});
            } else {
                // Two ticks are needed, since the first only takes the timer up; the second is the
                // one shared with the touch case.
                c->once(&Recorder::step);
                stage.tick();
            }
            stage.tick();
            EXPECT_EQ(stage.takeLog(), log);
            EXPECT_EQ(director.depth(), depth);
        }
    }
}

TEST(Frame, ALayerMayCloseItselfAndBoundCallsFallSilent)
{
    Stage stage;
    Recorder* a;
    stage.show(sceneOf(stage, "a", &a));
    Recorder* child = a->addChild(make<Recorder>(stage, "child"));
    std::function<void()> call = bind(child, &Recorder::update);
    child->once(&Recorder::step);
    // Once removed, the child has no parent to keep it, yet it must last until its handler
    // returns, because this very function belongs to it. So the bound call still works inside, and
    // "child gone" comes last.
    child->onStep = [&, child] {
        child->removeFromParent();
        call();
        child->note("still there");
    };
    stage.tick();
    stage.takeLog();
    stage.tick();
    EXPECT_EQ(stage.takeLog(),
              (Log{"child step", "child exit", "child update", "child still there", "child gone"}));
    // The child is freed by now. The bound call notices that and does nothing, where a plain
    // pointer would dangle.
    call();
    EXPECT_EQ(stage.takeLog(), Log{});
}

TEST(Frame, BothScenesStandStillDuringAFade)
{
    Stage stage;
    Recorder *a, *b;
    stage.show(sceneOf(stage, "a", &a));
    a->everyFrame(&Recorder::update);
    a->setTouchEnabled(true);
    auto next = sceneOf(stage, "b", &b);
    b->everyFrame(&Recorder::update);
    b->setTouchEnabled(true);
    Director::get().fadeTo(next, 0.25f);
    // Gives up the test's own reference, so the fade alone has to keep the new scene alive.
    next = nullptr;
    stage.tick();
    stage.takeLog();
    // Both layers take touches, but neither hears this one: during the fade there is no "began",
    // no "a update" and no "b update". The fade ends in the tick after these 14, and b is first
    // updated in the one after that.
    Director::get().touchDown({10, 10});
    stage.tick(14);
    EXPECT_EQ(stage.takeLog(), Log{});
    stage.tick();
    EXPECT_EQ(stage.takeLog(), (Log{"b enter", "a gone"}));
    stage.tick();
    EXPECT_EQ(stage.takeLog(), (Log{"b update"}));
}

// Layers swallow touches unless told otherwise, so in most cases one of the two hears the touch.
// Priority comes before position: with -1 the lower layer is asked first and swallows it. With
// equal priorities z and then the order of adding decide.
TEST(Touches, ThePriorityDecidesAndThenTheLayerOnTop)
{
    struct Case {
        const char* name;
        std::function<void(Recorder& under, Recorder& over)> setUp;
        Log log;
    };
    const Case cases[] = {
        {"the layer on top swallows", [](Recorder&, Recorder&) {}, {"over began", "over ended"}},
        {"a lower number is asked first",
         [](Recorder& under, Recorder&) { under.setTouchPriority(-1); },
         {"under began", "under ended"}},
        {"who does not swallow shares",
         [](Recorder&, Recorder& over) { over.setSwallowsTouches(false); },
         {"over began", "under began", "over ended", "under ended"}},
        {"a hidden layer takes none",
         [](Recorder&, Recorder& over) { over.setVisible(false); },
         {"under began", "under ended"}},
        {"z decides what is on top",
         [](Recorder& under, Recorder&) { under.setZ(1); },
         {"under began", "under ended"}},
    };
    for (auto& [name, setUp, log] : cases) {
        SCOPED_TRACE(name);
        Stage stage;
        Recorder* root;
        stage.show(sceneOf(stage, "root", &root));
        auto* under = root->addChild(make<Recorder>(stage, "under"));
        auto* over = root->addChild(make<Recorder>(stage, "over"));
        under->setTouchEnabled(true);
        over->setTouchEnabled(true);
        setUp(*under, *over);
        stage.takeLog();
        Director::get().touchDown({10, 10});
        Director::get().touchUp({10, 10});
        stage.tick();
        EXPECT_EQ(stage.takeLog(), log);
    }
}

TEST(Touches, ASceneThatIsAboutToBeCoveredTakesNoMore)
{
    Stage stage;
    stage.show(sceneOf(stage, "a"));
    stage.takeLog();
    Director::get().push(sceneOf(stage, "b"));
    Director::get().touchDown({10, 10});
    Director::get().touchUp({10, 10});
    stage.tick();
    EXPECT_EQ(stage.takeLog(), (Log{"a exit", "b enter"}));
}

TEST(Touches, AHolderHearsCancelledOnceWhenItIsCoveredOrSwitchedOff)
{
    Stage stage;
    Recorder* a;
    stage.show(sceneOf(stage, "a", &a));
    a->setTouchEnabled(true);
    Director::get().touchDown({10, 10});
    stage.tick();
    stage.takeLog();
    // The holder loses its touch before it exits, while it still stands in the running scene. The
    // later touchUp finds no holder, so no "a ended" follows.
    Director::get().push(sceneOf(stage, "b"));
    stage.tick();
    Director::get().touchUp({10, 10});
    stage.tick();
    EXPECT_EQ(stage.takeLog(), (Log{"a cancelled", "a exit", "b enter"}));

    Director::get().pop();
    stage.tick();
    Director::get().touchDown({10, 10});
    stage.tick();
    stage.takeLog();
    // Switching off cancels too, and just once: neither the two ticks nor the touchUp add a line.
    a->setTouchEnabled(false);
    stage.tick(2);
    Director::get().touchUp({10, 10});
    stage.tick();
    EXPECT_EQ(stage.takeLog(), Log{"a cancelled"});
}

TEST(Touches, TheFirstHandlerMayTakeTheTouchFromTheNext)
{
    for (bool moves : {false, true}) {
        Stage stage;
        Recorder* root;
        stage.show(sceneOf(stage, "root", &root));
        auto* under = root->addChild(make<Recorder>(stage, "under"));
        auto* over = root->addChild(make<Recorder>(stage, "over"));
        under->setTouchEnabled(true);
        over->setTouchEnabled(true);
        // Both layers now hold the same touch, with over called first. Its handler covers the
        // scene at once, while under has yet to be told.
        over->setSwallowsTouches(false);
        over->onStep = [] {
            Director::get().push(Scene::create());
            Director::get().applyChanges();
        };
        Director::get().touchDown({10, 10});
        stage.tick();
        stage.takeLog();
        if (moves) Director::get().touchMove({20, 10});
        Director::get().touchUp({20, 10});
        stage.tick();
        Log log = stage.takeLog();
        EXPECT_EQ(std::ranges::count(log, "under cancelled"), 1);
        EXPECT_EQ(std::ranges::count(log, "under ended"), 0);
        // In a move over still holds the touch and is cancelled like under. In an end it has
        // already heard its last call, so only under is cancelled. The bool stands for the count,
        // 1 or 0.
        EXPECT_EQ(std::ranges::count(log, "over cancelled"), moves);
    }
}

TEST(Touches, ALayerRemovedUnderTheFingerIsGoneWithTheTick)
{
    Stage stage;
    Recorder* a;
    stage.show(sceneOf(stage, "a", &a));
    auto* popup = a->addChild(make<Recorder>(stage, "popup"));
    popup->setTouchEnabled(true);
    popup->once(&Recorder::step, 0.1f);
    // The timer is still waiting after 5 ticks and runs within the next 2. The cancel comes after
    // the exit here, unlike when a scene is covered, so the layer has to be kept until it has been
    // told.
    popup->onStep = [popup] { popup->removeFromParent(); };
    Director::get().touchDown({10, 10});
    stage.tick(5);
    stage.takeLog();
    stage.tick(2);
    EXPECT_EQ(stage.takeLog(), (Log{"popup step", "popup exit", "popup cancelled", "popup gone"}));
}

TEST(Actions, EndExactlyAtTheirTargetAndOneAfterAnother)
{
    Stage stage;
    Recorder* root;
    stage.show(sceneOf(stage, "root", &root));
    // This reference keeps the node readable after removeSelf has taken it out of the tree.
    RefPtr<Recorder> a = make<Recorder>(stage, "a");
    root->addChild(a);
    a->run(Actions::forever(Actions::sequence({Actions::rotateBy(0.1f, 90)})));
    // The parts last 0.1, 0.1 and 0.3 seconds, 0.5 in all, and then the node goes. The endless
    // rotation beside them has done five rounds of 0.1 seconds by then and stops with the removal,
    // hence 5 * 90.
    a->run(Actions::sequence({Actions::scaleTo(0.1f, 1.2f), Actions::delay(0.1f),
                              Actions::easeInOut(Actions::moveBy(0.3f, {30, 7}), 2), Actions::removeSelf()}));
    stage.tick(31);
    EXPECT_EQ(a->scale(), 1.2f);
    EXPECT_EQ(a->position(), (Point{30, 7}));
    EXPECT_EQ(a->parent(), nullptr);
    EXPECT_NEAR(a->rotation(), 5 * 90, 0.01f);
}

TEST(Actions, AFunctionMayStopTheSequenceItStandsIn)
{
    Stage stage;
    Recorder* a;
    stage.show(sceneOf(stage, "a", &a));
    stage.takeLog();
    // The third entry clears the list of actions while the sequence is running from it. The
    // sequence must neither go on to later nor be put back, so hasActions is false at the end.
    a->run(Actions::sequence({Actions::repeat(Actions::call(bind(a, &Recorder::step)), 2),
                              Actions::call([](Node* node) { node->stopActions(); }),
                              Actions::call(bind(a, &Recorder::later))}));
    stage.tick(3);
    EXPECT_EQ(stage.takeLog(), (Log{"a step", "a step"}));
    EXPECT_FALSE(a->hasActions());
}

// The step removes the node in each kind of container: a sequence, a group, a repeat, and a repeat
// within a sequence. None may make another call, so "node step" appears once and later not at all,
// and the node is freed although its actions were running.
TEST(Actions, NothingMoreHappensToANodeThatOneOfThemHasTakenAway)
{
    using namespace Actions;
    for (int kind = 0; kind < 4; ++kind) {
        SCOPED_TRACE(kind);
        Stage stage;
        Recorder* root;
        stage.show(sceneOf(stage, "root", &root));
        auto* node = root->addChild(make<Recorder>(stage, "node"));
        const auto step = [&] { return call(bind(node, &Recorder::step)); };
        const auto later = [&] { return call(bind(node, &Recorder::later)); };
        node->onStep = [node] { node->removeFromParent(); };
        node->run(kind == 0   ? sequence({step(), later()})
                  : kind == 1 ? together({step(), later()})
                  : kind == 2 ? repeat(step(), 3)
                              : sequence({repeat(sequence({delay(0), step()}), 2), later()}));
        stage.takeLog();
        stage.tick(3);
        EXPECT_EQ(stage.takeLog(), (Log{"node step", "node exit", "node gone"}));
    }
}

TEST(Actions, GoOnWhenTheSceneThatOneOfThemHasCoveredIsBack)
{
    Stage stage;
    Recorder* a;
    stage.show(sceneOf(stage, "a", &a));
    // The scene is covered in the middle of the sequence, not at the end of the tick. The rest
    // must wait and then go on behind the finished step: after the pop comes "a later", without a
    // second "a step".
    a->onStep = [] {
        Director::get().push(Scene::create());
        Director::get().applyChanges();
    };
    a->run(Actions::sequence(
        {Actions::call(bind(a, &Recorder::step)), Actions::call(bind(a, &Recorder::later))}));
    stage.takeLog();
    stage.tick(3);
    EXPECT_EQ(stage.takeLog(), (Log{"a step", "a exit"}));
    Director::get().pop();
    stage.tick(2);
    EXPECT_EQ(stage.takeLog(), (Log{"a enter", "a later"}));
}
