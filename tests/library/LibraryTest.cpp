#include <gtest/gtest.h>

#include <chrono>
#include <string>

#include "app/tesmir.h"
#include "engine/TemporaryFolder.h"

namespace {

void showFrames(int count)
{
    for (int i = 0; i < count; ++i) tesmir_frame();
}

}  // namespace

// Plays as a phone's host does, through the C face alone, and twice in one process.
TEST(Library, TheGameGoesOnThroughALostSurfaceAndTheBackground)
{
    TemporaryFolder data;
    for (int run = 0; run < 2; ++run) {
        tesmir_options options{
            .assets = TESMIR_ASSETS, .data = data.path().c_str(), .width = 640, .height = 1136};
        ASSERT_TRUE(tesmir_start(&options));
        // The console of the run before has stopped the clock for itself alone.
        auto start = std::chrono::steady_clock::now();
        showFrames(30);
        EXPECT_LT(std::chrono::steady_clock::now() - start, std::chrono::seconds(5));
        tesmir_surface_lost();
        showFrames(1);
        tesmir_surface_made(nullptr, 360, 640);
        tesmir_background();
        showFrames(1);
        tesmir_foreground();
        EXPECT_STREQ(tesmir_command("gallery"), "ok\n");

        // The button for the next page, in pixels of the new surface.
        tesmir_touch(TESMIR_DOWN, 1, 314, 26);
        showFrames(1);
        tesmir_touch(TESMIR_UP, 1, 314, 26);
        showFrames(2);
        EXPECT_STREQ(tesmir_command("until 圖片 1"), "ok\n");

        while (std::string(tesmir_command("until 輸入 0")) != "ok\n") tesmir_command("tap 下一頁");
        EXPECT_EQ(tesmir_wanted_keyboard(), TESMIR_NONE);
        tesmir_command("tap ID:");
        EXPECT_EQ(tesmir_wanted_keyboard(), TESMIR_NUMBER);
        tesmir_text("123");
        tesmir_key(TESMIR_DELETE);
        tesmir_key(TESMIR_RETURN);
        EXPECT_EQ(tesmir_wanted_keyboard(), TESMIR_NONE);
        EXPECT_STREQ(tesmir_command("until 輸入了12 0"), "ok\n");
        tesmir_end();
    }
}
