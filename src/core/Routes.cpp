/*
 * Gives access to the table of screens through one function-local static.
 */
#include "core/Routes.h"

#include "engine/PerRun.h"

Routes& routes()
{
    static PerRun<Routes> all;
    return *all;
}
