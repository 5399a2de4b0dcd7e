/*
 * Expands All.inc twice: first to declare each feature, then to put its address into one static
 * array.
 */
#include "server/Features.h"

namespace server {

#define FEATURE(name) extern const Feature name;
#include "server/features/All.inc"
#undef FEATURE

std::span<const Feature* const> features()
{
    static constexpr const Feature* all[] = {
#define FEATURE(name) &name,
#include "server/features/All.inc"
#undef FEATURE
    };
    return all;
}

}  // namespace server
