/*
 * Carries one purchase from the store to the credited currency. The first request step, buy,
 * starts the store's order and holds the sequence while waitForStore, and if needed
 * waitForVerdict, polls each frame. A success goes through confirm, which lets the second step ask
 * the server for the credit; a failure or cancellation goes through end, which leaves the scene.
 * The caller learns the outcome from the payment state in SettlementLib.
 */
#include "shop/PointBuy.h"

#include <utility>

#include "core/Ads.h"
#include "core/Base.h"
#include "core/DefineLib.h"
#include "core/Sound.h"
#include "device/Device.h"
#include "engine/Clock.h"
#include "engine/data/Fill.h"
#include "engine/Director.h"
#include "publisher/cObjectManager.h"
#include "publisher/Receipts.h"
#include "records/shop/AccountGradeLib.h"

using SettlementLib::PaymentState;

namespace {

// The store has left the verdict to the publisher.
constexpr int32_t SentForChecking = 2;
// By then a store that sells has begun.
constexpr float LongestDelay = 5;

int32_t storeTells(const char* what)
{
    return Device::call(Device::Activity, what, "()I", int32_t{-1});
}

}  // namespace

PointBuy::PointBuy(int32_t product, std::function<void()> unheard)
    : RequestScene({.wait = RequestLook::Wait::Nothing, .delay = 0.25f}),
      m_product(SettlementLib::getSettlementData(product)),
      m_unheard(std::move(unheard))
{
}

Requests PointBuy::requests()
{
    const auto credited = [] {
        // The optional parts may be absent from the reply. The read step stores the grade data
        // before done is reached.
        return Request{.path = "shop/get_lomix_end.php",
                       .parts = {"user_status", "user_present", optional("payment_bonus_data"),
                                 optional("user_account_grade"), optional("next_user_account_grade")},
                       .read =
                           [](const Dictionary& reply) {
                               AccountGradeLib::writeSettlementAfterDataFromDLData(reply);
                               return true;
                           },
                       .flags = RequiredCheckLib::requiredNotCheck(),
                       .checksLogin = false,
                       .report = Request::Report::None};
    };
    return {[this] { return buy(); }, credited};
}

Request PointBuy::buy()
{
    // Holds back the credit request until confirm calls goOn.
    hold();
    m_askedAt = Clock::ticks();
    // The store counts products from 1, the records from 0, so index 0 is sent as 1. A product
    // without an id ends as Ng without asking the store.
    if (m_product.product_id.empty() ||
        !Device::run(Device::Activity, "sendBuyRequest", "(ILjava/lang/String;)V", m_product.index + 1,
                     m_product.product_id))
        end(PaymentState::Ng);
    else
        everyFrame(&PointBuy::waitForStore);
    return {};
}

void PointBuy::waitForStore()
{
    // The store's own window has closed by then.
    if (Vantrel::Receipts::isAsking()) showSpinner();
    // The order is over when the store was buying in the last frame and is not in this one. If it
    // never begins within LongestDelay, it counts as refused.
    const bool isBuying = storeTells("getPaymentState") != 0, wasBuying = std::exchange(m_isBuying, isBuying);
    const bool isRefused = !isBuying && !wasBuying && Base::checkClockOver(m_askedAt, LongestDelay);
    if (isBuying || (!wasBuying && !isRefused)) return;
    stop(&PointBuy::waitForStore);
    if (isRefused) return end(PaymentState::Ng);
    const int32_t pack = storeTells("getPaymentResult"), outcome = storeTells("getPaymentCancel");
    const _SettlementData bought = SettlementLib::getSettlementData(pack - 1);
    // What the store reports replaces what was asked for, so confirm names the product really
    // sold. An unknown one leaves m_product as it was.
    if (!bought.product_id.empty()) m_product = bought;
    // Tested before pack, so that an order still being checked is not ended as cancelled or
    // failed.
    if (outcome == SentForChecking) return everyFrame(&PointBuy::waitForVerdict);
    if (pack < 1) return end(outcome ? PaymentState::Cancel : PaymentState::Ng);
    confirm();
}

void PointBuy::waitForVerdict()
{
    const int32_t verdict = Vantrel::Receipts::verdict();
    // Neither answer is a verdict yet, so polling goes on, with no time limit here.
    if (verdict == Vantrel::Answer::Waiting || verdict == Vantrel::Answer::NoResponse) return;
    stop(&PointBuy::waitForVerdict);
    const bool isBought = verdict == 1;
    std::string message = isBought ? "購買鑽石成功" : fill("服務器錯誤代碼:%d", verdict);
    if (Vantrel::Receipts::isKept()) message += "\n購買紀錄已保留，鑽石將於下次登入時送達。";
    Device::run(Device::Activity, "ShowMessage", "(Ljava/lang/String;Ljava/lang/String;)V", "購買", message);
    if (isBought) return confirm();
    // What is on its way has not failed: whoever needs it may ask again.
    end(Vantrel::Receipts::isKept() ? PaymentState::Cancel : PaymentState::Ng);
}

void PointBuy::confirm()
{
    // Ok is set before the credit is requested, so it stands even if that request is given up.
    SettlementLib::setPaymentState(PaymentState::Ok);
    Ads::sendPaymentCompleted(fill("%d%s", m_product.point, define().DEF_NAME_POINT_LOMIX), m_product.price);
    goOn();
}

void PointBuy::end(PaymentState state)
{
    // The state is set before the pop, so the scene below finds it on return.
    SettlementLib::setPaymentState(state);
    Director::get().pop();
}

// What was bought has been credited, and comes with the next status.
void PointBuy::giveUp()
{
    // The state is still Ok here; the callback is optional and runs before the scene is left.
    if (m_unheard) m_unheard();
    Director::get().pop();
}

void PointBuy::done()
{
    Sound::playEffect("SE/Shop/BuyDecision.wav");
    Director::get().pop();
}
