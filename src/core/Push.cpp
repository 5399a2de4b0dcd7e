/*
 * Asks the phone first and reads the file only on an empty answer, so a token written here stays
 * hidden while the phone knows one.
 */
#include "core/Push.h"

#include "core/File.h"
#include "core/ObjCMyStd.h"

namespace {

constexpr auto TokenFile = "DeviceToken.plist";
constexpr auto TokenKey = "DeviceToken";

}  // namespace

std::string Push::readDeviceToken()
{
    std::string token = ObjCMyStd::getPushRegID();
    return token.empty() ? File::readDictionary(TokenFile).text(TokenKey) : token;
}

void Push::writeDeviceToken(const std::string& token)
{
    if (!token.empty()) File::writeDictionary(TokenFile, {{TokenKey, token}});
}
