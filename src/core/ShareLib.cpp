/*
 * Gives callers the shared values through one function-local static.
 */
#include "core/ShareLib.h"

#include "engine/PerRun.h"

ShareLib& share()
{
    static PerRun<ShareLib> values;
    return *values;
}
