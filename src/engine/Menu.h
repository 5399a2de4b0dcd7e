#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/Label.h"
#include "engine/Layer.h"
#include "engine/Sprite.h"

// A button. It shows one of three pictures, any node each: normal, pressed, disabled; a missing one is replaced
// by the normal one. Stands by its centre.
class MenuItem : public Node {
public:
    using Callback = std::function<void(MenuItem*)>;

    static RefPtr<MenuItem> create(RefPtr<Node> normal, RefPtr<Node> pressed, RefPtr<Node> disabled, Callback callback);
    static RefPtr<MenuItem> create(RefPtr<Node> normal, RefPtr<Node> pressed, Callback callback);
    // A picture that grows while it is pressed.
    static RefPtr<MenuItem> create(const std::string& picture, Callback callback);
    MenuItem(RefPtr<Node> normal, RefPtr<Node> pressed, RefPtr<Node> disabled, Callback callback);

    Node* normalPicture() const { return m_normal; }
    Node* pressedPicture() const { return m_pressed; }
    Node* disabledPicture() const { return m_disabled; }
    // The normal picture gives the item its size.
    void setNormalPicture(RefPtr<Node> picture);
    void setPressedPicture(RefPtr<Node> picture);
    void setDisabledPicture(RefPtr<Node> picture);

    bool isEnabled() const { return m_enabled; }
    void setEnabled(bool enabled);
    bool isPressed() const { return m_isPressed; }
    void press();
    void release();
    void setCallback(Callback callback) { m_callback = std::move(callback); }
    // Calls the target with this item, as a tap does. The item outlives its handler.
    void activate();

    // Tints the pictures.
    void setColor(Color color) override;
    void setOpacity(uint8_t opacity) override;

private:
    void showPicture();

    Node* m_normal = nullptr;
    Node* m_pressed = nullptr;
    Node* m_disabled = nullptr;
    Callback m_callback;
    bool m_enabled = true;
    bool m_isPressed = false;
};

// Holds buttons and gives them their touches, at priority -128. Its place is the middle of the window until it
// is set; a menu's position is where its items count from.
class Menu : public Layer {
public:
    static constexpr int Priority = -128;

    static RefPtr<Menu> create(std::vector<RefPtr<MenuItem>> items = {}) { return make<Menu>(std::move(items)); }
    explicit Menu(std::vector<RefPtr<MenuItem>> items = {});

    bool isEnabled() const { return m_enabled; }
    void setEnabled(bool enabled) { m_enabled = enabled; }
    // Side by side, or one below the other, around the menu's position.
    void alignHorizontally(float gap);
    void alignVertically(float gap);
    void setColor(Color color) override;

    bool touchBegan(const Touch& touch) override;
    void touchMoved(const Touch& touch) override;
    void touchEnded(const Touch& touch) override;
    void touchCancelled(const Touch& touch) override;

private:
    MenuItem* itemAt(const Touch& touch) const;

    RefPtr<MenuItem> m_pressed;
    bool m_enabled = true;
};
