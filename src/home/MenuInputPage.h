#pragma once

#include "home/MenuPage.h"
#include "ui/LayoutLib.h"
#include "ui/popups/InputLib.h"

// A screen of the menu with a window in which the player types a line, and a button that goes on with it. The
// button is on as long as the line fits; one that does not shows a note.
class MenuInputPage : public MenuPage {
protected:
    // The note names the greatest length, in characters.
    MenuInputPage(const std::string& title, Pixels window, const std::string& note, int maximum,
                  int minimum = 1, float noteSize = 14);

    Node* window() const { return m_window; }
    // For the line. There is one of them.
    RefPtr<EditBox> makeBox(const std::string& placeholder = {}, Keyboard keyboard = Keyboard::Any);

    virtual void decide(const std::string& typed) = 0;

private:
    void typed();

    int m_maximum;
    int m_minimum;
    Node* m_window;
    EditBox* m_box = nullptr;
    MenuItem* m_decision;
    Label* m_note;
};
