#include <gtest/gtest.h>

#include "core/UserLib.h"
#include "engine/Clock.h"
#include "engine/data/Digest.h"
#include "publisher/Receipts.h"
#include "publisher/StoreBridge.h"
#include "tests/publisher/Customer.h"

using namespace Vantrel;

namespace {

// A player who buys in the phone's store.
class Buyer : public Customer {
public:
    Buyer()
    {
        Clock::freeze(1'400'000'000);
        StoreBridge::open();
        enter();
    }
    ~Buyer() { Clock::release(); }

    // What the publisher says in the end.
    int buy(const std::string& product)
    {
        Device::run(Device::Activity, "sendBuyRequest", "(ILjava/lang/String;)V", int32_t{1}, product);
        Clock::step(1);
        for (; Device::call(Device::Activity, "getPaymentState", "()I", int32_t{0}); Clock::step(0.5)) wait();
        return Receipts::verdict();
    }
};

}  // namespace

TEST(Store, WhatIsBoughtIsConfirmedAndConsumed)
{
    Buyer buyer;
    const std::string card = "tesmir_jewel_g_ob_m";
    const auto days = [&] {
        return buyer.ask(MonthlyCard, {{"uid", share().ownId}, {"action", "surplus_day"}})
            .values.number("surplus_day");
    };
    EXPECT_EQ(buyer.buy(card), 1);
    EXPECT_EQ(days(), 30);
    EXPECT_EQ(buyer.buy(card), 1);
    EXPECT_EQ(days(), 60);
    EXPECT_EQ(buyer.buy("unknown"), 60140);
}

// The store hands over what it knows of; the publisher may have said yes to it, unheard.
TEST(Store, AReceiptWithoutAVerdictIsSentAgain)
{
    Buyer buyer;
    const std::string receipt = R"({"orderId": "7", "productId": "tesmir_jewel_g_ob_100"})";
    for (int times = 0; times < 2; ++times) {
        Receipts::take("7", receipt, Digest::md5(receipt));
        buyer.wait();
    }
    EXPECT_EQ(Receipts::verdict(), 1);
    EXPECT_TRUE(Receipts::orders().empty());
    // One that was heard is paid once.
    Receipts::take("7", receipt, Digest::md5(receipt));
    buyer.wait();
    EXPECT_EQ(Receipts::verdict(), 60105);
}

TEST(Store, AReceiptIsSentUntilThereIsAnAnswerAndKeptUntilThereIsAVerdict)
{
    const struct {
        const char* failure;
        int verdict, posts;
    } Cases[] = {{"silent", 1, 3},
                 {"503", 503, 1},
                 {"empty", 200, 1},
                 {R"({"succ": 1002})", 1002, 1},
                 {R"({"succ": -1})", 200, 1}};
    for (const auto& [failure, verdict, posts] : Cases) {
        SCOPED_TRACE(failure);
        Buyer buyer;
        if (!buyer.server().fail("app/payment", failure, posts == 1 ? 1 : 2))
            buyer.server().answerOnce("app/payment", failure);
        EXPECT_EQ(buyer.buy("tesmir_jewel_g_ob_100"), verdict);
        EXPECT_EQ(buyer.server().posts("app/payment"), posts);
        const std::vector<std::string> left = Receipts::orders();
        ASSERT_EQ(left.size(), verdict == 1 ? 0u : 1u);
        if (left.empty()) continue;
        Receipts::resume(left.front());
        buyer.wait();
        EXPECT_EQ(Receipts::verdict(), 1);
        EXPECT_TRUE(Receipts::orders().empty());
    }
}

// At its start the store hands a kept receipt over again, and nobody looks at what becomes of it.
TEST(Store, AReceiptThatFailedUnseenIsSentAgain)
{
    Buyer buyer;
    int posts = 0;
    for (const std::string order : {"8", "9"}) {
        const std::string receipt = R"({"productId":"tesmir_jewel_g_ob_100","orderId":")" + order + "\"}";
        if (order == "8")
            buyer.server().fail("app/payment", "503");
        else
            buyer.server().answerOnce("app/payment", R"({"succ": 100})");
        Receipts::take(order, receipt, Digest::md5(receipt));
        buyer.wait();
        Receipts::resume(order);
        buyer.wait();
        EXPECT_EQ(Receipts::verdict(), 1);
        EXPECT_EQ(buyer.server().posts("app/payment"), posts += 2);
    }
}

TEST(Store, KnowsWhereAndForWhomItSells)
{
    Buyer buyer;
    const auto parameters = [] {
        return Device::call(Device::StoreManager, "nativeGetParamsWithString", "()Ljava/lang/String;",
                            std::string());
    };
    const std::string scripts = "|inapp.php|create_dev_payload.php|delete_dev_payload.php";
    const std::string settlement = "http://" + buyer.server().address() + "/settlement/google_play/";
    EXPECT_EQ(parameters(), "2||" + settlement + scripts);
    UserLib::writeUserAgent("phone");
    UserLib::writeOwnId(7);
    EXPECT_EQ(parameters(), "2|phone|" + settlement + scripts);
    EXPECT_EQ(Device::call(Device::StoreManager, "nativeGetOwnId", "()J", int64_t{0}), 7);
}
