#pragma once

#include <functional>

#include "engine/nodes/Animation.h"

// The small animations of a battle: blows, numbers, skills, signs, and what lies on the field. Each stands by
// its middle, and is out of sight unless it plays.
class BattleEffectLib : public Animation, public AnimationListener {
public:
    enum class Kind : uint8_t {
        // A weapon that strikes an enemy; the mace is also what an enemy strikes with ("start" or "strong").
        Sword,
        Ax,
        Spear,
        Mace,
        CharaDamage,
        EnemyDamage,
        HealNum,
        // Heals in the back row.
        Regene,
        PasSkill,
        ActSkill,
        // A skill is ready: a glow behind the member, and a hint to tap twice.
        SkillMax,
        DoubleTap,
        AbnormalState,
        // What a battle says to everybody.
        Direction,
        BattleStart,
        GameOver,
        TimeOver,
        Treasure,
        ItemTreasure,
        ItemEffect,
        RushCutin,
        RushFace,
        RushGaugeMax,
        RushPercent,
        RushCount,
        RushTreasure,
        RushSign,
        // Those who play a rush, and how they strike.
        RushZodedudo,
        RushWave,
        RushSlash,
        RushRedez,
        RushZudeve,
        RushFlash,
        RushCut,
        RushZividuz,
        RushZodozad,
        // A fate star that the battle has earned.
        FateStar,
        Count
    };
    using Ended = std::function<void()>;

    static RefPtr<BattleEffectLib> create(Kind kind) { return make<BattleEffectLib>(kind); }
    explicit BattleEffectLib(Kind kind);
    // How a weapon strikes, by the kind of its blow.
    static Kind weapon(int32_t effect);

    // Shows itself, plays a section once and hides. Then the caller is told, also when the section is
    // missing.
    void start(const std::string& section = "start", Ended ended = {});
    // Plays a section over and over. Does nothing while it does so already.
    void repeat(const std::string& section = "start");
    bool isRepeating() const { return m_isRepeating; }
    virtual void stop();
    // Stops before its end, and tells whoever waits for that.
    void finish();

    void animationEnded(int id, const std::string& section) override;

protected:
    // In the next frame.
    void tell(Ended ended);

private:
    Ended m_ended;
    bool m_isRepeating = false;
};
