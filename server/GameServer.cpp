/*
 * Starts the server, answers its requests and carries out console commands. A request comes from
 * the HTTP thread into answer(), which opens its envelope, takes a planned failure, records the
 * request, and then dispatches it or serves a kit answer, page or file. The commands and the
 * public calls change the same realm, failures and records, so m_mutex guards them all. The mutex
 * is not recursive: whoever holds it must not call another method that locks.
 */
#include "server/GameServer.h"

#include <algorithm>
#include <cstdio>
#include <limits>
#include <random>

#include "engine/data/Files.h"
#include "engine/data/FolderLock.h"
#include "server/Catalogue.h"
#include "server/Dispatch.h"
#include "server/Envelope.h"
#include "server/ExtraEvent.h"
#include "server/Failures.h"
#include "server/Kit.h"
#include "server/Pages.h"
#include "server/Quests.h"
#include "server/Stories.h"
#include "server/Text.h"
#include "server/Tower.h"

using namespace server;

namespace {

constexpr const char* Usage = R"(requests                   what was asked since the last time
fail PATH [WHAT] [TIMES]   the next requests of a path go wrong: a status, empty, cut, badsign, silent or a code
clock SECONDS              moves the server's time
win STAGE                  for who plays, to be seen at the next login; in the main quest all up to that stage
level LEVEL                raises who plays, to be seen at the next login
tutorial on|off            whether new players go through it
maintenance on|off         whether the game is told that there is one
mail ADDRESS               the key to a new password that was sent there last
give KIND:ID:NUM[,...]     to who plays, to be seen at the next login: 1 characters, 2 weapons, 3 materials,
                           4 items, 5 gold, 6 diamonds, 7 glory, 8 fate
)";
// Put before a failure's word it gives a key of the constants: "MAINTENANCE" becomes
// "DEF_RETURN_CODE_MAINTENANCE".
constexpr const char* CodePrefix = "DEF_RETURN_CODE_";
// Of what was asked, while nobody wants to know.
constexpr size_t MostKept = 1000;

// When no key can be read from the path, a new one is made and written there, so that the next
// start finds the same. Null means that the new key could not be saved.
std::unique_ptr<Envelope> readKey(const std::string& path)
{
    std::optional<PrivateKey> key = PrivateKey::fromFile(path);
    if (!key) {
        key = PrivateKey::generate();
        if (!key->save(path)) return nullptr;
    }
    return std::make_unique<Envelope>(*key);
}

}  // namespace

std::unique_ptr<GameServer> GameServer::start(const Options& options, std::string* fault)
{
    std::string ignored;
    // Lets each step below give its reason without asking whether the caller wants it.
    std::string& reason = fault ? *fault : ignored;
    std::unique_ptr<GameServer> server(new GameServer);
    server->m_findFault = options.findFault;
    const std::string data = options.dataFolder + "/";
    const auto folder = std::make_shared<FolderLock>(options.dataFolder);
    if (folder->isTaken()) {
        reason = "another server uses " + options.dataFolder;
        return nullptr;
    }
    server->m_envelope = readKey(options.keyFile.empty() ? data + "key.der" : options.keyFile);
    if (!server->m_envelope || !Files::write(data + "public_key.der", server->publicKey())) {
        reason = "no key can be kept in " + data;
        return nullptr;
    }
    // The port is known before the world, and nobody is answered until all is there. The folder is the
    // server's as long as it answers.
    std::unique_lock lock(server->m_mutex);
    // Requests that arrive now wait in answer() for the mutex. If the start fails after this, the
    // lock goes before the server does, being declared later, and those requests find no realm and
    // get a 503.
    server->m_http = HttpServer::start(
        options.port, [raw = server.get(), folder](const HttpAsk& ask) { return raw->answer(ask); });
    if (!server->m_http) {
        reason = "port " + std::to_string(options.port) + " is taken";
        return nullptr;
    }
    // The world is read with the server's address, which needs the port that m_http has by now.
    std::optional<World> world = World::read(options.worldFolder.empty() ? TESMIR_WORLD : options.worldFolder,
                                             server->address(), reason);
    if (!world) return nullptr;
    server->m_realm = std::make_unique<Realm>(std::move(*world), Assets(options.assetFolder), data,
                                              options.seed ? options.seed : std::random_device()());
    server->m_realm->address = server->address();
    // Borrowed: m_envelope is declared before m_realm, so it is destroyed after it.
    server->m_realm->envelope = server->m_envelope.get();
    return server;
}

// Defined here, like the destructor, because the header only declares the types that the unique
// pointers own.
GameServer::GameServer() : m_failures(std::make_unique<Failures>()) {}

GameServer::~GameServer()
{
    // The callback holds a bare pointer to this object, so the HTTP server goes first, while the
    // realm and the envelope still exist. The mutex is not taken, so an answer under way can
    // finish.
    m_http.reset();
}

// Needs m_http, so start() can ask for it only once the listener is there.
int GameServer::port() const
{
    return m_http->port();
}

std::string GameServer::address() const
{
    return "127.0.0.1:" + std::to_string(port());
}

std::string GameServer::publicKey() const
{
    return m_envelope->publicKey();
}

// Takes no lock for the whole line, because the methods it calls lock for themselves. Only "mail"
// reads the realm directly and locks on its own.
std::string GameServer::command(std::string_view line)
{
    // Each call shortens the line by one word. A word that is not there comes out empty, and the
    // defaults below rely on that.
    auto nextWord = [&line] {
        line = trimmed(line);
        return std::string(takeUntil(line, " "));
    };
    const std::string name = nextWord();
    if (name.empty()) return Usage;
    if (name == "requests") {
        std::string text;
        for (const Asked& asked : requests()) {
            text += asked.method + " " + asked.path;
            for (const auto& [key, value] : asked.request) text += " " + key;
            text += "\n";
        }
        return text;
    }
    const std::string first = nextWord();
    if (name == "fail") {
        const std::string what = nextWord();
        const std::string times = nextWord();
        if (!isServed(first)) return "error: nobody serves " + first;
        // "fail PATH" alone means a single 503; "fail PATH cut 2" cuts the next two replies.
        if (fail(first, what.empty() ? "503" : what, times.empty() ? 1 : int(toNumber(times)))) return "";
        return "error: " + first + " cannot fail by " + what;
    }
    if (name == "clock") {
        const double seconds = toReal(first);
        if (seconds == 0) return "error: clock SECONDS";
        step(seconds);
        return "";
    }
    if ((name == "win" || name == "give" || name == "level") && !hasPlayers())
        return "error: nobody has logged in yet";
    if (name == "win") return win(int32_t(toNumber(first))) ? "" : "error: win STAGE";
    if (name == "level") return raise(int32_t(toNumber(first))) ? "" : "error: level LEVEL";
    if (name == "tutorial" || name == "maintenance") {
        if (first != "on" && first != "off") return "error: " + name + " on|off";
        name == "tutorial" ? setTutorial(first == "on") : setMaintenance(first == "on");
        return "";
    }
    if (name == "mail") {
        std::lock_guard lock(m_mutex);
        return m_realm->accounts.members.dictionary("email " + first).text("reset_key");
    }
    if (name == "give")
        return give(first) ? "" : "error: give KIND:ID:NUM[,...], as much as there is room for";
    return "error: no such command: " + name;
}

// The page is made with an empty query merely to learn whether there is one, and a file counts
// when the assets know a digest for it.
bool GameServer::isServed(const std::string& path)
{
    std::lock_guard lock(m_mutex);
    return path == "*" || serves(path) || Kit::serves(path) || makePage(*m_realm, path, "") ||
           !m_realm->assets.md5(path).empty();
}

bool GameServer::fail(const std::string& path, const std::string& what, int times)
{
    std::lock_guard lock(m_mutex);
    static constexpr std::string_view Words[] = {"empty", "cut", "silent"};
    // These failures need an envelope to show in: a false proof, or a reply code that the
    // constants know. The others are a word of the list or a status from 100 up, so "404" passes
    // and "99" does not.
    const bool isSealed = what == "badsign" || m_realm->world.table("constants").has(CodePrefix + what);
    // The publisher's kit knows neither signatures nor codes.
    if (isSealed ? Kit::serves(path) : !std::ranges::count(Words, what) && toNumber(what) < 100) return false;
    // Replaces a failure still waiting for this path; their times do not add up.
    m_failures->add(path, {what, "", times});
    return true;
}

void GameServer::answerOnce(const std::string& path, std::string text)
{
    std::lock_guard lock(m_mutex);
    // "text" is a word between this method and Failures::Failure::atOnce(), which sends the text
    // without sealing it. fail() does not list it.
    m_failures->add(path, {"text", std::move(text), 1});
}

void GameServer::step(double seconds)
{
    std::lock_guard lock(m_mutex);
    m_realm->step(seconds);
}

bool GameServer::hasPlayers()
{
    std::lock_guard lock(m_mutex);
    return !m_realm->players.active().empty();
}

bool GameServer::win(int32_t stage_id)
{
    std::lock_guard lock(m_mutex);
    // The id is looked up in all five tables, and each one that has it is cleared below.
    const auto isIn = [&](const char* table) { return m_realm->world.record(table, stage_id).exists(); };
    const bool isOfStory = isIn("story_map_stages"), isOfEvent = isIn("event_stages"),
               isOfTower = isIn("tower_stages"), isOfExtra = isIn("extra_stages"), isOfMain = isIn("stages");
    for (Player* player : m_realm->players.active()) {
        Reply ignored;
        if (isOfStory) clearStoryStage(*player, stage_id, ignored);
        if (isOfEvent) clearEventStage(*player, stage_id);
        if (isOfTower) {
            enterTower(*player);
            clearTowerBlock(*player, {.stage_id = uint32_t(stage_id)}, ignored);
        }
        if (isOfExtra) clearExtraStage(*player, {.stage_id = uint32_t(stage_id)}, ignored);
        // Wins the player's current stage again and again until clear_id reaches the wanted one.
        // It ends only because clearStage moves the player on; who is already that far is left
        // alone.
        while (isOfMain && player->status.clear_id < stage_id)
            clearStage(*player, player->status.stage_id, {600, 1}, {});
    }
    // keep() stands first so that an unknown stage does not skip it.
    return m_realm->players.keep() && (isOfStory || isOfEvent || isOfTower || isOfExtra || isOfMain);
}

bool GameServer::raise(int32_t lv)
{
    std::lock_guard lock(m_mutex);
    const Dictionary& level = m_realm->world.record("levels", lv);
    // Adds only what is missing: if the level needs 1200 and the player has 900, that is 300; with
    // 1500 it is 0, so nobody loses experience.
    for (Player* player : m_realm->players.active())
        player->addExp(std::max(0, int32_t(level.number("exp")) - player->status.exp));
    return m_realm->players.keep() && level.exists();
}

void GameServer::setTutorial(bool on)
{
    std::lock_guard lock(m_mutex);
    m_realm->hasTutorial = on;
}

void GameServer::setMaintenance(bool on)
{
    std::lock_guard lock(m_mutex);
    // Clears any other failure set for "*" as well. The new one has so many times that counting
    // down does not end it in practice, but a failure of a single path still goes before it.
    m_failures->remove("*");
    if (on) m_failures->add("*", {"MAINTENANCE", "", std::numeric_limits<int>::max()});
}

bool GameServer::give(const std::string& things)
{
    std::lock_guard lock(m_mutex);
    const _Define& d = m_realm->define();
    const std::vector<_NamedRewardData> given = readRewards(m_realm->world, things);
    // One thing without a name refuses the whole list, before any player has been given anything.
    if (given.empty() || std::ranges::any_of(given, &std::string::empty, &_NamedRewardData::name))
        return false;
    bool isDone = true;
    for (Player* player : m_realm->players.active())
        for (const _NamedRewardData& thing : given) {
            // Only when the first try fails does the matching box grow, by the number of things:
            // 100 places and 5 weapons make 105. The sum is reckoned as int and held at 32767, the
            // most that the int16_t field can carry.
            if (player->take(thing)) continue;
            // Boxes grow for it. A currency that would pass its limit does not come.
            for (const auto& [kind, room] : {std::pair(d.DEF_REWARD_KIND_CHARA, &_UserStatus::chara_max),
                                             {d.DEF_REWARD_KIND_WEAPON, &_UserStatus::weapon_max},
                                             {d.DEF_REWARD_KIND_MATERIAL, &_UserStatus::material_max}})
                if (thing.kind == kind)
                    player->status.*room = static_cast<int16_t>(
                        std::min(player->status.*room + thing.num, int(std::numeric_limits<int16_t>::max())));
            // take() stands before isDone so that one failure does not keep the later things and
            // players from getting theirs.
            isDone = player->take(thing) && isDone;
        }
    return m_realm->players.keep() && isDone;
}

std::vector<GameServer::Asked> GameServer::requests()
{
    std::lock_guard lock(m_mutex);
    // Handing over and emptying are one step under the lock, so no request is lost or told twice.
    return std::exchange(m_asked, {});
}

std::vector<std::string> GameServer::takeRefused()
{
    std::lock_guard lock(m_mutex);
    return std::exchange(m_refused, {});
}

int GameServer::count(const std::string& method, const std::string& path) const
{
    std::lock_guard lock(m_mutex);
    const auto place = m_counts.find({method, path});
    return place == m_counts.end() ? 0 : place->second;
}

int GameServer::changes(const std::string& path) const
{
    std::lock_guard lock(m_mutex);
    const auto place = m_realm->changes.find(path);
    return place == m_realm->changes.end() ? 0 : place->second;
}

// Holds the mutex from start to end, so requests are answered one after another and a handler sees
// no half-made change.
HttpAnswer GameServer::answer(const HttpAsk& ask)
{
    std::lock_guard lock(m_mutex);
    if (!m_realm) return {.status = 503};
    const bool isKit = Kit::serves(ask.path);
    // Only a POST outside the kit has an envelope; everything else is read by Kit::read.
    const bool isSealed = ask.method == "POST" && !isKit;
    const Dictionary request = isSealed ? m_envelope->open(ask.body) : Kit::read(ask);
    const Failures::Failure failure = m_failures->take(ask, request, isSealed);
    // The client's own repetition of a silent request leaves before the counting, so it is counted
    // and recorded once.
    if (failure.is("silent") && !ask.isFirst) return {.end = HttpAnswer::End::Silent};

    ++m_counts[{ask.method, ask.path}];
    // Drops the oldest entry at the limit, so a server that nobody asks does not grow without end.
    if (m_asked.size() == MostKept) m_asked.erase(m_asked.begin());
    m_asked.push_back(
        {ask.method, ask.path, ask.method == "POST" ? ask.body : ask.query, request, ask.userAgent});
    // Called with the mutex held: m_findFault must not call a locking method of this server, or it
    // would wait for itself. A request whose envelope did not open is not shown to it.
    if (isSealed && request.exists() && m_findFault)
        if (const std::string fault = m_findFault(m_asked.back()); !fault.empty())
            refuse(ask.path + ": " + fault);
    // Comes after the recording, so requests that fail at once still show up in requests() and the
    // counts.
    if (const std::optional<HttpAnswer> atOnce = failure.atOnce()) return *atOnce;

    HttpAnswer answer;
    if (isSealed) {
        // A failure that names a reply code is answered by that code alone, without dispatching.
        // With "cut" or "badsign" the handler still runs, so what it changes stays although the
        // reply is spoiled.
        const Value* code = m_realm->world.table("constants").find(CodePrefix + failure.what);
        std::string fault;
        const std::string reply =
            code ? toJson(refusal(ask.path, *code)) : dispatch(*m_realm, ask, request, fault);
        if (!fault.empty()) refuse(ask.path + ": " + fault);
        answer = {.type = "application/json; charset=utf-8",
                  .body = m_envelope->seal(reply, !failure.is("badsign"))};
    } else {
        answer = isKit ? Kit::answer(*m_realm, ask.path, request) : answerGet(ask);
    }
    // The answer is complete by now; only its delivery is broken off, for sealed and plain replies
    // alike.
    if (failure.is("cut")) answer.end = HttpAnswer::End::Cut;
    return answer;
}

// Who asks for the constants gets them all the same: without them no code means anything.
Dictionary GameServer::refusal(const std::string& path, const Value& code) const
{
    Dictionary reply{{"code", code}};
    if (path == "define/download.php" || path == "cache/del_dl_list.php")
        reply.set("define_data", m_realm->world.table("constants"));
    return reply;
}

// Takes no lock, because answer() already holds it. The line goes to stderr at once, and the
// latest thousand stay for takeRefused().
void GameServer::refuse(std::string what)
{
    std::fprintf(stderr, "refused: %s\n", what.c_str());
    if (m_refused.size() == MostKept) m_refused.erase(m_refused.begin());
    m_refused.push_back(std::move(what));
}

HttpAnswer GameServer::answerGet(const HttpAsk& ask) const
{
    // Pages go before files, so a page hides a file of the same path.
    if (std::optional<std::string> page = makePage(*m_realm, ask.path, ask.query))
        return {.type = "text/html; charset=utf-8", .body = std::move(*page)};
    // The web pages show the game's pictures at addresses of their own.
    constexpr std::string_view Web = "webview/";
    // "webview/a.png" is read as "a.png"; a path without the prefix is read as it stands.
    if (std::optional<std::string> file =
            m_realm->assets.read(ask.path.starts_with(Web) ? ask.path.substr(Web.size()) : ask.path))
        return {.type = "application/octet-stream", .body = std::move(*file)};
    return {.status = 404};
}
