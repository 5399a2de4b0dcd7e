/*
 * Turns a line of text into one act on the game and a text answer. The public execute cuts off the
 * first word, hands the rest to the private one and builds the answer from its output, the
 * device's log and the problem, if any. The private one picks the command and mostly passes it to
 * the pilot; an empty result means success. takeWord and takeSeconds both eat from the text they
 * are given, so what is left over afterwards shows whether the arguments were well formed.
 */
#include "app/Console.h"

#include <algorithm>
#include <charconv>
#include <optional>

#include "app/Gallery.h"
#include "engine/Clock.h"
#include "engine/Director.h"
#include "server/GameServer.h"
#include "server/Text.h"

namespace {

// Used when until names no time of its own.
constexpr double LongestWait = 30;
constexpr double DragSeconds = 0.3;
constexpr std::string_view Error = "error: ";

// Also takes the blanks behind the word: "tap  12,40" gives "tap" and leaves "12,40". Without a
// blank the whole text is the word and nothing is left; an empty text gives an empty word.
std::string takeWord(std::string& text)
{
    size_t end = std::min(text.find(' '), text.size());
    std::string word = text.substr(0, end);
    text.erase(0, text.find_first_not_of(' ', end));
    return word;
}

// Takes the seconds at the end off, when they stand behind a blank or alone.
std::optional<double> takeSeconds(std::string& text)
{
    // "Start game 5" gives 5 and leaves "Start game", while "5" alone leaves nothing.
    size_t blank = text.rfind(' ');
    size_t start = blank == std::string::npos ? 0 : blank + 1;
    const std::optional<double> seconds = Pilot::numberOf(std::string_view(text).substr(start));
    // A number out of range stays in the text, like any other word, so that callers can tell that
    // something was left over.
    if (!seconds || *seconds < 0 || *seconds >= 1e9) return std::nullopt;
    text.erase(start == 0 ? 0 : blank);
    return seconds;
}

}  // namespace

// The app is kept by reference and must outlive the console. The server may be null; then clock
// and server answer with an error and the other commands work as usual.
Console::Console(App& app, GameServer* server) : m_app(app), m_server(server), m_pilot(app) {}

std::string Console::execute(const std::string& line)
{
    std::string arguments(server::trimmed(line));
    std::string command = takeWord(arguments);
    std::string output;
    std::string problem = execute(command, arguments, output);
    // The log is added after failed commands too, ahead of the closing line.
    for (const std::string& noted : m_app.device().takeLog()) output += "device: " + noted + "\n";
    return output + (problem.empty() ? "ok\n" : std::string(Error) + problem + "\n");
}

// The place is worked out first because two of the three forms may carry one. For down it need not
// be a point, as the pilot gets the text itself; move insists on one.
std::string Console::moveFinger(std::string arguments)
{
    const std::string number = takeWord(arguments);
    const std::string what = takeWord(arguments);
    const auto place = Pilot::pointOf(arguments);
    int finger = 0;
    const auto [end, error] = std::from_chars(number.data(), number.data() + number.size(), finger);
    if (place && !Pilot::isOnScreen(*place)) return arguments + " is off the screen";
    // The whole word has to be the number: "1x" stops before its end and is refused, and an empty
    // word gives an error.
    if (error == std::errc() && end == number.data() + number.size()) {
        if (what == "down" && !arguments.empty()) return m_pilot.press(arguments, finger);
        // The comma makes the call and then returns the empty text that means success.
        if (what == "move" && place) return m_pilot.move(*place, finger), "";
        if (what == "up" && arguments.empty()) return m_pilot.lift(finger), "";
    }
    return "finger N down WHERE, finger N move x,y or finger N up";
}

// Gives the problem without the "error: " in front, which the public execute adds. arguments is a
// copy, so it can be eaten up freely.
std::string Console::execute(const std::string& command, std::string arguments, std::string& output)
{
    if (command == "run") {
        auto seconds = takeSeconds(arguments);
        if (!seconds || !arguments.empty()) return "run how long?";
        m_pilot.run(*seconds);
    } else if (command == "until") {
        if (arguments.empty()) return "until what?";
        // Works on a copy, because a lone number is both the thing to wait for and the time:
        // "until 5" waits for "5" for 5 seconds. "until Home 10" waits for "Home" for 10, and
        // "until Home" for 30.
        std::string what = arguments;
        double seconds = takeSeconds(what).value_or(LongestWait);
        return m_pilot.runUntil(what.empty() ? arguments : what, seconds);
    } else if (command == "tap") {
        return arguments.empty() ? "tap where?" : m_pilot.tap(arguments);
    } else if (command == "hold") {
        auto seconds = takeSeconds(arguments);
        // The time has no default here, so a last word that is no number brings the usage back.
        return seconds && !arguments.empty() ? m_pilot.hold(arguments, *seconds) : "hold WHERE SECONDS";
    } else if (command == "drag") {
        auto from = Pilot::pointOf(takeWord(arguments));
        auto to = Pilot::pointOf(takeWord(arguments));
        // A third word that is no time stays in arguments and is caught by the next check.
        double seconds = takeSeconds(arguments).value_or(DragSeconds);
        if (!from || !to || !arguments.empty()) return "drag x,y x,y [SECONDS]";
        if (!Pilot::isOnScreen(*from) || !Pilot::isOnScreen(*to)) return "that is off the screen";
        m_pilot.drag(*from, *to, seconds);
    } else if (command == "finger") {
        return moveFinger(arguments);
    } else if (command == "back") {
        m_pilot.back();
    } else if (command == "type") {
        return m_pilot.type(arguments);
    } else if (command == "shot") {
        return m_pilot.shoot(arguments);
    } else if (command == "tree") {
        output = m_pilot.tree();
    } else if (command == "scene") {
        output = m_pilot.scene() + "\n";
    } else if (command == "gallery") {
        // The back key leaves it.
        Director::get().push(Gallery::scene());
        // Applied at once, so that the gallery does not depend on a run command coming next.
        Director::get().applyChanges();
    } else if (command == "clock") {
        const auto seconds = takeSeconds(arguments);
        if (!seconds || !arguments.empty()) return "clock SECONDS";
        if (!m_server) return "the server is elsewhere";
        // Both read the same clock.
        Clock::shift(*seconds);
    } else if (command == "server") {
        if (!m_server) return "the server is elsewhere";
        output = m_server->command(arguments);
        // The server's own error becomes the problem: its prefix is cut off, since the public
        // execute puts it on again, and output is emptied so that the message does not appear
        // twice.
        if (output.starts_with(Error)) return std::exchange(output, "").substr(Error.size());
    } else {
        return "no such command: " + command;
    }
    return {};
}
