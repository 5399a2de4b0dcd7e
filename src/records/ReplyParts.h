#pragma once

#include <string_view>

#include "engine/data/Dictionary.h"

// Who keeps what replies bring. A key means the same in all of them.
struct ReplyPart {
    const char* key;
    bool (*write)(const Dictionary& part);
    // What is done when a reply leaves it out, where that means that it is over.
    bool (*drop)() = nullptr;

    // None for a key that nobody keeps.
    static const ReplyPart* find(std::string_view key);
};
