#pragma once

#include <string>

// What the codes of the publisher's account server mean.
namespace Vantrel::cServerResponseErrorHelper {

// "" for what the player is not told.
std::string GetErrorStringByCode(int code);
// Tells the player, unless the code is that of a success or of no reply.
void ShowErrorMessageBox(int code);

}  // namespace Vantrel::cServerResponseErrorHelper
