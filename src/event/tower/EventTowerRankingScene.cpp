/*
 * Shows one ranking of the tower with the player's own standing above it, and opens these rankings
 * from other screens. openTowerRankings() asks the server first, learns from the reply whether the
 * event is running or in its days of results, and picks the ranking to begin with. From then on
 * the isAfter flag decides which set of records is read and which front screen the way back leads
 * to, so it is handed on whenever the ranking is switched.
 */
#include "event/tower/EventTowerRankingScene.h"

#include "core/Routes.h"
#include "core/Sound.h"
#include "engine/Director.h"
#include "event/tower/TowerFrames.h"
#include "ui/Place.h"
#include "ui/requests/Ask.h"
#include "ui/requests/KeptPart.h"
#include "ui/WaitSceneChange.h"

namespace {

// These serve as the kind of a ranking and also as bits of ranking_flg, so a flag of 3 means that
// both rankings are held.
constexpr int8_t Floors = 1, Stones = 2;

RefPtr<Scene> makeFront(bool isAfter)
{
    return isAfter ? routes().eventTowerAfter() : routes().eventTower();
}

EventTowerArea readArea(bool isAfter)
{
    return isAfter ? EventTowerLib::readSetAreaAfterData() : EventTowerLib::readSetAreaData();
}

RefPtr<Node> makeTitle(int8_t kind)
{
    auto ribbon = Sprite::create("Event/Tower/Ribbon.png");
    const Point middle = ribbon->contentSize().middle();
    placeMiddle(*ribbon,
                Sprite::create(kind == Floors ? "Event/Tower/FloorTop.png" : "Event/Tower/StoneTop.png"),
                middle);
    return ribbon;
}

}  // namespace

EventTowerRankingScene::EventTowerRankingScene(int8_t kind, bool isAfter) : m_isAfter(isAfter)
{
    addHeader();
    addFooter();
    addBackBar(ReturnLib::Length::Short, "QuestLabel.png", Align::Left);
    // With a result of 0 there is no other ranking to offer, and the bar gets no switch.
    if (const int8_t other = EventTowerLib::getOtherRankingFlg(readArea(isAfter).ranking_flg, kind))
        addToBar(makeSwitch(other), Align::Right);
    addBelow(makeTitle(kind));
    addBelow(EventTowerLib::makeNowEventStatusFrame(
        isAfter ? EventTowerLib::readSetUserEventAfterData() : EventTowerLib::readSetUserEventData(), kind));
    addRows<EventTowerRanking>(
        {.collect =
             [=] {
                 return isAfter ? EventTowerLib::readSetRankingAfterEachData(kind)
                                : EventTowerLib::readSetRankingEachData(kind);
             },
         .make = [kind](auto& row) { return EventTowerLib::makeRankingListLayer(row, kind); },
         .note = "排行榜正在統計中。\n請稍待片刻。"},
        14);
}

RefPtr<MenuItem> EventTowerRankingScene::makeSwitch(int8_t other)
{
    return MenuItem::create(
        other == Floors ? "Event/Tower/ButtonFloor.png" : "Event/Tower/ButtonStone.png",
        bind(this, [this, other] {
            Sound::playEffect("SE/All/ContentSelect.wav");
            // The new ranking replaces this one, so going back leads to the tower however often
            // the player has switched.
            Director::get().replace(Scene::with(make<EventTowerRankingScene>(other, m_isAfter)));
        }));
}

void EventTowerRankingScene::goBack()
{
    changeTo(makeFront(m_isAfter));
}

void openTowerRankings(Layer& caller, int32_t event_id)
{
    const auto show = [](Layer& asking, const Dictionary& reply) {
        const bool isAfter = reply.number("after_flg") > 0;
        const int8_t rankings = readArea(isAfter).ranking_flg;
        // A flag of 3 or 1 begins with the floors and a flag of 2 with the stones. A flag of 0
        // also gives Stones here, but the test below then sends the player to the front screen.
        const int8_t first = rankings & Floors ? Floors : Stones;
        WaitSceneChange::change(asking, rankings & (Floors | Stones)
                                            ? Scene::with(make<EventTowerRankingScene>(first, isAfter))
                                            : makeFront(isAfter));
    };
    // The reply may bring the records of the running event or those of the days after it, so both
    // pairs are named.
    ask(caller, {.request = {.path = "event/tower/download_ranking.php",
                             .keys = {{"event_id", event_id}},
                             .parts = {optional("ranking_data"), kept("user_event_tower_data"),
                                       optional("after_ranking_data"), kept("after_user_event_tower_data")},
                             .onlyReads = true},
                 .next = Next::Act(show),
                 .giveUp = Next::toTitle()});
}
