/*
 * Shows the party being edited in a panel at the top of the party editor. The constructor reserves
 * the room for it, drawParty builds it from the current places, and goBack sends the draft and
 * then returns to the party's stage screen.
 */
#include "quest/ExploreEditScene.h"

#include "core/Base.h"
#include "engine/Director.h"
#include "quest/ExploreFrame.h"
#include "quest/ExploreStageScene.h"
#include "ui/party/PartyDrafts.h"
#include "ui/Place.h"

namespace {

constexpr Pixels Frame{611, 189};

}  // namespace

ExploreEditScene::ExploreEditScene(int party_id)
    : PartyEditScreen(ViewChangeLib::Kind::ExploreEdit, SortList::ExploreEdit),
      m_party_id(party_id),
      m_parties(static_cast<size_t>(party_id - 1))
{
    const float height = Frame.points().height;
    takeFromTop(10 * Base::getRatio().height + height);
    // The room has just been taken from the area, so the panel stands right on the area's new top
    // edge. Reading area() before takeFromTop would put it too high.
    m_middle = {width() / 2, area().y + area().height + height / 2};
    addCharas();
}

void ExploreEditScene::drawParty()
{
    // The panel is rebuilt as a whole on each call; the first time there is none to remove.
    removeChild(m_panel);
    auto frame = ExploreFrame::make(ExploreFrame::Window::BeigeFrame, Frame, "StateWaitIcon.png", m_party_id);
    const Point middle = frame->contentSize().middle() + Point{4, 10};
    placeMiddle(*frame, LayoutLib::makeWindow(ExploreFrame::Window::Brown, ExploreFrame::PartySize), middle);
    auto places = makePlaces();
    places->alignHorizontally(6);
    // The places belong to the frame, not to the brown window, so their position is counted from
    // the frame's corner.
    places->setPosition(middle - Point{0, 10});
    frame->addChild(std::move(places));
    m_panel = placeMiddle(*this, std::move(frame), m_middle);
}

void ExploreEditScene::goBack()
{
    sendExploreDraft(*this);
    once(&ExploreEditScene::showStage);
}

void ExploreEditScene::showStage()
{
    Director::get().replace(Scene::with(make<ExploreStageScene>(m_party_id)));
}
