/*
 * Dresses an animated character in small one-coloured pictures and reads the colours back from a
 * tiny screen, to see which parts are drawn. The fixture writes one motion and a few pictures into
 * a temporary folder and points the path formats at them. Each test then changes motion,
 * character, weapon or effect with replaceAnim and looks at the four quarters through shown().
 */
#include "ui/animations/CharaAnimLib.h"

#include <gtest/gtest.h>

#include "core/DefineLib.h"
#include "engine/data/Files.h"
#include "engine/Missing.h"
#include "tests/engine/TemporaryFolder.h"
#include "tests/engine/TinyScreen.h"

namespace {

constexpr Color Head{255, 0, 0}, Hair{0, 255, 0}, Weapon{0, 0, 255}, Effect{255, 255, 0}, Gap{0, 0, 0};

// Places for a head, hair, a weapon and an effect, in the four quarters of the stage.
constexpr const char* Quarters = R"(stage 40 40 60
picture 1_234x222.png -
picture 1_194x218.png -
picture 1_378x218.png -
picture 1_240x200_2.png -
section run 0 9
layer
0 p0 x10 y30 s0.08
layer
0 p1 x30 y30 s0.08
layer
0 p2 x10 y10 s0.05
layer
0 p3 x30 y10 s0.08
)";

class CharaAnimTest : public testing::Test {
protected:
    // The formats have to lead to the files written here: %d_%s.png with 7 and head gives
    // 7_head.png. Character 8 gets a head but no hair, so that one part of it is a gap.
    CharaAnimTest()
    {
        Files::setAssetRoot(TESMIR_ASSETS "/Image");
        Files::setWritableFolder(folder.path());
        DefineLib::setData({{"DEF_MOTION_SAM_PATH", "motion/%d/%d.sam"},
                            {"DEF_IMG_CHARA_MINI_PATH", "%d_%s.png"},
                            {"DEF_IMG_WEAPON_ALL_PATH", "weapon_%d.png"},
                            {"DEF_IMG_EFFECT_PATH", "effect_%d_%s.png"}});
        Files::write(folder.path() + "motion/1/1.sam", Quarters);
        for (auto [name, color] : {std::pair{"7_head.png", Head},
                                   {"7_hair.png", Hair},
                                   {"8_head.png", Head},
                                   {"weapon_5.png", Weapon},
                                   {"effect_2_2.png", Effect}}) {
            auto canvas = Texture::canvas({4, 4}, 4, 4);
            screen.renderer().drawInto(*canvas, [&, color] { screen.renderer().fill({0, 0, 2, 2}, color); });
            screen.renderer().savePicture(folder.path() + name, canvas.get());
        }
    }
    ~CharaAnimTest() override
    {
        // Both are shared by the whole process, so without this the next test would find what the
        // last one left behind.
        Animation::unloadAll();
        Missing::forget();
    }

    // Of the head, the hair, the weapon and the effect.
    std::vector<Color> shown(CharaAnimLib& chara)
    {
        // The stage of 40 by 40 is shown at half size, so at 10, 10 the character covers 0 to 20
        // both ways. The head, at 10, 30 on the stage, is read at 5, 15.
        chara.setPosition(10, 10);
        screen.show(chara);
        return {screen.at(5, 15), screen.at(15, 15), screen.at(5, 5), screen.at(15, 5)};
    }

    TinyScreen screen;
    TemporaryFolder folder;
};

}  // namespace

TEST_F(CharaAnimTest, WearsThePicturesOfItsCharacterItsWeaponAndTheWeaponsBlow)
{
    auto chara = CharaAnimLib::create(1, 7, 5, 2, 3);
    EXPECT_EQ(chara->contentSize(), (Size{20, 20}));
    EXPECT_EQ(shown(*chara), (std::vector{Head, Hair, Weapon, Effect}));
    chara->replaceAnim(1, 8, CharaAnimLib::NoWeapon, 0);
    EXPECT_EQ(shown(*chara), (std::vector{Head, Gap, Gap, Gap}));
}

TEST_F(CharaAnimTest, WhatIsMissingIsAGap)
{
    auto chara = CharaAnimLib::create(1, 7, 5, 2, 3);
    // The motion exists here, but no picture was written for any of these numbers.
    chara->replaceAnim(1, 9, 6, 9);
    EXPECT_EQ(shown(*chara), (std::vector{Gap, Gap, Gap, Gap}));

    chara->playSection(CharaAnimLib::Run, true);
    // No motion was written for 2, so nothing plays, not even when asked again, and the size is
    // empty.
    chara->replaceAnim(2, 7, 5, 2);
    EXPECT_FALSE(chara->getPlayFlg());
    chara->playSection(CharaAnimLib::Run, true);
    EXPECT_EQ(shown(*chara), (std::vector{Gap, Gap, Gap, Gap}));
    EXPECT_EQ(chara->contentSize(), Size());

    // Going back to a motion that exists is enough to show all four parts again.
    chara->replaceAnim(1, 7, 5, 2);
    EXPECT_EQ(shown(*chara), (std::vector{Head, Hair, Weapon, Effect}));
}
