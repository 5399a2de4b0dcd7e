#pragma once

#include "records/things/MaterialLib.h"
#include "ui/lists/PickScreen.h"

class Popup;

// Turns materials into a weapon that nobody knows before: first the main material is chosen, then what is
// added.
class WeaponAlchemyScene final : public PickScreen {
public:
    WeaponAlchemyScene();

private:
    std::vector<_MaterialData> collectStacks() const;
    std::vector<_MaterialData> added() const;
    void setMain(const _MaterialData& stack);
    void showFrame();
    void clear();
    void askToMix();
    void mix(Popup& popup);
    void picksChanged() override { showFrame(); }
    bool takeBackByKey() override { return false; }
    void leave() override;
    void goBack() override;

    // Without one it is being chosen.
    _MaterialData m_main;
    Node* m_frame;
    Node* m_face = nullptr;
};
