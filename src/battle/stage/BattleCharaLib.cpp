/*
 * Draws one party member and turns the battle's orders into animation, sound and bars. The
 * constructor builds the body first and then lays out the rest around it, measuring later groups
 * from earlier ones. act() sets the pose and keeps the callback; animationEnded() calls it when
 * the body's section is over. Most other methods drive effects that were created hidden and are
 * reused, and those for lasting states compare with what is already shown, so they can be repeated
 * without a restart.
 */
#include "battle/stage/BattleCharaLib.h"

#include <algorithm>
#include <utility>

#include "core/Base.h"
#include "core/DefineLib.h"
#include "core/Sound.h"
#include "engine/data/Fill.h"
#include "engine/Director.h"
#include "records/things/WeaponLib.h"
#include "ui/animations/MotionAnim.h"
#include "ui/NumberLib.h"
#include "ui/Place.h"

namespace {

using enum BattleEffectLib::Kind;

// What is drawn over the body, and what over all else.
constexpr int Blow = 2, Number = 3, Bars = 51, Refusal = 52;
constexpr float NumberScale = 0.7f;
constexpr MotionLib::Digits DamageDigits{"ChFigurea_16x25", 6, 1, "Battle/ChFigurea/Number/%d.png"};
constexpr MotionLib::Digits HealDigits{"HealFigurea_16x25", 4, 1, "Battle/HealFigurea/Number/%d.png"};

// Crops the bar to the left part of its picture: a rate of 0.25 leaves a quarter of the width.
// Measuring the whole texture keeps one cut from building on the last.
void cut(Sprite& bar, float rate)
{
    const Size size = bar.texture()->points();
    bar.setPiece({0, 0, size.width * rate, size.height});
}

}  // namespace

BattleCharaLib::BattleCharaLib(const _BattleCharaData& member, const _BattleWeaponData& weapon,
                               const _BattleActSkillData& skill,
                               const std::vector<_BattleAbilityData>& abilities, const BattlePaths& paths)
    : m_voice(paths.voice), m_voiceId(member.voice_id), m_weaponEffect(weapon.effect)
{
    m_body =
        addChild(make<CharaAnimLib>(static_cast<uint8_t>(member.motion_id), member.chara_id,
                                    weapon.weapon_id ? weapon.weapon_id : CharaAnimLib::NoWeapon,
                                    weapon.effect, 0, this, 1 / Director::get().contentScale(), paths.chara));
    setContentSize(m_body->contentSize());
    m_body->setPosition(contentSize().middle());
    m_stand = addChild(Sprite::create(fill("Battle/CharaStand/%d.png", member.attr_id)), -1);
    setStandForward();
    // This order is needed: buildSkill() places by the frame made here, and updateLife() by the
    // slash.
    buildLife();
    buildSkill(skill, abilities);
    buildBlows();
    updateLife(member.hp, member.hp_max);
    act(Pose::Wait);
}

// All that tells of its state stands to the left of the body, around the bar of its life.
void BattleCharaLib::buildLife()
{
    auto addBar = [this](const char* picture) {
        auto bar = Sprite::create(fill("Battle/Life/LifeBar%s.png", picture));
        bar->setZ(Bars);
        const Point corner = m_frame ? m_frame->position() : Point{-21, 60 - bar->height()};
        return placeCorner(*this, std::move(bar), corner);
    };
    // addBar() reads m_frame to tell whether the frame exists, and the member has no value of its
    // own until now.
    m_frame = nullptr;
    m_frame = addBar("Frame");
    m_white = addBar("White");
    m_red = addBar("Red");
    m_red->setVisible(false);
    m_yellow = addBar("Yellow");
    m_green = addBar("Green");
    const Point frame = m_frame->position();

    m_slash = addChild(NumberLib::makeSmallSign(NumberLib::Sign::Slash));
    m_slash->setScale(NumberScale);
    m_slash->setPosition(frame.x + m_frame->width() / 2,
                         frame.y + m_frame->height() + m_slash->height() * NumberScale / 2);

    const float y = m_slash->position().y + m_slash->height() * (1 - NumberScale) / 2 + 4;
    const Size icon = Sprite::create("Battle/Skill/PasIcon/None.png")->contentSize();
    constexpr float Gap = 0.5f;
    // Centres the row, with no gap after the last icon. For a frame 60 wide and icons of 10, the
    // five take 52, so the first starts 4 from the frame's edge.
    float x = frame.x + (m_frame->width() - std::size(PassiveIcons) * (icon.width + Gap) + Gap) / 2;
    for (Sprite*& passive : m_passives) {
        passive = placeCorner(*this, Sprite::create("Battle/Skill/PasIcon/None.png"), {x, y});
        x += icon.width + Gap;
    }
}

void BattleCharaLib::buildSkill(const _BattleActSkillData& skill,
                                const std::vector<_BattleAbilityData>& abilities)
{
    const Point frame = m_frame->position(), middle = contentSize().middle();
    m_gauge = addChild(BattleSkillGaugeLib::create());
    const Point gauge{frame.x + 1, frame.y - m_gauge->height() + 1};
    m_gauge->setPosition(gauge);
    m_gauge->update(0, skill.use_point);
    auto label = Sprite::create(fill("Battle/Skill/ActLabel/%d.png", skill.type));
    const Size labelSize = label->contentSize();
    const Point labelCorner{gauge.x, gauge.y - 1 - labelSize.height};
    placeCorner(*this, std::move(label), labelCorner);
    // The label is made only for a member with some nonzero ability_id; otherwise m_abilityLabel
    // stays null, which the methods that show it check.
    if (std::ranges::any_of(abilities, [](const auto& ability) { return ability.ability_id; })) {
        m_abilityLabel = placeCorner(*this, Sprite::create("Battle/Ability/AbilityLabel.png"),
                                     {labelCorner.x + labelSize.width, labelCorner.y});
        m_abilityLabel->setOpacity(0);
    }

    m_ready = addEffect(SkillMax, middle, -1);
    m_doubleTap = addEffect(DoubleTap, {}, 1);
    m_doubleTap->setPosition(gauge.x + m_gauge->width() / 2, gauge.y - m_doubleTap->height() / 2 - 2);
}

void BattleCharaLib::buildBlows()
{
    const Point middle = contentSize().middle();
    m_regene = addEffect(Regene, middle, 0);
    m_heal = addEffect(HealNum, middle, Number);
    m_abnormal = addEffect(AbnormalState, middle, 0);
    m_passive = addEffect(PasSkill, middle, 0);
    m_actSkill = addChild(BattleCharaActSkillLib::create());
    m_actSkill->setPosition(middle);
    for (int k = 0; k < define().DEF_BATTLE_ENEMY_MAX; ++k) {
        auto* damage = addEffect(CharaDamage, middle, Number);
        // Spreads the numbers diagonally: for enemies 0, 1 and 2 the steps are -0.25, 0 and 0.25
        // of the effect's size, so the second one stands on the middle of the body.
        const float step = static_cast<float>(k - 1) * 0.25f;
        damage->setPosition(middle.x + damage->width() * step, middle.y - damage->height() * step);
        m_damages.push_back(damage);
        m_blows.push_back(addEffect(Mace, damage->position(), Blow));
    }
    m_protection = addChild(BattleAnnulIconLib::create());
    m_protection->setPosition(width() + m_protection->width() / 2, height() - m_protection->height());
    m_refusal = placeMiddle(*this, Sprite::create("Battle/Cross.png"), middle);
    m_refusal->setZ(Refusal);
    m_refusal->setVisible(false);
}

BattleEffectLib* BattleCharaLib::addEffect(BattleEffectLib::Kind kind, Point place, int z)
{
    auto* effect = addChild(BattleEffectLib::create(kind), z);
    effect->setPosition(place);
    return effect;
}

// Switches the pose. Wait, Run and Stunned last and take no callback; for the others ended waits
// in m_ended, and a pose that comes first replaces it, so the earlier one is not told.
void BattleCharaLib::act(Pose pose, Ended ended)
{
    const bool lasts = pose == Pose::Wait || pose == Pose::Run || pose == Pose::Stunned;
    if (lasts && pose == m_pose && m_body->getPlayFlg()) return;
    m_ended = lasts ? nullptr : std::move(ended);
    // The old pose has to be read as the new one is stored, because only Fallen followed by Wait
    // plays the rise.
    if (std::exchange(m_pose, pose) == Pose::Fallen && pose == Pose::Wait) getUp();
    switch (pose) {
        case Pose::Run:
            return m_body->playSection(CharaAnimLib::Run, true);
        case Pose::Jump:
            return m_body->playSection(CharaAnimLib::Jump);
        // Attack, Strong and Range look and sound alike here; the weapon's effect decides.
        case Pose::Attack:
        case Pose::Strong:
        case Pose::Range:
            Sound::playEffect(WeaponLib::getEffectSePath(m_weaponEffect));
            return m_body->playSection(WeaponLib::getAttackFrameName(m_weaponEffect));
        case Pose::Hurt:
            return m_body->playSection(CharaAnimLib::Damage);
        case Pose::Stunned:
            m_body->playSection(CharaAnimLib::Damage);
            return m_body->pause();
        case Pose::Fallen:
            m_body->playSection(CharaAnimLib::Down);
            // finish() and not stop(): the one waiting for the skill's effect must still be told,
            // though it is cut short.
            m_actSkill->finish();
            setSkillReady(false);
            return setHealing(false);
        case Pose::Win:
            return m_body->playSection(CharaAnimLib::Win);
        case Pose::Wait:
            return m_body->playSection(CharaAnimLib::Wait, true);
    }
}

void BattleCharaLib::animationEnded(int, const std::string& section)
{
    if (m_pose == Pose::Wait || m_pose == Pose::Run) return;
    // Cheering goes over into its loop, and the callback is called once, as m_ended is empty from
    // then on.
    if (section == CharaAnimLib::Win) m_body->playSection(CharaAnimLib::WinRepeat, true);
    // Taken out of m_ended before the call, because the callback may itself call act() and leave a
    // new one there.
    if (const Ended ended = std::exchange(m_ended, nullptr)) ended();
}

void BattleCharaLib::say(const std::string& name) const
{
    Sound::playEffect(m_voice(m_voiceId, name));
}

// It stands there at once, for whatever comes; only its body is seen to run.
void BattleCharaLib::turnTo(float x)
{
    // way leads from the new place back to the old one, so it has to be worked out before
    // setPosition(). Going from x 100 to x 60 it is 40: the body starts 40 to the right of its
    // middle, where it was seen, and runs in.
    const Point middle = contentSize().middle(), way{position().x - x, 0};
    setPosition(x, position().y);
    // A rise from getUp() may still be running; its turn must not be left half done.
    m_body->stopActions();
    m_body->setRotation(0);
    m_body->setPosition(middle + way);
    m_body->run(Actions::easeInOut(Actions::moveTo(0.12f, middle), 1.5f));
    Sound::playEffect("SE/Battle/PositionChange.wav");
}

// From where it lies, on its back.
void BattleCharaLib::getUp()
{
    constexpr float Seconds = 0.5f, Lying = -87;
    constexpr Point Ground{-9, -37};
    const Point middle = contentSize().middle();
    m_body->stopActions();
    m_body->setPosition(middle + Ground);
    m_body->setRotation(Lying);
    m_body->run(Actions::easeInOut(Actions::moveTo(Seconds, middle), 2));
    // Turning by 87 from -87 ends at 0, upright.
    m_body->run(Actions::easeInOut(Actions::rotateBy(Seconds, -Lying), 2));
}

void BattleCharaLib::setForward()
{
    turnTo(getForwardPosX());
    setStandForward();
    setHealing(false);
}

// Unlike setForward(), this also returns to Wait, which drops the pose under way with its
// callback.
void BattleCharaLib::setBack()
{
    turnTo(getBackPosX());
    setStandBack();
    act(Pose::Wait);
    setHealing(true);
}

void BattleCharaLib::setStandForward()
{
    m_stand->setMirrored(true);
    m_stand->setPosition(4, 6);
}

void BattleCharaLib::setStandBack()
{
    m_stand->setMirrored(false);
    m_stand->setPosition(m_stand->width() / 2 + 7, 6);
}

void BattleCharaLib::startBackNg()
{
    // A refusal while the cross is shown is ignored and does not lengthen it.
    if (m_refusal->isVisible()) return;
    m_refusal->setVisible(true);
    once(&BattleCharaLib::endBackNg, 1);
}

void BattleCharaLib::endBackNg()
{
    m_refusal->setVisible(false);
}

void BattleCharaLib::updateLife(int32_t hp, int32_t hp_max)
{
    // Both start at -1, so the first call gets past this even for a life of 0.
    if (hp == m_hp && hp_max == m_hpMaximum) return;
    m_hp = hp;
    m_hpMaximum = hp_max;
    const float half = m_slash->width() * NumberScale / 2;
    const float y = m_slash->position().y - m_slash->height() * NumberScale / 2;
    // number is a reference to the member, so the next change removes the digits put here.
    auto replace = [&](Node*& number, int32_t value, bool isLeft) {
        if (number) removeChild(number);
        auto digits = NumberLib::makeSmallNum(value);
        digits->setScale(NumberScale);
        const float x =
            m_slash->position().x + (isLeft ? -half - 1 - digits->width() * NumberScale : half + 0.5f);
        number = placeCorner(*this, std::move(digits), {x, y});
    };
    replace(m_hpNumber, hp, true);
    replace(m_maximumNumber, hp_max, false);

    const float rate = Base::getBarRatio(static_cast<float>(hp), static_cast<float>(hp_max));
    // A rate of 0.5 shows yellow, 0.2 white under the blinking red, and hp at or above hp_max
    // green. Exactly 0.25 is still yellow.
    const bool isFull = hp >= hp_max, isWeak = !isFull && rate < 0.25f;
    for (Sprite* bar : {m_white, m_red, m_yellow}) cut(*bar, rate);
    m_green->setVisible(isFull);
    m_yellow->setVisible(!isFull && !isWeak);
    m_white->setVisible(isWeak);
    // Running actions mean that red is blinking, so the blink is touched when the weakness begins
    // or ends and not at each loss of life.
    if (isWeak == m_red->hasActions()) return;
    m_red->stopActions();
    m_red->setVisible(isWeak);
    if (isWeak) m_red->run(Actions::forever(Actions::blink(0.1f, 1)));
}

void BattleCharaLib::setSkillReady(bool isReady, bool isHeard)
{
    if (isReady && isHeard)
        m_doubleTap->repeat();
    else
        m_doubleTap->stop();
    // The hand is settled above this test, since isHeard can change while isReady does not.
    if (isReady == m_ready->isVisible()) return;
    if (isReady)
        m_ready->start("start", [this] { m_ready->repeat("repeat"); });
    else
        m_ready->stop();
}

void BattleCharaLib::setAbnormalState(int32_t kind)
{
    if (kind == define().DEF_ENEMY_SKILL_KIND_PARALYSIS)
        m_abnormal->repeat("mahi");
    else if (kind == define().DEF_ENEMY_SKILL_KIND_POISON)
        m_abnormal->repeat("doku");
    else
        m_abnormal->stop();
}

void BattleCharaLib::setHealing(bool isHealing)
{
    if (isHealing)
        m_regene->repeat("regene");
    else
        m_regene->stop();
}

void BattleCharaLib::startHealNum(int32_t amount, bool isBig)
{
    MotionLib::putNumber(*m_heal, HealDigits, amount);
    m_heal->setScale(isBig ? 1 : 1 / Director::get().contentScale());
    m_heal->start();
}

// enemy counts from 0 and must be below DEF_BATTLE_ENEMY_MAX, for which buildBlows() made the
// effects.
void BattleCharaLib::startDamageNum(int enemy, int32_t amount)
{
    MotionLib::putNumber(*m_damages[enemy], DamageDigits, amount);
    m_damages[enemy]->start();
}

void BattleCharaLib::startAttack(int enemy, bool isStrong)
{
    m_blows[enemy]->start(isStrong ? "strong" : "start");
}

void BattleCharaLib::updatePasSkillIcon(int kind)
{
    // Kinds count from 1: 3 is BackHealUp, at index 2. Anything outside 1 to 5 is ignored.
    if (kind < 1 || kind > std::ssize(PassiveIcons)) return;
    m_passives[kind - 1]->setTexture(fill("Battle/Skill/PasIcon/%s.png", PassiveIcons[kind - 1]));
}

void BattleCharaLib::startPasSkillAnim(int first, int second, Ended ended)
{
    auto put = [this](int kind, const char* icon, const char* up) {
        if (!kind) return;
        m_passive->replacePicture(icon, fill("Battle/Skill/SkillIcon/%d.png", kind));
        m_passive->replacePicture(up, fill("Battle/Skill/SkillUp/%d.png", kind));
    };
    put(first, "PasSkill_75x74.png", "PasSkill_53x36.png");
    put(second, "PasSkill_75x80.png", "PasSkill_53x36_2.png");
    m_passive->start("up", std::move(ended));
}

void BattleCharaLib::startActSkillAnim(int32_t type, int8_t attribute, Ended ended)
{
    m_actSkill->start(type, attribute, std::move(ended));
}

void BattleCharaLib::abilityLableAction()
{
    // Starts a fade from full transparency alone, so repeated calls neither restart a fade nor dim
    // a label that is there.
    if (m_abilityLabel && !m_abilityLabel->opacity() && !m_abilityLabel->hasActions())
        m_abilityLabel->run(Actions::fadeIn(0.3f));
}

void BattleCharaLib::abilityLabelOn()
{
    if (m_abilityLabel) m_abilityLabel->setOpacity(255);
}
