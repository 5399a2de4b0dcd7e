/*
 * Turns what a stage demands and what the player has into the content of a pop-up. Conditions and
 * costs both become lists of Demand, and each list is used twice: makeDemands draws it as coloured
 * lines, and makeStoryStage reads the same isMet flags to decide whether the start button works.
 * Everything is worked out once, when makeStoryStage is called, so a change in the player's status
 * afterwards needs new content.
 */
#include "quest/CharaStoryStage.h"

#include <algorithm>

#include "core/DefineLib.h"
#include "core/UserLib.h"
#include "engine/data/Fill.h"
#include "engine/nodes/ScrollView.h"
#include "ui/LayoutLib.h"
#include "ui/Place.h"
#include "ui/thumbnails/RewardThum.h"
#include "ui/WaitSceneChange.h"

namespace {

constexpr Color Ink{63, 36, 26};

// What is asked, and whether the player has it.
struct Demand {
    std::string text;
    bool isMet = true;
    float size = 12;
};

// With these among its conditions, the main party has to fight.
constexpr size_t PartyConditions[] = {13, 14};

// An entry of -1 in the state means that the condition is not asked and gets no line; above 0 it
// is met, and 0 is unmet. So {-1, 1, 0} gives two lines, the second of them red. Both lists are
// read by the same index, so conditions_detail must reach as far as the state does.
std::vector<Demand> conditionsOf(const _CharaStoryMapChipStageNeedData& stage,
                                 const _UserConditionsData& state)
{
    std::vector<Demand> conditions;
    for (size_t i = 0; i < state.conditions.size(); ++i)
        if (state.conditions[i] != -1)
            conditions.push_back({stage.conditions_detail[i], state.conditions[i] > 0, 10});
    return conditions;
}

std::vector<Demand> costsOf(const _CharaStoryMapChipStageNeedData& stage)
{
    const _UserStatus status = UserLib::readStatusData();
    const _Define& d = define();
    std::vector<Demand> costs;
    // A cost of zero is left out altogether, so it neither takes a line nor counts towards the
    // start button.
    const auto add = [&costs](const std::string& name, int64_t needed, bool isMet, float size = 12) {
        if (needed) costs.push_back({fill("消耗%s：%d", name, needed), isMet, size});
    };
    add(stage.material_name, stage.material_num, true);
    // Action points come back by themselves, up to the most that the player can have.
    add("行動値", stage.act, status.act_max >= stage.act);
    add(d.DEF_NAME_POINT_GOLD, stage.gold, status.money >= int64_t{stage.gold});
    add(d.DEF_NAME_POINT_FATE, stage.fate, status.fate >= stage.fate);
    add(d.DEF_NAME_POINT_LOMIX, stage.lomix, true, 14);
    return costs;
}

// The first stands lowest. What is too much for the window can be scrolled.
RefPtr<Node> makeDemands(Pixels size, const std::vector<Demand>& demands)
{
    auto window = LayoutLib::makeWindow(LayoutLib::Window::FleshColor, size);
    std::vector<Block> lines;
    for (const Demand& demand : demands)
        lines.emplace_back(demand.text, demand.size, demand.isMet ? Ink : Red);
    std::ranges::reverse(lines);
    // Twice the margins of the corner {8, 4} below; change them together, or the view no longer
    // sits evenly in its window.
    const Size room{window->width() - 16, window->height() - 8};
    auto view = ScrollView::create(room, makeColumn(lines, 4, Align::Left));
    view->setOffset(view->leastOffset());
    const Size needed = view->content()->contentSize();
    // Dragging is allowed just when the lines are wider or higher than the room. This has to come
    // before the view is moved into the window.
    view->setScrollEnabled(needed.width > room.width || needed.height > room.height);
    placeCorner(*window, std::move(view), {8, 4});
    return window;
}

RefPtr<Node> makeFirstClear(const _CharaStoryMapChipStageNeedData& stage, bool isCleared)
{
    auto window = LayoutLib::makeWindow(LayoutLib::Window::FleshColor, Pixels{148, 169});
    auto thum = RewardLib::makeRewardThum(stage, stage.num);
    if (!thum) return window;
    // The label goes on before the scaling, so that it shrinks together with the thumbnail.
    // Without a thumbnail the window stays empty.
    if (isCleared)
        placeMiddle(*thum, Sprite::create("Quest/Label/Clear.png"), {thum->width() / 2, thum->height() - 4});
    thum->setScale(0.8f);
    placeMiddle(*window, std::move(thum), window->contentSize().middle());
    return window;
}

RefPtr<Node> under(const std::string& label, RefPtr<Node> window)
{
    return makeColumn({Sprite::create("CharaStory/" + label), std::move(window)}, 2, Align::Left);
}

}  // namespace

PopupContent makeStoryStage(const _CharaStoryMapChipStageNeedData& stage, const _UserConditionsData& state,
                            QuestChoice choice)
{
    const std::vector<Demand> conditions = conditionsOf(stage, state), costs = costsOf(stage);
    // The condition numbers count from one and the list from zero: 13 and 14 look at entries 12
    // and 13, so the state needs at least 14 entries. The lock must be set before the button's
    // callback takes its copy of the choice.
    choice.partyLock = std::ranges::any_of(PartyConditions,
                                           [&](size_t number) { return state.conditions[number - 1] != -1; });

    std::vector<RefPtr<Node>> lower{under("ConsumeLabel.png", makeDemands({320, 169}, costs))};
    if (stage.first_clear)
        lower.push_back(under("FirstClearLabel.png", makeFirstClear(stage, state.clear_cnt > 0)));

    // An empty list counts as met, so a stage that asks nothing and costs nothing can start.
    const bool canStart =
        std::ranges::all_of(conditions, &Demand::isMet) && std::ranges::all_of(costs, &Demand::isMet);
    PopupButton start(
        canStart ? "Popup/Button/Start.png" : "Popup/Button/StartOff.png",
        [choice](Popup& popup) { WaitSceneChange::change(popup, routes().helperChoice(choice)); },
        "SE/All/ContentSelect.wav");
    start.isOff = !canStart;
    return {.frame = PopupLib::makeTitledFrame(stage.name, PopupLib::Frame::LongMedium),
            .lines = {under("StartCondition.png", makeDemands({477, 147}, conditions)), sideBySide(lower, 6)},
            .buttons = {{"Popup/Button/Cancel.png"}, std::move(start)}};
}
