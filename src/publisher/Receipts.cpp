#include "publisher/Receipts.h"

#include <curl/curl.h>

#include "core/File.h"
#include "core/ShareLib.h"
#include "core/UserLib.h"
#include "device/Device.h"
#include "engine/data/Json.h"
#include "engine/PerRun.h"
#include "publisher/cObjectManager.h"

namespace Vantrel {

namespace {

constexpr const char* FileName = "Receipts.plist";
constexpr int32_t Yes = 1;
constexpr int32_t AlreadyPaid = 60105;

// The one that was sent last.
struct Sent {
    std::string order;
    // The publisher may have said yes before, unheard.
    bool isRepeated = false;
    bool isUnderWay = false;
    int32_t verdict = Answer::Waiting;
};
PerRun<Sent> sent;

std::string escaped(const std::string& text)
{
    char* characters = curl_easy_escape(nullptr, text.data(), int(text.size()));
    std::string result = characters ? characters : "";
    curl_free(characters);
    return result;
}

// By their orders, as the publisher is told of them.
Dictionary readKept()
{
    Dictionary kept = File::readDictionary(FileName);
    return kept.exists() ? kept : Dictionary();
}

void keep(const Dictionary& receipts)
{
    File::writeDictionary(FileName, receipts, File::Flush::Yes);
}

void send(const std::string& order, const Dictionary& receipt, bool isRepeated)
{
    *sent = {.order = order, .isRepeated = isRepeated};
    sent->isUnderWay = cObjectManager::get().send(Payment, receipt);
}

// An app that is ended before it has dropped the receipt asks once more, and hears that all is paid.
void settle(int32_t verdict)
{
    sent->verdict = verdict == AlreadyPaid && sent->isRepeated ? Yes : verdict;
    Dictionary kept = readKept();
    if (verdict == Yes || verdict == AlreadyPaid)
        Device::run(Device::Activity, "consumePurchaseByProductId", "(Ljava/lang/String;)V",
                    kept.dictionary(sent->order).text("product"));
    kept.erase(sent->order);
    keep(kept);
}

}  // namespace

void Receipts::take(const std::string& order, const std::string& receipt, const std::string& signature)
{
    Dictionary kept = readKept();
    const bool isKnown = kept.has(order);
    if (!isKnown) {
        kept.set(order, Dictionary{{"uid", share().ownId ? share().ownId : UserLib::readOwnId()},
                                   {"appsorderid", order},
                                   {"receipt", escaped(receipt)},
                                   {"signature", escaped(signature)},
                                   {"product", Json::parse(receipt).text("productId")}});
        keep(kept);
    }
    send(order, kept.dictionary(order), isKnown);
}

bool Receipts::resume()
{
    const Dictionary kept = readKept();
    if (kept.empty()) return false;
    if (sent->verdict != Answer::Waiting || !kept.has(sent->order)) {
        const std::string& next = kept.begin()->key;
        send(next, kept.dictionary(next), true);
    }
    return true;
}

int32_t Receipts::verdict()
{
    if (sent->order.empty() || sent->verdict != Answer::Waiting) return sent->verdict;
    const Answer& answer = cObjectManager::get().answer(Payment);
    if (sent->isUnderWay) {
        if (answer.isWaiting()) return Answer::Waiting;
        if (answer.succ != Answer::Waiting) {
            settle(answer.succ);
            return sent->verdict;
        }
    }
    sent->isRepeated = true;
    if (sent->isUnderWay) cObjectManager::get().sendAgain(Payment);
    return Answer::NoResponse;
}

}  // namespace Vantrel
