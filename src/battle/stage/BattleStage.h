#pragma once

#include "battle/model/Battle.h"
#include "battle/stage/BattleCharaLib.h"
#include "battle/stage/BattleEnemyLib.h"
#include "engine/drawing/PicturesAhead.h"

// Those who fight, as they are seen: where they stand, what they do, and what hits them. It plays what a
// battle says, and tells it what has ended.
class BattleStage : public Layer, public BattleView, public AnimationListener {
public:
    Battle& battle() { return *m_battle; }
    BattleCharaLib& member(int i) { return *m_members[i]; }

    void animationEnded(int mark, const std::string& section) override;

protected:
    // Everybody is there, but out of sight, before the battle begins to speak of them. The top is what the
    // bars leave of the screen.
    BattleStage(const BattleData& data, float top, const BattlePaths& paths = BattlePaths::Downloaded);

    template <class... Arguments>
    void startBattle(Arguments&&... arguments)
    {
        m_battle = std::make_unique<Battle>(std::forward<Arguments>(arguments)..., *this);
    }
    const BattleField& field() const { return m_battle->field(); }
    BattleEnemyLib& enemy(int j) { return *m_enemies[j]; }

    // Where things lie that only this member can take.
    Point behind(int member) const;

    // The enemies of the wave take their places, or wait beyond the edge until they run in.
    void placeEnemies(bool areThere);
    void placeParty(bool isThere);
    // All who live run to their places.
    void runIn(bool withParty);
    // What fingers have done to the members since the last frame.
    void readGestures();
    virtual void touched(int member, Gesture gesture) { battle().touch(member, gesture); }
    // Whether it is shown that a member's skill can be used.
    virtual bool showsReadySkill(int) const { return true; }
    const BattlePaths& paths() const { return m_paths; }
    // What lasts: life, gauges, states.
    void refresh();

    // Two seconds.
    static constexpr float RunTime = 2;

private:
    void memberDoes(int member, Pose pose) override;
    void enemyDoes(int enemy, Pose pose) override;
    void warn(int enemy, int32_t places, bool carriesSkill) override;
    void enemyStruck(int enemy, int member, int32_t damage, BattleLib::DamageType type) override;
    void enemyStruckBySkill(int enemy, int member, int32_t tenth, BattleLib::DamageType type) override;
    void memberStruck(int member, int enemy, int32_t damage, bool isStrong) override;
    void partyStruck(std::span<const int> members) override;
    void memberWounded(int member, int32_t damage) override { m_members[member]->startDamageNum(1, damage); }
    void memberHealed(int member, int32_t amount, bool isLarge) override;
    void memberEffect(int member, int type) override;
    void enemyEffect(int enemy, int type, int8_t attribute) override;
    void passivesShown(int member, const std::vector<int>& kinds, bool areNew) override;
    void memberMoved(int member) override;
    void memberRefused(int member) override { m_members[member]->startBackNg(); }
    void enemyMoved(int enemy) override { m_enemies[enemy]->setForward(); }

    Point placeOf(int enemy) const;
    void endWarning(int enemy);
    void endHealSound() { m_isHealSounding = false; }

    const BattlePaths& m_paths;
    std::unique_ptr<Battle> m_battle;
    std::vector<BattleCharaLib*> m_members;
    // Normal ones take the places of those before them; of big ones there is one for each motion.
    std::vector<BattleEnemyLib*> m_normals;
    std::map<int, BattleEnemyLib*> m_bigOnes;
    // The enemies that are there, and their wave.
    std::vector<BattleEnemyLib*> m_enemies;
    int m_wave = -1;
    // The enemies that come next.
    PicturesAhead m_nextWave;
    // Whom a range attack will hit: two for each member, one in the back row and one in the front.
    struct Mark {
        Animation* sign;
        // The enemies that have set it, a bit each.
        uint32_t warners = 0;
    };
    std::vector<Mark> m_marks;
    bool m_isHealSounding = false;
    // From the banner of the next wave until the fight goes on.
    bool m_isBetweenWaves = false;
};
