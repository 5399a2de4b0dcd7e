#pragma once

#include "core/UserLib.h"
#include "engine/nodes/Menu.h"
#include "ui/Text.h"

// The top bar: level and experience, name, action points with the time to the next one, currencies and money,
// and the way to the menu. A finger held on it shows the experience still needed for the next level. It
// stands at the layer's origin and draws at the top of the window.
class HeaderLib final : public Layer {
public:
    static RefPtr<HeaderLib> create() { return make<HeaderLib>(); }
    HeaderLib();

    // Whenever its screen comes, or comes back, it shows the status as it is stored by then. The curtain
    // shows it before.
    void onEnter() override { showStatus(); }
    // The time to the next action point, as the bar shows it.
    const std::string& countdown() const { return m_countdown->text(); }

    bool takesTouch(const Touch& touch) const override;
    void touchBegan(const Touch& touch) override;
    void touchEnded(const Touch& touch) override;
    void touchCancelled(const Touch& touch) override { touchEnded(touch); }

private:
    void showStatus();
    void makeStatus();
    void makeMenuButton();
    void makeExperienceWindow();
    void showAction();
    void recover();
    void openMenu(MenuItem* button);

    _UserStatus m_status;
    // From when on the action points of the status count.
    int64_t m_recoversFrom = 0;
    Sprite* m_background;
    // The current points with their maximum, and their bars; built anew when they change.
    Node* m_action = nullptr;
    Point m_actionPlace;
    Point m_actionBarPlace;
    Label* m_countdown = nullptr;
    Node* m_experience = nullptr;
};
