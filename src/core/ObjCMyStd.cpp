/*
 * Forwards calls to the phone's Java side, by method name and JNI signature. Nearly all go to the
 * activity through run(), which expects no answer, or ask(), which returns one. No state is kept
 * here; the store addresses come from the server's table.
 */
#include "core/ObjCMyStd.h"

#include <algorithm>

#include "core/DefineLib.h"
#include "device/Device.h"
#include "engine/data/Files.h"
#include "engine/web/WebPage.h"

namespace {

constexpr auto Plain = "()V";
constexpr auto TakesText = "(Ljava/lang/String;)V";
constexpr auto GivesText = "()Ljava/lang/String;";

// The C++ types of the arguments have to fit the signature, as the compiler cannot compare them
// with the text. Hence the explicit int32_t and int64_t at the callers.
template <class... Arguments>
void run(const char* method, const char* signature, Arguments... arguments)
{
    Device::run(Device::Activity, method, signature, std::move(arguments)...);
}

// Result{} is handed over as the fallback: "" for a text, false for a flag. A caller cannot tell
// it from a real answer of the same value.
template <class Result, class... Arguments>
Result ask(const char* method, const char* signature, Arguments... arguments)
{
    return Device::call<Result>(Device::Activity, method, signature, Result{}, std::move(arguments)...);
}

}  // namespace

std::string ObjCMyStd::getAppVersion()
{
    return ask<std::string>("getAppVersion", GivesText);
}

std::string ObjCMyStd::GetSystemVersion()
{
    return ask<std::string>("getOSVer", GivesText);
}

std::string ObjCMyStd::GetUUID()
{
    return ask<std::string>("getUUID", GivesText);
}

std::string ObjCMyStd::GetDeviceID()
{
    // The method is found by this text, so it has to keep the Java spelling, whatever the C++
    // function is called.
    return ask<std::string>("getUIID", GivesText);
}

std::string ObjCMyStd::GetIPAddress()
{
    return ask<std::string>("getIPAddress", GivesText);
}

std::string ObjCMyStd::GetTimeStamp()
{
    return ask<std::string>("getTimeStamp", GivesText);
}

std::string ObjCMyStd::createUserAgent(uint32_t ownId)
{
    // Java has no unsigned int. Widened to a long, an id such as 3000000000 stays positive.
    return ask<std::string>("createUserAgent", "(J)Ljava/lang/String;", int64_t{ownId});
}

std::string ObjCMyStd::encryptString(const std::string& text)
{
    return ask<std::string>("encryptString", "(Ljava/lang/String;)Ljava/lang/String;", text);
}

std::string ObjCMyStd::getPushRegID()
{
    return ask<std::string>("getPushRegID", GivesText);
}

void ObjCMyStd::makeDirectory(const std::string& path)
{
    // The Java side gets a full path, while callers give one that counts from the writable folder.
    run("makeDirectory", TakesText, Files::writableFolder() + path);
}

void ObjCMyStd::setLocalNotification(int seconds, const std::string& message, int id)
{
    run("setStatusNotification", "(ILjava/lang/String;I)V", int32_t{seconds}, message, int32_t{id});
}

void ObjCMyStd::cancelLocalNotification(int id)
{
    run("cancelStatusNotification", "(I)V", int32_t{id});
}

void ObjCMyStd::setTouchDelay(int milliseconds)
{
    // The one call here that goes to the view instead of the activity.
    Device::run(Device::View, "setClickDelay", "(I)V", int32_t{milliseconds});
}

void ObjCMyStd::openURL(const std::string& url)
{
    constexpr const char* Stores[] = {"market://", "itms-apps://"};
    const bool isStore = std::ranges::any_of(Stores, [&](auto scheme) { return url.starts_with(scheme); });
    // Other addresses are dropped without a word to the caller. The store schemes are tested
    // separately, and the rest is left to WebPage.
    if (isStore || WebPage::isAddress(url)) run("openURL", TakesText, url);
}

void ObjCMyStd::openStore()
{
    // Goes through openURL(), so the server's address has to pass the same test.
    openURL(Device::isAndroid() ? define().DEF_URL_GOOGLE_PLAY : define().DEF_URL_APP_STORE);
}

void ObjCMyStd::openMail(const std::string& subject, const std::string& body, const std::string& recipient)
{
    run("openMail", "(Ljava/lang/String;Ljava/lang/String;Ljava/lang/String;)V", subject, body, recipient);
}

void ObjCMyStd::loginFacebook()
{
    run("loginFacebook", Plain);
}

void ObjCMyStd::sendFacebookText(const std::string& text)
{
    run("sendFacebookText", TakesText, text);
}

void ObjCMyStd::sendFacebookDialog()
{
    run("sendFacebookDialog", Plain);
}

void ObjCMyStd::sendFacebookDialogWithDescription(const std::string& text)
{
    run("sendFacebookDialogWithDescription", TakesText, text);
}

bool ObjCMyStd::sendTwitterText(const std::string& text)
{
    // False stands for a refusal as well as for the fallback.
    return ask<bool>("sendTwitterText", "(Ljava/lang/String;)Z", text);
}

bool ObjCMyStd::isLineInstalled()
{
    return ask<bool>("isLineInstalled", "()Z");
}

bool ObjCMyStd::sendLineText(const std::string& text)
{
    return ask<bool>("sendLineText", "(Ljava/lang/String;)Z", text);
}

void ObjCMyStd::makeAlertDioalg(const std::string& title, const std::string& text)
{
    run("makeAlertDialog", "(Ljava/lang/String;Ljava/lang/String;)V", title, text);
}

void ObjCMyStd::reportLTV1()
{
    run("reportLTV1", Plain);
}
