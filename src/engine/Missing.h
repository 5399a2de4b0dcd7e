#pragma once

#include <functional>
#include <string>
#include <vector>

// What was asked for and is not there: pictures, sounds, animations and their sections. The game goes on
// without it; the log names each once, and a test that shows a screen fails when the list is not empty.
namespace Missing {

void report(const std::string& what);
// A file that is not there, or that nobody can read. Whoever has brought it hears of it, by its full path.
void reportFile(const std::string& path);
void setBringer(std::function<void(const std::string& fullPath)> hear);
const std::vector<std::string>& all();
void forget();

}  // namespace Missing
