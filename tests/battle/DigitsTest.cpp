/*
 * Checks which digit appears in which of six places of an animation. The fixture writes its own
 * digit pictures and a film into a temporary folder, lets the tested code fill the places, draws
 * the result on a tiny screen and reads the digits back from pixel colours. The pictures and the
 * film have to be written before the animation is created, because it is made of them.
 */
#include <gtest/gtest.h>

#include "battle/stage/BattleDirectionLib.h"
#include "battle/stage/BattleEnemyDamageLib.h"
#include "engine/data/Files.h"
#include "engine/data/Fill.h"
#include "engine/Missing.h"
#include "tests/engine/TemporaryFolder.h"
#include "tests/engine/TinyScreen.h"
#include "ui/animations/MotionAnim.h"

namespace {

// Animations whose places stand in a row, and digits that are told apart by their colour.
class DigitsTest : public testing::Test {
protected:
    DigitsTest()
    {
        // Pictures of the game have the same names.
        Animation::unloadAll();
        // Loaded animations and textures outlive a test, so both are dropped before the asset root
        // changes.
        Texture::dropAll();
        Files::setAssetRoot(folder.path());
    }
    ~DigitsTest() override
    {
        Animation::unloadAll();
        Missing::forget();
    }

    // Only the lower-numbered quarter of the 4 by 4 canvas, from 0 to 2 each way, gets the colour;
    // the rest stays unpainted.
    void makePicture(const std::string& name, Color color)
    {
        auto canvas = Texture::canvas({4, 4}, 4, 4);
        screen.renderer().drawInto(*canvas, [&] { screen.renderer().fill({0, 0, 2, 2}, color); });
        // Makes its folder too.
        Files::write(folder.path() + name, "");
        screen.renderer().savePicture(folder.path() + name, canvas.get());
    }
    // Digit 0 gets red 20 and digit 9 gets red 200, so no digit has red 0, which read takes for an
    // empty place.
    void makeDigits(const std::string& pattern)
    {
        makePicture("All/Dot.png", Clear);
        for (int digit = 0; digit < 10; ++digit)
            makePicture(fill(pattern, digit), {static_cast<uint8_t>(digit * 20 + 20), 0, 0});
    }
    // Six places, the first to the left.
    void makeFilm(const std::string& file, const std::string& place, const std::string& section)
    {
        // The first place is at x 3 and each next one 6 further, up to 33. On the screen these
        // distances are halved, hence the 1.5 and the steps of 3 in read.
        std::string film = "stage 40 40 30\n", layers;
        for (int i = 1; i <= 6; ++i) {
            film += "picture " + place + (i > 1 ? "_" + std::to_string(i) : "") + ".png -\n";
            layers += fill("layer\n0 p%d x%d y20 w0.1 h0.1\n", i - 1, i * 6 - 3);
        }
        Files::write(folder.path() + file, film + "section " + section + " 0 1\n" + layers);
    }
    // What stands in each place, from the first one on.
    std::string read(Animation& animation)
    {
        animation.setAnchor(0, 0);
        animation.setScale(1 / Director::get().contentScale());
        animation.setVisible(true);
        screen.show(animation);
        std::string digits;
        for (int i = 0; i < 6; ++i) {
            // Undoes the colours of makeDigits: red 160 gives 160 / 20 - 1 = 7.
            const int red = screen.at(1.5f + 3 * static_cast<float>(i), 10).r;
            digits += red ? static_cast<char>('0' + red / 20 - 1) : '.';
        }
        return digits;
    }

    TinyScreen screen;
    TemporaryFolder folder;
};

}  // namespace

TEST_F(DigitsTest, NumbersFillTheirPlacesFromTheOnesUp)
{
    makeDigits("d/%d.png");
    makeFilm("N.sam", "N_40x40", "start");
    const struct {
        int ones, highest;
        int64_t number;
        std::string seen;
    } cases[] = {{6, 1, 7, ".....7"},  {6, 1, 1234567, "999999"}, {6, 1, 0, ".....0"},
                 {6, 1, -5, ".....0"}, {4, 1, 12345, "9999.."},   {4, 1, 1020, "1020.."},
                 {1, 2, 42, "24...."}, {1, 2, 100, "99...."}};
    // The number 888888 goes first, so that a place which the second number should leave empty
    // would still show an 8. Too large a number becomes all nines, and a negative one becomes 0.
    // With ones at 1 and highest at 2 the places run the other way, so 42 reads as 24.
    for (const auto& [ones, highest, number, seen] : cases) {
        auto animation = Animation::create("N.sam");
        for (int64_t one : {int64_t(888888), number})
            MotionLib::putNumber(*animation, {"N_40x40", ones, highest, "d/%d.png"}, one);
        EXPECT_EQ(read(*animation), seen) << number;
    }
}

TEST_F(DigitsTest, DamageHasTheDigitsOfItsKind)
{
    makeDigits("Battle/DamageNum/High/%d.png");
    makeFilm("Battle/DamageNum/Damage.sam", "Damage_34x48", "normal_high_d");
    auto damage = BattleEnemyDamageLib::create();
    damage->start(1502, BattleLib::DamageType::Strong);
    EXPECT_EQ(read(*damage), "..1502");
}

TEST_F(DigitsTest, TheNextWaveIsToldWithOneDigitOrTwo)
{
    makeDigits("All/Number/One/GoldMiddle/%d.png");
    makeFilm("Battle/Direction/Direction.sam", "Direction_61x89", "next_battle");
    auto direction = BattleDirectionLib::create();
    // The 3 has its ones in place 2 and its tens in place 3, which stays empty; the 12 has its
    // ones in place 4 and its tens in place 1.
    direction->replaceWave(3, 12);
    EXPECT_EQ(read(*direction), "13.2..");
    direction->replaceWave(10, 10);
    EXPECT_EQ(read(*direction), "1010..");
    // For 100 the places are expected to read as they did for 10, not as 99.
    direction->replaceWave(100, 100);
    EXPECT_EQ(read(*direction), "1010..");
}
