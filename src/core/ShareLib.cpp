#include "core/ShareLib.h"

ShareLib& share()
{
    static ShareLib values;
    return values;
}
