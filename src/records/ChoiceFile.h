#pragma once

#include "core/File.h"

// A number that the player has chosen, kept in a file of its own.
struct ChoiceFile {
    const char* name;
    const char* key;
    // What holds before there is a choice.
    int32_t first = 0;

    int64_t read() const
    {
        Dictionary stored = File::readDictionary(name);
        return stored.exists() ? stored.number(key) : first;
    }
    bool write(int64_t number) const { return File::writeDictionary(name, {{key, number}}); }
};
