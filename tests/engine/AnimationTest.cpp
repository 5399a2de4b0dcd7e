/*
 * Checks how an Animation places, draws and plays a film, and how Film reads its text. create
 * loads the film and its pictures, play picks a section of frames, and ticks of the Stage carry it
 * on until the listener is told that the section has ended. The fixture writes a film of two
 * coloured blocks into a temporary folder, so the colour at a point of the TinyScreen tells which
 * picture stands there. The Film tests at the end parse text directly and need no screen.
 */
#include "engine/nodes/Animation.h"

#include <fcntl.h>
#include <gtest/gtest.h>
#include <sys/stat.h>
#include <unistd.h>

#include <chrono>
#include <thread>

#include "engine/data/Files.h"
#include "engine/Missing.h"
#include "engine/nodes/Film.h"
#include "engine/nodes/Menu.h"
#include "tests/engine/Stage.h"
#include "tests/engine/TemporaryFolder.h"
#include "tests/engine/TinyScreen.h"

namespace {

constexpr Color Red{255, 0, 0}, Green{0, 255, 0}, Blue{0, 0, 255};

// A red block on the left half of the stage and a green one on the right, which jumps left in "swap".
constexpr const char* Blocks = R"(stage 40 40 60
picture Block_20x40.png
picture Block_20x40_2.png
section still 0 2
section swap 3 5
layer
0 p0 x10 y20 =
layer
0 p1 x30 y20 =
3 x10
5 x20
)";

class AnimationTest : public testing::Test {
protected:
    AnimationTest()
    {
        Missing::forget();
        for (auto [name, color] :
             {std::pair{"Block_20x40.png", Red}, {"Block_20x40_2.png", Green}, {"Blue.png", Blue}}) {
            // The pictures are tiny. Their size on the stage comes from their names, 20 by 40, so
            // each block fills half of it.
            auto canvas = Texture::canvas({4, 4}, 4, 4);
            screen.renderer().drawInto(*canvas, [&, color] { screen.renderer().fill({0, 0, 2, 2}, color); });
            screen.renderer().savePicture(folder.path() + name, canvas.get());
        }
        Files::write(path, Blocks);
    }
    ~AnimationTest() override { Animation::unloadAll(); }

    RefPtr<Animation> create() const { return Animation::create(path); }
    RefPtr<Animation> createAtPictureScale() const
    {
        auto animation = create();
        animation->setScale(1 / Director::get().contentScale());
        return animation;
    }

    TinyScreen screen;
    TemporaryFolder folder;
    std::string path = folder.path() + "Blocks.sam";
};

TEST_F(AnimationTest, WithAnchorAtTheUpperRightTheMiddleOfTheStageLandsOnThePosition)
{
    auto animation = createAtPictureScale();
    // Points inside the node run to 40, but its size is given as 20. An anchor at the upper right
    // is therefore the point (20, 20), the middle of the stage.
    EXPECT_EQ(animation->contentSize(), (Size{20, 20}));
    animation->setAnchor(1, 1);
    animation->setPosition(7, 12);
    EXPECT_EQ(animation->pointToWorld({20, 20}), (Point{7, 12}));
}

TEST_F(AnimationTest, AtHalfTheScaledVisibleSizeItFillsTheScreen)
{
    auto animation = createAtPictureScale();
    // This is (5, 5). The default anchor is the middle of the 20 by 20 size; at half scale it lies
    // 5 from the corner, so the stage spans 0 to 20.
    animation->setPosition(20 * 0.5f * 0.5f, 20 * 0.5f * 0.5f);
    screen.show(*animation);
    EXPECT_EQ(screen.at(0.5f, 0.5f), Red);
    EXPECT_EQ(screen.at(9.5f, 19.5f), Red);
    EXPECT_EQ(screen.at(10.5f, 0.5f), Green);
    EXPECT_EQ(screen.at(19.5f, 19.5f), Green);
}

TEST_F(AnimationTest, AsAButtonsPictureItCountsWithItsDrawnSize)
{
    for (Point anchor : {Point{0.5f, 0.5f}, Point{1, 1}}) {
        auto animation = create();
        animation->setScale(0.25f);
        animation->setAnchor(anchor);
        auto button = MenuItem::create(animation, nullptr, nullptr);
        // 40 * 0.25 is 10 whatever the anchor, so the button at (10, 10) spans 5 to 15.
        EXPECT_EQ(button->contentSize(), (Size{10, 10}));
        button->setPosition(10, 10);
        screen.show(*button);
        EXPECT_EQ(screen.at(4.5f, 10), Black);
        EXPECT_EQ(screen.at(5.5f, 5.5f), Red);
        EXPECT_EQ(screen.at(14.5f, 14.5f), Green);
        EXPECT_EQ(screen.at(15.5f, 10), Black);
    }
}

TEST_F(AnimationTest, InATextureOfItsDrawnSizeItIsWhole)
{
    auto animation = create();
    animation->setScale(0.25f);
    auto still = RenderTexture::create(animation->drawnSize());
    EXPECT_EQ(still->contentSize(), (Size{10, 10}));
    // Puts the middle of the stage, not the anchor, on the middle of the texture, so that nothing
    // of the drawing falls outside.
    animation->centreOn(still->contentSize().middle());
    still->clear();
    still->drawNode(*animation);
    still->setPosition(10, 10);
    screen.show(*still);
    EXPECT_EQ(screen.at(5.5f, 5.5f), Red);
    EXPECT_EQ(screen.at(14.5f, 14.5f), Green);
}

TEST_F(AnimationTest, AnotherPictureFillsThePlaceOfTheNamedOne)
{
    auto animation = createAtPictureScale();
    animation->setPosition(5, 5);
    // Pictures are matched by file name without the folder, and Blue.png is stretched to the place
    // of the block. A replacement that can't be found leaves the old picture, and a name the film
    // does not have changes nothing.
    animation->replacePicture("Some/Folder/Block_20x40.png", folder.path() + "Blue.png");
    animation->replacePicture("Block_20x40_2.png", folder.path() + "none.png");
    animation->replacePicture("Block_20x40_3.png", folder.path() + "Blue.png");
    screen.show(*animation);
    EXPECT_EQ(screen.at(0.5f, 0.5f), Blue);
    EXPECT_EQ(screen.at(9.5f, 19.5f), Blue);
    EXPECT_EQ(screen.at(10.5f, 10), Green);

    animation->restorePicture("Block_20x40.png");
    animation->setMirrored(true);
    screen.show(*animation);
    EXPECT_EQ(screen.at(0.5f, 10), Green);
    EXPECT_EQ(screen.at(19.5f, 10), Red);
}

TEST_F(AnimationTest, AMissingFileOrSectionIsReportedAndHarmless)
{
    auto none = Animation::create("None.sam");
    EXPECT_TRUE(none->isEmpty());
    none->play("still");
    none->replacePicture("Block_20x40.png", folder.path() + "Blue.png");
    screen.show(*none);

    auto animation = create();
    animation->play("still", true);
    animation->play("run");
    screen.show(*animation);
    EXPECT_EQ(Missing::all(), (std::vector<std::string>{"None.sam", path + ", section run"}));
}

TEST_F(AnimationTest, DecodesWhatItIsAboutToShow)
{
    // wait needs the first picture only; change goes over to the second at frame 45, 15 frames
    // after its start, which the 20 ticks below get past.
    Files::write(path, R"(stage 40 40 60
picture Block_20x40.png
picture Block_20x40_2.png
section wait 0 29
section change 30 59
layer
0 p0 x20 y20 =
45 p1
)");
    const std::string first = folder.path() + "Block_20x40.png", second = folder.path() + "Block_20x40_2.png";
    const std::string bytes = Files::read(second).value();
    Stage stage;
    auto scene = Scene::create();
    Animation* animation = scene->addChild(createAtPictureScale());
    animation->setPosition(10, 10);
    // Whoever reads the second picture from now on waits for who writes it.
    Files::remove(first);
    Files::remove(second);
    // Opening a pipe for writing without blocking fails while nobody reads it, so the test can see
    // whether the second picture is being read. During wait it must not be.
    ASSERT_EQ(::mkfifo(second.c_str(), 0600), 0);
    stage.show(scene);
    animation->play("wait");
    stage.tick();
    screen.take();
    EXPECT_EQ(screen.at(10, 10), Red);
    EXPECT_LT(::open(second.c_str(), O_WRONLY | O_NONBLOCK), 0);

    animation->play("change");
    int pipe = -1;
    // The reading goes on in another thread, so the test looks again every 5 ms, for at least 10
    // seconds, before it gives up.
    for (int i = 0; i < 2000 && pipe < 0; ++i) {
        std::this_thread::sleep_for(std::chrono::milliseconds(5));
        pipe = ::open(second.c_str(), O_WRONLY | O_NONBLOCK);
    }
    ASSERT_GE(pipe, 0);
    EXPECT_EQ(::write(pipe, bytes.data(), bytes.size()), ssize_t(bytes.size()));
    ::close(pipe);
    stage.tick(20);
    screen.take();
    EXPECT_EQ(screen.at(10, 10), Green);
}

// Notes each report, and does once what it is told.
class Listener : public Node, public AnimationListener {
public:
    void animationEnded(int id, const std::string& section) override
    {
        log += std::to_string(id) + section + " ";
        // then is emptied before the call, so that it runs once and may itself set another one.
        if (auto once = std::exchange(then, nullptr)) once();
    }
    std::string log;
    std::function<void()> then;
};

// Puts a listener and an animation with the id 7 into one scene. The scene holds both; the plain
// pointers here must not be used once their node has been removed.
class ReportTest : public AnimationTest {
protected:
    ReportTest()
    {
        auto scene = Scene::create();
        listener = scene->addChild(make<Listener>());
        animation = scene->addChild(Animation::create(path, 7, listener));
        stage.show(scene);
    }
    std::string logAfter(int ticks)
    {
        stage.tick(ticks);
        return std::exchange(listener->log, "");
    }

    Stage stage;
    Listener* listener;
    Animation* animation;
};

TEST_F(ReportTest, EachPassOfALoopIsReportedAndAReplacedSectionIsNot)
{
    animation->play("still", true);
    // still is frames 0 to 2, so a pass takes three ticks and the report comes with the third.
    EXPECT_EQ(logAfter(2), "");
    EXPECT_EQ(logAfter(1), "7still ");
    EXPECT_EQ(logAfter(6), "7still 7still ");
    logAfter(2);
    animation->play("swap");
    EXPECT_EQ(logAfter(2), "");
    animation->pause();
    EXPECT_EQ(logAfter(5), "");
    animation->resume();
    // Two ticks had passed before the pause, so the first one now ends swap. It does not loop,
    // hence one report in five ticks.
    EXPECT_EQ(logAfter(5), "7swap ");
    EXPECT_FALSE(animation->isPlaying());
    animation->resume();
    EXPECT_EQ(logAfter(5), "");
    animation->hold("still");
    EXPECT_EQ(logAfter(5), "");
}

TEST_F(ReportTest, WhatIsMissingEndsAtOnce)
{
    animation->play("still", true);
    animation->play("run", true);
    // Though it was asked to loop, a missing section is reported once; otherwise it would end
    // again on each tick.
    EXPECT_EQ(logAfter(3), "7run ");
    animation->load("None.sam");
    animation->play("still", true);
    EXPECT_EQ(logAfter(3), "7still ");
}

TEST_F(ReportTest, TheListenerMayReplayHideOrRemoveIt)
{
    animation->play("still", true);
    listener->then = [&] { animation->play("swap"); };
    EXPECT_EQ(logAfter(3), "7still ");
    EXPECT_EQ(logAfter(3), "7swap ");

    animation->play("still", true);
    listener->then = [&] { animation->setVisible(false); };
    EXPECT_EQ(logAfter(6), "7still 7still ");
    // Removes the animation from inside its own report, after which nine ticks bring no further
    // one. Hiding it, as above, does not stop it.
    listener->then = [&] { animation->removeFromParent(); };
    EXPECT_EQ(logAfter(9), "7still ");
}

TEST_F(ReportTest, AListenerThatHasGoneIsLeftAlone)
{
    animation->play("still", true);
    listener->removeFromParent();
    stage.tick(5);
    EXPECT_TRUE(animation->isPlaying());
}

TEST(Film, PicturesStandBetweenTheirKeys)
{
    auto film = Film::parse(
        "stage 10 10 30\npicture A_3x4_2.png -\npicture B_5x6.png\n# a note\n\n"
        "layer add pivot 0 1\n2 p0 x10 s2 a0\n6 x30 r90 a1 cff0000\n8 - \n10 p1 w3 =\n12 y8",
        "folder/");
    ASSERT_TRUE(film);
    EXPECT_EQ(film->pictures[0].size, (Size{3, 4}));
    EXPECT_EQ(film->pictures[0].path, "");
    EXPECT_EQ(film->pictures[1].path, "folder/B_5x6.png");
    const Film::Layer& layer = film->layers[0];
    EXPECT_EQ(layer.at(1).picture, Film::Hidden);
    // 5 lies three quarters of the way from key 2 to key 6: x is 10 + 0.75 * 20 = 25 and the
    // rotation 0.75 * 90 = 67.5. Key 6 names no scale, so it stays 2.
    Film::Key middle = layer.at(5);
    EXPECT_EQ(middle.picture, 0);
    EXPECT_EQ(middle.place, (Point{25, 0}));
    EXPECT_EQ(middle.scale, (Point{2, 2}));
    EXPECT_EQ(middle.rotation, 67.5f);
    EXPECT_EQ(middle.alpha, 0.75f);
    EXPECT_EQ(layer.at(9).picture, Film::Hidden);
    // The = holds the values until the next key, so y is still 0 at 11 and becomes 8 at 12. w sets
    // the width alone, which makes the scale 3 by 2, and the last key holds from then on.
    EXPECT_EQ(layer.at(11).place, (Point{30, 0}));
    EXPECT_EQ(layer.at(20).place, (Point{30, 8}));
    EXPECT_EQ(layer.at(20).scale, (Point{3, 2}));
}

TEST(Film, AWrongLineMakesNoAnimation)
{
    const std::string start = "stage 10 10 30\npicture A_3x4.png\nlayer\n0 p0\n";
    EXPECT_TRUE(Film::parse(start, ""));
    // start is a whole film by itself, so each failure comes from the one line added. The empty
    // entry stands for a text with a layer line alone and no stage. 0 x5 repeats the time of the
    // key before it, and 5 p1 names a second picture where there is only one.
    for (const char* line : {"",
                             "stage 10 10 0",
                             "stage 10 10 1000",
                             "stage 5000 10 30",
                             "picture A.png",
                             "picture A_3x4.png ../../A.png",
                             "picture A_infx4.png",
                             "section a 5 4",
                             "section a -2147483648 0",
                             "section a 0 2147483647",
                             "layer up",
                             "layer pivot nan 0",
                             "5 p1",
                             "5 x",
                             "5 xnan",
                             "5 s1e9",
                             "5 r-inf",
                             "1e9 x5",
                             "5 q3",
                             "0 x5",
                             "5 cred",
                             "play"})
        EXPECT_FALSE(Film::parse(*line ? start + line : "layer", "")) << line;
}

}  // namespace
