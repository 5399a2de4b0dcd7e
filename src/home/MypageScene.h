#pragma once

#include "core/UserLib.h"
#include "home/InductionIconLib.h"
#include "records/chara/DetailLib.h"
#include "ui/Screen.h"

// The home screen, to which nearly every way through the game returns. The main party stands between the
// buttons that lead to what is not in the bottom menu, and the banners below it tell what is going on.
class MypageScene : public Screen {
public:
    MypageScene() : MypageScene(false, {}) {}
    // Straight from a login the player is shown all that is new.
    explicit MypageScene(const _UserBattleIncentive& reward) : MypageScene(true, reward) {}

protected:
    // With this below the buttons, and nothing that is new.
    explicit MypageScene(RefPtr<Node> banner);
    MenuItem* partyButton() const { return m_partyButton; }

private:
    MypageScene(bool isLogin, const _UserBattleIncentive& reward);

    MenuItem* addButton(RefPtr<Node> picture, Point growth, std::function<void()> open);
    void addUpperRow();
    void addLowerRow(float y);
    void sendPartiesFirst();
    void showExpeditions();
    void addMember(size_t index, const _DetailData& member);
    // Says what a member is ready for, and leads to where it is done.
    struct Readiness;
    static const Readiness LimitBreak, Awakening;
    void addReadiness(const Readiness& readiness, const _CharaData& chara, Point place);
    float upperEdge(size_t index) const;
    void leave() override;

    Sprite* m_panel;
    Menu* m_menu;
    MenuItem* m_partyButton = nullptr;
};
