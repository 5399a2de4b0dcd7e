#pragma once

#include "engine/data/Fill.h"

// The full path of a downloaded picture or sound: the server's pattern for its kind, filled in. "" for one
// that leads out of the writable folder.
std::string assetPath(std::string_view pattern, std::initializer_list<Filling> values);

template <class... Values>
std::string assetPath(std::string_view pattern, const Values&... values)
{
    return assetPath(pattern, {Filling(values)...});
}
