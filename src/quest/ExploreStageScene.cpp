/*
 * Shows one party with its destination, the time needed and its members, and sends it off. The
 * panel is built from the records each time, so the screens opened from here need only change
 * those records and have showParty run again. The destination is not held as a member: panel and
 * request both get it from destination(), and therefore agree. After the server has accepted the
 * start, control passes to depart, which plays the run and then opens the list.
 */
#include "quest/ExploreStageScene.h"

#include <algorithm>

#include "core/Base.h"
#include "core/DefineLib.h"
#include "core/Sound.h"
#include "quest/ExploreEditScene.h"
#include "quest/ExploreFrame.h"
#include "quest/ExploreRoad.h"
#include "records/chara/PartyLib.h"
#include "records/shop/AccountGradeLib.h"
#include "ui/animations/MotionStartAnimLib.h"
#include "ui/lists/DrumrollPopup.h"
#include "ui/NumberTimeLib.h"
#include "ui/party/PartyPlaces.h"
#include "ui/Place.h"
#include "ui/requests/Ask.h"
#include "ui/WaitSceneChange.h"

namespace {

using ExploreFrame::Window;

constexpr Pixels Frame{611, 408};
// The left edge of the windows on the frame is that of the widest.
constexpr float Above = 18, Gap = 4;

int32_t timeAway(const _ExploreData& destination)
{
    // The account grade may shorten the trip. If its effects hold the entry for exploring time,
    // that entry's param goes into getWaitTime; otherwise wait_time stands as it is.
    const auto perks = AccountGradeLib::readSetData().effect;
    const auto shortened = perks.find(define().DEF_ACCOUNT_GRADE_EFFECT_EXPLORE_TIME);
    return shortened == perks.end() ? destination.wait_time
                                    : ExploreLib::getWaitTime(destination.wait_time, shortened->second.param);
}

// A small window with a label at its left end.
template <class T>
Node* addWindow(Node& frame, Pixels size, Point corner, const char* label, RefPtr<T> content)
{
    auto window = LayoutLib::makeWindow(Window::Brown, size);
    auto name = Sprite::create(std::string("Explore/") + label);
    // The label begins 6 from the left edge and end is where it stops; the content is centred in
    // what remains. A label 60 wide ends at 66 and has its middle at 36; in a window 200 wide the
    // content is then centred at 133.
    const float end = 6 + name->width();
    placeMiddle(*window, std::move(name), {end - (end - 6) / 2, window->height() / 2});
    placeMiddle(*window, std::move(content), {(end + window->width()) / 2, window->height() / 2});
    return placeCorner(frame, std::move(window), corner);
}

}  // namespace

ExploreStageScene::ExploreStageScene(int party_id) : m_party_id(party_id)
{
    addHeader();
    addFooter();
    addBackBar(ReturnLib::Length::Short, "ExploreLabel.png", Align::Left);
    // Has to come before showParty, which hangs the frame from the top of the area that is left.
    takeFromTop(10 * Base::getRatio().height);
    showParty();
}

void ExploreStageScene::showParty()
{
    // On the first call m_panel is still null. Later the old panel goes with all its windows and
    // buttons, while the road stays, being a child of the screen and not of the panel.
    removeChild(m_panel);
    m_panel = addChild(Node::create());

    const _ExploreData destination = this->destination();
    const _ExplorePartyData party = ExploreLib::readPartyData(m_party_id);
    auto frame = ExploreFrame::make(Window::BeigeFrame, Frame, "StateWaitIcon.png", m_party_id);
    const Size wide = ExploreFrame::PartySize.points(), low = ExploreFrame::TimeSize.points();
    // The buttons share a column that begins just after the time window.
    const float left = (frame->width() - wide.width) / 2, right = left + low.width + Gap;
    const auto addButton = [&](const char* label, float y, void (ExploreStageScene::*pressed)()) {
        auto button =
            ExploreFrame::makeButton(Window::Blue, ExploreFrame::ButtonSize, label, bind(this, pressed));
        const Point middle{right + button->width() / 2, y + button->height() / 2};
        placeButton(*frame, std::move(button), middle);
    };

    // From here y is the lower edge of the current row. Heights grow upwards, so each step down
    // subtracts the gap and the height of the next window.
    float y = frame->height() - Above - wide.height;
    addWindow(*frame, ExploreFrame::PartySize, {left, y}, "ExploreStageLabel.png",
              makeText(destination.name, 14, Black));
    y -= 14 + low.height;
    addWindow(*frame, ExploreFrame::TimeSize, {left, y}, "TimeRequiredLabel.png",
              NumberTimeLib::create(timeAway(destination)));
    addButton("ExploreStageSelectLabel.png", y, &ExploreStageScene::chooseDestination);
    y -= 22 + wide.height;
    Node* members =
        placeCorner(*frame, LayoutLib::makeWindow(Window::Brown, ExploreFrame::PartySize), {left, y});
    ExploreFrame::addMembers(*members, PartyLib::readPartyCharaData(party),
                             bind(this, &ExploreStageScene::showDetails));
    addButton("PartyEditLabel.png", y - 18 - low.height, &ExploreStageScene::editParty);

    float top = area().y + area().height;
    // The middle and the new top are worked out while frame is still held; after the move below it
    // must not be used.
    const Point middle{width() / 2, top - frame->height() / 2};
    top -= frame->height() + 2 * Base::getRatio().height;
    placeMiddle(*m_panel, std::move(frame), middle);
    auto start =
        MenuItem::create(Sprite::create("All/Button/StartOn.png"), nullptr,
                         Sprite::create("All/Button/StartOff.png"), bind(this, &ExploreStageScene::start));
    // A start needs a destination whose id is not 0 and a party without gaps. An empty place is a
    // 0 in chara_uid, so with 5, 0, 9 the count is 1 and the button stays off.
    start->setEnabled(destination.explore_id && std::ranges::count(party.chara_uid, 0u) == 0);
    const float startY = top - start->height() / 2;
    const float bottom = startY - start->height() / 2;
    placeButton(*m_panel, std::move(start), {width() / 2, startY});

    // Hides the outer Gap for the rest of the method: 12 between button and road, against 4
    // between the windows.
    constexpr float Gap = 12;
    // Made once and kept when the panel is rebuilt; later calls only show the party again. If
    // there was no room, m_road stays null and the next rebuild tries once more.
    if (!m_road) m_road = addChild(ExploreRoad::create(bottom - Gap - area().y));
    if (!m_road) return;
    m_road->setPosition(area().x, area().y);
    m_road->show({party});
}

// The one last chosen for the party, or the first.
_ExploreData ExploreStageScene::destination() const
{
    const std::vector<_ExploreData> all = ExploreLib::readAllData();
    // The stored row counts from FirstRow, so the difference is an index. With five destinations 4
    // is still valid, while 5 or a negative number falls back to 0.
    const int chosen = DrumrollLib::readExploreStage(m_party_id) - DrumrollLib::FirstRow;
    // Must come before the indexing below, whose fallback of 0 needs at least one entry.
    if (all.empty()) return {};
    return all[chosen >= 0 && chosen < static_cast<int>(all.size()) ? chosen : 0];
}

void ExploreStageScene::chooseDestination()
{
    Sound::playEffect("SE/All/ContentSelect.wav");
    StillScene::push<DrumrollExploreStage>(*this, m_party_id);
    // Nothing has been chosen yet when push returns, so the rebuild is left for later.
    once(&ExploreStageScene::showParty);
}

void ExploreStageScene::editParty()
{
    Sound::playEffect("SE/All/ContentSelect.wav");
    Director::get().replace(Scene::with(make<ExploreEditScene>(m_party_id)));
}

void ExploreStageScene::showDetails(int place)
{
    const _ExplorePartyData party = ExploreLib::readPartyData(m_party_id);
    Director::get().push(makeDetailsOf(PartyLib::readPartyCharaData(party), static_cast<size_t>(place)));
    once(&ExploreStageScene::showParty);
}

void ExploreStageScene::start()
{
    Sound::playEffect("SE/All/ContentDecision.wav");
    // The destination is read again at the press and is the one that the panel shows. The answer
    // takes the id by value and calls a static method, so it does not rely on this screen.
    ask(*this,
        {.request = {.path = "explore/set_start.php",
                     .keys = {{"party_id", m_party_id}, {"explore_id", destination().explore_id}},
                     .parts = {"user_status", "user_explore"}},
         .next = [party_id = m_party_id](Layer& asking, const Dictionary&) { depart(asking, party_id); },
         .giveUp = Next()});
}

// The party runs across the screen before the list shows it under way.
void ExploreStageScene::depart(Layer& asking, int party_id)
{
    // The callback holds asking by reference, so that layer has to live until the run is over.
    MotionStartAnimLib::depart(asking, MotionStartAnimLib::Kind::Explore,
                               PartyLib::readPartyCharaData(ExploreLib::readPartyData(party_id)),
                               [&asking] { WaitSceneChange::change(asking, routes().explore()); });
}

void ExploreStageScene::goBack()
{
    // The list replaced itself with this screen, so there is none beneath to return to and a new
    // one is made.
    Director::get().replace(routes().explore());
}
