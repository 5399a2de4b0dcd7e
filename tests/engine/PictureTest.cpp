/*
 * Draws pictures, and the nodes made of them, on a TinyScreen and checks single points of the
 * result. Most tests use one picture with a different colour in each quarter, so that a wrong
 * place, flip or stretch shows as a wrong colour. Others remove or damage files to learn what is
 * still held in memory and what counts as missing. Textures, the list of missing files and the
 * Director are reached without going through a fixture, so some tests drop textures or forget
 * missing files themselves.
 */
#include <gtest/gtest.h>
#include <SDL_image.h>

#include <chrono>
#include <thread>

#include "engine/data/Files.h"
#include "engine/drawing/PicturesAhead.h"
#include "engine/Missing.h"
#include "engine/nodes/Animation.h"
#include "engine/nodes/ColorLayer.h"
#include "engine/nodes/Label.h"
#include "engine/nodes/NineSlice.h"
#include "engine/nodes/Particles.h"
#include "engine/nodes/ProgressBar.h"
#include "tests/engine/Stage.h"
#include "tests/engine/TemporaryFolder.h"
#include "tests/engine/TinyScreen.h"

namespace {

constexpr Color Red{255, 0, 0}, Green{0, 255, 0}, Blue{0, 0, 255}, Yellow{255, 255, 0},
    Half{255, 255, 255, 128};

// A picture of 6 by 6 points: red and green above, blue and yellow below.
std::string quarters(Renderer& renderer, const TemporaryFolder& folder)
{
    std::string file = folder.path() + "quarters.png";
    auto canvas = Texture::canvas({12, 12}, 12, 12);
    renderer.drawInto(*canvas, [&] {
        // Heights count from the bottom, so the fills at 3 make the upper half.
        renderer.fill({0, 3, 3, 3}, Red);
        renderer.fill({3, 3, 3, 3}, Green);
        renderer.fill({0, 0, 3, 3}, Blue);
        renderer.fill({3, 0, 3, 3}, Yellow);
    });
    EXPECT_TRUE(renderer.savePicture(file, canvas.get()));
    return file;
}

class PictureTest : public testing::Test {
protected:
    TemporaryFolder folder;
    TinyScreen screen;
    // Needs the screen's renderer and the folder, so it has to be declared after both. The root
    // comes last and is therefore released before the screen it was drawn on.
    std::string picture = quarters(screen.renderer(), folder);
    RefPtr<Node> root = Node::create();
};

TEST_F(PictureTest, ARenderTextureIsUprightAndASpriteOfItUpsideDown)
{
    auto sprite = Sprite::create(picture);
    sprite->setPosition(3, 3);
    // Two points wider than the sprite, so a strip at its right stays clear: that is the black at
    // (7, 1).
    auto texture = RenderTexture::create({8, 6});
    texture->clear();
    texture->drawNode(*sprite);
    texture->setPosition(4, 3);
    root->addChild(texture);
    // The bare texture has its rows the other way round, so blue, the lower left quarter, appears
    // at the top. The next sprite undoes that with a height scale of -1.
    auto same = root->addChild(Sprite::create(texture->texture()));
    same->setPosition(14, 3);
    auto turned = root->addChild(Sprite::create(texture->texture()));
    turned->setPosition(14, 13);
    turned->setScale(1, -1);
    screen.show(*root);
    EXPECT_EQ(screen.at(1, 5), Red);
    EXPECT_EQ(screen.at(5, 1), Yellow);
    EXPECT_EQ(screen.at(7, 1), Black);
    EXPECT_EQ(screen.at(11, 5), Blue);
    EXPECT_EQ(screen.at(15, 1), Green);
    EXPECT_EQ(screen.at(11, 15), Red);
}

TEST_F(PictureTest, AStillPictureLooksLikeWhatItShows)
{
    root->addChild(ColorLayer::create(Half, {15, 15}));
    root->addChild(Sprite::create(picture))->setPosition(14, 14);
    auto label = root->addChild(Label::create("體Ag", "Verdana-Bold", 7));
    // Placed between whole points, so the text also has to land on the same fractions of a pixel
    // inside the texture.
    label->setPosition(10.3f, 6.1f);
    label->setOpacity(200);
    screen.show(*root);
    auto seen = screen.renderer().pixels();

    auto still = RenderTexture::create({20, 20});
    still->clear();
    still->drawNode(*root);
    still->setPosition(10, 10);
    screen.show(*still);
    auto shown = screen.renderer().pixels();
    // Only red is compared, with a slack of 2 for the rounding of the additional blend. The
    // message gives column and row, at 40 pixels a row.
    for (size_t i = 0; i < seen.size(); ++i) ASSERT_NEAR(seen[i].r, shown[i].r, 2) << i % 40 << ' ' << i / 40;
}

TEST_F(PictureTest, PicturesAreStillThereOnTheNextSurface)
{
    auto sprite = root->addChild(Sprite::create(picture));
    sprite->setPosition(3, 3);
    auto still = root->addChild(RenderTexture::create({6, 6}));
    still->setPosition(13, 3);
    // Drawn into once, before the loop. In the second round the texture has to bring its content
    // back by itself.
    still->drawNode(*sprite);
    for (int i = 0; i < 2; ++i) {
        screen.show(*root);
        EXPECT_EQ(screen.at(1, 5), Red);
        EXPECT_EQ(screen.at(11, 5), Red);
        EXPECT_EQ(screen.at(15, 1), Yellow);
        // The second round starts with no textures loaded and a new surface. In between, a sprite
        // made without any surface must still know its size.
        Texture::dropAll();
        screen.loseSurface();
        EXPECT_EQ(Sprite::create(picture)->contentSize(), sprite->contentSize());
        screen.makeSurface();
    }
}

TEST_F(PictureTest, SmallOnesAreDrawnInOneCallAndKeepTheirEdges)
{
    // Fifty of one colour each, blown up where their neighbours would show.
    std::vector<RefPtr<Texture>> pictures;
    for (int i = 0; i < 50; ++i) {
        std::string file = folder.path() + std::to_string(i) + ".png";
        auto canvas = Texture::canvas({3, 5}, 3, 5);
        screen.renderer().drawInto(*canvas, [&] { screen.renderer().clear(i % 2 ? Red : Blue); });
        screen.renderer().savePicture(file, canvas.get());
        auto sprite = root->addChild(Sprite::create(file));
        sprite->setAnchor(0, 0);
        // Ten columns and five rows of 2 by 4 points, which fill the 20 by 20 points. Number 13
        // stands in column 3 of row 1, at (6, 4).
        sprite->setPosition(float(i % 10 * 2), float(i / 10 * 4));
        sprite->setScale(2 / sprite->width(), 4 / sprite->height());
    }
    screen.show(*root);
    EXPECT_EQ(screen.renderer().drawCalls(), 1);
    // Looks 0.1 points inside each corner, where a neighbour's colour would bleed in first.
    // Colours alternate with the number, so pictures made one after the other differ.
    for (int i = 0; i < 50; ++i)
        for (float x : {0.1f, 1.9f})
            for (float y : {0.1f, 3.9f})
                ASSERT_EQ(screen.at(float(i % 10 * 2) + x, float(i / 10 * 4) + y), i % 2 ? Red : Blue) << i;
}

TEST_F(PictureTest, DecodedAheadTheyStayWhileTheyAreKept)
{
    const std::string film = folder.path() + "Film.sam", first = folder.path() + "First_12x12.png",
                      late = folder.path() + "Late_12x12.png", named = folder.path() + "Named_12x12.png";
    // At frame 0 only the first picture is seen; the second appears at 30 and the third at 45.
    Files::write(film, R"(stage 20 20 30
picture First_12x12.png
picture Late_12x12.png
picture Named_12x12.png
section start 0 59
layer
0 p0 x10 y10 =
30 p1
45 p2
)");
    for (const std::string& file : {first, late, named}) Files::write(file, Files::read(picture).value());
    // It knows only the sizes of the later two.
    auto animation = Animation::create(film);
    // The late picture is only known through the film, while the named one is also listed itself.
    // The file that doesn't exist must not keep the rest from becoming ready.
    PicturesAhead ahead({film, named, picture, folder.path() + "none.png"});
    // Gives up after about 5 seconds, 1000 waits of 5 milliseconds.
    for (int i = 0; i < 1000 && !ahead.areReady(); ++i)
        std::this_thread::sleep_for(std::chrono::milliseconds(5));
    EXPECT_TRUE(ahead.areReady());
    // Nobody has to read the files again, but for the one that isn't seen as the section opens.
    for (const std::string& file : {first, late, named, picture}) Files::remove(file);
    // Each round lets go of its sprites and drops what is unused. The second one succeeds only if
    // the pictures decoded ahead are still held, as their files are gone.
    for (int i = 0; i < 2; ++i) {
        root = Node::create();
        root->addChild(Sprite::create(picture))->setPosition(3, 3);
        root->addChild(Sprite::create(first))->setPosition(13, 3);
        root->addChild(Sprite::create(named))->setPosition(3, 13);
        root->addChild(Sprite::create(late))->setPosition(13, 13);
        screen.show(*root);
        EXPECT_EQ(screen.at(1, 5), Red);
        EXPECT_EQ(screen.at(11, 5), Red);
        EXPECT_EQ(screen.at(1, 15), Red);
        // Neither named nor seen at the opening, so it would have had to be read from its removed
        // file.
        EXPECT_NE(screen.at(11, 15), Red);
        root = nullptr;
        Texture::dropUnused();
    }
    // Once both the film and the pictures ahead are let go, dropping the unused must really free
    // them, and the sprite then comes out empty.
    animation = nullptr;
    ahead = {};
    Texture::dropUnused();
    EXPECT_TRUE(Sprite::create(picture)->isEmpty());
    Missing::forget();
}

TEST_F(PictureTest, OnesNeverDrawnCanBeDroppedAlone)
{
    const std::string other = folder.path() + "other.png";
    Files::write(other, Files::read(picture).value());
    // Loaded but not drawn. Later no sprite uses either picture, so having been drawn is the only
    // difference between the two.
    Sprite::create(other);
    root->addChild(Sprite::create(picture));
    screen.show(*root);
    root = nullptr;
    // Without the files, a sprite can only get its picture from memory.
    Files::remove(picture);
    Files::remove(other);
    Texture::dropUndrawn();
    EXPECT_FALSE(Sprite::create(picture)->isEmpty());
    EXPECT_TRUE(Sprite::create(other)->isEmpty());
    Missing::forget();
}

TEST_F(PictureTest, APieceWiderThanItsPictureGoesOnWithItsEdge)
{
    // Begins at the green and yellow half and reaches 12 points past the right edge of the
    // picture, which is 6 wide. Those points repeat the last column.
    auto wide = root->addChild(Sprite::create(picture, {3, 0, 15, 6}));
    wide->setAnchor(0, 0);
    EXPECT_EQ(wide->contentSize(), (Size{15, 6}));
    screen.show(*root);
    EXPECT_EQ(screen.at(1, 5), Green);
    EXPECT_EQ(screen.at(14, 5), Green);
    EXPECT_EQ(screen.at(14, 1), Yellow);
    EXPECT_EQ(screen.at(16, 1), Black);
    wide->setMirrored(true);
    // Unmirrored, red would fill 0 to 3 and green the rest up to 12. Mirrored, the point at 11
    // shows what was at 1, red, and the point at 1 shows the repeated edge from 11.
    wide->setPiece({0, 0, 12, 6});
    screen.show(*root);
    EXPECT_EQ(screen.at(11, 5), Red);
    EXPECT_EQ(screen.at(7, 5), Green);
    EXPECT_EQ(screen.at(1, 5), Green);
}

TEST_F(PictureTest, ANineSliceKeepsItsCorners)
{
    // The stretched middle is the single point 2 from the left and 2 from the top. It grows to 20
    // - 2 - 3 = 15 wide and 12 - 2 - 3 = 7 high, while the borders keep their size.
    auto window = root->addChild(NineSlice::create(picture, {20, 12}, {2, 2, 1, 1}));
    window->setAnchor(0, 0);
    screen.show(*root);
    // The middle is red throughout; right of it and below it stands the rest of the picture, 3 points wide.
    EXPECT_EQ(screen.at(1, 11), Red);
    EXPECT_EQ(screen.at(12, 6), Red);
    EXPECT_EQ(screen.at(18, 6), Green);
    EXPECT_EQ(screen.at(12, 2), Blue);
    EXPECT_EQ(screen.at(18, 2), Yellow);
}

TEST_F(PictureTest, ABarGrowsFromItsMidpointAlongTheAxesThatChange)
{
    auto bar = root->addChild(ProgressBar::create(picture));
    bar->setAnchor(0, 0);
    struct {
        Point midpoint, change;
        Point inside, outside;
        Color color;
    } cases[] = {
        {{0, 0}, {1, 0}, {2, 5}, {4, 5}, Red},
        {{1, 0}, {1, 0}, {4, 5}, {2, 5}, Green},
        {{0, 0}, {0, 1}, {5, 2}, {5, 4}, Yellow},
        {{0.5f, 0}, {1, 0}, {2, 5}, {0.5f, 5}, Red},
    };
    // Half of 6 points is 3. From midpoint 0 the bar covers 0 to 3, from 1 it covers 3 to 6, and
    // from 0.5 it covers 1.5 to 4.5. An axis with a change of 0 is shown in full.
    for (auto& c : cases) {
        bar->setMidpoint(c.midpoint);
        bar->setChange(c.change);
        bar->setPercent(50);
        screen.show(*root);
        EXPECT_EQ(screen.at(c.inside.x, c.inside.y), c.color);
        EXPECT_EQ(screen.at(c.outside.x, c.outside.y), Black);
    }
}

TEST_F(PictureTest, OpacityAndColourAreANodesOwn)
{
    auto parent = root->addChild(ColorLayer::create(White, {20, 20}));
    // 51 of 255 is a fifth, so red on black comes out as 51. The children must take on neither
    // this nor the red.
    parent->setOpacity(51);
    parent->setColor(Red);
    auto child = parent->addChild(Sprite::create(picture));
    child->setPosition(3, 3);
    auto light = parent->addChild(Sprite::create(picture));
    light->setPosition(3, 13);
    light->setOpacity(128);
    light->setBlend(Blend::Additive);
    screen.show(*root);
    EXPECT_EQ(screen.at(10, 10), (Color{51, 0, 0}));
    EXPECT_EQ(screen.at(5, 5), Green);
    // Green at opacity 128 is added to the 51 of red below it instead of covering it.
    EXPECT_EQ(screen.at(5, 15), (Color{51, 128, 0}));
}

TEST_F(PictureTest, ClipsNestAndEnd)
{
    struct Clipped : Node {
        void draw(Renderer& renderer) override
        {
            renderer.pushClip({0, 0, 10, 10});
            // A clip only narrows the one around it, so 5 to 10 is left in both directions.
            renderer.pushClip({5, 5, 10, 10});
            renderer.fill({0, 0, 20, 20}, Red);
            // Lies wholly outside what is left. The empty overlap must let nothing through, rather
            // than count as no clip at all.
            renderer.pushClip({12, 12, 2, 2});
            renderer.fill({0, 0, 20, 20}, Blue);
            renderer.popClip();
            renderer.popClip();
            renderer.popClip();
            // After as many pops as pushes the whole screen can be drawn on again.
            renderer.fill({15, 15, 5, 5}, Green);
        }
    };
    Clipped clipped;
    screen.show(clipped);
    EXPECT_EQ(screen.at(4, 7), Black);
    EXPECT_EQ(screen.at(7, 7), Red);
    EXPECT_EQ(screen.at(12, 12), Black);
    EXPECT_EQ(screen.at(17, 17), Green);
}

TEST(Picture, AMissingOneIsEmptyAndReportedOnce)
{
    Missing::forget();
    for (int i = 0; i < 2; ++i) {
        auto sprite = Sprite::create("No/Such.png");
        EXPECT_TRUE(sprite->isEmpty());
        EXPECT_EQ(sprite->contentSize(), Size());
    }
    // Asked for twice, but listed once.
    EXPECT_EQ(Missing::all(), std::vector<std::string>{"No/Such.png"});
    Missing::forget();
}

TEST_F(PictureTest, ADamagedOneIsMissingWhereverItIsDamaged)
{
    std::string whole = Files::read(picture).value();
    // The last bytes only say that it ends.
    whole.resize(whole.size() - 12);
    std::string file = folder.path() + "damaged.png";
    auto isEmpty = [&](const std::string& bytes) {
        Files::write(file, bytes);
        // Textures are kept by file name, so without this the sprite would show the bytes of an
        // earlier try.
        Texture::drop(file);
        return Sprite::create(file)->isEmpty();
    };
    EXPECT_FALSE(isEmpty(whole));
    // Every shorter length is tried, from no bytes at all up to one short of the accepted picture.
    for (size_t size = 0; size < whole.size(); ++size) EXPECT_TRUE(isEmpty(whole.substr(0, size))) << size;
    for (size_t at = 0; at < whole.size(); ++at) {
        std::string changed = whole;
        // Flips one bit of one byte. PNG keeps a checksum for each chunk, so even a change that
        // still decodes can be noticed.
        changed[at] ^= 16;
        EXPECT_TRUE(isEmpty(changed)) << at;
    }
    // Pixels that nobody has memory for.
    std::string huge = whole;
    // Width and height stand at bytes 16 to 23 of a PNG, highest byte first. Both become 65536,
    // over four thousand million pixels. The length is given to the string because zero bytes
    // would otherwise end it.
    huge.replace(16, 8, std::string("\0\1\0\0\0\1\0\0", 8));
    EXPECT_TRUE(isEmpty(huge));
    Missing::forget();
}

TEST(Picture, AJpegTellsItsSizeWithoutARenderer)
{
    TemporaryFolder folder;
    std::string file = folder.path() + "size.jpg";
    SDL_Surface* surface = SDL_CreateRGBSurfaceWithFormat(0, 30, 20, 24, SDL_PIXELFORMAT_RGB24);
    EXPECT_EQ(IMG_SaveJPG(surface, file.c_str(), 90), 0);
    SDL_FreeSurface(surface);
    // No screen exists in this test, so the size has to come from the file alone.
    EXPECT_EQ(Texture::load(file)->pixels(), (Size{30, 20}));
}

TEST(Backdrop, TilesTheBarsAndNothingLeavesTheDesignArea)
{
    TemporaryFolder folder;
    TinyScreen screen;
    Director& director = Director::get();
    director.setBackdrop(quarters(screen.renderer(), folder));
    director.setDesignSize({10, 20});
    Stage stage;
    // Reaches far beyond both sides of the design area, so any white on the bars would mean that
    // it isn't clipped.
    auto layer = ColorLayer::create(White, {100, 15});
    layer->setPosition(-50, 0);
    stage.show(Scene::with(layer));
    stage.tick();
    screen.take();
    // The bars are 5 points wide, and the tiles 6.
    EXPECT_EQ(screen.at(-1, 5), Green);
    EXPECT_EQ(screen.at(-4, 7), Blue);
    EXPECT_EQ(screen.at(11, 5), Red);
    EXPECT_EQ(screen.at(14, 1), Yellow);
    EXPECT_EQ(screen.at(5, 5), White);
    EXPECT_EQ(screen.at(5, 17), Black);

    director.setDesignSize({20, 10});
    stage.tick();
    screen.take();
    // Now the bars lie below and above. The lower tile spans -6 to 0 in height, so -1 falls on its
    // upper half.
    EXPECT_EQ(screen.at(1, -1), Red);
    EXPECT_EQ(screen.at(4, -4), Yellow);
    EXPECT_EQ(screen.at(1, 11), Blue);
    EXPECT_EQ(screen.at(7, 14), Red);
    EXPECT_EQ(screen.at(5, 5), White);
    director.setBackdrop("");
}

TEST(Backdrop, LeavesNoSeamAroundAScreenThatAlmostFits)
{
    const TinyScreen screen;
    Director& director = Director::get();
    director.setDesignSize({320, 568});
    // Fitting 320 by width would scale by 1.5 and leave 2 of the 854 pixels uncovered. Fitting by
    // height makes it about 481.1 wide instead, and some 0.56 pixels are cut off on either side.
    for (const Size frame : {Size{480, 854}, {750, 1334}}) {
        director.setFrameSize(frame);
        const Point top = director.toFrame() * Point{0, 568}, foot = director.toFrame() * Point{320, 0};
        EXPECT_NEAR(top.y, 0, 0.01);
        EXPECT_NEAR(foot.y, frame.height, 0.01);
        // Less than a pixel is lost.
        EXPECT_LE(top.x, 0);
        EXPECT_GT(top.x, -1);
    }
}

TEST(Particles, AppearAtTheirRateRiseAndShine)
{
    TinyScreen screen;
    Stage stage;
    ParticleSettings settings;
    settings.count = 3;
    settings.perSecond = 10;
    settings.gravity = {0, 20};
    settings.place = {10, 4};
    settings.life = {1.05f, 0};
    settings.startSize = settings.endSize = {6, 0};
    settings.startColor = {255, 0, 0, 255};
    settings.endColor = {255, 0, 0, 0};
    auto scene = Scene::create();
    scene->addChild(ColorLayer::create({0, 0, 255, 255}));
    auto particles = scene->addChild(Particles::create("No/Star.png", settings));
    stage.show(scene);
    stage.tick(13);
    // At 60 frames a second, 13 frames are 0.22 seconds, enough for two particles at ten a second.
    EXPECT_EQ(particles->alive(), 2u);
    screen.take();
    // Blue stays full while red rises, as the light is added to the background. The particles show
    // although their picture doesn't exist.
    EXPECT_EQ(screen.at(10, 4).b, 255);
    EXPECT_GT(screen.at(10, 4).r, 100);
    EXPECT_EQ(screen.at(10, 12).r, 0);
    stage.tick(50);
    // More would have appeared by now, but the count is the limit.
    EXPECT_EQ(particles->alive(), 3u);
    screen.take();
    // Gravity has carried the older ones up: after 0.9 seconds at 20, they are 20 * 0.9 * 0.9 / 2
    // = 8.1 points higher.
    EXPECT_GT(screen.at(10, 12).r, 0);
}

}  // namespace
