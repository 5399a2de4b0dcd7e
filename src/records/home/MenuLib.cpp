#include "records/home/MenuLib.h"

#include "core/ObjCMyStd.h"

namespace MenuLib {

bool isReviewed(const std::string& webApplyVer) { return webApplyVer == ObjCMyStd::getAppVersion(); }

bool needHide(const std::string& webApplyVer)
{
    return webApplyVer.empty() || ObjCMyStd::getAppVersion().empty() || isReviewed(webApplyVer);
}

}  // namespace MenuLib
