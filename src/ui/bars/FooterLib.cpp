/*
 * Shows a row of buttons built from the table Places, and changes the screen when one is pressed.
 * Each button carries its table index as tag, which press() uses to find the route again. Badges
 * are computed once, while the footer is built, so new counts appear only with a new footer. On a
 * press, edited parties are sent first and the screen changes after that.
 */
#include "ui/bars/FooterLib.h"

#include "core/Base.h"
#include "core/DefineLib.h"
#include "core/Routes.h"
#include "core/Sound.h"
#include "engine/Director.h"
#include "engine/nodes/Sprite.h"
#include "records/home/FriendLib.h"
#include "records/home/PictureBookLib.h"
#include "records/shop/GachaLib.h"
#include "records/shop/ShopLib.h"
#include "ui/NoticeIconLib.h"
#include "ui/party/PartyDrafts.h"
#include "ui/Place.h"
#include "ui/WaitSceneChange.h"

namespace {

constexpr int Priority = -255;

// What waits behind a button shows on it.
void addBadge(Node& button, int64_t count, Point place, NoticeIconLib::Look look = NoticeIconLib::Look::Pink)
{
    placeMiddle(button, NoticeIconLib::create(count, look), place);
}

// How many draws of a type the player's points pay for. Of several the last one counts.
int64_t affordableDraws(int8_t type, int64_t points)
{
    int64_t price = 0;
    // The price stays 0 when no draw has this type, and is handed on like that.
    for (const _GachaData& draw : GachaLib::readAllGachaData())
        if (draw.type == type) price = draw.price[0];
    return DrawOffer::affordable(points, price);
}

// Game draws are counted from sp, at the top right; event draws from the event points, at the top
// left in green. One reading of the status serves both.
void addDrawBadges(Node& button)
{
    _UserStatus status = UserLib::readStatusData();
    float top = button.height() - 4;
    addBadge(button, affordableDraws(define().DEF_GACHA_TYPE_GAME, status.sp), {button.width() - 10, top});
    addBadge(button, affordableDraws(define().DEF_GACHA_TYPE_EVENT, status.event), {10, top},
             NoticeIconLib::Look::Green);
}

void addShopBadge(Node& button)
{
    _ShopPaymentBonusData bonus = ShopLib::readPaymentBonusData();
    // Outside the bonus time the button gets no icon at all.
    if (!ShopLib::isPaymentBonusTime(bonus.start_date, bonus.end_date)) return;
    placeMiddle(button, Sprite::create("All/Footer/ShopCampaignIcon.png"),
                {button.width() / 2, button.height() + 6});
}

void addFriendBadge(Node& button)
{
    addBadge(button, static_cast<int64_t>(FriendLib::readAllApplyData().size()),
             {button.width() - 10, button.height() - 4});
}

// The screen is a pointer to a member of Routes, so the table can be constant and the route is
// looked up only on a press. A null addBadges means a button without badges.
struct Place {
    const char* picture;
    Routes::Screen Routes::*screen;
    void (*addBadges)(Node& button) = nullptr;
};
// The order here is the order of the buttons in the menu, and the index becomes the tag. A new row
// needs nothing else to be shown and to work.
constexpr Place Places[] = {{"All/Footer/MypageButton.png", &Routes::home},
                            {"All/Footer/QuestButton.png", &Routes::quests},
                            {"All/Footer/WeaponButton.png", &Routes::weapons},
                            {"All/Footer/GachaButton.png", &Routes::gacha, addDrawBadges},
                            {"All/Footer/ShopButton.png", &Routes::shop, addShopBadge},
                            {"All/Footer/FriendButton.png", &Routes::friends, addFriendBadge}};

}  // namespace

FooterLib::FooterLib()
{
    auto background = Sprite::create("All/Footer/BG.png");
    setContentSize({width(), background->height()});
    background->setPosition(contentSize().middle());
    addChild(std::move(background));

    Menu* menu = addChild(Menu::create());
    menu->setTouchPriority(Priority);
    for (size_t i = 0; i < std::size(Places); ++i) {
        auto picture = Sprite::create(Places[i].picture);
        // With badges a button grows less.
        float pressedScale = Places[i].addBadges ? 1.1f : 1.2f;
        // Must come before the picture is moved into its menu item below, since the pointer is
        // given away there. As children of the picture the badges belong to the button.
        if (Places[i].addBadges) Places[i].addBadges(*picture);
        menu->addChild(
            MenuItem::create(std::move(picture), bind(this, &FooterLib::press), {pressedScale, pressedScale}),
            0, static_cast<int>(i));
    }
    Size ratio = Base::getRatio();
    menu->setPosition(width() / 2, menu->children().front()->height() / 2 + ratio.height);
    menu->alignHorizontally(2 * ratio.width);
}

void FooterLib::press(MenuItem* button)
{
    // A second tap must not start another sending and another change of screen while the first is
    // under way.
    button->setEnabled(false);
    Sound::playEffect("SE/All/MenuSelect.wav");
    // Emptied on each press, so that nothing shared from the picture book is carried into the next
    // screen.
    pictureBookShare() = {};
    // The reference stays valid for the delayed call below because the table lives as long as the
    // program.
    const Place& place = Places[static_cast<size_t>(button->tag())];
    Layer& screen = *scene()->layer();
    // The change is the second step of the sequence, so it waits until the sending has finished.
    // The route is called only then, and the next screen is not created before the drafts are
    // stored.
    run(Actions::sequence({sendDrafts(screen), Actions::call([&place, &screen](Node*) {
                               WaitSceneChange::change(screen, (routes().*place.screen)());
                           })}));
}
