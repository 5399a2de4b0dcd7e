#include "home/MenuInputPage.h"

#include "core/Sound.h"
#include "core/Str.h"
#include "engine/Fill.h"
#include "ui/Place.h"

MenuInputPage::MenuInputPage(const std::string& title, Pixels window, const std::string& note, int maximum)
    : MenuPage(title), m_maximum(maximum)
{
    m_window = addChild(LayoutLib::makeWindow(LayoutLib::Window::BeigeFrame, window));
    auto decision = MenuItem::create(Sprite::create("Popup/Button/Decision.png"), nullptr,
                                     Sprite::create("Popup/Button/DecisionOff.png"), bind(this, [this] {
                                         Sound::playEffect("SE/All/ContentDecision.wav");
                                         decide(m_box->text());
                                     }));
    m_decision = decision.get();
    m_decision->setEnabled(false);
    m_decision->setPosition(m_window->width() / 2, m_decision->height());
    m_window->addChild(Menu::create({std::move(decision)}))->setPosition(0, 0);
    m_note = m_window->addChild(makeText(fill(note, maximum), 12, Red));
    m_note->setPosition(m_window->width() / 2, m_decision->height() * 1.5f + m_note->height() / 2);
    m_note->setVisible(false);
}

float MenuInputPage::addHeading(const std::string& text, float below)
{
    auto heading = makeText(text, 14, {75, 62, 22});
    Point corner{Margin, below - 2 * heading->height()};
    placeCorner(*m_window, std::move(heading), corner);
    return corner.y;
}

float MenuInputPage::addBox(float below, const std::string& placeholder, Keyboard keyboard)
{
    Size size = FieldSize.points();
    Point corner{Margin, below - 2 - size.height};
    m_box = placeCorner(*m_window, EditBox::create(size, "All/Window/BrownBlack12x12x12.png"), corner);
    m_box->setPlaceholder(placeholder);
    m_box->setKeyboard(keyboard);
    m_box->setMaximum(m_maximum);
    m_box->onEnded(bind(this, &MenuInputPage::typed));
    return corner.y;
}

// An empty line changes nothing: the server says what it thinks of it.
void MenuInputPage::typed()
{
    int length = Str::getStringNum(m_box->text());
    if (length < 1) return;
    m_decision->setEnabled(length <= m_maximum);
    m_note->setVisible(length > m_maximum);
}
