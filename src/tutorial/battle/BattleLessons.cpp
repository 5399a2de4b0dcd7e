/*
 * Stands between the player and the battle. tick() starts a lesson when one is due and then ticks
 * the battle, held or not; touches are dropped, turned into the move that the lesson asks for, or
 * handed on. m_isTeaching holds the battle, m_isAsked lets the gesture count, and finish() clears
 * both. Lessons only go up in number, so none comes twice.
 */
#include "tutorial/battle/BattleLessons.h"

#include <algorithm>

BattleLessons::BattleLessons(Battle& battle) : m_battle(battle), m_field(battle.field())
{
    constexpr int32_t Wounded = 520;
    auto& members = m_field.data.members;
    // The fourth is set back after the loop, which would otherwise put it in front again, and then
    // its first lesson would have nothing to ask. The field must already hold five members.
    for (_BattleCharaData& member : members) member.position = define().DEF_BATTLE_POSITION_FORWARD;
    members[Fourth].position = define().DEF_BATTLE_POSITION_BACK;
    members[Fifth].hp = Wounded;
}

void BattleLessons::tick()
{
    // Comes before the search for the next lesson, so that one may begin in the same tick.
    if (m_isAsked && !isPossible()) finish();
    if (!m_isTeaching)
        if (const Lesson next = due(); next > m_lesson) teach(next);
    // After the last words nothing is left to fight for.
    if (m_lesson == Lesson::Farewell) return;
    // The rush has a lesson of its own.
    m_field.progress.rushWait = 0;
    m_battle.hold(m_isTeaching);
    m_battle.tick();
    const int32_t healTime = m_field.data.members[Fifth].heal_time;
    // A heal shows as a fall of the time: 59 followed by 0 counts one. exchange() keeps the new
    // value for the next tick.
    if (std::exchange(m_healTime, healTime) > healTime) ++m_heals;
}

BattleLessons::Lesson BattleLessons::due() const
{
    if (m_battle.step() == Battle::Step::EndingStory) return Lesson::Farewell;
    if (m_battle.step() != Battle::Step::Fight) return Lesson::None;
    // Each wave has its lesson, whatever came before.
    if (m_field.progress.wave == 0) return dueInFirstWave();
    // With four waves, wave 1 brings Skill, wave 2 ReadySkills and wave 3 Rush. The last wave is
    // asked for first, so with only two waves the second brings Rush.
    if (m_field.isLastWave()) return Lesson::Rush;
    return m_field.progress.wave == 1 ? Lesson::Skill : Lesson::ReadySkills;
}

BattleLessons::Lesson BattleLessons::dueInFirstWave() const
{
    const _BattleCharaData& fifth = m_field.data.members[Fifth];
    if (m_lesson == Lesson::None) return Lesson::StepForward;
    // The half is a whole number: of 1001 it is 500. If the fifth has fallen, this lesson and Rest
    // are left out, and the next wave goes on with a higher one.
    if (m_lesson == Lesson::StepForward && fifth.hp > 0 && fifth.hp <= fifth.hp_max / 2)
        return Lesson::StepBack;
    if (m_lesson == Lesson::StepBack && m_heals > 1) return Lesson::Rest;
    return Lesson::None;
}

void BattleLessons::teach(Lesson lesson)
{
    m_lesson = lesson;
    m_isTeaching = true;
    m_isAsked = false;
    // Gestures from before the lesson must not take effect during it or after it. The bar and the
    // gauge are filled below so that the player can do at once what is asked.
    std::ranges::fill(m_field.gestures, Gesture::None);
    if (lesson == Lesson::Skill)
        m_field.data.members[Fourth].act_use_point_bar = m_field.data.actSkills[Fourth].use_point;
    if (lesson == Lesson::Rush) m_field.progress.rushGauge = define().DEF_BATTLE_RUSH_GAUGE_MAX;
}

// Blows that were under way may have changed who can do what.
bool BattleLessons::isPossible() const
{
    const _BattleCharaData &fourth = m_field.data.members[Fourth], &fifth = m_field.data.members[Fifth];
    switch (m_lesson) {
        case Lesson::StepForward:
            return fourth.hp > 0 && !BattleLib::checkForward(fourth);
        case Lesson::StepBack:
            return BattleLib::checkForward(fifth);
        case Lesson::Skill:
            return fourth.hp > 0;
        case Lesson::Rush:
            return !m_field.isBeaten() && !m_field.isWon();
        default:
            return true;
    }
}

void BattleLessons::finish()
{
    m_isTeaching = m_isAsked = false;
    std::ranges::fill(m_field.gestures, Gesture::None);
}

void BattleLessons::touch(int member, Gesture gesture)
{
    if (m_isTeaching) return obey(member, gesture);
    // Who is alone in the front is told at any time that there is no way back.
    const bool isRefused = gesture == Gesture::FlickBack &&
                           BattleLib::checkForward(m_field.data.members[member]) &&
                           BattleLib::getForwardCnt(m_field.data.members) == 1;
    // Relies on the order of the enum: after StepBack a flick is still dropped, from Rest on it
    // passes, and a double tap passes from Skill on.
    if (m_lesson >= (gesture == Gesture::DoubleTap ? Lesson::Skill : Lesson::Rest) || isRefused)
        m_battle.touch(member, gesture);
}

void BattleLessons::obey(int member, Gesture gesture)
{
    if (!m_isAsked || !isPossible()) return;
    const auto is = [&](Lesson lesson, int who, Gesture what) {
        return m_lesson == lesson && member == who && gesture == what;
    };
    if (is(Lesson::StepForward, Fourth, Gesture::FlickForward)) {
        m_field.moveMember(member, define().DEF_BATTLE_POSITION_FORWARD);
        finish();
    } else if (is(Lesson::StepBack, Fifth, Gesture::FlickBack)) {
        m_field.moveMember(member, define().DEF_BATTLE_POSITION_BACK);
        finish();
    } else if (is(Lesson::Skill, Fourth, Gesture::DoubleTap)) {
        // Whatever has just hit it doesn't keep it from that.
        m_field.restMember(member);
        // A held battle would not take up the skill, so it is let go for this one tick. If the
        // skill doesn't start, the lesson stays open and the next tick() holds the battle again.
        m_battle.hold(false);
        m_battle.touch(member, gesture);
        m_battle.tick();
        if (m_battle.skillUser() == member) finish();
    }
}

void BattleLessons::tap()
{
    if (m_isAsked && (m_lesson == Lesson::Rest || m_lesson == Lesson::ReadySkills)) finish();
}

void BattleLessons::startRush()
{
    // The battle's own startRush() stands last because it acts: it may be tried only when the
    // lesson allows it. Once the lesson is over, further rushes pass too.
    if (m_lesson == Lesson::Rush && (m_isAsked || !m_isTeaching) && m_battle.startRush()) finish();
}
