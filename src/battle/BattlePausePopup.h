#pragma once

#include "core/Routes.h"
#include "records/battle/BattleFieldEffect.h"
#include "ui/popups/Popup.h"

// Over a battle that stands still: the rules that are in force, and the ways back and out.
class BattlePausePopup final : public Popup {
public:
    BattlePausePopup(const Routes::Screen& out, const std::vector<FieldEffectViewData>& effects);

private:
    // However fast the battle is.
    void onEnter() override { Director::get().setTimeScale(1); }
};
