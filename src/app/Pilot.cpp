/*
 * Drives the game by calls in place of a player: it finds nodes by what they show, touches them,
 * types, and reports what is on the screen. The constructor stops the clock, and from then on
 * tick() moves time by one frame, so waits are counted in frames and not in real time. The touches
 * and keys end in a tick, which lets the game react before the call returns. Commands that can
 * fail return an empty text on success and otherwise the problem in words.
 */
#include "app/Pilot.h"

#include <cxxabi.h>

#include <algorithm>
#include <charconv>
#include <cmath>
#include <cstdlib>
#include <memory>
#include <optional>
#include <vector>

#include "engine/Clock.h"
#include "engine/data/Fill.h"
#include "engine/data/Real.h"
#include "engine/Director.h"
#include "engine/nodes/EditBox.h"
#include "engine/nodes/Label.h"
#include "engine/nodes/Menu.h"
#include "engine/nodes/Slider.h"
#include "engine/nodes/TableView.h"
#include "engine/web/HttpClient.h"

namespace {

// How long a frame waits for a response at the most. Then the game goes on, as it does on a slow line.
constexpr double Patience = 5;
// What has not come by then doesn't, and what still moves is tapped as it goes.
constexpr double LongestMove = 2;
// What begins to move may stand for its first two frames.
constexpr int StillFrames = 3;

// The demangled name is allocated with malloc, so it has to be released with free. If demangling
// fails the raw name is used.
std::string className(const Node& node)
{
    std::unique_ptr<char, decltype(&std::free)> name(
        abi::__cxa_demangle(typeid(node).name(), nullptr, nullptr, nullptr), std::free);
    std::string text = name ? name.get() : typeid(node).name();
    constexpr std::string_view unnamed = "(anonymous namespace)::";
    if (auto at = text.find(unnamed); at != std::string::npos) text.erase(at, unnamed.size());
    return text;
}

// The smallest upright rectangle around the node in the window. All four corners are needed
// because a node may be turned: one of 100 by 20, turned by 90 degrees, takes 20 by 100.
Rect placeInWindow(const Node& node)
{
    Transform world = node.toWorld();
    Point low = world * Point{0, 0}, high = low;
    for (Point corner :
         {Point{node.width(), 0}, Point{0, node.height()}, Point{node.width(), node.height()}}) {
        Point at = world * corner;
        low = {std::min(low.x, at.x), std::min(low.y, at.y)};
        high = {std::max(high.x, at.x), std::max(high.y, at.y)};
    }
    return {low.x, low.y, high.x - low.x, high.y - low.y};
}

// Touching the window's edge is not enough, some part must lie inside. For clipping ancestors just
// the middle is asked, so a node whose middle is cut off does not count even if a corner shows.
bool isInView(const Node& node)
{
    Rect place = placeInWindow(node);
    Size window = Director::get().winSize();
    if (place.x >= window.width || place.y >= window.height || place.x + place.width <= 0 ||
        place.y + place.height <= 0)
        return false;
    for (Node* above = node.parent(); above; above = above->parent())
        if (!above->letsThrough(place.middle())) return false;
    return true;
}

// Visits what is not hidden, in the order it is drawn.
template <class F>
void walk(Node& node, const F& visit, int depth = 0)
{
    if (!node.isVisible()) return;
    visit(node, depth);
    for (Node* child : node.drawnChildren()) walk(*child, visit, depth + 1);
}

// The scene comes before the overlay, and find() keeps this order in its result.
template <class F>
void walkScreen(const F& visit)
{
    Director& director = Director::get();
    if (director.scene()) walk(*director.scene(), visit);
    for (auto& view : director.overlay().children()) walk(*view, visit);
}

// A label matches by any part of its text, other nodes by the whole description or its end after a
// slash: Gallery/Hero.png is matched by Hero.png but not by ero.png. A node with opacity 0 does
// not count.
bool shows(const Node& node, const std::string& what)
{
    std::string description = node.description();
    bool found = dynamic_cast<const Label*>(&node) ? description.find(what) != std::string::npos
                                                   : description == what || description.ends_with("/" + what);
    return found && node.opacity() > 0 && isInView(node);
}

// The result holds references, so the nodes stay alive while the caller lets frames pass.
std::vector<RefPtr<Node>> find(const std::string& what)
{
    std::vector<RefPtr<Node>> found;
    walkScreen([&](Node& node, int) {
        if (shows(node, what)) found.emplace_back(&node);
    });
    return found;
}

std::vector<Point> placesOf(const std::vector<RefPtr<Node>>& nodes)
{
    std::vector<Point> places;
    for (auto& node : nodes) places.push_back(placeInWindow(*node).middle());
    return places;
}

template <class... Kinds>
bool isOneOf(const Node& node)
{
    return (dynamic_cast<const Kinds*>(&node) || ...);
}

// What answers a tap on this node: itself, or what it is a part of.
Node* widgetOf(Node* node)
{
    while (node && !isOneOf<MenuItem, TableCell, EditBox, Slider>(*node)) node = node->parent();
    return node;
}

// A menu item knows itself whether it is pressed. The other widgets are judged by the nearest
// layer, starting with the widget itself, which has to be among the finger's holders.
bool holdsTouch(const Node& widget, int finger)
{
    if (auto* item = dynamic_cast<const MenuItem*>(&widget)) return item->isPressed();
    const Node* layer = &widget;
    while (layer && !dynamic_cast<const Layer*>(layer)) layer = layer->parent();
    return std::ranges::any_of(Director::get().touchHolders(finger),
                               [&](auto& holder) { return holder.get() == layer; });
}

}  // namespace

Pilot::Pilot(App& app) : m_app(app)
{
    Clock::freeze(Clock::preciseNow());
    // Ticks don't draw; shoot() draws a frame when a picture is wanted.
    Director::get().setDrawsEachTick(false);
}

// The number must use up the whole text: 12px leaves px over and is no number.
std::optional<double> Pilot::numberOf(std::string_view text)
{
    const std::optional<double> number = takeReal(text);
    return text.empty() ? number : std::nullopt;
}

// Reads 160,240 as x and y. Without a comma the start of y is held at the text's end, since
// substr() throws beyond it. What is no point gives nothing, and press() then looks for it as
// text.
std::optional<Point> Pilot::pointOf(const std::string& text)
{
    const size_t comma = std::min(text.find(','), text.size());
    const auto x = numberOf(std::string_view(text).substr(0, comma));
    const auto y = numberOf(std::string_view(text).substr(std::min(comma + 1, text.size())));
    if (!x || !y) return std::nullopt;
    return Point{static_cast<float>(*x), static_cast<float>(*y)};
}

bool Pilot::isOnScreen(Point place)
{
    const Size size = Director::get().winSize();
    return Rect{0, 0, size.width, size.height}.contains(place);
}

void Pilot::tick()
{
    // Responses are awaited before the clock moves on, so their arrival costs no game time. Both
    // clients have their own wait, so a frame may take twice Patience.
    HttpClient::get().wait(Patience);
    HttpClient::forPages().wait(Patience);
    double seconds = Director::get().frameInterval();
    Clock::step(seconds);
    Director::get().tick(seconds);
}

void Pilot::run(double seconds)
{
    runUntil([] { return false; }, seconds);
}

// The condition is checked before the first tick and again after the last one. Half a second at 60
// frames a second allows 30 ticks and 31 checks; if it holds at once, no time passes.
bool Pilot::runUntil(const std::function<bool()>& condition, double seconds)
{
    auto ticks = std::lround(seconds / Director::get().frameInterval());
    while (!condition()) {
        if (ticks-- <= 0) return false;
        tick();
    }
    return true;
}

std::string Pilot::runUntil(const std::string& what, double seconds)
{
    if (runUntil([&] { return scene() == what || sees(what); }, seconds)) return {};
    return fill("%s has not come; %s runs", what, scene());
}

std::string Pilot::hold(const std::string& where, double seconds)
{
    std::string problem = press(where);
    if (problem.empty()) run(seconds);
    // The finger is lifted even if the press failed.
    lift();
    return problem;
}

// Where several look the same, the first one that answers is meant: those below a pop-up don't.
std::string Pilot::press(const std::string& where, int finger)
{
    if (auto place = pointOf(where)) {
        if (!isOnScreen(*place)) return where + " is off the screen";
        // Who takes it may leave at once.
        const Scene* before = Director::get().scene();
        press(*place, finger);
        bool isTaken = !Director::get().touchHolders(finger).empty() || Director::get().scene() != before;
        return isTaken ? "" : "nothing there takes a touch";
    }
    auto nodes = find(where);
    std::vector<Point> before;
    int still = 0;
    runUntil(
        [&] {
            nodes = find(where);
            auto places = placesOf(nodes);
            // A changed place starts the count again, so the nodes must stay put over three ticks
            // in a row. When time runs out, nodes still holds what the last check found.
            still = places == before ? still + 1 : 0;
            before = std::move(places);
            return !nodes.empty() && still == StillFrames;
        },
        LongestMove);
    if (nodes.empty()) return where + " is not to be seen";
    for (auto& node : nodes) {
        RefPtr<Node> widget = widgetOf(node.get());
        if (!widget) continue;
        Point middle = placeInWindow(*node).middle();
        Rect around = placeInWindow(*widget);
        // A text may reach beyond its widget; if its middle lies outside, the widget's own middle
        // is touched.
        press(around.contains(middle) ? middle : around.middle(), finger);
        if (holdsTouch(*widget, finger)) return {};
        // The touch is withdrawn before the next candidate is tried, so it does not end as a tap
        // on something else.
        Director::get().touchCancel(finger);
    }
    return where + " takes no touch";
}

void Pilot::press(Point place, int finger)
{
    m_fingers[finger] = place;
    Director::get().touchDown(place, finger);
    tick();
}

void Pilot::move(Point to, int finger)
{
    m_fingers[finger] = to;
    Director::get().touchMove(to, finger);
    tick();
}

void Pilot::lift(int finger)
{
    Director::get().touchUp(m_fingers[finger], finger);
    tick();
}

void Pilot::drag(Point from, Point to, double seconds)
{
    press(from, 0);
    // At least one step is made, even for 0 seconds. With 4 steps from x 0 to 100 the finger goes
    // to 25, 50, 75 and 100, so it reaches the end before it is lifted.
    auto ticks = std::max(1l, std::lround(seconds / Director::get().frameInterval()));
    for (long i = 1; i <= ticks; ++i) move(from + (to - from) * (float(i) / float(ticks)));
    lift();
}

void Pilot::back()
{
    m_app.backKey();
    tick();
}

std::string Pilot::type(const std::string& text)
{
    if (!EditBox::current()) return "no text box is open";
    // The reference keeps the box alive if it is closed during the tick between the text and the
    // return key.
    RefPtr<EditBox> box = EditBox::current();
    box->insert(text);
    tick();
    box->pressReturn();
    tick();
    return {};
}

std::string Pilot::scene() const
{
    const Scene* scene = Director::get().scene();
    const Layer* layer = scene ? scene->layer() : nullptr;
    return layer ? className(*layer) : "nothing";
}

bool Pilot::sees(const std::string& what) const
{
    return !find(what).empty();
}

std::string Pilot::tree() const
{
    std::string text;
    // Four digits are kept: 123.456 becomes 123.5, and 12346 becomes 1.235e+04. The buffer has
    // room for these with sign and exponent.
    const auto addMeasure = [&text](char before, float number) {
        char digits[20];
        const auto end = std::to_chars(digits, std::end(digits), number, std::chars_format::general, 4).ptr;
        (text += before).append(digits, end);
    };
    walkScreen([&](Node& node, int depth) {
        Rect place = placeInWindow(node);
        text.append(2 * depth, ' ') += className(node);
        if (node.tag() != Node::NoTag) text += " #" + std::to_string(node.tag());
        addMeasure(' ', place.middle().x);
        addMeasure(',', place.middle().y);
        addMeasure(' ', place.width);
        addMeasure('x', place.height);
        std::string description = node.description();
        // Line breaks become spaces, so that a node takes one line.
        std::ranges::replace(description, '\n', ' ');
        if (!description.empty()) text += " " + description;
        text += '\n';
    });
    return text;
}

std::string Pilot::shoot(const std::string& file)
{
    Renderer* renderer = Renderer::current();
    if (!renderer) return "nothing draws here";
    // The frame must be finished before it can be saved. No time passes here, so the picture shows
    // the state after the last tick.
    renderer->beginFrame();
    Director::get().draw(*renderer);
    renderer->endFrame();
    return renderer->savePicture(file) ? "" : "cannot write " + file;
}
