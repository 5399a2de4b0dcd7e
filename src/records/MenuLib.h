#pragma once

#include <cstdint>
#include <string>
#include <vector>

// An entry of the menu: its label and the number by which the menu knows it.
struct _MenuData {
    std::string picture;
    int16_t tag = 0;
};

// What the menu offers. A build that the store still reviews is told so by a server that names its own
// version, and leaves out whatever leads away from the game.
namespace MenuLib {

std::vector<_MenuData> setMenuData(const std::string& webApplyVer);
std::vector<_MenuData> setExternalData(const std::string& webApplyVer);
// Whether the loading screen goes without its web banner.
bool needHide(const std::string& webApplyVer);

}  // namespace MenuLib
