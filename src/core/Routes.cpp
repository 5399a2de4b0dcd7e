#include "core/Routes.h"

Routes& routes()
{
    static Routes all;
    return all;
}
