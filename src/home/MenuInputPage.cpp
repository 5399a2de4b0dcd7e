/*
 * Gives a menu screen its window, a decision button and a note about the length of the line. A
 * subclass makes the box with makeBox() and gets the text in decide(), while typed() checks the
 * length each time editing ends.
 */
#include "home/MenuInputPage.h"

#include <algorithm>

#include "core/Sound.h"
#include "core/Str.h"
#include "engine/data/Fill.h"

MenuInputPage::MenuInputPage(const std::string& title, Pixels window, const std::string& note, int maximum,
                             int minimum, float noteSize)
    : MenuPage(title), m_maximum(maximum), m_minimum(minimum)
{
    m_window = addChild(LayoutLib::makeWindow(LayoutLib::Window::BeigeFrame, window));
    m_decision = InputLib::addDecisionButton(*m_window, bind(this, [this] {
        Sound::playEffect("SE/All/ContentDecision.wav");
        // The box is null until makeBox() has been called, so a subclass must do that before the
        // button can be pressed.
        decide(m_box->text());
    }));
    m_note = m_window->addChild(makeText(fill(note, maximum), noteSize, Red));
    m_note->setPosition(m_window->width() / 2, m_decision->height() * 1.5f + m_note->height() / 2);
    // A long note is shrunk to fit, but none is enlarged: 350 wide in a window of 300 gives 280 /
    // 350 = 0.8.
    m_note->setScale(std::min(1.0f, (m_window->width() - 20) / m_note->width()));
    m_note->setVisible(false);
}

RefPtr<EditBox> MenuInputPage::makeBox(const std::string& placeholder, Keyboard keyboard)
{
    auto box = InputLib::makeBox(placeholder, m_maximum, keyboard);
    box->onEnded(bind(this, &MenuInputPage::typed));
    m_box = box.get();
    return box;
}

// An empty line changes nothing: the server says what it thinks of it.
void MenuInputPage::typed()
{
    int length = Str::getStringNum(m_box->text());
    if (length < 1) return;
    // Both ends count as fitting: with 4 and 8 as limits, 4 and 8 pass while 3 and 9 show the
    // note.
    bool fits = length >= m_minimum && length <= m_maximum;
    m_decision->setEnabled(fits);
    m_note->setVisible(!fits);
}
