#pragma once

#include "core/UserLib.h"
#include "engine/nodes/Node.h"
#include "records/battle/BattleData.h"
#include "records/shop/AccountGradeLib.h"

class CharaExpWindow;
class GaugeExpResultLib;
class ResultFrame;

// The first page of a battle's result: the experience that the player and the party have gained, and bars
// that fill up by it. It stands by its middle.
class BattleResultWindowLib final : public Node {
public:
    // The last member is the helper, who gains nothing.
    static std::vector<_BattleCharaData> shown(std::vector<_BattleCharaData> members);

    static RefPtr<BattleResultWindowLib> create(const _UserStatus& before, const BattleData& battle,
                                                const AccountGradeData& grade)
    {
        return make<BattleResultWindowLib>(before, battle, grade);
    }
    BattleResultWindowLib(const _UserStatus& before, const BattleData& battle, const AccountGradeData& grade);

    // Ends all that still counts. False when the player has seen enough of it already.
    bool hurry();
    // In the order of the members.
    const std::vector<CharaExpWindow*>& members() const { return m_members; }

private:
    void addPlayer(const BattleData& battle);
    void addGrade(const AccountGradeData& grade);
    void update();
    void showExp(int32_t exp);

    _UserStatus m_before;
    int32_t m_after;
    // Rises by parts of a point.
    double m_shown;
    bool m_isSkipped = false;
    ResultFrame* m_frame;
    Node* m_exp = nullptr;
    Point m_expPlace;
    GaugeExpResultLib* m_bar;
    std::vector<CharaExpWindow*> m_members;
};
