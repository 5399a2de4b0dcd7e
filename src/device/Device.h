#pragma once

#include <any>
#include <functional>
#include <string>
#include <utility>

// What the phone does for the game: functions found by class, method and signature, as the app's own activity
// names them. A phone's port fills the table with its calls; the desktop fills it with stand-ins.
namespace Device {

void provide(const std::string& type, const std::string& method, const std::string& signature, std::any function);
const std::any* find(const std::string& type, const std::string& method, const std::string& signature);
// Takes everything out again.
void clear();

// Calls a function of the phone, or gives what stands for a missing one.
template <class Result, class... Arguments>
Result call(const std::string& type, const std::string& method, const std::string& signature, Result missing,
            Arguments... arguments)
{
    const std::any* found = find(type, method, signature);
    const auto* function = found ? std::any_cast<std::function<Result(Arguments...)>>(found) : nullptr;
    return function && *function ? (*function)(std::move(arguments)...) : missing;
}

}  // namespace Device
