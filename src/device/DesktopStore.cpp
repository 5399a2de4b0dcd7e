/*
 * Takes one purchase at a time through the steps Idle, Paying and Checking. buy() starts it, but
 * only calls of isBuying() move it on: after the waiting time pay() records an order and sends its
 * receipt, and then the game is asked for a verdict. pay() and consume() write changed orders to a
 * file, from which open() loads them to send their receipts again.
 */
#include "device/DesktopStore.h"

#include <algorithm>

#include "device/Device.h"
#include "engine/Clock.h"
#include "engine/data/Digest.h"
#include "engine/data/Files.h"
#include "engine/data/Json.h"
#include "engine/data/PropertyList.h"

namespace {

constexpr int64_t PayingTicks = 500'000;
// What the game answers while the publisher has not given a verdict: under way, and sent again.
constexpr int32_t UnderWay = -11;
constexpr int32_t NoResponse = -1;

std::string file()
{
    return Files::writableFolder() + "StoreOrders.plist";
}

// The game tells where purchases are settled, and for whom.
std::string settlement()
{
    return Device::call(Device::StoreManager, "nativeGetParamsWithString", "()Ljava/lang/String;",
                        std::string());
}

}  // namespace

void DesktopStore::open()
{
    const Dictionary kept = PropertyList::parse(Files::read(file()).value_or(""));
    if (kept.exists()) m_orders = kept;
    // The result is not looked at: an order whose receipt nobody takes stays for the next start.
    for (const auto& [product, order] : m_orders) sendReceipt(product);
}

void DesktopStore::buy(int32_t pack, const std::string& product)
{
    // A purchase that is under way is not replaced; the new request is dropped.
    if (m_step != Step::Idle) return;
    m_step = Step::Paying;
    m_paidAt = Clock::ticks() + PayingTicks;
    m_product = product;
    m_pack = pack;
    // Otherwise the outcome of the purchase before could be read as this one's.
    m_outcome = 0;
}

void DesktopStore::consume(const std::string& product)
{
    if (m_orders.erase(product)) keep();
}

void DesktopStore::keep() const
{
    Files::write(file(), PropertyList::write(m_orders), Files::Flush::Yes);
}

bool DesktopStore::isBuying()
{
    // A receipt sent here is checked in the same call, by the next step.
    if (m_step == Step::Paying && Clock::ticks() >= m_paidAt) m_step = pay() ? Step::Checking : Step::Idle;
    if (m_step == Step::Checking) {
        // When the game provides no such function, the 0 counts as a verdict and ends the
        // purchase.
        auto verdict = Device::call(Device::StoreManager, "nativeSetSendSDKResult", "()I", int32_t(0));
        if (verdict != UnderWay && verdict != NoResponse) {
            m_outcome = SentForChecking;
            m_step = Step::Idle;
        }
    }
    return m_step != Step::Idle;
}

// False when nothing was sold: a game without an address where purchases are settled, or that takes no
// receipts, gets nothing.
bool DesktopStore::pay()
{
    // The text must hold exactly five bars, as in a|b|c|d|e|f; with four or six nothing is sold.
    if (m_ending == Ending::Sold && std::ranges::count(settlement(), '|') == 5) {
        // A product bought again before it was consumed keeps its order and sends the same
        // receipt.
        if (!m_orders.has(m_product)) {
            const std::string order = Digest::md5(m_product + toText(Clock::preciseNow()));
            const auto player = Device::call(Device::StoreManager, "nativeGetOwnId", "()J", int64_t(0));
            m_orders.set(m_product, Dictionary{{"order", order},
                                               {"receipt", Json::write({{"orderId", order},
                                                                        {"productId", m_product},
                                                                        {"purchaseTime", Clock::now()},
                                                                        {"developerPayload", player}})}});
            // Written before the receipt goes out, so the order survives if the app ends in
            // between.
            keep();
        }
        if (sendReceipt(m_product)) return true;
        // Nobody took the receipt, so the order must not return at the next start.
        consume(m_product);
    }
    // A failed purchase keeps the outcome 0 from buy().
    m_pack = 0;
    if (m_ending == Ending::Cancelled) m_outcome = Cancelled;
    return false;
}

bool DesktopStore::sendReceipt(const std::string& product) const
{
    const Dictionary& order = m_orders.dictionary(product);
    const std::string& receipt = order.text("receipt");
    // False means that the game provides no such function, not that it refused the receipt.
    return Device::run(Device::StoreManager, "nativeSendPaymentResultToSDK",
                       "(Ljava/lang/String;Ljava/lang/String;Ljava/lang/String;)V", order.text("order"),
                       receipt, Digest::md5(receipt));
}
