#include "startup/VersionCheckPopup.h"

#include "core/ObjCMyStd.h"
#include "core/Routes.h"
#include "startup/InitAttentionScene.h"

VersionCheckPopup::VersionCheckPopup(std::optional<std::string> url)
    : Popup(PopupLib::makeCheckFrame()), m_url(std::move(url))
{
    const Label* news = addLine("新的版本已經上架", 12, Black, 28);
    const float below = 28 - 1.5f * news->height();
    const Label* note = addLine("※若此畫面連續顯示數次時", 12, Red, below - news->height() / 2);
    addLine("請嘗試重新啟動裝置", 12, Red, below - news->height() / 2 - note->height());
    addButtons({makeButton("Popup/Button/Next.png", [this] { update(); })});
}

void VersionCheckPopup::update()
{
    m_url ? ObjCMyStd::openURL(*m_url) : ObjCMyStd::openStore();
    Director::get().popToRoot();
    Director::get().replace(m_url ? Scene::with(make<InitAttentionScene>()) : routes().title());
}
