#include "home/MenuSerialScene.h"

#include "core/Base.h"
#include "core/Sound.h"
#include "home/MenuSerialInput.h"
#include "ui/LayoutLib.h"
#include "ui/ListView.h"
#include "ui/Place.h"

namespace {

RefPtr<Node> makeRow(const _SerialData& campaign)
{
    auto window = LayoutLib::makeWindow(LayoutLib::Window::CreamFrame, LayoutLib::CreamFrameLong);
    float x = window->width() / 2, y = window->height();
    placeMiddle(*window, Sprite::create("Menu/Pencil.png"), {0, y / 2 + 3});
    auto name = makeText(campaign.name, 12, Black);
    float line = name->height();
    placeMiddle(*window, std::move(name), {x, y - line});
    placeMiddle(*window, makeText(campaign.entry_end_date, 12, Black), {x, (y - line) / 2});
    return window;
}

}  // namespace

MenuSerialScene::MenuSerialScene() : MenuPage("SerialCodeLabel.png")
{
    Rect list = area();
    if (m_campaigns.empty()) {
        auto note = LayoutLib::makeAttensionWindowMsg("現在沒有可以輸入的代碼。", 1);
        float top = list.y + list.height - 10 * Base::getRatio().height;
        placeMiddle(*this, note, {width() / 2, top - note->height() / 2});
        return;
    }
    auto count = [this] { return static_cast<int>(m_campaigns.size()); };
    auto row = [this](int index) { return makeRow(m_campaigns[static_cast<size_t>(index)]); };
    auto* rows =
        addChild(ListView::create(list.size(), LayoutLib::KhakiBlackLong.points().height + 10, count, row));
    rows->setPosition(list.x, list.y);
    rows->onTap([this](int index) { open(index); });
}

void MenuSerialScene::open(int index)
{
    Sound::playEffect("SE/All/ContentSelect.wav");
    int32_t id = m_campaigns[static_cast<size_t>(index)].serial_id;
    Director::get().replace(Scene::with(make<MenuSerialInput>(id)));
}
