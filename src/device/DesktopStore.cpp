#include "device/DesktopStore.h"

#include <algorithm>

#include "device/Device.h"
#include "engine/Clock.h"
#include "engine/Digest.h"
#include "engine/Json.h"

namespace {

constexpr int64_t PayingTicks = 500'000;
// What the game answers while the publisher has not given a verdict: under way, and sent again.
constexpr int32_t UnderWay = -11;
constexpr int32_t NoResponse = -1;

}  // namespace

void DesktopStore::buy(int32_t pack, const std::string& product)
{
    if (m_step != Step::Idle) return;
    m_step = Step::Paying;
    m_paidAt = Clock::ticks() + PayingTicks;
    m_product = product;
    m_pack = pack;
    m_outcome = 0;
}

bool DesktopStore::isBuying()
{
    if (m_step == Step::Paying && Clock::ticks() >= m_paidAt)
        m_step = sendReceipt() ? Step::Checking : Step::Idle;
    if (m_step == Step::Checking) {
        auto verdict = Device::call(Device::StoreManager, "nativeSetSendSDKResult", "()I", int32_t(0));
        if (verdict != UnderWay && verdict != NoResponse) {
            m_outcome = SentForChecking;
            m_step = Step::Idle;
        }
    }
    return m_step != Step::Idle;
}

// False when the game has no address where purchases are settled, or takes no receipts: nothing is sold then.
bool DesktopStore::sendReceipt()
{
    auto settlement = Device::call(Device::StoreManager, "nativeGetParamsWithString", "()Ljava/lang/String;",
                                   std::string());
    auto player = Device::call(Device::StoreManager, "nativeGetOwnId", "()J", int64_t(0));
    std::string& order = m_orders[m_product];
    if (order.empty()) order = Digest::md5(m_product + toText(Clock::preciseNow()));
    std::string receipt = Json::write({{"orderId", order},
                                       {"productId", m_product},
                                       {"purchaseTime", Clock::now()},
                                       {"developerPayload", player}});
    bool sent = std::ranges::count(settlement, '|') == 5 &&
                Device::run(Device::StoreManager, "nativeSendPaymentResultToSDK",
                            "(Ljava/lang/String;Ljava/lang/String;Ljava/lang/String;)V", order, receipt,
                            Digest::md5(receipt));
    if (!sent) {
        m_orders.erase(m_product);
        m_pack = 0;
    }
    return sent;
}
