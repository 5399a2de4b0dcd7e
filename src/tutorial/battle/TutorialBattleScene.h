#pragma once

#include "battle/BattleShow.h"
#include "tutorial/battle/BattleLessons.h"

class Guide;

// A new player's first battle. It teaches as it goes, and ends with a word of farewell in place of a result.
class TutorialBattleScene final : public BattleShow {
public:
    TutorialBattleScene();

    const BattleLessons& lessons() const { return *m_lessons; }

    void touchEnded(const Touch& touch) override;

private:
    explicit TutorialBattleScene(BattleData data);
    void update(float seconds);
    void takeStep() override { m_lessons->tick(); }
    void teach();
    // The lesson is over.
    void rest();
    // Only these members hear of fingers: all, one or none.
    void listenTo(const std::function<bool(int member)>& hears);

    std::string music() const override;
    void touched(int member, Gesture gesture) override { m_lessons->touch(member, gesture); }
    bool showsReadySkill(int member) const override;
    void startRush() override { m_lessons->startRush(); }
    void openCutin(int member) override;
    void openRush() override;
    RefPtr<Layer> makeRush() override;
    void dropTreasure(int enemy, int32_t) override { battle().treasureLeft(enemy); }
    void takeItem() override { battle().itemArrived(); }
    void leave() override;

    std::optional<BattleLessons> m_lessons;
    Guide* m_guide;
    // The one that the guide speaks of.
    BattleLessons::Lesson m_told = BattleLessons::Lesson::None;
    bool m_isWaiting = false;
};
