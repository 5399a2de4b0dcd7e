/*
 * Keeps one game in a global object and lets a C host drive it: frames, touches, keys, text and
 * surface changes are passed on to the app, the director or the text box being edited. Calls that
 * reach into the game need a start that has succeeded and no end since. The first command adds a
 * console, and from then on a frame moves no time. Texts given to the host stay owned here, the
 * fault outside the game and the last answer within it.
 */
#include "app/tesmir.h"

#include <filesystem>
#include <memory>
#include <optional>
#include <string>

#include "app/App.h"
#include "app/Console.h"
#include "engine/Clock.h"
#include "engine/data/FolderLock.h"
#include "engine/Director.h"
#include "engine/nodes/EditBox.h"
#include "server/GameServer.h"

namespace {

// Members are destroyed from the last to the first: the console goes before the app and the server
// that it was given, the app before the server, and the folder's lock is let go after them all.
struct Game {
    std::optional<FolderLock> folder;
    std::unique_ptr<GameServer> server;
    std::optional<App> app;
    std::optional<Console> console;
    std::string answer;
};

std::unique_ptr<Game> game;
// Why the last start has failed.
std::string fault;

std::string textOf(const char* text)
{
    return text ? text : "";
}

// Says why when it cannot.
std::string start(const tesmir_options& options)
{
    App::Options start;
    start.assets = textOf(options.assets);
    if (!std::filesystem::is_directory(start.assets + "/Image")) return "no pictures in " + start.assets;
    if (textOf(options.data).empty()) return "no folder to write to";
    // The empty last part makes the path end with a separator, so that names can be added: /tmp/t
    // becomes /tmp/t/, and the game's own folder /tmp/t/game.
    const std::string data = (std::filesystem::absolute(options.data) / "").string();
    start.data = data + "game";
    // Locked before the server and the app are made, so that a second game on the same data is
    // turned away before it has either.
    game->folder.emplace(start.data);
    if (game->folder->isTaken()) return "another game uses " + data;
    start.window = static_cast<SDL_Window*>(options.window);
    start.surface = {float(options.width), float(options.height)};
    start.system = static_cast<App::System>(options.system);
    if (options.seed) start.seed = *options.seed;
    if (options.server) {
        start.server = options.server;
        start.keys = data;
    } else {
        start.keys = data + "server";
        std::string reason;
        // The server has to run before the app is made, because the app is given its address.
        game->server =
            GameServer::start({.dataFolder = start.keys, .assetFolder = start.assets + "/Server"}, &reason);
        if (!game->server) return "no game server: " + reason;
        start.server = game->server->address();
    }
    game->app.emplace(start);
    return Renderer::current() ? "" : "nothing to draw on";
}

}  // namespace

int tesmir_start(const tesmir_options* options)
{
    // The old game goes first, which frees its folder for a new one on the same data.
    game.reset();
    game = std::make_unique<Game>();
    fault = start(*options);
    if (fault.empty()) return 1;
    // Clears away what the failed start has half made. The fault lies outside the game and can
    // still be read.
    tesmir_end();
    return 0;
}

const char* tesmir_fault()
{
    return fault.c_str();
}

void tesmir_end()
{
    game.reset();
    // The console may have taken the clock.
    Clock::release();
}

void tesmir_frame()
{
    // Without the time that only commands move, no frame would ever be due.
    if (game->console) return Director::get().tick(0);
    game->app->frame();
}

int tesmir_has_quit()
{
    return Director::get().hasQuit();
}

void tesmir_touch(tesmir_finger what, int finger, float x, float y)
{
    Director& director = Director::get();
    Point place = director.pointFromFrame({x, y});
    switch (what) {
        case TESMIR_DOWN:
            return director.touchDown(place, finger);
        case TESMIR_MOVE:
            return director.touchMove(place, finger);
        case TESMIR_UP:
            return director.touchUp(place, finger);
        case TESMIR_CANCEL:
            return director.touchCancel(finger);
    }
}

void tesmir_key(tesmir_button key)
{
    // The back key goes to the app even while text is edited; the other keys do nothing without a
    // text box.
    if (key == TESMIR_BACK) return game->app->backKey();
    EditBox* box = EditBox::current();
    if (!box) return;
    if (key == TESMIR_RETURN)
        box->pressReturn();
    else
        box->deleteBackwards();
}

tesmir_keyboard tesmir_wanted_keyboard()
{
    // The box's keyboard is the index, so the order here must be that of its enumeration.
    constexpr tesmir_keyboard Keyboards[] = {TESMIR_ANY, TESMIR_NUMBER, TESMIR_EMAIL, TESMIR_PASSWORD};
    EditBox* box = EditBox::current();
    return box ? Keyboards[int(box->keyboard())] : TESMIR_NONE;
}

void tesmir_text(const char* text)
{
    if (EditBox* box = EditBox::current()) box->insert(text);
}

void tesmir_background()
{
    game->app->enterBackground();
}

void tesmir_foreground()
{
    game->app->enterForeground();
}

void tesmir_surface_lost()
{
    game->app->loseSurface();
}

void tesmir_surface_made(void* window, int width, int height)
{
    game->app->makeSurface(static_cast<SDL_Window*>(window), {float(width), float(height)});
}

const char* tesmir_command(const char* line)
{
    // Made once and kept until the game ends. The server is null here when the game plays against
    // one elsewhere.
    if (!game->console) game->console.emplace(*game->app, game->server.get());
    game->answer = game->console->execute(line);
    return game->answer.c_str();
}
