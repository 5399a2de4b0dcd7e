#pragma once

#include "ui/requests/Request.h"

// A part that stays as it was when a reply leaves it out.
inline Part kept(const char* key, Part::Need need = Part::Optional)
{
    Part part(key, need);
    part.drop = nullptr;
    return part;
}
