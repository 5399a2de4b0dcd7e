#include "home/MenuPurchaseHistoryScene.h"

#include <algorithm>
#include <ranges>

#include "core/DefineLib.h"
#include "core/UserLib.h"
#include "engine/Director.h"
#include "engine/Fill.h"
#include "home/AccountGradeLabel.h"
#include "ui/LayoutLib.h"

namespace {

constexpr Color Ink{127, 63, 0};

struct Block {
    RefPtr<Node> node;
    // Between it and the next one below.
    float gap = 5;
};

// Blocks one below the other, each in the middle.
RefPtr<Node> makeColumn(const std::vector<Block>& blocks)
{
    auto column = Node::create();
    Size needed;
    for (auto& [node, gap] : blocks | std::views::reverse) {
        if (needed.height > 0) needed.height += gap;
        node->setPosition(0, needed.height + node->height() / 2);
        needed = {std::max(needed.width, node->width()), needed.height + node->height()};
        column->addChild(node);
    }
    for (auto& [node, gap] : blocks) node->setPosition(needed.width / 2, node->position().y);
    column->setContentSize(needed);
    column->setAnchor(0.5f, 0.5f);
    return column;
}

Block text(const std::string& text, float size = 11)
{
    return {makeText(text, size, Ink)};
}

// In a window as high as it needs.
Block inWindow(RefPtr<Node> content)
{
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
    auto amount = [&](const AccountGradeData& grade) { return fill("%d%s", grade.all_payment, currency); };
    auto separator = [] { return Block{Sprite::create("All/Line/SwordLine1.png"), 0}; };

    std::vector<Block> blocks{text(fill("以下為您所持有之%s的明細。", currency)),
                              counts(currency),
                              text(fill("【到目前為止累計購買之%s的統計】", currency)),
                              inWindow(makeText(amount(now), 13, Red)),
                              text("【目前的帳號特典】"),
                              inWindow(makeText(now.name, 13, Red))};
    auto add = [&](std::initializer_list<Block> more) { blocks.insert(blocks.end(), more); };
    if (!now.effect.empty()) add({text("【可使用的功能】"), perks(now)});
    if (next.name.empty()) return blocks;
    add({separator(),
         {makeTextLine({{"再購買", Ink}, {amount(next), Red}, {"之後，", Ink}}, 11)},
         text(fill("升級至『%s』！！", next.name), 12)});
    if (!next.effect.empty()) add({perks(next), text("即可使用上述功能。", 13)});
    add({separator()});
    return blocks;
}

// Has room for the Close button below the summary, and fits the screen.
RefPtr<Node> makeFrame()
{
    constexpr float Foot = 60, Head = 15;
    auto column = makeColumn(summary());
    float pixels = (column->height() + Foot + Head) * Director::get().contentScale();
    auto frame = LayoutLib::makeWindow(LayoutLib::Window::BeigeFrame, Pixels{594, pixels});
    column->setPosition(frame->width() / 2, Foot + column->height() / 2);
    frame->addChild(std::move(column));
    frame->setScale(std::min(1.0f, Director::get().winSize().height / frame->height()));
    return frame;
}

}  // namespace

MenuPurchaseHistoryScene::MenuPurchaseHistoryScene() : Popup(makeFrame())
{
    addButtons({makeCancelButton("Popup/Button/Close.png")}, 0);
}
