/*
 * Reports four events by calling methods of the Android activity by name and JNI signature, which
 * have to match the Java side exactly.
 */
#include "core/Ads.h"

#include "device/Device.h"

void Ads::sendTutorialCompleted()
{
    Device::run(Device::Activity, "sendTutorialCompleted", "()V");
}

void Ads::sendLoginCompleted()
{
    Device::run(Device::Activity, "sendLoginCompleted", "()V");
}

void Ads::sendInviteCompleted()
{
    Device::run(Device::Activity, "sendInviteCompleted", "()V");
}

void Ads::sendPaymentCompleted(const std::string& productId, int price)
{
    // F is a Java float, hence the cast. Above 2^24 it no longer holds every whole number.
    Device::run(Device::Activity, "sendPaymentCompleted", "(Ljava/lang/String;F)V", productId,
                static_cast<float>(price));
}
