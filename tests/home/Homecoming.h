#pragma once

#include "core/Routes.h"
#include "core/ShareLib.h"
#include "core/UserLib.h"
#include "home/MypageScene.h"
#include "home/Party.h"
#include "home/Visit.h"

// A player with a party of four, on a phone that has all pictures.
class Homecoming : public Visit {
public:
    explicit Homecoming(Draws draws = Draws::Nothing);

    // From another screen, or from a login.
    void comeHome();
    void comeHome(const _UserBattleIncentive& reward);

    // Screens to fill routes with. They write down that they were opened, and take back the flag that has
    // asked for them.
    Routes::Screen place(const std::string& name);
    Routes::Overlay overlay(const std::string& name, bool ShareLib::*flag = nullptr);
    std::string opened;
};
