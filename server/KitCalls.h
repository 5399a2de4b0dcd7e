#pragma once

#include <span>
#include <string_view>

#include "server/Realm.h"

// What the account server answers, path by path. Failures are numbers.
namespace server::Kit {

struct Call {
    std::string_view path;
    Dictionary (*answer)(Realm& realm, const Dictionary& request);
};

inline Dictionary failed(int code)
{
    return {{"succ", code}, {"errorMsg", "error " + std::to_string(code)}};
}

// Those for players who sign in by something else than their phone.
std::span<const Call> memberCalls();

}  // namespace server::Kit
