/*
 * Compares the app's version with the one a server names, and draws random ids.
 */
#include "records/home/MenuLib.h"

#include <string_view>

#include "core/ObjCMyStd.h"
#include "engine/Random.h"

namespace MenuLib {

bool isReviewed(const std::string& webApplyVer) { return webApplyVer == ObjCMyStd::getAppVersion(); }

bool needHide(const std::string& webApplyVer)
{
    // An empty version on either side hides too, so showing takes two known, different versions.
    return webApplyVer.empty() || ObjCMyStd::getAppVersion().empty() || isReviewed(webApplyVer);
}

std::string createInquiryID(int length)
{
    constexpr std::string_view All = "0123456789abcdefghijklmnopqrstuvwxyzABCDEFGHIJKLMNOPQRSTUVWXYZ";
    std::string id;
    // A length of 0 or less gives an empty id.
    while (std::ssize(id) < length)
        id += All[static_cast<size_t>(Random::below(static_cast<int32_t>(All.size())))];
    return id;
}

}  // namespace MenuLib
