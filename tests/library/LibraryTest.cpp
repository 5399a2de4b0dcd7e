#include <gtest/gtest.h>
#include <sys/wait.h>
#include <unistd.h>

#include <chrono>
#include <csignal>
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
        // Time stands still now, and no frame waits for it.
        start = std::chrono::steady_clock::now();
        showFrames(30);
        EXPECT_LT(std::chrono::steady_clock::now() - start, std::chrono::seconds(5));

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

TEST(Library, SaysWhyItCannotStart)
{
    TemporaryFolder data, other;
    const struct {
        const char* assets;
        std::string data;
        int width;
        const char* fault;
    } cases[] = {{"/nowhere", data.path(), 640, "no pictures in /nowhere"},
                 {TESMIR_ASSETS, "", 640, "no folder to write to"},
                 {TESMIR_ASSETS, data.path(), 1'000'000, "nothing to draw on"}};
    for (const auto& [assets, folder, width, fault] : cases) {
        const tesmir_options options{
            .assets = assets, .data = folder.c_str(), .width = width, .height = 1136};
        EXPECT_FALSE(tesmir_start(&options));
        EXPECT_STREQ(tesmir_fault(), fault);
    }
}

// Two would overwrite each other's players. The first one is killed, and leaves nothing that stops the next.
TEST(Library, OneGameAtATimeWritesToAFolder)
{
    TemporaryFolder data;
    const tesmir_options options{
        .assets = TESMIR_ASSETS, .data = data.path().c_str(), .width = 640, .height = 1136};
    int commands[2], answers[2];
    ASSERT_TRUE(pipe(commands) == 0 && pipe(answers) == 0);
    const pid_t first = fork();
    if (first == 0) {
        dup2(commands[0], STDIN_FILENO);
        dup2(answers[1], STDOUT_FILENO);
        execl(TESMIR_PROGRAM, TESMIR_PROGRAM, "--console", "--data", options.data, nullptr);
        _exit(1);
    }
    char answer[3] = "";
    EXPECT_EQ(write(commands[1], "run 0\n", 6), 6);
    EXPECT_EQ(read(answers[0], answer, 2), 2);
    EXPECT_STREQ(answer, "ok");
    EXPECT_FALSE(tesmir_start(&options));
    EXPECT_EQ(tesmir_fault(), "another game uses " + data.path());
    kill(first, SIGKILL);
    waitpid(first, nullptr, 0);
    EXPECT_TRUE(tesmir_start(&options)) << tesmir_fault();
    tesmir_end();
}
