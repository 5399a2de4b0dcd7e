#pragma once

#include "ui/requests/Request.h"

// What each reply of a login brings, and who keeps it.
namespace LoginParts {

extern const std::vector<Part> User, Charas, Weapons, Presents, Friends, Events, Others;

}  // namespace LoginParts
