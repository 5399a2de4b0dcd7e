#pragma once

#include <string>

// What the menu and the loading screen leave out. A build that the store still reviews is told so by a server
// that names its own version, and shows nothing that leads away from the game.
namespace MenuLib {

bool isReviewed(const std::string& webApplyVer);
// Whether the loading screen goes without its web banner.
bool needHide(const std::string& webApplyVer);
// So many letters and digits, by chance.
std::string createInquiryID(int length);

}  // namespace MenuLib
