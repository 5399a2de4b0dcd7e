#pragma once

#include "core/UserLib.h"
#include "ui/lists/PickScreen.h"
#include "ui/popups/Popup.h"
#include "weapon/ForgePanel.h"
#include "weapon/RewardShowAnimScene.h"

// What the forge does with a weapon of the player's: it takes it apart, or draws its skill anew. The server
// has a table of the weapons that it takes for that.
struct WeaponRework {
    // With the pictures of its buttons and labels.
    const char* folder;
    // What it is paid with, and the mark of a player who has too little.
    int32_t _UserStatus::*currency;
    const char* icon;
    const char* shortMark;

    Dictionary (*readTable)();
    int32_t (*price)(const Dictionary& table, uint32_t weapon_id);
    // What may come of it, for the panel. The weapon is empty as long as none is chosen.
    RefPtr<Node> (*makeOutcome)(const Dictionary& table, const _WeaponData& weapon);

    // The question before it begins, and the one more for rare weapons.
    PopupLib::Frame frame;
    const char* weaponLabel;
    const char* outcomeLabel;
    RefPtr<Node> (*makeCheckedOutcome)(const Dictionary& table, const _WeaponData& weapon);
    const char* note;
    const char* button;
    const char* title;
    const char* warning;

    // Brings the table up to date, and sends a weapon into the forge.
    Request (*download)();
    Request (*request)(uint32_t weapon_uid);
    ForgeWork (*show)(const Dictionary& reply);
    RequestLook look;
};

// The choice of that weapon, with what it costs and what may come of it.
class WeaponReworkScene final : public PickScreen {
public:
    // By way of the table.
    static RefPtr<Scene> enter(const WeaponRework& rework);
    static RefPtr<Scene> scene(const WeaponRework& rework);
    explicit WeaponReworkScene(const WeaponRework& rework);

private:
    std::vector<_WeaponData> collectWeapons() const;
    _WeaponData chosen() const;
    ForgePrice priceOf(const _WeaponData& weapon) const;
    void picksChanged() override;
    void showDetails();
    void askToStart();
    void start(Popup& popup);
    void goBack() override;

    const WeaponRework& m_rework;
    Dictionary m_table;
    Node* m_frame;
    Node* m_face = nullptr;
};
