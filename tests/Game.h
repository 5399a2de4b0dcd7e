#pragma once

#include <gtest/gtest.h>

#include <memory>
#include <optional>
#include <source_location>
#include <string>

#include "app/App.h"
#include "app/Console.h"
#include "app/Pilot.h"
#include "engine/Director.h"
#include "server/GameServer.h"
#include "tests/engine/TemporaryFolder.h"
#include "tests/SameMorning.h"

// The whole game for one test: a fresh phone, a server of its own, seeded chance, and time that only the test
// moves. It fails the test when a screen asked for a picture that is not there.
class Game {
public:
    enum class Draws { Nothing, Pictures };

    explicit Game(Draws draws = Draws::Nothing);
    ~Game();
    Game(const Game&) = delete;
    Game& operator=(const Game&) = delete;

    // Ends the app as if it were killed, and starts it again on the same phone.
    void restart();
    // Goes on with another phone, on which the game has never run.
    void changePhone();
    // And back to the first one.
    void returnToFirstPhone();

    // Waits for the title, and taps it anywhere.
    void leaveTitle();
    // From the icon to the home screen, and past what a login shows there.
    void comeHome();
    // Closes all of that.
    void greet();

    // Each fails the test when it cannot be done, in the line that asked for it.
    using Line = std::source_location;
    void tap(const std::string& where, Line line = Line::current()) { check(m_pilot->tap(where), line); }
    void hold(const std::string& where, double seconds, Line line = Line::current())
    {
        check(m_pilot->hold(where, seconds), line);
    }
    void drag(Point from, Point to, double seconds = 0.3) { m_pilot->drag(from, to, seconds); }
    void type(const std::string& text, Line line = Line::current()) { check(m_pilot->type(text), line); }
    // Waits for a pop-up that has this button, as "Yes", and says this; presses it once it has opened.
    void answer(const std::string& button, const std::string& question = "", Line line = Line::current());
    void back() { m_pilot->back(); }
    void run(double seconds) { m_pilot->run(seconds); }
    void tick(int frames)
    {
        while (frames-- > 0) m_pilot->tick();
    }
    void shoot(const std::string& file, Line line = Line::current()) { check(m_pilot->shoot(file), line); }
    void until(const std::string& what, double seconds = LongestWait, Line line = Line::current())
    {
        check(m_pilot->runUntil(what, seconds), line);
    }
    // Until a screen of this class runs and, where one is named, a picture or text is to be seen on it.
    template <class Screen>
    Screen* until(const std::string& what = "", double seconds = LongestWait, Line line = Line::current())
    {
        bool came =
            m_pilot->runUntil([&] { return screen<Screen>() && (what.empty() || sees(what)); }, seconds);
        check(came ? "" : "the screen has not come", line);
        return screen<Screen>();
    }

    // The running screen, when it is of this class.
    template <class Screen>
    Screen* screen() const
    {
        Scene* scene = Director::get().scene();
        return scene ? dynamic_cast<Screen*>(scene->layer()) : nullptr;
    }
    bool sees(const std::string& what) const { return m_pilot->sees(what); }
    GameServer& server() { return *m_server; }
    // Gives things as the server's console does, "KIND:ID:NUM,...", and comes home with them.
    void give(const std::string& things);
    // What the latest request of the path said, without the flags and the player's id.
    Dictionary said(const std::string& path);
    App& app() { return *m_app; }
    Desktop& device() { return m_app->device(); }
    Console console() { return Console(*m_app, m_server.get()); }

private:
    static constexpr double LongestWait = 30;
    static constexpr const char* FirstPhone = "game";

    void start();
    // Shows where the game stood when something went wrong.
    void check(const std::string& problem, Line line = Line::current());

    SameMorning m_morning;
    TemporaryFolder m_folder;
    std::string m_phone = FirstPhone;
    Draws m_draws;
    std::unique_ptr<GameServer> m_server;
    std::optional<App> m_app;
    std::optional<Pilot> m_pilot;
};
