/*
 * Checks the Desktop object that plays the phone: while one exists, it answers the calls that
 * Device passes on by class, method and Java signature. A test makes a Desktop in Scripted mode,
 * asks through Device, and looks at the answers or at the log from takeLog. The first purchase
 * test also goes the other way, with functions that the game provides for the store to call. The
 * phone's identity outlasts the object, as it belongs to the writable folder.
 */
#include "device/Desktop.h"

#include <gtest/gtest.h>

#include <filesystem>

#include "device/Device.h"
#include "engine/Clock.h"
#include "engine/data/Files.h"
#include "engine/data/Json.h"

namespace {

using Device::Activity;

// Gives each test a frozen clock and a writable folder with the process id in its name, so that
// test processes running side by side do not share a phone.
class DesktopTest : public testing::Test {
protected:
    DesktopTest()
    {
        Clock::freeze(1'700'000'000);
        folder = testing::TempDir() + "desktop" + std::to_string(getpid());
        Files::setWritableFolder(folder);
    }
    ~DesktopTest() override
    {
        std::filesystem::remove_all(folder);
        Clock::release();
    }
    static std::string text(const char* method)
    {
        return Device::call(Activity, method, "()Ljava/lang/String;", std::string());
    }
    static int32_t number(const char* method) { return Device::call(Activity, method, "()I", -1); }

    std::string folder;
};

}  // namespace

TEST_F(DesktopTest, AFolderIsOnePhone)
{
    std::string uuid;
    {
        Desktop phone(Desktop::Mode::Scripted);
        uuid = text("getUUID");
        for (auto* method :
             {"getAppVersion", "getOSVer", "getUUID", "getUIID", "getIPAddress", "getTimeStamp"})
            EXPECT_NE(text(method), "") << method;
    }
    // The first phone is gone with its block, so nobody answers and the empty default comes back.
    EXPECT_EQ(text("getUUID"), "");
    Desktop again(Desktop::Mode::Scripted);
    EXPECT_EQ(text("getUUID"), uuid);
}

TEST_F(DesktopTest, KeepsTheServersKey)
{
    Desktop phone(Desktop::Mode::Scripted);
    auto load = [&](const std::string& file) {
        return Device::call(Activity, "loadPublicKey", "(Ljava/lang/String;)Z", false, file);
    };
    auto verify = [](const std::string& bytes, const std::string& signature) {
        return Device::call(Activity, "verify", "([B[B)Z", false, bytes, signature);
    };
    auto key = PrivateKey::generate();
    std::string file = Files::writableFolder() + "key.der";
    // The file does not exist yet. With no key loaded, verify must say no even to a right
    // signature.
    EXPECT_FALSE(load(file));
    EXPECT_FALSE(verify("text", key.sign("text")));

    Files::write(file, key.publicDer());
    ASSERT_TRUE(load(file));
    EXPECT_TRUE(verify("text", key.sign("text")));
    EXPECT_FALSE(verify("another", key.sign("text")));
    // An RSA signature is as long as the modulus, so its size is the block size to expect.
    EXPECT_EQ(number("getPublicKeyBlockSize"), int32_t(key.sign("").size()));
    EXPECT_EQ(key.decrypt(Device::call(Activity, "encrypt", "([B)[B", std::string(), "text")), "text");
}

TEST_F(DesktopTest, NotesWhatTheGameAsksOfThePhone)
{
    Desktop phone(Desktop::Mode::Scripted);
    // The log keeps only the part before the question mark. The line break in the text below turns
    // into a space, which keeps the entry on one line.
    for (auto* url : {"http://game/page?own_id=7", "https://game/"})
        Device::run(Activity, "openURL", "(Ljava/lang/String;)V", url);
    Device::run(Activity, "setStatusNotification", "(ILjava/lang/String;I)V", int32_t{90}, "full\nagain",
                int32_t{1});
    EXPECT_TRUE(Device::call(Activity, "sendLineText", "(Ljava/lang/String;)Z", false, "hello"));
    EXPECT_EQ(phone.takeLog(),
              (std::vector<std::string>{"openURL http://game/page", "openURL https://game/",
                                        "setStatusNotification 90 full again 1", "sendLineText hello"}));
    EXPECT_TRUE(phone.takeLog().empty());
}

TEST_F(DesktopTest, AStorePurchaseGoesThroughTheGame)
{
    Desktop phone(Desktop::Mode::Scripted);
    std::vector<std::string> orders;
    // The function provided below reads this by reference, so the test can change the answer while
    // a purchase is waiting.
    int32_t verdict = -11;
    Device::provide(Device::StoreManager, "nativeGetParamsWithString", "()Ljava/lang/String;",
                    [] { return std::string("2||http://game/settlement/|a.php|b.php|c.php"); });
    Device::provide(Device::StoreManager, "nativeGetOwnId", "()J", [] { return int64_t{7}; });
    Device::provide(Device::StoreManager, "nativeSendPaymentResultToSDK",
                    "(Ljava/lang/String;Ljava/lang/String;Ljava/lang/String;)V",
                    [&](std::string order, std::string receipt, std::string) {
                        orders.push_back(order);
                        EXPECT_EQ(Json::parse(receipt).text("productId"), "stones");
                    });
    Device::provide(Device::StoreManager, "nativeSetSendSDKResult", "()I", [&] { return verdict; });
    // The store takes half a second: after 0.49 the purchase must still be under way, and the last
    // 0.01 brings the receipt to the game.
    auto buy = [&] {
        Device::run(Activity, "sendBuyRequest", "(ILjava/lang/String;)V", int32_t{3}, "stones");
        Clock::step(0.49);
        EXPECT_NE(number("getPaymentState"), 0);
        Clock::step(0.01);
        return number("getPaymentState");
    };

    // The receipt has been handed over, but with -11 the purchase stays open. Once the verdict is
    // 1, the next question about the state closes it, without a second receipt.
    EXPECT_NE(buy(), 0);
    EXPECT_EQ(orders.size(), 1u);
    verdict = 1;
    EXPECT_EQ(number("getPaymentState"), 0);
    EXPECT_EQ(number("getPaymentResult"), 3);
    EXPECT_EQ(number("getPaymentCancel"), 2);

    // Not consumed, it is the same purchase; consumed, a new one.
    EXPECT_EQ(buy(), 0);
    Device::run(Activity, "consumePurchaseByProductId", "(Ljava/lang/String;)V", "stones");
    EXPECT_EQ(buy(), 0);
    ASSERT_EQ(orders.size(), 3u);
    EXPECT_EQ(orders[0], orders[1]);
    EXPECT_NE(orders[1], orders[2]);
}

TEST_F(DesktopTest, AGameThatTakesNoReceiptsBuysNothing)
{
    Desktop phone(Desktop::Mode::Scripted);
    Device::run(Activity, "sendBuyRequest", "(ILjava/lang/String;)V", int32_t{3}, "stones");
    Clock::step(0.5);
    // No function takes the receipt, so the purchase must end by itself; otherwise a game that
    // waits for state 0 would wait for ever.
    EXPECT_EQ(number("getPaymentState"), 0);
    EXPECT_EQ(number("getPaymentResult"), 0);
    EXPECT_EQ(number("getPaymentCancel"), 0);
}
