/*
 * Builds the form on which a new player types a name and ticks the terms, and sends the name to
 * the server. The constructor lays everything out from top to bottom and keeps pointers to the
 * four nodes that change later. typed() and setCheckBox() both work out whether the decision
 * button is open from the text and the tick. decide() shows the name once more, and only a
 * confirmed popup sends the request, after which leadToBattle() goes on to the tutorial battle.
 */
#include "startup/RegistSetNameScene.h"

#include "core/Base.h"
#include "core/DefineLib.h"
#include "core/Routes.h"
#include "core/ShareLib.h"
#include "core/Sound.h"
#include "core/Str.h"
#include "core/UserLib.h"
#include "engine/data/Fill.h"
#include "records/home/MenuLib.h"
#include "ui/LayoutLib.h"
#include "ui/Place.h"
#include "ui/popups/InputLib.h"
#include "ui/popups/Popup.h"
#include "ui/requests/Ask.h"
#include "ui/web/WebScene.h"

namespace {

using InputLib::Ink;

// Around a label, in pixels of the pictures.
RefPtr<Node> makeWindowAround(LayoutLib::Window window, const char* label, Pixels room)
{
    // The window grows with its picture, and room counts both sides together. If room comes to 40
    // by 15 points, a label of 100 by 20 gets a window of 140 by 35, with the label in the middle.
    auto picture = Sprite::create(label);
    const Size size = picture->contentSize(), more = room.points();
    auto around = LayoutLib::makeWindow(window, Size{size.width + more.width, size.height + more.height});
    placeMiddle(*around, std::move(picture), around->contentSize().middle());
    return around;
}

void leadToBattle(Layer& asking, const Dictionary&)
{
    // The wait runs as an action on the layer that asked, so that layer has to stay until the
    // scene changes. The stack is cut to its root before the fade, which leaves no popup or form
    // stacked under the battle.
    const float wait = MenuLib::isReviewed(share().webApplyVer) ? 0 : 2;
    asking.run(Actions::sequence({Actions::delay(wait), Actions::call([](Node*) {
                                      Director::get().popToRoot();
                                      Director::get().fadeTo(routes().tutorialBattleWait(), 0.5f);
                                  })}));
}

}  // namespace

RegistSetNameScene::RegistSetNameScene()
{
    // The same limit goes to the input box, the red hint and the warning, and typed() reads it
    // again, so a changed define reaches all of them.
    const int longest = define().DEF_USER_MAX_NAME;
    const Size size{width(), Pixels{0, 720}.points().height};
    auto* frame = placeMiddle(*this, LayoutLib::makeWindow(LayoutLib::Window::BeigeFrame, size),
                              contentSize().middle());
    const float middle = size.width / 2;
    Node* ribbon = placeMiddle(*frame, PopupLib::makeRibbon("輸入玩家名稱"), {middle, size.height - 16});

    auto name = InputLib::makeBox("", longest);
    m_name = name.get();
    m_name->offerText(UserLib::readStatusData().name);
    m_name->onEnded(bind(this, &RegistSetNameScene::typed));
    auto texts = makeColumn(
        {
            {"◎玩家名稱", 14, Ink},
            name,
            {fill("※可輸入全形半形合計%d字以下的字串", longest), 10, Red},
            {"※之後隨時可在「選單」進行變更", 10, Red},
            {Sprite::create("All/Line/SwordLine1.png"), 6},
            {"◎使用條款", 14, Ink},
            {"請在「同意使用條款」格內打勾以後", 13, Ink},
            {"再按下決定鍵", 13, Ink},
        },
        0, Align::Left);

    using enum LayoutLib::Window;
    auto terms = MenuItem::create(makeWindowAround(Blue, "Agreement/PolicyLabel.png", {80, 30}),
                                  bind(this, &RegistSetNameScene::viewPolicy));
    auto box = makeWindowAround(CreamFrameSlim, "Agreement/CheckBoxLabel.png", {20, 20});
    auto check = Sprite::create("Agreement/Check.png");
    // The left edge of the tick lands 8 points inside the box: a tick 20 wide has its middle at
    // 18.
    m_check = placeMiddle(*box, check, {8 + check->width() / 2, box->height() / 2});
    // Whether this node is visible is the only record of the player's consent. No separate flag
    // exists, so nothing else may hide or show it.
    m_check->setVisible(false);
    auto checkBox = MenuItem::create(box, bind(this, &RegistSetNameScene::setCheckBox));
    auto column = makeColumn({texts, {terms, 16}, {checkBox, 12}}, 0);
    // First the lower edge of the column: down from the ribbon by a fixed gap, a gap that scales
    // with the screen, and the column's whole height. Placing by the middle then needs half the
    // height added back.
    float y = ribbon->position().y - 3.5f - 34 * Base::getRatio().height - column->height();
    placeMiddle(*frame, column, {middle, y + column->height() / 2});

    m_decision = InputLib::addDecisionButton(*frame, bind(this, &RegistSetNameScene::decide));
    auto cancel = MenuItem::create("Popup/Button/Cancel.png", bind(this, [this](MenuItem* button) {
                                       button->setEnabled(false);
                                       leave();
                                   }));
    // From the column's edge to the middle line of the button row. With the edge at 150 and a
    // button 40 high, y becomes 150 - 18 - 20 = 112. Cancel and decision share this line, 8 points
    // to either side of the middle.
    y -= 18 + cancel->height() / 2;
    placeButton(*frame, cancel, {middle - cancel->width() / 2 - 8, y});
    m_decision->setPosition(middle + m_decision->width() / 2 + 8, y);
    m_warning =
        placeMiddle(*frame, makeText(fill("玩家名稱可為全形・半形文字合計%d字以下的字串", longest), 14, Red),
                    {middle, y + m_decision->height() / 2 + 9});
    // Hidden until typed() finds the name too long, and hidden again once it fits.
    m_warning->setVisible(false);
}

void RegistSetNameScene::typed()
{
    // Measured with Str::getStringNum rather than the byte length of the string, since a Chinese
    // letter takes several bytes in UTF-8.
    const int length = Str::getStringNum(m_name->text());
    const bool isTooLong = length > define().DEF_USER_MAX_NAME;
    if (!isTooLong) m_decision->setEnabled(length > 0 && m_check->isVisible());
    m_warning->setVisible(isTooLong);
}

void RegistSetNameScene::setCheckBox()
{
    m_check->setVisible(!m_check->isVisible());
    m_decision->setEnabled(!m_name->text().empty() && m_check->isVisible());
}

void RegistSetNameScene::viewPolicy()
{
    const bool isTavrine = share().userAgent.find("Tavrine") != std::string::npos;
    // Pushed on top instead of replacing this scene, so the typed name and the tick are still here
    // when the player returns.
    Director::get().push(Scene::with(make<WebScene>(WebPages::Agreement.address(isTavrine))));
}

void RegistSetNameScene::decide()
{
    Sound::playEffect("SE/All/ContentDecision.wav");
    // The popup shows the name as it is now, while the request reads the box again when the player
    // confirms. The form therefore has to outlive the popup.
    showPopup(*this, typedText("玩家名稱", m_name->text(), [this](Popup& popup) {
        ask(popup, {.request = {.path = "tutorial/set_name.php",
                                .keys = {{"new_name", m_name->text()}},
                                .parts = {"user_status"},
                                .checksLogin = false,
                                .mayRepeat = true},
                    .next = leadToBattle,
                    .messages = nameMessages()});
    }));
}

void RegistSetNameScene::goBack()
{
    changeTo(routes().title());
}
