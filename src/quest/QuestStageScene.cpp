/*
 * Lists the stages of one area of the main quest, each as a button with its name, its cost and a
 * mark for new or cleared. The base class draws the frame and the picture; the constructor adds
 * the drops to that picture through m_head, makes room below it and then adds the rows. The
 * player's status is read once for all rows, while the best result is looked up for each cleared
 * stage. A tap goes to the base class, which enters the stage.
 */
#include "quest/QuestStageScene.h"

#include "core/Base.h"
#include "core/Routes.h"
#include "engine/Director.h"
#include "quest/Progress.h"
#include "quest/StageLists.h"
#include "records/battle/BattleLib.h"
#include "ui/Banner.h"
#include "ui/Column.h"
#include "ui/NumberLib.h"
#include "ui/Place.h"
#include "ui/results/BattleResultValueWindowLib.h"

namespace {

RefPtr<Node> makeEntry(const _QuestStageData& stage, bool isNew)
{
    auto button = Sprite::create("Quest/Stage/Button.png");
    const Size size = button->contentSize();
    auto papers = Sprite::create("Quest/Stage/Papers.png");
    const Size icon = papers->contentSize();
    const Point middle = icon.middle() + Point{0, 8};
    placeMiddle(*button, std::move(papers), middle);
    if (isNew) {
        auto mark = Progress::makeNew();
        // Measured before the mark is moved into the call below, as the order in which arguments
        // are evaluated is not fixed.
        const Size badge = mark->drawnSize();
        placeMiddle(*button, std::move(mark), {badge.width / 2, size.height - badge.height / 2 + 7});
    } else {
        // Whatever is not new is shown as cleared, so there is no third state for a stage that is
        // still closed.
        auto mark = Progress::makeClear();
        const Point place{icon.width + mark->width() / 2, mark->height() / 2 + 32};
        placeMiddle(*button, std::move(mark), place);
        // A cleared stage may have no stored result; then it keeps its mark and only the rank is
        // left out.
        if (const auto best = BattleLib::readBattleResultStageData(stage.stage_id)) {
            auto rank = BattleResultValueWindowLib::makeRankIcon(best->rank);
            rank->setScale(0.4f);
            placeMiddle(*button, std::move(rank), middle - Point{4, 0});
        }
    }
    placeMiddle(*button, Banner::create(QuestLib::getStageNamePath(stage.stage_id), Banner::Name),
                size.middle());
    auto cost =
        sideBySide({Sprite::create("Quest/Stage/ActLabel.png"), NumberLib::makeSmallNum(stage.act)}, 6);
    // The middle of the cost, such that its right edge is 12 from that of the button. On a button
    // 500 by 100, a cost of 60 by 20 is placed at 458, 84.5.
    const Point corner{size.width - cost->width() / 2 - 12, size.height - cost->height() / 2 - 5.5f};
    placeMiddle(*button, std::move(cost), corner);
    return button;
}

}  // namespace

QuestStageScene::QuestStageScene(const QuestChoice& choice)
    : QuestStagesScene(choice, QuestLib::getAreaBGPath(static_cast<int32_t>(choice.area_id)))
{
    const auto areaId = static_cast<int32_t>(choice.area_id);
    auto drops = Progress::makeDrops(QuestLib::readAreaData(static_cast<int32_t>(choice.origin), areaId));
    const Point corner{m_head->width() - drops->width() / 2 - 8, drops->height() / 2 + 8};
    placeMiddle(*m_head, std::move(drops), corner);
    takeFromTop(20 * Base::getRatio().height);

    // New is the stage that the player has reached but not cleared yet. With stage_id 12 and
    // clear_id 11, stage 12 is new; once clear_id is 12 as well, none is. The status is captured
    // here, so the rows all compare with the same one.
    const auto isNew = [status = UserLib::readStatusData()](const _QuestStageData& stage) {
        return stage.stage_id == status.stage_id && stage.stage_id != status.clear_id;
    };
    addRows<_QuestStageData>({.collect = [areaId] { return QuestLib::readStageData(areaId); },
                              .make = [isNew](auto& stage) { return makeEntry(stage, isNew(stage)); },
                              .tapped = [this](auto& stage) { enter(stage.act, stage.stage_id); },
                              .note = NoQuests},
                             12);
}

void QuestStageScene::goBack()
{
    Director::get().replace(routes().quests());
}
