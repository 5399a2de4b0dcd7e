#pragma once

#include "battle/stage/BattleEnemyLib.h"

// The enemies of a wave as a rush strikes them. They are only lent: who lived at the start counts as living
// until the end, and only then they hear what they have lost. Whoever plays the rush stands among them.
class BattleRushFight : public Node {
public:
    struct Loan {
        const std::vector<_BattleCharaData>& members;
        std::vector<_BattleEnemyData>& enemies;
        const std::map<uint32_t, _BattleMotionFrameData>& motions;
        const BattlePaths& paths = BattlePaths::Downloaded;
    };

    // Something is on its way.
    bool isBusy() const { return m_coming > 0; }
    // The first enemy has all its life again, for another try.
    void restoreFirst();
    // Gives the enemies back with the life that is left to them. Who has none falls.
    void settle();

protected:
    explicit BattleRushFight(const Loan& loan);

    // How the fight looks: the effect of a blow on who takes it, which may have several looks.
    struct Blow {
        BattleEffectLib::Kind kind;
        int looks = 1;
    };
    // Up to three normal enemies stand around a line, a big one where it always does; so much further right,
    // if they are to come later. Nobody is seen yet.
    void placeEnemies(float line, std::optional<Blow> blow, float beside = 0);
    void showEnemies();
    // The line, and the places above and below it.
    float heightOf(int place) const { return m_line + static_cast<float>(1 - place) * m_step; }
    // Where normal enemies stand, and the half of their width.
    float enemyX() const { return m_x; }
    float enemyHalf() const { return m_half; }

    // Happens after a while, for which the fight is busy.
    void later(float delay, std::function<void()> act = {});
    // After a while each enemy that lives takes a blow, up to so many of them.
    void strike(float delay, int32_t damage, int most = DefaultMost);
    // They writhe until it is enough.
    void writhe();
    void calm() { m_isWrithing = false; }

    const std::vector<_BattleCharaData>& members() const { return m_loan.members; }
    void slideEnemies(float seconds, float way);

private:
    static constexpr int DefaultMost = 7;
    struct Foe {
        BattleEnemyLib* node;
        BattleEffectLib* blow;
        std::array<BattleEnemyDamageLib*, 4> numbers;
        int32_t hp;
        size_t next = 0;
    };
    bool lives(size_t enemy) const { return m_loan.enemies[enemy].hp > 0; }
    Point placeOf(size_t enemy, const BattleEnemyLib& node) const;
    void hit(size_t enemy, int32_t damage);
    void hurt(size_t enemy);

    Loan m_loan;
    std::vector<Foe> m_foes;
    int m_looks = 1;
    float m_line = 0, m_step = 0, m_x = 0, m_half = 0;
    int m_coming = 0;
    bool m_isWrithing = false;
};
