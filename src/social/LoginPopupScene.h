#pragma once

#include "engine/nodes/Scene.h"
#include "records/home/LoginPopupLib.h"

// News that meet the player at home, one after another. Each has a picture that leads to what it tells of,
// and can be hidden for the rest of the day.
class LoginPopupScene final : public Layer {
public:
    // Null when all are hidden today.
    static RefPtr<Scene> open(Layer& caller);
    explicit LoginPopupScene(std::vector<_LoginPopupData> popups);

private:
    void showNext();
    void close();
    void follow();
    void tick();

    const _LoginPopupData& current() const { return m_popups[m_next - 1]; }

    std::vector<_LoginPopupData> m_popups;
    size_t m_next = 0;
    Node* m_frame = nullptr;
    Node* m_tick = nullptr;
};
