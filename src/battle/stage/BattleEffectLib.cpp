/*
 * Plays one battle effect, chosen by Kind, either once with start() or in a loop with repeat().
 * The constructor loads the kind's animation, puts in its pictures and leaves it hidden; the
 * object then listens to itself, so that animationEnded() can hide it and call the waiting
 * callback. Visibility, m_isRepeating and m_ended change together: start() fills m_ended, repeat()
 * and stop() drop it, finish() and a natural end deliver it.
 */
#include "battle/stage/BattleEffectLib.h"

#include <utility>

#include "core/DefineLib.h"
#include "engine/Director.h"
#include "engine/nodes/Action.h"
#include "ui/animations/MotionAnim.h"

namespace {

using enum BattleEffectLib::Kind;

// Indexed by Kind, so the rows must stand in the order of that enum. GameOver and TimeOver share
// one animation, which is why its path is here twice; AllPictures gives each its own title.
constexpr const char* Files[] = {
    "Battle/Attack/Sword/Sword.sam",
    "Battle/Attack/Ax/Ax.sam",
    "Battle/Attack/Spear/Spear.sam",
    "Battle/Attack/Mace/Mace.sam",
    "Battle/ChFigurea/ChFigurea.sam",
    "Battle/DamageNum/Damage.sam",
    "Battle/HealFigurea/HealFigurea.sam",
    "Battle/Heal/Regene.sam",
    "Battle/Skill/PasSkill/PasSkill.sam",
    "Battle/Skill/ActSkill/ActSkill.sam",
    "Battle/Skill/SkillMaxChBack/SkillMaxChBack.sam",
    "Battle/DoubleTap/DoubleTap.sam",
    "Battle/Skill/AbnormalState/AbnormalState.sam",
    "Battle/Direction/Direction.sam",
    "Battle/DirectionBattleStart/DirectionBattleStart.sam",
    "Battle/DirectionGameover/DirectionGameover.sam",
    "Battle/DirectionGameover/DirectionGameover.sam",
    "Battle/Drop/Treasure/Treasure.sam",
    "Battle/Item/ItemTreasure/ItemTreasure.sam",
    "Battle/Item/ItemEffect/ItemEffect.sam",
    "Battle/Rush/RushCutIn/RushCutIn.sam",
    "Battle/Rush/RushFace/RushFace.sam",
    "Battle/Rush/RushMax/RushMax.sam",
    "Battle/Rush/RushPercent/RushPercent.sam",
    "Battle/Rush/RushCount/RushCount.sam",
    "Battle/Rush/RushFate/RushFate.sam",
    "Battle/Rush/RushSign/RushSign.sam",
    "Battle/Rush/RushCh/RushCh.sam",
    "Battle/Rush/RashWave/RashWave.sam",
    "Battle/Rush/RushSlash/RushSlash.sam",
    "Battle/Rush/RushCh_M/RushCh_M.sam",
    "Battle/Rush/RushCh_Y/RushCh_Y.sam",
    "Battle/Rush/RushFlash_Y/RushFlash_Y.sam",
    "Battle/Rush/RushSlash_Y/RushSlash_Y.sam",
    "Battle/Rush/RushCh_A/RushCh_A.sam",
    "Battle/Rush/RushCh_F/RushCh_F.sam",
    "All/Result/FateGet/FateGet.sam",
};
// This catches a missing or surplus row, but not two that have changed places.
static_assert(std::size(Files) == static_cast<size_t>(Count));

// A kind may have several rows, put in from top to bottom. The numbers are the first and last
// place they fill, and what is taken off a place to get its picture: Mace's places 8 to 26 with 7
// show Fireworks 1 to 19, and RushZudeve's 3 to 8 with -11 show 14 to 19.
constexpr struct {
    BattleEffectLib::Kind kind;
    MotionLib::Pictures pictures;
} AllPictures[] = {
    {Mace, {"Mace_256x256", "All/Anim/BigAttack/%d.png", 1, 7}},
    {Mace, {"Mace_256x256", "All/Anim/Fireworks/%d.png", 8, 26, 7}},
    {PasSkill, {"PasSkill_100x100", "All/Anim/UpAura/First/%d.png", 1, 15}},
    {PasSkill, {"PasSkill_128x128", "All/Anim/UpAura/Second/%d.png", 1, 15}},
    {ActSkill, {"ActSkill_100x100", "All/Anim/UpAura/First/%d.png", 1, 15}},
    {ActSkill, {"ActSkill_128x128", "All/Anim/UpAura/Second/%d.png", 1, 15}},
    // Only the second of its two signs is seen: that of the attack.
    {ActSkill, {"ActSkill_75x74", "All/Dot.png"}},
    {ActSkill, {"ActSkill_53x36", "All/Dot.png"}},
    {ActSkill, {"ActSkill_75x80", "Battle/Skill/SkillIcon/1.png"}},
    {ActSkill, {"ActSkill_53x36", "Battle/Skill/SkillUp/1.png", 2, 2}},
    {Direction, {"Direction_256x256", "All/Anim/GoldGlitter/%d.png", 1, 9}},
    {Direction, {"Direction_175x175", "All/Anim/GoldLight/%d.png", 1, 8}},
    {Direction, {"Direction_197x202", "All/Anim/GoldLeafRight.png"}},
    {Direction, {"Direction_538x204", "All/Anim/GoldSwordLeaf.png"}},
    {Direction, {"Direction_640x146", "All/Anim/RedRibbon.png"}},
    {Direction, {"Direction_453x85", "All/Anim/GoldBattleLabel.png"}},
    {BattleStart, {"DirectionBattleStart_175x175", "All/Anim/GoldLight/%d.png", 1, 8}},
    {BattleStart, {"DirectionBattleStart_640x146", "All/Anim/RedRibbon.png"}},
    {BattleStart, {"DirectionBattleStart_453x85", "All/Anim/GoldBattleLabel.png"}},
    {GameOver, {"DirectionGameover_327x71", "Battle/DirectionGameover/TopStr/Game.png"}},
    {TimeOver, {"DirectionGameover_327x71", "Battle/DirectionGameover/TopStr/Time.png"}},
    {Treasure, {"Battle/Drop/Treasure/Treasure_175x175", "All/Anim/BlueLight/%d.png", 1, 8}},
    {Treasure, {"Battle/Drop/Treasure/Treasure_129x52", "All/Treasure/Shadow.png"}},
    {ItemTreasure, {"Battle/Item/ItemTreasure/ItemTreasure_129x52", "All/Treasure/Shadow.png"}},
    {ItemEffect, {"Battle/Item/ItemEffect/ItemEffect_175x175", "All/Anim/BlueLight/%d.png", 1, 8}},
    {RushCutin, {"RushCutIn_480x320", "All/Anim/ShootingStar/%d.png", 1, 24}},
    {RushTreasure, {"RushFate_129x52", "All/Treasure/Shadow.png"}},
    {RushTreasure, {"RushFate_175x175", "All/Anim/BlueLight/%d.png", 1, 8}},
    {RushZodedudo, {"RushCh_220x200", "All/Anim/Flame/%d.png", 1, 8}},
    {RushRedez, {"RushCh_M_220x200", "All/Anim/Flame/%d.png", 1, 8}},
    {RushRedez, {"RushCh_M_433x416", "All/Anim/AlchemyKettle/1.png"}},
    {RushRedez, {"RushCh_M_453x397", "All/Anim/AlchemyKettle/2.png"}},
    {RushRedez, {"RushCh_M_147x168", "All/Anim/AlchemyKettle/3.png"}},
    {RushZudeve, {"RushCh_Y_256x256", "All/Anim/SlashFlash/%d.png", 1, 2}},
    {RushZudeve, {"RushCh_Y_256x256", "All/Anim/Fireworks/%d.png", 3, 8, -11}},
    {RushZudeve, {"RushCh_Y_440x400", "All/Anim/SlashDamage/%d.png", 1, 3}},
    {RushZividuz, {"RushCh_A_256x256", "All/Anim/BigAttack/%d.png", 1, 3}},
    {RushZividuz, {"RushCh_A_256x256", "All/Anim/BigAttack/%d.png", 4, 5, -1}},
    {RushZodozad, {"RushCh_F_256x256", "All/Anim/BigAttack/%d.png", 1, 3}},
    {RushZodozad, {"RushCh_F_256x256", "All/Anim/BigAttack/7.png", 4, 4}},
    {RushZodozad, {"RushCh_F_256x256", "All/Anim/BigAttack/%d.png", 5, 7, 1}},
};

}  // namespace

BattleEffectLib::BattleEffectLib(Kind kind) : Animation(Files[static_cast<size_t>(kind)], 0, nullptr)
{
    // The listener is set here and not passed to Animation, whose constructor runs before this
    // object is complete.
    setListener(this);
    setScale(1 / Director::get().contentScale());
    setAnchor(1, 1);
    // Hidden means idle: BattleCharaLib and BattleCharaActSkillLib read the visibility to learn
    // whether an effect is under way.
    setVisible(false);
    for (const auto& [owner, pictures] : AllPictures)
        if (owner == kind) MotionLib::putPictures(*this, pictures);
}

// Any value other than ax, spear and mace gives the sword.
BattleEffectLib::Kind BattleEffectLib::weapon(int32_t effect)
{
    const _Define& d = define();
    return effect == d.DEF_WEAPON_KIND_AX      ? Ax
           : effect == d.DEF_WEAPON_KIND_SPEAR ? Spear
           : effect == d.DEF_WEAPON_KIND_MACE  ? Mace
                                               : Sword;
}

// A callback still waiting from an earlier start is replaced without being called.
void BattleEffectLib::start(const std::string& section, Ended ended)
{
    m_ended = std::move(ended);
    m_isRepeating = false;
    setVisible(true);
    play(section);
}

void BattleEffectLib::repeat(const std::string& section)
{
    // The same loop is left running, so callers may ask for it in every frame; another section, or
    // an effect played once, is replaced.
    if (m_isRepeating && isVisible() && this->section() == section) return;
    m_ended = nullptr;
    m_isRepeating = true;
    setVisible(true);
    play(section, true);
}

// BattleCharaActSkillLib extends this to silence its sound, which therefore also happens through
// finish() and animationEnded().
void BattleEffectLib::stop()
{
    m_ended = nullptr;
    m_isRepeating = false;
    setVisible(false);
    pause();
}

void BattleEffectLib::finish()
{
    // Taken out first, because stop() empties m_ended.
    Ended ended = std::exchange(m_ended, nullptr);
    stop();
    tell(std::move(ended));
}

void BattleEffectLib::tell(Ended ended)
{
    // Passed on through an action of this node; an empty callback starts none.
    if (ended) run(Actions::call([ended = std::move(ended)](Node*) { ended(); }));
}

void BattleEffectLib::animationEnded(int, const std::string&)
{
    if (m_isRepeating) return;
    const Ended ended = std::exchange(m_ended, nullptr);
    // Hiding comes before the call: the callback may start the effect anew, as the one from
    // setSkillReady() does with repeat(), and a stop() after it would undo that.
    stop();
    if (ended) ended();
}
