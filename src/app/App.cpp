/*
 * Brings the engine up, paces its frames and takes it down again. The constructor sets folders,
 * server and chance first, then the director and the drawing surface, then the routes, and last
 * the first scene, which builds on all of these. After that the owner calls frame() over and over;
 * it delivers web answers while it waits and then ticks the director with the time that has
 * passed. The back key, pausing and a lost surface come in between as separate calls. The engine's
 * parts are shared by the whole process, so the destructor has to end them explicitly.
 */
#include "app/App.h"

#include <algorithm>
#include <chrono>
#include <thread>
#include <utility>

#include "battle/BattleRoutes.h"
#include "book/BookRoutes.h"
#include "chara/CharaRoutes.h"
#include "core/DownloadLib.h"
#include "core/Routes.h"
#include "core/TesmirSettings.h"
#include "device/MessageBox.h"
#include "engine/Clock.h"
#include "engine/data/Files.h"
#include "engine/Director.h"
#include "engine/Missing.h"
#include "engine/PerRun.h"
#include "engine/Random.h"
#include "engine/sound/Audio.h"
#include "engine/web/HttpClient.h"
#include "event/EventRoutes.h"
#include "gacha/GachaRoutes.h"
#include "growth/GrowthRoutes.h"
#include "home/HomeRoutes.h"
#include "publisher/StoreBridge.h"
#include "quest/QuestRoutes.h"
#include "shop/ShopRoutes.h"
#include "social/SocialRoutes.h"
#include "startup/StartupRoutes.h"
#include "tutorial/TutorialRoutes.h"
#include "weapon/WeaponRoutes.h"

namespace {

constexpr const char* SearchFolders[] = {"Image", "Sound", "Text", "Other"};
constexpr const char* Backdrop = "All/BG/Space.png";
// However long the app hung, the game does not jump further than this.
constexpr double LongestFrame = 0.25;

}  // namespace

App::App(const Options& options) : m_device(options.window ? Desktop::Mode::Live : Desktop::Mode::Scripted)
{
    Device::setSystem(options.system);
    Files::setAssetRoot(options.assets);
    for (auto* folder : SearchFolders) Files::addSearchFolder(folder);
    if (!options.keys.empty()) Files::addSearchFolder(options.keys);
    Files::setWritableFolder(options.data);
    // Fixed before the first scene is made, so that whatever chance decides in there repeats
    // itself too.
    if (options.seed) Random::fix(*options.seed);
    if (!options.server.empty()) TesmirSettings::setServer(options.server);
    Vantrel::StoreBridge::open();
    Missing::setBringer(DownloadLib::loseFile);
    m_device.store().open();

    Director& director = Director::get();
    // makeSurface sets the same size, but it is not called when nothing is drawn, and then the
    // size has to come from here.
    director.setFrameSize(options.surface);
    if (options.draws) makeSurface(options.window, options.surface);
    director.setDesignSize(designSizeFor(options.surface, options.system));
    director.setContentScale(2);
    director.setBackdrop(Backdrop);
    director.setFrameInterval(1.0 / TesmirSettings::c_default_fps);
    if (options.window) Audio::start();
    fillStartupRoutes();
    fillTutorialRoutes();
    fillHomeRoutes();
    fillBookRoutes();
    fillCharaRoutes();
    fillQuestRoutes();
    fillBattleRoutes();
    fillWeaponRoutes();
    fillGrowthRoutes();
    fillGachaRoutes();
    fillShopRoutes();
    fillSocialRoutes();
    fillEventRoutes();
    // The routes are filled by now, so the first scene can lead to any of them.
    director.replace(routes().start());
    director.applyChanges();
}

// The body runs before the members go, so the director ends while device and renderer still exist.
// m_renderer is declared first and therefore destroyed last.
App::~App()
{
    Director::get().end();
    Audio::stop();
    Run::end();
}

// The width is always 320 points. A 640x1136 frame gets a height of 568; a 768x1024 frame has a
// ratio of 75 and gets 480, except on Android, where it gets 568. The cast cuts off decimals, so
// 75.9 still counts as 75. Frames up to 480 pixels high get 480.
Size App::designSizeFor(Size frame, System system)
{
    bool isSquarish = system != System::Android && int(frame.width / frame.height * 100) == 75;
    return {320, frame.height > 480 && !isSquarish ? 568.0f : 480.0f};
}

// Ticks are microseconds. With an interval of 16666 and a frame due at 100000, waking at 105000
// keeps the rhythm and makes the next one due at 116666. Waking at 150000 is more than an interval
// late, so the count starts afresh from there, at 166666, and the missed frames are not made up.
void App::frame()
{
    Director& director = Director::get();
    auto interval = static_cast<int64_t>(director.frameInterval() * 1'000'000);
    const int64_t next = m_nextFrame;
    using namespace std::chrono;
    // The due tick is turned into a moment of the steady clock once, so that the web wait and the
    // sleep below aim at the same one.
    const auto due = steady_clock::now() + microseconds(next - Clock::ticks());
    const auto early = [due] { return duration<double>(due - steady_clock::now()).count(); };
    // What arrives before the next frame is not kept waiting.
    while (!director.isPaused() && early() > 0 && HttpClient::get().wait(early()))
        HttpClient::get().deliver();
    // Covers the rest of the wait when the loop ended early or never ran, as it does while the
    // director is paused.
    std::this_thread::sleep_until(due);
    int64_t now = Clock::ticks();
    double seconds = (now - std::exchange(m_lastFrame, now)) / 1e6;
    // Waking up a little late does not add up over the frames.
    m_nextFrame = (now - next < interval ? next : now) + interval;
    director.tick(std::min(seconds, LongestFrame));
}

// A message box in front uses the key up; the director gets it when there was none to close.
void App::backKey()
{
    if (!MessageBox::closeFront()) Director::get().backKey();
}

void App::enterBackground()
{
    Director::get().pause();
    Audio::pauseMusic();
    Audio::pauseAllEffects();
}

void App::enterForeground()
{
    Director::get().resume();
    Audio::resumeMusic();
    Audio::resumeAllEffects();
}

void App::loseSurface()
{
    m_renderer = nullptr;
}

// The old renderer goes before the new one is made, since a plain assignment would have both alive
// on the same window for a moment. The design size stays as the constructor set it.
void App::makeSurface(SDL_Window* window, Size pixels)
{
    loseSurface();
    m_renderer = Renderer::create(window, pixels);
    Director::get().setFrameSize(pixels);
}
