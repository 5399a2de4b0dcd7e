/*
 * Holds the table behind provide(), call() and run(), where each function is a std::any under its
 * class, method and signature.
 */
#include "device/Device.h"

#include <map>
#include <tuple>

namespace {

using Key = std::tuple<std::string, std::string, std::string>;

Device::System ownSystem = Device::System::Android;

std::map<Key, std::any>& table()
{
    // Made at first use, so it is ready whenever the first function is provided.
    static std::map<Key, std::any> functions;
    return functions;
}

}  // namespace

void Device::setSystem(System system)
{
    ownSystem = system;
}

bool Device::isAndroid()
{
    return ownSystem == System::Android;
}

void Device::keep(const std::string& type, const std::string& method, const std::string& signature,
                  std::any function)
{
    table()[{type, method, signature}] = std::move(function);
}

const std::any* Device::find(const std::string& type, const std::string& method, const std::string& signature)
{
    auto found = table().find({type, method, signature});
    // The pointer outlasts the adding of other entries, but not clear().
    return found == table().end() ? nullptr : &found->second;
}

void Device::clear()
{
    table().clear();
}
