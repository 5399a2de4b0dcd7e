/*
 * Builds a popup that offers to open a locked block of floors, and sends the chosen way of paying
 * to the server. askForRelease compares the player's holdings with the block's prices and gathers
 * up to two offers and a closing button. makeOffer draws an offer and ties it to release, which
 * sends the request and then leads to the list of floors. The block is copied into the offers, so
 * the caller's reference need not outlive the call.
 */
#include "event/tower/TowerRelease.h"

#include "engine/data/Fill.h"
#include "event/tower/TowerFrames.h"
#include "ui/LayoutLib.h"
#include "ui/Place.h"
#include "ui/popups/Popup.h"
#include "ui/requests/Ask.h"

namespace {

void release(Popup& popup, const EventTowerStage& block, bool usesLomix)
{
    // The shortage message must name what was really offered: kind 0 for the premium offer,
    // otherwise the block's own kind.
    const std::string means = EventTowerLib::getOpenCondName(usesLomix ? 0 : block.release_item_kind);
    ask(popup,
        {.request = {.path = "event/tower/update_release.php",
                     .keys = {{"event_id", block.event_id},
                              {"area_id", block.area_id},
                              {"stage_id", block.stage_id},
                              {"use_lomix", usesLomix ? 1 : 0}},
                     .parts = {"user_status", optional("user_event_tower_data"),
                               optional("user_event_tower_stage_data"), optional("event_tower_stage_data")}},
         .next = Next::plainly(routes().eventTowerStages),
         .messages = {{&_Define::DEF_RETURN_CODE_MONEY_ERROR, fill("%s不足", means), "", Next::toRoot()}},
         .giveUp = Next::toTitle()});
}

PopupButton makeOffer(const EventTowerStage& block, RefPtr<Node> price, bool canPay, bool usesLomix)
{
    using LayoutLib::Window;
    // Gold or gray shows whether the holdings suffice. The colour alone turns nothing off;
    // askForRelease sets isOff where that is wanted.
    auto face = LayoutLib::makeWindow(canPay ? Window::Gold : Window::GrayFlex, Pixels{480, 55});
    placeMiddle(*face, sideBySide({std::move(price), Sprite::create("Event/Tower/Label/ProccedAt.png")}, 6),
                face->contentSize().middle());
    return {std::move(face), [=](Popup& popup) { release(popup, block, usesLomix); }};
}

}  // namespace

void askForRelease(Layer& list, const EventTowerStage& block)
{
    const _UserStatus status = UserLib::readStatusData();
    const int8_t kind = block.release_item_kind;
    const int32_t amount = block.release_item_detail, lomix = block.release_lomix;
    std::vector<PopupButton> buttons;
    // A block with no kind or no amount has no price of its own, so this offer is left out and the
    // premium one may stand alone.
    if (kind > 0 && amount > 0) {
        const bool canPay =
            EventTowerLib::checkOpenCond(status, EventTowerLib::readSetUserEventData(), kind, amount);
        buttons.push_back(makeOffer(block, EventTowerLib::getOpenCond(kind, amount, 0), canPay, false));
        buttons.back().isOff = !canPay;
    }
    // Whether there is enough premium currency, the server decides.
    if (lomix > 0)
        buttons.push_back(
            makeOffer(block, EventTowerLib::getOpenCond(0, 0, lomix), status.lomix >= lomix, true));
    buttons.emplace_back(PopupLib::ClosePicture, nullptr, "SE/All/ReturnSelect.wav");
    auto title = Sprite::create("Event/Tower/NextChallenge.png");
    showPopup(list, {.frame = PopupLib::open(PopupLib::Frame::Normal, std::move(title)),
                     .lines = {{fill("消耗%s之後", EventTowerLib::getOpenCondName(kind)), 12},
                               {"即可前往下一個階層喔！", 12}},
                     .buttons = std::move(buttons)});
}
