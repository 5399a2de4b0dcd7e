/*
 * Builds the frame that announces field effects: one or two get a window each, with a sign and the
 * rule's name, while more than two share a single title. The windows are stacked from the bottom
 * up, and the frame takes their height and the screen's width.
 */
#include "battle/stage/BattleFieldEffectLib.h"

#include "core/Base.h"
#include "engine/Director.h"
#include "ui/LayoutLib.h"
#include "ui/Place.h"
#include "ui/Text.h"

namespace {

RefPtr<NineSlice> makeTitle(Size ratio)
{
    constexpr struct {
        const char* letter;
        Color color;
    } Letters[] = {{"地", {200, 0, 0}}, {"形", {200, 128, 0}}, {"效", {200, 200, 0}}, {"果", {0, 200, 0}},
                   {"發", {0, 0, 200}}, {"動", {10, 0, 100}},  {"！", {200, 0, 200}}};
    auto window =
        LayoutLib::makeWindow(LayoutLib::Window::Wood, Pixels{550 * ratio.width, 150 * ratio.height});
    const float gap = 4 * ratio.width;
    auto row = Node::create();
    float x = 0;
    for (const auto& [letter, color] : Letters) {
        auto label = makeText(letter, 20, color);
        // A gap goes before each letter and none after the last: with a gap of 4 and letters 20
        // wide the first middle is at 14, and x ends at 168, the width by which the row is
        // centred.
        x += gap + label->width();
        const Point middle{x - label->width() / 2, 0};
        placeMiddle(*row, std::move(label), middle);
    }
    row->setPosition((window->width() - x) / 2, window->height() / 2);
    window->addChild(std::move(row));
    return window;
}

RefPtr<NineSlice> makeRule(const FieldEffectViewData& rule, Size ratio)
{
    auto window = LayoutLib::makeWindow(rule.minus ? LayoutLib::Window::WoodRed : LayoutLib::Window::WoodBlue,
                                        Pixels{550 * ratio.width, 100 * ratio.height});
    const Size size = window->contentSize();
    auto sign = Sprite::create("Battle/FieldEffectLabel.png");
    const float y = size.height - sign->height() / 2 - 12;
    placeMiddle(*window, std::move(sign), {size.width * 0.23f, y});
    placeMiddle(*window, makeText(rule.name, 13), {size.width / 2, size.height * 0.45f});
    return window;
}

}  // namespace

RefPtr<Node> BattleFieldEffect::makeActiveEfffectFrame(const std::vector<FieldEffectViewData>& view)
{
    // Without effects there is no frame, so the caller has to expect null.
    if (view.empty()) return nullptr;
    const Size ratio = Base::getRatio();
    const float middle = Director::get().winSize().width / 2;
    auto frame = Node::create();
    frame->setAnchor(0.5f, 0.5f);
    float y = 0;
    auto add = [&](RefPtr<NineSlice> window, float gap) {
        const float height = window->height();
        placeMiddle(*frame, std::move(window), {middle, y + height / 2 + gap});
        y += height + gap;
    };
    // Rules are added from last to first, so the first ends on top: two windows 50 high with gaps
    // of 4 have their middles at 29 and 83, and y ends at 108.
    if (view.size() > 2)
        add(makeTitle(ratio), 0);
    else
        for (size_t i = view.size(); i-- > 0;) add(makeRule(view[i], ratio), 4 * ratio.height);
    frame->setContentSize({middle * 2, y});
    return frame;
}
