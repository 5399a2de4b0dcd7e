/*
 * Stands in for the screen of a battle and answers each thing the battle begins with a matching
 * report of its end. The overrides are called by the battle and put callbacks with a count of
 * frames into one list; play, called once a frame by the test, counts them down and runs those
 * that are due. What was begun is also recorded for tests to look at. The battle goes on only as
 * long as play is called.
 */
#pragma once

#include <deque>
#include <functional>
#include <memory>

#include "battle/model/Battle.h"
#include "core/DefineLib.h"
#include "engine/Random.h"

// A battle that nobody sees: whatever it begins ends after a while, or never.
class Puppets final : public BattleView {
public:
    // How many frames something takes; below 0 it never ends.
    std::function<int()> length = [] { return 10; };
    // After which its screens come back: here at once.
    std::function<void(Battle&)> rush = [](Battle& battle) {
        battle.field().data.rush.after.isFinished = true;
    };

    std::vector<Awaited> begun;
    std::vector<std::string> stories;
    std::vector<int> cutins;
    // Enemies that were seen to fall.
    int falls = 0;
    bool isOver = false;

    void play(Battle& battle)
    {
        for (auto& [left, end] : m_playing) --left;
        // An end may begin new things and so change the list. It is therefore taken out before it
        // is called, and the search starts again from the front.
        for (size_t i = 0; i < m_playing.size();) {
            if (m_playing[i].first > 0) {
                ++i;
                continue;
            }
            const auto end = std::move(m_playing[i].second);
            m_playing.erase(m_playing.begin() + static_cast<std::ptrdiff_t>(i));
            end(battle);
            i = 0;
        }
        // Cleared before the rush is run, so that a rush opened meanwhile is kept for the next
        // call.
        if (std::exchange(m_isRushing, false)) {
            rush(battle);
            battle.rushHasEnded();
        }
        if (battle.awaited() == Awaited::Tap) battle.tap();
    }

private:
    void after(std::function<void(Battle&)> end, int atLeast = 0)
    {
        // A negative length wins over atLeast, and the end is simply not stored. With 10 frames
        // and at least 120 it becomes 120.
        if (const int frames = length(); frames >= 0)
            m_playing.emplace_back(std::max(frames, atLeast), std::move(end));
    }
    void begin(Awaited what) override
    {
        begun.push_back(what);
        // Taps and rushes get no timed end, since play answers them itself.
        if (what != Awaited::Tap && what != Awaited::Rush)
            after([what](Battle& battle) { battle.ended(what); });
    }
    void memberDoes(int member, Pose pose) override
    {
        const int turn = ++m_memberTurns[member];
        if (pose == Pose::Attack || pose == Pose::Hurt || pose == Pose::Fallen || pose == Pose::Win)
            after([=, this](Battle& battle) {
                // Each new pose raises the turn, which makes older ends void: if Hurt as turn 2
                // follows Attack as turn 1, the attack's end finds 2 and reports nothing.
                if (turn == m_memberTurns[member]) battle.memberDone(member, pose);
            });
    }
    void enemyDoes(int enemy, Pose pose) override
    {
        const int turn = ++m_enemyTurns[enemy];
        falls += pose == Pose::Fallen;
        if (pose == Pose::Wait || pose == Pose::Stunned) return;
        // Takes two lengths, by default 10 frames to the blow and 10 more to the end. The turn is
        // checked at both points, because the blow itself may already give the enemy another pose.
        after([=, this](Battle& battle) {
            if (turn != m_enemyTurns[enemy]) return;
            if (pose == Pose::Attack || pose == Pose::Strong || pose == Pose::Range) battle.enemyHits(enemy);
            after([=, this](Battle& later) {
                if (turn == m_enemyTurns[enemy]) later.enemyDone(enemy, pose);
            });
        });
    }
    void warn(int enemy, int32_t, bool) override
    {
        constexpr int TimeToStepAside = 120;
        // By then a smaller wave may have come.
        after(
            [enemy](Battle& battle) {
                if (enemy < battle.field().enemyCount()) battle.warningEnded(enemy);
            },
            TimeToStepAside);
    }
    void dropTreasure(int enemy, int32_t) override
    {
        after([enemy](Battle& battle) { battle.treasureLeft(enemy); });
    }
    void takeItem() override
    {
        after([](Battle& battle) { battle.itemArrived(); });
    }
    void tellStory(const std::string& story) override { stories.push_back(story); }
    void openCutin(int member) override { cutins.push_back(member); }
    void openRush() override { m_isRushing = true; }
    void leave() override { isOver = true; }

    std::vector<std::pair<int, std::function<void(Battle&)>>> m_playing;
    std::map<int, int> m_memberTurns, m_enemyTurns;
    bool m_isRushing = false;
};
