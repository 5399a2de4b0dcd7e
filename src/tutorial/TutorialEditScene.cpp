#include "tutorial/TutorialEditScene.h"

#include "tutorial/TutorialRequests.h"

namespace {

// Entries that answer no finger are no buttons.
MenuItem* firstButton(const ListView& list)
{
    for (TableCell* cell : list.cellsInView())
        for (auto& button : cell->children().front()->children()) return static_cast<MenuItem*>(button.get());
    return nullptr;
}

}  // namespace

// What another player of this phone has chosen here, or one who was interrupted, would be in the way.
RefPtr<Scene> TutorialEditScene::scene()
{
    PartyLib::dropTempData();
    DrumrollLib::writeRows(SortList::PartyEdit, {});
    return Scene::with(make<TutorialEditScene>());
}

TutorialEditScene::TutorialEditScene() : EditScene(Finger::Taps)
{
    panels()->setLeafing(false);
    list()->setScrollEnabled(false);
    m_guide = addChild(make<Guide>("Edit"), Guide::Z);
    if (Node* companion = firstButton(*list()))
        m_guide->teach({.phase = 1, .lit = companion, .hand = Guide::Hand{}});
    else
        teachEnd();
}

// Once somebody has been chosen, and once more when the place has been taken.
void TutorialEditScene::drawParty()
{
    EditScene::drawParty();
    once(parties().chara() ? &TutorialEditScene::teachPlace : &TutorialEditScene::teachEnd);
}

void TutorialEditScene::teachPlace()
{
    m_guide->teach({.phase = 2, .lit = places()->child(0), .hand = Guide::Hand{}, .isBelow = true});
}

void TutorialEditScene::teachEnd()
{
    m_guide->teach({.phase = 3, .read = bind(this, &TutorialEditScene::send), .isBelow = true});
}

void TutorialEditScene::send()
{
    PartyLib::dropTempData();
    sendFirstParty(*this, parties().party());
}
