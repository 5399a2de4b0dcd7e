#pragma once

#include "engine/data/Dictionary.h"

// JSON text as dictionaries: whole numbers as their decimal text, others with six decimals, truth values
// as "true" and "false"; null leaves its key or place out.
namespace Json {

// Does not exist when the text is no JSON object.
Dictionary parse(std::string_view text);
// Every value leaves as a string or an object; arrays are not written.
std::string write(const Dictionary& dictionary);

}  // namespace Json
