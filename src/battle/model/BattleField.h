#pragma once

#include "battle/model/BattleView.h"
#include "records/battle/BattleFieldEffect.h"
#include "records/chara/CharaLib.h"
#include "records/things/TreasureLib.h"

// What a member is asked to do by touch.
enum class Gesture : uint8_t { None, FlickBack, FlickForward, DoubleTap };

enum MemberMotion : int8_t { Idle = 0, Attacking = 2, Hurting = 4, Down = 5 };
enum EnemyMotion : int8_t {
    EnemyIdle = 0,
    EnemyAttacks = 2,
    EnemyAttacksStrongly = 3,
    // A range attack: the marks are shown, then it gathers, strikes and hits. One that was cut short strikes
    // anew.
    RangeGathers = 6,
    RangeWarns = 7,
    RangeStrikes = 8,
    RangeHits = 9,
    RangeAnew = 10,
    Winces = 11
};
enum EnemyState : int8_t { InPlay = 1, HasFallen = 2, IsCounted = 3 };

// The parts of a battle that a save keeps in files of their own.
enum Unsaved : uint8_t { SaveMembers = 1, SaveStage = 2, SaveRush = 4, SaveStatus = 8, SaveRevivals = 16 };

class Battle;

// The party and the enemies of the current wave, and what can happen to each of them.
struct BattleField {
    BattleField(BattleData data, BattleProgress progress, BattleView& view);

    std::vector<_BattleEnemyData>& enemies() { return data.waves[progress.wave]; }
    const std::vector<_BattleEnemyData>& enemies() const { return data.waves[progress.wave]; }
    bool isLastWave() const { return progress.wave + 1 >= std::ssize(data.waves); }
    int partySize() const { return static_cast<int>(data.members.size()); }
    int enemyCount() const { return static_cast<int>(enemies().size()); }

    static bool isFighting(const _BattleEnemyData& enemy) { return enemy.down_flg == InPlay && enemy.hp > 0; }
    // A range attack is hitting: the party can do nothing.
    bool isRangeHitting() const;
    bool isRushSealed() const { return effect && effect->rushSealed; }
    bool isBeaten() const { return !BattleLib::checkAlive(data.members); }
    bool isWon() const { return !BattleLib::checkAlive(enemies()); }
    // A DEF_ENEMY_SKILL_KIND_ value, or 0.
    int32_t stateOf(int member) const;
    bool isParalysed(int member) const;
    const FieldEffectValue& effectOn(int member) const;
    // Its skill can be fired.
    bool isSkillReady(int member) const;
    // Its next blows are stronger (1) or weaker (-1).
    int attackChange(int member) const;

    // Wounds a member, who may fall. In the last wave nobody is hurt once all enemies have fallen.
    void hurt(int member, int32_t damage);
    // The same without a blow: its number is seen by itself.
    void wound(int member, int32_t damage);
    // Heals one who still stands. A large number shows the amount, also when there is no room for it.
    void heal(int member, int32_t amount, bool isLarge = false);
    // Paralysis or poison, unless the member is protected from it or an ability avoids it.
    void afflict(int member, uint32_t enemySkill);
    void cure(int member);
    void addGauge(int member, int32_t change);
    void moveMember(int member, int8_t row);
    // The pose between its deeds.
    void restMember(int member);
    void restParty();
    void restEnemy(int enemy);
    // It forgets the attack that it prepares.
    static void calm(_BattleEnemyData& enemy);
    // An enemy that has no life left falls.
    void fellEnemy(int enemy);
    // It misses so many blows.
    void stopEnemy(int enemy, int32_t blows);
    // The enemies of a new wave, or of one that was interrupted, take their places.
    void startWave(bool isNew = true);

    // Whoever has been busy for so many frames is done, whatever the view says.
    void watch(int longest, Battle& battle);

    BattleData data;
    BattleProgress progress;
    BattleView& view;
    std::optional<ActiveFieldEffect> effect;
    // Those that are out for good.
    std::vector<bool> memberDown, enemyDown;
    std::vector<Gesture> gestures;
    TreasureLib::Counts treasures{};
    uint8_t unsaved = 0;

private:
    // For how long.
    std::vector<int> m_memberBusy, m_enemyBusy;
    int m_itemBusy = 0;
};
