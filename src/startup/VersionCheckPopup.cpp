/*
 * Opens the given page or the store, then sends the game back to an early scene. The stack is cut
 * to its root first, so that replace() exchanges the last scene left.
 */
#include "startup/VersionCheckPopup.h"

#include "core/ObjCMyStd.h"
#include "core/Routes.h"
#include "startup/InitAttentionScene.h"

VersionCheckPopup::VersionCheckPopup(std::optional<std::string> url)
    : Popup({.lines = {"新的版本已經上架", {"※若此畫面連續顯示數次時\n請嘗試重新啟動裝置", 14, Red}},
             .buttons = {{"Popup/Button/Next.png", [this](Popup&) { update(); }}}}),
      m_url(std::move(url))
{
}

void VersionCheckPopup::update()
{
    m_url ? ObjCMyStd::openURL(*m_url) : ObjCMyStd::openStore();
    Director::get().popToRoot();
    Director::get().replace(m_url ? Scene::with(make<InitAttentionScene>()) : routes().title());
}
