#pragma once

#include <string>

#include "server/HttpServer.h"
#include "server/Realm.h"

// The publisher's account server: it knows the phones, says where the game's server is, and confirms what the
// store has sold. Requests are pairs of keys and values, replies plain JSON.
namespace server::Kit {

bool serves(const std::string& path);
// Also reads the query of any other address.
Dictionary read(const HttpAsk& ask);
HttpAnswer answer(Realm& realm, const std::string& path, const Dictionary& request);

}  // namespace server::Kit
