#pragma once

#include "core/UserLib.h"
#include "ui/Popup.h"

// Tells whom the player's characters have helped since the last login, and what that has earned.
class MypageBattleIncentivePopup final : public Popup {
public:
    explicit MypageBattleIncentivePopup(const _UserBattleIncentive& reward);
};
