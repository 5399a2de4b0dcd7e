/*
 * Shows a row of buttons and, after a press, leaves for the chosen place in steps. press notes the
 * button in m_chosen, then sendParty and sendExpedition each push a request if there is a temp
 * file for it, and openPlace changes the scene. The steps are set off one by one through once, so
 * the choice is kept in a member.
 */
#include "ui/FooterLib.h"

#include "core/Base.h"
#include "core/Routes.h"
#include "core/Sound.h"
#include "core/StillScene.h"
#include "engine/Director.h"
#include "ui/NoticeIconLib.h"
#include "ui/PartyDraftUpdate.h"
#include "ui/WaitSceneChange.h"

namespace {

constexpr int Priority = -255;

// screen points to a member of Routes, so the scene is made only when the place is opened.
struct Place {
    const char* picture;
    Routes::Screen Routes::*screen;
};
constexpr Place Places[] = {
    {"All/Footer/MypageButton.png", &Routes::home},    {"All/Footer/QuestButton.png", &Routes::quests},
    {"All/Footer/WeaponButton.png", &Routes::weapons}, {"All/Footer/GachaButton.png", &Routes::gacha},
    {"All/Footer/ShopButton.png", &Routes::shop},      {"All/Footer/FriendButton.png", &Routes::friends}};

}  // namespace

FooterLib::FooterLib()
{
    auto background = Sprite::create("All/Footer/BG.png");
    setContentSize({width(), background->height()});
    background->setPosition(contentSize().middle());
    addChild(std::move(background));

    m_menu = addChild(Menu::create());
    m_menu->setTouchPriority(Priority);
    for (size_t i = 0; i < std::size(Places); ++i) {
        auto picture = Sprite::create(Places[i].picture);
        // The tag is the index into Places, which openPlace uses later.
        m_menu->addChild(MenuItem::create(std::move(picture), bind(this, &FooterLib::press), {1.1f, 1.1f}), 0,
                         static_cast<int>(i));
    }
    Size ratio = Base::getRatio();
    m_menu->setPosition(width() / 2, m_menu->children().front()->height() / 2 + ratio.height);
    m_menu->alignHorizontally(2 * ratio.width);
}

void FooterLib::setEnabled(bool enabled)
{
    m_menu->setEnabled(enabled);
}

// Each step waits for the request before it to leave the screen.
void FooterLib::press(MenuItem* button)
{
    // Keeps a second press of the same button from starting the steps again.
    button->setEnabled(false);
    Sound::playEffect("SE/All/MenuSelect.wav");
    m_chosen = static_cast<size_t>(button->tag());
    once(&FooterLib::sendParty);
}

void FooterLib::sendParty()
{
    // Without a temp file nothing is pushed and the chain goes on to the next step.
    if (PartyLib::isTempFile()) StillScene::push<EditPartyUpdate>(*scene()->layer());
    once(&FooterLib::sendExpedition);
}

void FooterLib::sendExpedition()
{
    if (ExploreLib::isTempFile()) StillScene::push<ExploreEditUpdate>(*scene()->layer());
    once(&FooterLib::openPlace);
}

void FooterLib::openPlace()
{
    WaitSceneChange::change(*scene()->layer(), (routes().*Places[m_chosen].screen)());
}
