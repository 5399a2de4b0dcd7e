/*
 * Puts together and runs a pop-up: a frame with lines of text above rows of buttons, in a scene
 * over a still picture of the caller. The content's actions are first bound to the caller, then
 * turned into buttons, which are laid out from below; the lines get the room that is left. A press
 * runs the button's action, which decides itself whether to close, or, without one, takes the same
 * way out as the back key.
 */
#include "ui/popups/Popup.h"

#include <algorithm>

#include "core/DefineLib.h"
#include "core/KeypadLayer.h"
#include "core/Sound.h"
#include "core/UserLib.h"
#include "engine/data/Fill.h"
#include "engine/Director.h"
#include "engine/Random.h"
#include "ui/Place.h"
#include "ui/WaitSceneChange.h"

namespace {

using PopupLib::Edge;
constexpr float ButtonGap = 8;

// The first that applies wins: the content's own buttons, then Next, then a lone Close when there
// is no Yes, else No and Yes. Actions are moved out of the content, so this works only once for
// it.
std::vector<PopupButton> standardButtons(PopupContent& content)
{
    if (!content.buttons.empty()) return std::move(content.buttons);
    if (content.next) return {{"Popup/Button/Next.png", std::move(content.next)}};
    if (!content.yes) return {{"Popup/Button/Close.png"}};
    std::vector<PopupButton> buttons{{"Popup/Button/No.png"}};
    if (!content.refusal.empty()) return buttons;
    // Comes after the refusal, so that a refused question does not offer the shop either. The
    // default price of 0 needed and 0 held is not short and leaves Yes as it is.
    if (content.price.isShort())
        content.yes = [shop = content.price.shop](Popup& popup) {
            auto next = shop ? shop() : routes().shopFor(define().DEF_ITEM_KIND_GOLD_GACHA);
            WaitSceneChange::change(popup, std::move(next));
        };
    buttons.emplace_back("Popup/Button/Yes.png", std::move(content.yes)).actsOnce = content.yesActsOnce;
    return buttons;
}

}  // namespace

// 50 needed and 30 held ask about the missing 20. The same price must go into the content as well,
// or Yes would still run the caller's action.
std::string Price::question(const std::string& question) const
{
    return isShort() ? fill("%d%s不足。\n要購買%s嗎？", needed - held, name, name) : question;
}

Price Price::lomix(int64_t needed)
{
    return {needed, UserLib::readStatusData().lomix, define().DEF_NAME_POINT_LOMIX};
}

void showPopup(Layer& caller, PopupContent content)
{
    Director::get().push(popupOver(caller, std::move(content)));
}

RefPtr<Scene> popupOver(Layer& caller, PopupContent content)
{
    // An empty action has to stay empty, since the choice of buttons and the press of one depend
    // on whether there is an action.
    const auto bindToCaller = [&caller](PopupAction& action) {
        if (action) action = bind(&caller, std::move(action));
    };
    bindToCaller(content.yes);
    bindToCaller(content.closed);
    bindToCaller(content.next);
    for (PopupButton& button : content.buttons) bindToCaller(button.action);
    return StillScene::over(caller, make<Popup>(std::move(content)));
}

PopupContent typedText(const std::string& heading, const std::string& typed, PopupAction send)
{
    return {.lines = {heading, {typed, 20, Red}, "確定要繼續嗎？"}, .yes = std::move(send)};
}

// The frame comes before the buttons, which are wrapped to its width, and the buttons before the
// lines, which begin above them. The next action is copied here, because standardButtons moves it
// into the Next button afterwards.
Popup::Popup(PopupContent content)
    : m_closing(content.closing),
      m_buttonsAfter(content.buttonsAfter),
      m_closed(content.next ? content.next : std::move(content.closed))
{
    Random::reseedFromClock();
    KeypadLayer::addCallbackFunc(this, bind(this, &Popup::cancel));
    setTouchEnabled(true);
    addChild(make<StillScene::Veil>());
    m_frame = placeMiddle(*this, std::move(content.frame), contentSize().middle());

    auto buttons = standardButtons(content);
    const bool isQuestion = buttons.size() > 1;
    const float bottom = addButtons(std::move(buttons));
    if (isQuestion) PopupLib::awaitReader(*m_buttons, m_buttonsAfter);
    if (!content.refusal.empty()) content.lines.emplace_back(content.refusal, 14, Red);
    PopupLib::addLines(*m_frame, makeColumn(content.lines, 8), bottom);
}

// Gives the height at which the room for the lines begins.
float Popup::addButtons(std::vector<PopupButton> buttons)
{
    std::vector<Block> rows;
    std::vector<RefPtr<MenuItem>> row;
    float width = 0;
    const auto endRow = [&] {
        auto side = Node::create();
        float x = 0, height = 0;
        for (auto& item : row) height = std::max(height, item->height());
        for (auto& item : row) {
            item->setPosition(x + item->width() / 2, height / 2);
            x += item->width() + ButtonGap;
        }
        side->setContentSize({x - ButtonGap, height});
        side->addChild(Menu::create(std::move(row)));
        rows.emplace_back(std::move(side));
        row.clear();
        width = 0;
    };
    for (PopupButton& button : buttons) {
        auto item = makeButton(std::move(button));
        // In a frame 600 wide there is room for 564. Two buttons of 200 take 416 with their gaps,
        // and a third would reach 616, so it begins a new row. A button wider than the room still
        // gets a row to itself.
        if (!row.empty() && width + item->width() > m_frame->width() - 2 * Edge) endRow();
        width += item->width() + ButtonGap;
        row.push_back(std::move(item));
    }
    endRow();
    auto column = makeColumn(rows, 6);
    const float height = column->height();
    m_buttons = placeMiddle(*m_frame, std::move(column), {m_frame->width() / 2, Edge + height / 2});
    return Edge + height + 4;
}

// A button is off once it has acted, until the pop-up runs again with nothing over it. All are silent while
// the back key is being answered.
RefPtr<MenuItem> Popup::makeButton(PopupButton button)
{
    auto item = MenuItem::create(std::move(button.face),
                                 bind(this, [this, action = std::move(button.action), sound = button.sound,
                                             actsOnce = button.actsOnce](MenuItem* pressed) {
                                     if (KeypadLayer::isClickBlock()) return;
                                     pressed->setEnabled(false);
                                     m_pressed = pressed;
                                     if (!actsOnce) once(&Popup::enablePressed);
                                     // cancel plays its own sound, so this leaves before the
                                     // button's is played.
                                     if (!action) return cancel();
                                     Sound::playEffect(sound);
                                     action(*this);
                                 }));
    item->setEnabled(!button.isOff);
    return item;
}

void Popup::enablePressed()
{
    if (m_pressed) m_pressed->setEnabled(true);
}

// While the buttons are hidden every touch is taken, so that it can begin the wait again; after
// that ByButtons lets touches pass.
bool Popup::takesTouch(const Touch&) const
{
    return m_closing != PopupContent::Closing::ByButtons || !m_buttons->isVisible();
}

void Popup::touchBegan(const Touch& touch)
{
    if (!m_buttons->isVisible()) return PopupLib::awaitReader(*m_buttons, m_buttonsAfter);
    const bool isBeside = !m_frame->boundingBox().contains(touch.in(*this));
    if (!KeypadLayer::isClickBlock() && (isBeside || m_closing == PopupContent::Closing::ByTouch)) cancel();
}

void Popup::close()
{
    Director::get().pop();
}

// Closes first: a scene pushed by the callback would otherwise be the one that the pop takes away.
void Popup::cancel()
{
    Sound::playEffect("SE/All/ReturnSelect.wav");
    close();
    if (m_closed) m_closed(*this);
}
