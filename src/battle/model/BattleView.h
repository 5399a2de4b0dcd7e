#pragma once

#include <cstdint>
#include <span>
#include <string>
#include <vector>

#include "records/battle/BattleFormulas.h"

// What a member or an enemy does with its body.
enum class Pose : uint8_t {
    Wait,
    Run,
    Jump,
    Attack,
    // With all its strength, at one member.
    Strong,
    // At those whom its warning has marked.
    Range,
    Hurt,
    // Stands still, paralysed or stopped.
    Stunned,
    Fallen,
    Win
};

// What a battle waits for before it goes on.
enum class Awaited : uint8_t {
    Nothing,
    // The party runs in, and on to the next wave.
    Arrival,
    Walk,
    // The guest who helps, the glow of the passive skills, the banner of the field effect.
    Assist,
    Passives,
    Banner,
    BattleStart,
    // A big enemy comes.
    Entry,
    // The effect of a member's skill or of a rush.
    Effect,
    NextWave,
    BossStart,
    // The party cheers, then the sign says that the stage is clear.
    Cheer,
    ClearSign,
    GameOver,
    // A battle that was interrupted goes on.
    Return,
    // The curtain after a rush.
    RushEnd,
    // Only the player ends these.
    Tap,
    Rush
};

// What is seen and heard of a battle. Here it tells what happens; what lasts (life, gauges, rows, marks) is
// read from its field after every tick.
class BattleView {
public:
    virtual ~BattleView() = default;

    // The view answers with Battle::ended, also when there is nothing to be seen.
    virtual void begin(Awaited what) = 0;
    // Attack, Hurt, Fallen and Win end, and the view answers with Battle::memberDone and enemyDone. When an
    // enemy's blow lands, it says Battle::enemyHits before.
    virtual void memberDoes(int member, Pose pose) = 0;
    virtual void enemyDoes(int enemy, Pose pose) = 0;
    // Marks whom a range attack will hit, two bits a member, and answers with Battle::warningEnded.
    virtual void warn(int enemy, int32_t places, bool carriesSkill) = 0;
    // A fallen enemy leaves a chest, and Battle::treasureLeft is the answer once it is on its way.
    virtual void dropTreasure(int enemy, int32_t drop) = 0;
    // A member has taken the item; Battle::itemArrived lets it act.
    virtual void takeItem() = 0;

    // Screens of their own. The battle stands still until they have gone.
    virtual void tellStory(const std::string& script);
    virtual void openCutin(int member);
    virtual void openRush() {}
    virtual void askForFriendship() {}
    // The battle is won and over.
    virtual void leave() {}

    // What a blow or a heal looks like.
    virtual void enemyStruck(int enemy, int member, int32_t damage, BattleLib::DamageType type);
    // The number that is shown is a tenth of the damage.
    virtual void enemyStruckBySkill(int enemy, int member, int32_t tenthOfDamage, BattleLib::DamageType type);
    virtual void memberStruck(int member, int enemy, int32_t damage, bool isStrong);
    virtual void partyStruck(std::span<const int> members);
    // A wound that no blow has made: poison, a field effect, an item.
    virtual void memberWounded(int member, int32_t damage);
    virtual void memberHealed(int member, int32_t amount, bool isLarge);
    // The effect of a skill by its type, on one member or enemy.
    virtual void memberEffect(int member, int type);
    virtual void enemyEffect(int enemy, int type, int8_t attribute);
    // The kinds of passive skills that reach a member; new ones glow.
    virtual void passivesShown(int member, const std::vector<int>& kinds, bool areNew);
    // A member has changed rows by itself or by a flick, or may not leave the front.
    virtual void memberMoved(int member);
    virtual void memberRefused(int member);
    virtual void enemyMoved(int enemy);
};
