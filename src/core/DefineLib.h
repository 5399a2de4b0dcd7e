#pragma once

#include <cstdint>
#include <string>

#include "core/DefineKeys.h"
#include "engine/data/Dictionary.h"

// The server's constants. Until its first reply every number is 0 and every text empty.
struct _Define {
#define KEY(type, name) type name{};
    DEFINE_KEYS(KEY)
#undef KEY
};

// The one table all read. It stays in its place and changes when a reply brings new values; who needs the old
// ones copies it.
const _Define& define();

namespace DefineLib {

_Define read(const Dictionary& dictionary);
void setData(const Dictionary& dictionary);
// Stores a reply's "define_data" and, when that worked, reads it in.
bool writeData(const Dictionary& dictionary);

}  // namespace DefineLib
