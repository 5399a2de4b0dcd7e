#pragma once

#include <cstdint>
#include <string>

// What the phone's store has sold, on its way to the publisher, who credits it. A receipt stays on the phone
// until the publisher has said yes or no to it, whatever fails and whenever the app is ended.
namespace Vantrel::Receipts {

// From the store, which hands over again what has not been consumed.
void take(const std::string& order, const std::string& receipt, const std::string& signature);
// Sends the next one that is still without a verdict. False when there is none.
bool resume();
// On the one that was sent last: 1 for yes, or why not; Answer::Waiting before that, and Answer::NoResponse
// when it has just been sent again. What is confirmed is consumed in the store.
int32_t verdict();

}  // namespace Vantrel::Receipts
