#pragma once

#include <cstdint>
#include <string>
#include <vector>

// What the phone's store has sold, on its way to the publisher, who credits it. A receipt stays on the phone
// until the publisher has said yes or no to it, whatever fails and whenever the app is ended.
namespace Vantrel::Receipts {

// From the store, which hands over again what has not been consumed.
void take(const std::string& order, const std::string& receipt, const std::string& signature);
// The orders that are still without a verdict, and sends one of them.
std::vector<std::string> orders();
void resume(const std::string& order);
// On the one that was sent last: 1 for yes, or why not. Answer::Waiting before that, and Answer::NoResponse
// while the publisher is silent and asked again. An error in place of a verdict ends it too, as does a minute
// of silence: the receipt waits for the next login then. What is confirmed is consumed in the store.
int32_t verdict();
// Whether the publisher is still to say so, and whether that one waits for the next login.
bool isAsking();
bool isKept();

}  // namespace Vantrel::Receipts
