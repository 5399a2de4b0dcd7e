/*
 * Tests the app's choice of design size, its restart and its frame timing, and then the console's
 * commands. Apart from the design size, which needs no running app, the tests start a whole Game
 * and act on it.
 */
#include "app/App.h"

#include "app/Console.h"
#include "core/ObjCMyStd.h"
#include "core/ShareLib.h"
#include "engine/Clock.h"
#include "engine/data/KeyValueStore.h"
#include "Game.h"

TEST(App, ChoosesTheDesignSizeByTheFrame)
{
    using enum App::System;
    // The width is 320 throughout and the height 480 or 568. The system counts as well as the
    // frame: 1536x2048 gives 480 on IPad and IPhone but 568 on Android.
    const struct {
        Size frame;
        App::System system;
        float height;
    } Cases[] = {
        {{720, 1280}, Android, 568}, {{320, 480}, Android, 480},  {{640, 481}, Android, 568},
        {{1536, 2048}, IPad, 480},   {{1536, 2048}, IPhone, 480}, {{1536, 2048}, Android, 568},
        {{1125, 2436}, IPhone, 568},
    };
    for (auto& [frame, system, height] : Cases)
        EXPECT_EQ(App::designSizeFor(frame, system), (Size{320, height}))
            << frame.width << "x" << frame.height;
}

TEST(App, StartsAgainOnTheSamePhoneWithItsFilesAlone)
{
    Game game;
    std::string uuid = ObjCMyStd::GetUUID();
    // The flush stands between the two values on purpose: "kept" has reached the file when the app
    // ends, while "lost" is still in memory and must be gone.
    KeyValueStore::set("kept", "yes");
    KeyValueStore::flush();
    KeyValueStore::set("lost", "yes");
    // The app restarts within the same process, so shared state has to be put back to its
    // beginning as a real restart would do.
    share().ownId = 7;
    game.restart();
    EXPECT_EQ(ObjCMyStd::GetUUID(), uuid);
    EXPECT_EQ(KeyValueStore::text("kept"), "yes");
    EXPECT_EQ(KeyValueStore::text("lost"), "");
    EXPECT_EQ(share().ownId, 0u);
}

// A phone that misses frames plays as fast as the clock.
TEST(App, LateFramesLastAsLongAsTheyTake)
{
    class Watch final : public Layer {
    public:
        // Adds up the seconds that the engine reports to a layer, to be compared with the time
        // that the clock was moved.
        Watch() { everyFrame(&Watch::count); }
        void count(float seconds) { passed += seconds; }
        float passed = 0;
    };
    Game game;
    auto watch = make<Watch>();
    Director::get().replaceAll(Scene::with(watch));
    // The clock is frozen as long as the Game lives, so a frame takes exactly the time that is
    // stepped here.
    const auto frame = [&](double seconds) {
        Clock::step(seconds);
        game.app().frame();
    };
    // These frames go by before anything is measured; passed is set back to 0 afterwards.
    for (int i = 0; i < 3; ++i) frame(0.02);
    // Each round is one second cut into equal frames: 50 of them last 0.02 seconds and 20 last
    // 0.05. The layer must be told of about 1 second in all, however few the frames.
    for (const int frames : {57, 50, 40, 20}) {
        watch->passed = 0;
        for (int i = 0; i < frames; ++i) frame(1.0 / frames);
        EXPECT_NEAR(watch->passed, 1, 0.01) << frames;
    }
}

TEST(Console, AnswersEachCommand)
{
    Game game;
    auto console = game.console();
    // The order matters, as all lines go to one console and one game. "gallery" opens the scene
    // that the taps and waits work on, "finger 1 move" and "finger 1 up" follow the finger that
    // was put down, and "back" leads to the scene of the first line. An answer closes with "ok" or
    // is an error, and "nan" is refused where a number is wanted. "tap 5,569" misses a screen 568
    // high by one.
    const struct {
        const char* line;
        const char* answer;
    } Cases[] = {
        {"scene", "InitScene2\nok\n"},
        {"gallery", "ok\n"},
        {"run", "error: run how long?\n"},
        {"run nan", "error: run how long?\n"},
        {" run 0.1 \r", "ok\n"},
        {"until", "error: until what?\n"},
        {"until 沒有這個 0.1", "error: 沒有這個 has not come; Gallery runs\n"},
        {"until Gallery", "ok\n"},
        {"tap 沒有這個", "error: 沒有這個 is not to be seen\n"},
        {"tap 冒險者公會", "error: 冒險者公會 takes no touch\n"},
        {"tap 5,5", "error: nothing there takes a touch\n"},
        {"tap 5,569", "error: 5,569 is off the screen\n"},
        {"tap 278,545", "ok\n"},
        {"until 圖片 1", "ok\n"},
        {"hold Button.png 0.5", "ok\n"},
        {"until 冒險者公會 1", "ok\n"},
        {"drag 10,10", "error: drag x,y x,y [SECONDS]\n"},
        {"drag 10,10 nan,20", "error: drag x,y x,y [SECONDS]\n"},
        {"drag 10,10 20,20 0.1", "ok\n"},
        {"drag 10,10 -1,20 0.1", "error: that is off the screen\n"},
        {"finger one down 1,1", "error: finger N down WHERE, finger N move x,y or finger N up\n"},
        {"finger 1 down 沒有這個", "error: 沒有這個 is not to be seen\n"},
        {"finger 1 down Button.png", "ok\n"},
        {"finger 1 move 5,5", "ok\n"},
        {"finger 1 up", "ok\n"},
        {"type a", "error: no text box is open\n"},
        {"shot /x.png", "error: nothing draws here\n"},
        {"server requests", "ok\n"},
        {"server fail define/upload.php", "error: nobody serves define/upload.php\n"},
        {"server fail define/download.php 404 2", "ok\n"},
        {"server jump", "error: no such command: jump\n"},
        {"back", "ok\n"},
        {"scene", "InitScene2\nok\n"},
        {"jump", "error: no such command: jump\n"},
    };
    for (auto& [line, answer] : Cases) EXPECT_EQ(console.execute(line), answer) << line;
    // Just the end of this answer is compared, so the text before it may change freely.
    EXPECT_TRUE(console.execute("server").ends_with("ok\n"));
}
