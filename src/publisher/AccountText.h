#pragma once

#include <string>

#include "engine/data/Dictionary.h"

// The phone's account as one text, in which the game's server hands it on to another phone.
namespace Vantrel::AccountText {

// "" for an account that does not exist.
std::string write(const Dictionary& account);
Dictionary read(const std::string& text);

}  // namespace Vantrel::AccountText
