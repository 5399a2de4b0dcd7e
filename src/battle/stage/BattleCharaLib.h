#pragma once

#include <array>

#include "battle/BattlePaths.h"
#include "battle/model/BattleView.h"
#include "battle/stage/BattleAnnulIconLib.h"
#include "battle/stage/BattleCharaActSkillLib.h"
#include "battle/stage/BattleSkillGaugeLib.h"
#include "ui/TapLayerColor.h"

// A member of the party on the field, with its life, its gauge and all that happens to it. It stands by its
// lower-left corner, and tells what a finger does to it.
//
//     member->act(Pose::Attack, [this] { m_battle.memberDone(0, Pose::Attack); });
//
// What lasts can be told anew in every frame: nothing starts again unless it has changed.
class BattleCharaLib final : public TapLayerColor, public AnimationListener {
public:
    using Ended = BattleEffectLib::Ended;

    static RefPtr<BattleCharaLib> create(const _BattleCharaData& member, const _BattleWeaponData& weapon,
                                         const _BattleActSkillData& skill,
                                         const std::vector<_BattleAbilityData>& abilities,
                                         const BattlePaths& paths = BattlePaths::Downloaded)
    {
        return make<BattleCharaLib>(member, weapon, skill, abilities, paths);
    }
    BattleCharaLib(const _BattleCharaData& member, const _BattleWeaponData& weapon,
                   const _BattleActSkillData& skill, const std::vector<_BattleAbilityData>& abilities,
                   const BattlePaths& paths);

    // Attack, Hurt, Fallen, Win and Jump end, unless another pose comes before. Who has won goes on cheering.
    void act(Pose pose, Ended ended = {});
    void pauseChara() { m_body->pause(); }
    void resumeChara() { m_body->resume(); }
    // One of its voices: "shout1", "groan".
    void say(const std::string& name) const;

    float getForwardPosX() const { return width() * 1.5f - 8; }
    float getBackPosX() const { return width() / 2; }
    // Steps into the other row.
    void setForward();
    void setBack();
    // Only its stand turns, for those who run in.
    void setStandForward();
    void setStandBack();
    // Shows that it may not leave the front.
    void startBackNg();

    void updateLife(int32_t hp, int32_t hp_max);
    void updateSkillGauge(int32_t value, int32_t maximum) { m_gauge->update(value, maximum); }
    // Its skill can be used; a hand asks for the two taps where they are heard.
    void setSkillReady(bool isReady, bool isHeard = true);
    // A DEF_ENEMY_SKILL_KIND_ value, or 0.
    void setAbnormalState(int32_t kind);
    void updateProtections(const std::map<int32_t, int32_t>& protections)
    {
        m_protection->update(protections);
    }
    // It rests in the back row.
    void setHealing(bool isHealing);

    void startHealNum(int32_t amount, bool isBig);
    void startDamageNum(int enemy, int32_t amount);
    // An enemy's blow.
    void startAttack(int enemy, bool isStrong);

    // What shows that a passive skill reaches it, in the order of their types.
    static constexpr const char* PassiveIcons[] = {"AttackUp", "HpUp", "BackHealUp", "SkillNumUp",
                                                   "SkillPointUp"};
    // A type of passive skill that reaches it, from 1; and the glow of one or two that do so from now on.
    void updatePasSkillIcon(int kind);
    void startPasSkillAnim(int first, int second, Ended ended = {});
    void startActSkillAnim(int32_t type, int8_t attribute, Ended ended = {});
    void repeatActSkillAtUpAnim() { m_actSkill->remain(true); }
    void repeatActSkillAtDownAnim() { m_actSkill->remain(false); }
    void stopActSkillAnim() { m_actSkill->stop(); }
    // The label of one who has abilities: it fades in, or is there.
    void abilityLableAction();
    void abilityLabelOn();

    void animationEnded(int id, const std::string& section) override;

protected:
    Rect touchArea() const override { return {-width() / 2, 0, width() * 2, height() * 0.75f}; }

private:
    void buildLife();
    void buildSkill(const _BattleActSkillData& skill, const std::vector<_BattleAbilityData>& abilities);
    void buildBlows();
    void turnTo(float x);
    void getUp();
    void endBackNg();
    BattleEffectLib* addEffect(BattleEffectLib::Kind kind, Point place, int z);

    std::string (*m_voice)(int32_t voice_id, const std::string& name);
    int32_t m_voiceId;
    int32_t m_weaponEffect;
    CharaAnimLib* m_body;
    Pose m_pose = Pose::Wait;
    Ended m_ended;
    Sprite* m_stand;

    Sprite* m_frame;
    // The bars of the life that is left: the one under a blinking red, and one for each danger.
    Sprite *m_white, *m_red, *m_yellow, *m_green;
    Sprite* m_slash;
    Node *m_hpNumber = nullptr, *m_maximumNumber = nullptr;
    int32_t m_hp = -1, m_hpMaximum = -1;

    BattleSkillGaugeLib* m_gauge;
    std::array<Sprite*, std::size(PassiveIcons)> m_passives;
    Sprite* m_abilityLabel = nullptr;
    Sprite* m_refusal;
    BattleAnnulIconLib* m_protection;

    BattleEffectLib *m_regene, *m_heal, *m_passive, *m_ready, *m_doubleTap, *m_abnormal;
    BattleCharaActSkillLib* m_actSkill;
    // One for each enemy.
    std::vector<BattleEffectLib*> m_damages, m_blows;
};
