#pragma once

#include <string>

#include "server/Handlers.h"
#include "server/HttpServer.h"

namespace server {

// Whether a feature answers there.
bool serves(const std::string& path);
// Finds the feature that answers a request and the player who asks, and writes the reply. What no honest game
// asks is refused before any feature hears of it; then the fault says why.
std::string dispatch(Realm& realm, const HttpAsk& ask, const Dictionary& request, std::string& fault);

}  // namespace server
