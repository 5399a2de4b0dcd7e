/*
 * Stores the pop-ups of the home screen and remembers, in one small file for each pop-up, the date
 * on which it was hidden. writeHideFlg saves today's date, and readHideFlg compares it with the
 * date at the time of the call.
 */
#include "records/home/LoginPopupLib.h"

#include <algorithm>

#include "core/AssetPath.h"
#include "core/DefineLib.h"
#include "core/Time.h"
#include "engine/Clock.h"

namespace {

constexpr RecordFile popupFile{"LoginPopupMaster.plist"};

std::string hideFile(int32_t popup_id) { return fill("LoginPopupFlg%d.plist", popup_id); }

Dictionary today()
{
    std::tm now = Time::local(Clock::now());
    // std::tm counts years from 1900 and months from 0, so 124 and 4 become 2024 and 5.
    return {{"year", now.tm_year + 1900}, {"month", now.tm_mon + 1}, {"day", now.tm_mday}};
}

}  // namespace

namespace LoginPopupLib {

bool writeData(const Dictionary& popups) { return popupFile.writeOrEmpty(popups); }
std::vector<_LoginPopupData> readAllData() { return readKeys<_LoginPopupData>(popupFile.read()); }

bool readHideFlg(int32_t popup_id)
{
    const Dictionary hidden = File::readDictionary(hideFile(popup_id));
    // One differing part is enough to show the pop-up, so an old file needs no deleting.
    return std::ranges::any_of(today(),
                               [&](const auto& part) { return hidden.text(part.key) != *part.value.text(); });
}
bool writeHideFlg(int32_t popup_id) { return File::writeDictionary(hideFile(popup_id), today()); }

std::string getLoginPopupImgPath(int32_t img_id)
{
    return assetPath(define().DEF_IMG_LOGIN_POPUP_PATH, img_id);
}

}  // namespace LoginPopupLib
