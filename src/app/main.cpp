/*
 * Turns the command line into options, starts one game with them and drives it until it quits,
 * either with window events and frames or with lines from standard input. The options hold bare
 * pointers to texts and numbers that main keeps alive until the game has ended. A window is made
 * before the game starts and destroyed after it ends, since the game draws on it. The exit code is
 * 0 after a good run, 1 when the start or a console command has failed, and 2 for a bad command
 * line.
 */
#include <malloc.h>
#include <SDL.h>

#include <algorithm>
#include <cstdio>
#include <cstdlib>
#include <iostream>
#include <string>
#include <string_view>

#include "app/tesmir.h"

// The desktop as the game's host: a window for a screen, the mouse or fingers on it, Escape for the back key.
// Or no window at all, and commands from standard input.
namespace {

constexpr const char* Usage = R"(play [--size WxH] [--data DIR] [--seed N] [--server HOST] [--console]
  --size WxH     the window in pixels (640x1136, or what the screen has room for)
  --data DIR     where the game and its server keep what they know
  --seed N       chance repeats itself
  --server HOST  a game server elsewhere
  --console      no window: commands from standard input, one a line
)";

// The mouse's number among the fingers.
constexpr int Mouse = -1;

// Once they are set, options.seed points at the seed beside it and options.data into the text of
// data. A copy of this struct would still point into the first one.
struct Arguments {
    tesmir_options options{.assets = TESMIR_ASSETS, .width = 640, .height = 1136};
    unsigned seed = 0;
    std::string data;
    bool isSized = false;
    bool console = false;
};

bool read(int count, char** words, Arguments& arguments)
{
    auto& options = arguments.options;
    for (int i = 1; i < count; ++i) {
        std::string option = words[i];
        // The usage text doubles as the list of options, so a new one must stand there between two
        // spaces before it can be read.
        if (std::string_view(Usage).find(" " + option + " ") == std::string_view::npos) {
            std::fprintf(stderr, "no such option: %s\n", option.c_str());
            return false;
        }
        if (option == "--console") {
            arguments.console = true;
            continue;
        }
        // A missing value becomes an empty text, which no option takes: isRight starts out false
        // for it, and sscanf finds no fields in it.
        const char* value = i + 1 < count ? words[++i] : "";
        char rest = 0;
        bool isRight = *value;
        if (option == "--size") {
            // The last %c catches what is left over: 640x1136 fills two fields and passes,
            // 640x1136a fills three and is refused. Five digits at most are read for each side,
            // which keeps the numbers within an int.
            isRight = std::sscanf(value, "%5dx%5d%c", &options.width, &options.height, &rest) == 2 &&
                      options.width > 0 && options.height > 0;
            // A size that was asked for is used as it is, and not fitted to the screen.
            arguments.isSized = true;
        } else if (option == "--seed") {
            isRight = std::sscanf(value, "%u%c", &arguments.seed, &rest) == 1;
            options.seed = &arguments.seed;
        } else if (option == "--data") {
            arguments.data = value;
        } else {
            options.server = value;
        }
        if (!isRight) {
            std::fprintf(stderr, "%s has no such value: \"%s\"\n", option.c_str(), value);
            return false;
        }
    }
    return true;
}

// Ends with 1 when a command has failed, so that scripts are tests.
int runConsole()
{
    int result = 0;
    // Whether the game has quit is asked first, so that no further line is waited for after a
    // command that ends it.
    for (std::string line; !tesmir_has_quit() && std::getline(std::cin, line) && line != "quit";) {
        // Copied at once, because the game's own text is good only until the next command.
        std::string answer = tesmir_command(line.c_str());
        std::cout << answer << std::flush;
        if (!answer.ends_with("ok\n")) result = 1;
    }
    // The input is still good after the word quit or when the game has quit, and that end is
    // answered with ok. When the input has simply run out, nothing is written.
    if (std::cin) std::cout << "ok" << std::endl;
    return result;
}

// On a touch screen. Touch pads speak as the mouse does.
void touch(const SDL_TouchFingerEvent& event, SDL_Window* window)
{
    if (SDL_GetTouchDeviceType(event.touchId) != SDL_TOUCH_DEVICE_DIRECT) return;
    const tesmir_finger what = event.type == SDL_FINGERDOWN ? TESMIR_DOWN
                               : event.type == SDL_FINGERUP ? TESMIR_UP
                                                            : TESMIR_MOVE;
    int width = 0, height = 0;
    SDL_GetWindowSize(window, &width, &height);
    // SDL gives a finger's place as a part of the window from 0 to 1, while the mouse comes in
    // window units: 0.5 across a window 640 wide becomes 320.
    tesmir_touch(what, int(event.fingerId), event.x * float(width), event.y * float(height));
}

void handle(const SDL_Event& event, SDL_Window* window)
{
    switch (event.type) {
        case SDL_FINGERDOWN:
        case SDL_FINGERMOTION:
        case SDL_FINGERUP:
            touch(event.tfinger, window);
            break;
        case SDL_MOUSEBUTTONDOWN:
        case SDL_MOUSEBUTTONUP:
            if (event.button.button == SDL_BUTTON_LEFT)
                tesmir_touch(event.type == SDL_MOUSEBUTTONDOWN ? TESMIR_DOWN : TESMIR_UP, Mouse,
                             float(event.button.x), float(event.button.y));
            break;
        case SDL_MOUSEMOTION:
            // Motion without the left button held is left out, as no finger is down then.
            if (event.motion.state & SDL_BUTTON_LMASK)
                tesmir_touch(TESMIR_MOVE, Mouse, float(event.motion.x), float(event.motion.y));
            break;
        case SDL_TEXTINPUT:
            tesmir_text(event.text.text);
            break;
        case SDL_KEYDOWN:
            if (event.key.keysym.sym == SDLK_ESCAPE) tesmir_key(TESMIR_BACK);
            if (event.key.keysym.sym == SDLK_RETURN) tesmir_key(TESMIR_RETURN);
            if (event.key.keysym.sym == SDLK_BACKSPACE) tesmir_key(TESMIR_DELETE);
            break;
        case SDL_WINDOWEVENT:
            if (event.window.event == SDL_WINDOWEVENT_MINIMIZED) tesmir_background();
            if (event.window.event == SDL_WINDOWEVENT_RESTORED) tesmir_foreground();
            // The old surface has to be given up first, while it can still be read back. The same
            // window then serves again, with its new width in data1 and height in data2.
            if (event.window.event == SDL_WINDOWEVENT_SIZE_CHANGED) {
                tesmir_surface_lost();
                tesmir_surface_made(window, event.window.data1, event.window.data2);
            }
            break;
        default:
            break;
    }
}

// Input methods stay out of the way until there is something to type into.
void showKeyboard(bool wanted)
{
    // Asked after every frame, so SDL is called only when the answer changes.
    if (wanted == bool(SDL_IsTextInputActive())) return;
    wanted ? SDL_StartTextInput() : SDL_StopTextInput();
}

// As large as the screen has room for, in the shape of a phone.
SDL_Window* openWindow(int width, int height, bool isSized)
{
    // Of the window, above the game.
    constexpr int TitleBar = 40;
    // Otherwise SDL would send each touch a second time as a mouse event, and one tap would arrive
    // as two fingers.
    SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");
    SDL_Init(SDL_INIT_VIDEO);
    // Without a display it falls back on windows that nobody sees.
    const char* driver = SDL_GetCurrentVideoDriver();
    // A driver named in the environment is a choice, and even the offscreen one is then used.
    if (driver && std::string_view(driver) == "offscreen" && !SDL_getenv("SDL_VIDEODRIVER")) {
        SDL_SetError("there is no display");
        return nullptr;
    }
    int x = SDL_WINDOWPOS_CENTERED, y = SDL_WINDOWPOS_CENTERED;
    SDL_Rect room;
    if (!isSized && SDL_GetDisplayUsableBounds(0, &room) == 0) {
        room.y += TitleBar;
        room.h -= TitleBar;
        // One factor for both sides keeps the shape, and 1.0 keeps the window from growing. A room
        // of 1024x608 has 568 left below the title bar: the least of 1, 1.6 and 0.5 is 0.5, and
        // 640x1136 becomes 320x568.
        const double fits = std::min({1.0, double(room.w) / width, double(room.h) / height});
        width = int(width * fits);
        height = int(height * fits);
        x = room.x + (room.w - width) / 2;
        y = room.y + (room.h - height) / 2;
    }
    return SDL_CreateWindow("Tesmir", x, y, width, height, SDL_WINDOW_RESIZABLE | SDL_WINDOW_OPENGL);
}

void runWindow(SDL_Window* window)
{
    while (!tesmir_has_quit()) {
        // All waiting events are handled before the frame, so that it can show what they did. A
        // request to close the window ends the loop without another frame.
        for (SDL_Event event; SDL_PollEvent(&event);) {
            if (event.type == SDL_QUIT) return;
            handle(event, window);
        }
        tesmir_frame();
        showKeyboard(tesmir_wanted_keyboard() != TESMIR_NONE);
    }
}

}  // namespace

int main(int count, char** words)
{
    if (count == 2 && std::string_view(words[1]) == "--help") {
        std::fputs(Usage, stdout);
        return 0;
    }
    // The room of freed pictures goes back to the system, and doesn't stay in the heap.
    constexpr int LargestInHeap = 256 * 1024;
    // Setting the threshold also stops glibc from raising it by itself when large blocks are
    // freed, which would put later ones in the heap.
    mallopt(M_MMAP_THRESHOLD, LargestInHeap);
    Arguments arguments;
    if (!read(count, words, arguments)) {
        std::fputs(Usage, stderr);
        return 2;
    }
    auto& options = arguments.options;
    if (arguments.data.empty()) {
        char* folder = SDL_GetPrefPath(nullptr, "tesmir");
        // SDL gives null when it has no such folder, and the current one serves instead. The text
        // is copied before SDL's own is freed.
        arguments.data = folder ? folder : ".";
        SDL_free(folder);
    }
    // Taken only now that the string has its last value, since a later assignment could move its
    // characters.
    options.data = arguments.data.c_str();

    SDL_Window* window = nullptr;
    if (!arguments.console) {
        window = openWindow(options.width, options.height, arguments.isSized);
        if (!window) {
            std::fprintf(stderr, "No window: %s. --console needs none.\n", SDL_GetError());
            return 1;
        }
        // The window may be smaller than the options say, and the game needs the size that it
        // really has.
        SDL_GetWindowSize(window, &options.width, &options.height);
        options.window = window;
    }
    if (!tesmir_start(&options)) {
        std::fprintf(stderr, "The game cannot start: %s.\n", tesmir_fault());
        return 1;
    }
    int result = 0;
    if (arguments.console)
        result = runConsole();
    else
        runWindow(window);
    tesmir_end();
    if (window) SDL_DestroyWindow(window);
    return result;
}
