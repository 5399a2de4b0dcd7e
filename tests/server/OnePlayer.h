#pragma once

#include "server/Player.h"
#include "server/Realm.h"
#include "tests/engine/TemporaryFolder.h"
#include "tests/SameMorning.h"
#include "tests/server/TheWorld.h"

// A player in hand, with no server before it.
class OnePlayer : public testing::Test {
protected:
    SameMorning morning;
    TemporaryFolder folder;
    server::Realm realm{readWorld(), server::Assets(""), folder.path(), 1};
    const _Define& d = realm.define();
    server::Player player{realm};
};
