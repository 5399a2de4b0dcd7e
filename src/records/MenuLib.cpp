/*
 * Turns two fixed tables into menu lists, in table order. Both pass through one filter, which
 * compares the version the server names with that of the app and on a match keeps just the marked
 * entries.
 */
#include "records/MenuLib.h"

#include <span>

#include "core/ObjCMyStd.h"

namespace {

struct Entry {
    const char* picture;
    int16_t tag;
    bool inReview;
};

// The order here is that of the list, and the tag need not follow it: 11 stands before 10. While
// the versions match, six of these nine remain.
constexpr Entry mainMenu[] = {
    {"Menu/MyItem.png", 1, true},
    {"Menu/MyStatus.png", 2, true},
    {"Menu/PurchaseHistory.png", 4, true},
    {"Menu/SoundPush.png", 5, true},
    {"Menu/FriendInvitation.png", 6, false},
    {"Menu/DataTakeover.png", 7, true},
    {"Menu/Serialcode.png", 8, false},
    {"Menu/Leaderboard.png", 11, false},
    {"Menu/ExternalLink.png", 10, true},
};
constexpr Entry externalMenu[] = {
    {"Menu/OfficialSite.png", 1, false},   {"Menu/Rule.png", 3, true},  {"Menu/Inquiry.png", 6, false},
    {"Menu/OfficialForum.png", 11, false}, {"Menu/Title.png", 9, true},
};

std::vector<_MenuData> listed(std::span<const Entry> entries, const std::string& webApplyVer)
{
    bool inReview = webApplyVer == ObjCMyStd::getAppVersion();
    std::vector<_MenuData> menu;
    for (const Entry& entry : entries)
        if (entry.inReview || !inReview) menu.push_back({entry.picture, entry.tag});
    return menu;
}

}  // namespace

namespace MenuLib {

std::vector<_MenuData> setMenuData(const std::string& webApplyVer) { return listed(mainMenu, webApplyVer); }
std::vector<_MenuData> setExternalData(const std::string& webApplyVer)
{
    return listed(externalMenu, webApplyVer);
}

bool needHide(const std::string& webApplyVer)
{
    std::string appVersion = ObjCMyStd::getAppVersion();
    // An unknown version on either side also hides the banner, whereas the menus above come out in
    // full when just one of the two is empty.
    return webApplyVer.empty() || appVersion.empty() || webApplyVer == appVersion;
}

}  // namespace MenuLib
