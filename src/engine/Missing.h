#pragma once

#include <string>
#include <vector>

// What was asked for and is not there: pictures, sounds, animations and their sections. The game goes on
// without it; the log names each once, and a test that shows a screen fails when the list is not empty.
namespace Missing {

void report(const std::string& what);
const std::vector<std::string>& all();
void forget();

}  // namespace Missing
