/*
 * Drives the game tick by tick and owns the stack of scenes. Requests such as push(), touchDown()
 * and backKey() only add to lists in Stack, which tick() works off at fixed points, so callbacks
 * may make them while nodes are being walked. A scene that applyChanges() takes off the stack
 * moves to `left` and lives until letGo(), after drawing. During a fade the new scene is already
 * on top of the stack, but it is entered only by endFade().
 */
#include "engine/Director.h"

#include <algorithm>
#include <cassert>
#include <cmath>

#include "engine/drawing/Backdrop.h"
#include "engine/drawing/Renderer.h"
#include "engine/Fingers.h"
#include "engine/web/HttpClient.h"

struct Director::Stack {
    struct Change {
        enum class Kind { Replace, Push, Pop, PopToRoot, Fade };
        Kind kind;
        RefPtr<Scene> scene;
        float seconds = 0;
        Color by = Black;
    };
    struct Input {
        enum class Kind { Down, Move, Up, Cancel, CancelAll, Back };
        Kind kind;
        Point place;
        int finger = 0;
    };
    struct Fade {
        // Null when no fade is under way; isFading() tests nothing else.
        RefPtr<Scene> from;
        float seconds = 0;
        float elapsed = 0;
        Color by;
    };

    std::vector<RefPtr<Scene>> scenes;
    RefPtr<Scene> overlay;
    std::vector<Change> changes;
    std::vector<Input> inputs;
    Fade fade;
    Fingers fingers;
    // Filled and emptied within one tick. The references keep a node alive when a callback removes
    // it from the tree before its turn.
    std::vector<RefPtr<Node>> workers;
    std::vector<RefPtr<Node>> left;

    // Lets those that left go, the first one first, and whom they take with them.
    void letGo()
    {
        // Destroying a node may add others to `left`. The list is therefore swapped out before it
        // is walked, and the outer loop repeats until nothing new has come.
        while (!left.empty())
            for (auto leaving = std::exchange(left, {}); auto& one : leaving) one = nullptr;
    }
};

Director& Director::get()
{
    static Director director;
    return director;
}

Director::Director() : m_stack(std::make_unique<Stack>()) {}
Director::~Director() = default;

void Director::replace(RefPtr<Scene> scene)
{
    assert(scene);
    m_stack->changes.push_back({Stack::Change::Kind::Replace, std::move(scene)});
}

void Director::push(RefPtr<Scene> scene)
{
    assert(scene);
    m_stack->changes.push_back({Stack::Change::Kind::Push, std::move(scene)});
}

void Director::pop()
{
    m_stack->changes.push_back({Stack::Change::Kind::Pop, nullptr});
}

void Director::popToRoot()
{
    m_stack->changes.push_back({Stack::Change::Kind::PopToRoot, nullptr});
}

void Director::replaceAll(RefPtr<Scene> scene)
{
    // With A, B and C on the stack, the first request leaves A and the second puts the new scene
    // in its place.
    popToRoot();
    replace(std::move(scene));
}

void Director::fadeTo(RefPtr<Scene> scene, float seconds, Color by)
{
    assert(scene);
    m_stack->changes.push_back({Stack::Change::Kind::Fade, std::move(scene), seconds, by});
}

void Director::applyChanges()
{
    if (m_stack->changes.empty()) return;
    // A fade still under way is cut short here, so its new scene has been entered before it can be
    // told to exit.
    endFade();
    auto& scenes = m_stack->scenes;
    RefPtr<Scene> before = scenes.empty() ? nullptr : scenes.back();
    Stack::Fade fade;
    auto leaveTop = [&] {
        if (scenes.empty()) return;
        keepUntilTickEnds(std::move(scenes.back()));
        scenes.pop_back();
    };
    for (auto& change : std::exchange(m_stack->changes, {})) {
        using Kind = Stack::Change::Kind;
        // Reset for each change, so the last one decides how the new top appears: after a fade and
        // then a push, the pushed scene enters at once.
        fade = {};
        switch (change.kind) {
            case Kind::Pop:
                // The last scene stays, so a pop too many does not empty the stack.
                if (scenes.size() > 1) leaveTop();
                break;
            case Kind::PopToRoot:
                while (scenes.size() > 1) leaveTop();
                break;
            case Kind::Fade:
                // The fade starts from the scene that was on top before the whole batch. With A
                // and B on the stack, a pop followed by a fade to C goes from B to C, though A is
                // the one replaced. Zero seconds make it a plain replace.
                if (change.seconds > 0) fade = {before, change.seconds, 0, change.by};
                [[fallthrough]];
            case Kind::Replace:
                leaveTop();
                [[fallthrough]];
            case Kind::Push:
                scenes.push_back(std::move(change.scene));
                break;
        }
    }
    // A push and a pop in the same batch bring back the same top, which then runs on without
    // exit() or enter().
    if (scenes.empty() || scenes.back() == before) return;
    m_stack->fingers.cancelAll();
    if (before && before->isRunning()) before->exit();
    if (fade.from)
        m_stack->fade = std::move(fade);
    else
        scenes.back()->enter();
}

Scene* Director::scene() const
{
    return m_stack->scenes.empty() ? nullptr : m_stack->scenes.back().get();
}

size_t Director::depth() const
{
    return m_stack->scenes.size();
}

bool Director::isFading() const
{
    return bool(m_stack->fade.from);
}

Scene& Director::overlay()
{
    if (!m_stack->overlay) {
        m_stack->overlay = Scene::create();
        m_stack->overlay->enter();
    }
    return *m_stack->overlay;
}

void Director::endFade()
{
    if (!isFading()) return;
    // Cleared before enter() is called, so isFading() is already false for whatever runs in there.
    keepUntilTickEnds(std::exchange(m_stack->fade.from, nullptr));
    scene()->enter();
}

void Director::setDesignSize(Size points)
{
    m_designSize = points;
}

void Director::setFrameSize(Size pixels)
{
    m_frameSize = pixels;
}

float Director::viewScale() const
{
    // A phone that is a pixel or two too long loses them at its sides, rather than show a seam above and
    // below.
    constexpr float Seam = 1.005f;
    // In a frame of 640 x 1138 a design of 320 x 568 has the scales 2 and 2.0035. These are within
    // the seam, so the greater is taken, and the area is about 641 pixels wide, half a pixel too
    // much on each side. At 640 x 960 the scales are 2 and 1.69, and the smaller one keeps the
    // whole area in view.
    const auto [least, greatest] =
        std::minmax({m_frameSize.width / m_designSize.width, m_frameSize.height / m_designSize.height});
    return greatest < least * Seam ? greatest : least;
}

Transform Director::toFrame() const
{
    float scale = viewScale();
    // Flips y and centres the area. With the default sizes the scale is 2, so the point (0, 0)
    // lands on pixel (0, 1136) and (320, 568) on (640, 0).
    return {scale,
            0,
            0,
            -scale,
            (m_frameSize.width - m_designSize.width * scale) / 2,
            (m_frameSize.height + m_designSize.height * scale) / 2};
}

Point Director::pointFromFrame(Point pixelsFromUpperLeft) const
{
    return toFrame().inverse() * pixelsFromUpperLeft;
}

void Director::pause()
{
    m_paused = true;
    // This waits in the queue like other input. tick() returns at once while paused, so the
    // fingers are let go in the first tick after resume().
    m_stack->inputs.push_back({Stack::Input::Kind::CancelAll, {}});
}

void Director::touchDown(Point designPoint, int finger)
{
    m_stack->inputs.push_back({Stack::Input::Kind::Down, designPoint, finger});
}

void Director::touchMove(Point designPoint, int finger)
{
    m_stack->inputs.push_back({Stack::Input::Kind::Move, designPoint, finger});
}

void Director::touchUp(Point designPoint, int finger)
{
    m_stack->inputs.push_back({Stack::Input::Kind::Up, designPoint, finger});
}

void Director::touchCancel(int finger)
{
    m_stack->inputs.push_back({Stack::Input::Kind::Cancel, {}, finger});
}

std::vector<RefPtr<Layer>> Director::touchHolders(int finger) const
{
    return m_stack->fingers.followers(finger);
}

void Director::backKey()
{
    m_stack->inputs.push_back({Stack::Input::Kind::Back, {}});
}

void Director::takeInput()
{
    Fingers& fingers = m_stack->fingers;
    // The queue is swapped out first, so input that a handler adds meanwhile waits for the next
    // tick.
    for (auto& [kind, place, finger] : std::exchange(m_stack->inputs, {})) {
        using Kind = Stack::Input::Kind;
        switch (kind) {
            case Kind::Back:
                if (m_backKeyHandler && !isFading()) m_backKeyHandler();
                break;
            case Kind::Down:
                // The number may still belong to a touch that got no up or cancel; that one ends
                // before the new one begins.
                fingers.cancel(finger);
                // A scene that is about to leave has been answered already.
                if (!isFading() && scene() && m_stack->changes.empty())
                    fingers.down(finger, place, *scene(), m_stack->overlay.get());
                break;
            case Kind::Move:
                fingers.move(finger, place);
                break;
            case Kind::Up:
                // Another finger may have answered the scene.
                m_stack->changes.empty() ? fingers.up(finger, place) : fingers.cancel(finger);
                break;
            case Kind::Cancel:
                fingers.cancel(finger);
                break;
            case Kind::CancelAll:
                fingers.cancelAll();
                break;
        }
    }
}

void Director::collectWorkers(Node& node)
{
    // A parent comes before its children. Collecting first also means that callbacks may change
    // the tree without disturbing this walk.
    if (node.hasWork()) m_stack->workers.emplace_back(&node);
    for (auto& child : node.m_children) collectWorkers(*child);
}

void Director::runWorkers(float seconds)
{
    // Whoever leaves the running scene on the way is passed over.
    auto& workers = m_stack->workers;
    // Each pass is finished for the whole list before the next begins, so no action runs before
    // the last timer has.
    for (auto& node : workers) node->runTimers(seconds, false);
    for (auto& node : workers) node->runTimers(seconds, true);
    for (auto& node : workers) node->runActions(seconds);
    for (auto& node : workers)
        if (node->m_running && node->m_advancing) node->advance(seconds);
    workers.clear();
}

void Director::tick(double seconds)
{
    if (m_paused) return;
    auto elapsed = static_cast<float>(seconds) * m_timeScale;
    // Compared by address alone. That is enough, since a scene taken off by applyChanges() lives
    // until letGo() and no new scene can get its address in between.
    const Scene* before = scene();
    takeInput();
    HttpClient::get().deliver();
    HttpClient::forPages().deliver();
    if (isFading()) {
        // While a fade runs, neither scene's nodes are collected; those of the overlay still are.
        // The tick that ends the fade enters the new scene, which first runs in the next one.
        m_stack->fade.elapsed += elapsed;
        if (m_stack->fade.elapsed >= m_stack->fade.seconds) endFade();
    } else if (scene() && scene() == before) {
        // Another one, shown by what came in, runs from the next tick on.
        collectWorkers(*scene());
    }
    if (m_stack->overlay) collectWorkers(*m_stack->overlay);
    runWorkers(elapsed);
    // Comes after the callbacks and before drawing, so a scene they asked for is already in this
    // tick's picture.
    applyChanges();
    m_stack->fingers.dropLost();
    if (Renderer* renderer = Renderer::current(); renderer && m_drawsEachTick) {
        renderer->beginFrame();
        draw(*renderer);
        renderer->endFrame();
    }
    m_stack->letGo();
    ++m_tick;
}

void Director::draw(Renderer& renderer)
{
    drawBackdrop(renderer);
    Transform frame = toFrame();
    renderer.setTransform(frame);
    renderer.pushClip({0, 0, m_designSize.width, m_designSize.height});
    if (isFading())
        drawFade(renderer, frame);
    else if (scene())
        scene()->visit(renderer, frame);
    renderer.popClip();
    // Drawn after the clip is gone and after any fade, so the overlay may reach into the bars and
    // is not covered by the veil.
    if (m_stack->overlay) m_stack->overlay->visit(renderer, frame);
}

void Director::drawFade(Renderer& renderer, const Transform& frame)
{
    // The old scene sinks into the colour, then the new one rises out of it.
    const auto& fade = m_stack->fade;
    // The length is above zero, or applyChanges() would not have begun a fade. At a quarter of the
    // way the old scene lies under a veil of alpha 127. At half the veil is opaque and hides the
    // switch, and at three quarters the new scene shows under 127 again.
    float done = fade.elapsed / fade.seconds;
    (done < 0.5f ? *fade.from : *scene()).visit(renderer, frame);
    Color veil = fade.by;
    veil.a = static_cast<uint8_t>(255 * (1 - std::abs(done * 2 - 1)));
    renderer.setTransform(frame);
    renderer.fill({0, 0, m_designSize.width, m_designSize.height}, veil);
}

void Director::keepUntilTickEnds(RefPtr<Node> node)
{
    m_stack->left.push_back(std::move(node));
}

void Director::end()
{
    // Touches end first, while the layers that follow them still exist. A fade is then finished,
    // so its new scene is entered before it exits like any other.
    m_stack->fingers.cancelAll();
    if (isFading()) endFade();
    if (Scene* top = scene(); top && top->isRunning()) top->exit();
    if (m_stack->overlay) m_stack->overlay->exit();
    m_stack->overlay = nullptr;
    // Requests still waiting are dropped, not carried out. Sizes, scales of the view, backdrop and
    // tick number are left as they are, while the settings below return to their defaults.
    m_stack->changes.clear();
    m_stack->inputs.clear();
    while (!m_stack->scenes.empty()) m_stack->scenes.pop_back();
    m_stack->letGo();
    m_backKeyHandler = nullptr;
    m_timeScale = 1;
    m_drawsEachTick = true;
    m_paused = false;
    m_hasQuit = false;
}
