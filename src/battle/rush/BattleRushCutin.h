#pragma once

#include "battle/model/BattleField.h"
#include "engine/nodes/Layer.h"

class BattleBGLib;
class BattleEffectLib;
class BattleHeaderLib;
class BattleRushBaseLib;
class BattleRushCntLib;
class BattleRushCutinLib;
class BattleRushTaps;
class BattleRushUseFrameLib;

// A rush: one character has the battle to herself, and the player taps as fast as they can. It opens over the
// battle, whose field it borrows, and closes once its result has been seen.
class BattleRushCutin : public Layer {
public:
    // A rush opens only for those who can play one.
    static bool isKnown(int rushChara) { return find(rushChara); }
    explicit BattleRushCutin(BattleField& field);

protected:
    // Whoever is made here plays it in place of the battle's own, and somewhere else.
    using Make = std::function<RefPtr<BattleRushBaseLib>(BattleBGLib& ground)>;
    BattleRushCutin(BattleField& field, const Make& player, int32_t ground);

    // She stands there, and the taps may begin.
    virtual void begin() { startTaps(); }
    void startTaps();
    virtual bool isEnough(int taps) const;
    virtual void fail();
    virtual void reward();
    void showResult(bool hasAmount, bool hasTreasure);

    BattleField& field() { return m_field; }
    BattleRushBaseLib& chara() { return *m_chara; }
    BattleHeaderLib& header() { return *m_header; }
    BattleRushUseFrameLib& bar() { return *m_bar; }
    BattleRushCntLib& counter() { return *m_counter; }

private:
    struct Player;
    static const Player* find(int rushChara);

    void speak();
    void ready();
    void finish();
    void showFailure();
    int32_t earn(int taps);
    void end(std::vector<int32_t> earned, bool hasAmount, bool hasTreasure);
    void close();
    void raiseBars(int z);

    BattleField& m_field;
    const Player& m_player;
    // What it brings: a DEF_BATTLE_RUSH_REWARD_ of which there is an amount, and a treasure; 0 for none.
    int32_t m_amount = 0, m_treasure = 0;
    bool m_hasTreasure = false;
    BattleBGLib* m_ground;
    BattleRushBaseLib* m_chara;
    BattleRushCutinLib* m_cutin;
    BattleHeaderLib* m_header;
    BattleRushUseFrameLib* m_bar;
    BattleRushCntLib* m_counter;
    BattleRushTaps* m_taps;
    // Blinks while the rush waits for a finger.
    BattleEffectLib* m_sign;
    BattleEffectLib* m_star = nullptr;
};
