/*
 * Lists at most two expedition parties and acts on a pressed card by the state of its party: one
 * at home goes on to the choice of destination, one away to the haste screen, and otherwise the
 * result is collected. The cards report back through callbacks that the constructor prepares. Rows
 * and road take their parties from the same function, so both show the same selection. Cancelling
 * and collecting ask the server first, and the next screen opens only from the reply.
 */
#include "quest/ExploreScene.h"

#include <algorithm>

#include "core/DefineLib.h"
#include "core/Sound.h"
#include "core/Time.h"
#include "engine/data/Fill.h"
#include "quest/ExploreResultScene.h"
#include "quest/ExploreRoad.h"
#include "quest/ExploreStageScene.h"
#include "records/chara/PartyLib.h"
#include "ui/Column.h"
#include "ui/MainMusic.h"
#include "ui/NumberLib.h"
#include "ui/NumberTimeLib.h"
#include "ui/party/PartyPlaces.h"
#include "ui/popups/Popup.h"
#include "ui/requests/Ask.h"
#include "ui/thumbnails/ItemThum.h"
#include "ui/WaitSceneChange.h"
#include "ui/web/WebScene.h"

namespace {

constexpr int HelpPage = 12;
constexpr size_t MostCards = 2;

// Those that are open, and the next one to open.
std::vector<_ExplorePartyData> shownParties()
{
    std::vector<_ExplorePartyData> parties = ExploreLib::readAllPartyData();
    // Keeps everything up to and including the first locked party. With open, locked, locked the
    // first two remain; with open, open, locked the cut to two cards drops the locked one.
    const auto locked = std::ranges::find(parties, false, &_ExplorePartyData::open_flg);
    if (locked != parties.end()) parties.erase(locked + 1, parties.end());
    // The minimum matters: a plain resize to two would add a blank party to a list of one.
    parties.resize(std::min(parties.size(), MostCards));
    return parties;
}

}  // namespace

ExploreScene::ExploreScene()
{
    addHeader();
    addFooter();
    addBackBar(ReturnLib::Length::Short, "ExploreLabel.png", Align::Left);
    auto help = MenuItem::create("Explore/HelpButton.png", bind(this, &ExploreScene::showHelp));
    help->easeTouch();
    addToBar(std::move(help));
    addItems();
    // The row maker keeps its own copy of these answers, because this local ends with the
    // constructor while cards may still be made later.
    const ExploreCard::Answers answers{
        .pressed = [this](auto& party, ExploreCard::State state) { press(party, state); },
        .cancelled = [this](auto& party) { askToCancel(party); },
        .member =
            [this](auto& party, int place) {
                open(makeDetailsOf(PartyLib::readPartyCharaData(party), static_cast<size_t>(place)));
            }};
    addRows<_ExplorePartyData>(
        {.collect = shownParties,
         .make = [answers](auto& party) { return ExploreCard::create(party, answers); },
         .note = "目前沒有可以出發的探索隊"},
        8);
    // Keeps the list in front of the road.
    list()->setZ(1);
    // The road gets the height that the rows leave free, so the rows have to be added first. Where
    // that is too little there is no road, hence the checks of m_road.
    m_road = addChild(ExploreRoad::create(area().height - list()->content()->height()));
    if (m_road) m_road->setPosition(area().x, area().y);
    // Fills the road for the first time. While the rows were being added m_road was still null, so
    // a call at that point would have drawn nothing.
    collected();
    playMainMusic();
}

void ExploreScene::collected()
{
    if (m_road) m_road->show(shownParties());
}

// How many items there are that bring a party back sooner.
void ExploreScene::addItems()
{
    const auto item = static_cast<uint32_t>(define().DEF_ITEM_ID_TIME);
    auto picture = ItemLib::makeThum(item);
    picture->setScale(0.7f);
    auto edge = Node::create();
    // An empty piece 12 wide ends the row and keeps the count off the edge of the bar.
    edge->setContentSize({12, 0});
    addToBar(sideBySide({std::move(picture), NumberLib::makeSmallSign(NumberLib::Sign::Cross),
                         NumberLib::makeSmallNum(ItemLib::readData(item).num), std::move(edge)},
                        4),
             Align::Right);
}

void ExploreScene::press(const _ExplorePartyData& party, ExploreCard::State state)
{
    // The stage and result screens replace this one, but haste is pushed, so this screen stays
    // beneath it.
    if (state == ExploreCard::State::Home)
        Director::get().replace(Scene::with(make<ExploreStageScene>(party.party_id)));
    else if (state == ExploreCard::State::Away)
        Director::get().push(routes().exploreHaste(*this, party.party_id, party.clear_time));
    else
        collectResult(party.party_id);
}

void ExploreScene::askToCancel(const _ExplorePartyData& party)
{
    const std::string question =
        fill("【%s】\n確定要中斷探索嗎？", ExploreLib::readData(party.explore_id).name);
    // The id is copied into the answer, since the popup outlasts this call and the party is only a
    // reference.
    showPopup(*this, {.lines = {question, NumberTimeLib::create(Time::getDiffTime(party.clear_time), true)},
                      .yes = [this, id = party.party_id](Popup& popup) { cancel(popup, id); },
                      .yesActsOnce = true});
}

void ExploreScene::cancel(Layer& popup, int party_id)
{
    // Success opens the list anew, so that its cards are built from the changed records. Giving up
    // names no next step here, unlike in collectResult, where it leads to the title.
    ask(popup, {.request = {.path = "explore/set_cancel.php",
                            .keys = {{"party_id", party_id}},
                            .parts = {"user_status", "user_explore"}},
                .next = Next::plainly(routes().explore),
                .giveUp = Next()});
}

void ExploreScene::collectResult(int party_id)
{
    // The result screen is built from the reply alone, so a reply counts as readable only if all
    // three of its blocks are there.
    ask(*this, {.request = {.path = "explore/result.php",
                            .keys = {{"party_id", party_id}},
                            .parts = {"user_status", "user_chara", "user_explore", optional("user_weapon"),
                                      optional("user_create_weapon"), optional("user_material"),
                                      optional("user_material_num"), optional("user_item"),
                                      optional("user_present"), optional("user_mission")},
                            .read =
                                [](const Dictionary& reply) {
                                    return reply.has("detail_data") && reply.has("reward_data") &&
                                           reply.has("chara_exp_data");
                                },
                            .version = UserLib::ExploreVersion},
                .next =
                    [](Layer& asking, const Dictionary& reply) {
                        WaitSceneChange::change(asking, Scene::with(make<ExploreResultScene>(reply)));
                    },
                .giveUp = routes().title,
                .look = {.wait = RequestLook::Wait::LoadingScreenForFiles}});
}

void ExploreScene::showHelp()
{
    Sound::playEffect("SE/All/ContentSelect.wav");
    Director::get().push(Scene::with(make<WebScene>(WebPages::Help.address(HelpPage))));
}
