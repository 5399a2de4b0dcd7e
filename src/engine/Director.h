#pragma once

#include <functional>
#include <memory>
#include <string>

#include "engine/nodes/Scene.h"

// Runs the game frame by frame. One tick is: input, finished transfers, timers, per-frame updates, actions
// and animations, then the scene changes that were asked for, then drawing, then freeing what has left.
class Director {
public:
    static Director& get();

    // Scene changes wait for the end of the tick's callbacks and combine: two pops close two scenes.
    void replace(RefPtr<Scene> scene);
    void push(RefPtr<Scene> scene);
    void pop();
    void popToRoot();
    // Takes the place of all that are on the stack.
    void replaceAll(RefPtr<Scene> scene);
    // Replaces through a fade, by way of a colour. Both scenes stand still until the new one enters.
    void fadeTo(RefPtr<Scene> scene, float seconds, Color by = Black);
    // Makes what was asked for so far take effect now. A scene uncovered by it runs from the next tick on.
    void applyChanges();
    Scene* scene() const;
    // How many scenes stand on the stack, the running one included.
    size_t depth() const;
    bool isFading() const;
    // The device's own views: drawn above every scene, and running whatever happens to those below.
    Scene& overlay();

    // The design area in points, shown whole in the middle of the frame, which is in pixels.
    void setDesignSize(Size points);
    Size winSize() const { return m_designSize; }
    void setFrameSize(Size pixels);
    Size frameSize() const { return m_frameSize; }
    // Frame pixels in a point.
    float viewScale() const;
    // Picture pixels in a point.
    void setContentScale(float pixels) { m_contentScale = pixels; }
    float contentScale() const { return m_contentScale; }
    // Tiles the bars left and right of the design area.
    void setBackdrop(std::string path) { m_backdrop = std::move(path); }
    const std::string& backdrop() const { return m_backdrop; }
    // From design points to frame pixels from the upper-left corner, y down.
    Transform toFrame() const;
    Point pointFromFrame(Point pixelsFromUpperLeft) const;

    // The game's time. The host ticks at the interval; a time scale makes every tick last longer.
    void setFrameInterval(double seconds) { m_frameInterval = seconds; }
    double frameInterval() const { return m_frameInterval; }
    void setTimeScale(float scale) { m_timeScale = scale; }
    float timeScale() const { return m_timeScale; }
    // Of the tick under way, or the next one between two.
    uint64_t tickNumber() const { return m_tick; }
    void tick(double seconds);
    void tick() { tick(m_frameInterval); }
    // In the background nothing ticks; what was running keeps its state. No finger stays down.
    void pause();
    void resume() { m_paused = false; }
    bool isPaused() const { return m_paused; }

    // Input, taken in at the start of the next tick. Each finger keeps a number of its own while it is down.
    void touchDown(Point designPoint, int finger = 0);
    void touchMove(Point designPoint, int finger = 0);
    void touchUp(Point designPoint, int finger = 0);
    void touchCancel(int finger = 0);
    // Who follows the finger.
    std::vector<RefPtr<Layer>> touchHolders(int finger = 0) const;
    void backKey();
    void setBackKeyHandler(std::function<void()> handler) { m_backKeyHandler = std::move(handler); }

    // Without it only pictures that are asked for are drawn.
    void setDrawsEachTick(bool draws) { m_drawsEachTick = draws; }
    // Draws the running scene as it stands, or the fade under way.
    void draw(Renderer& renderer);
    // The player wants to leave. The host looks whether it is so, and ends the game.
    void quit() { m_hasQuit = true; }
    bool hasQuit() const { return m_hasQuit; }
    // Lets go of every scene; the game has ended.
    void end();

private:
    friend class Node;
    struct Stack;

    Director();
    ~Director();
    void takeInput();
    void collectWorkers(Node& node);
    void runWorkers(float seconds);
    void endFade();
    void drawFade(Renderer& renderer, const Transform& frame);
    void keepUntilTickEnds(RefPtr<Node> node);

    std::unique_ptr<Stack> m_stack;
    std::function<void()> m_backKeyHandler;
    std::string m_backdrop;
    Size m_designSize{320, 568};
    Size m_frameSize{640, 1136};
    float m_contentScale = 2;
    float m_timeScale = 1;
    double m_frameInterval = 1.0 / 60;
    uint64_t m_tick = 0;
    bool m_paused = false;
    bool m_drawsEachTick = true;
    bool m_hasQuit = false;
};
