/*
 * Asks whether the cache may go and, on yes, drops the download record, animations and textures
 * before CacheUpdate is pushed over this popup.
 */
#include "startup/CacheCheckPopup.h"

#include "core/DownloadLib.h"
#include "engine/Animation.h"
#include "startup/CacheUpdate.h"

CacheCheckPopup::CacheCheckPopup() : Popup(PopupLib::makeCheckFrame())
{
    addQuestion("要刪除快取資料嗎？\n登入時將重新取得資料",
                "※請於重新啟動完成之後，\n尚未進行遊戲的狀況下嘗試", 12, 10);
    addNoAndYes([this] { clear(); });
}

void CacheCheckPopup::clear()
{
    DownloadLib::Clear_DL_FILE_CacheFile();
    Animation::unloadAll();
    Texture::dropAll();
    StillScene::push<CacheUpdate>(*this);
}
