#pragma once

#include <map>

#include "records/chara/DetailLib.h"
#include "ui/AbilityIconLib.h"
#include "ui/lists/DetailScreen.h"

class CharaDetailImageLib;

// Shows one character after another. A tap on the character changes the view: moving, with buttons for its
// motions, in its portrait, and the portrait alone. Players lock and unlock their own; the server hears of it
// when they leave.
class CharaDetailScene final : public DetailScreen {
public:
    enum class Use { Own, ViewOnly, Book };

    CharaDetailScene(size_t index, std::vector<_DetailData> pairs, Use use);

private:
    enum class View { Moving, Motions, Portrait, PortraitAlone };

    RefPtr<Node> makePage(size_t index);
    _DetailData& shown() { return m_pairs[pages()->shown()]; }
    void showChara();
    void addPanelButton(RefPtr<Node> face, Align side, void (CharaDetailScene::*pressed)());
    void addLock(bool isLocked);

    void changeView();
    void applyView();
    void switchFrame();
    void toggleLock();

    void goBack() override;
    void changeWeapon();
    void sendLocks();

    std::vector<_DetailData> m_pairs;
    Use m_use;
    View m_view = View::Moving;
    bool m_showsProfile = false;
    // What the server does not know yet, by u_id.
    std::map<uint32_t, int8_t> m_locks;

    CharaDetailImageLib* m_image = nullptr;
    Menu* m_motions = nullptr;
    AbilityIconLib* m_abilities = nullptr;
};
