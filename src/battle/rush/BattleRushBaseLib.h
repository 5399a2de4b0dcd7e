#pragma once

#include "battle/rush/BattleRushFight.h"
#include "engine/nodes/Action.h"

class BattleBGLib;

// One who plays a rush. The rush tells her when to come, what the player taps and when the time is over; she
// acts, strikes the enemies, and says what she leaves to the battle.
class BattleRushBaseLib : public BattleRushFight {
public:
    using Done = std::function<void()>;

    // She comes; then the player may tap.
    virtual void ready(Done done) = 0;
    virtual void tapInit() {}
    virtual void tapProc(int taps) = 0;
    // The player has tapped often enough for her.
    virtual bool isEnough(int) const { return true; }
    // Once nothing is on its way any more, her last blow.
    virtual void finish(int taps, Done done) = 0;
    virtual void leave(int, _BattleRushDetail::After&) const {}

protected:
    BattleRushBaseLib(const Loan& loan, BattleBGLib& ground, BattleEffectLib::Kind body);

    // A section, and the one that goes on and on after it. Without one she is gone.
    void act(const std::string& section, const std::string& then, Done done = {});
    BattleEffectLib& body() { return *m_body; }
    BattleBGLib& ground() { return *m_ground; }
    // At the left, so far from the edge.
    void standLeft(float gap, float y) { m_body->setPosition(m_body->width() / 2 + gap, y); }
    // Something that flies over the field, and is gone at the end of its way.
    void fly(RefPtr<Node> thing, Point from, std::vector<RefPtr<Action>> way, int z = 10);
    void playLater(const char* sound, float delay);

private:
    BattleEffectLib* m_body;
    BattleBGLib* m_ground;
};
