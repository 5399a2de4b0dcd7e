#pragma once

#include "server/Player.h"
#include "server/Realm.h"
#include "server/Season.h"
#include "tests/engine/TemporaryFolder.h"
#include "tests/SameMorning.h"
#include "tests/server/TheWorld.h"

// A player in hand, with no server before it.
class OnePlayer : public testing::Test {
protected:
    // For the first day of an event of this kind.
    int32_t waitFor(int8_t event)
    {
        for (int day = 0; day < 30 && eventNow(realm, event).event_id < 1; ++day) realm.step(24 * 3600);
        return eventNow(realm, event).event_id;
    }

    SameMorning morning;
    TemporaryFolder folder;
    server::Realm realm{readWorld(), server::Assets(""), folder.path(), 1};
    const _Define& d = realm.define();
    server::Player player{realm};
};
