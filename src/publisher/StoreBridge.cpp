/*
 * Registers four functions that the device's store manager can call: two tell it where to settle
 * and for whom, one hands a sold receipt to Receipts::take, and one reads how that receipt stands.
 */
#include "publisher/StoreBridge.h"

#include "core/TesmirSettings.h"
#include "core/UserLib.h"
#include "device/Device.h"
#include "engine/data/Fill.h"
#include "publisher/Receipts.h"

namespace Vantrel {

namespace {

std::string parameters()
{
    return fill(
        "2|%s|http://%s/settlement/google_play/|inapp.php|create_dev_payload.php|delete_dev_payload.php",
        UserLib::readUserAgent(), TesmirSettings::get().c_server_domain);
}

}  // namespace

void StoreBridge::open()
{
    // Passed as a function, so the user agent and the domain are read when the store manager asks.
    Device::provide(Device::StoreManager, "nativeGetParamsWithString", "()Ljava/lang/String;", parameters);
    // The JNI type J is a 64-bit long, so the id is widened to match.
    Device::provide(Device::StoreManager, "nativeGetOwnId", "()J",
                    [] { return int64_t{UserLib::readOwnId()}; });
    Device::provide(Device::StoreManager, "nativeSendPaymentResultToSDK",
                    "(Ljava/lang/String;Ljava/lang/String;Ljava/lang/String;)V",
                    [](std::string order, std::string receipt, std::string signature) {
                        Receipts::take(order, receipt, signature);
                    });
    Device::provide(Device::StoreManager, "nativeSetSendSDKResult", "()I", Receipts::verdict);
}

}  // namespace Vantrel
