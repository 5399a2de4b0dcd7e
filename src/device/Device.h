#pragma once

#include <any>
#include <cassert>
#include <functional>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>

// What the phone does for the game, and the game for the phone's store: functions found by class, method and
// signature, as the app's own activity names them. A phone's port fills the table with its calls; the desktop
// fills it with stand-ins. Texts and bytes cross as std::string, numbers as int32_t, int64_t and float.
namespace Device {

enum class System { Android, IPhone, IPad };
void setSystem(System system);
bool isAndroid();

// The app's activity, the view it draws in, and its store manager.
inline constexpr const char* Activity = "com/tw/vantrel/tesmir/Tesmir";
inline constexpr const char* View = "com/tw/vantrel/tesmir/TesmirView";
inline constexpr const char* StoreManager = "com/tw/vantrel/iab/IabManager";

void keep(const std::string& type, const std::string& method, const std::string& signature,
          std::any function);
const std::any* find(const std::string& type, const std::string& method, const std::string& signature);
// Takes everything out again.
void clear();

// Puts a function, a lambda for example, in the table; it replaces the one there was.
template <class F>
void provide(const std::string& type, const std::string& method, const std::string& signature, F function)
{
    keep(type, method, signature, std::function(std::move(function)));
}

template <class T>
using Passed = std::conditional_t<std::is_convertible_v<T, std::string_view>, std::string, T>;

template <class Result, class... Arguments>
const std::function<Result(Arguments...)>* findAs(const std::string& type, const std::string& method,
                                                  const std::string& signature)
{
    const std::any* found = find(type, method, signature);
    if (!found) return nullptr;
    const auto* function = std::any_cast<std::function<Result(Arguments...)>>(found);
    assert(function && "called with other types than it was provided with");
    return function;
}

// Calls a function of the phone, or gives what stands for a missing one.
template <class Result, class... Arguments>
Result call(const std::string& type, const std::string& method, const std::string& signature, Result missing,
            Arguments... arguments)
{
    const auto* function = findAs<Result, Passed<Arguments>...>(type, method, signature);
    return function ? (*function)(std::move(arguments)...) : missing;
}

// The same for one that returns nothing. False when it is missing.
template <class... Arguments>
bool run(const std::string& type, const std::string& method, const std::string& signature,
         Arguments... arguments)
{
    const auto* function = findAs<void, Passed<Arguments>...>(type, method, signature);
    if (function) (*function)(std::move(arguments)...);
    return function != nullptr;
}

}  // namespace Device
