#pragma once

#include <array>
#include <functional>
#include <string>
#include <vector>

#include "engine/nodes/Layer.h"

// A button. It shows one of three pictures, any node each: normal, pressed, disabled; a missing one is
// replaced by the normal one. Stands by its centre, and so do its pictures within it.
class MenuItem : public Node {
public:
    using Callback = std::function<void(MenuItem*)>;

    static RefPtr<MenuItem> create(RefPtr<Node> normal, RefPtr<Node> pressed, RefPtr<Node> disabled,
                                   Callback callback);
    static RefPtr<MenuItem> create(RefPtr<Node> normal, RefPtr<Node> pressed, Callback callback);
    // A picture, or any node, that grows while it is pressed.
    static RefPtr<MenuItem> create(const std::string& picture, Callback callback);
    static RefPtr<MenuItem> create(RefPtr<Node> picture, Callback callback,
                                   Point pressedScale = {1.2f, 1.2f});
    MenuItem(RefPtr<Node> normal, RefPtr<Node> pressed, RefPtr<Node> disabled, Callback callback);

    Node* normalPicture() const { return m_normal.get(); }
    Node* pressedPicture() const { return m_pressed.get(); }
    Node* disabledPicture() const { return m_disabled.get(); }
    // The normal picture gives the item its size.
    void setNormalPicture(RefPtr<Node> picture);
    void setPressedPicture(RefPtr<Node> picture) { setPicture(m_pressed, std::move(picture)); }
    void setDisabledPicture(RefPtr<Node> picture) { setPicture(m_disabled, std::move(picture)); }

    bool isEnabled() const { return m_enabled; }
    void setEnabled(bool enabled);
    bool isPressed() const { return m_isPressed; }
    void setPressed(bool pressed);
    // For small buttons: a thumb that comes down just beside it hits it too.
    void easeTouch() { m_reach = 6; }
    bool covers(const Touch& touch) const;
    void setCallback(Callback callback) { m_callback = std::move(callback); }
    // Calls the target with this item, as a tap does. The item outlives its handler.
    void activate();

    // Tints the pictures.
    void setColor(Color color) override;
    void setOpacity(uint8_t opacity) override;

private:
    void setPicture(RefPtr<Node>& place, RefPtr<Node> picture);
    std::array<Node*, 3> pictures() const { return {m_normal.get(), m_pressed.get(), m_disabled.get()}; }
    void showPicture();
    void grow(bool grown);

    // Kept, also when all children were removed.
    RefPtr<Node> m_normal;
    RefPtr<Node> m_pressed;
    RefPtr<Node> m_disabled;
    Callback m_callback;
    Point m_pressedScale{1, 1};
    // That of the normal picture, from before it has grown.
    Point m_ownScale;
    // How far beyond its edge it takes touches.
    float m_reach = 0;
    bool m_hasGrown = false;
    bool m_enabled = true;
    bool m_isPressed = false;
};

// Holds buttons and gives them their touches, at priority -128. A menu's position is where its items count
// from: the lower-left corner of its parent until it is set.
class Menu : public Layer {
public:
    static constexpr int Priority = -128;

    static RefPtr<Menu> create(std::vector<RefPtr<MenuItem>> items = {})
    {
        return make<Menu>(std::move(items));
    }
    explicit Menu(std::vector<RefPtr<MenuItem>> items = {});

    bool isEnabled() const { return m_enabled; }
    void setEnabled(bool enabled);
    // Side by side around the menu's position.
    void alignHorizontally(float gap);
    void setColor(Color color) override;

    bool takesTouch(const Touch& touch) const override { return m_enabled && itemAt(touch); }
    void touchBegan(const Touch& touch) override;
    void touchMoved(const Touch& touch) override;
    void touchEnded(const Touch& touch) override;
    void touchCancelled(const Touch& touch) override;

protected:
    void onExit() override { letGo(); }

private:
    std::vector<MenuItem*> items() const;
    MenuItem* itemAt(const Touch& touch) const;
    void letGo();

    // The item that the finger came down on. It is pressed while the finger is on it.
    RefPtr<MenuItem> m_touched;
    bool m_enabled = true;
};
