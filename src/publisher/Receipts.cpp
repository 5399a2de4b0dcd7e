#include "publisher/Receipts.h"

#include <curl/curl.h>

#include "core/Base.h"
#include "core/File.h"
#include "core/ShareLib.h"
#include "core/UserLib.h"
#include "device/Device.h"
#include "engine/Clock.h"
#include "engine/data/Json.h"
#include "engine/PerRun.h"
#include "publisher/cObjectManager.h"

namespace Vantrel {

namespace {

constexpr const char* FileName = "Receipts.plist";
constexpr int32_t Yes = 1;
constexpr int32_t AlreadyPaid = 60105;
// Smaller codes tell of trouble with the publisher's database.
constexpr int32_t FirstRefusal = 10001;
// What the player is told when no verdict has come in all this time.
constexpr int32_t Unheard = -2;
constexpr float Patience = 60;

// The one that was sent last.
struct Sent {
    std::string order;
    // The publisher may have said yes before, unheard.
    bool isRepeated = false;
    bool isUnderWay = false;
    // Since when a verdict is awaited, in clock ticks.
    int64_t since = 0;
    int32_t verdict = Answer::Waiting;
};
PerRun<Sent> sent;

bool isVerdict(int32_t code)
{
    return code == Yes || code >= FirstRefusal;
}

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
    *sent = {.order = order, .isRepeated = isRepeated, .since = Clock::ticks()};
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

std::vector<std::string> Receipts::orders()
{
    std::vector<std::string> orders;
    for (const auto& [order, receipt] : readKept()) orders.push_back(order);
    return orders;
}

// The store may have handed it over just now. Then its answer is on the way, or there and not read yet.
void Receipts::resume(const std::string& order)
{
    const Answer& answer = cObjectManager::get().answer(Payment);
    const bool isAsked = sent->order == order && sent->isUnderWay && sent->verdict == Answer::Waiting &&
                         (answer.isWaiting() || isVerdict(answer.succ));
    if (!isAsked) return send(order, readKept().dictionary(order), true);
    sent->since = Clock::ticks();
}

int32_t Receipts::verdict()
{
    if (sent->order.empty() || sent->verdict != Answer::Waiting) return sent->verdict;
    const Answer& answer = cObjectManager::get().answer(Payment);
    if (sent->isUnderWay && isVerdict(answer.succ)) {
        settle(answer.succ);
    } else if (sent->isUnderWay && answer.status > 0) {
        sent->verdict = answer.succ > 0 ? answer.succ : answer.status;
    } else if (Base::checkClockOver(sent->since, Patience)) {
        sent->verdict = Unheard;
    } else if (!sent->isUnderWay || answer.isSilent()) {
        sent->isRepeated = true;
        if (sent->isUnderWay) cObjectManager::get().sendAgain(Payment);
        return Answer::NoResponse;
    }
    return sent->verdict;
}

bool Receipts::isAsking()
{
    return !sent->order.empty() && sent->verdict == Answer::Waiting;
}

bool Receipts::isKept()
{
    return readKept().has(sent->order);
}

}  // namespace Vantrel
