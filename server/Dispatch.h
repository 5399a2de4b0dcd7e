#pragma once

#include "server/Handlers.h"
#include "server/HttpServer.h"

namespace server {

// Finds the feature that answers a request, the player who asks, and writes the reply.
Dictionary dispatch(Realm& realm, const HttpAsk& ask, const Dictionary& request);

}  // namespace server
