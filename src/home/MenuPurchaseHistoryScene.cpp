/*
 * Builds a popup that sums up the player's premium currency and account grade. summary() stacks
 * the blocks in reading order: what is held, what has been bought, the present grade and its
 * perks, then the next grade if there is one. makeContent() sizes a frame around that column, and
 * the constructor passes it to Popup. The figures are read once, when the popup is made.
 */
#include "home/MenuPurchaseHistoryScene.h"

#include <algorithm>

#include "core/DefineLib.h"
#include "core/UserLib.h"
#include "engine/data/Fill.h"
#include "engine/Director.h"
#include "home/AccountGradeLabel.h"
#include "ui/LayoutLib.h"

namespace {

constexpr Color Ink{127, 63, 0};

Block text(const std::string& text, float size = 11)
{
    return {text, size, Ink};
}

// In a window as high as it needs.
Block inWindow(RefPtr<Node> content)
{
    // The content is measured in points, but the window is sized in pixels: 60 points at scale 2
    // give 120, and the margin makes the window 130 pixels high.
    float pixels = content->height() * Director::get().contentScale();
    auto window = LayoutLib::makeWindow(LayoutLib::Window::Brown, Pixels{550, pixels + 10});
    content->setPosition(window->contentSize().middle());
    window->addChild(std::move(content));
    return {std::move(window)};
}

Block perks(const AccountGradeData& grade)
{
    return inWindow(AccountGradeLib::getEffectStrLabel(13, Ink, Red, grade.effect));
}

Block counts(const std::string& currency)
{
    _UserStatus status = UserLib::readStatusData();
    auto numbers =
        makeText(fill("實際購買部分 :  %d個\n免費發送部分 :  %d個", status.purchase_lomix, status.give_lomix),
                 13, Red, {}, Align::Left);
    return inWindow(makeColumn({{std::move(numbers)}, text(fill("%s會由免費發送部分開始消耗。", currency))}));
}

std::vector<Block> summary()
{
    const std::string& currency = define().DEF_NAME_POINT_LOMIX;
    AccountGradeData now = AccountGradeLib::readSetData(), next = AccountGradeLib::readSetNextData();
    // all_payment is shown as the total bought so far for the present grade, and as the amount
    // still to buy for the next.
    auto amount = [&](const AccountGradeData& grade) { return fill("%d%s", grade.all_payment, currency); };
    auto separator = [] { return Block{Sprite::create("All/Line/SwordLine1.png")}; };

    std::vector<Block> blocks{text(fill("以下為您所持有之%s的明細。", currency)),
                              counts(currency),
                              text(fill("【到目前為止累計購買之%s的統計】", currency)),
                              inWindow(makeText(amount(now), 13, Red)),
                              text("【目前的帳號特典】"),
                              inWindow(makeText(now.name, 13, Red))};
    auto add = [&](std::initializer_list<Block> more) { blocks.insert(blocks.end(), more); };
    if (!now.effect.empty()) add({text("【可使用的功能】"), perks(now)});
    // Without a name for the next grade the summary stops here, before either separator.
    if (next.name.empty()) return blocks;
    add({separator(),
         {makeTextLine({{"再購買", Ink}, {amount(next), Red}, {"之後，", Ink}}, 11)},
         text(fill("升級至『%s』！！", next.name), 12)});
    if (!next.effect.empty()) add({perks(next), text("即可使用上述功能。", 13)});
    add({separator()});
    return blocks;
}

// As high as the summary needs, and no higher than the screen.
PopupContent makeContent()
{
    constexpr float Foot = 62, Head = 46;
    auto column = makeColumn(summary());
    const float width = Pixels{594, 0}.points().width, height = column->height() + Foot + Head;
    auto frame = LayoutLib::makeWindow(LayoutLib::Window::BeigeFrame, Size{width, height});
    // Shrinks but never enlarges: a height of 600 on a screen of 480 gives 0.8, one of 400 stays
    // at 1.
    frame->setScale(std::min(1.0f, Director::get().winSize().height / height));
    return {.frame = std::move(frame), .lines = {std::move(column)}};
}

}  // namespace

MenuPurchaseHistoryScene::MenuPurchaseHistoryScene() : Popup(makeContent()) {}
