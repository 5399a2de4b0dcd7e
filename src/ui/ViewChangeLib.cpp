/*
 * A button that switches a list between two views and keeps the choice in a file for each kind of
 * list. The constructor reads the last choice; a tap flips it, writes it, changes the picture and
 * then tells the owner.
 */
#include "ui/ViewChangeLib.h"

#include "core/Sound.h"
#include "engine/Fill.h"
#include "engine/Sprite.h"
#include "records/ChoiceFile.h"

namespace {

// Indexed by Kind, so the order must follow that enum.
constexpr struct {
    ChoiceFile file;
    const char* views[2];
} Kinds[] = {
    {{"WeaponCreateViewChange.plist", "viewChangeFlg", 1}, {"Material", "Status"}},
    {{"WeaponSaleViewChange.plist", "viewChangeFlg", 1}, {"TotalAt", "TotalHp"}},
    {{"WeaponChangeViewChange.plist", "viewChangeFlg", 1}, {"TotalAt", "TotalHp"}},
    {{"CharaListViewChange.plist", "viewChangeFlg", 1}, {"TotalAt", "TotalHp"}},
};

}  // namespace

ViewChangeLib::ViewChangeLib(Kind kind, std::function<void()> changed)
    : m_kind(kind),
      m_view(Kinds[static_cast<size_t>(kind)].file.read() == 2 ? 2 : 1),
      m_changed(std::move(changed))
{
    m_button = addChild(MenuItem::create(makePicture(), bind(this, &ViewChangeLib::change)));
    setContentSize(m_button->contentSize());
}

RefPtr<Node> ViewChangeLib::makePicture() const
{
    return Sprite::create(
        fill("All/ViewChange/%s.png", Kinds[static_cast<size_t>(m_kind)].views[m_view - 1]));
}

void ViewChangeLib::change()
{
    Sound::playEffect("SE/All/ContentSelect.wav");
    m_view = m_view == 1 ? 2 : 1;
    Kinds[static_cast<size_t>(m_kind)].file.write(m_view);
    m_button->setNormalPicture(makePicture());
    // Called last, so the owner finds the new view already stored.
    if (m_changed) m_changed();
}
