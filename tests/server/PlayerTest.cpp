#include "server/Player.h"

#include <gtest/gtest.h>

#include "server/Realm.h"
#include "tests/engine/TemporaryFolder.h"

TEST(Player, TimeBringsActionPointsAndAClockSetBackTakesNoneAway)
{
    TemporaryFolder folder;
    std::string fault;
    server::Realm realm(*server::World::read(TESTS_FOLDER "../server/world", "", fault), server::Assets(""),
                        folder.path(), 1);
    const int perPoint = realm.define().DEF_USER_ACT_RECOVERY_TIME;
    server::Player player(realm);
    player.status.act = 5;
    player.status.act_max = 20;
    player.status.rcvr_time = realm.now();
    for (const auto& [seconds, act] : {std::pair(perPoint * 5 / 2, 7),
                                       {perPoint, 8},
                                       {-86400, 8},
                                       {perPoint, 9},
                                       {perPoint * 100, 20},
                                       {-86400, 20},
                                       {perPoint, 20}}) {
        realm.step(seconds);
        player.recoverAct();
        EXPECT_EQ(player.status.act, act);
    }
}
