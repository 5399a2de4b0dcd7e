/*
 * Runs a battle as a chain of steps, one per tick. A step either names its successor with go() or
 * hands over to the view with wait(), and the chain then stands still until ended(), tap(),
 * rushHasEnded() or revive() moves it on. A wave leads from BigEnemy through an optional field
 * effect to Fight, where fight() turns the outcome into a cut-in, the next wave, the ending or the
 * defeat. A resumed battle enters by Return when something had already happened in it, and by the
 * opening story otherwise.
 */
#include "battle/model/Battle.h"

#include "core/DefineLib.h"
#include "engine/data/Fill.h"
#include "engine/Missing.h"

namespace {

// Nothing in a battle takes longer than 20 seconds.
constexpr int Longest = 1200;

// A tap depends on the player and a rush on its own screen, so neither has a time limit; tap() and
// rushHasEnded() end them.
bool endsByItself(Awaited what)
{
    return what != Awaited::Nothing && what != Awaited::Tap && what != Awaited::Rush;
}

bool isAnyHurt(const auto& fighters)
{
    return std::ranges::any_of(fighters, [](const auto& one) { return one.hp != one.hp_max; });
}

// Unhurt fighters in wave 0 count as no progress, so a battle left before the first wound starts
// again with its opening.
bool hasProgress(const BattleField& field)
{
    return field.progress.wave > 0 || isAnyHurt(field.data.members) || isAnyHurt(field.enemies());
}

}  // namespace

// The order counts: hp_max is taken from hp after the weapon has been added, and back_heal follows
// from that hp_max. For example, hp 100 with a weapon of hp 20 and ecls_hp_add 5 gives 125 for
// both. Run twice, it would add the weapons again. Both weapons and actSkills need an entry for
// each member.
BattleData prepared(BattleData data)
{
    constexpr int32_t BareHandDelay = 12, PointsForBlow = 2;
    for (size_t i = 0; i < data.members.size(); ++i) {
        _BattleCharaData& member = data.members[i];
        const _BattleWeaponData& weapon = data.weapons[i];
        member.hp += weapon.hp + weapon.ecls_hp_add;
        member.hp_max = member.hp;
        member.at_base = member.at_total = member.at + weapon.at + weapon.ecls_at_add;
        member.back_heal = BattleLib::getHealNum(member.hp_max);
        member.act_skill_num = data.actSkills[i].num;
        member.act_use_point = PointsForBlow;
        member.cool_time += weapon.weapon_id ? weapon.cool_time : BareHandDelay;
        // Even places go in front: members 0 and 2 forward, 1 and 3 back.
        member.position = i % 2 ? define().DEF_BATTLE_POSITION_BACK : define().DEF_BATTLE_POSITION_FORWARD;
    }
    return data;
}

Battle::Battle(BattleData data, BattleView& view) : m_field(prepared(std::move(data)), {}, view)
{
    m_field.startWave();
    m_bonuses.chooseEffect();
}

// The members are taken as they come, since prepared() would add their weapons to them and make
// hp_max out of the life they have left.
Battle::Battle(BattleData data, BattleProgress progress, bool isRevived, BattleView& view)
    : m_field(std::move(data), std::move(progress), view)
{
    // Read before resumeEffect() and standUp() change hit points, which would blur what the save
    // tells.
    const bool isOpened = hasProgress(m_field);
    // The treasures are counted again from the waves before this one: with progress.wave 2, those
    // of waves 0 and 1.
    for (int wave = 0; wave < m_field.progress.wave; ++wave)
        for (const _BattleEnemyData& enemy : m_field.data.waves[wave])
            m_field.treasures = TreasureLib::setTreasureCnt(m_field.treasures, enemy.enemy_drop_flg);
    for (int i = 0; i < m_field.partySize(); ++i) m_field.memberDown[i] = m_field.data.members[i].hp <= 0;
    // In a wave that was already under way the enemies keep the cool times they came with.
    m_field.startWave(!isOpened);
    std::ranges::for_each(m_field.enemies(), BattleField::calm);
    m_bonuses.resumeEffect(isOpened);
    for (int i = 0; i < m_field.partySize(); ++i)
        if (m_field.memberDown[i]) view.memberDoes(i, Pose::Fallen);
    // After resumeEffect(), so that life is filled up to the hp_max which the effect leaves.
    if (isRevived) standUp();
    go(isOpened ? Step::Return : Step::OpeningStory);
}

// Everything is set before the view hears of it, so that a view which calls ended() from within
// begin() finds the wait it ends.
void Battle::wait(Awaited what)
{
    m_step = Step::Wait;
    m_awaited = what;
    m_waited = 0;
    m_field.view.begin(what);
}

// Whatever the view forgets to end, ends here.
void Battle::watch()
{
    // wait() sets the count back to 0, so the limit holds for a single wait: on tick 1201 it is
    // ended as if the view had done so.
    if (endsByItself(m_awaited) && ++m_waited > Longest) {
        Missing::report(fill("the end of a battle's wait %d", static_cast<int>(m_awaited)));
        ended(m_awaited);
    }
    m_field.watch(Longest, *this);
}

// watch() runs before the step, even while the battle waits, since a wait whose end never comes
// could not be left otherwise. What go() names has its turn in the next tick.
void Battle::tick(float speed)
{
    watch();
    switch (m_step) {
        case Step::Wait:
            return;
        case Step::OpeningStory:
            return tell(0, Step::Arrival);
        case Step::Arrival:
            poseParty(Pose::Run);
            return wait(Awaited::Arrival);
        case Step::Assist:
            return wait(Awaited::Assist);
        case Step::Skills:
            m_bonuses.addSkills();
            return go(Step::Passives);
        case Step::Passives:
            return m_bonuses.showPassives() ? wait(Awaited::Passives) : go(Step::BigEnemy);
        case Step::BigEnemy:
            return beginWave();
        case Step::FieldEffect:
            m_bonuses.applyEffect();
            return m_field.effect->view.empty() ? go(afterOpening()) : wait(Awaited::Banner);
        case Step::Start:
            return wait(Awaited::BattleStart);
        case Step::Fight:
            return fight(speed);
        case Step::Cutin:
            // Fight is set first, in case open() refuses. Effect must stand before the view opens
            // the cut-in, so that the next tick applies the skill.
            go(Step::Fight);
            if (!m_skills.open()) return;
            go(Step::Effect);
            return m_field.view.openCutin(m_skills.user());
        case Step::Effect:
            // When apply() returns true, ended(Awaited::Effect) calls finish() later; otherwise it
            // is called here, so the skill is closed either way.
            if (m_skills.apply()) return wait(Awaited::Effect);
            m_skills.finish();
            return go(Step::Fight);
        case Step::WaveWon:
            poseParty(Pose::Jump);
            return wait(Awaited::NextWave);
        case Step::Walk:
            poseParty(Pose::Run);
            return wait(Awaited::Walk);
        case Step::BossStory:
            return tell(1, Step::BossStart);
        case Step::BossStart:
            return wait(Awaited::BossStart);
        case Step::EndingStory:
            return tell(2, Step::Clear);
        case Step::Clear:
            poseParty(Pose::Win);
            return wait(Awaited::Cheer);
        case Step::Lost:
            return wait(Awaited::GameOver);
        case Step::Friendship:
            go(Step::Over);
            // An own_id of 0 means that there is nobody to ask.
            if (m_field.data.helper.own_id) m_field.view.askForFriendship();
            return;
        case Step::Return:
            return wait(Awaited::Return);
        case Step::AfterRush:
            return m_skills.applyRush() ? wait(Awaited::Effect) : go(Step::Fight);
        case Step::Over:
            // Wait with nothing awaited is a dead end for the steps, so leave() is called once.
            go(Step::Wait);
            return m_field.view.leave();
    }
}

void Battle::ended(Awaited what)
{
    // An end that comes late or twice is dropped. If watch() has already ended an effect, the
    // view's own notice finds the fight going on and nothing awaited.
    if (what != m_awaited || what == Awaited::Nothing) return;
    m_awaited = Awaited::Nothing;
    switch (what) {
        case Awaited::Arrival:
            m_field.restParty();
            return go(m_field.data.stage.assist_flg ? Step::Assist : Step::Skills);
        case Awaited::Assist:
            return go(Step::Skills);
        case Awaited::Passives:
            return go(Step::BigEnemy);
        case Awaited::Entry:
            m_field.restEnemy(0);
            return announce();
        case Awaited::Banner:
            return go(afterOpening());
        case Awaited::NextWave:
            return go(Step::Walk);
        case Awaited::Walk:
            m_field.restParty();
            m_bonuses.chooseEffect();
            return go(Step::BigEnemy);
        case Awaited::Effect:
            m_skills.finish();
            return go(Step::Fight);
        case Awaited::Cheer:
            return wait(Awaited::ClearSign);
        case Awaited::ClearSign:
        case Awaited::GameOver:
            // Both signs lead to a tap, but after a defeat tap() refuses it, and revive() is the
            // way on.
            return wait(Awaited::Tap);
        case Awaited::Return:
            take();
            return go(isBossUntouched() ? Step::BossStory : Step::Fight);
        case Awaited::RushEnd:
            return go(m_field.data.rush.after.effects ? Step::AfterRush : Step::Fight);
        case Awaited::BattleStart:
        case Awaited::BossStart:
            return go(Step::Fight);
        case Awaited::Tap:
        case Awaited::Rush:
        case Awaited::Nothing:
            return;
    }
}

// The field as it was left.
void Battle::take()
{
    m_field.restParty();
    m_bonuses.showPassives();
    // startWave() has put the enemies in play, so fellEnemy() lets those without life fall anew.
    for (int j = 0; j < m_field.enemyCount(); ++j)
        m_field.enemies()[j].hp > 0 ? m_field.restEnemy(j) : m_field.fellEnemy(j);
    if (m_field.progress.item.get_flg) m_field.view.takeItem();
}

void Battle::fight(float speed)
{
    if (m_isHeld) return;
    switch (m_fight.tick(speed)) {
        case BattleFight::Outcome::GoesOn:
            return;
        case BattleFight::Outcome::Skill:
            return go(Step::Cutin);
        case BattleFight::Outcome::Lost:
            return go(Step::Lost);
        case BattleFight::Outcome::WaveWon:
            if (m_field.isLastWave()) return go(Step::EndingStory);
            // The wave number goes up first, because endEffect() and startWave() work on the wave
            // that now counts. Raised from 0 to 1, it makes endEffect() look for an effect under
            // key 2.
            ++m_field.progress.wave;
            m_field.unsaved |= SaveStage;
            m_bonuses.endEffect();
            m_field.startWave();
            return go(Step::WaveWon);
    }
}

void Battle::beginWave()
{
    // The first enemy alone decides, so a wave needs at least one: front() of an empty list is
    // undefined. After the entry, ended() goes on with announce() as well.
    if (m_field.enemies().front().type != define().DEF_ENEMY_TYPE_NORMAL) return wait(Awaited::Entry);
    announce();
}

// A new field effect, before anything else begins.
void Battle::announce()
{
    // applyEffect() clears isNew, so an effect is announced once.
    go(m_field.effect && m_field.effect->isNew ? Step::FieldEffect : afterOpening());
}

Battle::Step Battle::afterOpening() const
{
    // Wave 0 is asked for first, so in a battle of one wave the start sign wins over the boss
    // story. With three waves, wave 0 gives Start, 1 gives Fight and 2 gives BossStory.
    return m_field.progress.wave == 0 ? Step::Start : m_field.isLastWave() ? Step::BossStory : Step::Fight;
}

// Whoever comes back may have been reading its story.
bool Battle::isBossUntouched() const
{
    // One wounded enemy proves that the story is over. In a battle of one wave afterOpening()
    // gives Start, so this is false there.
    return afterOpening() == Step::BossStory && !m_field.isBeaten() && !isAnyHurt(m_field.enemies());
}

void Battle::tell(size_t story, Step then)
{
    // The next step is set before the story is looked at, so that a missing, empty or "false" one
    // is simply passed over.
    go(then);
    const auto& stories = m_field.data.stories;
    if (story < stories.size() && !stories[story].empty() && stories[story] != "false")
        m_field.view.tellStory(stories[story]);
}

void Battle::poseParty(Pose pose)
{
    for (int i = 0; i < m_field.partySize(); ++i) {
        if (m_field.data.members[i].hp <= 0) continue;
        // Idle keeps BattleField::watch() from taking a running or cheering member for one stuck
        // in a blow.
        m_field.data.members[i].motion_flg = Idle;
        m_field.view.memberDoes(i, pose);
    }
}

void Battle::memberDone(int member, Pose pose)
{
    if (pose == Pose::Attack || pose == Pose::Hurt) m_fight.memberDone(member, pose);
}

void Battle::enemyDone(int enemy, Pose pose)
{
    m_fight.enemyDone(enemy, pose);
}

void Battle::tap()
{
    if (m_awaited != Awaited::Tap || m_field.isBeaten() || isTimeOver()) return;
    m_awaited = Awaited::Nothing;
    go(Step::Friendship);
}

bool Battle::startRush()
{
    BattleProgress& progress = m_field.progress;
    // Step::Fight rules out a cut-in, an effect or another rush under way. A refusal changes
    // nothing, so the gauge stays as it is.
    if (m_step != Step::Fight || m_field.isBeaten() || m_field.isWon() ||
        progress.rushGauge < define().DEF_BATTLE_RUSH_GAUGE_MAX || m_field.isRushSealed())
        return false;
    progress.rushGauge = progress.rushWait = 0;
    // What the last rush left must go, since rushHasEnded() judges this one by the same fields.
    m_field.data.rush.after = {};
    // Before openRush(), since rushHasEnded() is ignored unless a rush is awaited.
    wait(Awaited::Rush);
    m_field.view.openRush();
    return true;
}

void Battle::rushHasEnded()
{
    if (m_awaited != Awaited::Rush) return;
    m_awaited = Awaited::Nothing;
    // An unfinished rush brings no result, and the gauge it has spent is not given back.
    if (!m_field.data.rush.after.isFinished) return go(Step::Fight);
    m_field.unsaved |= SaveRush;
    // Those whom it has beaten have fallen there.
    for (_BattleEnemyData& enemy : m_field.enemies()) {
        if (enemy.hp > 0 || enemy.down_flg != InPlay) continue;
        // fellEnemy() is not used, as it would show the fall again; HasFallen makes it pass over
        // them from now on.
        enemy.position = define().DEF_BATTLE_POSITION_BACK;
        enemy.down_flg = HasFallen;
    }
    wait(Awaited::RushEnd);
}

int Battle::revivalsLeft(int used) const
{
    const int32_t most = m_field.data.stage.revival_max;
    // These two go before a stage without limit. Otherwise a revival_max of 3 leaves 2 after one
    // use and 0 after five, and a negative one gives -1.
    if (isTimeOver() || m_field.data.kind == define().DEF_QUEST_KIND_EVENT_TOWER) return 0;
    return most < 0 ? -1 : std::max(0, most - used);
}

void Battle::revive()
{
    standUp();
    m_skills.showHealing();
    // The same wait as for a skill: its end calls finish() and goes on with the fight.
    wait(Awaited::Effect);
}

void Battle::standUp()
{
    for (int j = 0; j < m_field.enemyCount(); ++j) {
        _BattleEnemyData& enemy = m_field.enemies()[j];
        if (!BattleField::isFighting(enemy)) continue;
        // Enemies lose what they had charged and wait out a new cool time before the party meets
        // them again.
        BattleField::calm(enemy);
        enemy.enemy_skill_use_id = 0;
        BattleLib::setEnemyCoolTime(enemy);
        m_field.restEnemy(j);
    }
    for (int i = 0; i < m_field.partySize(); ++i) {
        _BattleCharaData& member = m_field.data.members[i];
        // Life comes first and the cure second, because restMember() passes over whoever has no
        // life and shows a paralysed member as stunned.
        member.hp = member.hp_max;
        member.cool_time_cnt = 0;
        m_field.cure(i);
        m_field.memberDown[i] = false;
        m_field.restMember(i);
    }
    ++m_field.progress.values.continue_cnt;
    m_field.unsaved |= SaveMembers | SaveRevivals;
}
