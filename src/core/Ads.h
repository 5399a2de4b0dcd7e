#pragma once

#include <string>

// What the ad networks are told.
namespace Ads {

void sendTutorialCompleted();
void sendLoginCompleted();
void sendInviteCompleted();
void sendPaymentCompleted(const std::string& productId, int price);

}  // namespace Ads
