#pragma once

#include "core/UserLib.h"
#include "home/MypageScene.h"
#include "home/Opened.h"
#include "home/Party.h"
#include "home/Visit.h"

// A player with a party of four, on a phone that has all pictures.
class Homecoming : public Visit, public Opened {
public:
    explicit Homecoming(Draws draws = Draws::Nothing);

    // From another screen, or from a login.
    void comeHome();
    void comeHome(const _UserBattleIncentive& reward);
};
