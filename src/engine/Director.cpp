#include "engine/Director.h"

#include <algorithm>
#include <cassert>
#include <cmath>

#include "engine/Backdrop.h"
#include "engine/Clock.h"
#include "engine/HttpClient.h"
#include "engine/Renderer.h"

struct Director::Stack {
    struct Change {
        enum class Kind { Replace, Push, Pop, PopToRoot, Fade };
        Kind kind;
        RefPtr<Scene> scene;
        float seconds = 0;
        Color by = Black;
    };
    struct Input {
        enum class Kind { Down, Move, Up, Cancel, Back };
        Kind kind;
        Point place;
    };
    struct Fade {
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
    Touch touch;
    bool touching = false;
    // Who claimed the touch, in the order they were asked.
    std::vector<RefPtr<Layer>> holders;
    std::vector<RefPtr<Node>> workers;
    std::vector<RefPtr<Node>> left;
};

namespace {

bool canTakeTouches(const Layer& layer)
{
    return layer.isRunning() && layer.isTouchEnabled() && layer.isShown();
}

// The layers that a touch at this place may reach, in drawing order.
void collectLayers(Node& node, Point place, std::vector<RefPtr<Layer>>& layers)
{
    if (!node.isVisible()) return;
    const auto& children = node.drawnChildren();
    bool through = node.letsThrough(place);
    size_t i = 0;
    if (through)
        for (; i < children.size() && children[i]->z() < 0; ++i) collectLayers(*children[i], place, layers);
    if (auto* layer = dynamic_cast<Layer*>(&node); layer && layer->isTouchEnabled())
        layers.emplace_back(layer);
    if (through)
        for (; i < children.size(); ++i) collectLayers(*children[i], place, layers);
}

}  // namespace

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

void Director::fadeTo(RefPtr<Scene> scene, float seconds, Color by)
{
    assert(scene);
    m_stack->changes.push_back({Stack::Change::Kind::Fade, std::move(scene), seconds, by});
}

void Director::applyChanges()
{
    if (m_stack->changes.empty()) return;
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
        fade = {};
        switch (change.kind) {
            case Kind::Pop:
                if (scenes.size() > 1) leaveTop();
                break;
            case Kind::PopToRoot:
                while (scenes.size() > 1) leaveTop();
                break;
            case Kind::Fade:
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
    if (scenes.empty() || scenes.back() == before) return;
    cancelTouch();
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
    return std::min(m_frameSize.width / m_designSize.width, m_frameSize.height / m_designSize.height);
}

Transform Director::toFrame() const
{
    float scale = viewScale();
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

void Director::touchDown(Point designPoint)
{
    m_stack->inputs.push_back({Stack::Input::Kind::Down, designPoint});
}

void Director::touchMove(Point designPoint)
{
    m_stack->inputs.push_back({Stack::Input::Kind::Move, designPoint});
}

void Director::touchUp(Point designPoint)
{
    m_stack->inputs.push_back({Stack::Input::Kind::Up, designPoint});
}

void Director::touchCancel()
{
    m_stack->inputs.push_back({Stack::Input::Kind::Cancel, {}});
}

const std::vector<RefPtr<Layer>>& Director::touchHolders() const
{
    return m_stack->holders;
}

void Director::backKey()
{
    m_stack->inputs.push_back({Stack::Input::Kind::Back, {}});
}

void Director::cancelTouch()
{
    m_stack->touching = false;
    for (auto& layer : std::exchange(m_stack->holders, {})) layer->touchCancelled(m_stack->touch);
}

void Director::beginTouch(Point place)
{
    cancelTouch();
    m_stack->touch = {place, place, place, Clock::ticks()};
    // A scene that is about to leave has been answered already.
    if (isFading() || !scene() || !m_stack->changes.empty()) return;
    m_stack->touching = true;
    std::vector<RefPtr<Layer>> layers;
    collectLayers(*scene(), place, layers);
    if (m_stack->overlay) collectLayers(*m_stack->overlay, place, layers);
    std::reverse(layers.begin(), layers.end());
    std::stable_sort(layers.begin(), layers.end(),
                     [](auto& a, auto& b) { return a->touchPriority() < b->touchPriority(); });
    for (auto& layer : layers) {
        if (!canTakeTouches(*layer) || !layer->touchBegan(m_stack->touch)) continue;
        m_stack->holders.push_back(layer);
        if (layer->swallowsTouches()) return;
    }
}

void Director::dropLostHolders()
{
    auto holders = m_stack->holders;
    for (auto& layer : holders) {
        if (canTakeTouches(*layer)) continue;
        std::erase(m_stack->holders, layer);
        layer->touchCancelled(m_stack->touch);
    }
}

void Director::takeInput()
{
    for (auto& input : std::exchange(m_stack->inputs, {})) {
        using Kind = Stack::Input::Kind;
        Touch& touch = m_stack->touch;
        switch (input.kind) {
            case Kind::Back:
                if (m_backKeyHandler && !isFading()) m_backKeyHandler();
                break;
            case Kind::Down:
                beginTouch(input.place);
                break;
            case Kind::Cancel:
                cancelTouch();
                break;
            case Kind::Move:
            case Kind::Up: {
                if (!m_stack->touching) break;
                touch.previous = touch.position;
                touch.position = input.place;
                bool ends = input.kind == Kind::Up;
                if (ends) m_stack->touching = false;
                for (auto& layer : std::vector(m_stack->holders)) {
                    // A handler may take the touch from those after it, who have then heard of that.
                    if (std::ranges::find(m_stack->holders, layer) == m_stack->holders.end()) continue;
                    bool holds = canTakeTouches(*layer);
                    if (ends || !holds) std::erase(m_stack->holders, layer);
                    if (!holds)
                        layer->touchCancelled(touch);
                    else if (ends)
                        layer->touchEnded(touch);
                    else
                        layer->touchMoved(touch);
                }
                break;
            }
        }
    }
}

void Director::collectWorkers(Node& node)
{
    if (node.hasWork()) m_stack->workers.emplace_back(&node);
    for (auto& child : node.m_children) collectWorkers(*child);
}

void Director::runWorkers(float seconds)
{
    // Whoever leaves the running scene on the way is passed over.
    auto& workers = m_stack->workers;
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
    const Scene* before = scene();
    takeInput();
    HttpClient::get().deliver();
    if (isFading()) {
        m_stack->fade.elapsed += elapsed;
        if (m_stack->fade.elapsed >= m_stack->fade.seconds) endFade();
    } else if (scene() && scene() == before) {
        // Another one, shown by what came in, runs from the next tick on.
        collectWorkers(*scene());
    }
    if (m_stack->overlay) collectWorkers(*m_stack->overlay);
    runWorkers(elapsed);
    applyChanges();
    dropLostHolders();
    if (Renderer* renderer = Renderer::current(); renderer && m_drawsEachTick) {
        renderer->beginFrame();
        draw(*renderer);
        renderer->endFrame();
    }
    while (!m_stack->left.empty()) std::exchange(m_stack->left, {}).clear();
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
    if (m_stack->overlay) m_stack->overlay->visit(renderer, frame);
    renderer.popClip();
}

void Director::drawFade(Renderer& renderer, const Transform& frame)
{
    // The old scene sinks into the colour, then the new one rises out of it.
    const auto& fade = m_stack->fade;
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
    cancelTouch();
    if (isFading()) endFade();
    if (Scene* top = scene(); top && top->isRunning()) top->exit();
    if (m_stack->overlay) m_stack->overlay->exit();
    m_stack->overlay = nullptr;
    m_stack->changes.clear();
    m_stack->inputs.clear();
    while (!m_stack->scenes.empty()) m_stack->scenes.pop_back();
    while (!m_stack->left.empty()) std::exchange(m_stack->left, {}).clear();
    m_backKeyHandler = nullptr;
    m_timeScale = 1;
    m_drawsEachTick = true;
    m_paused = false;
    m_hasQuit = false;
}
