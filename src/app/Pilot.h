#pragma once

#include <functional>
#include <map>
#include <optional>
#include <string>
#include <string_view>

#include "app/App.h"
#include "engine/nodes/Layer.h"

// Plays the game as a finger and a pair of eyes would, on time that it steps itself: frames run as fast as
// they can, and wait for the network. The console and the tests play through it.
//
// A place to tap is "x,y" in points, or a button by its picture's path, the end of that path, or its text. A
// button is tapped once it has come and stands still, a place at once.
// What can fail gives what went wrong, or nothing.
class Pilot {
public:
    explicit Pilot(App& app);
    Pilot(const Pilot&) = delete;
    Pilot& operator=(const Pilot&) = delete;

    // Numbers are written alike in every language of the phone.
    static std::optional<double> numberOf(std::string_view text);
    // Reads "x,y".
    static std::optional<Point> pointOf(const std::string& text);
    static bool isOnScreen(Point place);

    void tick();
    void run(double seconds);
    bool runUntil(const std::function<bool()>& condition, double seconds);
    // Until a layer of this class runs, or a picture or text is to be seen.
    std::string runUntil(const std::string& what, double seconds);

    std::string tap(const std::string& where) { return hold(where, 0); }
    std::string hold(const std::string& where, double seconds);
    void drag(Point from, Point to, double seconds);
    // A finger by itself, while others are down. Any number names it.
    std::string press(const std::string& where, int finger = 0);
    void move(Point to, int finger = 0);
    void lift(int finger = 0);
    void back();
    // Into the text box being edited, then return.
    std::string type(const std::string& text);

    // The running screen's class.
    std::string scene() const;
    bool sees(const std::string& what) const;
    // What is to be seen, a node a line: class, tag, middle and size in points, picture or text.
    std::string tree() const;
    std::string shoot(const std::string& file);

private:
    void press(Point place, int finger);

    App& m_app;
    std::map<int, Point> m_fingers;
};
