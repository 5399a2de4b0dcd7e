#pragma once

#include <functional>
#include <string>

namespace Vantrel {

// What a code of the publisher's account server means. The texts live as long as the game.
struct sServerResponseError {
    int code;
    // What the player is told, the same in English, and in fewer words.
    const char *text, *english, *brief;
    // The player is told nothing.
    bool isHidden = false;
};

namespace cServerResponseErrorHelper {

// A code that nobody knows means what 0 means.
const sServerResponseError& find(int code);
// "" for what the player is not told.
std::string GetErrorStringByCode(int code);
// Tells the player, unless the code is that of a success or of no reply.
void ShowErrorMessageBox(int code);

// One more. What a known code means stays.
void SetErrorStringByCode(const sServerResponseError& error);
// The same for what is done about a code.
void RegiestErrorEvent(int code, std::function<void()> event);
void CallbackErrorEvent(int code);

}  // namespace cServerResponseErrorHelper

}  // namespace Vantrel
