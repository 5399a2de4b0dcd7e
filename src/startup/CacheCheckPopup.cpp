#include "startup/CacheCheckPopup.h"

#include "core/DownloadLib.h"
#include "engine/Animation.h"
#include "startup/CacheUpdate.h"

CacheCheckPopup::CacheCheckPopup() : Popup(PopupLib::makeCheckFrame())
{
    Label* question = addLine("要刪除快取資料嗎？\n登入時將重新取得資料", 12, Black, 0);
    Label* note = addLine("※請於重新啟動完成之後，\n尚未進行遊戲的狀況下嘗試", 12, Red, 0);
    Point middle = question->position();
    question->setPosition(middle.x, middle.y + question->height());
    note->setPosition(middle.x, middle.y + question->height() / 2 - 10 - note->height() / 2);
    addNoAndYes([this] { clear(); });
}

void CacheCheckPopup::clear()
{
    DownloadLib::Clear_DL_FILE_CacheFile();
    Animation::unloadAll();
    Texture::dropAll();
    StillScene::push<CacheUpdate>(*this);
}
