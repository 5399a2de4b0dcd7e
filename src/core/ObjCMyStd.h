#pragma once

#include <cstdint>
#include <string>

// What the game asks of the phone. Where the phone has no such thing, nothing happens, and the answer is
// empty.
namespace ObjCMyStd {

std::string getAppVersion();
std::string GetSystemVersion();
std::string GetUUID();
std::string GetDeviceID();
std::string GetIPAddress();
std::string GetTimeStamp();

std::string createUserAgent(uint32_t ownId);
std::string encryptString(const std::string& text);
// "" as long as the phone has not been registered for push messages.
std::string getPushRegID();
// Below the writable folder.
void makeDirectory(const std::string& path);
void setLocalNotification(int seconds, const std::string& message, int id);
void cancelLocalNotification(int id);
// How long the drawing view waits between two taps.
void setTouchDelay(int milliseconds);

// In the phone's browser. Addresses come from the server too, so only http and https are opened, and pages of
// the phone's store.
void openURL(const std::string& url);
// The game's page in the phone's store.
void openStore();
void openMail(const std::string& subject, const std::string& body, const std::string& recipient);
void loginFacebook();
void sendFacebookText(const std::string& text);
void sendFacebookDialog();
void sendFacebookDialogWithDescription(const std::string& text);
bool sendTwitterText(const std::string& text);
bool isLineInstalled();
bool sendLineText(const std::string& text);
// The phone's own dialog.
void makeAlertDioalg(const std::string& title, const std::string& text);
// Tells the ad networks, as Ads does.
void reportLTV1();

}  // namespace ObjCMyStd
