/*
 * Builds the pop-ups that tell of a limit break or an awakening and lead to its screen. The base
 * class lays out message, red note, gold button and close button from top to bottom, each placed
 * from the one before. The two derived classes supply just the frame, the texts, the picture and
 * the target.
 */
#include "home/MypageInductionPopup.h"

#include "core/DefineLib.h"
#include "core/Sound.h"
#include "engine/Fill.h"
#include "ui/LayoutLib.h"
#include "ui/Place.h"
#include "ui/WaitSceneChange.h"

MypageInductionPopup::MypageInductionPopup(RefPtr<Node> frame, const std::string& text,
                                           const std::string& note, const std::string& caption,
                                           Routes::Screen Routes::*target)
    : Popup(std::move(frame))
{
    Label* message = addLine(text, 12, Black, 0);
    message->setPosition(message->position() + Point{0, 0.7f * message->height()});
    Label* below = addLine(note, 12, Red, 0);
    // Measured from the raised message, so the message has to be moved first.
    below->setPosition(message->position() - Point{0, message->height()});

    Size size = this->frame()->contentSize();
    auto window =
        LayoutLib::makeWindow(LayoutLib::Window::Gold, Size{0.8f * size.width, 0.11f * size.height});
    placeMiddle(*window, Sprite::create(caption), window->contentSize().middle());
    auto go = makeButton(std::move(window), [this, target] {
        Sound::playEffect("SE/All/MenuSelect.wav");
        // The target is a pointer to a member of Routes, so the screen is not made until the
        // button is tapped.
        WaitSceneChange::change(*this, (routes().*target)());
    });
    // With a note 20 high and a button 40 high, the button lies 10 + 28 = 38 below the note's
    // position.
    const Point place = below->position() - Point{0, below->height() / 2 + 0.7f * go->height()};
    placeButton(*this->frame(), std::move(go), place);
    addButtons({makeCancelButton("Popup/Button/Close.png")}, 2);
}

MypageInductionLimitOverPopup::MypageInductionLimitOverPopup()
    : MypageInductionPopup(PopupLib::open(PopupLib::Frame::Normal, PopupLib::makeRibbon("限界突破")),
                           "角色已達到成長的界限\n使用相同的角色當作素材\n可將成長的界限再向上提升",
                           fill("※界限突破最多還可進行%d次", define().DEF_CHARA_LV_LIMIT_NUM),
                           "Mypage/LimitOver.png", &Routes::powerup)
{
}

MypageInductionAwakingPopup::MypageInductionAwakingPopup()
    : MypageInductionPopup(PopupLib::makeCheckFrame(),
                           "角色已達到可覺醒的等級\n覺醒會獲得新的能力，\n可以再變得更強",
                           "※覺醒需要專用的素材", "Mypage/Awaking.png", &Routes::arousal)
{
}
