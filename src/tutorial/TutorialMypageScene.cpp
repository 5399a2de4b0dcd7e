/*
 * Turns the home screen into a lesson: the party button gets a new callback that opens the
 * tutorial's own party screen, and the guide lights that button and points at it.
 */
#include "tutorial/TutorialMypageScene.h"

#include "core/Base.h"
#include "core/Sound.h"
#include "tutorial/TutorialEditScene.h"

namespace {

RefPtr<Node> makeBanner()
{
    auto banner = Sprite::create("Tutorial/DairyQuestBnr.png");
    if (Base::getRatio().height <= 1) banner->setScale(0.8f);
    return banner;
}

}  // namespace

TutorialMypageScene::TutorialMypageScene() : MypageScene(makeBanner())
{
    partyButton()->setCallback(bind(this, [this] {
        Sound::playEffect("SE/All/MenuSelect.wav");
        changeTo(TutorialEditScene::scene());
    }));
    addChild(make<Guide>("Mypage"), Guide::Z)->teach({.lit = partyButton(), .hand = Guide::Hand{}});
}
