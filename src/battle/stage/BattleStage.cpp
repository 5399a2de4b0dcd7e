/*
 * Turns what a battle reports into movement, signs and sounds, and reports back when an animation
 * has ended. The constructor creates all nodes up front; startBattle must follow before anything
 * that reads field(). placeEnemies then hands the nodes to the enemies of the current wave, and
 * runIn brings in those who wait outside. refresh copies lasting states from the field, while the
 * BattleView methods play single events. Nodes are used again from wave to wave, so m_wave tells
 * whether m_enemies still match the field.
 */
#include "battle/stage/BattleStage.h"

#include "core/Base.h"
#include "core/Sound.h"
#include "engine/Random.h"
#include "ui/animations/MotionAnim.h"

namespace {

constexpr float Gap = 24, BetweenMembers = 60;
// Drawing order: normal enemies behind the members, big ones before them, then whoever is struck
// by a skill, and warnings above all of these.
enum Height { NormalEnemy = 0, Member = 1, BigEnemy = 3, Struck = 51, Warning = 52 };

bool isForward(int8_t row)
{
    return row == define().DEF_BATTLE_POSITION_FORWARD;
}

int layerOf(const _BattleEnemyData& enemy)
{
    return enemy.type == define().DEF_ENEMY_TYPE_NORMAL ? NormalEnemy : BigEnemy;
}

}  // namespace

BattleStage::BattleStage(const BattleData& data, float top, const BattlePaths& paths) : m_paths(paths)
{
    const float ratio = Base::getRatio().height;
    // At a ratio of 1 the members stand 60 apart; at 0.9 it is 68 * 0.9 = 61.2. The first one's
    // lower edge is its own height and the gap below the top.
    const float apart = (BetweenMembers + (ratio == 1 ? 0 : 8)) * ratio;
    for (size_t i = 0; i < data.members.size(); ++i) {
        auto* member = addChild(BattleCharaLib::create(data.members[i], data.weapons[i], data.actSkills[i],
                                                       data.abilities[i], paths),
                                Member);
        member->setPosition(0, top - Gap * ratio - member->height() - apart * static_cast<float>(i));
        m_members.push_back(member);
    }

    // The first normal enemy of all waves lends its motion to the shared nodes; nextEnemy gives
    // them their real data later. It stays null only if there is none, and then most is 0 and
    // nothing is created from it.
    const _BattleEnemyData* normal = nullptr;
    size_t most = 0;
    for (const auto& wave : data.waves) {
        size_t count = 0;
        for (const _BattleEnemyData& enemy : wave) {
            if (enemy.type == define().DEF_ENEMY_TYPE_NORMAL) {
                normal = normal ? normal : &enemy;
                ++count;
            } else if (!m_bigOnes.contains(enemy.motion_id)) {
                // One node for each motion, however many waves it appears in. Without frames for
                // the motion it gets empty data.
                const auto sections = data.motionFrames.find(static_cast<uint32_t>(enemy.motion_id));
                auto* big = addChild(
                    BattleEnemyLib::create(
                        enemy.motion_id, data.weapons,
                        sections == data.motionFrames.end() ? _BattleMotionFrameData() : sections->second,
                        paths),
                    BigEnemy);
                big->setGround(this);
                m_bigOnes[enemy.motion_id] = big;
            }
        }
        // Waves with 2, 4 and 3 normal enemies need four nodes, for only one wave is placed at a
        // time.
        most = std::max(most, count);
    }
    for (size_t j = 0; j < most; ++j)
        m_normals.push_back(
            addChild(BattleEnemyLib::create(normal->motion_id, data.weapons, {}, paths), NormalEnemy));

    // Mark 2 * i is member i in the back row, 2 * i + 1 the same member in front. The number k
    // also goes to the animation, and animationEnded uses it to find the mark again.
    for (size_t k = 0; k < 2 * data.members.size(); ++k) {
        m_marks.push_back(
            {addChild(MotionLib::makeAnim(MotionLib::Motion::Warning, static_cast<int>(k), this), Warning)});
        m_marks.back().sign->setVisible(false);
    }
}

Point BattleStage::behind(int i) const
{
    // The x is that of the back row even while the member stands in front.
    const BattleCharaLib& member = *m_members[i];
    return {member.getBackPosX() + member.width() / 2, member.position().y + member.height() / 2};
}

void BattleStage::placeParty(bool isThere)
{
    for (int i = 0; i < field().partySize(); ++i) {
        BattleCharaLib& member = *m_members[i];
        const bool isInFront = isForward(field().data.members[i].position);
        isInFront ? member.setStandForward() : member.setStandBack();
        const float there = isInFront ? member.getForwardPosX() : member.getBackPosX();
        // Both rows wait beyond the left edge in their order: at a width of 40 the front row
        // stands at -60, the back row at -100.
        const float outside = member.width() * (isInFront ? -1.5f : -2.5f);
        member.setPosition(isThere ? there : outside, member.position().y);
    }
}

// Normal ones line up beside the middle of the party, a big one fills its side.
Point BattleStage::placeOf(int j) const
{
    const auto& wave = field().enemies();
    const BattleEnemyLib& enemy = *m_enemies[j];
    if (wave[j].type != define().DEF_ENEMY_TYPE_NORMAL) return enemy.getBigPosition();
    const float ratio = Base::getRatio().height;
    // The third member, or the last one of a smaller party.
    const BattleCharaLib& middle = *m_members[std::min<size_t>(2, m_members.size() - 1)];
    const float line = middle.position().y + middle.height() / 2 + Gap;
    // So far apart that the head of one leaves the face of the next one free.
    const float step = enemy.height() * 0.8f * ratio;
    // Spreads the wave evenly around the line, the first one highest: three enemies with a step of
    // 80 stand at +80, 0 and -80. Big ones count in the size too.
    const float above = (static_cast<float>(wave.size() - 1) / 2 - static_cast<float>(j)) * step;
    return {isForward(wave[j].position) ? enemy.getForwardPosX() : enemy.getBackPosX(), line + above};
}

void BattleStage::placeEnemies(bool areThere)
{
    // Every node is stopped first, since the new wave may use fewer of them than the last.
    for (BattleEnemyLib* enemy : m_normals) enemy->stopAnim();
    for (auto& [motion, enemy] : m_bigOnes) enemy->stopAnim();
    m_enemies.clear();
    m_wave = field().progress.wave;
    size_t normals = 0;
    // The first normal enemy of the wave takes the first shared node, and so on. at() finds each
    // big one because the constructor went through all waves.
    for (const _BattleEnemyData& enemy : field().enemies()) {
        const bool isNormal = enemy.type == define().DEF_ENEMY_TYPE_NORMAL;
        m_enemies.push_back(isNormal ? m_normals[normals++] : m_bigOnes.at(enemy.motion_id));
        m_enemies.back()->nextEnemy(enemy);
        m_enemies.back()->setZ(layerOf(enemy));
    }
    for (int j = 0; j < field().enemyCount(); ++j) {
        const bool isNormal = field().enemies()[j].type == define().DEF_ENEMY_TYPE_NORMAL;
        // Waiting normal enemies stand one stage width to the right of their place, which runIn
        // makes up for. A big one gets its place at once and is only made visible here if it is to
        // be there already.
        m_enemies[j]->setPosition(placeOf(j) + Point{areThere || !isNormal ? 0 : width(), 0});
        if (areThere && !isNormal) m_enemies[j]->setVisible(true);
    }
    if (field().isLastWave()) return;
    std::vector<std::string> pictures;
    for (const _BattleEnemyData& enemy : field().data.waves[m_wave + 1])
        for (std::string& picture : BattleEnemyLib::pictures(enemy, m_paths))
            pictures.push_back(std::move(picture));
    // Replaced at the end, after nextEnemy has given this wave its data.
    m_nextWave = PicturesAhead(pictures);
}

void BattleStage::runIn(bool withParty)
{
    Sound::playEffect("SE/Battle/FootStep.wav");
    const auto run = [](Node& node, Point place) {
        node.run(Actions::easeInOut(Actions::moveTo(RunTime, place), 1.5f));
    };
    for (int i = 0; i < field().partySize(); ++i) {
        BattleCharaLib& member = *m_members[i];
        const bool isInFront = isForward(field().data.members[i].position);
        // Members without life stay where they are, and so do all members when only the enemies
        // run.
        if (withParty && field().data.members[i].hp > 0)
            run(member, {isInFront ? member.getForwardPosX() : member.getBackPosX(), member.position().y});
    }
    for (int j = 0; j < field().enemyCount(); ++j)
        if (field().enemies()[j].type == define().DEF_ENEMY_TYPE_NORMAL) run(*m_enemies[j], placeOf(j));
}

void BattleStage::readGestures()
{
    for (int i = 0; i < field().partySize(); ++i) {
        BattleCharaLib& member = *m_members[i];
        const uint8_t flick = member.getFlickFlg();
        // A double tap counts before a flick, and left before right. Left means back, for the
        // party stands on that side.
        const Gesture gesture = member.getTapFlg() == TapLayerColor::Tap::Again ? Gesture::DoubleTap
                                : flick & TapLayerColor::Left                   ? Gesture::FlickBack
                                : flick & TapLayerColor::Right                  ? Gesture::FlickForward
                                                                                : Gesture::None;
        if (gesture == Gesture::None) continue;
        touched(i, gesture);
        // Cleared only once a gesture was passed on; without one the flags stay for the next
        // frame.
        member.initFlickFlg();
        member.initTapFlg();
    }
}

void BattleStage::refresh()
{
    const bool isFighting = battle().step() == Battle::Step::Fight;
    // Nobody is left to use a skill on.
    const bool isDecided = field().isLastWave() && field().isWon();
    // Set while the battle awaits the next wave, and kept through the steps after it until the
    // step is Fight again.
    m_isBetweenWaves = !isFighting && (m_isBetweenWaves || battle().awaited() == Awaited::NextWave);
    bool isHealing = false;
    for (int i = 0; i < field().partySize(); ++i) {
        const _BattleCharaData& data = field().data.members[i];
        BattleCharaLib& member = *m_members[i];
        member.updateLife(data.hp, data.hp_max);
        member.updateSkillGauge(data.act_use_point_bar, field().data.actSkills[i].use_point);
        member.setSkillReady(!isDecided && field().isSkillReady(i) && showsReadySkill(i), !m_isBetweenWaves);
        if (data.ability_receive) member.abilityLableAction();
        // The fallen show no state, whatever the field still holds for them.
        member.setAbnormalState(data.hp > 0 ? field().stateOf(i) : 0);
        member.updateProtections(data.act_skill_frame_cnt);
        // Rest heals those alive in the back row, during the fight only, and not while an effect
        // seals it.
        const bool rests =
            isFighting && data.hp > 0 && !isForward(data.position) && !field().effectOn(i).healSealed;
        member.setHealing(rests);
        isHealing = isHealing || rests;
        // The battle may be waiting for the animation that memberEffect started; the lasting ones
        // must not cut into it.
        if (battle().awaited() == Awaited::Effect) continue;
        const int change = isDecided ? 0 : field().attackChange(i);
        change > 0   ? member.repeatActSkillAtUpAnim()
        : change < 0 ? member.repeatActSkillAtDownAnim()
                     : member.stopActSkillAnim();
    }
    // exchange sets the flag and yields its old value, so the sound starts at most once until
    // endHealSound clears it after 1.5 seconds. If nobody heals, the flag is not touched.
    if (isHealing && !std::exchange(m_isHealSounding, true)) {
        Sound::playEffect("SE/Battle/Heal.wav");
        once(&BattleStage::endHealSound, 1.5f);
    }
    // Those of the next wave come later.
    if (m_wave != field().progress.wave) return;
    // From here on index j must mean the same enemy in m_enemies and in the field, which holds
    // only while the waves agree.
    for (int j = 0; j < field().enemyCount(); ++j) {
        const _BattleEnemyData& data = field().enemies()[j];
        m_enemies[j]->updateLife(data.hp, data.hp_max);
        if (data.down_flg != InPlay) m_enemies[j]->stopAnim();
        // Can be repeated on each call: endWarning leaves marks alone that do not carry this
        // enemy's bit.
        if (data.hp <= 0 || data.motion_flg != RangeWarns) endWarning(j);
        if (battle().awaited() == Awaited::Effect) continue;
        // Weak as long as at least one of its queues is not empty.
        const bool isWeak = data.hp > 0 && std::ranges::any_of(data.at_down_turn, [](const auto& queue) {
                                return !queue.empty();
                            });
        isWeak ? m_enemies[j]->repeatActSkillAtDownAnim() : m_enemies[j]->stopActSkillAnim();
    }
}

void BattleStage::memberDoes(int i, Pose pose)
{
    BattleCharaLib& member = *m_members[i];
    // Now and then with a shout.
    if (pose == Pose::Attack && Random::below(5) == 0) member.say(Random::below(2) ? "shout1" : "shout2");
    member.setZ(Member);
    // The battle hears of the end only from here. A cheer ends twice over: as this member's pose
    // and as what the battle awaited.
    member.act(pose, [this, i, pose] {
        battle().memberDone(i, pose);
        if (pose == Pose::Win) battle().ended(Awaited::Cheer);
    });
}

void BattleStage::enemyDoes(int j, Pose pose)
{
    if (j >= std::ssize(m_enemies)) return;
    // By then another wave may have come.
    const auto during = [this, wave = m_wave](auto deed) {
        return [=, this] {
            if (m_wave == wave) deed();
        };
    };
    const bool isHurt = pose == Pose::Hurt;
    // Who is struck by a skill stands in front of all others, and writhes until it has ended.
    if (!isHurt) m_enemies[j]->setZ(layerOf(field().enemies()[j]));
    // While an effect is awaited, a hurt enemy starts the pose again instead of reporting it, so
    // enemyDone comes only after the effect.
    const auto end = [=, this] {
        if (isHurt && battle().awaited() == Awaited::Effect) return enemyDoes(j, pose);
        battle().enemyDone(j, pose);
    };
    m_enemies[j]->act(pose, during(end), during([=, this] { battle().enemyHits(j); }));
}

void BattleStage::warn(int j, int32_t places, bool carriesSkill)
{
    // Each bit of places stands for the mark of the same number. With places 6, bits 1 and 2 are
    // set: the first member in front and the second in the back row.
    for (size_t k = 0; k < m_marks.size(); ++k) {
        if (!(places >> k & 1)) continue;
        const BattleCharaLib& member = *m_members[k / 2];
        const float x = k % 2 ? member.getForwardPosX() + 4 : member.getBackPosX() - 4;
        auto& [sign, warners] = m_marks[k];
        // Several enemies can warn of one place; it keeps a bit for each, so the sign outlasts the
        // first that gives up.
        warners |= 1u << j;
        sign->setPosition(x + member.width() / 2, member.position().y + member.height() / 2);
        sign->setVisible(true);
        sign->play(carriesSkill ? "abnormal_state" : "start");
    }
}

// Of an enemy that has fallen, or was made to forget its attack.
void BattleStage::endWarning(int j)
{
    for (auto& [sign, warners] : m_marks) {
        if (!(warners >> j & 1)) continue;
        // With warners 5, enemies 0 and 2 share the sign. Taking out enemy 0 leaves 4 and the sign
        // stays; taking out enemy 2 as well leaves 0 and hides it.
        warners &= ~(1u << j);
        if (warners) continue;
        sign->setVisible(false);
        sign->pause();
    }
}

void BattleStage::animationEnded(int mark, const std::string&)
{
    auto& [sign, warners] = m_marks[mark];
    sign->setVisible(false);
    sign->pause();
    // Emptied before the battle is told, so that a warning set in answer is not wiped afterwards.
    // An enemy that warned of three places is reported once for each mark that ends.
    const uint32_t all = std::exchange(warners, 0);
    for (int j = 0; j < field().enemyCount(); ++j)
        if (all >> j & 1) battle().warningEnded(j);
}

void BattleStage::enemyStruck(int j, int i, int32_t damage, BattleLib::DamageType type)
{
    // Passes the place the enemy belongs to, not the one where it happens to be.
    m_enemies[j]->strike(i, damage, type, placeOf(j));
}

void BattleStage::enemyStruckBySkill(int j, int i, int32_t tenth, BattleLib::DamageType type)
{
    // It stays in front until enemyDoes gives it a pose other than Hurt and puts it back on its
    // layer.
    m_enemies[j]->setZ(Struck);
    m_enemies[j]->startDamageAnim(i, tenth, type, true);
}

void BattleStage::memberStruck(int i, int j, int32_t damage, bool isStrong)
{
    m_members[i]->startAttack(j, isStrong);
    m_members[i]->startDamageNum(j, damage);
}

// Two of them groan at most.
void BattleStage::partyStruck(std::span<const int> members)
{
    Sound::playEffect("SE/Battle/Damage.wav");
    // The list must hold at least one member. Two draws are made from it; if both hit the same
    // one, as they must with a single member, only one groans.
    const auto count = static_cast<int32_t>(members.size());
    const int first = Random::below(count);
    m_members[members[first]]->say("groan");
    if (const int second = Random::below(count); second != first) m_members[members[second]]->say("groan");
}

void BattleStage::memberHealed(int i, int32_t amount, bool isLarge)
{
    m_members[i]->startHealNum(amount, isLarge);
    if (isLarge) Sound::playEffect("SE/Battle/Heal.wav");
}

void BattleStage::memberEffect(int i, int type)
{
    // This end releases the awaited effect, and with it the lasting animations that refresh holds
    // back.
    m_members[i]->startActSkillAnim(type, 0, [this] { battle().ended(Awaited::Effect); });
}

void BattleStage::enemyEffect(int j, int type, int8_t attribute)
{
    m_enemies[j]->setZ(Struck);
    m_enemies[j]->startActSkillAnim(type, attribute, [this] { battle().ended(Awaited::Effect); });
}

void BattleStage::passivesShown(int i, const std::vector<int>& kinds, bool areNew)
{
    // All icons are updated, but the animation shows two kinds at most, with 0 for no second one.
    // If areNew is set, kinds must not be empty, and only then is an end reported.
    for (int kind : kinds) m_members[i]->updatePasSkillIcon(kind);
    if (areNew)
        m_members[i]->startPasSkillAnim(kinds[0], kinds.size() > 1 ? kinds[1] : 0,
                                        [this] { battle().ended(Awaited::Passives); });
}

void BattleStage::memberMoved(int i)
{
    // Reads the row from the field, so the position must have changed there before this is called.
    isForward(field().data.members[i].position) ? m_members[i]->setForward() : m_members[i]->setBack();
}
