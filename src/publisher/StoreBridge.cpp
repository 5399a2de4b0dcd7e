#include "publisher/StoreBridge.h"

#include <curl/curl.h>

#include "core/ShareLib.h"
#include "core/TesmirSettings.h"
#include "core/UserLib.h"
#include "device/Device.h"
#include "engine/Fill.h"
#include "publisher/cObjectManager.h"

namespace Vantrel {

namespace {

std::string escaped(const std::string& text)
{
    char* characters = curl_easy_escape(nullptr, text.data(), int(text.size()));
    std::string result = characters ? characters : "";
    curl_free(characters);
    return result;
}

std::string parameters()
{
    return fill(
        "2|%s|http://%s/settlement/google_play/|inapp.php|create_dev_payload.php|delete_dev_payload.php",
        UserLib::readUserAgent(), TesmirSettings::get().c_server_domain);
}

void sendReceipt(const std::string& order, const std::string& receipt, const std::string& signature)
{
    cObjectManager::get().send(Payment, {{"uid", share().ownId},
                                         {"appsorderid", order},
                                         {"receipt", escaped(receipt)},
                                         {"signature", escaped(signature)}});
}

// What has been paid for is asked about until there is a verdict.
int32_t verdict()
{
    const Answer& answer = cObjectManager::get().answer(Payment);
    if (answer.isWaiting() || answer.succ != Answer::Waiting) return answer.succ;
    cObjectManager::get().sendAgain(Payment);
    return Answer::NoResponse;
}

}  // namespace

void StoreBridge::open()
{
    Device::provide(Device::StoreManager, "nativeGetParamsWithString", "()Ljava/lang/String;", parameters);
    Device::provide(Device::StoreManager, "nativeGetOwnId", "()J",
                    [] { return int64_t{UserLib::readOwnId()}; });
    Device::provide(Device::StoreManager, "nativeSendPaymentResultToSDK",
                    "(Ljava/lang/String;Ljava/lang/String;Ljava/lang/String;)V",
                    [](std::string order, std::string receipt, std::string signature) {
                        sendReceipt(order, receipt, signature);
                    });
    Device::provide(Device::StoreManager, "nativeSetSendSDKResult", "()I", verdict);
}

}  // namespace Vantrel
