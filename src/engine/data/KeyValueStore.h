#pragma once

#include <cstdint>
#include <string>
#include <string_view>

// Small values that outlive the process, in one file of the writable folder.
namespace KeyValueStore {

std::string text(std::string_view key, std::string_view missing = "");
int64_t number(std::string_view key, int64_t missing = 0);
void set(std::string_view key, std::string_view value);
void set(std::string_view key, int64_t value);
// Stores what was set. False when that failed.
bool flush();
// Forgets what is in memory, as a new process would.
void reload();

}  // namespace KeyValueStore
