#pragma once

#include <cstdint>
#include <string>

// What screens hand one another while the app runs. A new process starts with none of it.
struct ShareLib {
    uint32_t ownId = 0;
    std::string userAgent;
    std::string webReleaseVer;
    // Equal to the app's version while this build is under store review.
    std::string webApplyVer;
    // The home screen shows the login bonus, the campaign, the review request.
    bool loginActionFlg = false;
    int8_t bonusCnt = 0;
    bool campaignFlg = false;
    bool reeviewFlg = false;
    // When a reply last said whether there is a login bonus.
    int64_t checkedAt = 0;
    // The event that the phone knows has given way to another since the login.
    bool isOutdated = false;
    // A revive was bought during the battle.
    bool revivalFlg = false;
};

ShareLib& share();
