#pragma once

#include <optional>
#include <string_view>

// Takes off the real number that a text begins with, which is written alike in every language. None when
// there is no number, or one too large.
std::optional<double> takeReal(std::string_view& text);
