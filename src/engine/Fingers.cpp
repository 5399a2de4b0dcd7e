/*
 * Decides which layers hear of a finger and tells them what becomes of it. down() gathers the
 * layers under the place, sorts them and records those that take the touch; follow(), cancel() and
 * dropLost() work from that record. Handlers may call back in here or remove layers, so the loops
 * run over copies, records are shared pointers and layers are held by RefPtr.
 */
#include "engine/Fingers.h"

#include <algorithm>

#include "engine/Clock.h"

namespace {

bool isIn(const std::vector<RefPtr<Layer>>& layers, const Node& node)
{
    return std::ranges::any_of(layers, [&](auto& layer) { return layer.get() == &node; });
}

// Climbs through the parents; the node itself does not count.
bool liesInOneOf(const std::vector<RefPtr<Layer>>& layers, const Node& node)
{
    return node.parent() && (isIn(layers, *node.parent()) || liesInOneOf(layers, *node.parent()));
}

// Asked again right before a layer is called, since an earlier handler may have switched it off or
// removed it.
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
    // Children below zero are drawn before the node itself, so they go in first. This relies on
    // drawnChildren() being sorted by z.
    if (through)
        for (; i < children.size() && children[i]->z() < 0; ++i) collectLayers(*children[i], place, layers);
    // The node is listed even where it lets nothing through; only its children are held back.
    if (auto* layer = dynamic_cast<Layer*>(&node); layer && layer->isTouchEnabled())
        layers.emplace_back(layer);
    if (through)
        for (; i < children.size(); ++i) collectLayers(*children[i], place, layers);
}

}  // namespace

void Fingers::down(int number, Point place, Scene& scene, Scene* above)
{
    std::vector<RefPtr<Layer>> layers;
    collectLayers(scene, place, layers);
    if (above) collectLayers(*above, place, layers);
    // Reversing puts the topmost first, and the stable sort keeps that among equal priorities.
    // Layers drawn as A (0), B (-128), C (0) are asked in the order B, C, A.
    std::reverse(layers.begin(), layers.end());
    std::stable_sort(layers.begin(), layers.end(),
                     [](auto& a, auto& b) { return a->touchPriority() < b->touchPriority(); });

    auto finger = std::make_shared<Finger>(Touch{place, place, place, Clock::ticks(), number});
    m_fingers[number] = finger;
    std::vector<RefPtr<Layer>> busy;
    for (auto& layer : layers) {
        if (!canTakeTouches(*layer) || liesInOneOf(busy, *layer) || !layer->takesTouch(finger->touch))
            continue;
        // A layer that already follows a finger and takes one at a time misses this one. It still
        // swallows it if it swallows, and layers inside it that come later are passed over.
        if (isFollowing(*layer) && !layer->followsEachFinger()) {
            busy.push_back(layer);
        } else {
            // Entered before its handler runs, so that a cancel() from within the handler reaches
            // this layer too.
            finger->followers.push_back(layer);
            layer->touchBegan(finger->touch);
            // Its handler may have ended the touch.
            if (finger->followers.empty()) return;
        }
        if (layer->swallowsTouches()) return;
    }
}

void Fingers::follow(int number, Point place, bool ends)
{
    auto found = m_fingers.find(number);
    if (found == m_fingers.end()) return;
    auto finger = found->second;
    Touch& touch = finger->touch;
    touch.previous = std::exchange(touch.position, place);
    for (auto& layer : std::vector(finger->followers)) {
        // A handler may take the touch from those after it, who have then heard of that.
        if (!isIn(finger->followers, *layer)) continue;
        bool follows = canTakeTouches(*layer);
        // Taken off before it is told, so that a cancel() from its handler does not tell it a
        // second time.
        if (ends || !follows) std::erase(finger->followers, layer);
        if (!follows)
            layer->touchCancelled(touch);
        else if (ends)
            layer->touchEnded(touch);
        else
            layer->touchMoved(touch);
    }
    if (ends) m_fingers.erase(number);
}

void Fingers::cancel(int number)
{
    // The record leaves the map first, so a nested cancel() of this number finds nothing. Emptying
    // the followers is what stops a down() or follow() still at work on this finger.
    auto lifted = m_fingers.extract(number);
    if (lifted.empty()) return;
    auto& [touch, followers] = *lifted.mapped();
    for (auto& layer : std::exchange(followers, {})) layer->touchCancelled(touch);
}

void Fingers::cancelAll()
{
    while (!m_fingers.empty()) cancel(m_fingers.begin()->first);
}

void Fingers::dropLost()
{
    auto fingers = m_fingers;
    for (auto& [number, finger] : fingers) {
        for (auto& layer : std::vector(finger->followers)) {
            // Erasing nothing means that an earlier handler has already taken the touch from this
            // layer.
            if (canTakeTouches(*layer) || std::erase(finger->followers, layer) == 0) continue;
            layer->touchCancelled(finger->touch);
        }
    }
}

std::vector<RefPtr<Layer>> Fingers::followers(int number) const
{
    auto found = m_fingers.find(number);
    return found == m_fingers.end() ? std::vector<RefPtr<Layer>>{} : found->second->followers;
}

bool Fingers::isFollowing(const Layer& layer) const
{
    return std::ranges::any_of(m_fingers,
                               [&](auto& finger) { return isIn(finger.second->followers, layer); });
}
