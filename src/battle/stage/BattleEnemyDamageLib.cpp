/*
 * Shows the damage an enemy takes as a number whose digits and section follow from the blow's
 * type.
 */
#include "battle/stage/BattleEnemyDamageLib.h"

#include "ui/animations/MotionAnim.h"

void BattleEnemyDamageLib::start(int32_t damage, BattleLib::DamageType type, bool isSkill)
{
    // By the type.
    constexpr struct {
        MotionLib::Digits digits;
        const char* section;
    } Looks[] = {
        {{"Damage_22x30", 6, 1, "Battle/DamageNum/Midol/%d.png"}, "_midol_d"},
        {{"Damage_34x48", 6, 1, "Battle/DamageNum/High/%d.png"}, "_high_d"},
        {{"Damage_20x30", 6, 1, "Battle/DamageNum/Low/%d.png"}, "_low_d"},
        {{"Damage_38x51", 6, 1, "Battle/DamageNum/Weapon/%d.png"}, "_wep_d"},
    };
    // The type is the index, so the rows must keep the order of DamageType.
    const auto& [digits, section] = Looks[static_cast<size_t>(type)];
    MotionLib::putNumber(*this, digits, damage);
    // The base class hides the number at its end; the callback shows that of a skill again.
    if (isSkill)
        BattleEffectLib::start("sp" + std::string(section), [this] { setVisible(true); });
    else
        BattleEffectLib::start("normal" + std::string(section));
}
