/*
 * Builds the common body of a pop-up: a dark veil, a frame in the middle, and lines and buttons
 * laid out in the frame's own coordinates. A press passes through makeButton, which asks isSilent,
 * switches the button off, plans its return and only then runs the action. The back key and the
 * cancel button both end in cancel, which by default plays a sound and pops the scene.
 */
#include "ui/Popup.h"

#include "core/KeypadLayer.h"
#include "core/Sound.h"
#include "engine/ColorLayer.h"
#include "engine/Director.h"
#include "engine/Random.h"

Popup::Popup(RefPtr<Node> frame)
{
    Random::reseedFromClock();
    KeypadLayer::addCallbackFunc(this, bind(this, &Popup::cancel));
    addChild(ColorLayer::create({0, 0, 0, 160}));
    m_frame = addChild(std::move(frame));
    m_frame->setPosition(contentSize().middle());
}

Label* Popup::addLine(const std::string& text, float size, Color color, float aboveMiddle)
{
    Label* line = m_frame->addChild(makeText(text, size, color));
    line->setPosition(m_frame->width() / 2, m_frame->height() / 2 + aboveMiddle);
    return line;
}

// The note's upper edge ends up gap points below the question's lower edge. With heights 20 and 10
// and a gap of 6, the question's middle is at +20 and its lower edge at +10, the note's middle at
// -1 and its upper edge at +4.
void Popup::addQuestion(const std::string& question, const std::string& note, float size, float gap)
{
    Label* above = addLine(question, size, Black, 0);
    Label* below = addLine(note, size, Red, 0);
    const Point middle = above->position();
    above->setPosition(middle + Point{0, above->height()});
    below->setPosition(middle + Point{0, (above->height() - below->height()) / 2 - gap});
}

RefPtr<MenuItem> Popup::makeButton(RefPtr<Node> picture, std::function<void()> action)
{
    return MenuItem::create(std::move(picture),
                            bind(this, [this, action = std::move(action)](MenuItem* button) {
                                if (isSilent()) return;
                                // Off before the action runs, so a second tap cannot start it
                                // again.
                                button->setEnabled(false);
                                m_pressed = button;
                                once(&Popup::enablePressed);
                                action();
                            }));
}

void Popup::enablePressed()
{
    // The pointer is weak, as the button may be gone by now.
    if (m_pressed) m_pressed->setEnabled(true);
}

RefPtr<MenuItem> Popup::makeCancelButton(const std::string& picture)
{
    return makeButton(picture, [this] { cancel(); });
}

RefPtr<MenuItem> Popup::makeDecisionButton(const std::string& picture, std::function<void()> action)
{
    return makeButton(picture, [action = std::move(action)] {
        Sound::playEffect("SE/All/ContentDecision.wav");
        action();
    });
}

Menu* Popup::addButtons(std::vector<RefPtr<MenuItem>> buttons, float fromBelow)
{
    constexpr float Gap = 8;
    // Starts one gap short because the loop adds a gap per button: two of 60 give -8 + 68 + 68 =
    // 128.
    float width = -Gap;
    for (auto& button : buttons) width += button->width() + Gap;
    float x = (m_frame->width() - width) / 2;
    for (auto& button : buttons) {
        button->setPosition(x + button->width() / 2, fromBelow + button->height());
        x += button->width() + Gap;
    }
    Menu* menu = m_frame->addChild(Menu::create(std::move(buttons)));
    menu->setPosition(0, 0);
    return menu;
}

Menu* Popup::addNoAndYes(std::function<void()> yes)
{
    return addButtons({makeCancelButton(), makeDecisionButton("Popup/Button/Yes.png", std::move(yes))}, 2);
}

bool Popup::isSilent() const
{
    return KeypadLayer::isClickBlock();
}

void Popup::cancel()
{
    Sound::playEffect("SE/All/ReturnSelect.wav");
    Director::get().pop();
}
