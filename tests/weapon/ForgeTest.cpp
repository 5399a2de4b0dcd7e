/*
 * Plays the work of the forge from its buttons to the stored records: making, mixing, taking apart
 * and drawing a skill anew. The work goes to the server, its result is shown by
 * `RewardShowAnimScene`, and that screen hands over to the next one. The fixture starts each test
 * on the weapon screen, and its helpers open a screen or tap through the animation. Tests compare
 * counts and money read before and after, so the order of reading and tapping matters.
 */
#include <algorithm>

#include "core/Sound.h"
#include "core/UserLib.h"
#include "records/home/MissionLib.h"
#include "records/home/PresentBoxLib.h"
#include "records/things/MaterialLib.h"
#include "tests/Game.h"
#include "weapon/RewardShowAnimScene.h"
#include "weapon/WeaponAlchemyScene.h"
#include "weapon/WeaponCreateScene.h"
#include "weapon/WeaponDecomposeResultScene.h"
#include "weapon/WeaponReworkScene.h"
#include "weapon/WeaponScene.h"

namespace {

class ForgeTest : public testing::Test {
protected:
    ForgeTest()
    {
        game.comeHome();
        openWeapons();
    }
    // Needs a screen with the footer. The second of waiting lets the change of screens end, so
    // that the next tap isn't lost.
    void openWeapons()
    {
        game.tap("All/Footer/WeaponButton.png");
        game.until<WeaponScene>();
        game.run(1);
    }
    // Those that a new player has are all carried.
    void give(const std::string& thing)
    {
        // The weapon screen is opened again afterwards, ready for `open`.
        game.give(thing);
        openWeapons();
    }
    template <class Screen>
    void open(const char* button)
    {
        game.tap(button);
        game.until<Screen>();
        game.run(1);
    }
    // Through the animation, on which the second tap leaves an ordinary result, and past a great one.
    template <class Screen>
    void leaveAnimation()
    {
        game.until<RewardShowAnimScene>();
        // Stops as soon as the animation has gone, so that no tap falls on the screen behind it.
        // The limit of 20 keeps a stuck animation from going on for ever.
        for (int tap = 0; tap < 20 && game.screen<RewardShowAnimScene>(); ++tap) {
            game.tap("160,284");
            game.run(1);
        }
        game.until<Screen>();
        // The animation must not remain on the stack below the next screen.
        EXPECT_EQ(Director::get().depth(), 1u);
        game.run(1);
    }
    // A material without an entry counts as 0.
    static int held(int32_t material_id)
    {
        for (const _MaterialNum& material : MaterialLib::readAllMaterialNum())
            if (material.material_id == material_id) return material.num;
        return 0;
    }

    Game game;
};

}  // namespace

TEST_F(ForgeTest, AWeaponIsMadeOnceWhateverBecomesOfItsPicture)
{
    open<WeaponCreateScene>("Weapon/CreateName.png");
    // Read before the work, to be compared with what is stored after it.
    const size_t weapons = WeaponLib::readAllData().size();
    const int before = held(1);
    // The fourth recipe is the first of a weapon that the player has never had. What it looks like is known.
    EXPECT_TRUE(game.sees("img/weapon/49_thum.png"));
    // Only the first request for the picture fails. By then the server has already made the
    // weapon.
    game.server().failOnce("img/weapon/49.zip");
    game.tap("263,214");
    game.answer("Alchemy", "消耗素材與金幣製作新武器。");
    game.until("Popup/Button/Retry.png");
    game.run(1);
    game.tap("Popup/Button/Retry.png");
    leaveAnimation<WeaponCreateScene>();
    // The retry fetches the picture alone; posting again would make and charge for a second
    // weapon.
    EXPECT_EQ(game.server().posts("weapon/set_create.php"), 1);
    EXPECT_EQ(WeaponLib::readAllData().size(), weapons + 1);
    EXPECT_LT(held(1), before);
}

TEST_F(ForgeTest, TheGiftBoxStaysWhenNothingWentThere)
{
    const size_t gifts = PresentBoxLib::readAllData().size();
    // With an empty box the first check below would prove nothing.
    ASSERT_GT(gifts, 0u);
    // The list of gifts is empty both times. Just the flag decides whether it replaces the stored
    // one.
    EXPECT_TRUE(ForgeWork::keepGifts({{"present_flg", 0}, {"user_present", Dictionary()}}));
    EXPECT_EQ(PresentBoxLib::readAllData().size(), gifts);
    EXPECT_TRUE(ForgeWork::keepGifts({{"present_flg", 1}, {"user_present", Dictionary()}}));
    EXPECT_TRUE(PresentBoxLib::readAllData().empty());
}

TEST_F(ForgeTest, RecipesCountWhatOtherWorkHasLeft)
{
    // Alchemy renews the materials, but not the recipes.
    MaterialLib::writeMaterialNum(Dictionary());
    open<WeaponCreateScene>("Weapon/CreateName.png");
    // The stored recipes are unchanged, so what can be made has to be worked out from the
    // materials held now.
    EXPECT_FALSE(game.sees("Weapon/Create/Alchemy.png"));
    EXPECT_TRUE(game.sees("Weapon/Create/NoMaterial.png"));
    EXPECT_TRUE(game.sees("All/ViewChange/Material.png"));

    // The open screen was built from the old recipes; leaving and entering again makes it read the
    // empty ones.
    WeaponLib::writeWeaponCreateData(Dictionary());
    game.back();
    game.until<WeaponScene>();
    game.run(1);
    open<WeaponCreateScene>("Weapon/CreateName.png");
    EXPECT_TRUE(game.sees("目前還沒有可進行鍊金的武器\n只要努力完成任務，可以鍊金的武器就會增加"));
    EXPECT_FALSE(game.sees("All/ViewChange/Material.png"));
}

TEST_F(ForgeTest, MaterialsAreMixedInTheOrderOfChoosing)
{
    open<WeaponAlchemyScene>("Weapon/AlchemyName.png");
    EXPECT_TRUE(game.sees("Weapon/AlchemySelectMain.png"));
    game.tap("32,340");
    game.run(1);
    EXPECT_TRUE(game.sees("請選擇次要素材"));
    // A main material alone isn't enough to begin.
    EXPECT_TRUE(game.sees("Weapon/AlchemyOff.png"));
    // The second tap at 96 takes that material back, and the marks behind it close up: 2 is still
    // there, 3 has gone.
    for (const char* place : {"32,340", "96,340", "160,340", "96,340"}) game.tap(place);
    EXPECT_TRUE(game.sees("All/Thum/Target/2.png"));
    EXPECT_FALSE(game.sees("All/Thum/Target/3.png"));
    game.tap("Weapon/AlchemyOn.png");
    game.answer("Alchemy");
    leaveAnimation<WeaponAlchemyScene>();
    EXPECT_TRUE(game.sees("Weapon/AlchemySelectMain.png"));
    // The mission that counts weapons is renewed with the result and has to agree with the list.
    const auto missions = MissionLib::readAllMissionData();
    EXPECT_EQ(std::ranges::find(missions, "武器收藏家", &_MissionData::title)->cnt,
              int(WeaponLib::readAllData().size()));

    // The key leads back to the choice of the main material, and from there out of it.
    game.tap("32,340");
    // The second tap chooses among the other materials, so the key has a step to go back to.
    game.tap("32,340");
    game.back();
    game.run(1);
    EXPECT_TRUE(game.sees("Weapon/AlchemySelectMain.png"));
    game.back();
    game.until<WeaponScene>();
}

TEST_F(ForgeTest, AWeaponIsTakenApart)
{
    // The latest are a rare one and one that is too dear; the others are carried.
    game.server().command("give 2:89:1");
    give("2:61:1");
    open<WeaponReworkScene>("Vantrel/Decompose/DecomposeName.png");
    const auto weapons = WeaponLib::readAllData();
    const int32_t money = UserLib::readStatusData().money;
    const struct {
        const char* place;
        bool isOn, isShort;
    } Cases[] = {{"160,300", false, false}, {"96,300", false, true}, {"32,300", true, false}};
    // The newest weapons come first, at 32 and 96. A carried one can't be chosen, so it turns on
    // neither the button nor the sign for too little gold. The one that can be taken apart comes
    // last, which also shows that the sign goes away again.
    for (const auto& [place, isOn, isShort] : Cases) {
        game.tap(place);
        EXPECT_EQ(game.sees("Vantrel/Decompose/StartButtonOn.png"), isOn) << place;
        EXPECT_EQ(game.sees("Powerup/GoldShortIcon.png"), isShort) << place;
    }
    // The key takes the choice back, with all that the panel says of it.
    game.back();
    game.run(1);
    EXPECT_TRUE(game.sees("Vantrel/Decompose/StartButtonOff.png"));
    EXPECT_FALSE(game.sees("All/Thum/NoSelect.png"));

    game.tap("32,300");
    // Goes through both windows up to the warning and gives the answer there. It needs a chosen
    // weapon, as the start button is off without one.
    const auto askFor = [this](const char* answer) {
        game.tap("Vantrel/Decompose/StartButtonOn.png");
        game.until("拆解後可能出現的物品及數量皆為隨機");
        game.until("Vantrel/Decompose/DecomposeButton.png");
        game.tap("Vantrel/Decompose/DecomposeButton.png");
        game.answer(answer, "拆解武器中包含");
    };
    // Who says no to the warning is back at the choice.
    askFor("No");
    game.run(1);
    EXPECT_EQ(Director::get().depth(), 1u);
    // Nothing is chosen again in between, so this works only if the choice has outlived the No.
    askFor("Yes");
    leaveAnimation<WeaponDecomposeResultScene>();
    EXPECT_TRUE(game.sees("RushSign.sam"));
    EXPECT_EQ(WeaponLib::readAllData().size(), weapons.size() - 1);
    // This weapon costs 1000 to take apart.
    EXPECT_EQ(UserLib::readStatusData().money, money - 1000);
    // The result has music of its own, or none; the main one returns with the rework screen.
    EXPECT_FALSE(Sound::isPlayFileBGM("BGM/All/Main.m4a"));
    game.tap("160,284");
    game.until<WeaponReworkScene>();
    EXPECT_TRUE(Sound::isPlayFileBGM("BGM/All/Main.m4a"));
}

TEST_F(ForgeTest, ASkillIsDrawnAnew)
{
    give("2:49:1");
    open<WeaponReworkScene>("Vantrel/Remake/RemakeName.png");
    const int32_t lomix = UserLib::readStatusData().lomix;
    game.tap("32,300");
    game.tap("Vantrel/Remake/StartButtonOn.png");
    game.until("Vantrel/Remake/RemakeButton.png");
    game.tap("Vantrel/Remake/RemakeButton.png");
    leaveAnimation<WeaponReworkScene>();
    // Drawing a skill costs one, and the weapon itself stays.
    EXPECT_EQ(UserLib::readStatusData().lomix, lomix - 1);
}

TEST_F(ForgeTest, WhoGivesUpOnTheWayInIsNotStuck)
{
    // The download needed to enter the screen fails. Giving up leads to the title instead of
    // leaving the player between two screens.
    game.server().failOnce("tw_weapon_reset/download.php");
    game.tap("Vantrel/Remake/RemakeName.png");
    game.answer("Giveup");
    game.until("TitleScene");
}

TEST_F(ForgeTest, TheAnimationLeavesOnceWhateverIsTapped)
{
    // The pauses range from quick tapping to nearly the length of the animation, so that taps fall
    // into its different stages.
    const struct {
        bool isGreat, isGiven, endsWithMix;
        // Seconds between two taps; without any it waits for the player at the end.
        double pause;
    } Cases[] = {
        {false, false, false, 0},  {false, false, false, 0.1}, {false, true, false, 0.7},
        {true, false, false, 0},   {true, false, false, 0.1},  {true, true, false, 1.3},
        {false, false, true, 0},   {false, true, true, 0.1},   {false, false, false, 9.4},
        {true, false, false, 8.1},
    };
    for (const auto& [isGreat, isGiven, endsWithMix, pause] : Cases) {
        SCOPED_TRACE(std::to_string(isGreat) + std::to_string(isGiven) + std::to_string(pause));
        // Counts how often the work is handed on, which has to be once in every case.
        int left = 0;
        ForgeWork work = ForgeWork::on(WeaponLib::readAllData().front());
        work.result.great_flg = isGreat;
        work.isGiven = isGiven;
        work.endsWithMix = endsWithMix;
        work.next = [&left](Layer&, const Dictionary&) { ++left; };
        RewardShowAnimScene::show(std::move(work));
        // Also where nobody takes it.
        const auto touch = [this] {
            Director::get().touchDown({160, 284});
            game.tick(1);
            Director::get().touchUp({160, 284});
            game.tick(1);
        };
        // Twelve seconds are enough to reach the end without a tap.
        game.run(pause ? pause : 12);
        // Here the animation stands still until it is touched. Work that ends with a mix leaves by
        // itself and is checked further down.
        if (!pause && !endsWithMix) {
            EXPECT_EQ(left, 0);
            EXPECT_EQ(game.sees("All/Result/Head.png"), !isGreat);
            EXPECT_TRUE(game.sees("RushSign.sam"));
            // A great result has a picture of its own first; one touch leads on to the ordinary
            // result.
            if (isGreat) touch();
            game.run(4);
            EXPECT_TRUE(game.sees("All/Result/Head.png"));
            touch();
        }
        const char* notice = "因為武器持有欄位已滿\n因此已送至禮物盒";
        // Taps until the work is handed on or the notice stands in the way. A case without a pause
        // skips this.
        for (int tap = 0; pause && tap < 100 && !left && !game.sees(notice); ++tap) {
            touch();
            game.run(pause);
        }
        // A weapon that went to the gift box holds the work back until the notice is closed.
        EXPECT_EQ(left, !isGiven);
        if (isGiven) game.answer("Close", notice);
        game.run(1);
        // More touches after the end must not hand the work on a second time.
        for (int tap = 0; tap < 3; ++tap) touch();
        EXPECT_EQ(left, 1);
    }
}
