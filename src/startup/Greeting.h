#pragma once

#include "core/Sound.h"
#include "engine/data/Fill.h"
#include "engine/Random.h"

// One of three characters says hello. The path has a place for the name.
inline void greet(const char* path)
{
    constexpr const char* Names[] = {"Zodedudo", "Zarur", "Zovodi"};
    Sound::playEffect(fill(path, Names[Random::below(3)]));
}
