/*
 * Builds the parts of typing windows from the top down: addBelow turns a height into the
 * lower-left corner of a part and gives the part to the window. A caller can take the position of
 * the returned part as the height for the next one. The decision button stands apart, near the
 * bottom, and the caller has to enable it.
 */
#include "ui/InputLib.h"

#include "engine/Action.h"
#include "ui/LayoutLib.h"
#include "ui/Place.h"
#include "ui/Text.h"

namespace {

// In picture pixels; the field and the box share it and so line up.
constexpr Pixels FieldSize{484, 73};

template <class T>
T* addBelow(Node& window, RefPtr<T> line, float below)
{
    const Point corner{InputLib::Margin, below - line->height()};
    return placeCorner(window, std::move(line), corner);
}

// Says for a moment, beside the heading above the box, why nothing comes of a letter.
void explainDigits(EditBox& box)
{
    auto text = makeText("只能輸入數字", 12, Red);
    text->setAnchor(1, 0);
    text->setPosition(box.width(), box.height() + 2);
    text->setVisible(false);
    box.onRefused([note = box.addChild(text)](EditBox*) {
        // A second refusal within the 2 seconds must drop the pending hiding, or that would cut
        // the new note short.
        note->stopActions();
        note->setVisible(true);
        note->run(
            Actions::sequence({Actions::delay(2), Actions::call([](Node* n) { n->setVisible(false); })}));
    });
}

}  // namespace

Node* InputLib::addHeading(Node& window, const std::string& text, float below)
{
    auto heading = makeText(text, 14, Ink);
    // addBelow takes the height off once more, so a heading 20 high below 200 stands at 160, with
    // 20 free above it.
    below -= heading->height();
    return addBelow(window, std::move(heading), below);
}

Node* InputLib::addField(Node& window, const std::string& text, float below)
{
    auto field = LayoutLib::makeWindow(LayoutLib::Window::Brown, FieldSize);
    placeMiddle(*field, makeText(text, 12, Black), field->contentSize().middle());
    return addBelow(window, std::move(field), below);
}

EditBox* InputLib::addBox(Node& window, const std::string& placeholder, int maximum, Keyboard keyboard,
                          float below)
{
    auto box = EditBox::create(FieldSize.points(), "All/Window/BrownBlack12x12x12.png");
    box->setPlaceholder(placeholder);
    box->setKeyboard(keyboard);
    box->setMaximum(maximum);
    if (keyboard == Keyboard::Number) explainDigits(*box);
    return addBelow(window, std::move(box), below - 2);
}

MenuItem* InputLib::addDecisionButton(Node& window, MenuItem::Callback callback)
{
    auto button = MenuItem::create(Sprite::create("Popup/Button/Decision.png"), nullptr,
                                   Sprite::create("Popup/Button/DecisionOff.png"), std::move(callback));
    button->setEnabled(false);
    // The button is copied, not moved, because its height is read in the same call.
    return placeButton(window, button, {window.width() / 2, button->height()});
}
