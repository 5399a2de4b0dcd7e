/*
 * Sends the player's answer about a review as a request scene: request describes the call, store
 * keeps the status and gifts of the reply, and done returns to the root scene.
 */
#include "home/ReeviewUpdate.h"

#include "core/DefineLib.h"
#include "core/ObjCMyStd.h"
#include "core/ShareLib.h"
#include "core/UserLib.h"
#include "engine/Director.h"
#include "records/PresentBoxLib.h"

namespace {

// The gifts follow the status; the next login brings what could not be stored.
bool store(const Dictionary& reply)
{
    const Dictionary& gifts = reply.dictionary("user_present");
    if (UserLib::writeStatusData(reply.dictionary("user_status")) && gifts.exists())
        PresentBoxLib::writeData(gifts);
    return true;
}

}  // namespace

ReeviewUpdate::ReeviewUpdate(int8_t answer) : m_answer(answer)
{
    // Cleared on construction, before anything is sent, so a failed request doesn't bring the
    // question back.
    share().reeviewFlg = false;
}

Request ReeviewUpdate::request()
{
    return {.path = "reeview/set_reward.php", .keys = {{"reeview_flg", m_answer}}, .read = store};
}

void ReeviewUpdate::done()
{
    if (m_answer == define().DEF_REEVIEW_WRITE) ObjCMyStd::openStore();
    Director::get().popToRoot();
}
