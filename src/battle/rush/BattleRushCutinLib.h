#pragma once

#include "battle/stage/BattleEffectLib.h"

// The curtain of a rush, with the one whose turn it is.
class BattleRushCutinLib final : public BattleEffectLib {
public:
    static constexpr const char* Cutin = "cutin";
    static constexpr const char* RushStart = "rush_start";
    static constexpr const char* RushRepeat = "rush_repeat";
    static constexpr const char* RushEndOpen = "rush_end_open";
    static constexpr const char* RushEndClose = "rush_end_close";
    static constexpr const char* RushWhite = "rush_end_white";
    static constexpr const char* BlackOut = "black_out";
    static constexpr const char* BlackIn = "black_in";

    static RefPtr<BattleRushCutinLib> create(int rushChara) { return make<BattleRushCutinLib>(rushChara); }
    explicit BattleRushCutinLib(int rushChara) : BattleEffectLib(Kind::RushCutin) { changeChara(rushChara); }

    void changeChara(int rushChara);
    // Covers the screen with the first frame of a section, and stays.
    void cover(const std::string& section);
};
