#pragma once

#include "core/UserLib.h"
#include "engine/nodes/Layer.h"

// Shows a player who comes home what is new, one pop-up after another. It stands still under each of them,
// and in the end waits for a new day.
class MypageArrival final : public Node {
public:
    MypageArrival(Layer& home, bool isLogin, _UserBattleIncentive reward);

private:
    struct Step;
    static const Step Steps[];

    void logIn();
    void showNext();

    Layer& m_home;
    // Straight from a login.
    bool m_isLogin;
    _UserBattleIncentive m_reward;
    const Step* m_next;
};
