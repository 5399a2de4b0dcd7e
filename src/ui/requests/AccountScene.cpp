/*
 * Prepares the player's id and user agent for the scene's requests and turns the kit's answers
 * into going on or into a fault. Faults are codes counted from the scene's first one, and
 * errorPopup recognises them by the same offset. A changed user agent or a push token becomes a
 * request; an empty request means there is nothing to send.
 */
#include "ui/requests/AccountScene.h"

#include "core/ObjCMyStd.h"
#include "core/Push.h"
#include "core/ShareLib.h"
#include "core/UserLib.h"
#include "ui/popups/PopupLib.h"

using Vantrel::cObjectManager;

AccountScene::AccountScene(const RequestLook& look, int firstFault) : KitScene(look), m_firstFault(firstFault)
{
    // The id comes first, since a missing user agent is made from it.
    share().ownId = UserLib::readOwnId();
    share().userAgent = UserLib::readUserAgent();
    if (share().userAgent.empty()) share().userAgent = ObjCMyStd::createUserAgent(share().ownId);
}

Request AccountScene::askKit(const Vantrel::Api& api, const Dictionary& values)
{
    return KitScene::askKit(api, values, m_firstFault + Refused, [this, &api](const Vantrel::Answer& answer) {
        // Compares addresses, so the caller must pass FastRegister itself, not a copy. The
        // reference also has to outlast the request.
        const bool isNew = &api == &Vantrel::FastRegister;
        if (answer.isSilent() || (answer.isSuccess() && isNew && !cObjectManager::get().save(api)))
            failKit(Silent);
        else
            answer.isSuccess() ? goOn() : failKit(Rejected);
    });
}

Request AccountScene::userAgent(const std::string& path)
{
    const std::string stored = UserLib::readUserAgent(), own = ObjCMyStd::createUserAgent(share().ownId);
    if (stored == own) return {};
    share().userAgent = stored.empty() ? own : stored;
    return {.path = path,
            .keys = {{"new_user_agent", own}},
            .read =
                [own](const Dictionary&) {
                    // Stored only with the reply, so after a failure the two still differ and the
                    // next call asks again.
                    share().userAgent = own;
                    return UserLib::writeUserAgent(own);
                },
            .flags = RequiredCheckLib::requiredMainteOnlyCheck(),
            .isFollowed = true};
}

Request AccountScene::deviceToken()
{
    const std::string token = Push::readDeviceToken();
    if (token.empty()) return {};
    return {.path = "push/set_device_token.php", .keys = {{"device_token", token}}, .isFollowed = true};
}

// Only a kit that says nothing may be asked again; everything else leads back.
RefPtr<Node> AccountScene::errorPopup(int code, MenuItem::Callback buttons)
{
    // Widened, so that the subtraction cannot overflow. With a first fault of 100, codes 101 to
    // 105 and 107 get the simple message, 106 and all others the usual one.
    const int64_t fault = int64_t{code} - m_firstFault;
    if (fault < Unready || fault > Rejected || fault == Silent)
        return RequestScene::errorPopup(code, std::move(buttons));
    return PopupLib::makeSimpleError(PopupLib::createSimpleErrorMessage(code), std::move(buttons), 15);
}
