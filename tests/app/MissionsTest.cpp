/*
 * Plays what the missions count and checks that the progress survives a restart, even if what was
 * collected has been given away since. The first test borrows the shared deeds and runs some of
 * them on one account; the second goes from the gift to the sale to the reward.
 */
#include "records/home/MissionLib.h"
#include "social/MissionScenes.h"
#include "tests/app/Deeds.h"

// Whatever a mission asks for, somebody who plays does it.
TEST(Missions, OfEachKindAreFulfilledByPlaying)
{
    Veteran game;
    std::vector<Deed> deeds = allDeeds();
    deeds.push_back({"gacha/set_chara.php",
                     routes().gacha,
                     {"until Gacha/Top/TicketLabel.png", "tap 160,190", "tap Popup/Button/Yes.png"}});
    for (const std::string path : {"weapon/set_create.php", "powerup/set_chara.php", "gacha/set_chara.php",
                                   "explore/set_party.php", "explore/set_start.php", "explore/result.php"}) {
        SCOPED_TRACE(path);
        game.begin(*std::ranges::find(deeds, path, &Deed::path));
        game.run(4);
        EXPECT_TRUE(game.findHome());
    }
    game.restart();
    game.comeHome();
    const auto missions = MissionLib::readAllMissionData();
    EXPECT_GE(missions.size(), 14u);
    for (const _MissionData& mission : missions) EXPECT_GE(mission.cnt, 1) << mission.title;
}

// Twenty characters are asked for, and there are nineteen in the beginning.
TEST(Missions, StayFulfilledWhenTheirGoalIsGivenAway)
{
    Homecoming game;
    // Reads the records at each call, so it shows the mission as it stands after the gift, the
    // sale or the restart.
    const auto mission = [] {
        const auto all = MissionLib::readAllMissionData();
        return *std::ranges::find(all, 4, &_MissionData::mission_id);
    };
    EXPECT_FALSE(mission().isCollectable());
    // The twentieth. The same one is sold below, which leaves nineteen.
    game.give("1:32:1");
    EXPECT_TRUE(mission().isCollectable());
    const size_t before = CharaLib::readAllData().size();
    game.tap("Mypage/SaleButton.png");
    game.until("CharaSaleScene");
    game.run(1);
    game.tap("img/chara/32_thum.png");
    game.tap("Sale/StartButtonOn.png");
    game.answer("Sale");
    game.run(2);
    EXPECT_EQ(CharaLib::readAllData().size(), before - 1);

    game.restart();
    game.comeHome();
    // More than one reward may be waiting, so they are fetched one at a time. If the goal had been
    // lost with the sale, the loop would not run, and the flag after it would have to tell.
    while (mission().isCollectable()) {
        Director::get().replaceAll(routes().mission());
        game.until<MissionScene>();
        game.run(0.6);
        game.tap("All/Label/Reward.png");
        game.answer("Next", "已獲得報酬");
        game.run(1);
    }
    EXPECT_TRUE(mission().clear_flg);
}
