/*
 * Gives access to the list of features built into the server.
 */
#pragma once

#include <span>

#include "server/Handlers.h"

namespace server {

std::span<const Feature* const> features();

}  // namespace server
