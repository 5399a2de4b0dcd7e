#pragma once

#include "records/chara/DetailLib.h"
#include "ui/lists/PickScreen.h"

class Popup;

// Chooses the weapon that a character carries. It begins with the one in its hands, or none.
class CharaWeaponSelectScene final : public PickScreen {
public:
    CharaWeaponSelectScene(uint32_t weapon_uid, uint32_t chara_uid);

private:
    void addFrame();
    _WeaponData chosen() const;
    void picksChanged() override;
    // One is always chosen; only another takes its place.
    void takeBack(uint32_t) override {}
    bool takeBackByKey() override { return false; }
    void goBack() override;
    void change();
    void equip(Layer& caller);

    _CharaData m_chara;
    uint32_t m_carried;
    Node* m_frame = nullptr;
    // What changes in it.
    Node* m_face = nullptr;
};
