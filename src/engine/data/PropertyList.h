#pragma once

#include "engine/data/Dictionary.h"

// Dictionaries as XML property lists, the form of every file the game stores. Order is kept.
namespace PropertyList {

// Does not exist when the text is no property list with a dictionary in it.
Dictionary parse(std::string_view text);
std::string write(const Dictionary& dictionary);

}  // namespace PropertyList
