/*
 * Edits one line of text, with at most one box at a time, held in the file's editing pointer.
 * open() claims that pointer and adds an Elsewhere layer to the scene, which closes the box when a
 * touch falls outside it. What is typed comes in through insert(), deleteBackwards() and
 * pressReturn(). Changes go to m_text first, then show() derives labels, caret, mark and scroll
 * offset from it, and report() calls the handler last, when the box is consistent again.
 */
#include "engine/nodes/EditBox.h"

#include <limits>

#include "engine/data/Utf8.h"
#include "engine/nodes/Action.h"
#include "engine/nodes/ColorLayer.h"
#include "engine/nodes/Scene.h"
#include "engine/nodes/ScrollView.h"

namespace {

constexpr float Margin = 6;
constexpr float CaretWidth = 1.5f;
constexpr Color PlaceholderGray{160, 160, 160, 255};
constexpr Color MarkBlue{70, 130, 220, 255};

// Doesn't own the box, so close() and the destructor must clear it before the box is gone.
EditBox* editing = nullptr;

}  // namespace

// Hears of every touch first while a box is edited, and lets all of them pass.
class EditBox::Elsewhere : public Layer {
public:
    explicit Elsewhere(EditBox* box) : m_box(box)
    {
        setTouchEnabled(true);
        setTouchPriority(std::numeric_limits<int>::min());
        setSwallowsTouches(false);
    }
    // A touch on the box itself is left alone, or tapping the text while typing would close the
    // box and open it again.
    bool takesTouch(const Touch& touch) const override { return !m_box->takesTouch(touch); }
    void touchBegan(const Touch&) override { m_box->close(); }

private:
    EditBox* m_box;
};

RefPtr<EditBox> EditBox::create(Size size, const std::string& background)
{
    return make<EditBox>(size, NineSlice::create(background, size));
}

EditBox::EditBox(Size size, RefPtr<NineSlice> background)
{
    setContentSize(size);
    setHonoursAnchor(true);
    setTouchEnabled(true);
    if (Node* back = addChild(std::move(background))) back->setPosition(size.middle());

    auto line = ScrollView::create({size.width - 2 * Margin, size.height});
    line->setScrollEnabled(false);
    line->setPosition(Margin, 0);
    m_line = addChild(line);
    m_mark = m_line->content()->addChild(ColorLayer::create(MarkBlue, {0, size.height * 0.6f}));
    m_caret = m_line->content()->addChild(ColorLayer::create(White, {CaretWidth, size.height * 0.6f}));
    // setFont() makes both labels and calls show(), which uses the line, mark and caret, so those
    // must exist by now. setPlaceholderColor() in turn needs the label made here.
    setFont("Verdana-Bold", size.height / 2);
    setPlaceholderColor(PlaceholderGray);
}

EditBox::~EditBox()
{
    // Calling close() here would put a RefPtr around a box already being destroyed and hand it to
    // a handler.
    if (isEditing()) editing = nullptr;
}

EditBox* EditBox::current()
{
    return editing;
}

void EditBox::setFont(const std::string& font, float size, Color color)
{
    // Puts a new label in the old one's place. The text is read before the old label is removed;
    // the first time there is none, and it starts empty.
    auto renew = [&](Label*& place, Color color) {
        auto label = Label::create(place ? place->text() : "", font, size);
        label->setAnchor(0, 0.5f);
        label->setPosition(0, height() / 2);
        label->setColor(color);
        if (place) place->removeFromParent();
        place = m_line->content()->addChild(label);
    };
    renew(m_label, color);
    renew(m_placeholder, m_placeholder ? m_placeholder->color() : PlaceholderGray);
    m_caret->setColor(color);
    show();
}

void EditBox::setPlaceholderColor(Color color)
{
    m_placeholder->setColor(color);
}

void EditBox::setPlaceholder(const std::string& text)
{
    m_placeholder->setText(text);
}

void EditBox::setText(const std::string& text)
{
    m_text = text;
    m_isOffered = false;
    show();
}

void EditBox::offerText(const std::string& text)
{
    m_text = text;
    m_isOffered = true;
    show();
}

void EditBox::setKeyboard(Keyboard keyboard)
{
    m_keyboard = keyboard;
    show();
}

void EditBox::show()
{
    std::string shown = m_text;
    if (m_keyboard == Keyboard::Password) {
        shown.clear();
        // One dot per character, not per byte: "né" has three bytes and shows two dots.
        for (int i = Utf8::length(m_text); i > 0; --i) shown += "●";
    }
    m_label->setText(shown);
    m_placeholder->setVisible(m_text.empty());
    m_caret->setVisible(isEditing());
    float length = m_text.empty() ? 0 : m_label->width();
    const float bottom = (height() - m_caret->height()) / 2;
    m_caret->setPosition(length, bottom);
    m_mark->setVisible(isEditing() && m_isOffered);
    m_mark->setContentSize({length, m_caret->height()});
    m_mark->setPosition(0, bottom);
    // The end of the text is what the player looks at while typing.
    float hidden = length + CaretWidth - m_line->width();
    // Moves the line left by what doesn't fit: a text 200 wide with a caret of 1.5 in a line of
    // 188 shifts by 13.5. A box not being edited shows its beginning.
    m_line->setOffset({isEditing() && hidden > 0 ? -hidden : 0, 0});
}

bool EditBox::takesTouch(const Touch& touch) const
{
    return Rect{0, 0, width(), height()}.contains(touch.in(*this));
}

// The handler may remove the box.
void EditBox::report(const Callback& callback)
{
    RefPtr<EditBox> self(this);
    // The callback is copied because the handler may set a new one on the box while it runs.
    if (Callback call = callback) call(this);
}

void EditBox::open()
{
    Scene* in = scene();
    if (isEditing() || !isRunning() || !in) return;
    // The other box closes and reports its end before this one takes the pointer.
    if (editing) editing->close();
    editing = this;
    m_elsewhere = in->addChild(make<Elsewhere>(this));
    // Waits half a second before each blink.
    m_caret->run(Actions::forever(Actions::sequence({Actions::delay(0.5f), Actions::blink(1, 1)})));
    show();
    report(m_began);
}

void EditBox::close()
{
    if (!isEditing()) return;
    // Cleared first, so that show() hides caret and mark, and a further close() from the handler
    // or onExit() returns at once.
    editing = nullptr;
    m_elsewhere->removeFromParent();
    m_caret->stopActions();
    show();
    report(m_ended);
}

void EditBox::insert(const std::string& text)
{
    // Keeps the box alive after a handler for refused characters removes it, since the rest still
    // uses its members.
    RefPtr<EditBox> self(this);
    std::string added;
    bool isRefused = false;
    const std::string kept = m_isOffered ? "" : m_text;
    // setText() ignores the maximum, so room can be negative: a maximum of 10 with 12 kept gives
    // -2, and nothing is added.
    int room = m_maximum > 0 ? m_maximum - Utf8::length(kept) : std::numeric_limits<int>::max();
    for (std::string_view rest = text; !rest.empty() && room > 0;) {
        std::string_view character = Utf8::takeFirst(rest);
        char first = character.front();
        // Digits are single bytes, so the first byte decides. The other keyboards refuse control
        // characters such as tab and newline, and let longer characters pass.
        bool fits = m_keyboard == Keyboard::Number ? first >= '0' && first <= '9'
                                                   : character.size() > 1 || (first >= ' ' && first != 0x7F);
        if (!fits) {
            isRefused = true;
            // A refused character takes no room: "a1b2" on the Number keyboard adds "12" and
            // reports one refusal. What is cut off by the maximum is not reported as refused.
            continue;
        }
        added += character;
        --room;
    }
    if (isRefused) report(m_refused);
    if (added.empty()) return;
    // Also ends an offer, whose text was left out of kept and is thereby replaced.
    setText(kept + added);
    report(m_changed);
}

void EditBox::deleteBackwards()
{
    if (m_text.empty()) return;
    std::string_view last;
    // Characters vary in length, so the text is walked from the front until the last one is known;
    // for "né" that is two bytes, which leaves "n".
    for (std::string_view rest = m_text; !rest.empty();) last = Utf8::takeFirst(rest);
    // An offered text goes as a whole, as if it were selected.
    setText(m_isOffered ? "" : m_text.substr(0, m_text.size() - last.size()));
    report(m_changed);
}

void EditBox::pressReturn()
{
    close();
    report(m_returned);
}

void EditBox::touchEnded(const Touch& touch)
{
    // Lifting the finger after dragging a scroll view around the box is no tap.
    if (takesTouch(touch) && !ScrollView::isDragging(*this)) open();
}
