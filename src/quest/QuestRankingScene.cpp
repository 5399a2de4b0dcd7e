/*
 * Asks the server for the ranking of a stage and shows it as a list, where a tap on a face opens
 * the details of that leader. The request comes first: stageRanking builds the scene only when the
 * reply is there. The constructor then numbers the clears and keeps their leaders in a second list
 * of the same order, and makeRow draws one clear. The QuestChoice travels through all of it, so
 * that going back finds the same stage.
 */
#include "quest/QuestRankingScene.h"

#include "core/Routes.h"
#include "core/Sound.h"
#include "engine/Director.h"
#include "ui/Column.h"
#include "ui/lists/PlayerRow.h"
#include "ui/NumberLib.h"
#include "ui/Place.h"
#include "ui/requests/Ask.h"
#include "ui/results/BattleResultValueWindowLib.h"
#include "ui/thumbnails/CharaThum.h"

namespace {

// A clear with its place, which the record does not know.
struct Row {
    int place;
    _BattleResultRankingData clear;
};

RefPtr<Node> makeRow(const Row& row, MenuItem::Callback showLeader)
{
    const auto& [place, clear] = row;
    auto window = LayoutLib::makeWindow(LayoutLib::Window::CreamFrame, Pixels{530, 110});
    const float middle = window->height() / 2 + 2;
    auto face = CharaLib::makeThum(clear.leader.chara);
    const Size size = face->contentSize();
    // First the middle of the face, later the left edge of the text beside it. A face 100 wide
    // gives 42 here, and 42 + 50 + 4 = 96 below.
    float x = size.width / 2 - 8;
    placeButton(*window, MenuItem::create(std::move(face), std::move(showLeader)), {x, middle});

    x += size.width / 2 + 4;
    const float height = LayoutLib::BrownMedium.points().height;
    placeCorner(*window, makePlayerLine(makeText(clear.name, 10, Black)), {x, middle + 3});
    auto level = sideBySide({Sprite::create("All/Label/Rank.png"), NumberLib::makeSmallNum(clear.lv)}, 4);
    auto time = BattleResultValueWindowLib::createSmallTimeLayer(clear.best);
    placeCorner(*window, makePlayerLine(sideBySide({std::move(level), std::move(time)}, 16)),
                {x, middle - 1 - height});

    auto frame = LayoutLib::makeWindow(LayoutLib::Window::Brown, Pixels{90, 70});
    auto rank = BattleResultValueWindowLib::makeRankIcon(clear.best.rank);
    rank->setScale(0.4f);
    placeMiddle(*frame, std::move(rank), frame->contentSize().middle());
    const float rankX = window->width() - frame->width() / 2 - 4;
    placeMiddle(*window, std::move(frame), {rankX, middle});
    return withPlace(place, std::move(window));
}

}  // namespace

QuestRankingScene::QuestRankingScene(const QuestChoice& choice, const Dictionary& ranking) : m_choice(choice)
{
    addHeader();
    addFooter();
    addBackBar(ReturnLib::Length::Long, "QuestLabel.png", Align::Left);
    std::vector<Row> rows;
    std::vector<_DetailData> leaders;
    for (_BattleResultRankingData& clear : BattleLib::setResultRankingData(ranking)) {
        // The leader has to be copied before the next line moves the clear away.
        leaders.push_back(clear.leader);
        // The place comes from the order of the reply: the size is read before the row is added,
        // so the first clear gets 1.
        rows.push_back({static_cast<int>(rows.size()) + 1, std::move(clear)});
    }
    // Hands out a copy at each call and keeps its own rows, so the list can be collected again.
    addRows<Row>({.collect = [rows = std::move(rows)] { return rows; },
                  .make =
                      [this, leaders = std::move(leaders)](const Row& row) {
                          // Places count from 1 and leaders from 0: the row in place 3 opens
                          // leaders[2]. The whole list goes along with the index, so both must
                          // keep the same order. Each callback holds its own copy of the leaders.
                          return makeRow(
                              row, bind(this, [this, leaders, index = static_cast<size_t>(row.place - 1)] {
                                  Sound::playEffect("SE/All/ContentSelect.wav");
                                  open(routes().charaDetail(index, leaders, true));
                              }));
                      }},
                 18);
}

void QuestRankingScene::goBack()
{
    Director::get().replace(routes().partyChoice(m_choice));
}

RefPtr<Scene> stageRanking(const QuestChoice& choice)
{
    // Keeps its own copy of the choice, so it does not depend on the caller's reference when the
    // reply comes.
    const auto show = [choice](Layer&, const Dictionary& reply) {
        const Dictionary& ranking = reply.dictionary("battle_result_rank_data");
        Director::get().replace(Scene::with(make<QuestRankingScene>(choice, ranking)));
    };
    return askScene({.request = {.path = "quest/ranking/download.php",
                                 .keys = {{"stage_id", choice.stage_id}},
                                 .onlyReads = true},
                     .next = show,
                     .giveUp = routes().title,
                     .look = {.picture = "All/BG/Library.png"}});
}
