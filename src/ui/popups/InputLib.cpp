/*
 * Builds the parts of windows in which the player types: headings, texts to read, edit boxes, the
 * column that holds them and the button that confirms. Fields and boxes share one size and so line
 * up in a column. The button is added disabled and handed back, so that the caller can enable it
 * later.
 */
#include "ui/popups/InputLib.h"

#include "engine/nodes/Action.h"
#include "ui/LayoutLib.h"
#include "ui/Place.h"
#include "ui/Text.h"

namespace {

constexpr Pixels FieldSize{484, 73};

// Says for a moment, beside the heading above the box, why nothing comes of a letter.
void explainDigits(EditBox& box)
{
    auto text = makeText("只能輸入數字", 12, Red);
    text->setAnchor(1, 0);
    text->setPosition(box.width(), box.height() + 2);
    text->setVisible(false);
    // The note is made once and hidden again after two seconds. Stopping the earlier wait first
    // gives each refusal its full time; otherwise the first wait would hide the note too early.
    box.onRefused([note = box.addChild(text)](EditBox*) {
        note->stopActions();
        note->setVisible(true);
        note->run(
            Actions::sequence({Actions::delay(2), Actions::call([](Node* n) { n->setVisible(false); })}));
    });
}

}  // namespace

Block InputLib::heading(const std::string& text)
{
    return {makeText(text, 14, Ink), 8};
}

RefPtr<Node> InputLib::makeField(const std::string& text)
{
    auto field = LayoutLib::makeWindow(LayoutLib::Window::Brown, FieldSize);
    placeMiddle(*field, makeText(text, 12, Black), field->contentSize().middle());
    return field;
}

RefPtr<EditBox> InputLib::makeBox(const std::string& placeholder, int maximum, Keyboard keyboard)
{
    auto box = EditBox::create(FieldSize.points(), "All/Window/BrownBlack12x12x12.png");
    box->setPlaceholder(placeholder);
    box->setKeyboard(keyboard);
    box->setMaximum(maximum);
    if (keyboard == Keyboard::Number) explainDigits(*box);
    return box;
}

void InputLib::addColumn(Node& window, const std::vector<Block>& blocks, float top)
{
    auto column = makeColumn(blocks, 2, Align::Left);
    // Heights count upwards, so a column 150 high with its top at 400 has its lower corner at 250.
    // Read before the column is moved away.
    const Point corner{Margin, top - column->height()};
    placeCorner(window, std::move(column), corner);
}

MenuItem* InputLib::addDecisionButton(Node& window, MenuItem::Callback callback)
{
    auto button = MenuItem::create(Sprite::create("Popup/Button/Decision.png"), nullptr,
                                   Sprite::create("Popup/Button/DecisionOff.png"), std::move(callback));
    button->setEnabled(false);
    return placeButton(window, button, {window.width() / 2, button->height()});
}
