#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>

#include "device/Desktop.h"
#include "device/Device.h"
#include "engine/drawing/Renderer.h"

// One run of the game: it starts the engine, the device and the first screen on a surface, and leaves nothing
// behind when it ends.
class App {
public:
    using System = Device::System;
    struct Options {
        // Where the app's package lies, and the folder that the game may write to.
        std::string assets;
        std::string data;
        // Where the server's public key lies, when it is not in the package.
        std::string keys;
        // The game server's host; without one, the one the game was built for.
        std::string server;
        // Without a window the game draws off screen, or nothing at all.
        SDL_Window* window = nullptr;
        Size surface{640, 1136};
        bool draws = true;
        System system = System::Android;
        // Makes chance repeat itself.
        std::optional<uint32_t> seed;
    };

    explicit App(const Options& options);
    ~App();
    App(const App&) = delete;
    App& operator=(const App&) = delete;

    // In points, for a frame in pixels.
    static Size designSizeFor(Size frame, System system);

    // Ticks when the next frame is due, and waits for that moment.
    void frame();
    void backKey();
    void enterBackground();
    void enterForeground();
    // The game goes on without a surface; textures find their pixels again on the next one.
    void loseSurface();
    void makeSurface(SDL_Window* window, Size pixels);

    Desktop& device() { return m_device; }

private:
    std::unique_ptr<Renderer> m_renderer;
    Desktop m_device;
    // When the last frame came, and when the next is due, in clock ticks.
    int64_t m_lastFrame = 0, m_nextFrame = 0;
};
