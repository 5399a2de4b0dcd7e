#pragma once

#include <cstdint>
#include <functional>
#include <map>
#include <memory>
#include <mutex>
#include <string>
#include <string_view>
#include <vector>

#include "engine/data/Dictionary.h"

namespace server {
class Failures;
class HttpServer;
class Envelope;
class Realm;
struct HttpAnswer;
struct HttpAsk;
}  // namespace server

// The game's server, for one machine: it checks and answers every request, keeps the players, and serves the
// files and web pages. It works on threads of its own; every call here may come from any thread.
class GameServer {
public:
    struct Asked {
        std::string method;
        std::string path;
        // As it came: the part of the address behind the question mark, or the body.
        std::string text;
        // What an envelope held.
        Dictionary request;
        std::string userAgent;
    };
    struct Options {
        // For the players, for "public_key.der" as the game needs it, and for the other half when no file is
        // named for it.
        std::string dataFolder;
        // What the game downloads.
        std::string assetFolder;
        // "" for the world that comes with the server.
        std::string worldFolder;
        // Servers may share a key; it is made when it is missing.
        std::string keyFile;
        // Chance repeats itself with the same seed; 0 is another one each time.
        uint32_t seed = 0;
        // 0 for any free one.
        int port = 0;
        // Told of each request of the game, says what is wrong with it, or nothing. Called on any thread.
        std::function<std::string(const Asked&)> findFault = nullptr;
    };

    // Nothing, and why, when it cannot start.
    static std::unique_ptr<GameServer> start(const Options& options, std::string* fault = nullptr);
    ~GameServer();

    int port() const;
    // Host and port, as the game's settings have them.
    std::string address() const;
    std::string publicKey() const;

    // A line of the console, without the word "server", and what it has to say, or "error: why". An empty one
    // tells what there is.
    std::string command(std::string_view line);

    // The next requests of the path go wrong. What: a status as "404"; "empty", "cut", "badsign"; "silent"
    // for no answer at all; or a reply code as "MAINTENANCE". False when it is none of these. "*" is every
    // path.
    bool fail(const std::string& path, const std::string& what = "503", int times = 1);
    void failOnce(const std::string& path) { fail(path); }
    // The next request of the path is answered with this text as it is.
    void answerOnce(const std::string& path, std::string text);
    void step(double seconds);
    // Everyone who has played since the start has won a stage of an event or a story, or the main quest up to
    // a stage. The phones hear of it at the next login. False for an unknown one.
    bool win(int32_t stage_id);
    // The same up to a level. False for an unknown one.
    bool raise(int32_t lv);
    // Whether new players go through the tutorial, as they do at first, or have it behind them.
    void setTutorial(bool on);
    // Whether every request that does not ask to be spared of it is told of maintenance.
    void setMaintenance(bool on);
    // Things as "2:21:1,3:9:50", by their kinds as rewards, their ids and how many, to everyone who has
    // played since the start. Their boxes grow when there is no room. False when there is nothing to give.
    bool give(const std::string& things);

    // Since the last call; the latest thousand of them.
    std::vector<Asked> requests();
    // What no honest game asks, as "chara/set_lock.php: missing: lock_data": a wrong key or value, a path
    // that nobody serves, a broken seal. Since the last call; a test fails when something is left.
    std::vector<std::string> takeRefused();
    // Since the start.
    int gets(const std::string& path) const { return count("GET", path); }
    int posts(const std::string& path) const { return count("POST", path); }
    // How often requests of the path have changed a player.
    int changes(const std::string& path) const;

private:
    GameServer();
    server::HttpAnswer answer(const server::HttpAsk& ask);
    server::HttpAnswer answerGet(const server::HttpAsk& ask) const;
    // Whether anything answers there.
    bool isServed(const std::string& path);
    bool hasPlayers();
    Dictionary refusal(const std::string& path, const Value& code) const;
    void refuse(std::string what);
    int count(const std::string& method, const std::string& path) const;

    mutable std::mutex m_mutex;
    std::unique_ptr<server::Envelope> m_envelope;
    std::unique_ptr<server::Realm> m_realm;
    std::unique_ptr<server::Failures> m_failures;
    std::vector<Asked> m_asked;
    std::vector<std::string> m_refused;
    std::map<std::pair<std::string, std::string>, int> m_counts;
    std::function<std::string(const Asked&)> m_findFault;
    std::unique_ptr<server::HttpServer> m_http;
};
