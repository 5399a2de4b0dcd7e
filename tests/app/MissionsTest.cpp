#include "records/home/MissionLib.h"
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
