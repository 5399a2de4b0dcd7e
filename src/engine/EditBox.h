#pragma once

#include <functional>
#include <string>

#include "engine/Label.h"
#include "engine/Layer.h"
#include "engine/NineSlice.h"

enum class Keyboard { Any, Number, Email, Password };

// One line of text that the player types. A tap opens the keyboard; return, or a tap elsewhere, closes it.
class EditBox : public Layer {
public:
    using Callback = std::function<void(EditBox*)>;

    static RefPtr<EditBox> create(Size size, const std::string& background);
    EditBox(Size size, RefPtr<NineSlice> background);
    ~EditBox() override;

    const std::string& text() const { return m_text; }
    void setText(const std::string& text);
    void setPlaceholder(const std::string& text);
    void setFont(const std::string& font, float size, Color color);
    void setPlaceholderColor(Color color);
    // In characters; 0 for no limit.
    void setMaximum(int characters) { m_maximum = characters; }
    void setKeyboard(Keyboard keyboard);
    bool isEditing() const;

    void onBegan(Callback callback) { m_began = std::move(callback); }
    void onChanged(Callback callback) { m_changed = std::move(callback); }
    void onEnded(Callback callback) { m_ended = std::move(callback); }
    void onReturn(Callback callback) { m_returned = std::move(callback); }

    // The box being edited, or null. The host gives it what is typed.
    static EditBox* current();
    void open();
    void close();
    void insert(const std::string& text);
    void deleteBackwards();
    void pressReturn();

    bool touchBegan(const Touch& touch) override;
    void touchEnded(const Touch& touch) override;

protected:
    void onExit() override;

private:
    void show();

    std::string m_text;
    std::string m_placeholderText;
    Label* m_label = nullptr;
    Label* m_placeholder = nullptr;
    Callback m_began, m_changed, m_ended, m_returned;
    int m_maximum = 0;
    Keyboard m_keyboard = Keyboard::Any;
};
