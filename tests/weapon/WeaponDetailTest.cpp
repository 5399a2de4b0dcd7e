/*
 * Drives the weapon detail scene with touches in a running game and checks what is on screen. Each
 * test opens it on a made-up list of pairs, then flicks, taps or goes back. The route to the
 * weapon change is replaced by an empty layer, so arriving there can be recognised by type alone.
 */
#include "weapon/WeaponDetailScene.h"

#include "core/Routes.h"
#include "tests/Game.h"

namespace {

// Stands for the list of equipped weapons.
class Equipment : public Layer {};

class WeaponDetailTest : public testing::Test {
protected:
    WeaponDetailTest()
    {
        game.comeHome();
        routes().weaponChange = [] { return Scene::with(make<Equipment>()); };
    }

    // The first is carried by a character whom it suits, the others by nobody.
    void open(size_t count, bool isViewOnly = false)
    {
        _DetailData pair{CharaLib::readAllData().front(), WeaponLib::readAllData().front()};
        pair.chara.attr_id = pair.weapon.ecls_attr_id = 1;
        pair.weapon.chara_uid = static_cast<int32_t>(pair.chara.u_id);
        pair.weapon.ecls_skill_id = 1;
        pair.weapon.ecls_use_detail = "攻擊力上升";
        std::vector<_DetailData> pairs;
        for (size_t i = 0; i < count; ++i) {
            pair.weapon.name = "武器" + std::to_string(i);
            pairs.push_back(pair);
            // push_back has already copied the pair, so these resets reach only the later ones:
            // with a count of 3, 武器0 keeps its owner and skill text, while 武器1 and 武器2 have
            // neither.
            pair.weapon.chara_uid = 0;
            pair.weapon.ecls_use_detail = "";
        }
        Director::get().push(routes().weaponDetail(0, pairs, isViewOnly));
        game.until<WeaponDetailScene>("武器0");
        game.run(0.5);
    }
    void flick(Point way)
    {
        game.drag({160, 345}, Point{160, 345} + way, 0.1);
        game.run(0.5);
    }

    Game game;
};

constexpr const char* Badge = "Chara/ChangeWeapon.png";
constexpr const char* Green = "All/Number/SmallNumGreen.png";

}  // namespace

TEST_F(WeaponDetailTest, FlicksAndArrowsGoRound)
{
    open(3);
    EXPECT_TRUE(game.sees(Badge));
    EXPECT_TRUE(game.sees(Green));
    EXPECT_TRUE(game.sees("攻擊力上升"));
    flick({-60, 0});
    EXPECT_TRUE(game.sees("武器1"));
    EXPECT_FALSE(game.sees(Badge));
    EXPECT_FALSE(game.sees(Green));
    EXPECT_TRUE(game.sees("無"));
    // Moves as far along y as along x, which must not count as a flick, so 武器1 stays.
    flick({-60, 60});
    EXPECT_TRUE(game.sees("武器1"));
    game.tap("All/Flick/FlickRight/FlickRight.sam");
    game.run(0.5);
    EXPECT_TRUE(game.sees("武器2"));
    // The last index is 2, so going on from it leads back to 0.
    flick({-60, 0});
    EXPECT_TRUE(game.sees("武器0"));

    game.tap("All/Thum/Frame/4.png");
    game.until<Equipment>();
    EXPECT_EQ(Director::get().depth(), 1u);
}

TEST_F(WeaponDetailTest, WhatBelongsToOthersIsOnlyShown)
{
    open(1, true);
    EXPECT_FALSE(game.sees(Badge));
    EXPECT_FALSE(game.sees("All/Flick/FlickRight/FlickRight.sam"));
    flick({-60, 0});
    // Pressed by position and held for one tick. The second that follows gives a scene change time
    // to show, and there must be none.
    Director::get().touchDown({284, 118});
    game.tick(1);
    Director::get().touchUp({284, 118});
    game.run(1);
    EXPECT_TRUE(game.screen<WeaponDetailScene>());
    game.back();
    game.until("MypageScene");
}
