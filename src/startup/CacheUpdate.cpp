/*
 * Has the server delete its file list for this phone and, when the reply is read, stores a very
 * old login version. The constructor loads the id and user agent into share() first; done() shows
 * a frame whose button returns to the root scene.
 */
#include "startup/CacheUpdate.h"

#include "core/DefineLib.h"
#include "core/ObjCMyStd.h"
#include "core/ShareLib.h"
#include "core/UserLib.h"
#include "engine/Director.h"
#include "startup/DoneFrame.h"

CacheUpdate::CacheUpdate()
{
    share().ownId = UserLib::readOwnId();
    share().userAgent = UserLib::readUserAgent();
    // The stored agent only decides whether there is one: if so, it is built anew from the id,
    // otherwise it stays empty.
    if (!share().userAgent.empty()) share().userAgent = ObjCMyStd::createUserAgent(share().ownId);
}

Request CacheUpdate::request()
{
    // Older than every version of the server, so that the next login brings all of them.
    constexpr auto Oldest = "0.0.1";
    return {.path = "cache/del_dl_list.php",
            .parts = {{"define_data", BeforeCode, DefineLib::writeData}},
            .read = [](const Dictionary&) { return UserLib::writeVersion(UserLib::LoginVersion, Oldest); },
            .checksLogin = false};
}

void CacheUpdate::done()
{
    auto frame = makeDoneFrame("快取資料已刪除", 14, [] { Director::get().popToRoot(); });
    addChild(std::move(frame))->setPosition(contentSize().middle());
}
