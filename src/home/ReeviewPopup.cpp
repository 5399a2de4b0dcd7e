/*
 * Builds the pop-up that asks for a review, with three answers. Writing one and refusing go to the
 * server through send, which stores the reply's status and gifts and then returns to the root
 * scene. Later just closes the pop-up. Each way clears reeviewFlg, the shared flag by which home
 * decides whether to ask.
 */
#include "home/ReeviewPopup.h"

#include "core/DefineLib.h"
#include "core/ObjCMyStd.h"
#include "core/ShareLib.h"
#include "core/UserLib.h"
#include "engine/data/Fill.h"
#include "records/home/PresentBoxLib.h"
#include "ui/LayoutLib.h"
#include "ui/Place.h"
#include "ui/requests/Ask.h"

namespace {

// What it says stands in the middle of a window.
PopupButton makeAnswer(LayoutLib::Window window, float width, RefPtr<Node> label, PopupAction action)
{
    // The window's height follows the label, with 15 to spare, while the width is given.
    auto face = LayoutLib::makeWindow(window, Size{width, label->height() + 15});
    placeMiddle(*face, std::move(label), face->contentSize().middle());
    return {std::move(face), std::move(action), "SE/All/MenuSelect.wav"};
}

// The gifts follow the status; the next login brings what could not be stored.
bool store(const Dictionary& reply)
{
    const Dictionary& gifts = reply.dictionary("user_present");
    // Gifts are written only after the status was stored and if the reply has some.
    if (UserLib::writeStatusData(reply.dictionary("user_status")) && gifts.exists())
        PresentBoxLib::writeData(gifts);
    // True even if storing failed, so that the answer still counts as given.
    return true;
}

// The answer stands for a DEF_REEVIEW_ value, and ends the asking.
PopupAction send(int8_t answer)
{
    return [answer](Popup& popup) {
        // Cleared before the request, so the question doesn't return over home even if the request
        // fails.
        share().reeviewFlg = false;
        ask(popup,
            {.request = {.path = "reeview/set_reward.php", .keys = {{"reeview_flg", answer}}, .read = store},
             .next =
                 [answer](Layer&, const Dictionary&) {
                     // The store opens after the server's reply has been read, and for this answer
                     // alone.
                     if (answer == define().DEF_REEVIEW_WRITE) ObjCMyStd::openStore();
                     Director::get().popToRoot();
                 },
             .giveUpAnswered = Next::toRoot()});
    };
}

void stopAsking(Popup&)
{
    // Nothing is sent, so the server learns nothing of a postponed answer.
    share().reeviewFlg = false;
}

PopupContent makeContent()
{
    using enum LayoutLib::Window;
    const _Define& d = define();
    auto review = Sprite::create("Reeview/Reeview.png");
    auto lomix = Sprite::create("All/Icon/Lomix.png");
    // The icon hangs to the left of the label, outside its bounds: at a width of 30 its middle
    // lies at -19, which leaves a gap of 4.
    lomix->setPosition(-lomix->width() / 2 - 4, review->height() / 2);
    review->addChild(std::move(lomix));
    return {
        .frame = PopupLib::makeTitledFrame("評論協助"),
        .lines = {"〖特斯米爾〗\n感謝您遊玩本遊戲♪",
                  "如果您不介意的話\n請上商店留下評論～給我們加油打氣吧！",
                  {fill("評論後可獲得%d%s唷‼︎", d.DEF_REEVIEW_LOMIX_NUM, d.DEF_NAME_POINT_LOMIX),
                   14, Color{0, 120, 200}}},
        .closed = stopAsking,
        .buttons = {makeAnswer(Gold, 250, std::move(review), send(d.DEF_REEVIEW_WRITE)),
                    makeAnswer(Blue, 125, Sprite::create("Reeview/Later.png"),
                               [](Popup& popup) {
                                   stopAsking(popup);
                                   popup.close();
                               }),
                    makeAnswer(Blue, 125, Sprite::create("Reeview/Reject.png"), send(d.DEF_REEVIEW_REJECT))},
        // It opens unasked over home, where somebody may be about to tap.
        .buttonsAfter = 1};
}

}  // namespace

ReeviewPopup::ReeviewPopup() : Popup(makeContent()) {}
