#pragma once

#include <string>

namespace Push {

// The address of this phone for push messages, or "". Where the phone does not know it itself, the one
// stored.
std::string readDeviceToken();
// An empty token leaves the stored one.
void writeDeviceToken(const std::string& token);

}  // namespace Push
