#pragma once

#include <optional>
#include <string>

#include "server/Realm.h"

namespace server {

// A web page of the world's table "pages", which has them by their paths, some with a query. Nothing for a
// path that is no page's.
std::optional<std::string> makePage(Realm& realm, const std::string& path, const std::string& query);

}  // namespace server
