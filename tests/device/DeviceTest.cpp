/*
 * Checks that functions are found by class, method and signature together, and that a caller gets
 * its own default when there is none.
 */
#include "device/Device.h"

#include <gtest/gtest.h>

TEST(Device, FindsAFunctionByClassMethodAndSignature)
{
    std::string told;
    Device::provide(Device::Activity, "sendLineText", "(Ljava/lang/String;)Z", [&](std::string text) {
        told = text;
        return true;
    });
    Device::provide(Device::Activity, "openURL", "(Ljava/lang/String;)V",
                    [&](std::string url) { told = url; });

    EXPECT_TRUE(Device::call(Device::Activity, "sendLineText", "(Ljava/lang/String;)Z", false, "hello"));
    EXPECT_EQ(told, "hello");
    EXPECT_TRUE(Device::run(Device::Activity, "openURL", "(Ljava/lang/String;)V", "http://a"));
    EXPECT_EQ(told, "http://a");

    // Each of these three calls differs from a provided function in one part only: the method, the
    // class, then the signature.
    EXPECT_FALSE(Device::call(Device::Activity, "sendTwitterText", "(Ljava/lang/String;)Z", false, "hello"));
    EXPECT_FALSE(Device::call(Device::View, "sendLineText", "(Ljava/lang/String;)Z", false, "hello"));
    EXPECT_EQ(Device::call(Device::Activity, "sendLineText", "()I", -1), -1);
    Device::clear();
    EXPECT_FALSE(Device::run(Device::Activity, "openURL", "(Ljava/lang/String;)V", "http://a"));
}
