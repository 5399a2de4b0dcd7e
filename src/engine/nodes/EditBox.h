#pragma once

#include <functional>
#include <string>

#include "engine/nodes/Label.h"
#include "engine/nodes/Layer.h"
#include "engine/nodes/NineSlice.h"

class ScrollView;

// Number takes digits alone; Password shows dots.
enum class Keyboard { Any, Number, Email, Password };

// One line of text that the player types, standing by its centre. A tap opens the keyboard; return, or a tap
// elsewhere, closes it.
class EditBox : public Layer {
public:
    using Callback = std::function<void(EditBox*)>;

    static RefPtr<EditBox> create(Size size, const std::string& background);
    EditBox(Size size, RefPtr<NineSlice> background);
    ~EditBox() override;

    const std::string& text() const { return m_text; }
    // As given, whatever the maximum and the keyboard, and not reported as a change.
    void setText(const std::string& text);
    // The same for a text that the player may take or leave: while edited it is marked, and typing replaces
    // it.
    void offerText(const std::string& text);
    void setPlaceholder(const std::string& text);
    void setFont(const std::string& font, float size, Color color = White);
    void setPlaceholderColor(Color color);
    // In characters; 0 for no limit.
    void setMaximum(int characters) { m_maximum = characters; }
    Keyboard keyboard() const { return m_keyboard; }
    void setKeyboard(Keyboard keyboard);
    bool isEditing() const { return current() == this; }

    void onBegan(Callback callback) { m_began = std::move(callback); }
    void onChanged(Callback callback) { m_changed = std::move(callback); }
    // When something is typed that the keyboard doesn't have.
    void onRefused(Callback callback) { m_refused = std::move(callback); }
    // Also when the box's scene is covered or left while the player types.
    void onEnded(Callback callback) { m_ended = std::move(callback); }
    // After the end.
    void onReturn(Callback callback) { m_returned = std::move(callback); }

    // The box being edited, or null. The host gives it what is typed.
    static EditBox* current();
    void open();
    void close();
    void insert(const std::string& text);
    void deleteBackwards();
    void pressReturn();

    bool takesTouch(const Touch& touch) const override;
    void touchEnded(const Touch& touch) override;

protected:
    void onExit() override { close(); }

private:
    class Elsewhere;

    void report(const Callback& callback);
    void show();

    std::string m_text;
    // Cuts off what is too long.
    ScrollView* m_line;
    Label* m_label = nullptr;
    Label* m_placeholder = nullptr;
    Node* m_mark;
    Node* m_caret;
    Layer* m_elsewhere = nullptr;
    Callback m_began, m_changed, m_refused, m_ended, m_returned;
    bool m_isOffered = false;
    int m_maximum = 0;
    Keyboard m_keyboard = Keyboard::Any;
};
